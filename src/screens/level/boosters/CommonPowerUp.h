#pragma once

#include "levelflow/boosters/AbstractPowerUp.h"

namespace qv {

// The button of every booster of the game: its uses are the player's stock of its item.
class CommonPowerUp : public AbstractPowerUp {
 public:
  static void Describe(ClassDescription& is);

  // It is about to be selected, or deselected for whatever reason.
  inline static Event<CommonPowerUp&> OnCommonPowerUpToggled;
  // The stock of this key has been read anew.
  inline static Event<const std::string&, int> OnUsesCounterUpdated;

  Ref<SceneObject> plusText;  // stands in place of the count when none is left

  void WhenCreated() override;
  void UpdateUses() override;
  bool HasUsesLeft() const override;
  void TogglePowerUp() override;

  // ---- For lessons ----
  // It costs nothing until the level is left.
  void ActivateInfiniteMode();
  void DeactivateInfiniteMode();
  void SetQuantity(int quantity);

 private:
  void DeactivatePowerUp() override;
  void LaunchedPowerUp() override;
  bool IsInfiniteMode() const;
};

// Beside a booster's button: on one planet the booster does other work, and says so.
class PowerUpOnPlanet : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::string chapter;
  Ref<AbstractPowerUpAction> powerUpActionPrefab;
  std::string popUpText;

  void WhenCreated() override;
};

}  // namespace qv
