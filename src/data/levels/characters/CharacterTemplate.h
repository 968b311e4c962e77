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

// What one action of a character is set to. Every kind of action adds its own settings, and is known to
// levels by the name that it registers in Family<AbstractActionData>.
struct AbstractActionData {
  enum class BoardEvents { None, OnBoardInitiated, OnGameStarted, OnNewMove };

  static void Describe(ClassDescription& is);
  virtual ~AbstractActionData() = default;

  // The name of its kind of action.
  const std::string& Kind() const;
  virtual std::string GetName() const { return actionName.empty() ? Kind() + "Data" : actionName; }

  Json Serialize() const;
  void Deserialize(const Json& jsonData, Reading& reading);

  std::string actionName;                          // others can switch the character to it by this name
  float enterAfterDelay = 0;                       // seconds
  bool destroyAfterExecute = false;                // it has only one turn
  int executeAfterLoops = 0;                       // it is skipped in so many passes
  std::string executeOnKey;                        // it is skipped until this is noted as true
  BoardEvents executeOnEvent = BoardEvents::None;  // its list waits for this
  std::string keyForManageData;                    // the note that holds its cell, if not the usual one
  std::string keySettedOnFinish;                   // is noted as true when it finishes

  // ---- For whoever edits levels ----
  virtual void InitFlags() {}
  virtual void ShowingInEditor() { isShowingInEditor = true; }
  bool showInLevelEditor = false;
  bool needAnimator = false;
  bool isShowingInEditor = false;

 protected:
  // Some values that a level leaves out are not those of new settings.
  virtual void SetReadingDefaults() {}
};
const EnumNames& NamesOf(AbstractActionData::BoardEvents);

using ActionList = std::vector<std::shared_ptr<AbstractActionData>>;

// A list stands as [{"ItsKind": {settings}}, ...]; in a group the kinds end in "Data". Actions that nobody
// knows are left out.
ActionList ReadActions(const Json& list, Reading& reading);
ActionList ReadActionsFromText(const std::string& text, Reading& reading);
Json WriteActions(const ActionList& actions, const std::string& ending = "");

// A character whose conduct is a list of actions, which its level gives.
struct CharacterTemplate {
  // Reads the text in which levels keep a character.
  static CharacterTemplate FromText(const std::string& text, Reading& reading);

  // The actions as the text of a list.
  std::string SerializeContent() const;
  // Equal actions that are not shared with this record.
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
