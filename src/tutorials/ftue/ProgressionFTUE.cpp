/*
 * Runs the tweaks outside levels, chosen by how many levels of a chapter the save holds.
 * SceneLoaded records the scene, then checks each tweak and starts Run for those that pass. Run
 * tests whether the tweak belongs to this scene, and either acts at once or awaits a helper that
 * polls every frame until the window, hub or map it needs exists. These waits have no time limit:
 * if the object never appears, they last until FTUEController stops its coroutines on a scene
 * unload.
 */
#include "tutorials/ftue/ProgressionFTUE.h"

#include "app/PlayerSave.h"
#include "app/scenes/SceneManager.h"
#include "audio/guide/M7VZAudiosManager.h"
#include "core/AudioEventsBroadcaster.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "map/hub/BrivoBayFSM.h"
#include "map/planet/MapController.h"
#include "platform/storage/Preferences.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "tutorials/ftue/TipsController.h"

namespace qv {

namespace {

// Saved levels are indexed from 0 and level numbers start at 1, so the farthest index plus one is
// also the number of the farthest level: index 4 gives 5.
int LevelsSavedOf(const std::string& chapter) {
  return PlayerSave::Card().progression.FarthestLevelFinished(chapter, SaveGame::MAIN_TRACK) + 1;
}

// Returns whether the player has already won or given up the opening level.
bool HasPassedOpeningLevel() { return Preferences::All().GetInt(ProgressionFTUE::LEVEL_0_PASSED) == 1; }

Routine HideInHubWindow(void (BrivoBayWindow::*hide)()) {
  while (!BrivoBayWindow::Current()) co_await NextFrame();
  (BrivoBayWindow::Current()->*hide)();
}

Routine LockBasicUIBrivoBay() {
  if (HasPassedOpeningLevel()) co_return;
  while (!BrivoBayWindow::Current()) co_await NextFrame();
  // A player coming from a game skips this check. Otherwise, exactly one saved level leaves the
  // hub as it is, while any other number removes the welcome tutorial from the executed ones
  // before the interface is reduced.
  if (!BlackBoard::Instance()->cameFromGame) {
    if (LevelsSavedOf(ProgressionFTUE::LEVEL_0_CHAPTER) == 1) co_return;
    PlayerSave::Card().tutorials.RemoveExecutedTutorialItem(ProgressionFTUE::WELCOME_TUTORIAL);
  }
  BrivoBayWindow::Current()->Minimalist();
  // The window can be there before the scene and its BrivoBayFSM are, so the planet view needs a
  // second wait.
  while (!QVManager::Instance()->sceneManager->IsBrivoBayLoaded() || !BrivoBayFSM::Current())
    co_await NextFrame();
  BrivoBayFSM::Current()->DisableGalaxyObject();
  BrivoBayFSM::Current()->ZoomToPlanet();
}

// Parameters: the chapter, the node (from 1), "yes" if this requires a win, the level that must have been
// won, and "yes" to set lockMove, which nothing reads.
Routine LoadMapInSpecificNode(TweakParameters given) {
  const BlackBoard& last = *BlackBoard::Instance();
  // Parameter 3 is only read if parameter 2 is "yes" and the last attempt was a win, so a tweak
  // without this condition can leave both out.
  if (given.IsYes(2) && !(last.isWin && last.levelNumber == given.Integer(3))) co_return;
  BrivoBayFSM::Instance()->LockEndNodePosition(given.Text(0), given.Integer(1));
  while (!MapController::Current()) co_await NextFrame();
  // The node position is locked by now, but the remaining steps are skipped if the map that opened
  // belongs to another chapter.
  if (MapController::Current()->Chapter() != given.Text(0)) co_return;
  if (given.IsYes(4)) MapController::Current()->lockMove = true;
  // Record that the player has reached the map, by saving a result for a second level in the opening level's
  // chapter.
  if (LevelsSavedOf(ProgressionFTUE::LEVEL_0_CHAPTER) == 1)
    PlayerSave::Card().progression.AddOrUpdateProgression(ProgressionFTUE::LEVEL_0_CHAPTER,
                                                          SaveGame::MAIN_TRACK, 1, 1, 1000);
}

// Parameters: the sound and, optionally, two conditions: the number of stars that the player has in the
// level, and the result of the last attempt, "win" or "lose".
Routine SoundAfterLevel(ValidationData level, TweakParameters given, bool isVoice) {
  while (!MapController::Current()) co_await NextFrame();
  const MapController& map = *MapController::Current();
  // Compares with the tweak's own levelNumber, not with its whole range: a tweak valid until level
  // 5 plays its sound after level 5, but not after level 3.
  if (map.Chapter() != level.chapterName || map.levelNumberBlackBoardCached != level.levelNumber) co_return;
  // The star condition depends on the result condition: if parameter 2 is missing or empty, the
  // number of stars is ignored too.
  if (given.texts.size() > 2 && !given.Text(2).empty()) {
    // Stops only on the opposite word. After a win, "lose" ends the routine and "win" goes on to
    // the star check.
    if (given.Text(2) == (map.isWinBlackboardCached ? "lose" : "win")) co_return;
    // Level 5 is saved at index 4. A level without a saved result doesn't match, even if 0 stars
    // are asked for.
    const auto* saved = PlayerSave::Card().progression.GetLevelInfo(level.chapterName, SaveGame::MAIN_TRACK,
                                                                    level.levelNumber - 1);
    if (!saved || saved->stars != given.Integer(1)) co_return;
  }
  if (!isVoice)
    AudioEventsBroadcaster::SendAudioEvent(given.Text(0));
  else if (!given.Text(0).empty())
    QVManager::Instance()->m7VZAudiosManager->PlayVO(given.Text(0));
}

}  // namespace

void ProgressionFTUE::SceneLoaded(const std::string& scene) {
  sceneLoaded = scene;
  // The scene is recorded, but no tweaks run in it.
  if (scene == GameNames::PERMISSIONS_SCENE) return;
  // From now on the full hub is available, even if the player has lost the opening level.
  if (scene == GameNames::BRIVOBAY_SCENE && BlackBoard::Instance()->chapterName == LEVEL_0_CHAPTER) {
    // This must come before the loop below, because LockBasicUIBrivoBay reads the value and leaves
    // the hub unreduced once it is 1.
    Preferences::All().SetInt(LEVEL_0_PASSED, 1);
    Preferences::All().Save();
  }
  for (const FTUEProgressionTweak& tweak : progressionTweak)
    if (CheckTweak(tweak.validationData)) ExecuteTweak(tweak);
}

bool ProgressionFTUE::CheckTweak(const ValidationData& data) const {
  if (!PlayerSave::IsLoaded()) {
    LogError("[ProgressionFTUE] - CheckTweak: progression is NULL");
    return false;
  }
  const int saved = LevelsSavedOf(data.chapterName);
  const bool isComplete = saved == DataConf::active.progression.GetNodeCount(data.chapterName);
  // In a chapter with 5 nodes, 5 saved levels make it complete, and a win with level number 5 on
  // the BlackBoard means that the last level has just been won.
  const bool hasJustWonLast = BlackBoard::Instance()->isWin && BlackBoard::Instance()->levelNumber == saved;
  // The two flags for the last level replace the check by level number, and this one takes
  // precedence if both are set.
  if (data.onlyAfterWinLastLevel) return isComplete && hasJustWonLast;
  if (data.onlyAfterLastLevel) return isComplete && !hasJustWonLast;
  return AppliesToLevel(data, saved);
}

Routine ProgressionFTUE::Run(FTUEProgressionTweak tweak) {
  using Condition = FTUEProgressionCondition;
  const TweakParameters given{tweak.parameters};
  // Both values are computed before the first wait, since sceneLoaded is cleared when a scene is
  // unloaded.
  const bool inHub = sceneLoaded == GameNames::BRIVOBAY_SCENE;
  const bool inAnyHub = inHub || sceneLoaded == GameNames::BRIVOBAY_SCENE_FTUE;
  switch (tweak.progressionCondition) {
    case Condition::SplashToGameLevel0:
      if (sceneLoaded == GameNames::SPLASH_SCENE && !HasPassedOpeningLevel())
        OnSplashRedirected(GameNames::BRIVOBAY_SCENE_FTUE, "brivobay/scene");
      break;
    case Condition::LockBasicUIBrivoBay:
      if (inAnyHub) co_await LockBasicUIBrivoBay();
      break;
    case Condition::LockUIMemoryShard:
      if (inHub) co_await HideInHubWindow(&BrivoBayWindow::DisableShards);
      break;
    case Condition::LockUIGems:
      if (inHub) co_await HideInHubWindow(&BrivoBayWindow::DisableGems);
      break;
    case Condition::LockLives:
      if (inHub) co_await HideInHubWindow(&BrivoBayWindow::DisableLives);
      break;
    case Condition::HideAlbumButton:
      if (inAnyHub) co_await HideInHubWindow(&BrivoBayWindow::DisableAlbum);
      break;
    case Condition::LockTips:
      QVManager::Instance()->tipsController->DisableTip(
          static_cast<TipsController::TipsEnum>(given.Integer(0)));
      break;
    case Condition::LoadMapInSpecificNode:
      if (inHub) co_await LoadMapInSpecificNode(given);
      break;
    case Condition::SendAudioEvent:
    case Condition::SendVOAudioEvent:
      if (inHub)
        co_await SoundAfterLevel(tweak.validationData, given,
                                 tweak.progressionCondition == Condition::SendVOAudioEvent);
      break;
    // Obsolete, but configurations may still contain these tweaks.
    case Condition::OverrideLevelPopup:
    case Condition::HideOffer:
      break;
  }
}

}  // namespace qv
