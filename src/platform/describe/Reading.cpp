#include "platform/describe/Reading.h"

#include "platform/base/Log.h"

namespace qv {

std::string Reading::Where() const {
  std::string place = Place();
  return place.empty() ? file : file + ": " + place;
}

std::string Reading::Place() const {
  std::string place;
  for (const Part& step : steps) {
    if (step.name.empty())
      place += '[' + ToText(step.index) + ']';
    else
      place += (place.empty() ? "" : ".") + std::string(step.name);
  }
  return place;
}

void Reading::AddProblem(const std::string& text) {
  problems.push_back(Where() + ": " + text);
  if (isSilent) return;
  // Log lines are patterns too, so the text goes in as a value.
  if (IsLenient())
    LogWarning("{}", problems.back());
  else
    LogError("{}", problems.back());
}

}  // namespace qv
