/*
 * Turns destroyed tiles and direct hits into changes of a cell's owner. Both paths end in
 * HitPiece, which asks the BattleController whose turn it is, and SetOwner then stores the result
 * and raises the event. Until JoinBattle has found the controller, hits have no effect.
 */
#include "levelflow/versus/BattleBoardPiece.h"

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/versus/BattleController.h"
#include "platform/describe/Describe.h"

namespace qv {

const EnumNames& NamesOf(BattleOwner) {
  static const EnumNames names{"none", "player", "enemy"};
  return names;
}

void BattleBoardPiece::Describe(ClassDescription& is) {
  is.Extends<Match3BoardPiece>();
  is.Named("BattleBoardPiece");
  is.Field("ownedBy", &BattleBoardPiece::ownedBy);
}

void BattleBoardPiece::InitComponent(Match3BoardRenderer& renderer) {
  Match3BoardPiece::InitComponent(renderer);
  Start(JoinBattle());
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(this, &BattleBoardPiece::HandleOnAnyTileDestroyed);
  Match3Logic::OnWinGame.Subscribe(this, [this] {
    // After the win, further destroyed tiles no longer change the owner.
    Match3TurnDirector::OnAnyTileDestroyed.Unsubscribe(this, &BattleBoardPiece::HandleOnAnyTileDestroyed);
  });
}

// Waits for a frame, because the board's controllers are initialised after its pieces.
Routine BattleBoardPiece::JoinBattle() {
  co_await NextFrame();
  if (const BoardData* board = GetBoardData())
    battleController = board->Object().FindInTree<BattleController>();
  // Sets the owner to its present value, just to raise the event and announce the starting owner.
  SetOwner(ownedBy);
}

void BattleBoardPiece::SetOwner(PieceOwnedBy owner) {
  ownedBy = owner;
  OnBattelBoardPieceOwnerChanged(*this);
}

void BattleBoardPiece::HitPiece() {
  if (!battleController || battleController->turn == BattleController::TurnStates::none) return;
  battleController->IsEnemyTurn() ? SetOwnedByEnemy() : SetOwnedByPlayer();
}

int BattleBoardPiece::GetLayersLeft() const {
  return ownedBy == PieceOwnedBy::player ? 0 : ownedBy == PieceOwnedBy::none ? 1 : 2;
}

void BattleBoardPiece::HandleOnAnyTileDestroyed(AbstractTile& destroyed) {
  // The event is raised for tiles anywhere on the board, so each piece picks out its own.
  if (destroyed.BoardPiece() != this) return;
  Match3Manager::Instance()->match3TurnDirector->LockDestroyTurn(this, [this] { HitPiece(); });
}

}  // namespace qv
