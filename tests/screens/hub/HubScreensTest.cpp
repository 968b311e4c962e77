/*
 * Tests the hub through its live view, and a row of the gate on its own. The hub cases load the
 * screen, wait for it, then call the view or its logic directly and step time until the effect can
 * be seen. The row case needs no hub: it builds labels and images by hand and configures one row
 * per example.
 */
#include "platform/content/Template.h"
#include "screens/hub/counters/CurrencyCounters.h"
#include "screens/hub/gate/GateRows.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/hub/window/BrivoBayWindowLogic.h"
#include "screens/hub/window/HubPromotions.h"
#include "support/HubTest.h"
#include "ui/input/InputManager.h"

namespace qv {

namespace {

class HubScreensTest : public HubTest {
 protected:
  void SetUp() override {
    LoadHub();
    AwaitTable();
  }
  static BrivoBayWindow& View() { return *BrivoBayWindow::Current(); }
};

TEST_F(HubScreensTest, DiscCounterUpdatesAfterTutorialReleasesIt) {
  const Label& discs = *View().memoryShardUiController->counter;
  const std::string before = discs.text;
  View().DisableUpdateForSoftCoinsCounter(true);
  QVManager::Instance()->currencyController->SetSoftCoins(777);
  // A full second passes so that a counter that still followed the currency would have changed by
  // the next check.
  StepSeconds(1);
  EXPECT_EQ(discs.text, before);
  View().DisableUpdateForSoftCoinsCounter(false);
  StepSeconds(1);
  EXPECT_EQ(discs.text, "777");
}

TEST_F(HubScreensTest, InputIsLockedUntilShopOpens) {
  using enum InputManager::InputManagerState;
  View().Object().Find<BrivoBayWindowLogic>()->ShopButton();
  // No frame has passed since the press, so ShopButton itself must set the lock.
  EXPECT_EQ(InputManager::Instance()->State(), InputLocked);
  StepSeconds(5);
  EXPECT_TRUE(WindowManager::Current()->CurrentPopup());
  EXPECT_EQ(InputManager::Instance()->State(), WaitingForInput);
}

TEST_F(HubScreensTest, BannerStaysUntilRemovedOrExpired) {
  const Template* look = Resources::All().Find<Template>("templates/store/header");
  PromotionContent sales;
  // The first promotion ends a day before the second, which lets the loop below expire them one at
  // a time.
  for (const char* end : {"2024-03-02T00:00:00Z", "2024-03-03T00:00:00Z"})
    sales.emplace_back(
        std::make_shared<PelmarPromotion>(PelmarPromotion{end, "", {"2024-03-01T00:00:00Z", end}}), look);
  HubPromotions& place = *View().promotions;
  place.AddPromotionBanners(sales);
  place.AddPromotionButton(sales);
  place.RemovePromotionBanner(sales.front().first);
  Step();
  EXPECT_EQ(place.bannerTransform->ChildCount(), 1);
  // The second promotion still has its banner, so adding both again must give 2, not 3.
  place.AddPromotionBanners(sales);
  EXPECT_EQ(place.bannerTransform->ChildCount(), 2);

  for (int left : {1, 0}) {
    world.Get<Calendar>().SimulateTime(SaveGame::Now() + std::chrono::days(1));
    Step(2);
    EXPECT_EQ(place.bannerTransform->ChildCount(), left);
    EXPECT_EQ(place.promotionButtonTransform->ChildCount(), left);
  }
}

using GateRowTest = WindowTest;

TEST_F(GateRowTest, CountsKeysUntilComplete) {
  SceneObject& picture = world.NewObject("Picture");
  auto& locks = picture.Add<HeroicMemoryLevelUIIcon>();
  locks.lockIcon = world.NewObject("Shut", &picture);
  locks.unlockIcon = world.NewObject("Open", &picture);

  // Counts outside the range are limited to it: -1 of 3 shows as 0/3, and 5 of 3 as 3/3, which
  // also opens the lock.
  for (const auto& [keys, count, isOpen] :
       {std::tuple(-1, "0/3", false), {2, "2/3", false}, {5, "3/3", true}}) {
    auto& row = world.NewObject("Row").Add<HeroicMemoryLevelUI>();
    row.title = world.NewObject("Title").Add<Label>();
    row.counter = world.NewObject("Counter").Add<Label>();
    row.achievedIcon = world.NewObject("Tick");
    row.imageTransform = world.NewObject("Place");
    row.Configure(keys, 3, "yes", picture);
    EXPECT_EQ(row.title->text, "Yes");
    EXPECT_EQ(row.counter->text, count);
    EXPECT_EQ(row.counter->Object().IsActive(), !isOpen);
    EXPECT_EQ(row.achievedIcon->IsActive(), isOpen);
    // The icon is looked up below the row's own imageTransform, since picture is handed to every
    // row.
    const auto& shown = *row.imageTransform->FindInTree<HeroicMemoryLevelUIIcon>();
    EXPECT_EQ(shown.unlockIcon->IsActive(), isOpen);
    EXPECT_EQ(shown.lockIcon->IsActive(), !isOpen);
  }
}

}  // namespace

}  // namespace qv
