#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/describe/ClassInfo.h"

namespace qv {

// What one action of a character is set to. Every kind of action adds its own settings, and is known to
// levels by the name that it registers in Family<AbstractActionData>.
struct AbstractActionData {
  enum class BoardEvents { None, OnBoardInitiated, OnGameStarted, OnNewMove };

  static void Describe(ClassDescription& is);
  virtual ~AbstractActionData() = default;

  std::string actionName;
  float enterAfterDelay = 0;
  bool destroyAfterExecute = false;
  int executeAfterLoops = 0;
  std::string executeOnKey;
  BoardEvents executeOnEvent = BoardEvents::None;
  std::string keyForManageData;
  std::string keySettedOnFinish;
};

// A character whose conduct is a list of actions, which its level gives.
struct CharacterTemplate {
  std::string name;
  std::string model;
  int position = 0;
  std::string templateName;
  std::vector<std::shared_ptr<const AbstractActionData>> actions;

  // Reads the text in which levels keep a character. Actions that nobody knows are left out.
  static CharacterTemplate FromText(const std::string& text, Reading& reading);
};

}  // namespace qv
