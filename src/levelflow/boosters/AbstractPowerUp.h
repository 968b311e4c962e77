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

// The button of a booster. A press selects it: no tiles are swapped and no hints shown while its action does
// the work. Only when that has succeeded is a use counted. At most one booster is selected at a time.
class AbstractPowerUp : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events of all boosters ----
  // One whose action takes no time is idle again when this is told.
  inline static Event<AbstractPowerUp&> OnSelectedPowerUp;
  inline static Event<AbstractPowerUp&> OnPowerUpManualPartEnded;
  // It was deselected, for whatever reason; if it has worked, the launch follows.
  inline static Event<AbstractPowerUp&> OnCancelPowerUp;
  inline static Event<AbstractPowerUp&> OnLaunchedPowerUp;

  inline static Ref<AbstractPowerUp> usingPUP;
  // Otherwise no booster hears a press.
  inline static bool isPowerUpsInputEnabled = true;

  std::string powerUpKey;  // the item that it spends, and the store's popup that sells more
  Ref<AbstractPowerUpAction> powerUpActionPrefab;
  Ref<Image> icon;
  Ref<Label> usesText;
  Ref<Button> button;
  Ref<ButtonGraphicSwaper> buttonGraphicSwaper;
  Ref<AbstractPowerUpAction> powerUpActionInst;

  // A second call only looks at the stock again.
  virtual void InitComponent();
  bool IsSelected() const { return usingPUP.Get() == this; }

  void PressPowerUpButton();
  // Selects it if none is selected, and deselects it if it is the one.
  virtual void TogglePowerUp();
  // Deselects it at no cost, unless its action is past calling off.
  void CallOff();

  // Shows whether it is locked, used up or ready.
  void CheckPowerUpStatus();
  virtual void UpdateUses() = 0;
  virtual bool HasUsesLeft() const = 0;
  // Offers more of it.
  void CantSelectPowerUp() const;

 protected:
  AbstractPowerUp() = default;

  // The player was given it at some time.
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
  bool isTempLocked = false;  // the moves have run out, or the level is over
};

}  // namespace qv
