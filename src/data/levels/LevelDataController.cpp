/*
 * Answers questions about the levels index by walking its JSON from "chapter" to a chapter's name
 * and on to that chapter's "coreMemories" array. LevelsOf makes this walk, and ReadLevel turns one
 * array entry into a Level or a LevelSummary. ReadLevelAt uses them to fetch a single level,
 * EachLevel to scan a chapter. No state is kept between calls: the caller passes in the index, and
 * the JSON pointers returned refer into it, so they are valid only while it exists and is
 * unchanged.
 */
#include "data/levels/LevelDataController.h"

#include <nlohmann/json.hpp>

#include "core/GameNames.h"
#include "core/collections/ListExtensions.h"
#include "platform/content/ContentFolder.h"
#include "platform/describe/ParseJson.h"

namespace qv {

namespace {

// Returns a member of a JSON object. If it is missing, logs an error and returns null.
const Json* MemberOf(const Json& json, const std::string& name) {
  if (json.is_object())
    if (auto member = json.find(name); member != json.end()) return &*member;
  LogError("Levels.json: missing \"{}\"", name);
  return nullptr;
}

// Returns the JSON array of a chapter's levels, or null.
const Json* LevelsOf(const Json& index, const std::string& chapter) {
  // A name that fails IsFileName stops here, without a message from MemberOf. After that, a null
  // from one step skips the next ones, so only the first missing member is logged.
  const Json* chapters = Level::IsFileName(chapter) ? MemberOf(index, "chapter") : nullptr;
  const Json* found = chapters ? MemberOf(*chapters, chapter) : nullptr;
  const Json* levels = found ? MemberOf(*found, "coreMemories") : nullptr;
  if (!levels || levels->is_array()) return levels;
  LogError("Levels.json: expected an array for the levels of {}", chapter);
  return nullptr;
}

template <class Record>
std::optional<Record> ReadLevel(const Json& level, const std::string& chapter, std::size_t place) {
  // Messages count levels from 1, while the code counts from 0: place 0 is reported as "level 1".
  Reading reading(Format("Levels.json, {}, level {}", chapter, place + 1), Strictness::LENIENT);
  Record record;
  ReadRecord(level, record, reading);
  return reading.IsRefused() ? std::nullopt : std::optional(std::move(record));
}

template <class Record>
std::optional<Record> ReadLevelAt(const Json& index, const std::string& chapter, int level) {
  const Json* levels = LevelsOf(index, chapter);
  // With three levels, 0 to 2 are accepted, while -1 and 3 return nothing and log nothing here.
  if (!levels || level < 0 || static_cast<std::size_t>(level) >= levels->size()) return std::nullopt;
  const auto place = static_cast<std::size_t>(level);
  return ReadLevel<Record>((*levels)[place], chapter, place);
}

// Calls the visitor for each readable level of a chapter until it returns false.
template <class Record, class Visitor>
void EachLevel(const Json& index, const std::string& chapter, Visitor visit) {
  const Json* levels = LevelsOf(index, chapter);
  // An unreadable level is skipped but still counted, so the place passed to the visitor is the
  // level number that ReadLevelAt expects. The visitor receives a temporary record that it may
  // move from.
  for (std::size_t place = 0; levels && place < levels->size(); ++place)
    if (auto level = ReadLevel<Record>((*levels)[place], chapter, place))
      if (!visit(*level, static_cast<int>(place))) return;
}

}  // namespace

Json LevelDataController::GetChaptersObject() {
  Json index;
  Reading reading("Json/Levels.json");
  // Missing content is parsed as empty text. If parsing fails, the result is an empty object, in
  // which the other functions simply find no chapters.
  if (!ParseJson(ReadContent("Json/Levels.json").value_or(""), index, reading)) return Json::object();
  return index;
}

int LevelDataController::Version(const Json& index) {
  int version = 0;
  Reading reading("Levels.json", Strictness::LENIENT);
  // The key is checked first because operator[] on constant JSON requires it to exist. An index
  // without a version counts as version 0.
  if (index.is_object() && index.contains("version")) ReadValue(index["version"], version, reading);
  return version;
}

std::vector<std::string> LevelDataController::GetChapterNames(const Json& index) {
  std::vector<std::string> names;
  const Json* chapters = MemberOf(index, "chapter");
  // These names are not checked with IsFileName, so a name may be listed here for which LevelsOf
  // returns null.
  if (chapters && chapters->is_object())
    for (const auto& [name, chapter] : chapters->items()) names.push_back(name);
  return names;
}

// Unlike MemberOf, this logs nothing. No type checks are needed, since find returns end() for JSON
// that is not an object.
const Json* LevelDataController::ChapterOf(const Json& index, const std::string& chapter) {
  const auto chapters = index.find("chapter");
  if (chapters == index.end()) return nullptr;
  const auto found = chapters->find(chapter);
  return found == chapters->end() ? nullptr : &*found;
}

std::string LevelDataController::PackOf(const Json& index, const std::string& chapter) {
  const Json* records = ChapterOf(index, chapter);
  if (!records) return "";
  const auto pack = records->find("pack");
  return pack != records->end() && pack->is_string() ? pack->get<std::string>() : "";
}

// Counts array entries without reading them, so unreadable levels are included and GetCoreMemory
// may return nothing for a number below this count.
int LevelDataController::GetCoreLevelsCount(const Json& index, const std::string& chapter) {
  const Json* levels = LevelsOf(index, chapter);
  return levels ? static_cast<int>(levels->size()) : 0;
}

std::optional<Level> LevelDataController::GetCoreMemory(const Json& index, const std::string& chapter,
                                                        int level) {
  return ReadLevelAt<Level>(index, chapter, level);
}

std::optional<LevelSummary> LevelDataController::GetMinimumInfoCoreMemory(const Json& index,
                                                                          const std::string& chapter,
                                                                          int level) {
  return ReadLevelAt<LevelSummary>(index, chapter, level);
}

std::map<std::string, Chapter> LevelDataController::GetChapterList(const Json& index) {
  std::map<std::string, Chapter> chapters;
  for (const std::string& name : GetChapterNames(index)) {
    // This creates the chapter's entry before any level is read, so a chapter without readable
    // levels still appears, with an empty list.
    chapters[name].pack = PackOf(index, name);
    std::vector<Level>& levels = chapters[name].coreMemories;
    EachLevel<Level>(index, name, [&](Level& level, int) {
      // Because unreadable levels are left out, a position in this list can differ from the level
      // number: if level 1 of 0 to 2 is unreadable, level 2 ends up at position 1.
      levels.push_back(std::move(level));
      return true;
    });
  }
  return chapters;
}

std::vector<std::string> LevelDataController::GetCoreNamesFromChapter(const Json& index,
                                                                      const std::string& chapter) {
  std::vector<std::string> names;
  if (const Json* levels = LevelsOf(index, chapter))
    for (const Json& level : *levels) {
      Reading reading("Levels.json, " + chapter, Strictness::LENIENT);
      // The name is added before it is read, so an entry without a description yields an empty
      // string and positions still match level numbers.
      std::string& name = names.emplace_back();
      if (level.is_object() && level.contains("description")) ReadValue(level["description"], name, reading);
    }
  return names;
}

// Scans until the first blocked level: for open, open, blocked the result is 2. A result of 0 can
// mean either that level 0 is blocked or that no level is.
int LevelDataController::GetFirstHeroic(const Json& index, const std::string& chapter) {
  int first = 0;
  EachLevel<LevelSummary>(index, chapter, [&](const LevelSummary& level, int place) {
    if (level.isBlocked) first = place;
    return !level.isBlocked;
  });
  return first;
}

int LevelDataController::GetTotalKeysCount(const Json& index, const std::string& chapter, int levelNumber) {
  int keys = 0;
  EachLevel<LevelSummary>(index, chapter, [&](const LevelSummary& level, int place) {
    // The level with this number is itself excluded: 2 counts levels 0 and 1. If each of them
    // offers 2 in tier1 and 1 in tier2, the total is 6.
    if (place >= levelNumber) return false;
    for (const auto* tier : {&level.tier1, &level.tier2})
      if (const LevelReward* reward = GetReward(*tier, GameNames::SOFT_COIN_KEY)) keys += reward->quantity;
    return true;
  });
  return keys;
}

std::string LevelDataController::GetLevelHeroicMemoryPrefabName(const Json& index, const std::string& chapter,
                                                                int level) {
  auto found = GetMinimumInfoCoreMemory(index, chapter, level);
  return found ? found->heroicMemoryPrefabName : std::string();
}

std::vector<std::string> LevelDataController::GetTutorialNamesInLevel(const Json& index,
                                                                      const std::string& chapter, int level,
                                                                      int difficulty) {
  std::vector<std::string> names;
  // The boards are read from the full Level. The difficulty must match exactly, and a template
  // used by several tutorials is returned several times.
  if (auto found = GetCoreMemory(index, chapter, level))
    for (const levels::BoardData& board : found->puzzle)
      for (const LevelTutorialData& tutorial : board.tutorials)
        if (tutorial.difficulty == difficulty) names.push_back(tutorial.prefab);
  return names;
}

std::vector<std::string> LevelDataController::GetMapTutorialNamesInChapter(const Json& index,
                                                                           const std::string& chapter) {
  std::vector<std::string> names;
  // Tutorials are listed level by level, those before a level ahead of those after it, whatever
  // their difficulty. Duplicates are kept.
  EachLevel<Level>(index, chapter, [&](const Level& level, int) {
    for (const auto* tutorials : {&level.beforeLevelMapTutorials, &level.afterLevelWonMapTutorials})
      for (const MapTutorialData& tutorial : *tutorials) names.push_back(tutorial.prefab);
    return true;
  });
  return names;
}

const LevelReward* LevelDataController::GetReward(const std::vector<LevelReward>& tier,
                                                  const std::string& name) {
  return FirstWith(tier, &LevelReward::name, name);
}

}  // namespace qv
