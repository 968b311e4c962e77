/*
 * Draws the cheat panel anew at each draw event and applies a cheat in the same pass in which its
 * button is pressed. Draw picks one area by the active scene or the controller that currently
 * exists, and DrawArea runs that area's controls inside a window. Text fields, selections and the
 * pending confirmation live in members between passes. Changes to progress, boosters and the
 * device go through the functions of SaveCheats, after which the map, the hub or the booster
 * buttons are refreshed to show the new state.
 */
#include "debug/cheats/CheatController.h"

#include "app/PlayerSave.h"
#include "app/cloud/CloudManager.h"
#include "app/cloud/QVGPGS.h"
#include "board/goals/AbstractLoseCondition.h"
#include "core/texts/Localization.h"
#include "data/levels/LevelDataController.h"
#include "debug/DeveloperTools.h"
#include "debug/cheats/GameCheatsController.h"
#include "debug/cheats/SaveCheats.h"
#include "economy/belongings/CurrencyController.h"
#include "economy/belongings/HealthController.h"
#include "economy/belongings/ItemController.h"
#include "engine/flow/Match3Manager.h"
#include "map/flow/ControlSteps.h"
#include "map/flow/FlowManager.h"
#include "map/hub/BrivoBayFSM.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "missions/MissionsManager.h"
#include "platform/base/ParseNumber.h"
#include "platform/describe/Describe.h"
#include "platform/panels/Panels.h"
#include "platform/storage/Preferences.h"
#include "screens/hub/window/ChapterSelector.h"
#include "screens/level/hud/GameUiController.h"
#include "tutorials/manager/TutorialsManager.h"

