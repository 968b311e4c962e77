#pragma once

#include <functional>
#include <string>

#include "platform/program/Options.h"

namespace qv {

class TouchScript;
class World;

// One run of the program: opens the window and the speakers, plays frame after frame until somebody ends it,
// and does what the options ask of it. However it ends, the game saves first, then the window goes, and then
// the disk gets its time, and everything else a moment to close. The classes of the game have been registered
// before.
class Program {
 public:
  // From here on the player's files are where the options want them.
  Program(std::string title, Options options);

  // Plays until the end. begin loads the first scene, unless the options name another. Returns what the
  // program ends with.
  int Run(const std::function<void(World&)>& begin);

 private:
  int Play(const std::function<void(World&)>& begin);
  void PlayFrames(World& world, TouchScript* script);

  std::string title;
  Options options;
  bool hasLostPicture = false;
};

}  // namespace qv
