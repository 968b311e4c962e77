#pragma once

#include <functional>
#include <string>

#include "platform/program/Options.h"

namespace qv {

class TouchScript;
class World;

// One run of the program. It opens the window and the sound output, runs frames until the game ends, and
// applies the options. At the end it first saves the game, then closes the window, waits for the disk, and
// gives everything else a moment to close. The game's classes must have been registered before.
class Program {
 public:
  // Also sets the folder for the player's files, if the options name one.
  Program(std::string title, Options options);

  // Runs the game until it ends, and returns the exit code. begin loads the first scene, unless the options
  // name another.
  int Run(const std::function<void(World&)>& begin);

 private:
  int Play(const std::function<void(World&)>& begin);
  void PlayFrames(World& world, TouchScript* script);

  std::string title;
  Options options;
  bool hasLostPicture = false;
};

}  // namespace qv
