/*
 * Checks the areas of a save one by one: user, health, currencies, items, inbox, progression,
 * missions, analytics and tutorials. Each test changes an area through the loaded card and reads
 * the result back through the same area or from the data in memory. Time stands still unless a
 * test moves it with Pass(), so times can be compared exactly. The last test builds areas of the
 * older layout directly on a slot of its own, and they change that slot in place.
 */
#include "save/SaveTest.h"
#include "save/older_layout/OlderAreas.h"

namespace qv {
namespace {

using AreasTest = SaveTest;

TEST_F(AreasTest, UnknownCurrentMapFallsBackToFirstChapter) {
  // A known chapter is returned as stored; the empty and the unknown name are both read as the
  // first chapter.
  for (const auto& [stored, read] :
       {std::pair{"Vellumor", "Vellumor"}, {"", "Drennos"}, {"../../etc", "Drennos"}}) {
    card.user.SetCurrentMap(stored);
    EXPECT_EQ(card.user.GetCurrentMap(), read);
  }
}

TEST_F(AreasTest, RunningRefillIsLimitedByMissingLives) {
  const UtcTime now = SaveGame::Now();
  card.health.SetLives(3);
  card.health.SetTimeToRefill(now + 9h);
  EXPECT_EQ(card.health.TimeToRefill(), now + 9h) << "the limit must only apply to a running refill";
  card.health.SetTimeToRefill(now + 2h);
  // Each missing life allows 30 minutes. With 3 of 5 lives, two are missing, so a refill in 2
  // hours is cut to 1 hour. With all 5 lives nothing is left to wait for, and the time becomes
  // now.
  EXPECT_EQ(card.health.TimeToRefill(), now + 1h);
  card.health.SetLives(5);
  card.health.SetTimeToRefill(now + 2h);
  EXPECT_EQ(card.health.TimeToRefill(), now);
}

TEST_F(AreasTest, QuantitiesAddUpWithoutOverflow) {
  card.currency.AddSoftCoins(INT_MAX);
  // The sum stays at the largest int instead of wrapping around to a negative number.
  card.currency.AddSoftCoins(5);
  EXPECT_EQ(card.currency.GetSoftCoins(), INT_MAX);

  auto& powerUps = card.items.powerUps;
  // A power-up has to be added before it can be incremented. Adding returns true only the first
  // time and keeps the quantity of one that exists.
  EXPECT_THROW(powerUps.IncrementPowerUp("Saw", 1), std::invalid_argument);
  EXPECT_TRUE(powerUps.AddPowerUp("Saw"));
  powerUps.DecrementPowerUp("Saw", 2);
  EXPECT_FALSE(powerUps.AddPowerUp("Saw"));
  // Power-ups may go below zero, unlike the consumables below, which stop at 0.
  EXPECT_EQ(powerUps.GetPowerUp("Saw").quantity, -2);

  card.items.AddConsumible("ExtraMoves", 2);
  card.items.AddConsumible("ExtraMoves", 3);
  EXPECT_EQ(card.items.GetConsumibleQuantity("ExtraMoves"), 5);
  card.items.RemoveConsumible("ExtraMoves", 10);
  EXPECT_EQ(card.items.GetConsumibleQuantity("ExtraMoves"), 0);

  card.inbox.AddReward("Drennos", {"Gems", 50, "Currency", ""});
  card.inbox.AddReward("Drennos", {"Gems", 100, "Currency", ""});
  EXPECT_THAT(*card.inbox.GetRewardsFromLocation("Drennos"),
              testing::ElementsAre(testing::Field(&Reward::quantity, 150)));
  card.inbox.RemoveReward("Drennos", "Gems");
  EXPECT_FALSE(card.inbox.ExistReward("Drennos", "Gems"));
  // The place remains known even when its last reward is taken.
  EXPECT_TRUE(card.inbox.ExistLocation("Drennos"));
}

TEST_F(AreasTest, ResultsHaveNoGapsAndDetermineNextLevel) {
  auto& progression = card.progression;
  // A track that is not in the save counts as locked.
  EXPECT_TRUE(progression.IsLockedProgression("Vellumor", MAIN_TRACK));
  // Results are stored by position, so level 1 is refused while level 0 has no result, and so is a
  // negative level.
  EXPECT_FALSE(progression.AddOrUpdateProgression("Drennos", MAIN_TRACK, 1, 2, 10));
  EXPECT_FALSE(progression.AddOrUpdateProgression("Drennos", MAIN_TRACK, -1, 2, 10));
  for (int level = 0; level < 4; ++level) {
    EXPECT_EQ(progression.GetNextLevelFromChapter("Drennos").index, level);
    EXPECT_EQ(progression.GetNextLevelFromChapter("Drennos").isHeroic, level == 2);
    EXPECT_TRUE(progression.AddOrUpdateProgression("Drennos", MAIN_TRACK, level, 2, 10));
  }
  // After the fourth result the next level stays at 3 and does not go on to 4.
  EXPECT_EQ(progression.GetNextLevelFromChapter("Drennos").index, 3);
  // The second argument is returned if no finished level has fewer than two stars.
  EXPECT_EQ(progression.GetFirstExpertLevel("Drennos", 9), 9);
  // A worse result replaces a better one. Level 1 now has one star, so the sum up to it is 2 + 1 =
  // 3 and the sum of all four levels is 2 + 1 + 2 + 2 = 7.
  progression.AddOrUpdateProgression("Drennos", MAIN_TRACK, 1, 1, 5);
  EXPECT_EQ(progression.GetFirstExpertLevel("Drennos", 9), 1);
  EXPECT_EQ(progression.GetStarsAchievedUntilLevel("Drennos", MAIN_TRACK, 1), 3);
  EXPECT_EQ(progression.GetStarsAchievedUntilFarthestLevel("Drennos", MAIN_TRACK), 7);
  EXPECT_EQ(progression.GetProgressionNames(), (std::vector<std::string>{"Vellumor", "Drennos"}));
}

TEST_F(AreasTest, GateUsesUnlockTimeOfItsLevel) {
  auto& progression = card.progression;
  progression.AddProgression("Drennos", MAIN_TRACK);
  // Empty text means that no wait has begun at this gate.
  EXPECT_EQ(progression.PrintTimeSkip("Drennos", MAIN_TRACK, 2), "");
  EXPECT_EQ(progression.StartTimeForAGate("Drennos", MAIN_TRACK, 2), SaveGame::Now() + 65min);
  Pass(175s);
  EXPECT_EQ(progression.PrintTimeSkip("Drennos", MAIN_TRACK, 2), "02m 05s");
  Pass(2h);
  // The wait of 65 minutes is long over, and the text stops at zero.
  EXPECT_EQ(progression.PrintTimeSkip("Drennos", MAIN_TRACK, 2), "00m 00s");
  progression.RemoveGate("Drennos", MAIN_TRACK, 2);
  EXPECT_FALSE(progression.HasGates("Drennos", MAIN_TRACK));

  // The device's clock was thirty years ahead when the wait began.
  Pass(24h * 365 * 30);
  progression.StartTimeForAGate("Drennos", MAIN_TRACK, 2);
  Pass(-24h * 365 * 30);
  // The stored end lies about thirty years ahead, so it is cut to the full wait of 65 minutes from
  // now. The new end is kept: 20 minutes later 45 are left, where cutting it afresh at every call
  // would give 65 again.
  EXPECT_EQ(progression.ExistTimeForAGate("Drennos", MAIN_TRACK, 2), SaveGame::Now() + 65min);
  Pass(20min);
  EXPECT_EQ(progression.ExistTimeForAGate("Drennos", MAIN_TRACK, 2), SaveGame::Now() + 45min);

  EXPECT_EQ(progression.GetIndexGateFromOrder({"1a", "3b", "3c"}, 1), 1);
  // An order beyond the gates gives -1.
  EXPECT_EQ(progression.GetIndexGateFromOrder({"1a", "3b"}, 3), -1);
  EXPECT_EQ(progression.GetLastIndexGate({"1a", "3b", "3c"}), 1);
}

TEST_F(AreasTest, MissionsIgnoreCaseAndCountOnlyTheirTiles) {
  auto& missions = card.missions;
  missions.SaveFinishedMissionLevel("Drennos", "Brozzel", 100);
  missions.SaveFinishedMissionLevel("drennos", "BROZZEL", 150);
  // Both spellings count for the same character: 100 + 150 = 250.
  EXPECT_EQ(missions.GetCharacterCurrentAchievedXP("Drennos", "Brozzel"), 250);
  missions.ActivateCharacterMissions("Drennos", "Brozzel");
  EXPECT_TRUE(missions.IsActiveCharacterMissions("Drennos", "brozzel"));
  // Only the character's name ignores case here; the chapter must be spelled as it was when
  // activated.
  EXPECT_FALSE(missions.IsActiveCharacterMissions("drennos", "Brozzel"));

  missions.GetOrCreateCharacterMissionAnimationProgress("m");
  // Asking for the progress of a mission does not make it count as existing; that takes a saved
  // value.
  EXPECT_FALSE(missions.ExistCharacterMissionAnimationProgress("m"));
  missions.SaveAnimatedButtonMissionId("m", 0.5f);
  EXPECT_FALSE(missions.IsMissionButtonCompletlyAnimated("m"));
  missions.SaveAnimatedButtonMissionId("m", 1);
  EXPECT_TRUE(missions.IsMissionButtonCompletlyAnimated("m"));

  missions.AddTilesCollectedToMission("m", {{17, 2, 4}});
  // Colour 0 counts for the mission as well, so 4 + 3 = 7. The other colour and the other tile
  // type are ignored. The previous count keeps the 4 from before this call, and the id keeps its
  // first spelling.
  missions.AddTilesCollectedToMission("M", {{17, 0, 3}, {17, 5, 100}, {9, 2, 100}});
  EXPECT_EQ(InMemory()["missions"]["missionsTilesCollected"].dump(),
            R"([{"missionId":"m","previousTilesCollected":[{"tileType":17,"color":2,"count":4}],)"
            R"("tilesCollected":[{"tileType":17,"color":2,"count":7}]}])");
}

TEST_F(AreasTest, AnalyticsKeepOneEntryPerLevel) {
  card.analytics.SetLevelWinTier("Drennos", MAIN_TRACK, 7, 1);
  // The second tier replaces the first under the same key.
  card.analytics.SetLevelWinTier("Drennos", MAIN_TRACK, 7, 2);
  card.analytics.SetExecutedStepTiming("Drennos", MAIN_TRACK, 12, 0);
  // The tier of winning a level is stored apart from the tier of playing it, which is still 0.
  EXPECT_EQ(card.analytics.GetLevelPlayingTier("Drennos", MAIN_TRACK, 7), 0);
  EXPECT_EQ(InMemory()["analytics"]["levelWinTierSlots"].dump(),
            R"([{"levelTierKey":"Drennos_coreMemories_level_7","difficulty":2}])");
  EXPECT_EQ(InMemory()["analytics"]["levelsStepTiming"][0], "Drennos_coreMemories_level_12_tier_0");
}

TEST_F(AreasTest, RemovalKeepsOtherEntries) {
  Reward discs;
  discs.name = "MemoryDiscs";
  discs.quantity = 50;
  // The second reward for Vellumor is added to the first, which gives 100.
  for (const char* location : {"Drennos", "Vellumor", "Vellumor"}) card.inbox.AddReward(location, discs);
  card.inbox.RemoveLocation("Drennos");
  EXPECT_THAT(card.inbox.GetAllLocations(), testing::ElementsAre("Vellumor"));
  EXPECT_EQ(card.inbox.GetRewardsSlotFromLocation("Vellumor")->at(0).quantity, 100);

  card.tutorials.SetExecutedTutorialItem("swap");
  for (const char* group : {"swap", "gates", "swap"}) card.tutorials.SetExecutedTutorialGroup(group);
  // Removes the group completely although it was set twice. The item of the same name is kept in
  // another list and stays.
  card.tutorials.RemoveExecutedTutorialGroup("swap");
  EXPECT_THAT(card.tutorials.ExecutedTutorialGroups(), testing::ElementsAre("gates"));
  EXPECT_TRUE(card.tutorials.IsExecutedTutorialItem("swap"));
}

TEST_F(AreasTest, OlderAreasKeepTheirOwnRules) {
  namespace Older = SaveGame::Areas::None;
  // The older areas work on this slot, so it has to outlive them.
  QVSlot_None slot;
  slot.items.powerUps = {{"Saw", 1}};
  slot.items.heroicMemoryKeys = {{"Drennos", 2}};
  slot.items.heroicMemoryKeysPurchases.push_back({"Drennos", {{7, std::vector{true, false, true}}}});
  Older::Items items(slot.items);
  EXPECT_TRUE(items.powerUps.ExistPowerUp("Saw"));

  Older::HeroicMemoryKeys& keys = items.heroicMemoryKeys;
  // Keys can only be added for a chapter that already has an entry: 2 + 3 = 5 for Drennos, refused
  // for Vellumor.
  EXPECT_TRUE(keys.AddKey("Drennos", 3));
  EXPECT_FALSE(keys.AddKey("Vellumor", 3));
  EXPECT_EQ(keys.GetKeyCurrentQuantity("Drennos"), 5);
  EXPECT_TRUE(keys.WasLevelPurchased("Drennos", 7) && !keys.WasLevelPurchased("Drennos", 8));
  EXPECT_THAT(keys.GetStartingStarsKeyPurchased("Drennos", 7), testing::ElementsAre(true, false, true));
  // A chapter without purchases still yields three values, so callers can read one for each star.
  EXPECT_THAT(keys.GetStartingStarsKeyPurchased("Vellumor", 7), testing::ElementsAre(false, false, false));

  // The two layouts disagree on purpose: a missing track is open in the older one and locked in
  // the current one.
  EXPECT_FALSE(Older::Progression(slot.progression, card.levelIndex).IsLockedProgression("Moon", MAIN_TRACK));
  EXPECT_TRUE(card.progression.IsLockedProgression("Moon", MAIN_TRACK));

  slot.health.timeToRefill = SaveGame::Now() + 1h;
  Older::Health(slot.health).UpdateWithRealTime();
  // One day in the past is also what a new save holds, as the text in
  // FirstSaveWritesExpectedFormat shows.
  EXPECT_EQ(slot.health.timeToRefill, SaveGame::Now() - 24h);
}

}  // namespace
}  // namespace qv
