/*
 * Describes how levels, chapters and boards are read from the levels index, and completes them
 * afterwards. The functions passed to AfterReading check names and moves, drop unusable tutorials
 * and fill in defaults from DataConf, provided that the configuration has been loaded. Levels read
 * before that keep their own rewards and unset offsets. MovesWith and MusicKey then work out the
 * values that a game needs from the stored fields.
 */
#include "data/levels/Level.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "core/GameNames.h"
#include "data/config/DataConf.h"
#include "platform/base/Random.h"
#include "platform/describe/Describe.h"
#include "platform/describe/ParseJson.h"

namespace qv {

namespace levels {

void BoardData::Describe(ClassDescription& is) {
  is.Needs({"characters", "objectives"});
  is.Field("boardBackground", &BoardData::boardBackground);
  is.Field("boardColor", &BoardData::boardColor);
  is.Field("characters", &BoardData::characters);
  is.Field("charactersV2", &BoardData::charactersV2);
  is.Field("objectives", &BoardData::objectives);
  is.Field("tutorials", &BoardData::tutorials);
  is.AfterReading(&BoardData::Complete);
}

void BoardData::Complete(Reading& reading) {
  // Starting from an empty list keeps the templates in step with charactersV2 if the same object
  // is read again.
  charactersTemplate.clear();
  for (const std::string& text : charactersV2)
    charactersTemplate.push_back(CharacterTemplate::FromText(text, reading));
  std::erase_if(tutorials,
                [](auto& tutorial) { return tutorial.prefab.empty() || tutorial.chapter.empty(); });
}

}  // namespace levels

void LevelSummary::Describe(ClassDescription& is) {
  is.Needs({"index", "difficulty", "layoutPrefab?", "tier1?", "tier2?"});
  is.Field("index", &LevelSummary::index);
  is.Field("difficulty", &LevelSummary::difficulty);
  is.Field("layoutPrefab", &LevelSummary::layoutPrefab);
  is.Field("isBlocked", &LevelSummary::isBlocked);
  is.Field("canBuyWithHardCoins", &LevelSummary::canBuyWithHardCoins);
  is.Field("timeToUnlock", &LevelSummary::timeToUnlock);
  is.Field("quantityKey", &LevelSummary::quantityKey);
  is.Field("costByKey", &LevelSummary::costByKey);
  is.Field("heroicMemoryPrefabName", &LevelSummary::heroicMemoryPrefabName);
  is.Field("movesToComplete", &LevelSummary::movesToComplete);
  is.Field("movesOffsetEasy", &LevelSummary::movesOffsetEasy);
  is.Field("movesOffsetMedium", &LevelSummary::movesOffsetMedium);
  is.Field("isHorizontalInOut", &LevelSummary::isHorizontalInOut);
  is.Field("isOnlyOneTier", &LevelSummary::isOnlyOneTier);
  is.Field("tier1", &LevelSummary::tier1);
  is.Field("tier2", &LevelSummary::tier2);
  is.AfterReading(&LevelSummary::CompleteRewards);
}

namespace {

// Adds the default rewards, except for those that the level defines itself. A level can define a reward of 0
// to give none.
void CompleteTier(std::vector<LevelReward>& tier, int softCoins, int hardCoins) {
  // Has to be checked before the defaults are added below, or each coin would be found.
  auto isNamed = [&](const char* name) { return std::ranges::count(tier, name, &LevelReward::name) > 0; };
  if (isNamed(GameNames::SOFT_COIN_KEY)) softCoins = 0;
  if (isNamed(GameNames::HARD_COIN_KEY)) hardCoins = 0;
  tier.emplace_back(GameNames::SOFT_COIN_KEY, softCoins);
  tier.emplace_back(GameNames::HARD_COIN_KEY, hardCoins);
  // Removes both the unused defaults and a level's own zero rewards. If the level sets soft coins
  // to 0, the default becomes 0 as well, both entries disappear here, and the tier gives no soft
  // coins.
  std::erase_if(tier, [](const LevelReward& reward) { return reward.quantity <= 0; });
}

}  // namespace

int LevelSummary::MovesWith(int offset) const {
  // High enough to leave room for extra moves. The limit is needed because some boards allocate memory for
  // each move.
  constexpr long long MAX_MOVES = 9'999;
  // Starting with 0LL makes the sum a long long, so two large ints can't overflow. 25 moves with
  // an offset of -5 give 20, with -30 they give 0, and an unset offset leaves 25.
  const long long moves = 0LL + movesToComplete + (offset == NOT_SET ? 0 : offset);
  return static_cast<int>(std::clamp(moves, 0LL, MAX_MOVES));
}

void LevelSummary::CompleteRewards(Reading&) {
  // Without the configuration there are no defaults to add, so the tiers stay exactly as the level
  // defines them, including entries of 0.
  if (!DataConf::active.isLoaded) return;
  const Progression& usual = DataConf::active.progression;
  CompleteTier(tier1, usual.normalSoftCoinsRewards, usual.normalHardCoinsRewards);
  CompleteTier(tier2, usual.expertSoftCoinsRewards, usual.expertHardCoinsRewards);
}

void Level::Describe(ClassDescription& is) {
  is.Extends<LevelSummary>();
  is.Needs({"inProgress", "description?", "puzzle"});
  is.Field("inProgress", &Level::inProgress);
  is.Field("description", &Level::description);
  is.Field("descriptionText", &Level::descriptionText);
  is.Field("puzzle", &Level::puzzle);
  is.Field("scoreTiers", &Level::scoreTiers);
  is.Field("musicKey", &Level::musicKey);
  is.Field("musicKeyOverrided", &Level::musicKeyOverrided);
  is.Field("musicQuantity", &Level::musicQuantity);
  is.Field("beforeLevelMapTutorials", &Level::beforeLevelMapTutorials);
  is.Field("afterLevelWonMapTutorials", &Level::afterLevelWonMapTutorials);
  is.AfterReading(&Level::Complete);
}

void Level::Complete(Reading& reading) {
  if (!IsFileName(description)) reading.Refuse("invalid layout name \"{}\"", description);
  // An offset that is still unset counts as 0 here, since the defaults are filled in further down.
  // 20 moves with an offset of -20 leave none and are reported. The medium offset doesn't matter
  // for a level with only one tier.
  if (MovesWith(movesOffsetEasy) < 1 || (!isOnlyOneTier && MovesWith(movesOffsetMedium) < 1))
    reading.ReportProblem("\"{}\" must allow at least one move", description);
  auto hasNoTemplate = [](const MapTutorialData& tutorial) { return tutorial.prefab.empty(); };
  std::erase_if(beforeLevelMapTutorials, hasNoTemplate);
  std::erase_if(afterLevelWonMapTutorials, hasNoTemplate);
  if (musicKey.empty()) musicQuantity = 0;
  if (!DataConf::active.isLoaded) return;
  const Progression& usual = DataConf::active.progression;
  // Only the marker is replaced, so an offset of 0 in the level is kept and means no change to its
  // moves.
  if (movesOffsetEasy == NOT_SET) movesOffsetEasy = usual.normalMovesOffset;
  if (movesOffsetMedium == NOT_SET) movesOffsetMedium = usual.expertTierMovesOffset;
}

// Rejects separators, drive colons and a leading dot, so "../a", "C:a" and ".a" all fail, while
// "a.b" passes. An empty name passes too.
bool Level::IsFileName(std::string_view name) {
  return name.find_first_of("/\\:") == name.npos && !name.starts_with('.');
}

// Picks the key in up to three steps: a random entry if musicKey holds a list, then a random
// variant number, then a built-in piece if the result isn't loaded.
std::string Level::MusicKey(Random& random,
                            const std::function<bool(const std::string&)>& isAssetLoaded) const {
  const auto choose = [&random](std::string key, int variants) {
    const std::string variant = ToText(random.Range(1, variants + 1));
    // Every "[X]" in a key gets the same number. The loop ends because the inserted number can't
    // contain "[X]" itself.
    for (std::size_t place; (place = key.find("[X]")) != key.npos;) key.replace(place, 3, variant);
    return key;
  };
  std::string key = musicKey;
  if (musicKeyOverrided) {
    Reading reading("the music of level " + description, Strictness::LENIENT);
    std::vector<std::string> keys;
    Json json;
    // If the text can't be parsed or the list is empty, key keeps the raw musicKey, and the check
    // at the end decides whether it can be used.
    if (ParseJson(musicKey, json, reading) && ReadValue(json, keys, reading) && !keys.empty())
      key = random.Pick(keys);
  }
  key = choose(key, musicQuantity);
  // The built-in piece gets a new random number, 1 or 2, and is returned without asking
  // isAssetLoaded.
  return isAssetLoaded(key) ? key : choose(notFoundMusicKey, 2);
}

void Chapter::Describe(ClassDescription& is) {
  // The pack is not listed here, because older indexes don't have it.
  is.Needs({"coreMemories"});
  is.Field("coreMemories", &Chapter::coreMemories);
  is.Field("pack", &Chapter::pack);
}

void LevelsJson::Describe(ClassDescription& is) {
  is.Field("version", &LevelsJson::version);
  is.Field("chapter", &LevelsJson::chapter);
}

}  // namespace qv
