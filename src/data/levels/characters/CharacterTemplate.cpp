#include "data/levels/characters/CharacterTemplate.h"

#include <nlohmann/json.hpp>

#include "platform/describe/Describe.h"
#include "platform/describe/Family.h"
#include "platform/describe/ParseJson.h"

namespace qv {

void AbstractActionData::Describe(ClassDescription& is) {
  is.Field("actionName", &AbstractActionData::actionName);
  is.Field("enterAfterDelay", &AbstractActionData::enterAfterDelay);
  is.Field("destroyAfterExecute", &AbstractActionData::destroyAfterExecute);
  is.Field("executeAfterLoops", &AbstractActionData::executeAfterLoops);
  is.Field("executeOnKey", &AbstractActionData::executeOnKey);
  is.Field("executeOnEvent", &AbstractActionData::executeOnEvent);
  is.Field("keyForManageData", &AbstractActionData::keyForManageData);
  is.Field("keySettedOnFinish", &AbstractActionData::keySettedOnFinish);
}

namespace {

// The text's own form: every action is {"its class": {settings}}.
struct StoredTemplate : CharacterTemplate {
  std::vector<std::map<std::string, Json>> actionsSerialized;

  static void Describe(ClassDescription& is) {
    is.Field("name", &StoredTemplate::name);
    is.Field("model", &StoredTemplate::model);
    is.Field("position", &StoredTemplate::position);
    is.Field("templateName", &StoredTemplate::templateName);
    is.Field("actionsSerialized", &StoredTemplate::actionsSerialized);
  }
};

}  // namespace

CharacterTemplate CharacterTemplate::FromText(const std::string& text, Reading& reading) {
  StoredTemplate stored;
  Json json;
  if (!ParseJson(text, json, reading) || !json.is_object()) {
    reading.Refuse("this is no character");
    return {};
  }
  ReadRecord(json, stored, reading);
  const auto& kinds = Family<AbstractActionData>::All();
  for (const auto& entry : stored.actionsSerialized) {
    for (const auto& [name, settings] : entry) {
      std::shared_ptr<AbstractActionData> action = kinds.Create(name);
      if (!action) {
        reading.Complain("The class named '{}' not found on proyect", name);
        continue;
      }
      detail::ReadFields(*kinds.Find(name), dynamic_cast<void*>(action.get()), settings, reading);
      stored.actions.push_back(std::move(action));
    }
  }
  return stored;
}

}  // namespace qv
