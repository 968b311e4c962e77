#pragma once

#include <map>
#include <string>

#include "platform/object/Component.h"

namespace qv {

class Animator;

// The toolbox: a button that opens and shuts the drawer in which a level keeps its boosters. A swap or a
// booster's use shuts it as well.
class PowerUpsUiButton : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<> OnShowPowerUps;
  inline static Event<> OnHidePowerUps;

  Ref<Animator> animator;  // "ShowButtons", "HideButtons"

  void WhenCreated() override;
  void TogglePowerUpsButtons();
  bool IsShowing() const { return isShowing; }
  // From 0 to 1. In the shade it can't be pressed.
  void SetShade(float strength);

 private:
  void Hide();
  void SetDrawerInSight(bool isSeen);

  bool isShowing = false;
};

// The light around the window's edge while a booster is selected.
class PowerUpModeEffects : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> powerUpMode;  // its animator has the trigger "Exit"
  float timeToDeactivate = 2;    // seconds in which it may fade

  void WhenStarted() override;

 private:
  void Show();
  Routine FadeAway();
};

// Makes the button of the booster that belongs to the planet's robot, as the last of the row.
class PowerUpLoaderByPlanet : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> popUp;
  std::string prefabName = "BrivoPUP";

  void WhenStarted() override;
  void CreatePUP(const SceneObject* model);
};

// Gives the player these boosters when it is made.
class AutoChargePowerUp : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::map<std::string, int> PowerUps;

  void WhenCreated() override { Start(Charge()); }

 private:
  Routine Charge();
};

// The level from which the player should own a booster.
struct PowerUpsUnlockInfo {
  static void Describe(ClassDescription& is);

  std::string powerUpKey;
  int unlockLevel = 0;
};

}  // namespace qv
