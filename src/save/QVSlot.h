#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "core/GameNames.h"
#include "data/levels/Reward.h"
#include "platform/describe/Json.h"
#include "platform/system/Calendar.h"

// The records of the save. The game reads and changes them through the areas of QVMemoryCard; how they stand
// in the file is said in file/SaveLayout.h. Records that the areas hand out and never remove lie in deques,
// where they keep their places until the next load.

namespace qv::SaveGame {

// The progression that holds a chapter's main track of levels.
inline const std::string MAIN_TRACK = GameNames::CORE_MEMORY_KEY;
// Where every player begins.
inline const std::string FIRST_PLANET = GameNames::DRENNOS_MAP;

// A map that keeps its entries in the order in which they were added.
template <class Key, class Value>
using OrderedMap = std::deque<std::pair<Key, Value>>;

// A moment that has surely passed.
UtcTime Yesterday();

namespace Slots {

struct UserSlot {
  int age = 0;  // below 1 until the player was asked
  std::optional<std::string> currentMap;
  bool isAdult = false;
  int timesBoot = 0;
  int totalWins = 0;
};

struct HealthSlot {
  int lives = 0;
  UtcTime timeToRefill = Yesterday();  // when all lives are back
  UtcTime timeToEndOfInfiniteLives = Yesterday();
};

struct CurrencySlot {
  int softCoins = 0;
  int hardCoins = 0;
};

// ---- Progress ----

struct LevelSlot {
  int stars = 0;
  int score = 0;
};

// The wait in front of a gated level, and when it ends.
struct GateWithSkipSlot {
  int levelIndex = 0;
  UtcTime time;
};

// One track of levels in a chapter.
struct ProgressionSlot {
  std::string name;
  bool isLocked = false;
  std::vector<LevelSlot> levels;  // those that were finished, from the first one on
  std::vector<GateWithSkipSlot> gatesWithSkip;

  // -1 before the first one.
  int FarthestLevelFinished() const { return static_cast<int>(levels.size()) - 1; }
};

using ProgressionsByChapter = OrderedMap<std::string, std::deque<ProgressionSlot>>;

// ---- Belongings ----

struct PurchaseSlot {
  std::string name;
  int quantity = 0;
};

// So many of a power-up or of a consumable.
struct PowerUpsSlot {
  std::string name;
  int quantity = 0;
};

struct ItemsSlot {
  std::vector<PowerUpsSlot> powerUps;
  std::vector<PowerUpsSlot> consumibles;
  OrderedMap<std::string, int> keys;  // by chapter
};

// The rewards that wait on one map.
struct InboxSlot {
  std::string location;
  std::vector<Reward> rewards;
};

struct ShownPromotionInfo {
  std::string uid;
  UtcTime lastTimeShowed;
};

struct StoreSlot {
  std::vector<std::string> productIdsActives;
  std::vector<std::string> bundlesProductIdsPurchased;
  std::vector<ShownPromotionInfo> showedPromotionsInfo;
  std::vector<std::string> grantedOrderIds;
};

struct TutorialsSlot {
  std::vector<std::string> executedTutorialItems;
  std::vector<std::string> executedTutorialGroups;
};

// ---- Analytics ----

struct LevelTierSlot {
  std::string levelTierKey;
  int difficulty = 0;
};

struct ActionTimesSlot {
  std::string actionKey;
  int times = 0;
};

struct AnalyticsSlot {
  int lastLevelPlaying = 0;
  int maxLevelPlaying = 0;
  int overallTierTally = 0;
  int consecutiveFailCount = 0;
  std::vector<LevelTierSlot> levelPlayingTierSlots;
  std::vector<LevelTierSlot> levelWinTierSlots;
  std::vector<std::string> levelsStepTiming;
  bool ftueFinished = false;
  std::vector<ActionTimesSlot> ftueLevelButtonsTimes;
  std::vector<ActionTimesSlot> ftuePlayButtonsTimes;
  int ftueNextStep = 0;
};

// ---- Missions ----

// What was done for one character in one chapter.
struct CharacterChapterMissionSlot {
  std::string chapterName;
  bool wasUnlockedInBrivoBay = false;
  std::vector<int> levelsAchievedXP;  // what each finished mission level gave
  std::vector<std::string> dialoguesShownId;
  bool wasLockedInAlbum = false;
  bool wasUnlockedInAlbum = false;
};

struct CharacterMissionSlot {
  std::string characterName;
  std::deque<CharacterChapterMissionSlot> chapters;
  std::vector<std::string> activeChapters;
};

// What a mission's button has shown so far.
struct CharacterMissionAnimationProgress {
  std::string animatedButtonMissionId;
  float actualPercentageProgress = 0;  // 1 is complete
  bool hasShownInitialAppear = false;
};

struct CollectTileSlot {
  int tileType = 0;
  int color = 0;
  int count = 0;
};

// The tiles collected for a mission, now and before the last addition.
struct MissionCollectTile {
  std::string missionId;
  std::optional<std::vector<CollectTileSlot>> previousTilesCollected;
  std::vector<CollectTileSlot> tilesCollected;
};

struct MissionsSlot {
  std::deque<CharacterMissionSlot> charactersMissions;
  std::vector<std::string> processedActiveMissionIds;     // announced as new
  std::vector<std::string> processedCompletedMissionIds;  // announced as completed
  std::vector<std::string> collectedMissionIds;
  std::vector<CharacterMissionAnimationProgress> characterMissionsAnimationProgress;
  std::deque<MissionCollectTile> missionsTilesCollected;
};

}  // namespace Slots
}  // namespace qv::SaveGame

namespace qv {

// The whole save: all that the player has earned.
struct QVSlot {
  // Stamped at every save, and absent from a load until then.
  std::optional<std::string> version;
  std::optional<std::string> deviceId;
  std::optional<std::string> saveGameCloudId;
  std::optional<std::string> date;  // "03/01/2024 12:00:00", universal time

  SaveGame::Slots::UserSlot user;
  SaveGame::Slots::HealthSlot health;
  SaveGame::Slots::CurrencySlot currencies;
  SaveGame::Slots::ProgressionsByChapter progression;
  std::vector<SaveGame::Slots::PurchaseSlot> purchases;  // always empty
  SaveGame::Slots::ItemsSlot items;
  std::vector<SaveGame::Slots::InboxSlot> inbox;
  SaveGame::Slots::AnalyticsSlot analytics;
  SaveGame::Slots::TutorialsSlot tutorials;
  SaveGame::Slots::StoreSlot store;
  SaveGame::Slots::MissionsSlot missions;

  // What a later version has added, to be merged with the rest; mostly null.
  std::shared_ptr<const Json> addedLater;

  void SetDate(UtcTime moment);
  // The earliest of all moments if the date is absent or cannot be read.
  UtcTime Date() const;
};

}  // namespace qv
