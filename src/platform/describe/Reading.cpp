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

void Reading::AddProblem(const std::string& text, bool isGrave) {
  problems.push_back(Where() + ": " + text);
  if (isSilent) return;
  // The text may contain braces, so pass it as a value and not as the pattern.
  if (isGrave)
    LogError("{}", problems.back());
  else
    LogWarning("{}", problems.back());
}

}  // namespace qv
