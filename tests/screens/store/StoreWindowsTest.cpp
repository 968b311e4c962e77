/*
 * Exercises the shop, the offers paid with gems or discs, and the popups for promotions and new
 * power-ups, including their prices and what a purchase leaves behind. The fixture opens windows,
 * sends single touches and moves the simulated clock; receipts and balances then show what was
 * really bought. Much of it concerns timing: a click that was meant for an earlier window, price
 * or scroll position must buy nothing, while a click after a short rest must work. Others follow
 * chains in which a lack of discs leads to a conversion and a lack of gems leads on to the shop.
 */
#include "core/LevelHolds.h"
#include "platform/interface/Canvas.h"
#include "screens/store/FramingScreens.h"
#include "screens/store/MoreLivesPopup.h"
#include "screens/store/OfferButtons.h"
#include "screens/store/PowerUpPopups.h"
#include "screens/store/PromotionPopups.h"
#include "screens/store/ShopPopup.h"
#include "support/HubTest.h"
#include "support/ShopTest.h"

namespace qv {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;

class StoreWindowsTest : public ShopTest {
 protected:
  // Returns the ids in the order in which the cards are found in the top window, so ElementsAre
  // checks the order as well.
  static std::vector<std::string> Bundles() {
    std::vector<std::string> ids;
    for (auto* card : Manager().TopWindow()->Instance()->FindAllInTree<BundleStoreItemPopUpButton>())
      ids.push_back(card->paymentId);
    return ids;
  }
  // The two frames let open windows notice the new time. EndSale leaves them out on purpose, to
  // act while a window still shows the old offer.
  void AdvanceClock(UtcTime::duration time) {
    world.Get<Calendar>().SimulateTime(SaveGame::Now() + time);
    Step(2);
  }

  // Starts a sale with these offers that lasts until the next midnight.
  static void BeginSale(StoreDeviceConfig offers) {
    // The sale has a fixed period of one day, so the simulated clock must already stand inside it.
    // Moving on by 24 hours then leaves it from wherever the clock stood.
    PelmarPromotion sale{"sale", "prefabs", {"2024-03-01T00:00:00Z", "2024-03-02T00:00:00Z"}};
    offers.deviceId = Store::DEVICE;
    sale.devicesConfig = {offers};
    QVManager::Instance()->promotionsController->AddPromotions({sale});
  }
  // Moves the clock past the end of the sale. Nothing is updated until the next frame.
  void EndSale() { world.Get<Calendar>().SimulateTime(SaveGame::Now() + 24h); }

