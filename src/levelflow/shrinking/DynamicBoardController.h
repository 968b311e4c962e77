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

// One edge from which a board loses lines.
struct BoardReduction {
  static void Describe(ClassDescription& is);

  ReduceKind reduction = ReduceKind::None;
  int relativeStartIndex = 0;  // so many it has taken
};

// Something that happens once, when so many moves are left.
struct OneUseAction {
  int turnToAct = 0;
  bool hasActed = false;
};

// The cells that go together.
struct ToDestroyListsContainer {
  std::vector<Ref<Match3BoardPiece>> toDestroyPieces;
};

// Shrinks its board: whenever the moves come down to one of its counts, each of its edges loses a line. The
// player waits meanwhile, and spawners move inwards before their cells go.
class DynamicBoardController : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);

  // Held by whoever needs the board as it is, such as a creature that reaches into it.
  inline static HoldCounter reductionBlock{"shrinking"};
  static bool CanReduceBoard() { return !reductionBlock.IsHeld(); }

  std::vector<BoardReduction> reductions;
  std::vector<int> doActionOnTurns;
  float reduceDuration = 0.1f;  // seconds before each line goes
  std::string reduceAudioEvent;
  bool skipAction = false;  // what is due next is left out

  // Takes over what a layout says of it.
  static void Fill(DynamicBoardController& controller, const layout::ControllerInfo& info,
                   const layout::LayoutBoard& board);

  void InitComponent() override;
  void WhenDisabled() override;

  // The line goes with the last of them; 0 until it has gone.
  std::optional<int> MovesUntilNextLine() const;

  // Takes so many lines from each edge, as soon as the board is still.
  virtual void StartAction(int actionsToLaunch);

 protected:
  using Steps = std::vector<ToDestroyListsContainer>;

  // A move has been made and counted off.
  virtual void HandleOnNewMove() { Start(DelayedActionLaunch(0)); }
  // These cells go in reduceDuration.
  virtual void AnnounceStep(const ToDestroyListsContainer&) {}

  Routine DelayedActionLaunch(float delay);

  Owner listening;  // until the board is won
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
  bool isMoveCounted = false;  // its line is called for in a moment
  int linesUnderWay = 0;       // they go as soon as the board is still
};

}  // namespace qv
