#pragma once

#include <optional>
#include <vector>

#include "engine/moves/PossibleMatch.h"
#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractWinCondition;

// Soaks a board: keeps the level from being won or lost, and whenever the board settles fires groups of swaps
// at it, faster and more carelessly than any player would. What it finds wrong goes to the log.
class QVAutoMatcherTester : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Either of its limits is reached, and the board has settled.
  Event<> OnTestEnded;

  void WhenCreated() override;
  void EachLateFrame() override;
  void WhenDestroyed() override;

  int TotalSwitches() const { return currentTotalSwitches; }

  // One of these moves that shares no tile with those chosen for this group.
  std::optional<PossibleMatch> PossibleMatchChooser(const std::vector<PossibleMatch>& moves);
  static bool PossibleMatchesShareTiles(const PossibleMatch& one, const PossibleMatch& other);
  static bool CheckIfPossibleMatchIsStillValid(const PossibleMatch& move);
  static AbstractTile* GetDestinationTile(const PossibleMatch& move);

  // Complains of each tile that a finger could not reach.
  void TestAllTileColliders() const;
  void TestTileCollider(const AbstractTile& tile) const;

  int switchesBeforeStoppingForStableBoard = 0;  // then the board may settle
  // The test ends with the first of these two. The seconds are real ones.
  int switchesBeforeTheGameCanBeEnded = 0;
  float secondsBeforeTestCanFinish = 180;
  bool canWinOnTestEnd = false;
  bool canLoseOnTestEnd = false;
  int maxSwitchesAtTheSameTime = 0;
  float chanceToDoFailSwitch = 0;     // percent of the swaps that are made blindly
  float chanceToIncludeTriggers = 0;  // percent of the others that prefer power tiles
  float timeBetweenSwitchesGroup = 0.1f;
  bool testColliderOfTileToSwap = false;
  bool testCollidersOfAllTilesOnStableBoard = false;
  bool disableSpawnersMasks = false;  // new tiles are seen before they come in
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
  std::optional<float> originalTimeScale;  // known once the first board has been shown
  RoutineRef chain;
  Subscription settling;
  Ref<AbstractWinCondition> mutedGoals;
  Hold noLoss;
};

}  // namespace qv
