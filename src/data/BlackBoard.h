#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/Singleton.h"
#include "data/levels/GoalsSummary.h"
#include "data/levels/Level.h"
#include "platform/base/Hold.h"
#include "platform/base/Random.h"

namespace qv {

struct AnalyticsPelmarConfig;
struct AnalyticsQELConfig;
struct PelmarPlaftormsConfig;

// Passes values from one scene to the next: the level to play, its difficulty, where the player came from,
// and the result of the last level. Values are kept until they are overwritten or reset.
class BlackBoard : public PersistentSingleton<BlackBoard> {
 public:
  static void Describe(ClassDescription& is);

  enum DifficultEnum { Normal = 0, Expert = 1, Min = 3 };
  // The goals of each board of a level, keyed by the board's number.
  using Goals = std::map<int, std::vector<GoalWinConditionData>>;

  inline static Event<> OnBlackBoardReady;
  inline static Event<> OnBlackBoardDestroyed;
  // Whether the blackboard exists. If not, wait for OnBlackBoardReady before using it.
  static bool IsReady() { return static_cast<bool>(ready); }

  // Summarises the goals of a level. Set by src/levelflow, because only the code there can count the targets
  // on the boards.
  inline static std::function<Goals(const std::string& chapter, const qv::Level& level)> SummarizeLevel;

  void WhenCreated() override;
  void WhenDestroyed() override;

  // Resets the level number and the flags for the player's progress. Keeps the level's record, chapter and
  // difficulty.
  void Reset();

  // The maximum frame rate. Only applied when the blackboard is created.
  int framesPerSecond = 60;

  // Blocks input to the UI until UnlockEventSystem is called or the scene changes. The lock is not counted,
  // so one unlock is enough.
  void LockEventSystem();
  void UnlockEventSystem() { eventSystemLock.Release(); }

  // ---- Analytics settings, any of which may be null ----
  static constexpr const char* PELMAR_PLATFORM_ID_IOS = "IOS";
  static constexpr const char* PELMAR_PLATFORM_ID_ANDROID = "ANDROID";
  static constexpr const char* PELMAR_PLATFORM_ID_AMAZON = "AMAZON";
  const AnalyticsPelmarConfig* Pelmar() const;
  const PelmarPlaftormsConfig* pelmarPlatformConfig = nullptr;
  const AnalyticsQELConfig* QEL = nullptr;

  // ---- Level to play ----
  std::string chapterName;
  int levelNumber = 0;  // starts at 1
  DifficultEnum difficulty = Normal;
  // The number of levels on all earlier planets, or -1 if unknown. It is added to levelNumber to get the
  // number that the player sees.
  int levelNumberToStart = -1;

  // Returns the level's record, or null if it has not been set.
  const qv::Level* Level() const { return level ? &*level : nullptr; }
  // Like Level, but also returns null if there is no blackboard.
  static const qv::Level* ChosenLevel() { return ready ? ready->Level() : nullptr; }
  // Sets the level's record and summarises its goals.
  void SetLevel(std::optional<qv::Level> newLevel);
  // Returns false if the levels index has changed since SetLevel was called.
  bool IsLevelCurrent() const;
  const Goals& LevelGoals() const { return goals; }
  // The random number generator that decides which of the boards' colours are swapped. The goals depend on
  // the colours, but are counted before the level is loaded. Both steps therefore start with a copy of this
  // generator, so that they get the same colours.
  const Random& ColorRandom() const { return colorRandom; }

  // ---- Robot that accompanies the player ----
  std::string brivoSelectedName;
  std::string brivoPowerUpName;

  // ---- The player's progress ----
  bool wasAlreadyCompleted = false;  // whether the player had completed this level before
  bool isFarthestLevel = false;      // whether this is the farthest level that the player has reached
  bool isRestart = false;
  bool isWin = false;         // whether the last level was won
  bool cameFromGame = false;  // whether the player is returning from a level
  bool cameFromMap = false;   // whether the player is switching between planets
  // Whether a level is being loaded, so that a second one cannot be started. Reset once the next scene has
  // loaded.
  bool isLoadingLevel = false;

 private:
  static inline Ref<BlackBoard> ready;

  std::optional<qv::Level> level;
  int revision = 0;  // value of GameLevels::Revision() when the level was set
  Goals goals;
  Random colorRandom;
  Hold eventSystemLock;
};

}  // namespace qv
