/*
 * Maps the save's records to JSON keys, once for both directions. A Fields overload hands keys and
 * members to the reader or writer, which in turn calls the overload for a member that is itself a
 * record, so the overloads never call each other. A tolerance covers only the value it is given
 * for: inside a tolerated record or list, a Required key missing from an object still makes the
 * save unreadable. The concepts at the end tell the reader and writer how to handle optional
 * values, lists and maps.
 */
#pragma once

#include "save/areas/Area.h"

namespace qv::SaveGame {

// Defines which invalid values are accepted for a field, and read as an empty value. Any other invalid value
// makes the whole save unreadable.
enum class Tolerate { NOTHING, NULL_ONLY, ALL_BUT_NULL, ANYTHING };

// The file format of the save. For each record, a function lists the keys in the order in which they are
// written. RecordReader and RecordWriter both use these functions. Existing save files depend on every line.
//
//   Required      must exist and have the right type
//   Optional      may be missing
//   Defaulted     uses the default if it is missing or has the wrong type
//   WrittenOnly   is never read
struct SaveLayout {
  using enum Tolerate;

  // A new key should be Optional or Defaulted here and in the records below, since existing saves
  // lack it and Required would reject them. Reading leaves the members listed as WrittenOnly
  // unchanged.
  static void Fields(auto& is, QVSlot& slot) {
    is.WrittenOnly("version", slot.version);
    is.WrittenOnly("deviceId", slot.deviceId);
    is.WrittenOnly("saveGameCloudId", slot.saveGameCloudId);
    is.WrittenOnly("date", slot.date);
    is.Required("user", slot.user, ANYTHING);
    is.Required("health", slot.health);
    is.Required("currencies", slot.currencies, ANYTHING);
    is.Required("progression", slot.progression);
    is.WrittenOnly("purchases", slot.purchases);
    // A save without items is accepted, but a value of the wrong type is not. The store below
    // tolerates both.
    is.Optional("items", slot.items);
    is.Required("inbox", slot.inbox, ALL_BUT_NULL);
    is.Required("analytics", slot.analytics);
    is.Required("tutorials", slot.tutorials, ANYTHING);
    is.Optional("store", slot.store, ANYTHING);
    is.Required("missions", slot.missions, ANYTHING);
  }

  // Each field fails on its own: a text in place of the age gives 1, and the other fields keep
  // their saved values.
  static void Fields(auto& is, Slots::UserSlot& user) {
    is.Defaulted("age", user.age, 1);
    is.Defaulted("currentMap", user.currentMap, FIRST_PLANET);
    is.Defaulted("isAdult", user.isAdult, false);
    is.Defaulted("timesBoot", user.timesBoot, 0);
    is.Defaulted("totalWins", user.totalWins, 0);
  }

  // There are no fallbacks here. Without lives, for example, reading stops with: save.health is
  // missing "lives".
  static void Fields(auto& is, Slots::HealthSlot& health) {
    is.Required("lives", health.lives);
    is.Required("timeToRefill", health.timeToRefill);
    is.Required("timeToEndOfInfiniteLives", health.timeToEndOfInfiniteLives);
  }

  // Damaged currencies never block the save. If the whole record is a text, both amounts become 0
  // and each one is logged.
  static void Fields(auto& is, Slots::CurrencySlot& currencies) {
    is.Defaulted("softCoins", currencies.softCoins, 0);
    is.Defaulted("hardCoins", currencies.hardCoins, 0);
  }

  // ---- Progress ----

  static void Fields(auto& is, Slots::ProgressionSlot& progression) {
    // The name has to come first, because the next line decides by it whether to go on.
    is.Defaulted("name", progression.name, "");
    // The reader drops a progression without a name from its list. Returning before the levels
    // matters: {"isLocked": false} is skipped, while going on would throw because the levels are
    // missing. For the writer SkipIf is always false, so a progression without a name is still
    // written in full.
    if (is.SkipIf(progression.name.empty())) return;
    is.Defaulted("isLocked", progression.isLocked, true);
    // One wrong element costs the whole list: [{"stars": 3}, 7] is read as no levels, not as one.
    is.Required("levels", progression.levels, ALL_BUT_NULL);
    is.Optional("gatesWithSkip", progression.gatesWithSkip, ALL_BUT_NULL);
  }

