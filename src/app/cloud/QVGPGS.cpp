/*
 * Runs the player's session with the games service, mostly as routines on the component in
 * Instance. A login goes through sign-in, cloud save and pending achievements in that order. The
 * static functions can be called while Instance is null; those that take a callback then call it
 * at once. Signing out goes directly to the service and needs no component.
 */
#include "app/cloud/QVGPGS.h"

#include "app/QVManager.h"
#include "app/cloud/AchievementController.h"
#include "app/cloud/AsyncResult.h"
#include "app/cloud/CloudManager.h"
#include "core/log/Debug.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/services/GamesService.h"
#include "platform/storage/Preferences.h"
#include "save/QVMemoryCard.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void QVGPGS::Describe(ClassDescription& is) { is.Named("QVGPGS"); }

bool QVGPGS::IsAuthenticated() { return World::Current().Get<GamesService>().IsAuthenticated(); }

void QVGPGS::LoginAndLoadSavedGameAndAchievements(std::function<void(bool)> onLogin) {
  // An empty std::function would throw when called, so replace it here and let the later steps
  // call it without a check.
  if (!onLogin) onLogin = [](bool) {};
  if (Instance)
    Instance->Start(Instance->Login(std::move(onLogin)));
  else
    onLogin(false);
}

Routine QVGPGS::Login(std::function<void(bool)> onLogin) {
  AsyncResult<bool> signedIn;
  GetWorld().Get<GamesService>().Authenticate(&signedIn, signedIn.Handler());
  co_await signedIn.Wait(SIGN_IN_TIMEOUT);
  // A failed sign-in ends here, so the preference for automatic login and the save stay untouched.
  if (!signedIn.value) co_return onLogin(false);

  Preferences::All().SetInt(AUTO_LOGIN_KEY, 1);
  Preferences::All().Save();
  co_await LoadSavedGame();

  // Wait only for a limited time, so that the player can continue. Slower reports are completed in the
  // background.
  const RoutineRef reports = Start(AchievementController::ReportPending());
  // The limit starts only after the save has been synchronised, so its 10 seconds come on top of
  // the 20 allowed for signing in.
  const double end = GetWorld().clock.realTime + UNLOCK_ACHIEVEMENTS_TIMEOUT;
  while (reports.IsRunning() && GetWorld().clock.realTime < end) co_await NextFrame();
  // This reports true even if LoadSavedGame returned early, since the result concerns only the
  // sign-in.
  onLogin(true);
}

Routine QVGPGS::LoadSavedGame() {
  QVManager& root = *QVManager::Instance();
  AsyncResult<std::optional<std::string>> text;
  co_await root.cloudManager->LoadSaveGame(text.Handler());
  if (!text.value) co_return;
  // Don't reload the local save from disk, since the one in memory may be newer.
  if (root.cloudManager->TookCloudCopy() && !root.memoryCard->ResetComponent(*text.value)) {
    // The text from the cloud could not be applied, so mark the save as not synchronised and skip
    // the SaveGame below.
    CloudManager::synchronized = false;
    co_return;
  }
  AsyncResult<bool> stored;
  root.SaveGame(true, stored.Handler());
  co_await stored.Wait();
}

void QVGPGS::SendPendingAchievement() {
  if (Instance) Instance->Start(AchievementController::ReportPending());
}

void QVGPGS::SignOut() {
  const QVManager* root = QVManager::Current();
  if (root && root->cloudManager && root->cloudManager->IsDownloaderWorking())
    return Debug::Log("Sign out canceled, GPGS interface is working");
  Preferences::All().Delete(AUTO_LOGIN_KEY);
  Preferences::All().Save();
  World::Current().Get<GamesService>().SignOut();
}

void QVGPGS::ShowAchievementsUI(std::function<void()> callback) {
  if (!callback) callback = [] {};
  if (Instance && WindowManager::Current())
    Instance->Start(Instance->ShowAchievements(std::move(callback)));
  else
    callback();
}

// Shows the achievements in one of the game's popups, since the games service has no screen for them on this
// platform.
Routine QVGPGS::ShowAchievements(std::function<void()> callback) {
  const Ref<WindowManager> windows = WindowManager::Current();
  const Ref<SceneObject> page = FindTemplate("templates/home/achievements");
  windows->NavigateTo(WindowId::GenericInfoPopup, WindowViewConfiguration::With(page, "achievements_title"));
  // If the window manager disappears, for example in a scene change, the loop ends too, so that
  // the callback still runs.
  while (windows && (!windows->IsReady() || windows->IsOpen(WindowId::GenericInfoPopup)))
    co_await NextFrame();
  callback();
}

}  // namespace qv
