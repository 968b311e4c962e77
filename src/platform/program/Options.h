#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Math.h"

namespace qv {

// How the program was asked to run: what stands behind its name on the command line.
struct Options {
  // Reads the arguments; nothing, with the reason in the log, when one makes no sense.
  static std::optional<Options> Read(const std::vector<std::string>& arguments);

  // What can be asked for, a line each.
  static std::string Help();

  std::string scene;   // the scene to begin with, in place of the game's own
  bool window = true;  // false plays without anything to see or hear
  bool sound = true;
  ivec2 size{540, 960};
  std::optional<std::uint64_t> seed;
  int frames = 0;       // ends after so many; 0 plays until the player ends it
  float frameTime = 0;  // seconds that each frame lasts; 0 follows the clock on the wall
  std::string touches;  // a file of touches to play back, see TouchScript
  std::string picture;  // a PNG file for what the window shows at the end
  bool tree = false;    // prints the tree of all objects at the end
  bool help = false;

  // Whatever else was given as --name value: for the game itself.
  std::map<std::string, std::string> game;
};

}  // namespace qv