  // A level with unusable values stays in the list with zeros, so the levels after it keep their
  // positions.
  static void Fields(auto& is, Slots::LevelSlot& level) {
    is.Defaulted("stars", level.stars, 0);
    is.Defaulted("score", level.score, 0);
  }

  static void Fields(auto& is, Slots::GateWithSkipSlot& gate) {
    is.Defaulted("levelIndex", gate.levelIndex, 0);
    // A missing or unreadable time becomes the moment of reading. Now() is also evaluated when
    // writing, but the writer ignores defaults.
    is.Defaulted("time", gate.time, Now());
  }

  // ---- Items and rewards ----

  static void Fields(auto& is, Slots::PurchaseSlot& purchase) {
    is.WrittenOnly("name", purchase.name);
    is.WrittenOnly("quantity", purchase.quantity);
  }

  // The key powerUps must exist, but its value may be anything: null gives an empty list, while {}
  // in place of the items makes the save unreadable.
  static void Fields(auto& is, Slots::ItemsSlot& items) {
    is.Required("powerUps", items.powerUps, ANYTHING);
    is.Optional("consumibles", items.consumibles, ALL_BUT_NULL);
    is.Optional("keys", items.keys);
  }

  // Both keys are strict even though the list around them tolerates anything. A list such as [5]
  // is read as empty, but an entry that lacks its quantity throws.
  static void Fields(auto& is, Slots::PowerUpsSlot& item) {
    is.Required("name", item.name);
    is.Required("quantity", item.quantity);
  }

  // Both keys are demanded only if the inbox is an object. If it is a number, for example, they
  // are not checked.
  static void Fields(auto& is, Slots::InboxSlot& inbox) {
    is.Required("location", inbox.location);
    is.Required("rewards", inbox.rewards, ALL_BUT_NULL);
  }

  // An empty object is kept as a reward of 0 MemoryDiscs. A name that is null is read as an empty
  // string and does not get the default.
  static void Fields(auto& is, Reward& reward) {
    is.Defaulted("name", reward.name, "MemoryDiscs");
    is.Defaulted("quantity", reward.quantity, 0);
    is.Defaulted("family", reward.family, "Currency");
    is.Defaulted("chapterName", reward.chapterName, FIRST_PLANET);
  }

  // Each list is read independently, so a wrong element in one empties that list and leaves the
  // other three as saved.
  static void Fields(auto& is, Slots::StoreSlot& store) {
    is.Optional("productIdsActives", store.productIdsActives, ANYTHING);
    is.Optional("bundlesProductIdsPurchased", store.bundlesProductIdsPurchased, ANYTHING);
    is.Optional("showedPromotionsInfo", store.showedPromotionsInfo, ANYTHING);
    is.Optional("grantedOrderIds", store.grantedOrderIds, ANYTHING);
  }

  static void Fields(auto& is, Slots::ShownPromotionInfo& promotion) {
    is.Defaulted("uid", promotion.uid, "");
    is.Defaulted("lastTimeShowed", promotion.lastTimeShowed, Now());
  }

  // Null in place of this record gives two empty lists, but an object without one of the keys
  // makes the save unreadable.
  static void Fields(auto& is, Slots::TutorialsSlot& tutorials) {
    is.Required("executedTutorialItems", tutorials.executedTutorialItems, ANYTHING);
    is.Required("executedTutorialGroups", tutorials.executedTutorialGroups, ANYTHING);
  }

  // ---- Analytics ----

  static void Fields(auto& is, Slots::AnalyticsSlot& analytics) {
    // The plain values are as strict as the health: one that is missing rejects the whole save,
    // not just the analytics. The lists must exist too, but may have the wrong type.
    is.Required("lastLevelPlaying", analytics.lastLevelPlaying);
    is.Required("maxLevelPlaying", analytics.maxLevelPlaying);
    is.Required("overallTierTally", analytics.overallTierTally);
    is.Required("consecutiveFailCount", analytics.consecutiveFailCount);
    is.Required("levelPlayingTierSlots", analytics.levelPlayingTierSlots, ANYTHING);
    is.Required("levelWinTierSlots", analytics.levelWinTierSlots, ANYTHING);
    is.Required("levelsStepTiming", analytics.levelsStepTiming, ANYTHING);
    is.Required("ftueFinished", analytics.ftueFinished);
    is.Required("ftueLevelButtonsTimes", analytics.ftueLevelButtonsTimes, ANYTHING);
    is.Required("ftuePlayButtonsTimes", analytics.ftuePlayButtonsTimes, ANYTHING);
    is.Required("ftueNextStep", analytics.ftueNextStep);
  }

