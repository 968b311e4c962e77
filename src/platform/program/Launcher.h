#pragma once

namespace qv {

// Protects the game from the terminal, desktop or script that has started it. Any of these may close the
// standard streams or ask the program to end at any time, and the player must not lose any progress.
class Launcher {
 public:
  // Opens /dev/null for each standard stream that is closed. Otherwise the next file or connection would get
  // the stream's file descriptor, and output would be written into it. Call this before anything is opened.
  static void OpenMissingStreams();

  // From now on, requests to end the program (Ctrl+C, a closed terminal, or the end of the session) are only
  // recorded, even if they are repeated. WantsEnd returns whether there has been one.
  static void ListenForEnd();
  static bool WantsEnd();
};

}  // namespace qv
