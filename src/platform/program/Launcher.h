#pragma once

namespace qv {

// Whoever has started the program: a terminal, a desktop, a script. It may close its streams or ask the
// program to end at any moment, and neither may cost the player anything.
class Launcher {
 public:
  // Without a stream the next file or connection to be opened would get its number, and be written into.
  // Call it before there is any.
  static void OpenMissingStreams();

  // From here on the wish that the program ends, as by Ctrl+C, a closed terminal or the end of the session,
  // is only noted, however often it comes.
  static void ListenForEnd();
  static bool WantsEnd();
};

}  // namespace qv
