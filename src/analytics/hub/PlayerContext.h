#pragma once

#include <string>
#include <vector>

#include "analytics/backends/Reports.h"
#include "platform/object/Component.h"

namespace qv {

class AnalyticsManager;
class BlackBoard;
class QVManager;
class QVMemoryCard;

// Under which name, and with which numbers, a chapter is known to the services.
struct ChapterConversion {
  static void Describe(ClassDescription& is);

  struct LevelConversion {
    static void Describe(ClassDescription& is);

    int gameLevel = 0;
    int convertedLevel = 0;
  };

  // -1 for a level that keeps its number.
  int GetLevelConversion(int gameLevel) const;

  std::string chapterName;
  std::string mapId;  // empty: its own name
  std::vector<LevelConversion> levelsConversion;
};

// Who the player is and where they stand: what goes along with every report. Each answer is as of now.
class PlayerContext : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Nothing else may be asked without one.
  bool HasSave() const;
  QVMemoryCard& GetMemoryCard() const;
  // Both are there also while the game ends.
  BlackBoard& GetBlackBoard() const;
  QVManager& Root() const { return *root; }

  std::string GetPlayerId() const;
  std::string GetMapId() const;
  const ChapterConversion* GetChapterConversion(const std::string& chapterName) const;

  // The levels last and farthest played, by the numbers under which they are reported.
  int GetLastLevel() const;
  int GetMaxLevel() const;

  // A tier is a difficulty: the chosen one, and those at which levels of the chosen chapter were last played.
  int GetDifficulty() const;
  const std::string& ChosenChapter() const;
  int GetLevelPlayingTier(int level) const;
  int GetLastLevelTier() const { return GetLevelPlayingTier(GetLastLevel()); }
  int GetMaxLevelTier() const { return GetLevelPlayingTier(GetMaxLevel()); }
  int GetLastLevelTierWin() const;

  int GetTotalPowerUpsBalance() const;
  Reports::AnalyticsUserData GetUserData() const;

  void WhenCreated() override;

  std::vector<ChapterConversion> chaptersConversions;
  std::string lastScreenName = "Init";
  Ref<AnalyticsManager> analyticsManager;

 private:
  Ref<QVManager> root;
  mutable Ref<BlackBoard> blackBoard;
};

}  // namespace qv
