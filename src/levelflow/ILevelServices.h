#pragma once

#include <optional>
#include <string>

#include "platform/base/Event.h"

namespace qv {

struct Reward;

// What a level asks of the game around it: lives, the saved progress and the inbox. Without any, as in tests
// and tools, a level costs nothing, leaves no trace and plays all the same.
class ILevelServices {
 public:
  // Those of the running game, or null.
  static ILevelServices* Current() { return current; }

  struct LevelResult {
    int stars = 0;
    int score = 0;
  };

  // ---- When a level may begin ----
  inline static Event<> OnReady;
  inline static Event<> OnLoadingScreenEnded;
  // The game has started up.
  virtual bool IsReady() const = 0;
  // Begins to start the game up, unless somebody has.
  virtual void MakeReady() = 0;
  // The loading screen still covers the level.
  virtual bool IsLoadingScreenShown() const = 0;

  // ---- Lives ----
  virtual void ConsumeLife() = 0;
  // Gives one back if any is missing.
  virtual void RecoverLife() = 0;

  // ---- The player's progress on a planet; levels count from 0 ----
  virtual std::optional<LevelResult> ResultOf(const std::string& chapter, int level) const = 0;
  virtual void RecordResult(const std::string& chapter, int level, LevelResult result) = 0;
  virtual void AddWin() = 0;
  virtual void UnlockChapter(const std::string& chapter) = 0;

  // ---- Tiles that this level has brought for a mission; nothing without such a mission or such tiles ----
  struct MissionTiles {
    std::string icon;
    int count = 0;
  };
  // What the win has added to the mission.
  virtual std::optional<MissionTiles> MissionTilesGained() const { return std::nullopt; }
  // What a loss would take from a mission that is still open.
  virtual std::optional<MissionTiles> MissionTilesAtStake() const { return std::nullopt; }

  // Puts a reward into the inbox of the planet on which the player is.
  virtual void SendRewardToInbox(const Reward& reward) = 0;

  // Writes down everything that has changed.
  virtual void SaveGame() = 0;

 protected:
  ~ILevelServices() = default;
  static inline ILevelServices* current = nullptr;
};

}  // namespace qv
