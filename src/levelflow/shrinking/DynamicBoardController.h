#pragma once

#include <optional>

#include "board/AbstractBoardController.h"
#include "board/BoardCoord.h"
#include "data/layout/ReduceKind.h"
#include "platform/base/Hold.h"

namespace qv {

class AbstractLoseCondition;
class BoardData;
class Match3BoardPiece;

namespace layout {
class LayoutBoard;
struct ControllerInfo;
}  // namespace layout

// An edge from which the board loses lines. A line is a row or a column.
struct BoardReduction {
  static void Describe(ClassDescription& is);

  ReduceKind reduction = ReduceKind::None;
  int relativeStartIndex = 0;  // number of lines that have already been removed
};

// An action that happens once, when turnToAct moves are left.
struct OneUseAction {
  int turnToAct = 0;
  bool hasActed = false;
};

// Cells that are removed together.
struct ToDestroyListsContainer {
  std::vector<Ref<Match3BoardPiece>> toDestroyPieces;
};

// Shrinks the board: whenever the number of remaining moves reaches one of doActionOnTurns, each edge in
// reductions loses a row or a column. The player can't move while this happens. Spawners move inwards before
// their cells are removed.
class DynamicBoardController : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);

  // Held by objects that need the board to keep its shape, such as a creature with a tentacle on it.
  inline static HoldCounter reductionBlock{"shrinking"};
  static bool CanReduceBoard() { return !reductionBlock.IsHeld(); }

  std::vector<BoardReduction> reductions;
  std::vector<int> doActionOnTurns;
  float reduceDuration = 0.1f;  // seconds before each line is removed
  std::string reduceAudioEvent;
  bool skipAction = false;  // whether to skip the next action that is due

  // Applies the settings of a layout.
  static void Fill(DynamicBoardController& controller, const layout::ControllerInfo& info,
                   const layout::LayoutBoard& board);

  void InitComponent() override;
  void WhenDisabled() override;

  // Returns the number of moves until the next line is removed, including the move that removes it. Returns 0
  // while a line is being removed, and nullopt if no further line will be removed.
  std::optional<int> MovesUntilNextLine() const;

  // Removes this number of lines from each edge as soon as the board is at rest.
  virtual void StartAction(int actionsToLaunch);

 protected:
  using Steps = std::vector<ToDestroyListsContainer>;

  // Called after a move has been made and counted.
  virtual void HandleOnNewMove() { Start(DelayedActionLaunch(0)); }
  // Called reduceDuration seconds before these cells are removed.
  virtual void AnnounceStep(const ToDestroyListsContainer&) {}

  Routine DelayedActionLaunch(float delay);

  Owner listening;  // subscriptions that last until the board is won
  Ref<BoardData> grid;
  Ref<AbstractLoseCondition> moves;

 private:
  Steps GetBoardPiecesToBeDestroyed(int lines);
  std::optional<BoardZone> NextLine(const BoardReduction& edge) const;
  Routine ReduceBoardInSteps(Steps steps);
  Routine WaitForStillBoard();
  bool IsBoardStill() const;
  void MoveSpawnersToTheirNewBoardPiece(const ToDestroyListsContainer& step) const;
  void RemovePieces(const ToDestroyListsContainer& step) const;
  void HandleOnWinGame();

  std::vector<OneUseAction> oneUseActions;
  bool isMoveCounted = false;  // whether a move has been counted, but its action hasn't started yet
  int linesUnderWay = 0;       // lines that will be removed as soon as the board is at rest
};

}  // namespace qv
