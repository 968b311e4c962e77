#pragma once

#include <optional>
#include <string>

#include "platform/base/Event.h"

namespace qv {

struct Reward;

// What a level needs from the rest of the game: lives, saved progress and the inbox. If there is no instance,
// as in tests and tools, the level can still be played. It then costs no life, and nothing is saved.
class ILevelServices {
 public:
  // Returns the instance of the running game, or null.
  static ILevelServices* Current() { return current; }

  struct LevelResult {
    int stars = 0;
    int score = 0;
  };

  // ---- Startup ----
  inline static Event<> OnReady;
  inline static Event<> OnLoadingScreenEnded;
  // Returns whether the game has finished starting up.
  virtual bool IsReady() const = 0;
  // Starts up the game, unless this has already begun.
  virtual void MakeReady() = 0;
  // Returns whether the loading screen still covers the level.
  virtual bool IsLoadingScreenShown() const = 0;

  // ---- Lives ----
  virtual void ConsumeLife() = 0;
  // Gives a life back, unless the lives are full.
  virtual void RecoverLife() = 0;

  // ---- The player's progress on a planet; level numbers start at 0 ----
  virtual std::optional<LevelResult> ResultOf(const std::string& chapter, int level) const = 0;
  virtual void RecordResult(const std::string& chapter, int level, LevelResult result) = 0;
  virtual void AddWin() = 0;
  virtual void UnlockChapter(const std::string& chapter) = 0;

  // ---- Tiles collected for a mission in this level; nullopt if there is no mission or no tile ----
  struct MissionTiles {
    std::string icon;
    int count = 0;
  };
  // Returns the tiles that the win has added to the mission.
  virtual std::optional<MissionTiles> MissionTilesGained() const { return std::nullopt; }
  // Returns the tiles of an unfinished mission that the player would lose together with the level.
  virtual std::optional<MissionTiles> MissionTilesAtStake() const { return std::nullopt; }

  // Puts a reward into the inbox of the player's current planet.
  virtual void SendRewardToInbox(const Reward& reward) = 0;

  // Saves all changes.
  virtual void SaveGame() = 0;

 protected:
  ~ILevelServices() = default;
  static inline ILevelServices* current = nullptr;
};

}  // namespace qv
