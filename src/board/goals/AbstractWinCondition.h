#pragma once

#include <string>
#include <vector>

#include "board/goals/GoalData.h"
#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class Sprite;

// A goal of a board. Every board has one composite goal below its object, which contains the goals that the
// level asks for. Each goal counts its own progress; the composite tells the engine when all of them are met.
class AbstractWinCondition : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events of all goals, for the level's UI ----
  // Raised when the score reaches another star, with the number of stars.
  inline static Event<int> OnNewStarReached;
  // Raised when a goal's counter changes, with the goal, the new text, the change as a text such as "-1", and
  // the tile that caused it or null.
  inline static Event<AbstractWinCondition&, const std::string&, const std::string&, AbstractTile*>
      OnUpdateGoalInfo;
  // Raised when a goal needs a counter, with the goal, its text, whether tiles fly to the counter, and the
  // tiles that it counts or null.
  inline static Event<AbstractWinCondition&, const std::string&, bool, const DestroyTilesPair*>
      OnCreateAndInitializeGoalInfo;

  // Raised when this goal is met.
  Event<> OnWinChecked;

  // Called when the board is initialised. Overrides must call the base class first.
  virtual void InitComponent();
  // Stops counting when the board is deactivated.
  void WhenDisabled() override { listening.EndAllOwned(); }

  // Returns a description of the errors in the goal's settings, or an empty string if there are none.
  virtual std::string CheckErrors() const { return ""; }

  // Whether the goal is met.
  virtual bool Check() = 0;
  // Returns the completed fraction, from 0 to 1.
  virtual float CalculateObjectiveProgress() const = 0;
  // Returns the icon for the goal's counter with this index, or null.
  virtual const Sprite* GetThumbnail(int) const { return nullptr; }
  virtual std::vector<AbstractWinCondition*> GetWinConditions() { return {this}; }
  // Returns what the goals ask for, with one item for each entry of GetWinConditions. Used by mechanics that
  // help or hinder the player.
  virtual std::vector<GoalData> GetCondition() { return {GoalData()}; }
  virtual WinConditionStatusData GetWinConditionStatus() const { return {ObjectiveStatus()}; }
  // Whether the goal is to destroy certain numbers of tiles, all of which are counted at the same time.
  virtual bool CollectsTiles() const { return false; }
  virtual int GetObjectivesLeft() const { return 0; }
  // Overridden by score goals, which set cachedRemainingPlayAmount when the score first reaches the minimum
  // for a win.
  virtual void UpdateMinimumWinRequirement() {}
  // Requests the goal's counters from the UI.
  virtual void InitializeGoalInfo() {}

  // Raises OnWinChecked if the goal is met.
  void CheckWin();
  void RaiseOnWinChecked();
  bool IsConditionAchieved() const { return isConditionAchieved; }

  // Set by the composite goal. If true, the goal only sets isConditionAchieved and does not raise
  // OnWinChecked.
  bool dontRaiseWin = false;
  int starsReached = 0;
  // The moves left when the minimum for a win was reached; -1 before that.
  int cachedRemainingPlayAmount = -1;
  // Held to delay the win until something has finished.
  HoldCounter winBlock{"win"};

 protected:
  void LaunchNewStartReachedEvent(int star);

  // Owns the event subscriptions that count progress. They end when the board is deactivated.
  Owner listening;

 private:
  void HandleOnGameUiInitialized();

  bool isConditionAchieved = false;
};

}  // namespace qv
