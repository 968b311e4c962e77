#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "data/levels/Level.h"
#include "platform/describe/Json.h"

namespace qv {

// Functions that read the levels index, which is parsed JSON and may come from a server. Nothing is cached:
// each call parses the data again and returns a copy. Level numbers start at 0. If a level does not exist,
// the functions return nothing. If its chapter does not exist or the level is too damaged to be played, they
// also log an error.
class LevelDataController {
 public:
  // Returns the built-in index. Use GameLevels to get the active one.
  static Json GetChaptersObject();

  static int Version(const Json& index);
  static std::vector<std::string> GetChapterNames(const Json& index);
  // Returns the records of a chapter, or null.
  static const Json* ChapterOf(const Json& index, const std::string& chapter);
  // Returns the hash of the archive with the chapter's boards, or an empty string if the index is too old to
  // contain one.
  static std::string PackOf(const Json& index, const std::string& chapter);
  static int GetCoreLevelsCount(const Json& index, const std::string& chapter);

  static std::optional<Level> GetCoreMemory(const Json& index, const std::string& chapter, int level);
  static std::optional<LevelSummary> GetMinimumInfoCoreMemory(const Json& index, const std::string& chapter,
                                                              int level);
  // Returns all levels of all chapters, except for levels that cannot be read.
  static std::map<std::string, Chapter> GetChapterList(const Json& index);

  // Returns the names of a chapter's layout files.
  static std::vector<std::string> GetCoreNamesFromChapter(const Json& index, const std::string& chapter);
  // Returns the number of the first level that is behind a gate, or 0 if there is none.
  static int GetFirstHeroic(const Json& index, const std::string& chapter);
  // Returns the number of discs that can be earned in all levels before this one.
  static int GetTotalKeysCount(const Json& index, const std::string& chapter, int levelNumber);
  // Returns an empty string if the level does not exist.
  static std::string GetLevelHeroicMemoryPrefabName(const Json& index, const std::string& chapter, int level);

  // GetTutorialNamesInLevel returns the templates of a level's tutorials at this difficulty,
  // GetMapTutorialNamesInChapter those of all tutorials on a chapter's map.
  static std::vector<std::string> GetTutorialNamesInLevel(const Json& index, const std::string& chapter,
                                                          int level, int difficulty);
  static std::vector<std::string> GetMapTutorialNamesInChapter(const Json& index, const std::string& chapter);

  // Returns the first reward with this name, or null.
  static const LevelReward* GetReward(const std::vector<LevelReward>& tier, const std::string& name);
};

}  // namespace qv
