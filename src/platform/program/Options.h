#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Math.h"

namespace qv {

// How the program was asked to run: what stands behind its name on the command line.
struct Options {
  // Something that can be asked for. The game adds its own to those of the platform.
  struct Argument {
    const char* name;
    const char* value;  // what it wants to be told, or null
    const char* meaning;
    std::function<bool(Options&, const std::string&)> take;  // false if the value makes no sense
  };

  // Reads the arguments; nothing, with the reason in the log, when one is not known or makes no sense.
  static std::optional<Options> Read(const std::vector<std::string>& arguments,
                                     const std::vector<Argument>& ofGame = {});

  // What can be asked for, a line each.
  static std::string Help(const std::vector<Argument>& ofGame = {});

  std::string scene;   // the scene to begin with, in place of the game's own
  bool window = true;  // false plays without anything to see or hear
  bool sound = true;
  ivec2 size{540, 960};
  std::optional<std::uint64_t> seed;
  int frames = 0;       // ends after so many; 0 plays until the player ends it
  float frameTime = 0;  // seconds that each frame lasts; 0 follows the clock on the wall
  std::string touches;  // a file of touches to play back, see TouchScript
  int start = 1;        // which of that file's starts this is
  int drawEvery = 1;    // frames from one that is painted to the next
  std::string home;     // the player's folder, in place of the usual one
  std::string picture;  // a PNG file for what the window shows at the end
  bool tree = false;    // prints the tree of all objects at the end
  bool help = false;
};

}  // namespace qv
