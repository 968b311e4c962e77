#pragma once

#include "tutorials/items/UITutorialItem.h"

// Tutorial items that point at objects which only exist while the game is running.

namespace qv {

// How often a booster can be used in the tutorial: as often as the player owns it, without limit, or a fixed
// number of times.
enum class TutorialPowerUpUseMode { NONE, INFINITE, SET_QUANTITY };
const EnumNames& NamesOf(TutorialPowerUpUseMode);

// Points at the first goal of a level.
class UIGoalTutorialItem : public UIHandTutorialItem {
 public:
  static void Describe(ClassDescription& is);
  std::optional<vec3> GetTargetViewportPosition() const override;

  vec2 handOffset{0, 0};

 protected:
  Routine Prepare() override;
};

// Points at a booster's button. The popup itself has no button, and closes when the player presses the
// booster.
class UIPowerUpTutorialItem : public UIHandTutorialItem {
 public:
  static void Describe(ClassDescription& is);
  std::optional<vec3> GetTargetViewportPosition() const override;

  int powerUp = 0;  // position of the booster's button, from 1
  bool activateAllPowerUps = true;
  TutorialPowerUpUseMode useMode = TutorialPowerUpUseMode::INFINITE;
  int powerUpQuantity = 1;

 protected:
  Routine Prepare() override;
};

// Points at a level's node on the map. The popup closes when the player taps the node.
class UINodeTutorialItem : public UIHandTutorialItem {
 public:
  static void Describe(ClassDescription& is);
  std::optional<vec3> GetTargetViewportPosition() const override;

  int nodeNum = 0;  // number of the level, from 1
  float offsetY = 0.5f;

 protected:
  void WhenPopupShown() override;
};

// Points at the button that the popup lifts above the dark overlay, as soon as the button is visible.
class UITutorialButtonTutorialItem : public UIHandTutorialItem {
 public:
  static void Describe(ClassDescription& is);
  std::optional<vec3> GetTargetViewportPosition() const override;

  float timeToActivateTutorialButton = 0;
  vec2 handOffsetPosition{0, 0};  // as a fraction of the screen size

 protected:
  Routine Prepare() override;
};

// Returns the viewport position of an object in the level's HUD, or nullopt if it is missing or inactive.
std::optional<vec3> ViewportPointInLevel(const SceneObject* object, vec2 offset = {0, 0});

}  // namespace qv