namespace qv {

namespace {

using Tint = Panels::Tint;

constexpr const char* WIPE_QUESTION = "This wipes the save on this machine, and ends the game.";

// Draws a text field with a button. Returns the number in the field when the button is pressed.
std::optional<int> AmountRow(Panels& panels, const std::string& label, std::string& typed) {
  panels.Text(label, Tint::YELLOW);
  panels.Beside();
  panels.Field(label + " field", typed, 10);
  const std::optional<int> amount = ParseNumber<int>(typed);
  // Text that is not a number hides the SET button for this pass, so a caller never receives an
  // old amount. With 250 typed, the button reads SET 250 and pressing it returns 250.
  if (!amount) {
    typed = "0";  // displayed once the field loses focus
    return std::nullopt;
  }
  panels.Beside();
  return panels.Button(Format("SET {}", *amount)) ? amount : std::nullopt;
}

// Draws buttons that change a count. Returns the requested change: 1, -1 or 0.
int CountRow(Panels& panels, const std::string& label, int count, const std::string& thing) {
  panels.Text(Format("{}: {}", label, count));
  panels.Beside();
  const bool adds = panels.Button("Add " + thing);
  panels.Beside();
  // The button is tested before the count, so that it stays visible when nothing is left. Pressing
  // it with a count of 3 gives -1. With a count of 0 the result is `adds`, which is 0 unless the
  // other button was pressed.
  return panels.Button("Remove " + thing) && count > 0 ? -1 : adds;
}

void RefreshBoosterButtons() {
  // Boosters can also be granted on a map. If no level interface exists, there is nothing to
  // refresh.
  if (const auto* ui = World::Current().Find<GameUiController>()) ui->CheckPowerUpStatus();
}

}  // namespace

void CheatController::Describe(ClassDescription& is) {
  is.Named("CheatController");
  is.Field("powerUpsUnlockData", &CheatController::powerUpsUnlockData);
  is.Field("sceneSwitches", &CheatController::sceneSwitches);
}

// Each start closes the panel and drops a pending confirmation, so a question from an earlier
// session cannot reappear. `activeTutorials` keeps its value, because the tutorials manager is not
// reset here either. The subscription belongs to `whileEnabled`, so WhenDisabled can end it.
void CheatController::WhenEnabled() {
  if (!DeveloperTools::AreOn()) return SetEnabled(false);
  isOn = false;
  forceDifficulty = infinitePowerUps = 0;
  softCoins = hardCoins = "0";
  levelToUnlock = labelToConfirm = "";
  panels = &Panels::Current();
  panels->onDraw.Subscribe(&whileEnabled, [this] { Draw(); });
}

// ---- Areas ----

void CheatController::Draw() {
  panels->Window("Cheats", {.at = {1, 0.18f}, .pivot = {1, 0}},
                 [&] { isOn ^= panels->Button(isOn ? "HIDE CHEATS" : "SHOW CHEATS"); });
  // Several controls use the root manager, the save and the current map or hub without checking
  // them, so these tests have to come first. At most one area is drawn, and the map takes
  // precedence over the hub if both exist.
  if (!isOn || !QVManager::IsReady() || !PlayerSave::IsLoaded()) return;
  if (GetWorld().ActiveScene().name == GameNames::MAIN_SCENE)
    DrawArea("Home Main Cheats", &CheatController::DrawHomeMainArea);
  else if (MapController::Current())
    DrawArea("Map Cheats", &CheatController::DrawMapArea);
  else if (BrivoBayFSM::Current())
    DrawArea("BrivoBay Cheats", &CheatController::DrawBrivoBayArea);
  else if (Match3Manager::IsInstanceValid())
    DrawArea("Game Cheats", &CheatController::DrawGameArea);
}

void CheatController::DrawArea(const char* title, void (CheatController::*controls)()) {
  panels->Window(title, {.at = {0, 1}, .pivot = {0, 1}, .width = 1, .maxHeight = 0.5f, .showsTitle = true},
                 [&] {
                   // Disabling the component does not leave this callback, so the rest of the area
                   // is still drawn in this pass.
                   if (panels->Button("X", Tint::RED)) SetEnabled(false);
                   panels->Beside();
                   panels->Text("closes the cheats; F3 brings them back");
                   panels->Separator();
                   (this->*controls)();
                 });
}

void CheatController::DrawHomeMainArea() {
  if (IsConfirmed("RESET AND SHUT DOWN", WIPE_QUESTION)) {
    WipeDevice();
    GetWorld().Quit();
  }
  const char* question = QVGPGS::IsAuthenticated()
                             ? "This deletes the cloud's copy of the save."
                             : "Sign in first, or the cloud keeps its copy of the save.";
  if (IsConfirmed("REMOVE SAVE GAME FROM CLOUD", question))
    QVManager::Instance()->cloudManager->DeleteSaveGame();
  ForceDevelopmentOrProduction();
  ShowChangeLanguage();
}

void CheatController::DrawBrivoBayArea() {
  SetSoftCoins();
  SetHardCoins();
  TutorialsActivation();
  UnlockPlanetButton();
  ShowChangeLanguage();
}

void CheatController::DrawMapArea() {
  SetSoftCoins();
  SetHardCoins();
  DrawLifes();
  UnlockAll();
  panels->Separator();
  UnlockUntil();
  panels->Separator();
  ForceDifficulty();
}

void CheatController::DrawGameArea() {
  SetHardCoins();
  DrawLifes();
  DrawMoves();
  if (auto* cheats = GetWorld().Find<GameCheatsController>(); cheats && panels->Button("GAME CHEATS ON/OFF"))
    cheats->SetEnabled(!cheats->IsEnabled());
  panels->Separator();
  UnlockPowerUps();
  InfinitePowerUps();
}

// ---- Home screen and hub ----

// Draws a button that asks for confirmation. Returns true once the player has confirmed.
bool CheatController::IsConfirmed(const std::string& label, const char* question) {
  // One label is shared by all buttons that ask, so at most one question is open. Pressing another
  // such button moves the question there. Labels must therefore differ within an area.
  if (panels->Button(label)) labelToConfirm = label;
  if (labelToConfirm != label) return false;
  panels->Text(question, Tint::YELLOW);
  const bool isSure = panels->Button("DO IT", Tint::RED);
  panels->Beside();
  // CANCEL comes first in the condition, so that it is drawn even in the pass in which DO IT is
  // pressed. Either answer clears the label, or the question would stay open.
  if (panels->Button("CANCEL") || isSure) labelToConfirm.clear();
  return isSure;
}

void CheatController::ForceDevelopmentOrProduction() {
  Preferences& preferences = Preferences::All();
  // Has to be read before WipeDevice, which deletes all preferences. The opposite value is written
  // after the wipe and saved before the game quits: a stored 1 becomes 0, and anything else
  // becomes 1.
  const bool isDevelopment = preferences.GetInt(GameNames::FORCE_DEV_ENVIRONMENT) == 1;
  if (!IsConfirmed(isDevelopment ? "FORCE TO PRODUCTION" : "FORCE TO DEVELOPMENT", WIPE_QUESTION)) return;
  WipeDevice();
  preferences.SetInt(GameNames::FORCE_DEV_ENVIRONMENT, !isDevelopment);
  preferences.Save();
  GetWorld().Quit();
}

void CheatController::ShowChangeLanguage() {
  panels->Separator();
  panels->Text("LANGUAGES SELECTION");
  // The range includes its last language; one with a higher number would get no button. Each
  // number in the range needs a name, because the result of the lookup is dereferenced without a
  // check.
  for (int number = 0; number <= static_cast<int>(ForceLanguagesEnum::SpanishCastilian); ++number) {
    const auto language = static_cast<ForceLanguagesEnum>(number);
    if (number > 0) panels->Beside();
    if (panels->Button(std::string(*NamesOf(language).Name(number))))
      Localization::Current().ForceLanguage(language);
  }
}

void CheatController::SetSoftCoins() {
  const std::optional<int> amount = AmountRow(*panels, "MEMORYDISCS", softCoins);
  if (!amount) return;
  // The balance is set before the event is raised, so a listener that reads it gets the new
  // amount.
  QVManager::Instance()->currencyController->SetSoftCoins(*amount);
  OnSoftCoinsValueChanged();
}

void CheatController::SetHardCoins() {
  const std::optional<int> amount = AmountRow(*panels, "GEMS", hardCoins);
  if (!amount) return;
  QVManager::Instance()->currencyController->SetHardCoins(*amount);
  OnHardCoinsValueChanged();
}

void CheatController::TutorialsActivation() {
  if (!panels->Button(activeTutorials ? "DEACTIVATE TUTORIALS" : "ACTIVATE TUTORIALS")) return;
  TutorialsManager& tutorials = *QVManager::Instance()->tutorialsManager;
  // The conditional is used for its side effect. The flag is flipped afterwards, so the next pass
  // offers the opposite action.
  activeTutorials ? tutorials.DeactivateGenerator() : tutorials.ActivateGenerator();
  activeTutorials = !activeTutorials;
}

void CheatController::UnlockPlanetButton() {
  BrivoBayFSM& hub = *BrivoBayFSM::Current();
  const BrivoMemoryData& planet = hub.CurrentMemoryData();
  // The button is the last condition, so it is drawn only for a planet that is locked and already
  // available. The hub and, if there is one, the chapter selector are refreshed after the
  // unlocking, because they would otherwise still show the planet as locked.
  if (planet.IsComingSoon() || !planet.Locked() || !panels->Button("UNLOCK PLANET")) return;
  UnlockChapter(planet.memoryName);
  hub.ShowCurrentMemoryAnew();
  if (auto* selector = GetWorld().Find<ChapterSelector>()) selector->UpdateSelection();
}

// ---- Map ----

void CheatController::DrawLifes() {
  const Ref<HealthController> lives = QVManager::Instance()->healthController;
  // Without a health controller nothing is drawn and the change is 0, so the calls below are never
  // made on null.
  const int change = lives ? CountRow(*panels, "Lifes", lives->GetLivesLeft(), "Life") : 0;
  if (change < 0) lives->ConsumeLife();
  if (change <= 0) return;
  lives->IncrementLives(1);
  PlayerSave::Save();
}

void CheatController::UnlockAll() {
  if (!panels->Button("UNLOCK ALL", Tint::YELLOW)) return;
  const PathDrawer& path = *MapController::Current()->pathDrawer;
  // Takes the smaller count, so that neither a level without a node nor a node without a core
  // level is included. With 40 nodes and 35 core levels, 35 is passed on: the first 34 levels are
  // marked as won and the 35th is left to play.
  UnlockMapUntil(std::min(path.GetNodesCount(),
                          LevelDataController::GetCoreLevelsCount(QVManager::GameLevels(), path.Chapter())));
}

void CheatController::UnlockUntil() {
  panels->Text("UNLOCK UNTIL");
  panels->Beside();
  panels->Field("UNLOCK UNTIL field", levelToUnlock, 6);
  panels->Beside();
  const std::optional<int> number = ParseNumber<int>(levelToUnlock);
  // An empty optional compares as less than 0, so text that is not a number does nothing. The
  // typed number is converted to the planet's own count: 25 with a start of 20 gives 5, which
  // marks four levels as won.
  if (panels->Button("UNLOCK", Tint::YELLOW) && number > 0)
    UnlockMapUntil(*number - MapController::Current()->pathDrawer->nodeNumberToStart);
}

void CheatController::UnlockMapUntil(int levelNumber) {
  // The map's flow uses the existing nodes, so they must not be replaced while it is running.
  if (MapController::Current()->flowManager->IsRunning())
    return LogWarning("The map is busy, try again later");
  // The progress has to be changed before the path is rebuilt, because the new nodes are meant to
  // show it.
  AddLevelsToProgression(levelNumber);
  Start(ClearPath());
  UnlockPowerUpsForLevel(levelNumber);
}

Routine CheatController::ClearPath() {
  const Ref<MapController> map = MapController::Current();
  // The old nodes are cleared first and the new ones are built after a short wait. The map may be
  // destroyed during that wait, so the reference is tested again before it is used. Missions and
  // the camera limit come last, once the nodes exist again.
  map->pathDrawer->ClearNodes();
  co_await Seconds(0.1f);
  if (!map) co_return;
  map->pathDrawer->CheckPaths(true, false);
  map->LaunchInitNodes();
  MissionsManager::Current()->ExecuteMapMissionsProcess(true);
  if (auto* limit = map->flowManager->Object().FindInTree<SetCameraMaxDistance>()) limit->Evaluate();
}

void CheatController::UnlockPowerUpsForLevel(int levelNumber) {
  // Boosters that the player already has are skipped, so their counts do not grow with each
  // unlocking. GrantPowerUp does not save, so one save follows the loop.
  for (const auto& [key, unlockLevel] : powerUpsUnlockData)
    if (unlockLevel <= levelNumber && !QVManager::Instance()->itemController->ExistsPowerUp(key))
      GrantPowerUp(key);
  PlayerSave::Save();
  RefreshBoosterButtons();
}

void CheatController::ForceDifficulty() {
  panels->Text("FORCE DIFFICULTY");
  panels->Beside();
  panels->Toolbar({"OFF", "EASY", "MEDIUM", "HARD"}, forceDifficulty);
}

// ---- Level ----

void CheatController::DrawMoves() {
  AbstractLoseCondition* limit = Match3Manager::Instance()->LoseCondition();
  // Levels that are not limited by moves get no row. CountRow never asks for -1 at zero, so
  // removing cannot make the number of moves negative: 1 becomes 0 and stays there.
  if (!limit || !limit->CountsMoves()) return;
  if (const int change = CountRow(*panels, "Moves", limit->RemainingMoves(), "Move"))
    limit->SetRemainingMoves(limit->RemainingMoves() + change);
}

void CheatController::UnlockPowerUps() {
  if (!panels->Button("UNLOCK POWER UPS")) return;
  // Unlike UnlockPowerUpsForLevel, this does not skip boosters that the player already has, so
  // they are granted again.
  for (const std::string& name : QVManager::Instance()->itemController->GetAllPowerUpsNames())
    GrantPowerUp(name);
  PlayerSave::Save();
  RefreshBoosterButtons();
}

void CheatController::InfinitePowerUps() {
  panels->Text("INFINITE POWERUPS");
  panels->Beside();
  panels->Toolbar({"OFF", "ON"}, infinitePowerUps);
}

void CheatController::Performance() {
  panels->Text("PERFORMANCE");
  // Iterates by reference, because each switch remembers the object it found and what it has
  // hidden. A copy would lose that, and Show could not restore it. Parts that are not in the scene
  // get no toggle.
  for (SceneSwitch& part : sceneSwitches) {
    if (!part.FindPart()) continue;
    panels->Beside();
    if (bool isShown = part.IsShown(); panels->Toggle(part.label, isShown))
      isShown ? part.Show() : part.Hide();
  }
}

}  // namespace qv
