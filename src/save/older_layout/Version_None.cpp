/*
 * Turns the JSON of an older save into a current QVSlot. Upgrade reads the JSON into source,
 * copies the records that can be taken over as they are, and lets the Update methods derive the
 * others into target. The steps share these two members, and some of them change what they read:
 * UpdateProgression edits the older progression before copying it, and UpdateInbox adds to
 * power-ups that Upgrade has already copied.
 */
#include "save/older_layout/Version_None.h"

#include "data/config/DataConf.h"
#include "data/levels/LevelDataController.h"
#include "save/file/RecordReader.h"
#include "save/older_layout/OlderAreas.h"
#include "save/older_layout/OlderLayout.h"

namespace qv {

namespace {

const std::string SECOND_PLANET = "Vellumor";
// Compared with a count, not an index: if the farthest finished level has index 54, the count is
// 55 and the second planet opens.
constexpr int LEVELS_BEFORE_SECOND_PLANET = 55;

long long DiscsAmong(const std::vector<LevelReward>& rewards) {
  long long discs = 0;
  for (const LevelReward& reward : rewards)
    if (reward.name == "MemoryDiscs") discs += reward.quantity;
  return discs;
}

}  // namespace

QVSlot Version_None::Upgrade(const Json& save) {
  SaveGame::RecordReader<SaveGame::OlderLayout>::ReadWhole(save, source);
  target.analytics = source.analytics;
  target.store = source.store;
  target.tutorials = source.tutorials;
  // Must come before UpdateInbox, which adds its rewards to this list. A later copy would
  // overwrite them.
  target.items.powerUps = source.items.powerUps;
  UpdateUser();
  UpdateHealth();
  UpdateProgression();
  UpdateInbox();
  return target;
}

void Version_None::UpdateUser() {
  target.user = source.user;
  target.user.currentMap = CHAPTER;
}

void Version_None::UpdateHealth() {
  target.health = source.health;
  // An end time one day in the past means that no period of infinite lives is running after the
  // conversion.
  target.health.timeToEndOfInfiniteLives = SaveGame::Now() - std::chrono::days(1);
}

void Version_None::UpdateProgression() {
  using SaveGame::MAIN_TRACK;
  SaveGame::Areas::None::Progression played(source.progression, levels);
  // The index of the farthest finished level starts at 0, so adding 1 gives a count. A result of 0
  // means that no level is finished, and target then keeps its default progression and currencies.
  const int finished = played.FarthestLevelFinished(CHAPTER, MAIN_TRACK) + 1;
  if (finished == 0) return;

  // Edits the stars inside the older progression. Like the unlocking below, this has to happen
  // before the progression is copied to target.
  const long long discs = ChangeStars(played.GetProgression(CHAPTER, MAIN_TRACK)->levels);
  if (finished >= LEVELS_BEFORE_SECOND_PLANET) played.LockProgression(SECOND_PLANET, MAIN_TRACK, false);
  target.progression = source.progression;
  target.currencies.hardCoins = SaveGame::Areas::None::Currency(source.currencies).GetCoins();
  // The gates can cost more than the levels give. With 30 discs earned and 40 spent the balance is
  // -10, and the player gets the configured default instead. A balance of exactly 0 stays 0.
  target.currencies.softCoins =
      discs >= 0 ? Saturated(discs) : DataConf::active.settings.oldSavedGameDefaultSoftCoins;
}

// Converts the stars of all results. Returns the number of discs that the player receives for the levels,
// minus the cost of the gates.
long long Version_None::ChangeStars(std::vector<SaveGame::Slots::LevelSlot>& results) {
  long long discs = 0;
  // The position of a result in the list is its level's index, so the index advances for every
  // result, even if the level no longer exists.
  int index = 0;
  for (SaveGame::Slots::LevelSlot& result : results) {
    // A level that no longer exists keeps its result, but gives no discs and costs none.
    const LevelSummary level =
        LevelDataController::GetMinimumInfoCoreMemory(levels(), CHAPTER, index++).value_or(LevelSummary());
    // The player has already passed this gate, so it is recorded as one more key used in the
    // chapter and its price is deducted.
    if (level.isBlocked) {
      ++SaveGame::MakeValueAt(target.items.keys, CHAPTER);
      discs -= level.quantityKey;
    }
    discs += DiscsAmong(level.tier1);
    // Tests for the old maximum of three stars, so it must run before the stars are lowered below.
    if (result.stars == 3) discs += DiscsAmong(level.tier2);
    // Three stars become 2 and two become 1, while 1 and 0 stay. A second pass over the same
    // results would lower them again.
    if (result.stars == 2 || result.stars == 3) --result.stars;
  }
  return discs;
}

void Version_None::UpdateInbox() {
  SaveGame::Areas::PowerUps powerUps(target.items.powerUps);
  for (const SaveGame::Slots::InboxSlot& location : source.inbox)
    for (const Reward& reward : location.rewards) {
      // Discs and gems are currencies. Without this check they would be added as power-ups with
      // these names.
      if (reward.name == "MemoryDiscs" || reward.name == "Gems") continue;
      powerUps.AddPowerUp(reward.name);
      powerUps.IncrementPowerUp(reward.name, reward.quantity);
    }
}

}  // namespace qv
