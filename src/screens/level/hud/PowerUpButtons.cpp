/*
 * Manages the booster buttons of the level's interface: setting them up, switching them on and
 * off, and making them glow. Buttons are addressed by their index in powerUpsGameObjects, which is
 * the order in which AddPowerUp received them. The index-based methods look up a component through
 * GetPowerUpComponent and do nothing if it is null, so a wrong index or an incomplete button is
 * harmless to them. Setup and status updates instead walk the object tree for every
 * AbstractPowerUp.
 */
#include <algorithm>

#include "economy/store/VirtualPaymentsManager.h"
#include "levelflow/boosters/AbstractPowerUpAction.h"
#include "levelflow/boosters/ButtonGraphicSwaper.h"
#include "levelflow/versus/BattleController.h"
#include "platform/animate/Animator.h"
#include "platform/interface/Button.h"
#include "platform/interface/Label.h"
#include "screens/level/boosters/CommonPowerUp.h"
#include "screens/level/boosters/PowerUpPanel.h"
#include "screens/level/hud/GameUiController.h"

namespace qv {

void GameUiController::InitPowerUps() {
  const auto initAll = [this] {
    for (AbstractPowerUp* powerUp : Object().FindAllInTree<AbstractPowerUp>()) powerUp->InitComponent();
  };
  initAll();
  // `initAll` is captured by copy because the subscription outlives this function. Each grant runs
  // it over all buttons, so InitComponent is called repeatedly on the same one.
  VirtualPaymentsManager::OnPowerUpGranted.Subscribe(this, [this, initAll](const std::string&) {
    bottomContainer->SetActive(true);  // hidden in the first levels as long as the player has no boosters
    initAll();
  });
  PowerUpMoreMoves::OnMovesAdded.Subscribe(this, &GameUiController::UpdateTurnsAnimated);
  BattleController::boostersBlock.onChanged.Subscribe(this, [this](bool isBlocked) {
    // Blocks the input as well as changing the looks, because SwitchPowerUps skips locked buttons
    // and those without a ButtonGraphicSwaper.
    isBlocked ? DisablePowerUpsInput() : EnablePowerUpsInput();
    SwitchPowerUps(!isBlocked);
  });
}

void GameUiController::AddPowerUp(SceneObject& button) {
  powerUpsGameObjects.push_back(button);
  // Before `isReady`, the button is only stored and its InitComponent isn't called here.
  if (auto* powerUp = button.Find<AbstractPowerUp>(); powerUp && isReady) powerUp->InitComponent();
}

void GameUiController::OpenPowerUps() const {
  auto* drawer = bottomContainer->FindInTree<PowerUpsUiButton>();
  // The drawer only offers a toggle, so without the check this would close a drawer that is
  // already open.
  if (drawer && !drawer->IsShowing()) drawer->TogglePowerUpsButtons();
}

void GameUiController::CheckPowerUpStatus() const {
  for (AbstractPowerUp* powerUp : Object().FindAllInTree<AbstractPowerUp>()) {
    powerUp->CheckPowerUpStatus();
    powerUp->UpdateUses();
  }
}

SceneObject* GameUiController::GetPowerUpGameObject(int index) const {
  // An index such as -1, or one equal to the count, gives null instead of reading outside the
  // list.
  const bool isThere = index >= 0 && index < GetPowerUpGameObjectCount();
  return isThere ? powerUpsGameObjects[static_cast<std::size_t>(index)].Get() : nullptr;
}

// Null means either that there is no such button or that it lacks the component, so callers need a
// single check.
template <class T>
T* GameUiController::GetPowerUpComponent(int index) const {
  const SceneObject* button = GetPowerUpGameObject(index);
  return button ? button->Find<T>() : nullptr;
}

// ---- On and off ----

bool GameUiController::IsLockedPowerUp(const SceneObject& button) {
  const auto* looks = button.Find<ButtonGraphicSwaper>();
  // A button without a ButtonGraphicSwaper counts as not locked.
  return looks && looks->CurrentStatus() == SwaperStatus::LOCKED;
}

void GameUiController::SwitchPowerUp(int index, bool on) const {
  // Locked buttons keep their look, so switching everything on after a block doesn't make them
  // appear unlocked.
  if (auto* looks = GetPowerUpComponent<ButtonGraphicSwaper>(index);
      looks && !IsLockedPowerUp(looks->Object()))
    looks->Switch(on);
}

void GameUiController::SwitchPowerUps(bool on) const {
  for (int index = 0; index < GetPowerUpGameObjectCount(); ++index) SwitchPowerUp(index, on);
}

void GameUiController::ActivatePowerUp(int index, bool playGlow) {
  SwitchPowerUp(index, true);
  // A quantity of -1 leaves the button's number as it is, because only values above 0 are written.
  if (playGlow) PlayPowerUpGlowAnimation(index, -1);
}

bool GameUiController::GetPowerUpActivation(int index) const {
  const auto* button = GetPowerUpComponent<Button>(index);
  return button && button->interactable;
}

void GameUiController::SetPowerUpsInputLock(int count) {
  // Never goes below 0: a count of -1 is stored as 0. The resulting state is copied to a static
  // member, so it applies to all boosters at once.
  powerUpsInputLock = std::max(0, count);
  AbstractPowerUp::isPowerUpsInputEnabled = IsPowerUpsInputEnabled();
}

void GameUiController::ShowPowerUpCancelButton() const {
  if (powerUpsCancelButton) powerUpsCancelButton->SetActive(true);
}

void GameUiController::HidePowerUpCancelButton() const {
  if (powerUpsCancelButton) powerUpsCancelButton->SetActive(false);
}

// ---- The glow ----

// `quantity` only changes the button's text, not the stock. The button shows the stock again after its next
// update.
void GameUiController::PlayPowerUpGlowAnimation(int index, int quantity) {
  auto* glow = GetPowerUpComponent<Animator>(index);
  // The set remembers which buttons glow. A second request for the same index returns here, before
  // its quantity could change the text. A button without an Animator is never added.
  if (!glow || !powerUpGlowing.insert(index).second) return;
  if (auto* powerUp = GetPowerUpComponent<AbstractPowerUp>(index); powerUp && quantity > 0)
    powerUp->usesText->text = ToText(quantity);
  glow->Trigger("Glow");
}

void GameUiController::StopPowerUpGlowAnimation(int index) {
  // `erase` returns 0 if the button isn't glowing, so "DisableGlow" is only sent to end a glow
  // that was started.
  if (auto* glow = GetPowerUpComponent<Animator>(index); glow && powerUpGlowing.erase(index))
    glow->Trigger("DisableGlow");
}

}  // namespace qv
