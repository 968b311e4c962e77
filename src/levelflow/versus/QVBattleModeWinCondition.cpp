/*
 * Counts the board cells that the player owns and turns the count into a win, a progress value and
 * a counter on screen. A change of owner triggers a recount and a display update at once, but a
 * win is only recognised when the board is stable or the moves have run out. CountPieces has to
 * run before CustomUpdateGoalInfo, which compares the new count with the previous one.
 */
#include "levelflow/versus/QVBattleModeWinCondition.h"

#include <algorithm>

#include "board/Board.h"
#include "board/BoardData.h"
#include "engine/flow/Match3Logic.h"
#include "levelflow/goals/LoseMoves.h"
#include "levelflow/versus/BattleBoardPiece.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"

namespace qv {

void QVBattleModeWinCondition::Describe(ClassDescription& is) {
  using Goal = QVBattleModeWinCondition;
  is.Extends<AbstractWinCondition>();
  is.Named("QVBattleModeWinCondition");
  is.Field("battlePiecesToOwn", &Goal::battlePiecesToOwn);
  is.Field("player01Key", &Goal::player01Key);
  is.Field("player02Key", &Goal::player02Key);
  is.Field("goalThumbnail", &Goal::goalThumbnail);
}

std::string QVBattleModeWinCondition::CheckErrors() const {
  const auto pieces = Object().FindInParents<Board>()->Object().FindAllInTree<BattleBoardPiece>(Search::ALL);
  return std::ssize(pieces) < battlePiecesToOwn
             ? Format("the board only has {} cells to conquer", pieces.size())
             : "";
}

void QVBattleModeWinCondition::InitComponent() {
  AbstractWinCondition::InitComponent();
  canWin = false;
  CountPieces();
  // Kept so that TilesToReachAtFirst still gives the starting number after later recounts.
  piecesAtFirst = playerPieces;
  CustomUpdateGoalInfo();
  BattleBoardPiece::OnBattelBoardPieceOwnerChanged.Subscribe(&listening, [this](BattleBoardPiece&) {
    CountPieces();
    CustomUpdateGoalInfo();
  });
  Match3Logic::OnStableBoard.Subscribe(&listening, [this] { HandleOnStableBoard(); });
}

void QVBattleModeWinCondition::CountPieces() {
  // Moves the last count to oldPlayerPieces before counting from zero, so that the difference
  // gives the gain.
  oldPlayerPieces = std::exchange(playerPieces, 0);
  for (const AbstractBoardPiece* any : Object().FindInParents<BoardData>()->GetAllPiecesInBoard())
    if (const auto* piece = dynamic_cast<const BattleBoardPiece*>(any))
      playerPieces += piece->ownedBy == BattleOwner::player;
}

// Updates the goal's counter. It shows the number of missing cells, so a gain is displayed with a minus sign.
void QVBattleModeWinCondition::CustomUpdateGoalInfo() {
  // With a goal of 50, going from 12 to 15 cells shows 35 and "-3"; falling back to 12 shows 38
  // and "+3".
  const int gain = playerPieces - oldPlayerPieces;
  OnUpdateGoalInfo(*this, ToText(GetCurrentTilesToReach()), (gain < 0 ? "+" : "-") + ToText(std::abs(gain)),
                   nullptr);
}

void QVBattleModeWinCondition::HandleOnStableBoard() {
  // canWin stays set once reached, but Check compares the count again, so cells lost later still
  // prevent the win.
  if (GetCurrentTilesToReach() <= 0) canWin = true;
  if (!IsConditionAchieved()) CheckWin();
}

bool QVBattleModeWinCondition::IsDecided() const {
  const auto* moves = dynamic_cast<const LoseMoves*>(Object().FindInParents<Board>()->LoseCondition());
  return canWin || (moves && moves->RemainingMoves() < 1);
}

bool QVBattleModeWinCondition::Check() { return GetCurrentTilesToReach() <= 0 && IsDecided(); }

float QVBattleModeWinCondition::CalculateObjectiveProgress() const {
  // Also covers a goal of 0, which would otherwise divide by zero below. With 12 of 50 cells the
  // result is 0.24.
  if (playerPieces >= battlePiecesToOwn) return 1;
  return static_cast<float>(playerPieces) / static_cast<float>(battlePiecesToOwn);
}

WinConditionStatusData QVBattleModeWinCondition::GetWinConditionStatus() const {
  const int missing = GetCurrentTilesToReach();
  // Until the goal is decided, a surplus is passed on as a negative number, such as -2; afterwards
  // it becomes 0.
  return {{.boardPieceType = &InfoOf<BattleBoardPiece>(),
           .remaining = missing <= 0 && IsDecided() ? 0 : missing}};
}

}  // namespace qv
