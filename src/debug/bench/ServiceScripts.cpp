/*
 * Triggers single services of the game by hand, with fixed or configured sample data: rewards and
 * popups, collected tiles, cloud files, lives and tutorials. The scripts do not depend on each
 * other. Some register methods in their description, others react to a key, and TestProgressPopup
 * draws its own buttons.
 */
#include "debug/bench/ServiceScripts.h"

#include "app/QVManager.h"
#include "app/cloud/CloudAndroidFileDownloader.h"
#include "data/levels/Reward.h"
#include "debug/DeveloperTools.h"
#include "economy/belongings/HealthController.h"
#include "missions/MissionsManager.h"
#include "platform/describe/Describe.h"
#include "platform/panels/Panels.h"
#include "platform/system/Calendar.h"
#include "save/cloud/DataConflict.h"
#include "screens/missions/CharacterProgressPopup.h"
#include "screens/missions/CollectTilesReward.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// Shared by loading and saving, so that LoadFromCloud reads back what Save has written.
constexpr const char* CLOUD_TEST_FILE = "fileTest";

void OfferReward(const char* family, const char* name) {
  const std::vector<Reward> rewards{
      {.name = name, .quantity = 1, .family = family, .chapterName = GameNames::DRENNOS_MAP}};
  WindowManager::Instance()->NavigateTo(WindowId::RewardsPopup,
                                        WindowViewConfiguration::With("Mission Reward", rewards));
}

}  // namespace

void CollectTileRewardTest::Describe(ClassDescription& is) {
  is.Named("CollectTileRewardTest");
  is.Field("reward", &CollectTileRewardTest::reward);
  is.Field("initNodelevelNumber", &CollectTileRewardTest::initNodelevelNumber);
  is.Field("missionTileSprite", &CollectTileRewardTest::missionTileSprite);
  is.Method("DoDoobering", &CollectTileRewardTest::DoDoobering);
}

void CollectTileRewardTest::DoDoobering() {
  // Each call creates a new copy of the reward object, so the original can be used again.
  GetWorld().Instantiate(*reward).Execute(missionTileSprite, "", initNodelevelNumber);
}

void CollectTileTest::Tiles::Describe(ClassDescription& is) {
  is.Field("tileType", &Tiles::tileType);
  is.Field("count", &Tiles::count);
}

void CollectTileTest::Describe(ClassDescription& is) {
  is.Named("CollectTileTest");
  is.Field("collectedTiles", &CollectTileTest::collectedTiles);
  is.Method("Collect", &CollectTileTest::Collect);
}

void CollectTileTest::Collect() {
  std::vector<CollectTileData> tiles;
  // Copies the configured pairs into the type that MissionsManager takes, so that they are handed
  // over in a single call.
  for (const auto& [tileType, count] : collectedTiles) tiles.emplace_back(tileType, count);
  MissionsManager::Current()->CollectTiles(tiles);
}

void TestCloudManager::Describe(ClassDescription& is) {
  is.Named("TestCloudManager");
  is.Method("LoadFromCloud", &TestCloudManager::LoadFromCloud);
  is.Method("SaveInCloud", &TestCloudManager::SaveInCloud);
}

// Creates the downloader at the first use and then keeps it, so that all transfers go through the
// same object. LogError is used here for normal steps too, so an OSTREVO line in the log does not
// mean a failure.
IFileDownloader& TestCloudManager::Transfer() {
  if (!cloudDownloader) {
    cloudDownloader = std::make_unique<CloudAndroidFileDownloader>(GetWorld());
    LogError("------OSTREVO. Create cloudDownloader: CloudAndroidFileDownloader");
  }
  return *cloudDownloader;
}

void TestCloudManager::LoadFromCloud() {
  LogError("------OSTREVO. LoadFile");
  Start(
      Transfer().LoadFile(CLOUD_TEST_FILE, [](bool success, std::optional<std::string> text, LoadErrorType) {
        // Missing content is printed as empty text, so it looks the same in the log as an empty
        // file.
        LogError("------OSTREVO. HandleLoadFile: success = {}. fileContent = {}", success, text.value_or(""));
      }));
}

