#include "platform/describe/Reading.h"

#include "platform/base/Log.h"

namespace qv {

std::string Reading::Where() const {
  std::string where = file;
  for (std::size_t i = 0; i < steps.size(); ++i) {
    if (i == 0)
      where += ": ";
    else if (!steps[i].name.empty())
      where += '.';
    if (steps[i].name.empty())
      where += '[' + ToText(steps[i].index) + ']';
    else
      where += steps[i].name;
  }
  return where;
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
