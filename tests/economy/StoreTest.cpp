/*
 * Checks what the player owns and pays: balances, lives, power-ups, moves, keys and gate prices,
 * along with the item and level data. Tests act through Shop, Items, Health or Currencies and then
 * read back the same objects, the file on disk or the state after a restart. Prices and gates are
 * changed by replacing the active configuration or level index. The last test runs random actions
 * on the game and on a Ledger side by side and compares the two after each action.
 */
#include "core/texts/Localization.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "economy/EconomyTest.h"
#include "economy/store/SoftLoseController.h"

namespace qv {
namespace {

using StoreTest = EconomyTest;
using enum VirtualItemIds;

TEST_F(StoreTest, GrantsInitialItemsButNoPowerUpTwice) {
  const auto expectStart = [](int discs) {
    EXPECT_EQ(Currencies().SoftCoins(), discs);
    EXPECT_EQ(Health().GetLivesLeft(), 5);
    EXPECT_EQ(Card().user.GetAge(), 99);
    EXPECT_FALSE(Card().progression.IsLockedProgression("Drennos", SaveGame::MAIN_TRACK));
    EXPECT_TRUE(Card().progression.IsLockedProgression("Vellumor", SaveGame::MAIN_TRACK));
  };
  RestartAfter(1s);
  expectStart(500);
  EXPECT_EQ(Items().GetPowerUpUsesLeft("Blaster"), 3);

  Health().ConsumeLife();
  Items().SetPowerUp("Blaster", 7);
  Card().user.SetAge(30);
  // The reset puts lives and age back and adds the starting 500 discs to the 500 already there.
  // Power-ups are kept without a new gift, so Blaster stays at 7 and does not become 10.
  ASSERT_TRUE(Card().ResetComponent(Card().GetSerializedString()));
  expectStart(1000);
  EXPECT_EQ(Items().GetPowerUpUsesLeft("Blaster"), 7);
}

TEST_F(StoreTest, SavesBalanceBeforeAnnouncingIt) {
  const int& saves = Count(Card().OnSaved);
  const int& softChanges = Count(CurrencyController::OnSoftCoinsValueChanged);
  std::vector<int> seenOnDisk;
  // The listener reads the file, so it would see the old balance if the event came before the
  // save.
  CurrencyController::OnHardCoinsValueChanged.Subscribe(
      &listener, [&] { seenOnDisk.push_back(OnDisk()["currencies"]["hardCoins"]); });
  EXPECT_TRUE(Currencies().SetHardCoins(5));
  // Each call must be refused: setting zero, adding a negative amount and paying 6 out of 5. Since
  // || stops at the first true, all three run only if none succeeds. The two saves expected below
  // show that refusals write nothing.
  EXPECT_FALSE(Currencies().SetHardCoins(0) || Currencies().IncrementHardCoins(-3) ||
               Currencies().DecrementHardCoins(6));
  EXPECT_TRUE(Currencies().DecrementHardCoins(5));
  EXPECT_EQ(seenOnDisk, (std::vector{5, 0}));
  EXPECT_EQ(saves, 2);
  EXPECT_EQ(softChanges, 0);
}

TEST_F(StoreTest, PowerUpIsFreeOnlyUntilNextScene) {
  // Asking about a power-up that the inventory does not know throws. Free use makes it known, so
  // after the scene change the answer is a plain false.
  EXPECT_THROW(Items().CanUsePowerUp("Saw"), std::invalid_argument);
  Items().ActivatePowerUpInfiniteMode("Saw");
  EXPECT_TRUE(Items().CanUsePowerUp("Saw"));
  world.buildScene = [](Scene&) { return true; };
  world.LoadScene("Elsewhere");
  Step();
  EXPECT_FALSE(Items().CanUsePowerUp("Saw"));
}

TEST_F(StoreTest, GrantsMovesToCurrentLevelOrInventory) {
  Shop().AddVirtualProduct(MOVES, 5);
  int inLevel = 0;
  // Subscribing plays the part of a running level: from here on moves go to the listener, and
  // ExtraMoves stays at 5.
  VirtualPaymentsManager::OnMovesGranted.Subscribe(&listener, [&](int moves) { inLevel += moves; });
  Shop().AddVirtualProduct(MOVES, 3);
  EXPECT_EQ(inLevel, 3);
  EXPECT_EQ(Items().GetConsumibleQuantiy("ExtraMoves"), 5);
}

TEST_F(StoreTest, ConversionRoundsCostUpAndRequiresFactor) {
  const auto setFactor = [](const char* factor) {
    DataConf::active = *DataConf::Read(
        std::string(R"({"storeData": {"commonConfig": {"softToHardCurrencyConversionFactor": )") + factor +
            "}}}",
        "test");
  };
  setFactor("0.1");
  // 15 * 0.1 = 1.5 is rounded up to 2. The other way 2 / 0.1 = 20, and a result too large for int
  // stops at INT_MAX.
  EXPECT_EQ(Shop().ConvertSoftCoinToHardCoin(15), 2);
  EXPECT_EQ(Shop().ConvertSoftCoinToHardCoin(0), 0);
  EXPECT_EQ(Shop().ConvertHardCoinToSoftCoin(2), 20);
  EXPECT_EQ(Shop().ConvertHardCoinToSoftCoin(INT_MAX), INT_MAX);
  for (const char* unset : {"-1", "0"}) {
    setFactor(unset);
    EXPECT_FALSE(Shop().ConvertSoftCoinToHardCoin(15));
    EXPECT_FALSE(Shop().ConvertHardCoinToSoftCoin(15));
  }
}

TEST_F(StoreTest, GateUsesLevelPriceAndOpensWithKey) {
  Json index = GameLevels::Active();
  // Place 2 counts from 0 and is level 3 for GetSoftGateCost, which counts from 1.
  index["chapter"]["Drennos"]["coreMemories"][2].update({{"quantityKey", 40}, {"costByKey", 3}});
  GameLevels::Replace(index);
  EXPECT_EQ(Shop().GetSoftGateCost("Drennos", 3), 40);
  EXPECT_EQ(Shop().GetSoftGateCost("Drennos", 999), -1);
  EXPECT_EQ(Shop().GetLeftAmount(KEYS), -1);

  // The shop learns the current gate through this callback; without it the number of keys left is
  // -1.
  Shop().nextGateOfMap = [] { return VirtualPaymentsManager::Gate{"Drennos", 3}; };
  EXPECT_EQ(Shop().GetLeftAmount(KEYS), LevelDataController::GetTotalKeysCount(index, "Drennos", 2));
  EXPECT_EQ(Shop().GetVariableCost(KEYS), 3);
  EXPECT_EQ(Shop().GetVariableCost(MOVES), -1);
  Card().progression.StartTimeForAGate("Drennos", SaveGame::MAIN_TRACK, 2);
  Shop().AddVirtualProduct(KEYS, 1);
  RestartAfter(1s);
  EXPECT_EQ(Items().GetKeys("Drennos"), 1);
  EXPECT_FALSE(Card().progression.HasGates("Drennos", SaveGame::MAIN_TRACK));
}

TEST_F(StoreTest, KeysMatchPassedGatesAfterIndexUpdates) {
  const auto publish = [](const std::set<int>& gates) {
    Json index = GameLevels::Active();
    Json& levels = index["chapter"]["Drennos"]["coreMemories"];
    // Sets the flag on every level, so gates of an earlier call disappear. Numbers in the set
    // count from 1, places from 0.
    for (std::size_t place = 0; place < levels.size(); ++place)
      levels[place]["isBlocked"] = gates.contains(static_cast<int>(place) + 1);
    GameLevels::Replace(index);
  };
  const auto win = [](int levels) {
    for (int level = 0; level < levels; ++level)
      Card().progression.AddOrUpdateProgression("Drennos", SaveGame::MAIN_TRACK, level, 1, 0);
  };
  publish({12, 24});
  // Levels 1 to 11 are won, just short of gate 12, so no key counts until that gate is paid.
  win(11);
  EXPECT_EQ(Items().GetKeys("Drennos"), 0);
  Shop().AddSoftGate("Drennos", 12);
  EXPECT_EQ(Items().GetKeys("Drennos"), 1);
  publish({6, 12, 24});
  EXPECT_EQ(Items().GetKeys("Drennos"), 2) << "a paid gate must count before its level is won";

  win(14);
  // Levels 1 to 14 are won now, so gates 3, 6 and 12 count where they exist and gate 15 does not.
  // With 24 as the only gate the count still stays at 1. The first pair fixes the element type,
  // which lets the others be plain braces.
  for (const auto& [gates, keys] : {std::pair(std::set{12, 24}, 1),
                                    {{6, 12, 24}, 2},
                                    {{3, 6, 12, 24}, 3},
                                    {{6, 12, 15, 24}, 2},
                                    {{24}, 1}}) {
    publish(gates);
    EXPECT_EQ(Items().GetKeys("Drennos"), keys) << testing::PrintToString(gates);
  }
  publish({6, 12, 24});
  Shop().AddSoftGate("Drennos", 24);
  EXPECT_EQ(Items().GetKeys("Drennos"), 3);
}

TEST_F(StoreTest, RepeatsLastOfferOfMoreMoves) {
  // Once the last offer is reached, it is given again.
  for (const char* id : {"SoftLose1", "SoftLose2", "SoftLose2"})
    EXPECT_EQ(SoftLoseController::Instance()->GetNextPopUpId(), id);
}

// ---- The game's own prices ----

TEST_F(StoreTest, EveryProductExistsAndHasName) {
  const StoreDeviceConfig& store = DataConf::active.store.DeviceConfig();
  // Walks the ids as numbers, which needs them to have no gaps; an id added after GATE would go
  // unchecked.
  for (int id = 0; id <= static_cast<int>(GATE); ++id) {
    const VirtualItemConfig* item =
        Shop().GetVirtualItemConfigByVirtualItemId(static_cast<VirtualItemIds>(id));
    ASSERT_TRUE(item) << id;
    EXPECT_NE(DataConf::active.settings.GetSpriteNameFromKey(item->uiSpriteName), "");
    for (const std::string& key : {item->itemNameLocalizationKey, item->itemNamePluralLocalizationKey})
      EXPECT_NE(Localization::Get(key), key);
  }
  for (const std::string& name : Items().GetAllPowerUpsNames()) {
    EXPECT_TRUE(Shop().GetVirtualItemConfigById(name)) << name;
    EXPECT_TRUE(store.GetVirtualPaymentPopUpConfig(name)) << name;
    EXPECT_GT(Items().GetHardCoinsValueForAnItem(name), 0) << name;
  }
}

TEST_F(StoreTest, EveryLevelRewardChangesSave) {
  const Hold unwritten = PlayerSave::BeginTransaction(&listener);
  for (const std::string& chapter : DataConf::active.progression.GetChapters()) {
    if (DataConf::active.progression.GetChapterInfo(chapter)->isComingSoon) continue;
    for (int place = 0; place < LevelDataController::GetCoreLevelsCount(GameLevels::Active(), chapter);
         ++place) {
      const auto level = LevelDataController::GetMinimumInfoCoreMemory(GameLevels::Active(), chapter, place);
      for (const auto& tier : {level->tier1, level->tier2})
        for (const Reward& reward : tier) {
          const std::string before = Card().GetSerializedString();
          Rewards().GiveReward(reward);
          // A reward that the game does not recognise would leave the save as it was. Rewards of
          // quantity 0 are excused, since they have nothing to change.
          EXPECT_TRUE(reward.quantity == 0 || Card().GetSerializedString() != before)
              << reward.name << " of " << chapter << " " << place + 1;
        }
    }
  }
  EXPECT_TRUE(Items().ExistsPowerUp("MoreMoves"));
}

TEST_F(StoreTest, FindsItemsByTypeAndRobot) {
  EXPECT_THAT(Shop().database->GetVirtualItemsIdsByType(VirtualItemTypes::LIFE),
              testing::ElementsAre("LIFES"));
  EXPECT_EQ(Shop().GetVirtualItemConfigByVirtualItemId(MOVES)->type, VirtualItemTypes::MOVES);
  EXPECT_EQ(Shop().GetVirtualItemConfigById("J6W3")->GetExtraValue(VirtualPaymentsManager::PARAM_BRIVO),
            "J6W3");
  EXPECT_FALSE(Shop().GetVirtualItemConfigById("Saw")->GetExtraValue(VirtualPaymentsManager::PARAM_BRIVO));
}

TEST_F(StoreTest, EveryGateCanBeOpenedByWaiting) {
  for (const auto& [name, chapter] : LevelDataController::GetChapterList(GameLevels::Active()))
    for (const Level& level : chapter.coreMemories)
      EXPECT_TRUE(!level.isBlocked || level.canBuyWithHardCoins) << name << " " << level.index + 1;
}

// ---- Random actions ----

// A simple model of the economy, which predicts the expected balances. It counts in whole seconds and adds
// one life at a time.
struct Ledger {
  // The starting values match a new save. The type is wider than int so that a sum can pass
  // INT_MAX before Add cuts it back.
  long long gems = 0, discs = 500, saws = 0, inboxGems = 0;
  long long lives = 5, waited = 0, unlimited = 0;

