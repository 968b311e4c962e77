/*
 * Starts tutorials outside of play: on popups, tutorial buttons, unlimited lives and the map. The
 * popup and map launchers can depend on the result of the last level, which they read from the
 * BlackBoard. Map launchers don't play their item themselves; they register with the
 * TutorialMapController, together with their two flow actions, when it activates the map's
 * tutorials.
 */
#include "tutorials/launchers/ScreenLaunchers.h"

#include "app/PlayerSave.h"
#include "data/BlackBoard.h"
#include "economy/belongings/HealthController.h"
#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"
#include "tutorials/map/TutorialMapController.h"
#include "tutorials/popups/TutorialButton.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// True only if the last level recorded was won and is the given one. A difficulty of -1 accepts
// any.
bool HasJustWon(const std::string& chapter, int levelNumber, int difficulty) {
  const BlackBoard& last = *BlackBoard::Instance();
  return last.isWin && last.chapterName == chapter && last.levelNumber == levelNumber &&
         (difficulty == -1 || difficulty == last.difficulty);
}

}  // namespace

void OnStartSceneTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnStartSceneTutorialLauncher");
}

void OnTutorialButtonShowedTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnTutorialButtonShowedTutorialLauncher");
  is.Field("tutorialButtonId", &OnTutorialButtonShowedTutorialLauncher::tutorialButtonId);
}

void OnTutorialButtonShowedTutorialLauncher::WhenCreated() {
  LaunchOn(TutorialButton::OnShowTutorialButton,
           [this](TutorialButton& button) { return button.buttonId == tutorialButtonId; });
}

void OnPopupShownInAfterWonLevelLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnPopupShownInAfterWonLevelLauncher");
  is.Field("chapter", &OnPopupShownInAfterWonLevelLauncher::chapter);
  is.Field("levelNumber", &OnPopupShownInAfterWonLevelLauncher::levelNumber);
  is.Field("difficulty", &OnPopupShownInAfterWonLevelLauncher::difficulty);
  is.Field("windowId", &OnPopupShownInAfterWonLevelLauncher::windowId);
}

void OnPopupShownInAfterWonLevelLauncher::WhenStarted() {
  // The win is checked once, at the start. If it doesn't match, nothing is subscribed and this
  // launcher stays idle.
  if (!HasJustWon(chapter, levelNumber, difficulty)) return;
  LaunchOn(WindowManager::Instance()->OnWindowAnimationEnd,
           [this](Window& window, GUIAnimationContext context) {
             // The same event is raised for other windows and animations, so both must match; the
             // end of the window's closing animation, for example, doesn't count.
             return window.Id() == windowId && context == GUIAnimationContext::Entry;
           });
}

void OnUnlimitedLivesActivated::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnUnlimitedLivesActivated");
}

void OnUnlimitedLivesActivated::WhenCreated() {
  // Owned by the launcher itself and not by untilLaunch, so the subscription isn't ended by
  // firing: each activation requests the item again.
  HealthController::OnUnlimitedLivesActivated.Subscribe(this, [this] { PlayTutorialItems(); });
}

// ---- Map launchers ----

void AbstractMapTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Field("initFlowAction", &AbstractMapTutorialLauncher::initFlowAction);
  is.Field("endFlowAction", &AbstractMapTutorialLauncher::endFlowAction);
}

void AbstractMapTutorialLauncher::WhenCreated() {
  TutorialMapController::OnActivateMapTutorial.Subscribe(&untilLaunch, [this] {
    // Ended before the check, so the launcher gets one attempt: if CheckThrowing returns false, a
    // later activation doesn't ask it again.
    untilLaunch.EndAllOwned();
    if (CheckThrowing())
      TutorialMapController::Instance()->RegisterMapLauncher(*this, initFlowAction, endFlowAction);
  });
}

void OnStartMapTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractMapTutorialLauncher>();
  is.Named("OnStartMapTutorialLauncher");
}

void OnLevelWonTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractMapTutorialLauncher>();
  is.Named("OnLevelWonTutorialLauncher");
  is.Field("chapter", &OnLevelWonTutorialLauncher::chapter);
  is.Field("levelNumber", &OnLevelWonTutorialLauncher::levelNumber);
  is.Field("difficulty", &OnLevelWonTutorialLauncher::difficulty);
}

bool OnLevelWonTutorialLauncher::CheckThrowing() const {
  // After a level, the BlackBoard alone decides, so a lost level returns false here. A launcher
  // with a certain difficulty also relies on it, because the check of the saved progress below
  // doesn't look at difficulty. That check passes only while the level is the latest one finished:
  // levelNumber 5 needs FarthestLevelFinished to return 4, and once it returns 5 the result is
  // false.
  if (BlackBoard::Instance()->cameFromGame || difficulty != -1)
    return HasJustWon(chapter, levelNumber, difficulty);
  // The player may have closed the game between winning the level and opening the map, so check the saved
  // progress.
  return MapController::Current() && MapController::Current()->Chapter() == chapter &&
         PlayerSave::Card().progression.FarthestLevelFinished(chapter, SaveGame::MAIN_TRACK) + 1 ==
             levelNumber;
}

}  // namespace qv
