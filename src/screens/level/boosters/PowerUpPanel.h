#pragma once

#include <map>
#include <string>

#include "platform/object/Component.h"

namespace qv {

class Animator;

// The toolbox: a button that opens and closes the drawer with the level's boosters. The drawer also closes
// when the player swaps tiles or uses a booster.
class PowerUpsUiButton : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<> OnShowPowerUps;
  inline static Event<> OnHidePowerUps;

  Ref<Animator> animator;  // needs the triggers "ShowButtons" and "HideButtons"

  void WhenCreated() override;
  void TogglePowerUpsButtons();
  bool IsShowing() const { return isShowing; }
  // Darkens the button. `strength` is from 0 to 1, and the button can only be pressed at 0.
  void SetDarkness(float strength);

 private:
  void Hide();
  void SetDrawerVisible(bool isSeen);

  bool isShowing = false;
};

// The glow around the edge of the window while a booster is selected.
class PowerUpModeEffects : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> powerUpMode;  // its animator needs the trigger "Exit"
  float timeToDeactivate = 2;    // seconds for the fade-out

  void WhenStarted() override;

 private:
  void Show();
  Routine FadeAway();
};

// Adds the button for the booster of the planet's robot at the end of the row.
class PowerUpLoaderByPlanet : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> popUp;
  std::string prefabName = "BrivoPUP";

  void WhenStarted() override;
  void CreatePUP(const SceneObject* model);
};

// Gives the player the boosters in PowerUps when the component is created.
class AutoChargePowerUp : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::map<std::string, int> PowerUps;

  void WhenCreated() override { Start(Charge()); }

 private:
  Routine Charge();
};

// The level from which players normally own a booster. A cheat that unlocks this level also grants the
// booster.
struct PowerUpsUnlockInfo {
  static void Describe(ClassDescription& is);

  std::string powerUpKey;
  int unlockLevel = 0;
};

}  // namespace qv
