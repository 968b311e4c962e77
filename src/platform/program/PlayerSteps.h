#pragma once

#include <functional>
#include <map>
#include <sstream>
#include <string>
#include <vector>

namespace qv {

class TouchScript;
class World;

// The steps that a scripted player can perform. The platform defines those that any game needs, and the game
// adds its own:
//
//   PlayerSteps::All().Add("sleep", [](std::istream& words) -> PlayerSteps::Attempt {
//     int days = 0;
//     if (!(words >> days)) return nullptr;
//     return [days](TouchScript& player) { return HasSlept(days); };
//   });
class PlayerSteps {
 public:
  // Called before each frame until it returns true, but never while a finger is down.
  using Attempt = std::function<bool(TouchScript& player)>;
  // Parses the rest of the line and creates a step from it. Returns null if the line is invalid.
  using Reader = std::function<Attempt(std::istream& words)>;

  static PlayerSteps& All();

  void Add(const std::string& word, Reader reader) { readers[word] = std::move(reader); }
  // Returns the step for this line, or null if the line is invalid.
  Attempt Read(const std::string& line) const;

  // Returns the rest of the line, such as a name that contains spaces.
  static std::string Rest(std::istream& words);

  // More things that the steps "await" and "gone" can wait for, in addition to scenes, objects and texts.
  // Each function returns whether something with this name currently exists.
  std::map<std::string, std::function<bool(const std::string& name)>> existenceChecks;
  // Reports that are added to the output when a step fails. The keys are their titles.
  std::map<std::string, std::function<std::string()>> reports;

 private:
  PlayerSteps();

  std::map<std::string, Reader> readers;
};

}  // namespace qv
