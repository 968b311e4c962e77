#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "data/levels/Level.h"
#include "platform/describe/Json.h"

namespace qv {

// Answers every question about the levels index, a parsed text that may come from the network. It keeps
// nothing: each answer is read anew and belongs to the caller. Levels count from 0. A level that the index
// has not, or describes so badly that it can't be played, is nothing; the log then says where it is wrong.
class LevelDataController {
 public:
  // The index that comes with the game; GameLevels has the one in play.
  static Json GetChaptersObject();

  static int Version(const Json& index);
  static std::vector<std::string> GetChapterNames(const Json& index);
  // The records of a chapter, or null.
  static const Json* ChapterOf(const Json& index, const std::string& chapter);
  // The hash of the archive with the boards that belong to them; empty in older publications.
  static std::string PackOf(const Json& index, const std::string& chapter);
  static int GetCoreLevelsCount(const Json& index, const std::string& chapter);

  static std::optional<Level> GetCoreMemory(const Json& index, const std::string& chapter, int level);
  static std::optional<LevelSummary> GetMinimumInfoCoreMemory(const Json& index, const std::string& chapter,
                                                              int level);
  // All levels of all chapters; those that can't be read are left out.
  static std::map<std::string, Chapter> GetChapterList(const Json& index);

  // The names of a chapter's layouts.
  static std::vector<std::string> GetCoreNamesFromChapter(const Json& index, const std::string& chapter);
  // The first level behind a gate; 0 if there is none.
  static int GetFirstHeroic(const Json& index, const std::string& chapter);
  // The keys that all levels before this one bring.
  static int GetTotalKeysCount(const Json& index, const std::string& chapter, int levelNumber);
  // Empty if there is no such level.
  static std::string GetLevelHeroicMemoryPrefabName(const Json& index, const std::string& chapter, int level);

  // The templates of the tutorials that a level shows at this difficulty, and of those that a chapter's map
  // shows.
  static std::vector<std::string> GetTutorialNamesInLevel(const Json& index, const std::string& chapter,
                                                          int level, int difficulty);
  static std::vector<std::string> GetMapTutorialNamesInChapter(const Json& index, const std::string& chapter);

  // The first reward of this name, or null.
  static const LevelReward* GetReward(const std::vector<LevelReward>& tier, const std::string& name);
};

}  // namespace qv
