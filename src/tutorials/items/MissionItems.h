#pragma once

#include <vector>

#include "tutorials/items/UITutorialItem.h"

// Tutorial items for the missions and the album.

namespace qv {

class Button;

// Points at the counter for mission tiles in a level.
class UIHighlightMissionTileIndicatorTutorialItem : public UIHandTutorialItem {
 public:
  static void Describe(ClassDescription& is);
  std::optional<vec3> GetTargetViewportPosition() const override;

  vec2 handOffset{0, 0};
};

// Shows a character and points at the missions button, until the player opens the missions.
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

// Points at a mission in the missions popup, until the player presses one. Skipped if there are no active
// missions.
class UIMissionItemTutorialItem : public UIHandTutorialItem {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
  std::optional<vec3> GetTargetViewportPosition() const override;

  int missionItemIndex = 0;
  vec2 handOffsetPosition{0, 0};  // as a fraction of the screen size

 protected:
  void Begin() override;
  void WhenPopupShown() override;

 private:
  std::vector<Ref<SceneObject>> missionItems;
};

// Opens the missions popup and animates the missions in missionIdsToShow. Does nothing if the popup is
// already open, or if there are no active missions.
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

  // Held until the item is destroyed, which is when the next item starts. That item needs the popup to be
  // open.
  Hold noBackKey;
  Hold noPresses;
};

// Waits until the entry animation of a mission in the missions popup has finished.
class WaitingForMissionButtonFinishAnimationTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override;
};

// Waits until the album popup has created its cards.
class WaitingForAlbumPopupConfiguredTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  float timeAfterConfigure = 0;
  // Disables the back button while waiting, and the album's cards permanently.
  bool lockBackInTransition = false;

 protected:
  void Begin() override { FinishAfter(Wait()); }
  void CleanUp() override;

 private:
  Routine Wait();

  Ref<Button> lockedButton;
};

}  // namespace qv
