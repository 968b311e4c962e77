#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/describe/Json.h"

namespace qv {

class ClassDescription;
class EnumNames;
class Reading;

// Settings for one action of a character. Each type of action has a derived class, which is registered in
// ClassRegistry<AbstractActionData>. Levels refer to it by the registered name. A character's actions share
// temporary values, which are identified by keys.
struct AbstractActionData {
  enum class BoardEvents { None, OnBoardInitiated, OnGameStarted, OnNewMove };

  static void Describe(ClassDescription& is);
  virtual ~AbstractActionData() = default;

  // Returns the registered name of the action type.
  const std::string& Kind() const;
  virtual std::string GetName() const { return actionName.empty() ? Kind() + "Data" : actionName; }

  Json Serialize() const;
  void Deserialize(const Json& jsonData, Reading& reading);

  std::string actionName;            // name by which other actions can start this one
  float enterAfterDelay = 0;         // in seconds
  bool destroyAfterExecute = false;  // the action runs only once
  int executeAfterLoops = 0;         // number of initial passes through all actions that skip this one
  std::string executeOnKey;          // the action is skipped until the temporary value with this key is true
  // If this is OnGameStarted, the character waits until the game has started before it runs the action. The
  // other events are not supported: the character would wait forever.
  BoardEvents executeOnEvent = BoardEvents::None;
  // Key of the temporary value that contains the action's cell. If empty, the action's default key is used.
  std::string keyForManageData;
  // The temporary value with this key is set to true when the action has finished.
  std::string keySettedOnFinish;

  // ---- For the level editor ----
  virtual void InitFlags() {}
  virtual void ShowingInEditor() { isShowingInEditor = true; }
  bool showInLevelEditor = false;
  bool needAnimator = false;
  bool isShowingInEditor = false;

 protected:
  // Sets the values for fields that a level omits. Only needed if they differ from those of a new object.
  virtual void SetReadingDefaults() {}
};
const EnumNames& NamesOf(AbstractActionData::BoardEvents);

using ActionList = std::vector<std::shared_ptr<AbstractActionData>>;

// Read and write a list of actions in the format [{"Kind": {settings}}, ...]. Within a group of actions,
// "Data" is appended to each kind. Unknown actions are skipped.
ActionList ReadActions(const Json& list, Reading& reading);
ActionList ReadActionsFromText(const std::string& text, Reading& reading);
Json WriteActions(const ActionList& actions, const std::string& ending = "");

// A character whose behaviour is defined by a list of actions in the level.
struct CharacterTemplate {
  // Parses a character from the string that is stored in the level.
  static CharacterTemplate FromText(const std::string& text, Reading& reading);

  // Returns the list of actions as a JSON string.
  std::string SerializeContent() const;
  // Returns a deep copy of the actions.
  ActionList GetCopyActions() const;
  void SetActions(ActionList newActions) { actions = std::move(newActions); }
  void ResetList() { actions.clear(); }

  std::string name;
  std::string model;
  int position = 0;
  std::string templateName;
  ActionList actions;
};

}  // namespace qv
