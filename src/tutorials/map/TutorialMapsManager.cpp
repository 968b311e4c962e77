#include "tutorials/map/TutorialMapsManager.h"

#include "app/PlayerSave.h"
#include "core/GameNames.h"
#include "core/texts/Localization.h"
#include "data/BlackBoard.h"
#include "map/flow/FlowManager.h"
#include "map/hub/BrivoBayFSM.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"
#include "platform/storage/Preferences.h"
#include "tutorials/manager/TutorialsItemsGenerator.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

constexpr const char* FIRST_KEY_SHOWN = "FirstKeyTutorial";
constexpr const char* REPLAY_SHOWN = "ReplayForKeyTutorial";
constexpr const char* HEROIC_SHOWN = "HeroicUnlockedTutorial";

// Returns whether the map is still opening. After a level, the flow starts late, behind the loading screen,
// so also check cameFromGame, which is only reset when the flow ends.
bool IsMapBusy() {
  return BlackBoard::Instance()->cameFromGame || !BrivoBayFSM::Current() ||
         !BrivoBayFSM::Current()->IsFsmInPlanetState() || !MapController::Current() ||
         MapController::Current()->flowManager->IsRunning();
}

// Returns the locked gate that the player has reached on this map, or null.
const HeroicLevelButton* ReachedLockedGate() {
  const PathDrawer& path = *MapController::Current()->pathDrawer;
  const auto* next = dynamic_cast<const HeroicLevelButton*>(path.GetBaseFromLevelIndex(path.levelActive));
  return next && !next->IsUnlocked() ? next : nullptr;
}

// Returns the first level on this map whose second star, which awards discs, has not been won yet. The number
// is the one that the player sees, or 0 if there is no such level.
int LevelToReplay() {
  const MapController* map = MapController::Current();
  if (!map) return 0;
  const PathDrawer& path = *map->pathDrawer;
  const int level = PlayerSave::Card().progression.GetFirstExpertLevel(map->Chapter(), path.levelActive);
  return level < path.levelActive ? path.nodeNumberToStart + level + 1 : 0;
}

}  // namespace

void TutorialMapsManager::Describe(ClassDescription& is) {
  is.Named("TutorialMapsManager");
  is.Field("welcomeTutorialDelayTime", &TutorialMapsManager::welcomeTutorialDelayTime);
  is.Field("firstKeyText", &TutorialMapsManager::firstKeyText);
  is.Field("replayForKeyText1", &TutorialMapsManager::replayForKeyText1);
  is.Field("replayForKeyText2", &TutorialMapsManager::replayForKeyText2);
  is.Field("heroicUnlockedText", &TutorialMapsManager::heroicUnlockedText);
  is.Field("welcomeText", &TutorialMapsManager::welcomeText);
}

void TutorialMapsManager::WhenStarted() {
  const QVManager* root = QVManager::Current();
  if (root && root->tutorialsItemsGenerator && root->tutorialsItemsGenerator->active) Start(ChooseMessage());
}

Routine TutorialMapsManager::ChooseMessage() {
  const BlackBoard& last = *BlackBoard::Instance();
  const int won = last.isWin && last.chapterName != GameNames::DRENNOSLEVEL0_MAP ? last.levelNumber : 0;
  // Players who replay a level already know about the gate, so don't explain it to them again. Winning both
  // stars in a row doesn't count as a replay.
  const bool hasReplayed = !last.isFarthestLevel, cameFromGame = last.cameFromGame;
  // Wait until the map is ready. By then, the player has received the discs for the level.
  while (IsMapBusy()) co_await NextFrame();

  const auto isNew = [](const char* message) { return Preferences::All().GetInt(message) == 0; };
  const HeroicLevelButton* gate = won > 0 ? ReachedLockedGate() : nullptr;
  const bool isShort = gate && PlayerSave::Card().currency.GetSoftCoins() < gate->KeysToUnlock();
  if (won == 1 && !hasReplayed && isNew(FIRST_KEY_SHOWN))
    LaunchFirstKeyTutorial();
  else if (isShort && !hasReplayed && LevelToReplay() > 0 && isNew(REPLAY_SHOWN))
    LaunchReplayForKeyTutorial();
  else if (gate && !isShort && hasReplayed && isNew(HEROIC_SHOWN))
    LaunchHeroicUnlockedTutorial();
  else if (!cameFromGame && isNew(PLAYER_PREF_WELCOME_TUTORIAL))
    Start(WelcomeLater());
}

void TutorialMapsManager::LaunchFirstKeyTutorial() {
  Start(ShowMessage(firstKeyText, false, FIRST_KEY_SHOWN, 0));
}
void TutorialMapsManager::LaunchHeroicUnlockedTutorial() {
  Start(ShowMessage(heroicUnlockedText, false, HEROIC_SHOWN, 0));
}
void TutorialMapsManager::LaunchWelcomeTutorial() {
  Start(ShowMessage(welcomeText, false, PLAYER_PREF_WELCOME_TUTORIAL, 4));
}

Routine TutorialMapsManager::AskToReplay() {
  co_await ShowMessage(replayForKeyText1, false, REPLAY_SHOWN, 2);
  co_await ShowMessage(replayForKeyText2, true, REPLAY_SHOWN, 2);
}

Routine TutorialMapsManager::WelcomeLater() {
  co_await Seconds(welcomeTutorialDelayTime);
  LaunchWelcomeTutorial();
}

Routine TutorialMapsManager::ShowMessage(std::string key, bool isNote, const char* preference,
                                         int currentTutorial) {
  if (key.empty()) co_return;
  while (!WindowManager::Current() || !WindowManager::Current()->IsReady()) co_await NextFrame();
  WindowManager& windows = *WindowManager::Current();
  const std::string text = Localization::GetFormatted(key, LevelToReplay());
  windows.NavigateTo(WindowId::MapTutorialPopup, isNote ? WindowViewConfiguration::With(nullptr, text)
                                                        : WindowViewConfiguration::With(text));
  while (!windows.IsReady()) co_await NextFrame();
  if (!windows.IsOpen(WindowId::MapTutorialPopup)) co_return;
  Preferences::All().SetInt(preference, 1);
  Preferences::All().SetInt(PLAYER_PREF_CURRENT_TUTORIAL, currentTutorial);
  Preferences::All().Save();
  while (windows.IsOpen(WindowId::MapTutorialPopup)) co_await NextFrame();
}

}  // namespace qv