  // The lists of tiers tolerate a wrong type, but an object in them that lacks one of these keys
  // still throws.
  static void Fields(auto& is, Slots::LevelTierSlot& tier) {
    is.Required("levelTierKey", tier.levelTierKey);
    is.Required("difficulty", tier.difficulty);
  }

  static void Fields(auto& is, Slots::ActionTimesSlot& action) {
    is.Required("actionKey", action.actionKey);
    is.Required("times", action.times);
  }

  // ---- Missions ----

  static void Fields(auto& is, Slots::MissionsSlot& missions) {
    // Null or a missing key is fine for these six, but any other wrong type throws, unlike in the
    // store.
    is.Optional("charactersMissions", missions.charactersMissions, NULL_ONLY);
    is.Optional("processedActiveMissionIds", missions.processedActiveMissionIds, NULL_ONLY);
    is.Optional("processedCompletedMissionIds", missions.processedCompletedMissionIds, NULL_ONLY);
    is.Optional("collectedMissionIds", missions.collectedMissionIds, NULL_ONLY);
    is.Optional("characterMissionsAnimationProgress", missions.characterMissionsAnimationProgress, NULL_ONLY);
    is.Optional("missionsTilesCollected", missions.missionsTilesCollected, NULL_ONLY);
  }

  // In this record and the mission records below, a missing key leaves the member at its initial
  // value. Null is accepted for the fields marked NULL_ONLY.
  static void Fields(auto& is, Slots::CharacterMissionSlot& character) {
    is.Optional("characterName", character.characterName);
    is.Optional("chapters", character.chapters, NULL_ONLY);
    is.Optional("activeChapters", character.activeChapters, NULL_ONLY);
  }

  static void Fields(auto& is, Slots::CharacterChapterMissionSlot& chapter) {
    is.Optional("chapterName", chapter.chapterName);
    is.Optional("wasUnlockedInBrivoBay", chapter.wasUnlockedInBrivoBay);
    is.Optional("levelsAchievedXP", chapter.levelsAchievedXP, NULL_ONLY);
    is.Optional("dialoguesShownId", chapter.dialoguesShownId, NULL_ONLY);
    is.Optional("wasLockedInAlbum", chapter.wasLockedInAlbum);
    is.Optional("wasUnlockedInAlbum", chapter.wasUnlockedInAlbum);
  }

  static void Fields(auto& is, Slots::CharacterMissionAnimationProgress& button) {
    is.Optional("animatedButtonMissionId", button.animatedButtonMissionId);
    is.Optional("actualPercentageProgress", button.actualPercentageProgress);
    is.Optional("hasShownInitialAppear", button.hasShownInitialAppear);
  }

  static void Fields(auto& is, Slots::MissionCollectTile& mission) {
    is.Optional("missionId", mission.missionId);
    is.Optional("previousTilesCollected", mission.previousTilesCollected);
    is.Optional("tilesCollected", mission.tilesCollected, NULL_ONLY);
  }

  static void Fields(auto& is, Slots::CollectTileSlot& tally) {
    is.Optional("tileType", tally.tileType);
    is.Optional("color", tally.color);
    // Text is not converted to a number, so "3" in quotes throws while a missing count does not.
    is.Optional("count", tally.count);
  }
};

// These concepts distinguish optional values, lists and maps from the other types of values in a record.
template <class T>
concept Nullable = requires(T value) {
  value.has_value();
};
// Strings have no emplace_back, so they do not count as lists.
template <class T>
concept List = requires(T list) {
  list.emplace_back();
};
// A map is a list of pairs and satisfies List as well, so code that distinguishes the two must
// test for Map first, as the reader and writer do.
template <class T>
concept Map = List<T> && requires(T map) {
  // This is only checked by the compiler and never run, so an empty map is no problem.
  map.front().second;
};

}  // namespace qv::SaveGame
