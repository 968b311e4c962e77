/*
 * Checks purchases from app stores and in the game's own currency, above all that paid goods are
 * granted once and never lost. The parameterised tests run against several stores and restart the
 * game from copies of its folder, which stands in for a kill at that moment; they compare the gems
 * with the receipts the store holds. The other tests cover timeouts, receipts of other
 * installations, pop-ups and unusual prices. How the simulated store reacts is set through its
 * conduct, often changed in the middle of a test.
 */
#include "core/LevelHolds.h"
#include "economy/app_stores/AppStores.h"
#include "platform/services/Connection.h"
#include "platform/system/Device.h"
#include "support/ShopTest.h"
#include "ui/input/InputManager.h"

namespace qv {
namespace {

using Folder = std::map<std::string, std::string>;

class EachAppStore : public ::testing::WithParamInterface<const char*>, public ShopTest {
 protected:
  // GetParam() works this early because googletest sets the parameter before it constructs the
  // fixture.
  EachAppStore() : ShopTest(GetParam()) {}

  static Folder Disk() {
    Folder folder;
    for (const std::string& name : Files::Data().List()) folder[name] = *Files::Data().Read(name);
    return folder;
  }

  // Restarts the game with an earlier state of its folder.
  void RestartFrom(const Folder& folder) {
    // The game is closed before its files are exchanged. Preferences are then reloaded, as
    // otherwise the new start would still see the values from before.
    Restart();
    for (const std::string& name : Files::Data().List()) Files::Data().Remove(name);
    for (const auto& [name, content] : folder) Files::Data().Write(name, content);
    Preferences::All().Reload();
    StartGame();
  }

