/*
 * Runs the game in a simulated world and checks its start, saving, chapter images, sprite lookup,
 * internet check and rating prompt. The tests share one fixture with the download tests, which
 * supplies the simulated device, the server and helpers that advance the game. A test sets its
 * conditions first, for example free space or isOffline, because Launch and Boot already act on
 * them. It then steps or waits until the expected state is there and compares counters or results
 * that its callbacks have recorded.
 */
#include "app/ContentDownloadTest.h"
#include "app/atlases/AtlasLoader.h"
#include "app/device/AppRater.h"
#include "app/device/InternetChecker.h"
#include "core/bundles/AssetBundleDownloadManager.h"
#include "data/BlackBoard.h"
#include "platform/draw/Sprite.h"
#include "ui/manager/WindowManager.h"

namespace qv {
namespace {

using QVManagerTest = ContentDownloadTest;

TEST_F(QVManagerTest, StartsOnceAndNotifiesEachListenerOnce) {
  Launch();
  Owner listener;
  int begun = 0;
  // One owner registers three times before the manager is ready. Each registration counts, so a
  // list with one entry per owner would lose two calls.
  for (int i = 0; i < 3; ++i) QVManager::WhenReady(&listener, [&] { ++begun; });
  EXPECT_EQ(begun, 0);
  Await([] { return QVManager::IsReady(); });
  // The manager is ready now, and a late listener must still be called: 3 + 1 = 4. The extra steps
  // would reveal a listener that is called twice.
  QVManager::WhenReady(&listener, [&] { ++begun; });
  Step(3);
  EXPECT_EQ(begun, 4);
  EXPECT_EQ(startUp->runs, 1);
}

TEST_F(QVManagerTest, StartsOnlyWithTwoMegabytesOfFreeSpace) {
  freeSpace = 2040 << 10;
  Launch();
  EXPECT_EQ(startUp->runs, 0);
  StepUntil([] { return WindowManager::Instance()->IsOpen(WindowId::DialogOkPopup); });
  // 2047 KB is accepted while 2040 KB was refused, so the limit lies between them, slightly below
  // a full 2 MB.
  world.Get<Device>().simulatedFreeSpace = 2047 << 10;
  root->InitQVManager();
  EXPECT_EQ(startUp->runs, 1);
}

TEST_F(QVManagerTest, SavesInSplashAndHomeOnlyIfForced) {
  isOffline = true;
  Boot();
  Owner listener;
  int saves = 0;
  root->memoryCard->OnSaved.Subscribe(&listener, [&] { ++saves; });
  world.buildScene = [](Scene&) { return true; };
  // The number is how many of the two SaveGame calls below must save: 1 means the forced one
  // alone, 2 means both.
  for (const auto& [scene, expected] : {std::pair{"0_Splash", 1}, {"1_Main", 1}, {"2_BrivoBay", 2}}) {
    world.LoadScene(scene);
    Step();
    // Saves made while the scene was loading must not be counted.
    saves = 0;
    root->SaveGame();
    root->SaveGame(true);
    EXPECT_EQ(saves, expected) << scene;
  }
}

TEST_F(QVManagerTest, LoadsChapterImagesFromDownloadedBundles) {
  const std::string sprites = "textures/atlas/game/vellumor", picture = "loadingscreen/vellumor";
  bundles.Write(sprites + "/bundle.json", "{}");
  bundles.Write(
      sprites + "/templates/Ice/Custom_Game_Atlas.json",
      R"({"components": [{"is": "CustomAtlasGameLoader", "sprite": {"atlases": ["characters"]}}]})");
  bundles.Write(picture + "/bundle.json", "{}");
  bundles.Write(picture + "/art/ice.json", R"({"pixelsPerUnit": 1, "sprites": {"Vellumor_Loading":
    {"x": 0, "y": 0, "w": 1, "h": 1, "pivot": [0, 0], "border": [0, 0, 0, 0]}}})");
  PublishBundles();
  Boot();
  root->LoadAtlas();
  root->memoryCard->user.SetCurrentMap("Vellumor");
  const auto update = [&] {
    root->UpdateAtlas();
    root->UpdateLoadingImageBackgroud(false);
    Step(3);
  };
  update();
  EXPECT_EQ(root->currentBundleCustomAtlas, "");
  EXPECT_EQ(root->currentLoadingSpriteName, "Generic_Loading");
  EXPECT_EQ(AtlasLoader::Active().GetSpriteFromAtlas("guide_happy.png"), nullptr);

  updates->LoadBundles({sprites, picture});
  Await([&] { return updates->IsQueueEmpty(); });
  update();
  EXPECT_NE(AtlasLoader::Active().GetGameSpriteFromAtlas("guide_happy.png"), nullptr);
  ASSERT_NE(root->loadingSprite, nullptr);
  // The path joins the name of the art file, ice.json, with the name of the sprite in it.
  EXPECT_EQ(root->loadingSprite->path, "ice/Vellumor_Loading");
}

