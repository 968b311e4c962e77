/*
 * Runs the drawer of boosters, the glow around the window, the loading of the robot's booster and
 * gifts of boosters. The parts don't call each other: the drawer and the glow react to events of
 * the boosters, the board and the popup, while the loader and the gifts report to
 * GameUiController. The drawer's state is isShowing, and TogglePowerUpsButtons is the one place
 * that changes it and raises the show and hide events.
 */
#include "screens/level/boosters/PowerUpPanel.h"

#include "app/PlayerSave.h"
#include "board/AbstractTile.h"
#include "core/bundles/BundleAssets.h"
#include "data/config/DataConf.h"
#include "economy/belongings/ItemController.h"
#include "engine/flow/Match3Logic.h"
#include "levelflow/CurrentChapter.h"
#include "levelflow/boosters/AbstractPowerUp.h"
#include "levelflow/boosters/ButtonGraphicSwaper.h"
#include "levelflow/boosters/PowerUpPopUpController.h"
#include "platform/animate/Animator.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/interface/CanvasGroup.h"
#include "platform/object/World.h"
#include "platform/particles/ParticleSystem.h"
#include "screens/level/hud/GameUiController.h"

namespace qv {

// ---- The drawer ----

void PowerUpsUiButton::Describe(ClassDescription& is) {
  is.Named("PowerUpsUiButton");
  is.Field("animator", &PowerUpsUiButton::animator);
  is.Method("TogglePowerUpsButtons", &PowerUpsUiButton::TogglePowerUpsButtons);
}

void PowerUpsUiButton::WhenCreated() {
  AbstractPowerUp::OnLaunchedPowerUp.Subscribe(this, [this](AbstractPowerUp&) { Hide(); });
  AbstractTile::OnTileSwitchAnimBegan.Subscribe(this, [this](AbstractTile&, AbstractTile*) { Hide(); });
  // The drawer is closed before the object is switched off, so that OnHidePowerUps is still raised
  // for an open drawer and CommonPowerUp cancels its selection.
  Match3Logic::OnWinGame.Subscribe(this, [this] {
    Hide();
    Object().SetActive(false);
  });
  // Hide the drawer while the popup of a selected booster covers it, because the drawer's edge would stick
  // out.
  PowerUpPopUpController::OnPowerUpPopUpActivated.Subscribe(
      this, [this](PowerUpPopUpController&) { SetDrawerVisible(false); });
  // Only the alpha changes here and isShowing stays as it is. Closing the drawer properly would
  // raise OnHidePowerUps, and that would cancel the booster whose popup has just opened.
  PowerUpPopUpController::OnPowerUpPopUpDeactivated.Subscribe(
      this, [this](PowerUpPopUpController&) { SetDrawerVisible(true); });
}

void PowerUpsUiButton::TogglePowerUpsButtons() {
  // The state flips before the event is raised, so a listener that asks IsShowing() gets the new
  // value. Without an animator the events are still raised.
  isShowing = !isShowing;
  if (animator) animator->Trigger(isShowing ? "ShowButtons" : "HideButtons");
  (isShowing ? OnShowPowerUps : OnHidePowerUps)();
}

// A strength of 0 gives alpha 1, 0.5 gives 0.625 and 1 gives 0.25. Even a slight darkness blocks
// presses, since only exactly 0 leaves the group interactable.
void PowerUpsUiButton::SetDarkness(float strength) {
  constexpr float DARKEST = 0.75f;
  if (auto* group = Object().Find<CanvasGroup>())
    group->alpha = 1 - DARKEST * strength, group->interactable = strength == 0;
}

void PowerUpsUiButton::Hide() {
  // The check keeps a closed drawer from being opened by the toggle, as several events may ask to
  // hide it in a row.
  if (isShowing) TogglePowerUpsButtons();
}

void PowerUpsUiButton::SetDrawerVisible(bool isSeen) {
  if (auto* drawer = animator ? animator->Object().Find<CanvasGroup>() : nullptr) drawer->alpha = isSeen;
}

// ---- The glow ----

void PowerUpModeEffects::Describe(ClassDescription& is) {
  is.Named("PowerUpModeEffects");
  is.Field("powerUpMode", &PowerUpModeEffects::powerUpMode);
  is.Field("timeToDeactivate", &PowerUpModeEffects::timeToDeactivate);
}

void PowerUpModeEffects::WhenStarted() {
  AbstractPowerUp::OnSelectedPowerUp.Subscribe(this, [this](AbstractPowerUp& powerUp) {
    if (powerUp.IsSelected()) Show();
  });
  AbstractPowerUp::OnCancelPowerUp.Subscribe(this, [this](AbstractPowerUp&) {
    // A glow that is already off has nothing to fade, and a component that may not run routines
    // couldn't wait for the end of the fade.
    if (MayRunRoutines() && powerUpMode->IsActive()) Start(FadeAway());
  });
}

// Stops a fade that is still waiting, which would otherwise switch off the new glow. With the
// default of 2 seconds, a booster selected 1 second after a cancel would lose its glow 1 second
// later. Switching off and on again makes the glow start afresh even if it is still visible.
void PowerUpModeEffects::Show() {
  StopRoutines();
  powerUpMode->SetActive(false);
  powerUpMode->SetActive(true);
}

// The trigger and Stop only begin the fade, so the object has to stay active for timeToDeactivate.
// A time shorter than the "Exit" animation would cut it off.
Routine PowerUpModeEffects::FadeAway() {
  if (auto* animator = powerUpMode->Find<Animator>()) animator->Trigger("Exit");
  for (ParticleSystem* particles : powerUpMode->FindAllInTree<ParticleSystem>()) particles->Stop();
  co_await Seconds(timeToDeactivate);
  powerUpMode->SetActive(false);
}

// ---- The robot's booster ----

void PowerUpLoaderByPlanet::Describe(ClassDescription& is) {
  is.Named("PowerUpLoaderByPlanet");
  is.Field("popUp", &PowerUpLoaderByPlanet::popUp);
  is.Field("prefabName", &PowerUpLoaderByPlanet::prefabName);
}

void PowerUpLoaderByPlanet::WhenStarted() {
  // Only J6W3 has its own folder here; any other robot gets the one of KR6.
  const std::string bundle = RobotOfCurrentChapter() == BrivoEnum::J6W3 ? "powerups/j6w3" : "powerups/kr6";
  // Without a manager, or if the bundle is excluded, the template is looked up directly, for
  // example "templates/powerups/kr6/BrivoPUP". Otherwise it comes from the bundle through a
  // callback, so don't count on the button being there when this method returns.
  if (!QVManager::Current() || DataConf::active.assetBundles.IsPrefabsExcluded(bundle))
    return CreatePUP(FindTemplate(Format("templates/{}/{}", bundle, prefabName)));
  BundleAssets::GetAssetFromBundleAsync<Template>(this, bundle, prefabName, [this](const Template* loaded) {
    CreatePUP(loaded ? &loaded->Root() : nullptr);
  });
}

// A template that wasn't found adds no button. The popup and the name are set before AddPowerUp,
// so the hud receives a finished button. A GameUiController must be among the parents.
void PowerUpLoaderByPlanet::CreatePUP(const SceneObject* model) {
  if (!model) return;
  SceneObject& made = GetWorld().Instantiate(*model, &Object());
  if (auto* looks = made.Find<ButtonGraphicSwaper>()) looks->popUp = popUp;
  if (auto* powerUp = made.Find<AbstractPowerUp>()) made.name = powerUp->powerUpKey;
  Object().FindInParents<GameUiController>()->AddPowerUp(made);
}

// ---- Gifts ----

void AutoChargePowerUp::Describe(ClassDescription& is) {
  is.Named("AutoChargePowerUp");
  is.Field("PowerUps", &AutoChargePowerUp::PowerUps);
}

Routine AutoChargePowerUp::Charge() {
  while (!QVManager::IsReady()) co_await NextFrame();
  ItemController& stock = *QVManager::Instance()->itemController;
  // If NewPowerUp returns false for a key, the amount is added to its uses instead.
  for (const auto& [key, amount] : PowerUps)
    if (!stock.NewPowerUp(key, amount)) stock.IncrementUsesOfPowerUp(key, amount);
  // Saved before waiting for the hud, so the gift is kept even if the player leaves before the hud
  // is ready.
  PlayerSave::Save();
  while (!GameUiController::Current() || !GameUiController::Current()->isReady) co_await NextFrame();
  GameUiController::Current()->CheckPowerUpStatus();
}

void PowerUpsUnlockInfo::Describe(ClassDescription& is) {
  is.Field("powerUpKey", &PowerUpsUnlockInfo::powerUpKey);
  is.Field("unlockLevel", &PowerUpsUnlockInfo::unlockLevel);
}

}  // namespace qv
