#pragma once

#include <optional>
#include <vector>

#include "engine/moves/PossibleMatch.h"
#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractWinCondition;

// Stress test for a board. It prevents the level from being won or lost, and makes groups of swaps whenever
// the board has settled, faster and less carefully than any player. Problems are logged.
class QVAutoMatcherTester : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Raised when the test has ended: when the board settles after enough swaps have been made or enough time
  // has passed.
  Event<> OnTestEnded;

  void WhenCreated() override;
  void EachLateFrame() override;
  void WhenDestroyed() override;

  int TotalSwitches() const { return currentTotalSwitches; }

  // Returns a random move that shares no tile with the other moves in the current group of swaps. Returns
  // nothing if there is none.
  std::optional<PossibleMatch> PossibleMatchChooser(const std::vector<PossibleMatch>& moves);
  static bool PossibleMatchesShareTiles(const PossibleMatch& one, const PossibleMatch& other);
  static bool CheckIfPossibleMatchIsStillValid(const PossibleMatch& move);
  static AbstractTile* GetDestinationTile(const PossibleMatch& move);

  // Logs an error for each tile that cannot be reached by touch.
  void TestAllTileColliders() const;
  void TestTileCollider(const AbstractTile& tile) const;

  int switchesBeforeStoppingForStableBoard = 0;  // swaps to make before the board may settle
  // The test ends when the board settles after either of these limits has been reached. The time is real
  // time.
  int switchesBeforeTheGameCanBeEnded = 0;
  float secondsBeforeTestCanFinish = 180;
  bool canWinOnTestEnd = false;
  bool canLoseOnTestEnd = false;
  int maxSwitchesAtTheSameTime = 0;
  float chanceToDoFailSwitch = 0;     // percentage of swaps that are made without looking for a match
  float chanceToIncludeTriggers = 0;  // percentage of the remaining swaps that prefer power tiles
  float timeBetweenSwitchesGroup = 0.1f;
  bool testColliderOfTileToSwap = false;
  bool testCollidersOfAllTilesOnStableBoard = false;
  bool disableSpawnersMasks = false;  // makes new tiles visible before they enter the board
  float forcedTimeScale = 1;

 private:
  void HandleOnShowBoard(float, float);
  void HandleOnStableBoard();
  Routine LogicChain();
  Routine SwitcherControl();
  void WinLoseUnlockerControl();
  void LaunchSomeMatchSwitch();
  bool LaunchMatchSwitch(const PossibleMatch& move);
  void LaunchRandomSwitch();
  AbstractTile* GetValidNeighbour(const AbstractTile& tile) const;
  void CountSwitch();
  bool Happens(float percent) const;
  bool IsOutOfSwitches() const { return currentTotalSwitches >= switchesBeforeTheGameCanBeEnded; }
  bool IsOutOfTime() const;

  std::vector<PossibleMatch> chosenPossibleMatches;
  int currentSwitchesSinceStableBoard = 0;
  int currentTotalSwitches = 0;
  double initialTimeOnStart = 0;
  bool isDoingSwitches = false;
  std::optional<float> originalTimeScale;  // set when the first board is shown
  RoutineRef chain;
  Subscription settling;
  Ref<AbstractWinCondition> mutedGoals;
  Hold noLoss;
};

}  // namespace qv