// Loads and saves one after the other. The outcome of the load is not looked at, so the save goes
// ahead even if there was no file yet.
Routine TestCloudManager::Save() {
  // Load the file first: overwriting a file that has never been read counts as a conflict, which would stop
  // the uploads of the real save.
  co_await Transfer().LoadFile(CLOUD_TEST_FILE, nullptr);
  const std::time_t now = std::chrono::system_clock::to_time_t(GetWorld().Get<Calendar>().Now());
  const auto tell = [](bool success) { LogError("------OSTREVO. HandleSaveFile: success = {}", success); };
  // std::ctime ends its text with a line break, which Trimmed removes.
  co_await Transfer().SaveFile(CLOUD_TEST_FILE, Format("test {}", Trimmed(std::ctime(&now))), tell);
}

void TestDataConfigPopup::Describe(ClassDescription& is) {
  is.Named("TestDataConfigPopup");
  is.Method("LaunchDataConflictPopup", &TestDataConfigPopup::LaunchDataConflictPopup);
}

void TestDataConfigPopup::LaunchDataConflictPopup() {
  // The local save is ahead in both values, with 30 coins against 20 and level 8 against 2, so the
  // two sides are easy to tell apart in the popup.
  const DataConflictPopupInfo saves{
      .localHardCoins = 30, .localLastLevel = 8, .cloudHardCoins = 20, .cloudLastLevel = 2};
  WindowManager::Instance()->NavigateTo(WindowId::DataConflictPopup, WindowViewConfiguration::With(saves));
}

void TestDecreaseLife::Describe(ClassDescription& is) { is.Named("TestDecreaseLife"); }

void TestDecreaseLife::EachFrame() {
  if (DeveloperTools::WasPressed('A')) QVManager::Instance()->healthController->ConsumeLife();
}

void TestProgressPopup::Describe(ClassDescription& is) { is.Named("TestProgressPopup"); }

void TestProgressPopup::WhenStarted() { Panels::Current().onDraw.Subscribe(this, &TestProgressPopup::Draw); }

void TestProgressPopup::Draw() {
  // Draw is subscribed once and does not depend on the object being active, so this has to be
  // checked here.
  if (!Object().IsActive()) return;
  Panels& panels = Panels::Current();
  panels.Window("Popups", {.at = {0, 0.5f}}, [&] {
    if (panels.Button("TEST PROGRESS")) Start(ShowProgress());
    if (panels.Button("TEST REWARD CHEST")) OfferReward(GameNames::CHEST_FAMILY, "CaptainChest");
    if (panels.Button("TEST REWARD CHARACTER")) OfferReward(GameNames::CHARACTER_FAMILY, "Brozzel");
  });
}

Routine TestProgressPopup::ShowProgress() {
  // rewardXP equals targetXP, 25 each, which goes with levelUp being true.
  const CollectedMissionInfo info{.missionId = "ysmerai_1",
                                  .rewardXP = 25,
                                  .targetXP = 25,
                                  .characterName = "Ysmerai",
                                  .characterKey = "Ysmerai",
                                  .chapterName = GameNames::DRENNOS_MAP,
                                  .levelUp = true,
                                  .characterPrefabBundle = "characters/drennos",
                                  .characterPrefabName = "Ysmerai-Guest",
                                  .rewards = {{"Brozzel", 1, FamilyRewards::Character}}};
  WindowManager::Instance()->NavigateTo(WindowId::BackgroundPopup);
  WindowManager::Instance()->NavigateTo(WindowId::CharacterProgressPopup,
                                        WindowViewConfiguration::With(info));
  // Waits for the progress popup to close. The background was opened separately and is closed
  // separately.
  co_await CharacterProgressPopupWindowLogic::OnClose;
  WindowManager::Instance()->ClosePopup(WindowId::BackgroundPopup);
}

void TestTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("TestTutorialLauncher");
  is.Field("key", &TestTutorialLauncher::key);
}

void TestTutorialLauncher::EachFrame() {
  // Only the first character of key counts.
  if (DeveloperTools::WasPressed(key[0])) PlayTutorialItems();
}

}  // namespace qv
