/*
 * Ties a booster's button to the player's stock of that item. A press goes through TogglePowerUp,
 * which asks the stock and then lets the base class select the booster; when the booster is
 * launched, LaunchedPowerUp takes one use and saves. UpdateUses brings the button in line with the
 * stock. The methods for tutorials change the stock directly and then have the current
 * GameUiController check the boosters again. PowerUpOnPlanet works once, at creation, and swaps
 * the action and text of a button in one chapter.
 */
#include "screens/level/boosters/CommonPowerUp.h"

#include "app/PlayerSave.h"
#include "economy/belongings/ItemController.h"
#include "levelflow/CurrentChapter.h"
#include "levelflow/boosters/AbstractPowerUpAction.h"
#include "levelflow/boosters/ButtonGraphicSwaper.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"
#include "screens/level/boosters/PowerUpPanel.h"
#include "screens/level/hud/GameUiController.h"

namespace qv {

namespace {

// Needs a QVManager with an item controller. The queries below ask IsOwned() first and so don't
// get here for a booster that isn't owned.
ItemController& PowerUpStock() { return *QVManager::Instance()->itemController; }

void RefreshAllPowerUps() {
  if (GameUiController* hud = GameUiController::Current()) hud->CheckPowerUpStatus();
}

}  // namespace

void CommonPowerUp::Describe(ClassDescription& is) {
  is.Extends<AbstractPowerUp>();
  is.Named("CommonPowerUp");
  is.Field("plusText", &CommonPowerUp::plusText);
}

// Closing the drawer also cancels the booster, so none stays selected behind a closed drawer.
void CommonPowerUp::WhenCreated() {
  PowerUpsUiButton::OnHidePowerUps.Subscribe(this, [this] { Cancel(); });
}

bool CommonPowerUp::HasUsesLeft() const { return IsOwned() && PowerUpStock().CanUsePowerUp(powerUpKey); }

bool CommonPowerUp::IsInfiniteMode() const {
  return IsOwned() && PowerUpStock().IsInInfiniteMode(powerUpKey);
}

// With 3 uses left the button shows "3" and hides plusText; with none left, the count goes and
// plusText appears. In infinite mode the label shows "∞", but listeners still get the number from
// the stock.
void CommonPowerUp::UpdateUses() {
  if (!IsOwned()) return;
  const int usesCounter = PowerUpStock().GetPowerUpUsesLeft(powerUpKey);
  usesText->Object().SetActive(HasUsesLeft());
  usesText->text = IsInfiniteMode() ? "∞" : ToText(usesCounter);
  plusText->SetActive(!HasUsesLeft());
  CheckPowerUpStatus();
  OnUsesCounterUpdated(powerUpKey, usesCounter);
}

// Doesn't check the stock if no save is loaded, which is the case if the level was started on its own.
void CommonPowerUp::TogglePowerUp() {
  // A second press while the booster is in use cancels it. This comes before the stock check, so
  // cancelling works even with no uses left.
  if (usingPUP) return Cancel();
  if (PlayerSave::IsLoaded() && !HasUsesLeft()) return CantSelectPowerUp();
  OnCommonPowerUpToggled(*this);
  AbstractPowerUp::TogglePowerUp();
}

// Raises the same event as TogglePowerUp, with nothing to tell the two apart. It is raised before
// the base class does its part.
void CommonPowerUp::DeactivatePowerUp() {
  OnCommonPowerUpToggled(*this);
  AbstractPowerUp::DeactivatePowerUp();
}

void CommonPowerUp::LaunchedPowerUp() {
  // Infinite mode leaves the stock as it is. Otherwise one use is taken and saved at once, before
  // the base class goes on. Without uses, as in a level started on its own, the launch still goes
  // ahead and nothing is taken or saved.
  if (HasUsesLeft() && !IsInfiniteMode()) {
    PowerUpStock().ReduceUsesOfPowerUp(powerUpKey);
    PlayerSave::Save();
  }
  AbstractPowerUp::LaunchedPowerUp();
}

// ---- For tutorials ----

void CommonPowerUp::ActivateInfiniteMode() {
  // The mode is set for the key and not for this button, hence the refresh through the hud. Unlike
  // SetQuantity, this doesn't save.
  PowerUpStock().ActivatePowerUpInfiniteMode(powerUpKey);
  RefreshAllPowerUps();
}

void CommonPowerUp::DeactivateInfiniteMode() {
  PowerUpStock().DeactivatePowerUpInfiniteMode(powerUpKey);
  RefreshAllPowerUps();
}

void CommonPowerUp::SetQuantity(int quantity) {
  PowerUpStock().SetPowerUp(powerUpKey, quantity);
  RefreshAllPowerUps();
  PlayerSave::Save();
}

// ---- PowerUpOnPlanet ----

void PowerUpOnPlanet::Describe(ClassDescription& is) {
  is.Named("PowerUpOnPlanet");
  is.Field("chapter", &PowerUpOnPlanet::chapter);
  is.Field("powerUpActionPrefab", &PowerUpOnPlanet::powerUpActionPrefab);
  is.Field("popUpText", &PowerUpOnPlanet::popUpText);
}

// In another chapter the button keeps what its content set. In the matching one, the same object
// must also hold an AbstractPowerUp and a ButtonGraphicSwaper, because both are used without a
// null check.
void PowerUpOnPlanet::WhenCreated() {
  if (CurrentChapter() != chapter) return;
  Object().Find<AbstractPowerUp>()->powerUpActionPrefab = powerUpActionPrefab;
  Object().Find<ButtonGraphicSwaper>()->popUpText = popUpText;
}

}  // namespace qv
