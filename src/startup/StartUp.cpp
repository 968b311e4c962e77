#include "startup/StartUp.h"

#include "analytics/hub/AnalyticsWrapperController.h"
#include "app/PlayerSave.h"
#include "app/cloud/AchievementController.h"
#include "app/cloud/AsyncResult.h"
#include "app/cloud/CloudManager.h"
#include "app/scenes/EventsController.h"
#include "app/scenes/LoadingScreen.h"
#include "app/scenes/SceneManager.h"
#include "app/updates/ExternalDataController.h"
#include "audio/StartAudio.h"
#include "audio/guide/M7VZAudiosManager.h"
#include "core/texts/Localization.h"
#include "data/config/DataConf.h"
#include "economy/StartEconomy.h"
#include "economy/payments/PaymentsManager.h"
#include "map/flow/NewsSteps.h"
#include "map/gates/GatesController.h"
#include "missions/MissionsManager.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Texture.h"
#include "platform/services/Permissions.h"
#include "platform/storage/Preferences.h"
#include "platform/text/Font.h"
#include "save/QVMemoryCard.h"
#include "screens/dialogs/DialogPopup.h"
#include "startup/LocalNotificationsManager.h"
#include "tutorials/ftue/FTUEController.h"
#include "tutorials/ftue/TipsController.h"
#include "tutorials/manager/TutorialsItemsGenerator.h"
#include "tutorials/manager/TutorialsManager.h"

namespace qv {

namespace {

// Unlocks the next chapter if it was added after the player had won the last level of the previous one.
void UnlockNextChapters() {
  const Progression& journey = DataConf::active.progression;
  auto& progress = PlayerSave::Card().progression;
  for (const ChapterSettings& chapter : journey.chapterSettings) {
    const std::string next = journey.GetChapterOpenedBy(
        chapter.name, progress.FarthestLevelFinished(chapter.name, SaveGame::MAIN_TRACK) + 1);
    if (!next.empty()) progress.LockProgression(next, SaveGame::MAIN_TRACK, false);
  }
}

}  // namespace

void StartUp::Describe(ClassDescription& is) {
  is.Named("StartUp");
  is.Field("root", &StartUp::root, is.FROM_OBJECT);
}

Routine StartUp::InitAsyncQVManager() {
  // Show the first frame before doing any work.
  co_await EndOfFrame();
  co_await NextFrame();
  if (QVManager::IsReady()) co_return;

  co_await root->externalDataController->InitComponent();
  if (!root->externalDataController->externalDataReady) co_return QuitWithReadError();
  co_await ChooseSave();
  if (!root->memoryCard->IsLoaded()) co_return QuitWithReadError();
  co_await StartControllers();
  Finish();
}

Routine StartUp::ChooseSave() {
  root->CheckTimeAntiCheating();
  FindController(root->cloudManager).InitComponent();
  AsyncResult<std::optional<std::string>> chosen;
  co_await root->cloudManager->LoadSaveGame(chosen.Handler());
  root->memoryCard->InitComponent(chosen.value.value_or(""));
}

void StartUp::QuitWithReadError() {
  const Permissions::Dialog dialog{
      Localization::Get("game_name"),
      Localization::GetFormatted("save_unreadable", Files::Data().Folder().string()), Localization::Get("ok"),
      ""};
  GetWorld().Get<Permissions>().Show(this, dialog, [this](bool) { GetWorld().Quit(); });
}

Routine StartUp::StartControllers() {
  StartEconomy(*root);
  FindController(root->tutorialsManager).InitComponent();
  FindController(root->tipsController).InitComponent();
  FindController(root->tutorialsItemsGenerator);
  if (teachesNewPlayers) root->tutorialsItemsGenerator->InitComponent();
  FindController(root->gatesController).InitComponent();
  FindController(root->eventsController).InitComponent();
  FindController(root->analyticsController).InitComponent();
  root->externalDataController->ListenForResources();
  root->LoadAtlas();
  QVManager::ColorTypes();
  QVManager::TileTypes();
  // Load the font now. Finding it among the system fonts takes time, which would delay the first text.
  Font::Default().Find("0", false);
  co_await root->externalDataController->WaitForData();
  FindController(root->paymentsManager).InitComponent();
}

void StartUp::Finish() {
  root->memoryCard->LoadInitialData();
  UnlockNextChapters();
  FindController(root->missionsManager).InitComponent();
  // Signing in can load a different save with other active missions, so initialise the missions again.
  root->memoryCard->OnInitialDataWanted.Subscribe(this,
                                                  [this](bool) { root->missionsManager->InitComponent(); });
  root->m7VZAudiosManager = M7VZAudiosManager::Instance();
  StartAudio();
  root->UpdateLoadingImageBackgroud(true);
  FindController(root->sceneManager).InitComponent();
  FindController(root->FTUEController);
  if (teachesNewPlayers) root->FTUEController->InitComponent();
  StartAchievements();
  FindController(root->localNotificationsManager).InitComponent();
  DialogPanelWindowLogic::OnLeaveLevel.Subscribe(this, [] { GoToBrivoBayFromGame(); });

  Start(root->CheckReady());
  // Store the current version. At the next start, ContentUpdater checks whether it has changed.
  Preferences::All().SetText(QVManager::APP_VERSION_KEY, QVManager::Version());
  Preferences::All().Save();
  root->memoryCard->user.AddBoot();
  root->SaveGame(QVCloudConflictSolver::conflictFound);
  hasFinished = true;
}

void StartUp::StartAchievements() {
  FindController(root->achievementController).InitComponent();
  ChapterEndStep::OnMapCompleted.Subscribe(this, [this](const std::string& chapter) {
    root->achievementController->LaunchNewAchievement(chapter, AchievementController::Map);
  });
  MissionsManager::OnCharacterMaxLevel.Subscribe(this, [this](const std::string& character) {
    root->achievementController->LaunchNewAchievement(character, AchievementController::LevelMax);
  });

  // If the player closed the game right after winning the last level of a planet, OnMapCompleted wasn't
  // raised. Unlock the achievement now.
  const Progression& journey = DataConf::active.progression;
  const auto& progress = PlayerSave::Card().progression;
  for (const ChapterSettings& chapter : journey.chapterSettings) {
    const int won = progress.FarthestLevelFinished(chapter.name, SaveGame::MAIN_TRACK) + 1;
    if (won > 0 && won >= journey.GetNodeCount(chapter.name))
      root->achievementController->LaunchNewAchievement(chapter.name, AchievementController::Map);
  }
}

// Preloads textures, except during the splash screen and just after a scene has appeared.
void StartUp::EachFrame() {
  if (!hasFinished || root->sceneManager->ActiveScene() == SceneEnum::Splash) return;
  if (GetWorld().clock.TimeSinceSceneLoad() > 0.5f || LoadingScreen::isInstanced()) Texture::Preload();
}

void StartUp::WhenQuitting() {
  if (hasFinished && root->memoryCard->IsLoaded()) {
    // SendEndSession also saves the game. Combine both saves into one write, because each write can take most
    // of a second on a slow disk.
    const Hold transaction = PlayerSave::BeginTransaction(this);
    root->SaveGame(true);
    root->analyticsController->SendEndSession();
  }
  Preferences::All().Save();
}

}  // namespace qv