  static void Add(long long& balance, long long amount) {
    balance = std::min<long long>(balance + std::max(amount, 0LL), INT_MAX);
  }
  // A price below 1 succeeds and takes nothing. Otherwise the balance must cover it: 500 pays 200
  // and keeps 300, while INT_MAX fails and leaves 500.
  static bool Pay(long long& balance, int price) {
    return price < 1 || (price <= balance && (balance -= price, true));
  }
  void Wait(int seconds) {
    unlimited = std::max(unlimited - seconds, 0LL);
    // A life returns for each 1800 seconds and the remainder is kept: 3 lives with 1000 seconds
    // waited and 1000 more become 4 lives and 200 seconds. With all 5 lives the waiting starts
    // again from 0.
    for (waited += seconds; waited >= 1800 && lives < 5; waited -= 1800) ++lives;
    if (lives == 5) waited = 0;
  }
};

TEST_F(StoreTest, RandomActionsNeitherCreateNorLoseItems) {
  ExpectError("ERROR Purchase");
  Random random(SEED);
  Ledger ledger;
  Hold unwritten = PlayerSave::BeginTransaction(&listener);  // only write saves before a restart
  for (int action = 0; action < 4000; ++action) {
    constexpr int ODD[] = {0, -7, INT_MIN, INT_MAX};
    const int amount = random.Range(0, 10) == 0 ? ODD[random.Range(0, 4)] : random.Range(1, 200);
    switch (random.Range(0, 10)) {
      case 0:
        Shop().GiftSoftCoins(amount), Ledger::Add(ledger.discs, amount);
        break;
      case 1:
        ASSERT_EQ(Shop().ConsumeSoftCoin(amount), Ledger::Pay(ledger.discs, amount));
        break;
      case 2:
        // One Saw comes with each full 9 Gems, so 100 Gems give 11. A price below 1 goes through,
        // but its amount / 9 is zero or negative and must add nothing.
        if (Shop().ConsumeHardCoin(amount)) Shop().AddVirtualProduct(PU_SAW, amount / 9);
        if (Ledger::Pay(ledger.gems, amount)) Ledger::Add(ledger.saws, amount / 9);
        break;
      case 3:
        if (amount < 1) break;
        Rewards().SendRewardToInbox({"Gems", amount, "Currency"}, "Drennos");
        Ledger::Add(ledger.inboxGems, amount);
        break;
      case 4:
        Rewards().CheckRewardsQuietly(), Ledger::Add(ledger.gems, std::exchange(ledger.inboxGems, 0));
        break;
      case 5:
      case 6:
        // While lives are unlimited, the short circuit skips Pay and the model loses no life.
        ASSERT_EQ(Health().ConsumeLife(), ledger.unlimited > 0 || Ledger::Pay(ledger.lives, 1));
        break;
      case 7:
        // Purchases of unlimited time add up, 20 minutes each. The values in ODD leave remainders
        // of 0, -7 and 7, so neither branch runs for them.
        if (amount % 8 == 1) Shop().AddVirtualProduct(INFINITE_LIFES, 20), ledger.unlimited += 20 * 60;
        if (amount % 8 == 2) {
          Shop().AddVirtualProduct(LIFES, 2);
          ledger.lives = std::min(ledger.lives + 2, 5LL);
          // Bought lives also restart the wait for the next one.
          ledger.waited = 0;
        }
        break;
      default:
        const int seconds = random.Range(0, 1500);
        Pass(std::chrono::seconds(seconds)), ledger.Wait(seconds);
    }
    if (action % 400 == 399) {
      // Everything held back so far must reach the disk before the restart. No time passes in it,
      // so the ledger needs no Wait.
      PlayerSave::Save();
      unwritten.Release();
      RestartAfter(0s);
      unwritten = PlayerSave::BeginTransaction(&listener);
    }
    ASSERT_EQ(std::tuple(Currencies().HardCoins(), Currencies().SoftCoins(), Health().GetLivesLeft(),
                         Health().IsInfiniteLivesActive()),
              std::tuple(ledger.gems, ledger.discs, ledger.lives, ledger.unlimited > 0))
        << "action " << action;
    // The inventory does not know Saw until one is bought, so its uses are read only when it
    // exists.
    ASSERT_EQ(Items().ExistsPowerUp("Saw") ? Items().GetPowerUpUsesLeft("Saw") : 0, ledger.saws);
  }
}

}  // namespace
}  // namespace qv
