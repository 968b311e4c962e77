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

// Carries values from one scene to the next: which level to play and how, where the player comes from, and
// how the last level ended. It stays as its writers left it.
class BlackBoard : public PersistentSingleton<BlackBoard> {
 public:
  static void Describe(ClassDescription& is);

  enum DifficultEnum { Normal = 0, Expert = 1, Min = 3 };
  // What is asked for on each board of a level, by the board's number.
  using Goals = std::map<int, std::vector<GoalWinConditionData>>;

  inline static Event<> OnBlackBoardReady;
  inline static Event<> OnBlackBoardDestroyed;
  // Whoever needs it early proceeds if this is true, and else waits for OnBlackBoardReady.
  static bool IsReady() { return static_cast<bool>(ready); }

  // Sums up the goals of a level of this chapter. Set by the level flow, which can count them on its boards.
  inline static std::function<Goals(const std::string& chapter, const qv::Level& level)> SummarizeLevel;

  void WhenCreated() override;
  void WhenDestroyed() override;

  // Forgets how the last level went and which number it had; its record, chapter and difficulty stay.
  void Reset();

  // How often the game is drawn at most; it holds from the moment this is made.
  int framesPerSecond = 60;

  // Keeps all fingers from the interface, at most until the next scene. One unlock undoes any number of
  // locks.
  void LockEventSystem();
  void UnlockEventSystem() { eventSystemLock.GiveBack(); }

  // ---- The settings of the analytics; each may be null ----
  static constexpr const char* PELMAR_PLATFORM_ID_IOS = "IOS";
  static constexpr const char* PELMAR_PLATFORM_ID_ANDROID = "ANDROID";
  static constexpr const char* PELMAR_PLATFORM_ID_AMAZON = "AMAZON";
  const AnalyticsPelmarConfig* Pelmar() const;
  const PelmarPlaftormsConfig* pelmarPlatformConfig = nullptr;
  const AnalyticsQELConfig* QEL = nullptr;

  // ---- The level to play ----
  std::string chapterName;
  int levelNumber = 0;  // from 1
  DifficultEnum difficulty = Normal;
  // What a place on the map adds to its number to get the level's; -1 if it is not known.
  int levelNumberToStart = -1;

  // Its record, or null as long as nobody has looked it up.
  const qv::Level* Level() const { return level ? &*level : nullptr; }
  // The same for those who may stand in a scene without any level.
  static const qv::Level* ChosenLevel() { return ready ? ready->Level() : nullptr; }
  // Sums up the goals as well.
  void SetLevel(std::optional<qv::Level> newLevel);
  // False if the levels have changed since then.
  bool IsLevelCurrent() const;
  const Goals& LevelGoals() const { return goals; }
  // The chance by which its boards exchange colours: the same for those on which the goals are counted before
  // the level as for those that are played.
  const Random& ColorChance() const { return colorChance; }

  // ---- The robot that the player takes along ----
  std::string brivoSelectedName;
  std::string brivoPowerUpName;

  // ---- The player's way ----
  bool wasAlreadyCompleted = false;  // the level had been completed before
  bool isFarthestLevel = false;      // no later one has been reached
  bool isRestart = false;
  bool isWin = false;         // of the last level
  bool cameFromGame = false;  // the player returns from a level
  bool cameFromMap = false;   // the player changes from one planet to another
  // A level is on its way, so no other one is begun. Ends with the next scene.
  bool isLoadingLevel = false;

 private:
  static inline Ref<BlackBoard> ready;

  std::optional<qv::Level> level;
  int edition = 0;  // of the levels that it was taken from
  Goals goals;
  Random colorChance;
  Hold eventSystemLock;
};

}  // namespace qv
