#pragma once

#include <vector>

#include "tutorials/items/UITutorialItem.h"

// Items for the missions and the album.

namespace qv {

class Button;

// Points at the counter of a mission's tiles in a level.
class UIHighlightMissionTileIndicatorTutorialItem : public UIHandTutorialItem {
 public:
  static void Describe(ClassDescription& is);
  std::optional<vec3> GetTargetViewportPosition() const override;

  vec2 handOffset{0, 0};
};

// A character points at the button of the missions, until the player opens them.
class UIMissionButtonPushTutorialItem : public UIHandTutorialItem {
 public:
  static void Describe(ClassDescription& is);
  UIMissionButtonPushTutorialItem() { tutorialPopUpId = WindowId::CharacterTutorialPopup; }

  std::optional<vec3> GetTargetViewportPosition() const override;

  std::string characterBundle;
  std::string characterTemplateName;
  vec2 handOffsetPosition{0, 0};

 protected:
  WindowViewConfiguration PopupParameters() override;
  void WhenPopupShown() override;
};

// Points at a mission of their popup, until the player presses any. With none left nobody is asked to.
class UIMissionItemTutorialItem : public UIHandTutorialItem {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
  std::optional<vec3> GetTargetViewportPosition() const override;

  int missionItemIndex = 0;
  vec2 handOffsetPosition{0, 0};  // in parts of the screen

 protected:
  void Begin() override;
  void WhenPopupShown() override;

 private:
  std::vector<Ref<SceneObject>> missionItems;
};

// Opens the missions unless they lie open, and lets these enter once the popup stands.
class OpenMissionsPopupTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  std::vector<std::string> missionIdsToShow;
  std::vector<std::string> hiddenMissionIds;
  std::vector<std::string> disableCollectRewardMissionIds;

 protected:
  void Begin() override { FinishAfter(Open()); }

 private:
  Routine Open();
  void HandleOnConfigured();

  // Until the item is destroyed, which is when the next begins and counts on the list.
  Hold noBackKey;
  Hold noPresses;
};

// Waits until any mission of that popup has shown its progress.
class WaitingForMissionButtonFinishAnimationTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override;
};

// Waits until the album has dealt its cards.
class WaitingForAlbumPopupConfiguredTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  float timeAfterConfigure = 0;
  bool lockBackInTransition = false;  // it cannot be left meanwhile, and its cards take no taps from then on

 protected:
  void Begin() override { FinishAfter(Wait()); }
  void CleanUp() override;

 private:
  Routine Wait();

  Ref<Button> lockedButton;
};

}  // namespace qv
