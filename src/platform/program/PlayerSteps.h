#pragma once

#include <functional>
#include <map>
#include <sstream>
#include <string>
#include <vector>

namespace qv {

class TouchScript;
class World;

// The words that a recorded player understands. The platform brings those that any game needs, and the game
// adds its own:
//
//   PlayerSteps::All().Add("sleep", [](std::istream& words) -> PlayerSteps::Attempt {
//     int days = 0;
//     if (!(words >> days)) return nullptr;
//     return [days](TouchScript& player) { return HasSlept(days); };
//   });
class PlayerSteps {
 public:
  // Is called before each frame until it says that the step is done, but never while a finger is down.
  using Attempt = std::function<bool(TouchScript& player)>;
  // Makes a step of the rest of its line; null if that makes no sense.
  using Reader = std::function<Attempt(std::istream& words)>;

  static PlayerSteps& All();

  void Add(const std::string& word, Reader reader) { readers[word] = std::move(reader); }
  // The step that this line asks for, or null.
  Attempt Read(const std::string& line) const;

  // All that is left of the line, such as a name with blanks in it.
  static std::string Rest(std::istream& words);

  // What "await" and "gone" know besides scenes, objects and texts: each says whether its thing of this name
  // is there.
  std::map<std::string, std::function<bool(const std::string& name)>> presences;
  // What the game has to tell when a step fails.
  std::map<std::string, std::function<std::string()>> reports;

 private:
  PlayerSteps();

  std::map<std::string, Reader> readers;
};

}  // namespace qv