  // Counts consumed and open receipts alike, so it tells what was paid and not what was granted.
  int Paid() { return static_cast<int>(Receipts().size()); }
  void ExpectAllConsumed() {
    for (const Billing::Receipt& receipt : Receipts()) EXPECT_TRUE(receipt.isConsumed);
  }
};

// Restarts the game from each state that the disk had during the purchase, and then again with the latest
// save damaged.
TEST_P(EachAppStore, GrantsPaidItemsOnceIfKilledDuringPurchase) {
  // Writes a save first, so that the earliest recorded state also has one.
  PlayerSave::Save();
  // The set drops repeated states, which is why the recorder may run on every frame and event.
  std::set<Folder> moments;
  const auto look = [&](auto&&...) { moments.insert(Disk()); };
  // The two events catch states that exist just within a frame and that the loop below would miss.
  PaymentsManager::OnVirtualItemAdded.Subscribe(&listener, look);
  Card().OnSaved.Subscribe(&listener, look);
  Payments().PurchaseStoreProduct("starter_kit", false);
  for (int frame = 0; frame < 15; ++frame, Step()) look();
  // Ends the recording before the replays, whose own saves would otherwise add states to the set
  // while it is being iterated.
  listener.EndAllOwned();
  ASSERT_EQ(Gems(), 80);
  ASSERT_GE(moments.size(), 4u) << "expected at least the states before, paid, granted and consumed";

  // Takes a copy, because the second pass overwrites the save in it. Both passes start from the
  // recorded state, not from what the first replay left behind.
  for (Folder moment : moments)
    for (const char* damage : {"", "{"}) {
      if (*damage) moment["Json/SaveGame.json"] = damage;
      RestartFrom(moment);
      // The receipts belong to the restored folder, so the same sums fit each state: 0 gems and
      // 500 discs if killed before paying, 80 gems and 1000 discs after.
      EXPECT_EQ(Gems(), 80 * Paid());
      EXPECT_EQ(Discs(), 500 + 500 * Paid());
      EXPECT_EQ(Card().store.IsBundleIdPurchased("starter_kit"), Paid() == 1);
      ExpectAllConsumed();
    }
}

TEST_P(EachAppStore, LateReceiptGrantsOriginalOffer) {
  PlayerSave::Save();
  auto& products = Offers().appStorePaymentsConfig;
  auto& goods =
      std::ranges::find(products, "gems_280", &AppStorePaymentConfig::appStorePaymentId)->virtualPayments;
  // The offer is worth 420 gems at the time of purchase and is set back to 280 before the receipt
  // is handled. The late receipt must give the promised 420, and a new purchase adds 280 to make
  // 700.
  goods.front().amount = 420;
  AppStore().conduct = SimulatedService::LOSES_REPLY;
  Payments().PurchaseStoreProduct("gems_280", false);
  StepUntil([this] { return Paid() == 1; });
  // The store has recorded the payment, but the lost reply means that the game has granted nothing
  // yet.
  ASSERT_EQ(Gems(), 0);

  goods.front().amount = 280;
  AppStore().conduct = SimulatedService::ANSWERS;
  RestartFrom(Disk());
  EXPECT_EQ(Gems(), 420);
  Payments().PurchaseStoreProduct("gems_280", false);
  StepSeconds(2);
  EXPECT_EQ(Gems(), 700);
}

TEST_P(EachAppStore, GrantsPaidItemsOnceDespiteRandomFaults) {
  // A fixed seed repeats the same sequence of faults on each run.
  Random chance(7);
  for (int action = 0; action < 60; ++action) {
    const auto pick = [&](int count) { return chance.Range(0, count); };
    AppStore().conduct = static_cast<SimulatedService::Conduct>(pick(2) ? 0 : pick(4));
    AppStore().delay = pick(5) ? 0 : 12;
    AppStore().answersTwice = pick(2);
    Payments().PurchaseStoreProduct("gems_50", false);
    for (int seconds = pick(14); seconds > 0; --seconds) world.Step(1);
    // Gems may lag behind while receipts are open, but they must not exceed what was paid.
    // Equality is demanded after the final restart.
    ASSERT_LE(Gems(), 50 * Paid());
    if (pick(12) == 0) RestartFrom(Disk());
  }
  RestartFrom(Disk());
  // Makes sure that enough purchases went through for the comparison to mean something.
  EXPECT_GT(Paid(), 5);
  EXPECT_EQ(Gems(), 50 * Paid());
  ExpectAllConsumed();
}

TEST_P(EachAppStore, KeepsReceiptOpenUntilProductIsKnown) {
  PlayerSave::Save();
  AppStore().conduct = SimulatedService::LOSES_REPLY;
  Payments().PurchaseStoreProduct("gems_280", false);
  StepUntil([this] { return Paid() == 1; });
  AppStore().conduct = SimulatedService::ANSWERS;

  // Removes the product from the shop, and the record of what the player was promised for it.
  const auto products = Offers().appStorePaymentsConfig;
  std::erase_if(Offers().appStorePaymentsConfig,
                [](const auto& product) { return product.appStorePaymentId == "gems_280"; });
  Folder disk = Disk();
  // Together with the removal above, this leaves the game no way to tell what the receipt is
  // worth. Consuming it now would lose the player's goods, so it has to stay open.
  disk.erase("preferences.json");
  RestartFrom(disk);
  EXPECT_EQ(Gems(), 0);
  EXPECT_FALSE(Receipts().at(0).isConsumed);

  // Once the product is back, the same receipt must be granted without a new purchase.
  Offers().appStorePaymentsConfig = products;
  RestartFrom(Disk());
  EXPECT_EQ(Gems(), 280);
  ExpectAllConsumed();
}

TEST_P(EachAppStore, KeepsTemporarilyUnreadableReceipts) {
  constexpr const char *RECEIPTS = "Billing/receipts.json", *ELSEWHERE = "Billing/elsewhere";
  ExpectError("receipts.json\", so it will not be overwritten");
  PlayerSave::Save();
  AppStore().conduct = SimulatedService::LOSES_REPLY;
  Payments().PurchaseStoreProduct("gems_280", false);
  StepUntil([this] { return Paid() == 1; });
  AppStore().conduct = SimulatedService::ANSWERS;

  Files::Data().Move(RECEIPTS, ELSEWHERE);
  // A folder under the file's name makes reading fail while the name still exists. That differs
  // from having no receipts at all, which would allow a new file to be written.
  Files::Data().MakeFolder(RECEIPTS);
  Restart();
  StartGame();
  // A purchase in this state must neither grant anything nor replace the unreadable entry.
  Payments().PurchaseStoreProduct("gems_50", false);
  StepSeconds(2);
  EXPECT_EQ(Gems(), 0);
  EXPECT_TRUE(Files::Data().FolderExists(RECEIPTS));

  // With the file back in place, the old receipt is granted, and the 50 gems of the failed attempt
  // are not part of the sum.
  Files::Data().Remove(RECEIPTS);
  Files::Data().Move(ELSEWHERE, RECEIPTS);
  Restart();
  StartGame();
  EXPECT_EQ(Gems(), 280);
  ExpectAllConsumed();
}

INSTANTIATE_TEST_SUITE_P(Payments, EachAppStore, ::testing::Values("Combo", "Amazon", "Simulated"),
                         [](const auto& each) { return each.param; });

using PaymentsTest = ShopTest;

TEST_F(PaymentsTest, ReportsFailureAfterDelayUnlessPurchaseArrives) {
  AppStore().conduct = SimulatedService::LOSES_REPLY;
  Payments().PurchaseStoreProduct("gems_50", false);
  // The stored id marks a purchase under way. The store answers again from here on, so the goods
  // should arrive without an error message.
  StepUntil([] { return Preferences::All().Exists("PENDING_PURCHASE_ID"); });
  AppStore().conduct = SimulatedService::ANSWERS;
  StepSeconds(2);
  EXPECT_EQ(Gems(), 50);
  EXPECT_EQ(Top(), WindowId::Empty);

  // Stops the game's time, because the failure message has to appear even while a level is paused.
  world.clock.timeScale = 0;
  AppStore().conduct = SimulatedService::FAILS;
  Payments().PurchaseStoreProduct("gems_50", false);
  // After 0.8 s it is still too early for the message, which leaves a late success the chance to
  // arrive first.
  StepSeconds(0.8f);
  EXPECT_EQ(Top(), WindowId::Empty);
  AwaitTop(WindowId::DialogOkPopup);
  EXPECT_TRUE(Shows("Shop Error!"));
  EXPECT_EQ(Gems(), 50);
  EXPECT_FALSE(Preferences::All().Exists("PENDING_PURCHASE_ID"));
}

TEST_F(PaymentsTest, EachPurchaseHasItsOwnTimeout) {
  Payments().PurchaseStoreProduct("gems_50", false);
  StepSeconds(8);
  // This purchase starts 8 s after the first and hangs. A timer left over from the first must not
  // end it early, so the attempt 5 s later is still rejected. Another 6 s on, its own timeout has
  // passed and a purchase works again: 50 + 280 = 330.
  AppStore().conduct = SimulatedService::NEVER_ANSWERS;
  Payments().PurchaseStoreProduct("gems_120", false);
  StepSeconds(5);
  AppStore().conduct = SimulatedService::ANSWERS;
  Payments().PurchaseStoreProduct("gems_280", false);
  StepSeconds(6);
  EXPECT_EQ(Gems(), 50) << "a purchase must be rejected while another one is pending";
  Payments().PurchaseStoreProduct("gems_280", false);
  StepSeconds(1);
  EXPECT_EQ(Gems(), 330);
  EXPECT_EQ(Payments().LastSuccessAppStorePaymentId(), "gems_280");
}

TEST_F(PaymentsTest, GrantsOnlyPendingPurchaseOfAnotherInstallation) {
  AppStore().Purchase(nullptr, "gems_50", "other", {});
  AppStore().Purchase(nullptr, "gems_120", "other", {});
  AppStore().Purchase(nullptr, "gems_280", "", {});
  Step(2);
  Preferences::All().SetText("PENDING_PURCHASE_ID", "gems_120");
  Restart();
  StartGame();
  EXPECT_EQ(Gems(), 120);
  EXPECT_FALSE(Preferences::All().Exists("PENDING_PURCHASE_ID"));
  const auto receipts = Receipts();
  // Both receipts of the other installation are consumed, but just the one stored as pending gives
  // gems. The receipt without an owner stays open.
  EXPECT_TRUE(receipts.at(0).isConsumed && receipts.at(1).isConsumed && !receipts.at(2).isConsumed);
}

TEST_F(PaymentsTest, KeepsPurchasesOpenWhileDeviceIdIsUnreadable) {
  AppStore().Purchase(nullptr, "gems_50", world.Get<Device>().Id(), {});
  Step(2);
  ExpectError("Cannot read \"device-id\"");
  Files::Data().Move("device-id", "kept");
  // A link that points to itself exists but cannot be opened, unlike an absent file, for which a
  // new id could be made.
  std::filesystem::create_symlink("device-id", Files::Data().Folder() / "device-id");
  Restart();
  StartGame();
  Payments().PurchaseStoreProduct("gems_120", false);
  StepSeconds(2);
  // No second receipt may appear, as it could not be tied to this device, and the first stays open
  // until its owner can be compared again.
  ASSERT_EQ(Receipts().size(), 1u);
  EXPECT_FALSE(Receipts().front().isConsumed);

  Files::Data().Move("kept", "device-id");
  Restart();
  StartGame();
  EXPECT_EQ(Gems(), 50);
}

TEST_F(PaymentsTest, GrantsFreeOffersOnceAndRejectsPaidOnes) {
  Offers().appStorePaymentsConfig.push_back(
      {.appStorePaymentId = "gift",
       .virtualPayments = {{VirtualItemIds::HARD_COIN, "", 7}, {VirtualItemIds::SOFT_COIN, "", 1}},
       .isFree = true});
  // The gift is asked for twice but gives its 7 gems once. The last id has a price, so asking for
  // it as a free offer must be refused and leave no receipt.
  for (const char* id : {"gift", "gift", "gems_2500"}) Payments().PurchaseStoreProduct(id, true);
  AwaitTop(WindowId::DialogOkPopup);
  EXPECT_EQ(Gems(), 7);
  EXPECT_THAT(Receipts(), testing::IsEmpty());
}

TEST_F(PaymentsTest, UnavailableShopShowsMessageAndLocksNothing) {
  const auto expectRefusal = [this](WindowId message) {
    // Takes the lock that is held during the connection check. A refusal has to release it, or the
    // OK button and the next attempt would be blocked.
    InputManager::Instance()->AddLockContext(InputManagerLockContext::CheckingInternet);
    Payments().ShowMainStorePopUp();
    AwaitTop(message);
    Press("OK");
    EXPECT_EQ(Top(), WindowId::Empty);
  };
  world.clock.timeScale = 0;
  world.Get<Connection>().simulatedReach = Reach::NONE;
  expectRefusal(WindowId::ConnectionLostPopup);
  world.Get<Connection>().simulatedReach.reset();

  // A product that the store does not know must not keep the shop from opening at the end of this
  // test.
  Offers().appStorePaymentsConfig.push_back({.appStorePaymentId = "sold_nowhere"});
  for (auto conduct : {SimulatedService::FAILS, SimulatedService::NEVER_ANSWERS}) {
    AppStore().conduct = conduct;
    expectRefusal(WindowId::DialogOkPopup);
  }
  AppStore().conduct = SimulatedService::ANSWERS;
  EnterShop();
}

TEST_F(PaymentsTest, SceneChangeCleansUpOpenPopups) {
  Payments().ShowVirtualStore("Saw");
  EnterShop();
  // The open pop-ups hold the tile input, and nothing is left to close them once their scene is
  // gone. The hold and the time scale must therefore be given back by the scene change itself.
  EXPECT_TRUE(LevelHolds::tileInput.IsHeld());
  world.LoadScene(GameNames::GAME_EMPTY);
  Step(3);
  EXPECT_FALSE(LevelHolds::tileInput.IsHeld());
  EXPECT_EQ(world.clock.timeScale, 1);
  EnterShop();
}

TEST_F(PaymentsTest, OffersProductOnceItsLevelIsReached) {
  const auto isOffered = [] {
    return std::ranges::count(Payments().GetMainAppStorePopUpInfoData(), "workshop_case",
                              &AppStorePopUpItemInfo::paymentId) == 1;
  };
  // Checks before each step, so the offer may not appear until all 25 levels, 0 to 24, are
  // recorded. Changing the map afterwards must not withdraw it.
  for (int level = 0; level < 25; ++level) {
    EXPECT_FALSE(isOffered());
    Card().progression.AddOrUpdateProgression("Drennos", SaveGame::MAIN_TRACK, level, 1, 100);
  }
  EXPECT_TRUE(isOffered());
  Card().user.SetCurrentMap("Vellumor");
  EXPECT_TRUE(isOffered());
}

TEST_F(PaymentsTest, ExtremePricesNeitherCreateNorLoseMoney) {
  constexpr int MOST = std::numeric_limits<int>::max();
  // With 500 discs, a price of 500 is just affordable and 501 is one short. A price of 0 gives the
  // goods for nothing, whereas a negative one is refused, because subtracting it would add discs.
  const struct {
    int price, discsLeft, blasters;
    WindowId shown;
  } cases[] = {{0, 500, 3, WindowId::Empty},
               {500, 0, 3, WindowId::Empty},
               {501, 500, 0, WindowId::BuySoftCoinPopup},
               {MOST, 500, 0, WindowId::BuySoftCoinPopup},
               {-MOST - 1, 500, 0, WindowId::DialogOkPopup}};
  ItemController& things = *QVManager::Instance()->itemController;
  things.NewPowerUp("Blaster", 0);
  for (const auto& [price, discsLeft, blasters, shown] : cases) {
    SCOPED_TRACE(price);
    Card().currency.SetSoftCoins(500);
    things.SetPowerUp("Blaster", 0);
    Payments().PurchaseVirtualProduct("blaster_3", price, false);
    Settle();
    EXPECT_EQ(Discs(), discsLeft);
    EXPECT_EQ(things.GetPowerUpUsesLeft("Blaster"), blasters);
    EXPECT_EQ(Top(), shown);
    // Closes the pop-up so that the next case does not find it on top.
    if (shown != WindowId::Empty) PressEscape();
  }

  // With a negative factor the price in gems would be negative too, so the purchase must fail and
  // leave the discs alone.
  Offers().softToHardCurrencyConversionFactor = -1;
  EXPECT_FALSE(Payments().PurchaseSoftCoin(100));
  EXPECT_EQ(Discs(), 500);
}

TEST_F(PaymentsTest, PackageCostSkipsUnpricedItemsWithoutOverflow) {
  using enum VirtualItemIds;
  VirtualPaymentConfig config{.virtualPayments = {{LIFES, "", 3}, {HARD_COIN, "", 2}, {MOVES, "", -4}},
                              .packageCostType = VirtualPaymentCostType::SUM_ALL_UNITARY_COSTS};
  EXPECT_EQ(GetVirtualPaymentPackageCost(config), 9);
  config.virtualPayments[0].amount = std::numeric_limits<int>::max();
  // The sum has to stop at the largest int, where plain addition would wrap to a negative cost.
  EXPECT_EQ(GetVirtualPaymentPackageCost(config), std::numeric_limits<int>::max());
  config.packageCostType = VirtualPaymentCostType::SUM_LEFT_UNITARY_COSTS;
  EXPECT_EQ(GetVirtualPaymentPackageCost(config), 0);
}

TEST_F(PaymentsTest, PaysAndOpensGateInOneWrite) {
  const int cost = Payments().GetSoftGateCost("Drennos", 12);
  // One disc short must lead to the offer of more discs instead of an opened gate.
  Card().currency.SetSoftCoins(cost - 1);
  EXPECT_FALSE(Payments().PurchaseSoftGate(PaymentsManager::Currency::SOFT_CURRENCY, "Drennos", 12));
  AwaitTop(WindowId::BuySoftCoinPopup);

  int writes = 0;
  // Subscribed before the discs are set, so an extra save at any later step would be counted.
  // Payment and key must share one write, or a kill between two writes could take the discs
  // without opening the gate.
  Card().OnSaved.Subscribe(&listener, [&] { ++writes; });
  Card().currency.SetSoftCoins(cost);
  EXPECT_TRUE(Payments().PurchaseSoftGate(PaymentsManager::Currency::SOFT_CURRENCY, "Drennos", 12));
  EXPECT_EQ(writes, 1);
  EXPECT_EQ(Discs(), 0);
  EXPECT_EQ(QVManager::Instance()->itemController->GetKeys("Drennos"), 1);
  // The handler refers to a local counter, so it must be removed before the test returns.
  listener.EndAllOwned();
}

}  // namespace
}  // namespace qv
