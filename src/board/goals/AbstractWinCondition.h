#pragma once

#include <string>
#include <vector>

#include "board/goals/GoalData.h"
#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class Sprite;

// A goal of a board. Every board has one composite goal below its object, and the goals that the level asks
// for below that. A goal counts what it needs; the composite tells the engine when all of them are met.
class AbstractWinCondition : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events of all goals, heard by the level's interface ----
  // A number of stars has been reached.
  inline static Event<int> OnNewStarReached;
  // A goal's counter has changed: the goal, the new text, what was taken off, and the tile that did it, if
  // any.
  inline static Event<AbstractWinCondition&, const std::string&, const std::string&, AbstractTile*>
      OnUpdateGoalInfo;
  // A goal wants a counter: the goal, its text, whether tiles fly to it, and what it counts, if it counts
  // tiles.
  inline static Event<AbstractWinCondition&, const std::string&, bool, const DestroyTilesPair*>
      OnCreateAndInitializeGoalInfo;

  // This goal is met.
  Event<> OnWinChecked;

  // Called when the board is made ready. Overrides call this one first.
  virtual void InitComponent();
  // The board has been played: its goals count nothing any more.
  void WhenDisabled() override { listening.EndAllOwned(); }

  // What is wrong with the goal as the level asks for it; empty if nothing.
  virtual std::string CheckErrors() const { return ""; }

  // True when the goal is met.
  virtual bool Check() = 0;
  // From 0 to 1.
  virtual float CalculateObjectiveProgress() const = 0;
  // The picture for the goal's counter of this number, or null.
  virtual const Sprite* GetThumbnail(int) const { return nullptr; }
  virtual std::vector<AbstractWinCondition*> GetWinConditions() { return {this}; }
  // What they ask for, for those who help or hinder the player: one item for each of GetWinConditions.
  virtual std::vector<GoalData> GetCondition() { return {GoalData()}; }
  virtual WinConditionStatusData GetWinConditionStatus() const { return {ObjectiveStatus()}; }
  // True if its entries ask for numbers of destroyed tiles, all at the same time.
  virtual bool CollectsTiles() const { return false; }
  virtual int GetObjectivesLeft() const { return 0; }
  // Goals about the score note how many moves are left when it is first enough.
  virtual void UpdateMinimumWinRequirement() {}
  // Asks for the goal's counters.
  virtual void InitializeGoalInfo() {}

  // Looks whether the goal is met, and says so.
  void CheckWin();
  void RaiseOnWinChecked();
  bool IsConditionAchieved() const { return isConditionAchieved; }

  // Set by a composite: the goal only marks itself as met.
  bool dontRaiseWin = false;
  int starsReached = 0;
  // The moves that were left when the least that wins was reached; -1 before that.
  int cachedRemainingPlayAmount = -1;
  // Held by whoever wants to see the end of something before the board is won.
  HoldCounter winBlock{"win"};

 protected:
  void LaunchNewStartReachedEvent(int star);

  // Whoever counts listens in this name, which ends with the board.
  Owner listening;

 private:
  void HandleOnGameUiInitialized();

  bool isConditionAchieved = false;
};

}  // namespace qv
