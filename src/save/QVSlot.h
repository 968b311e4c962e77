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

// The records that make up a save. The game accesses them through the areas of QVMemoryCard, and
// file/SaveLayout.h defines the file format. Some records are stored in deques because the areas return
// pointers to them, which have to stay valid until the next load.

namespace qv::SaveGame {

// The key of a chapter's main track of levels.
inline const std::string MAIN_TRACK = GameNames::CORE_MEMORY_KEY;
// The planet on which all players start.
inline const std::string FIRST_PLANET = GameNames::DRENNOS_MAP;

// A map that keeps its entries in insertion order.
template <class Key, class Value>
using OrderedMap = std::deque<std::pair<Key, Value>>;

// Returns the time 24 hours ago. Used as the default for deadlines, so that they have already passed.
UtcTime Yesterday();

namespace Slots {

struct UserSlot {
  int age = 0;  // below 1 until the player has entered it
  std::optional<std::string> currentMap;
  bool isAdult = false;
  int timesBoot = 0;
  int totalWins = 0;
};

struct HealthSlot {
  int lives = 0;
  UtcTime timeToRefill = Yesterday();  // when all lives will be restored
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

// A wait that has been started at a level's gate, and the time at which it ends.
struct GateWithSkipSlot {
  int levelIndex = 0;
  UtcTime time;
};

// One of the tracks of levels in a chapter.
struct ProgressionSlot {
  std::string name;
  bool isLocked = false;
  std::vector<LevelSlot> levels;  // the results of all finished levels, in order
  std::vector<GateWithSkipSlot> gatesWithSkip;

  // Returns -1 if no level has been finished.
  int FarthestLevelFinished() const { return static_cast<int>(levels.size()) - 1; }
};

using ProgressionsByChapter = OrderedMap<std::string, std::deque<ProgressionSlot>>;

// ---- Items and rewards ----

struct PurchaseSlot {
  std::string name;
  int quantity = 0;
};

// The quantity of a power-up or consumable.
struct PowerUpsSlot {
  std::string name;
  int quantity = 0;
};

struct ItemsSlot {
  std::vector<PowerUpsSlot> powerUps;
  std::vector<PowerUpsSlot> consumibles;
  OrderedMap<std::string, int> keys;  // number of keys for each chapter
};

// The rewards that are waiting for the player at one location.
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

// The progress of a character's missions on one planet.
struct CharacterChapterMissionSlot {
  std::string chapterName;
  bool wasUnlockedInBrivoBay = false;
  std::vector<int> levelsAchievedXP;  // XP earned for each finished level of missions
  std::vector<std::string> dialoguesShownId;
  bool wasLockedInAlbum = false;
  bool wasUnlockedInAlbum = false;
};

struct CharacterMissionSlot {
  std::string characterName;
  std::deque<CharacterChapterMissionSlot> chapters;
  std::vector<std::string> activeChapters;
};

// How far the animation of a mission button has progressed.
struct CharacterMissionAnimationProgress {
  std::string animatedButtonMissionId;
  float actualPercentageProgress = 0;  // from 0 to 1
  bool hasShownInitialAppear = false;
};

struct CollectTileSlot {
  int tileType = 0;
  int color = 0;
  int count = 0;
};

// The number of tiles collected for a mission, now and before the last addition.
struct MissionCollectTile {
  std::string missionId;
  std::optional<std::vector<CollectTileSlot>> previousTilesCollected;
  std::vector<CollectTileSlot> tilesCollected;
};

struct MissionsSlot {
  std::deque<CharacterMissionSlot> charactersMissions;
  std::vector<std::string> processedActiveMissionIds;     // already announced as new
  std::vector<std::string> processedCompletedMissionIds;  // already announced as completed
  std::vector<std::string> collectedMissionIds;
  std::vector<CharacterMissionAnimationProgress> characterMissionsAnimationProgress;
  std::deque<MissionCollectTile> missionsTilesCollected;
};

}  // namespace Slots
}  // namespace qv::SaveGame

namespace qv {

// The complete save: everything that the player has earned.
struct QVSlot {
  // These fields are set whenever the game is saved. They stay empty when a save is loaded.
  std::optional<std::string> version;
  std::optional<std::string> deviceId;
  std::optional<std::string> saveGameCloudId;
  std::optional<std::string> date;  // UTC, such as "03/01/2024 12:00:00", with the month first

  SaveGame::Slots::UserSlot user;
  SaveGame::Slots::HealthSlot health;
  SaveGame::Slots::CurrencySlot currencies;
  SaveGame::Slots::ProgressionsByChapter progression;
  std::vector<SaveGame::Slots::PurchaseSlot> purchases;  // always empty, but part of the file format
  SaveGame::Slots::ItemsSlot items;
  std::vector<SaveGame::Slots::InboxSlot> inbox;
  SaveGame::Slots::AnalyticsSlot analytics;
  SaveGame::Slots::TutorialsSlot tutorials;
  SaveGame::Slots::StoreSlot store;
  SaveGame::Slots::MissionsSlot missions;

  // Fields written by a later version of the game. They are kept and written back with the next save. Usually
  // null.
  std::shared_ptr<const Json> unknownFields;

  void SetDate(UtcTime moment);
  // Returns 1 January 1970 if the date is missing or invalid.
  UtcTime Date() const;
};

}  // namespace qv
