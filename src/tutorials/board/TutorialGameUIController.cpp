/*
 * Switches the HUD's booster buttons off and on, and remembers their state in powerUpsActivation.
 * ActivatePowerUp and DeactivatePowerUp call CountButtons first, which fits the list to the HUD's
 * current buttons and returns 0 without a HUD. Every index then fails the checks, so
 * GameUiController::Current() is dereferenced only when it exists.
 */
#include "tutorials/board/TutorialGameUIController.h"

#include "platform/describe/Describe.h"
#include "screens/level/boosters/PowerUpPanel.h"
#include "screens/level/hud/GameUiController.h"

namespace qv {

void TutorialGameUIController::Describe(ClassDescription& is) { is.Named("TutorialGameUIController"); }

// Returns the number of buttons. Also resizes powerUpsActivation, because the robot's button may be added
// late.
int TutorialGameUIController::CountButtons() {
  const GameUiController* hud = GameUiController::Current();
  if (!hud) return 0;
  // New entries start as enabled, while existing ones keep their state.
  powerUpsActivation.resize(static_cast<std::size_t>(hud->GetPowerUpGameObjectCount()), true);
  return hud->GetPowerUpGameObjectCount();
}

void TutorialGameUIController::GenerateCachedButtonsActivation() {
  // Clearing first is needed because the resize in CountButtons would keep the old entries.
  powerUpsActivation.clear();
  CountButtons();
}

bool TutorialGameUIController::IsActivePowerUpButton(int powerUpIndex) const {
  // A negative index turns into a huge unsigned number, so the one comparison below rejects it as
  // well.
  const auto index = static_cast<std::size_t>(powerUpIndex);
  return index < powerUpsActivation.size() && powerUpsActivation[index];
}

void TutorialGameUIController::SetActivePowerUpButton(int powerUpIndex, bool activation) {
  const auto index = static_cast<std::size_t>(powerUpIndex);
  if (index < powerUpsActivation.size()) powerUpsActivation[index] = activation;
}

void TutorialGameUIController::ActivatePowerUp(int powerUpIndex, bool playAnimation, bool force) {
  if (powerUpIndex >= CountButtons() || powerUpIndex < 0 || (IsActivePowerUpButton(powerUpIndex) && !force))
    return;
  GameUiController::Current()->ActivatePowerUp(powerUpIndex, playAnimation);
  SetActivePowerUpButton(powerUpIndex, true);
}

void TutorialGameUIController::DeactivatePowerUp(int powerUpIndex) {
  // Negative indices need no test of their own: IsActivePowerUpButton returns false for them,
  // which ends the call here.
  if (powerUpIndex >= CountButtons() || !IsActivePowerUpButton(powerUpIndex)) return;
  GameUiController::Current()->DeactivatePowerUp(powerUpIndex);
  SetActivePowerUpButton(powerUpIndex, false);
}

// Does nothing if there is no HUD yet, because no button can have been disabled before.
void TutorialGameUIController::ActivateAllPowerUps() {
  for (int index = 0; index < CountButtons(); ++index) ActivatePowerUp(index, false, false);
}

void TutorialGameUIController::DeactivateAllPowerUps() {
  for (int index = 0; index < CountButtons(); ++index) DeactivatePowerUp(index);
}

void TutorialGameUIController::DarkenToolbox(float strength) {
  const GameUiController* hud = GameUiController::Current();
  if (auto* toolbox = hud ? hud->Object().FindInTree<PowerUpsUiButton>() : nullptr)
    toolbox->SetDarkness(strength);
}

}  // namespace qv
