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

// The map ID and the level numbers under which a planet is reported to the analytics services.
struct ChapterConversion {
  static void Describe(ClassDescription& is);

  struct LevelConversion {
    static void Describe(ClassDescription& is);

    int gameLevel = 0;
    int convertedLevel = 0;
  };

  // Returns the number under which a level is reported, or -1 if it is reported under its own number.
  int GetLevelConversion(int gameLevel) const;

  std::string chapterName;
  std::string mapId;  // if empty, chapterName is used
  std::vector<LevelConversion> levelsConversion;
};

// Data on the player and their progress that is included in most reports. All methods return current values.
class PlayerContext : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Whether the save has been loaded. Most other methods of this class require this.
  bool HasSave() const;
  QVMemoryCard& GetMemoryCard() const;
  // GetBlackBoard and Root also work while the game is shutting down.
  BlackBoard& GetBlackBoard() const;
  QVManager& Root() const { return *root; }

  std::string GetPlayerId() const;
  std::string GetMapId() const;
  const ChapterConversion* GetChapterConversion(const std::string& chapterName) const;

  // These methods return the level numbers used in reports: GetLastLevel for the last level played,
  // GetMaxLevel for the highest one.
  int GetLastLevel() const;
  int GetMaxLevel() const;

  // In reports, "tier" means the difficulty. GetDifficulty returns the selected one. The methods with "Tier"
  // in their names return the difficulty at which a level of the selected planet was last played or won.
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
