/*
 * Changes the player's save directly, as if levels had been won or boosters earned. UnlockChapter
 * builds on AddLevelsToProgression, which credits the rewards and saves by itself. GrantPowerUp
 * leaves saving to its caller, and WipeDevice clears the files, the preferences and the loaded
 * save together.
 */
#include "debug/cheats/SaveCheats.h"

#include "app/PlayerSave.h"
#include "app/updates/BundlesController.h"
#include "data/config/DataConf.h"
#include "data/levels/LevelDataController.h"
#include "economy/belongings/CurrencyController.h"
#include "economy/belongings/ItemController.h"
#include "map/planet/MapController.h"
#include "platform/content/Bundle.h"
#include "platform/storage/Files.h"
#include "platform/storage/Preferences.h"

namespace qv {

namespace {

constexpr int CHEATED_SCORE = 10000;
constexpr int CHEATED_POWER_UPS = 3;

int RewardOf(const LevelSummary& level, const char* currency) {
  // Only the first tier's reward counts. A level that has none in this currency gives 0.
  const LevelReward* reward = LevelDataController::GetReward(level.tier1, currency);
  return reward ? reward->quantity : 0;
}

}  // namespace

void AddLevelsToProgression(int levelNumber, std::string chapter) {
  if (chapter.empty()) chapter = MapController::Current()->Chapter();
  QVManager& root = *QVManager::Instance();
  const Hold transaction = PlayerSave::BeginTransaction(&root);
  const Json& index = QVManager::GameLevels();
  root.itemController->ClearKeys(chapter);

  int discs = 0, gems = 0;
  // Places start at 0 and level numbers at 1: level 5 marks places 0 to 3, and level 1 marks
  // nothing.
  const int won = std::min(levelNumber - 1, LevelDataController::GetCoreLevelsCount(index, chapter));
  for (int place = 0; place < won; ++place) {
    const auto level = LevelDataController::GetMinimumInfoCoreMemory(index, chapter, place);
    if (!level) break;
    discs += RewardOf(*level, GameNames::SOFT_COIN_KEY);
    gems += RewardOf(*level, GameNames::HARD_COIN_KEY);
    // Gates are paid from the same sum, so rewards of 50 and 50 with a gate of 30 add 70.
    if (level->isBlocked) discs -= level->quantityKey;
    PlayerSave::Card().progression.AddOrUpdateProgression(chapter, SaveGame::MAIN_TRACK, place,
                                                          level->isOnlyOneTier ? 2 : 1, CHEATED_SCORE);
  }
  root.currencyController->IncrementHardCoins(gems);
  root.currencyController->IncrementSoftCoins(discs);
  PlayerSave::Save();
}

void UnlockChapter(const std::string& chapter) {
  const Progression& journey = QVManager::Configuration().progression;
  PlayerSave::Card().progression.LockProgression(chapter, SaveGame::MAIN_TRACK, false);
  const std::string previous = journey.GetPreviousChapter(chapter);
  // Both branches save. The previous planet is passed by name, because no map needs to be open
  // here.
  previous.empty() ? PlayerSave::Save() : AddLevelsToProgression(journey.GetNodeCount(previous), previous);
  BundlesController::Current()->AutoLoadBundles();
}

void GrantPowerUp(const std::string& name) {
  auto& powerUps = PlayerSave::Card().items.powerUps;
  powerUps.AddPowerUp(name);
  powerUps.IncrementPowerUp(name, CHEATED_POWER_UPS);
}

void WipeDevice() {
  Files::Data().Remove(GameNames::JSON_PERSISTENT_FULL_PATH);
  Bundle::ClearCache();
  Preferences::All().DeleteAll();
  // The loaded save is a copy in memory, so removing the file alone would leave the old progress
  // there.
  if (PlayerSave::IsLoaded()) PlayerSave::Card().ResetData();
}

}  // namespace qv
