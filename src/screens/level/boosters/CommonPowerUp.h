#pragma once

#include "levelflow/boosters/AbstractPowerUp.h"

namespace qv {

// The button of a booster. The player's stock of the item limits how often it can be used.
class CommonPowerUp : public AbstractPowerUp {
 public:
  static void Describe(ClassDescription& is);

  // Raised before the booster is selected, and whenever it is deselected.
  inline static Event<CommonPowerUp&> OnCommonPowerUpToggled;
  // Raised with the booster's key and the number of uses left, after the button has been updated.
  inline static Event<const std::string&, int> OnUsesCounterUpdated;

  Ref<SceneObject> plusText;  // replaces the count when none are left

  void WhenCreated() override;
  void UpdateUses() override;
  bool HasUsesLeft() const override;
  void TogglePowerUp() override;

  // ---- For tutorials ----
  // Makes the booster free of charge until the player leaves the level.
  void ActivateInfiniteMode();
  void DeactivateInfiniteMode();
  void SetQuantity(int quantity);

 private:
  void DeactivatePowerUp() override;
  void LaunchedPowerUp() override;
  bool IsInfiniteMode() const;
};

// Gives a booster a different action and description on one planet. Add it to the booster's button.
class PowerUpOnPlanet : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::string chapter;
  Ref<AbstractPowerUpAction> powerUpActionPrefab;
  std::string popUpText;

  void WhenCreated() override;
};

}  // namespace qv
