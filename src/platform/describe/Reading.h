#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Text.h"

namespace qv {

class SceneObject;

// How faithful a text must be. Our own content is read strictly: whatever is not understood is a mistake in
// it. What comes from the network or from a saved file may be older or newer than this program: unknown
// fields are skipped, null means the default, and numbers and switches may be written as text.
enum class Strictness { STRICT, LENIENT };

// One reading of one file or message. It knows the place that is being read, and collects and logs every
// problem with it.
class Reading {
 public:
  explicit Reading(std::string file, Strictness strictness = Strictness::STRICT)
      : refusesUnknown(strictness == Strictness::STRICT), file(std::move(file)), strictness(strictness) {}

  bool IsLenient() const { return strictness == Strictness::LENIENT; }

  // Says what is wrong with the value at the present place.
  template <class... Values>
  void Complain(std::string_view pattern, const Values&... values) {
    AddProblem(Format(pattern, values...), !IsLenient());
  }

  // The same for what makes the whole text useless; other values that don't fit only keep their defaults.
  template <class... Values>
  void Refuse(std::string_view pattern, const Values&... values) {
    isRefused = true;
    AddProblem(Format(pattern, values...), true);
  }
  bool IsRefused() const { return isRefused; }

  const std::vector<std::string>& Problems() const { return problems; }
  bool WentWell() const { return problems.empty(); }

  // The file and the names that lead to the present place: "templates/tile/red.json: components[1].sprite".
  std::string Where() const;
  // Only the names: "components[1].sprite".
  std::string Place() const;

  // References within the same tree are looked up from this object. Null where there are no objects.
  SceneObject* object = nullptr;

  // Changes a value in place instead of replacing it: lists and maps keep what is not mentioned.
  bool isPatch = false;

  // Only collects problems, without a word in the log.
  bool isSilent = false;

  // Takes unknown fields for mistakes; so does every strict reading.
  bool refusesUnknown;

  // Goes one name or one element deeper for as long as it lives.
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
