#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Text.h"

namespace qv {

class SceneObject;

// How strictly JSON is read. The game's own content is read strictly: anything unknown in it is a mistake.
// Data from the network or from a saved file may have been written by an older or newer version. There,
// unknown fields are skipped, null means the default, and numbers and flags may be written as strings.
enum class Strictness { STRICT, LENIENT };

// The context for reading a file or message. Tracks the current position, and collects and logs all problems.
class Reading {
 public:
  explicit Reading(std::string file, Strictness strictness = Strictness::STRICT)
      : refusesUnknown(strictness == Strictness::STRICT), file(std::move(file)), strictness(strictness) {}

  bool IsLenient() const { return strictness == Strictness::LENIENT; }

  // Reports a problem with the value at the current position.
  template <class... Values>
  void ReportProblem(std::string_view pattern, const Values&... values) {
    AddProblem(Format(pattern, values...), !IsLenient());
  }

  // Reports a problem that makes the whole text unusable. After other problems, only the affected value keeps
  // its default.
  template <class... Values>
  void Refuse(std::string_view pattern, const Values&... values) {
    isRefused = true;
    AddProblem(Format(pattern, values...), true);
  }
  bool IsRefused() const { return isRefused; }

  const std::vector<std::string>& Problems() const { return problems; }
  bool Succeeded() const { return problems.empty(); }

  // Returns the file and the path to the current position: "templates/tile/red.json: components[1].sprite".
  std::string Where() const;
  // Returns only the path: "components[1].sprite".
  std::string Place() const;

  // The object from which references within the same tree are resolved. Null if the JSON contains no objects
  // of a scene.
  SceneObject* object = nullptr;

  // Changes values in place instead of replacing them: lists and maps keep the elements that aren't
  // mentioned.
  bool isPatch = false;

  // Collects problems without logging them.
  bool isSilent = false;

  // Reports unknown fields as problems. On by default in strict readings.
  bool refusesUnknown;

  // Moves the current position to a member or list element for as long as this object exists.
  class Step {
   public:
    Step(Reading& reading, std::string_view name) : reading(reading) {
      reading.steps.push_back({name.empty() ? "\"\"" : name, 0});
    }
    Step(Reading& reading, std::size_t index) : reading(reading) { reading.steps.push_back({{}, index}); }
    Step(const Step&) = delete;
    Step& operator=(const Step&) = delete;
    ~Step() { reading.steps.pop_back(); }

   private:
    Reading& reading;
  };

 private:
  struct Part {
    std::string_view name;  // empty for an element of a list
    std::size_t index;
  };

  void AddProblem(const std::string& text, bool isGrave);

  std::string file;
  Strictness strictness;
  bool isRefused = false;
  std::vector<Part> steps;
  std::vector<std::string> problems;
};

}  // namespace qv
