#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Math.h"

namespace qv {

// The options from the program's command line.
struct Options {
  // A supported option. The game adds its own to those of the platform.
  struct Argument {
    const char* name;
    const char* value;  // the placeholder for its value in the help, or null if it takes none
    const char* meaning;
    // Applies the option. Returns false if the value is invalid.
    std::function<bool(Options&, const std::string&)> take;
  };

  // Parses the command line. Logs the reason and returns nothing if an option is unknown or invalid.
  static std::optional<Options> Read(const std::vector<std::string>& arguments,
                                     const std::vector<Argument>& ofGame = {});

  // Describes all options, one per line.
  static std::string Help(const std::vector<Argument>& ofGame = {});

  std::string scene;   // the first scene, instead of the game's own
  bool window = true;  // false for headless mode
  bool sound = true;
  ivec2 size{540, 960};
  std::optional<std::uint64_t> seed;
  int frames = 0;       // ends after this many frames; 0 plays until the player quits
  float frameTime = 0;  // a fixed length for each frame in seconds; 0 follows the clock
  std::string touches;  // the script of a scripted player, see TouchScript
  int start = 1;        // the number of the "start" section to play in that script
  int drawEvery = 1;    // draws only one in this many frames
  std::string home;     // the folder for the player's files, instead of the default one
  std::string picture;  // saves the window's last picture as this PNG file
  bool tree = false;    // prints the tree of all objects at the end
  bool help = false;
};

}  // namespace qv
