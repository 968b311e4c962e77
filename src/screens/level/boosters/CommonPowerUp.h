#pragma once

#include "levelflow/boosters/AbstractPowerUp.h"
#include "platform/interface/PointerEvent.h"

namespace qv {

// The button of every booster of the game: its uses are the player's stock of its item. While it is locked, a
// click is told at which level it opens.
class CommonPowerUp : public AbstractPowerUp, public ClickListener {
 public:
  static void Describe(ClassDescription& is);

  // It is about to be selected, or deselected for whatever reason.
  inline static Event<CommonPowerUp&> OnCommonPowerUpToggled;
  // The stock of this key has been read anew.
  inline static Event<const std::string&, int> OnUsesCounterUpdated;

  Ref<SceneObject> plusText;  // stands in place of the count when none is left
  std::string lesson;         // the booster opens at the level that has it

  void WhenCreated() override;
  void WhenClicked(const PointerEvent&) override;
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
