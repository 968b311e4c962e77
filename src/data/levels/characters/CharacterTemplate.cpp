/*
 * Converts the actions of a character between objects and JSON, in which the key names the kind of
 * action and the value holds its settings. The text of a character is first read into a stored
 * form that keeps the actions as raw JSON; ReadActions then creates an object for each kind
 * through the registry and lets it read its own settings. WriteActions does the reverse, and
 * copying a list simply runs one after the other. The action classes must be registered before any
 * of this.
 */
#include "data/levels/characters/CharacterTemplate.h"

#include <nlohmann/json.hpp>

#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"
#include "platform/describe/EnumNames.h"
#include "platform/describe/ParseJson.h"

namespace qv {

namespace {

// A class that is not registered is treated as the base class: only the common fields are read and
// written, and Kind() returns the name of the base class.
const ClassInfo& InfoOfAction(const AbstractActionData& action) {
  const ClassInfo* info = ClassRegistry<AbstractActionData>::All().Find(typeid(action));
  return info ? *info : InfoOf<AbstractActionData>();
}

// Adds a place for the raw JSON of the actions, which can only be turned into objects after the
// other fields are known. The inherited actions member is deliberately not described.
struct StoredTemplate : CharacterTemplate {
  Json actionsSerialized;

  static void Describe(ClassDescription& is) {
    is.Field("name", &StoredTemplate::name);
    is.Field("model", &StoredTemplate::model);
    is.Field("position", &StoredTemplate::position);
    is.Field("templateName", &StoredTemplate::templateName);
    is.Field("actionsSerialized", &StoredTemplate::actionsSerialized);
  }
};

}  // namespace

const EnumNames& NamesOf(AbstractActionData::BoardEvents) {
  // The names follow the order of the enumerators, so a new event has to be inserted at the same
  // position in both.
  static const EnumNames names{"None", "OnBoardInitiated", "OnGameStarted", "OnNewMove"};
  return names;
}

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

const std::string& AbstractActionData::Kind() const { return InfoOfAction(*this).name; }

Json AbstractActionData::Serialize() const {
  Json json = Json::object();
  detail::WriteFields(InfoOfAction(*this), dynamic_cast<const void*>(this), json);
  return json;
}

void AbstractActionData::Deserialize(const Json& jsonData, Reading& reading) {
  if (!jsonData.is_object()) return reading.Refuse("expected an object with the settings of the action");
  // The defaults come first so that settings in the JSON overwrite them, and InitFlags comes last
  // so that it can use the final values. Input that is not an object changes nothing and calls
  // neither hook.
  SetReadingDefaults();
  detail::ReadFields(InfoOfAction(*this), dynamic_cast<void*>(this), jsonData, reading);
  InitFlags();
}

ActionList ReadActions(const Json& list, Reading& reading) {
  if (list.is_null()) return {};
  // A single element that is not an object rejects the whole list, whereas an unknown kind below
  // costs only that one action. An empty array passes and gives an empty list.
  if (!list.is_array() || !std::all_of(list.begin(), list.end(), std::mem_fn(&Json::is_object))) {
    reading.Refuse("expected an array of actions");
    return {};
  }
  ActionList actions;
  for (std::size_t i = 0; i < list.size(); ++i) {
    const Reading::Step element(reading, i);
    for (const auto& entry : list[i].items()) {
      std::string_view kind = entry.key();
      // Accepts both spellings, with and without the ending that WriteActions can append:
      // "MoveData" and "Move" both look up "Move".
      if (kind.ends_with("Data")) kind.remove_suffix(4);
      std::shared_ptr<AbstractActionData> action = ClassRegistry<AbstractActionData>::All().Create(kind);
      if (!action) {
        reading.ReportProblem("The class named '{}' not found on proyect", entry.key());
        continue;
      }
      const Reading::Step settings(reading, kind);
      action->Deserialize(entry.value(), reading);
      actions.push_back(std::move(action));
    }
  }
  return actions;
}

ActionList ReadActionsFromText(const std::string& text, Reading& reading) {
  Json json;
  if (ParseJson(text, json, reading)) return ReadActions(json, reading);
  reading.Refuse("invalid array of actions");
  return {};
}

Json WriteActions(const ActionList& actions, const std::string& ending) {
  Json list = Json::array();
  // The new element is null at first, and operator[] turns it into an object with this one key.
  for (const auto& action : actions) list.emplace_back()[action->Kind() + ending] = action->Serialize();
  return list;
}

CharacterTemplate CharacterTemplate::FromText(const std::string& text, Reading& reading) {
  StoredTemplate stored;
  Json json;
  if (!ParseJson(text, json, reading) || !json.is_object()) {
    reading.Refuse("invalid character");
    return {};
  }
  ReadRecord(json, stored, reading);
  const Reading::Step step(reading, stored.name);
  stored.actions = ReadActions(stored.actionsSerialized, reading);
  // Returns only the CharacterTemplate part, so the raw JSON is dropped.
  return stored;
}

std::string CharacterTemplate::SerializeContent() const { return WriteActions(actions).dump(); }

ActionList CharacterTemplate::GetCopyActions() const {
  // Going through JSON creates new objects of the right derived classes, but it carries over only
  // the described fields. Editor state such as isShowingInEditor is not copied.
  Reading reading(name, Strictness::LENIENT);
  return ReadActions(WriteActions(actions), reading);
}

}  // namespace qv
