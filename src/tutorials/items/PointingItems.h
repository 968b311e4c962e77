#pragma once

#include "tutorials/items/UITutorialItem.h"

// Items whose hand points at something that is only there while the game runs.

namespace qv {

// The booster costs what it always does, costs nothing, or is there so many times.
enum class TutorialPowerUpUseMode { NONE, INFINITE, SET_QUANTITY };
const EnumNames& NamesOf(TutorialPowerUpUseMode);

// A level's first goal.
class UIGoalTutorialItem : public UIHandTutorialItem {
 public:
  static void Describe(ClassDescription& is);
  std::optional<vec3> GetTargetViewportPosition() const override;

  vec2 handOffset{0, 0};

 protected:
  Routine Prepare() override;
};

// A booster's button. Its popup has no button of its own, and closes when that one is pressed.
class UIPowerUpTutorialItem : public UIHandTutorialItem {
 public:
  static void Describe(ClassDescription& is);
  std::optional<vec3> GetTargetViewportPosition() const override;

  int powerUp = 0;  // from 1
  bool activateAllPowerUps = true;
  TutorialPowerUpUseMode useMode = TutorialPowerUpUseMode::INFINITE;
  int powerUpQuantity = 1;

 protected:
  Routine Prepare() override;
};

// A level's node on the map. A tap on it closes the popup.
class UINodeTutorialItem : public UIHandTutorialItem {
 public:
  static void Describe(ClassDescription& is);
  std::optional<vec3> GetTargetViewportPosition() const override;

  int nodeNum = 0;  // from 1
  float offsetY = 0.5f;

 protected:
  void WhenPopupShown() override;
};

// The button that it lifts, once that has come into view.
class UITutorialButtonTutorialItem : public UIHandTutorialItem {
 public:
  static void Describe(ClassDescription& is);
  std::optional<vec3> GetTargetViewportPosition() const override;

  float timeToActivateTutorialButton = 0;
  vec2 handOffsetPosition{0, 0};  // in parts of the screen

 protected:
  Routine Prepare() override;
};

// Where something of a level's interface lies on the screen; nothing if it is not there.
std::optional<vec3> ViewportPointInLevel(const SceneObject* object, vec2 offset = {0, 0});

}  // namespace qv
