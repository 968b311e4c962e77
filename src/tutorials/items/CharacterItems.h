#pragma once

#include <vector>

#include "tutorials/items/UITutorialItem.h"

namespace qv {

// Shows a popup in which a character speaks instead of the guide.
class UICharacterTutorialItem : public UITutorialItem {
 public:
  static void Describe(ClassDescription& is);
  UICharacterTutorialItem() { tutorialPopUpId = WindowId::CharacterTutorialPopup; }

  std::string characterBundle;  // empty for characters that are installed with the game
  std::string characterTemplateName;
  std::vector<std::string> characterDialog;  // localisation keys, one per line of dialogue

 protected:
  WindowViewConfiguration PopupParameters() override;
};

// Waits until a UICharacterTutorialItem that plays at the same time shows a certain line, or its popup
// closes.
class WaitForCharacterChangeDialogTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  int dialogIndex = 0;  // index of the line, from 0

 protected:
  void Begin() override;
};

// Waits until the player has collected a mission of a certain character and all animations for it have ended.
class WaitingForCharacterLevelUpTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  std::string characterName;

 protected:
  void Begin() override { FinishAfter(Wait()); }

 private:
  Routine Wait();
};

}  // namespace qv