TEST_F(QVManagerTest, SpriteLookupIgnoresCaseOnlyInShop) {
  const Sprite* gem = Resources::All().Find<Sprite>("icons/gem");
  AtlasLoader& game = world.NewObject("Game").Add<AtlasLoader>();
  // The empty slot must be skipped both by the lookup and by the list of all sprites.
  game.UISprites.sprites = {nullptr, gem};
  for (const char* name : {"gem", "gem.png", "icons/gem"}) EXPECT_EQ(game.GetSpriteFromAtlas(name), gem);
  EXPECT_FALSE(game.GetGameSpriteFromAtlas("gem") || game.GetSpriteFromAtlas("Gem"));
  EXPECT_EQ(game.GetAllGameSpritesFromAtlas(), std::vector{gem});

  ShopAtlasLoader& shop = world.NewObject("Shop").Add<ShopAtlasLoader>();
  // Two rounds offer four entries, two of them null and two the same gem, and one must remain.
  for (int i = 0; i < 2; ++i) shop.AddBundleSprites(game.UISprites);
  EXPECT_EQ(shop.BundlesSprites.sprites.size(), 1u);
  EXPECT_EQ(shop.GetShopSpriteFromAtlas(" GEM.Png "), gem);
}

TEST_F(QVManagerTest, InternetCheckAcceptsAnyAnswerWithinTwoSeconds) {
  InternetChecker& checker = world.NewObject("Checker").Add<InternetChecker>();
  checker.startCheckingOnStart = false;
  std::optional<bool> answer;
  checker.OnInternetCheckerDone.Subscribe(&checker, [&](bool isThere) { answer = isThere; });
  const auto check = [&] {
    // Clearing the last answer first keeps Await from accepting it as the new one.
    answer.reset();
    checker.StartChecking();
    Await([&] { return answer.has_value(); });
    return *answer;
  };
  EXPECT_TRUE(check()) << "the simulated connection must count as internet access";

  world.Get<Network>().SimulateReach(Reach::LOCAL);
  checker.urlAddress = address + "/" + GameVersion() + "/Linux/Production/nothing";
  EXPECT_TRUE(check()) << "an HTTP error also proves that the server is reachable";
  SetServerFault([](auto&, Reply& reply) { reply.manner = Reply::SILENT; });
  // Game time stands still here, so the timeout for the silent server must not depend on it.
  world.clock.timeScale = 0;
  EXPECT_FALSE(check());

  world.Get<Connection>().simulatedReach = Reach::MOBILE;
  checker.allowCarrierDataNetwork = false;
  answer.reset();
  checker.StartChecking();
  // There is no Await, so a forbidden mobile connection must be answered within StartChecking
  // itself.
  EXPECT_EQ(answer, false);
}

TEST_F(QVManagerTest, AsksForRatingAtIntervalsUntilGiven) {
  isOffline = true;
  Boot();
  RateSettings& rules = DataConf::active.settings.rateSettings;
  rules = {
      .minLevel = 8, .minDaysToShow = 3, .minVersion = 1, .levelsWinThreshold = 2, .androidAppId = "a b"};
  BlackBoard::Instance()->levelNumber = 7;
  EXPECT_FALSE(AppRater::IsTimeToShowRate());
  BlackBoard::Instance()->levelNumber = 8;
  EXPECT_TRUE(AppRater::IsTimeToShowRate());

  WindowManager& windows = *WindowManager::Instance();
  windows.Init(WindowId::Empty);
  StepUntil([&] { return windows.IsReady(); });
  AppRater::ShowRate();
  StepUntil([&] { return windows.IsOpen(WindowId::RatePopup); });
  root->memoryCard->user.AddWin();
  EXPECT_FALSE(AppRater::IsTimeToShowRate());
  root->memoryCard->user.AddWin();
  EXPECT_TRUE(AppRater::IsTimeToShowRate());
  AppRater::ShowRate();
  Calendar& calendar = world.Get<Calendar>();
  // ShowRate has started a new interval without wins. Two days are too few, and 2 + 1 = 3 reach
  // minDaysToShow.
  calendar.SimulateTime(calendar.Now() + std::chrono::days(2));
  EXPECT_FALSE(AppRater::IsTimeToShowRate());
  calendar.SimulateTime(calendar.Now() + std::chrono::days(1));
  EXPECT_TRUE(AppRater::IsTimeToShowRate());

  AppRater::OpenRateUrl();
  EXPECT_TRUE(openedAddresses.at(0).ends_with("/a%20b"));
  EXPECT_FALSE(AppRater::IsTimeToShowRate());
  // Opening the rating page stops the prompt until minVersion rises, here from 1 to 2.
  ++rules.minVersion;
  EXPECT_TRUE(AppRater::IsTimeToShowRate());
}

}  // namespace
}  // namespace qv
