#pragma once

#include <vector>

#include "tutorials/items/UITutorialItem.h"

namespace qv {

// A character speaks in the guide's place.
class UICharacterTutorialItem : public UITutorialItem {
 public:
  static void Describe(ClassDescription& is);
  UICharacterTutorialItem() { tutorialPopUpId = WindowId::CharacterTutorialPopup; }

  std::string characterBundle;  // empty for whoever comes with the game
  std::string characterTemplateName;
  std::vector<std::string> characterDialog;  // keys, a line each

 protected:
  WindowViewConfiguration PopupParameters() override;
};

// Beside such an item: waits until a line is shown, or the character has gone.
class WaitForCharacterChangeDialogTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  int dialogIndex = 0;  // from 0

 protected:
  void Begin() override;
};

// Waits until a mission of this character has been collected, with all that it shows.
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