  // Returns the pixel of an offer's price, even while the offer cannot be bought.
  vec2 PixelOf(const std::string& paymentId) {
    // The pixel goes through the canvas's own camera, so it matches what a finger would hit. It is
    // valid for the present layout; after scrolling it has to be asked for again.
    for (auto* card : Manager().TopWindow()->Instance()->FindAllInTree<StoreItemPopUpButton>())
      if (const SceneObject& price = card->price->Object(); card->paymentId == paymentId)
        return price.FindInParents<Canvas>()->ViewedBy().WorldToScreen(price.Place().Position());
    throw std::logic_error("no card of " + paymentId);
  }
  void SendTouch(Touch::Action action, vec2 pixel) {
    world.Get<Touch>().Feed(action, pixel);
    Step();
  }
  // Waits until offers can be bought, and presses this price.
  void BuyFor(const char* price) {
    // The pause is longer than the time for which offers ignore clicks. After a drag, for
    // instance, 0.7 seconds is too short and 1.5 is enough.
    StepSeconds(1.5f);
    Press(price);
  }
  // Presses and releases within one frame.
  void Click(vec2 pixel) {
    // Both events are queued before the single frame that SendTouch steps, so the interface meets
    // press and release together.
    world.Get<Touch>().Feed(Touch::Action::DOWN, pixel);
    SendTouch(Touch::Action::UP, pixel);
  }
  std::vector<std::string> PaidProducts() {
    std::vector<std::string> products;
    for (const Billing::Receipt& receipt : Receipts()) products.push_back(receipt.productId);
    return products;
  }
};

TEST_F(StoreWindowsTest, SlowDoubleClickBuysOnce) {
  EnterShop();
  Press("More bundles");
  StepSeconds(1.5f);
  // The pixel is kept on purpose. Once the first bundle is sold, the next one moves to the same
  // place, so an impatient click there would buy something the player did not choose.
  const vec2 pixel = PixelOf("starter_kit");
  Click(pixel);
  StepUntil([] { return Bundles() == std::vector<std::string>{"traveller_pack"}; });
  for (int more = 0; more < 6; ++more) {
    Click(pixel);
    StepSeconds(0.3f);
  }
  // Covers a press that begins during the clicking and is released two seconds later. The long
  // hold must not make it count as a fresh click.
  SendTouch(Touch::Action::DOWN, pixel);
  StepSeconds(2);
  SendTouch(Touch::Action::UP, pixel);
  StepSeconds(1);
  EXPECT_THAT(PaidProducts(), ElementsAre("starter_kit"));

  // After a quiet second the same pixel buys the second bundle, which proves that the clicks
  // before were ignored because of their timing and not because they missed.
  Click(pixel);
  StepSeconds(1);
  EXPECT_THAT(PaidProducts(), ElementsAre("starter_kit", "traveller_pack"));
}

TEST_F(StoreWindowsTest, ClicksRightAfterScrollingAreIgnored) {
  frameTime = 1 / 60.0f;
  // Drags 40 pixels in four steps, waits, and then clicks a gem offer. Its pixel is looked up
  // after the drag, as the card has moved. Escape closes the shop, so the next round starts
  // afresh.
  const auto dragAndClickAfter = [&](float seconds) {
    EnterShop();
    StepSeconds(0.5f);
    SendTouch(Touch::Action::DOWN, {270, 300});
    for (const float y : {310, 320, 330, 340}) SendTouch(Touch::Action::MOVE, {270, y});
    SendTouch(Touch::Action::UP, {270, 340});
    StepSeconds(seconds);
    Click(PixelOf("gems_50"));
    StepSeconds(1);
    PressEscape();
  };
  dragAndClickAfter(0.7f);
  EXPECT_THAT(PaidProducts(), testing::IsEmpty());
  dragAndClickAfter(1.5f);
  EXPECT_THAT(PaidProducts(), ElementsAre("gems_50"));
}

TEST_F(StoreWindowsTest, ClicksMeantForPreviousWindowBuyNothing) {
  // There are gems to spend, too few discs for the saw, and no lives, so the four offers have a
  // reason to open and a click that slipped through would change the gems or the window.
  Card().currency.SetHardCoins(100);
  Card().currency.SetSoftCoins(120);
  while (Health().ConsumeLife()) continue;
  const auto keepClicking = [&](const char* price, WindowId window) {
    AwaitTop(window);
    // Five taps 0.2 seconds apart cover the first second of the window, starting as soon as it is
    // on top.
    for (int click = 0; click < 5; ++click) {
      Tap(ButtonCalled(price));
      StepSeconds(0.2f);
    }
    EXPECT_EQ(Top(), window);
    EXPECT_EQ(Gems(), 100) << price;
  };
  for (const auto& [offer, price, window] : {std::tuple("MoreLives", "Refill", WindowId::MoreLivesPopup),
                                             {"KR6", "Buy", WindowId::ChargeBrivoPowerUpPopup},
                                             {"MemoryDiscs", "90", WindowId::VirtualStorePopup},
                                             {"Saw", "Buy", WindowId::BuyBoosterPopup}}) {
    Payments().ShowVirtualStore(offer);
    keepClicking(price, window);
    // The saw offer stays open, because the next step presses its "Buy". With 120 discs against a
    // price of 350, that opens the conversion, which is then clicked in the same way.
    if (Top() != WindowId::BuyBoosterPopup) PressEscape();
  }
  Press("Buy");
  keepClicking("Swap", WindowId::BuySoftCoinPopup);
}

TEST_F(StoreWindowsTest, EndingSaleSellsOnlyWhatIsShown) {
  StoreDeviceConfig offers;
  // During the sale the same product brings 420 gems instead of the usual 280, and the saw costs 3
  // discs instead of 350. The different numbers show which offer was applied.
  offers.appStorePaymentsConfig = {
      {.appStorePaymentId = "gems_280", .virtualPayments = {{VirtualItemIds::HARD_COIN, "", 420}}}};
  offers.appStorePopUpsConfig = {{.popUpId = "main", .paymentIds = {"gems_280"}}};
  offers.virtualPaymentsConfig = {*Offers().GetVirtualPaymentConfig("saw_3")};
  offers.virtualPaymentsConfig[0].packageCost = 3;
  // Raises the purchase event directly, without a button, so that it can arrive before the window
  // has had a frame to update.
  const auto buyJar = [] { SingleStoreItemPopUpButton::OnStoreItemButtonPushed("gems_280", false); };

  BeginSale(offers);
  EnterShop();
  EXPECT_TRUE(Shows("420"));
  EndSale();
  // The window still shows 420, but the sale is over. Nothing may be charged; the window changes
  // to 280 first, and the second request buys that.
  buyJar();
  StepSeconds(2);
  EXPECT_THAT(PaidProducts(), testing::IsEmpty());
  EXPECT_TRUE(Shows("280") && !Shows("420"));
  buyJar();
  StepSeconds(2);
  EXPECT_EQ(Gems(), 280);
  PressEscape();

  // The sale ends while the player is paying.
  world.Get<Calendar>().SimulateTime(SaveGame::Now() - 24h);
  EnterShop();
  // The payment takes two seconds, and the sale ends in between. The player agreed to 420 gems, so
  // 280 plus 420 makes 700, although the window afterwards shows 280 again.
  AppStore().delay = 2;
  buyJar();
  EndSale();
  StepSeconds(5);
  EXPECT_EQ(Gems(), 700);
  EXPECT_TRUE(Shows("280") && !Shows("420"));
  PressEscape();

  world.Get<Calendar>().SimulateTime(SaveGame::Now() - 24h);
  const int discs = Discs();
  Payments().ShowVirtualStore("Saw");
  AwaitTop(WindowId::BuyBoosterPopup);
  EXPECT_TRUE(Shows("3"));
  StepSeconds(1);
  EndSale();
  // Called in the same frame in which the sale ends, so the popup still shows 3. It must change to
  // 350 without charging, ignore the tap that follows at once, and sell on the later press.
  Manager().TopWindow()->GetWindowLogic<BuyBoosterWindowLogic>()->BuyButton();
  StepUntil([] { return Shows("350"); });
  Tap(ButtonCalled("Buy"));
  EXPECT_EQ(Discs(), discs);
  Press("Buy");
  EXPECT_EQ(Discs(), discs - 350);
}

TEST_F(StoreWindowsTest, ShopExpandsBundlesAndHidesBoughtOnes) {
  EnterShop();
  EXPECT_THAT(Bundles(), ElementsAre("starter_kit"));
  EXPECT_TRUE(Shows("1,200") && Shows("1 h"));
  Press("More bundles");
  EXPECT_THAT(Bundles(), ElementsAre("starter_kit", "traveller_pack"));
  BuyFor("P$ 1.99");
  StepSeconds(1);
  EXPECT_THAT(Bundles(), ElementsAre("traveller_pack"));
  // With a single bundle left there is nothing more to unfold, so the button has to go as well.
  EXPECT_FALSE(Shows("More bundles"));
}

TEST_F(StoreWindowsTest, ShopClosedWhileOpeningCanReopen) {
  Preferences::All().SetInt("PaymentsInAppShowed", 1);
  Payments().ShowMainStorePopUp();
  // Stops in the middle of the opening animation. Closing at this point must still lead to an
  // empty screen and leave the shop able to open again.
  StepUntil([] { return Top() == WindowId::ShopPopup && Manager().IsAnimating(); });
  Manager().TopWindow()->GetWindowLogic<StoreWindowLogic>()->Continue();
  AwaitTop(WindowId::Empty);
  EnterShop();
}

TEST_F(StoreWindowsTest, HeaderNameCannotLeaveItsFolder) {
  // The name climbs out of one folder and back to store/header, a template that does exist, as the
  // interstitial test shows. The shop must open with an empty header all the same.
  DataConf::active.store.headerStore = "../store/header";
  EnterShop();
  EXPECT_EQ(Manager()
                .TopWindow()
                ->GetWindowViewConfigurator<StoreWindowConfigurator>()
                ->headerTransform->ChildCount(),
            0);
}

TEST_F(StoreWindowsTest, OfferCanBeShownDirectly) {
  // The offer is handed over complete, so the popup has to show it without a configured product
  // behind it. Its price appears as "1234", without the comma seen in the shop's "1,200".
  VirtualStorePopUpItemInfo offer;
  offer.descrition = "A handful of saws";
  offer.coinCost = 1234;
  Manager().NavigateTo(WindowId::BuyBoosterPopup, WindowViewConfiguration::With(offer));
  AwaitTop(WindowId::BuyBoosterPopup);
  EXPECT_TRUE(Shows("A handful of saws") && Shows("1234"));
}

TEST_F(StoreWindowsTest, PowerUpPurchaseLeadsThroughShopAndConversion) {
  Preferences::All().SetInt("PaymentsInAppShowed", 1);
  Card().currency.SetSoftCoins(120);
  std::vector<std::string> closed;
  // The handler writes to a local list, whereas the listener belongs to the fixture. That is why
  // the subscriptions are ended on the last line, before the list is destroyed.
  PaymentsManager::OnVirtualStoreClosed.Subscribe(&listener, [&](auto& id) { closed.push_back(id); });
  Payments().ShowVirtualStore("Saw");
  // The repeated request must not open a second popup. The list of closed stores holds "Saw" just
  // once at the end.
  Payments().ShowVirtualStore("Saw");
  AwaitTop(WindowId::BuyBoosterPopup);
  EXPECT_TRUE(Shows("Saws") && Shows("350") && Shows("120"));
  EXPECT_EQ(world.clock.timeScale, 0);
  SavePictures("Offer");

  Press("Buy");
  ASSERT_EQ(Top(), WindowId::BuySoftCoinPopup);
  // The saw costs 350 and 120 discs are there, so 230 are missing. At 20 discs for a gem that is
  // 11.5, rounded up to 12.
  EXPECT_TRUE(Shows("+230") && Shows("12"));
  SavePictures("Conversion");
  Press("Swap");
  AwaitTop(WindowId::ShopPopup);
  SavePictures("Shop");
  BuyFor("P$ 0.99");
  StepSeconds(1);
  Press("Close");
  Press("Swap");
  ASSERT_EQ(Top(), WindowId::BuyBoosterPopup);
  // The shop sold 50 gems and the swap took 12, which leaves 38. The discs now stand at exactly
  // the 350 needed.
  EXPECT_TRUE(Shows("38") && !Shows("120"));

  Tap(ButtonCalled("Buy"));
  EXPECT_EQ(Discs(), 350) << "the second click of a double click must be ignored";
  Press("Buy");
  EXPECT_EQ(Discs(), 0);
  EXPECT_EQ(QVManager::Instance()->itemController->GetPowerUpUsesLeft("Saw"), 3);
  EXPECT_THAT(closed, ElementsAre("Saw"));
  EXPECT_EQ(world.clock.timeScale, 1);
  EXPECT_FALSE(LevelHolds::tileInput.IsHeld());
  listener.EndAllOwned();
}

TEST_F(StoreWindowsTest, DiscsBoughtInShopReduceConversion) {
  Preferences::All().SetInt("PaymentsInAppShowed", 1);
  const auto buyGemsAndSwap = [&](const char* price) {
    // Removing the gems, including those a bundle may have brought, makes "Swap" unaffordable, so
    // it leads to the shop again.
    Card().currency.SetHardCoins(0);
    Press("Swap");
    AwaitTop(WindowId::ShopPopup);
    BuyFor(price);
    StepSeconds(1);
    Press("Close");
  };
  Card().currency.SetSoftCoins(100);
  Payments().PurchaseSoftGate(PaymentsManager::Currency::SOFT_CURRENCY, 800, "Drennos", 12);
  AwaitTop(WindowId::BuySoftCoinPopup);
  // The gate costs 800 and 100 discs are there: 700 are missing, for 35 gems. The first bundle
  // raises the discs to 600, so 200 for 10 gems remain.
  EXPECT_TRUE(Shows("+700") && Shows("35"));
  buyGemsAndSwap("P$ 1.99");
  EXPECT_EQ(Top(), WindowId::BuySoftCoinPopup);
  EXPECT_TRUE(Shows("+200") && Shows("10") && Shows("600"));
  buyGemsAndSwap("P$ 6.99");
  // The second bundle brings more discs than the gate needs. Nothing is left to convert, so the
  // popup closes and the 300 gems stay untouched.
  AwaitTop(WindowId::Empty);
  EXPECT_EQ(Gems(), 300);
  EXPECT_EQ(Discs(), 2100);
}

TEST_F(StoreWindowsTest, ChangedDiscPriceIsShownBeforePayment) {
  Card().currency.SetHardCoins(100);
  Card().currency.SetSoftCoins(100);
  Payments().PurchaseSoftGate(PaymentsManager::Currency::SOFT_CURRENCY, 800, "Drennos", 12);
  AwaitTop(WindowId::BuySoftCoinPopup);
  // The rate doubles while the popup shows 35 gems. The first "Swap" must only bring the new price
  // of 70 into view, and a later press pays it, leaving 30 of 100.
  Offers().softToHardCurrencyConversionFactor *= 2;
  Press("Swap");
  EXPECT_TRUE(Shows("70"));
  Tap(ButtonCalled("Swap"));
  EXPECT_EQ(Gems(), 100) << "the second click of a double click must be ignored";
  Press("Swap");
  EXPECT_EQ(Gems(), 30);
}

TEST_F(StoreWindowsTest, ChargeAndDiscOffersCloseAfterPurchase) {
  // The charge costs 15 gems, which leaves 90, exactly the price of the disc offer bought
  // afterwards.
  Card().currency.SetHardCoins(105);
  Payments().ShowVirtualStore("KR6");
  AwaitTop(WindowId::ChargeBrivoPowerUpPopup);
  SavePictures("Charge");
  Press("Buy");
  EXPECT_EQ(Gems(), 90);

  Payments().ShowVirtualStore("MemoryDiscs");
  AwaitTop(WindowId::VirtualStorePopup);
  SavePictures("Several");
  Press("90");
  EXPECT_EQ(Discs(), 2500);
  EXPECT_EQ(Top(), WindowId::Empty);
}

TEST_F(StoreWindowsTest, LivesPopupUpdatesOverTime) {
  while (Health().ConsumeLife()) continue;
  // With no lives left, the unlimited time hides that fact at first. Two minutes later it is over,
  // and the same open popup must show 0 lives and offer the refill.
  Health().BuyInfiniteLives(1);
  Payments().ShowVirtualStore("MoreLives");
  AwaitTop(WindowId::MoreLivesPopup);
  EXPECT_TRUE(Shows("Unlimited lives") && !Shows("Refill"));

  AdvanceClock(2min);
  EXPECT_TRUE(Shows("0") && Shows("Refill") && !Shows("OK"));
  EXPECT_TRUE(Shows(Localization::Get("morelivespopup_text_lifesleft")));
  SavePictures("NoLives");
  // The extra second puts the clock safely past the moment at which the next life arrives, instead
  // of right on it.
  AdvanceClock(std::chrono::seconds(Health().GetSecondsToRefillLives()) + 1s);
  EXPECT_FALSE(Shows(Localization::Get("morelivespopup_text_lifesleft")));
  AdvanceClock(24h);
  EXPECT_TRUE(Shows("5") && Shows("OK") && !Shows("Refill"));
}

TEST_F(StoreWindowsTest, PowerUpPopupsShowNameAndAmount) {
  Open(WindowId::PowerUpUnlockedPopup, WindowViewConfiguration::With(PowerUpUnlockedInfo{"PU_SAW"}));
  EXPECT_TRUE(Shows("Saw!") && Shows("Try it out in level 1."));
  SavePictures("Unlocked");
  Press("Try it");
  // The amounts 1 and 3 check the singular and the plural form of the name.
  for (const auto& [amount, text] :
       {std::pair(1, "Saw: 1 for your toolbox!"), {3, "Saws: 3 for your toolbox!"}}) {
    Open(WindowId::PowerUpAchievePopup, WindowViewConfiguration::With(PowerUpAchieveInfo{"PU_SAW", amount}));
    EXPECT_TRUE(Shows(text));
    SavePictures("Earned");
    Press("OK");
  }
}

TEST_F(StoreWindowsTest, InterstitialsAreShownInOrderAndRemembered) {
  const Template* page = Resources::All().Find<Template>("templates/store/header");
  PromotionContent pages;
  for (const char* uid : {"first", "second"})
    pages.emplace_back(std::make_shared<PelmarPromotion>(PelmarPromotion{uid}), page);
  Open(WindowId::InterstitialPopup, WindowViewConfiguration::With(pages));
  auto& view = *Manager().TopWindow()->GetWindowViewConfigurator<InterstitialPopupConfigurator>();
  // A page counts as shown when it appears, not when the popup opens. A player who leaves early
  // can therefore still be shown the second one later.
  EXPECT_TRUE(Card().store.GetPromotionShownInfo("first") && !Card().store.GetPromotionShownInfo("second"));
  view.NextInterstitial();
  EXPECT_TRUE(Card().store.GetPromotionShownInfo("second"));
  // The first page must have been removed, or the pages would pile up in the container.
  EXPECT_EQ(view.container->ChildCount(), 1);
  view.NextInterstitial();
  AwaitTop(WindowId::Empty);

  // Without pages there is nothing to turn, so the popup has to close by itself.
  Open(WindowId::InterstitialPopup, WindowViewConfiguration::With(PromotionContent()));
  EXPECT_EQ(Top(), WindowId::Empty);
}

using StoreOnTheMapTest = HubTest;

TEST_F(StoreOnTheMapTest, TraderGreetsOnlyKnownPlayers) {
  Preferences::All().SetInt("PaymentsInAppShowed", 1);
  EnterMap();
  // The order matters: activating the character's missions is not undone, so the round with an
  // unknown trader has to come first.
  for (bool isMet : {false, true}) {
    if (isMet) Card().missions.ActivateCharacterMissions("Vellumor", "HennorakBastrel");
    Press("Gems");
    StepUntil([] { return Top() == WindowId::ShopPopup && Manager().IsReady(); });
    EXPECT_EQ(Shows(Localization::Get("shop_greeting")), isMet);
    EXPECT_EQ(Shows(Localization::Get("shop_greeting_guide")), !isMet);
    PressEscape();
  }
}

TEST_F(StoreOnTheMapTest, NewPowerUpLeadsToNextLevel) {
  Finish("Drennos", 4);
  EnterMap();
  std::string wanted;
  // Declared after the string that its handler writes to, so it is destroyed first.
  Owner listener;
  PowerUpUnlockedWindowLogic::OnNextLevelWanted.Subscribe(&listener, [&](auto& name) { wanted = name; });

  Open(WindowId::PowerUpUnlockedPopup, WindowViewConfiguration::With(PowerUpUnlockedInfo{"PU_SAW"}));
  // Four levels are finished, so the popup names level 5, and "Try it" opens the info of that same
  // level rather than starting it.
  EXPECT_TRUE(Shows("Try it out in level 5."));
  Press("Try it");
  Settle();
  ASSERT_EQ(Top(), WindowId::LevelInfoPopup);
  EXPECT_TRUE(Shows("Level 5"));
  Press("Close");
  ExpectFreeMap();

  // PlayLevel leaves the map directly.
  Open(WindowId::PowerUpUnlockedPopup, WindowViewConfiguration::With(PowerUpUnlockedInfo{"PU_SAW"}));
  // Here the window is skipped and the event must carry the name of the map, which tells the
  // receiver where the next level is.
  Manager().TopWindow()->GetWindowLogic<PowerUpUnlockedWindowLogic>()->PlayLevel();
  EXPECT_EQ(wanted, "Drennos");
}

}  // namespace
}  // namespace qv
