/*
 * Gathers the player data that the reporters put into their reports from the save, the blackboard
 * and the analytics manager. Level numbers come from the save, where LevelReporter stores them
 * when a level loads, already converted through chaptersConversions. The chosen chapter and the
 * difficulty come from the blackboard, while the map ID starts from the current map in the save.
 * HasSave has to be checked first, since the getters that read the save do not check it
 * themselves.
 */
#include "analytics/hub/PlayerContext.h"

#include "analytics/backends/AnalyticsManager.h"
#include "app/QVManager.h"
#include "core/collections/ListExtensions.h"
#include "data/BlackBoard.h"
#include "platform/describe/Describe.h"
#include "save/QVMemoryCard.h"

namespace qv {

void ChapterConversion::LevelConversion::Describe(ClassDescription& is) {
  is.Field("gameLevel", &LevelConversion::gameLevel);
  is.Field("convertedLevel", &LevelConversion::convertedLevel);
}

void ChapterConversion::Describe(ClassDescription& is) {
  is.Field("chapterName", &ChapterConversion::chapterName);
  is.Field("mapId", &ChapterConversion::mapId);
  is.Field("levelsConversion", &ChapterConversion::levelsConversion);
}

int ChapterConversion::GetLevelConversion(int gameLevel) const {
  const LevelConversion* entry = FirstWith(levelsConversion, &LevelConversion::gameLevel, gameLevel);
  // A negative result makes LevelReporter fall back to ShownLevelNumber.
  return entry ? entry->convertedLevel : -1;
}

void PlayerContext::Describe(ClassDescription& is) {
  is.Named("PlayerContext");
  is.Field("chaptersConversions", &PlayerContext::chaptersConversions);
  is.Field("analyticsManager", &PlayerContext::analyticsManager, is.FROM_TREE);
}

void PlayerContext::WhenCreated() { root = Object().FindInParents<QVManager>(); }

// root is null if no QVManager was found among the parents. Each test guards the one after it.
bool PlayerContext::HasSave() const { return root && root->memoryCard && root->memoryCard->IsLoaded(); }

QVMemoryCard& PlayerContext::GetMemoryCard() const { return *root->memoryCard; }

BlackBoard& PlayerContext::GetBlackBoard() const {
  // Looked up on first use and then kept; blackBoard is mutable so that const getters can fill it.
  if (!blackBoard) blackBoard = BlackBoard::Instance();
  return *blackBoard;
}

std::string PlayerContext::GetPlayerId() const { return analyticsManager->GetUserId(); }

std::string PlayerContext::GetMapId() const {
  const std::string chapter = GetMemoryCard().user.GetCurrentMap();
  const ChapterConversion* conversion = GetChapterConversion(chapter);
  // An entry without a map ID counts like no entry: both give the chapter name itself.
  return conversion && !conversion->mapId.empty() ? conversion->mapId : chapter;
}

const ChapterConversion* PlayerContext::GetChapterConversion(const std::string& chapterName) const {
  return FirstWith(chaptersConversions, &ChapterConversion::chapterName, chapterName);
}

int PlayerContext::GetLastLevel() const { return GetMemoryCard().analytics.LastLevelPlaying(); }

int PlayerContext::GetMaxLevel() const { return GetMemoryCard().analytics.MaxLevelPlaying(); }

int PlayerContext::GetDifficulty() const { return GetBlackBoard().difficulty; }

const std::string& PlayerContext::ChosenChapter() const { return GetBlackBoard().chapterName; }

int PlayerContext::GetLevelPlayingTier(int level) const {
  // Expects the converted level number, because LevelReporter stores the difficulty under that
  // one.
  return GetMemoryCard().analytics.GetLevelPlayingTier(ChosenChapter(), SaveGame::MAIN_TRACK, level);
}

int PlayerContext::GetLastLevelTierWin() const {
  return GetMemoryCard().analytics.GetLevelWinTier(ChosenChapter(), SaveGame::MAIN_TRACK, GetLastLevel());
}

int PlayerContext::GetTotalPowerUpsBalance() const {
  // Summed in a wider type and then limited: two boosters with 1500000000 each make 3000000000,
  // which is returned as 2147483647 instead of overflowing an int.
  long long total = 0;
  for (const auto& powerUp : GetMemoryCard().items.powerUps.GetAllPowerUps()) total += powerUp.quantity;
  return static_cast<int>(std::min<long long>(total, std::numeric_limits<int>::max()));
}

Reports::AnalyticsUserData PlayerContext::GetUserData() const {
  const QVMemoryCard& card = GetMemoryCard();
  // planetName takes the map ID used in reports, not the chapter name from the blackboard.
  Reports::AnalyticsUserData user{.playerId = GetPlayerId(),
                                  .hardCoins_balance = card.currency.GetHardCoins(),
                                  .softCoins_balance = card.currency.GetSoftCoins(),
                                  .maxLevel = GetMaxLevel(),
                                  .maxLevelTier = GetMaxLevelTier(),
                                  .overallTierTally = card.analytics.OverallTierTally(),
                                  .consecutiveFailCount = card.analytics.ConsecutiveFailCount(),
                                  .planetName = GetMapId(),
                                  .lastLevel = GetLastLevel()};
  for (const auto& [name, quantity] : card.items.powerUps.GetAllPowerUps())
    user.powerUps_balance.emplace_back(name, quantity);
  return user;
}

}  // namespace qv
