/*
 * Writes the name as a quoted JSON string and appends the actions only for a group that has some;
 * otherwise the result looks like {"Jump"}.
 */
#include "characters/lists/BehaviorsTemplate.h"

#include <nlohmann/json.hpp>

#include "platform/base/Log.h"
#include "platform/describe/Json.h"

namespace qv {

std::string BehaviorsTemplate::ToFormatedString() const {
  const std::string list = isActionsGroup && !actions.empty() ? ": " + Json(actions).dump() : "";
  const std::string text = "{" + Json(name).dump() + list + "}";
  LogNote("{}", text);
  return text;
}

}  // namespace qv
