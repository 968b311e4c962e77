#pragma once

#include <string>

#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractPowerUpAction;
class Button;
class ButtonGraphicSwaper;
class Image;
class Label;

// The button of a booster. Pressing it selects the booster. Tile swaps and hints are disabled while its
// action runs. A use is only deducted if the action succeeds. At most one booster is selected at a time.
class AbstractPowerUp : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events of all boosters ----
  // If the action completes immediately, the booster is no longer selected when OnSelectedPowerUp is raised.
  inline static Event<AbstractPowerUp&> OnSelectedPowerUp;
  inline static Event<AbstractPowerUp&> OnPowerUpManualPartEnded;
  // Raised whenever the booster is deselected. If its action has succeeded, OnLaunchedPowerUp follows.
  inline static Event<AbstractPowerUp&> OnCancelPowerUp;
  inline static Event<AbstractPowerUp&> OnLaunchedPowerUp;

  inline static Ref<AbstractPowerUp> usingPUP;
  // If false, presses on all boosters are ignored.
  inline static bool isPowerUpsInputEnabled = true;

  // The name of the item that the booster consumes, and the id of the store popup that sells more of them.
  std::string powerUpKey;
  Ref<AbstractPowerUpAction> powerUpActionPrefab;
  Ref<Image> icon;
  Ref<Label> usesText;
  Ref<Button> button;
  Ref<ButtonGraphicSwaper> buttonGraphicSwaper;
  Ref<AbstractPowerUpAction> powerUpActionInst;

  // Creates the booster's action. Later calls only update the button's state and the number of uses.
  virtual void InitComponent();
  bool IsSelected() const { return usingPUP.Get() == this; }

  void PressPowerUpButton();
  // Selects this booster if none is selected, or deselects it if it is the selected one.
  virtual void TogglePowerUp();
  // Deselects the booster without consuming it, unless its action can no longer be cancelled.
  void Cancel();

  // Updates the button's sprite: locked, no uses left, or ready.
  void CheckPowerUpStatus();
  virtual void UpdateUses() = 0;
  virtual bool HasUsesLeft() const = 0;
  // Opens the store's popup that sells more uses.
  void CantSelectPowerUp() const;

 protected:
  AbstractPowerUp() = default;

  // Returns whether the player has ever received this booster.
  bool IsOwned() const;
  virtual void ActivatePowerUp();
  virtual void DeactivatePowerUp();
  virtual void LaunchedPowerUp();

 private:
  static bool IsBoardInPlay();
  void HandleOnActionComplete();
  void Lock();

  Hold noSwaps;
  Hold noHints;
  Subscription boardWon;
  bool isTempLocked = false;  // set while no moves are left, and once the level has been won
};

}  // namespace qv
