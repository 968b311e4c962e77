/*
 * Changes the shape of the board when a behaviour asks for it: cells are taken out and brought
 * back, and sleeping cells are woken zone by zone. The requests arrive as BaseBehaviour events,
 * which the helpers subscribe to in WhenCreated. A temporary removal stores an entry in
 * toReEnablePieces, each new move raises its count, and a stable board restores the cell once the
 * count is full. A spawner in a removed cell is copied to the neighbour in the direction of
 * gravity, and its state is copied back later. The last helper leaves the board alone and resets
 * another character's counter.
 */
#include "characters/helpers/BoardHelpers.h"

#include "board/BoardLookUps.h"
#include "board/Match3BoardRenderer.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/director/AbstractActionController.h"
#include "core/AudioEventsBroadcaster.h"
#include "engine/flow/Match3Logic.h"
#include "engine/pieces/ExpandableBoardPiece.h"
#include "engine/spawning/TileSpawnerBehavior.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"
#include "platform/touch/Box.h"

namespace qv {

namespace {

// Hides or shows the tile while it stays in its cell. The collider is switched together with the
// model, so that an invisible tile can't be touched. A cell without a tile is accepted.
void ShowTileOf(const AbstractBoardPiece& piece, bool shown) {
  const AbstractTile* tile = piece.Tile();
  if (tile && tile->Model()) tile->Model()->SetActive(shown);
  if (tile && tile->Collider()) tile->Collider()->SetEnabled(shown);
}

// Callers set the state of all the pieces first, so that each one is relinked against the final
// state of its neighbours. The border event is raised once for the whole group.
void RelinkAround(const std::vector<ExpandableBoardPiece*>& pieces) {
  for (ExpandableBoardPiece* piece : pieces) piece->BoardRenderer()->SetupUpdateNewBoardPiece(*piece, true);
  Match3BoardRenderer::LaunchEventBordersNeedRecalculation();
}

// Replaces the piece's stopped spawner, which can't be restarted, with a copy. If another cell has taken over
// the spawning, the copy continues from the state of that cell's spawner.
void RestoreSpawner(Match3BoardPiece& piece, TileSpawnerBehavior* standIn) {
  // The copy is made before the stopped spawner is destroyed, because that spawner is itself the
  // source if no other cell has taken over.
  if (auto* stopped = piece.Object().Find<TileSpawnerBehavior>()) {
    (standIn ? standIn : stopped)->CopyTo(piece);
    stopped->DestroyNow();
  }
  // Ends the spawning in the other cell. Otherwise both cells would go on spawning.
  if (standIn) {
    standIn->BoardPiece().SetIsTileSpawner(false);
    standIn->DestroyNow();
  }
}

}  // namespace

// ---- Removing cells ----

void RemovePieceAtBaseBehaviourHelper::Describe(ClassDescription& is) {
  is.Named("RemovePieceAtBaseBehaviourHelper");
  is.Field("areTempDisables", &RemovePieceAtBaseBehaviourHelper::areTempDisables);
  // Matters only with areTempDisables, because otherwise nothing counts the turns. With 2, the
  // first move after the removal raises the count to 1 and the second to 2, and the cell returns
  // on the next stable board.
  is.Field("turnsToReEnablePieces", &RemovePieceAtBaseBehaviourHelper::turnsToReEnablePieces);
}

void RemovePieceAtBaseBehaviourHelper::WhenCreated() {
  AbstractBaseBehaviourHelper::WhenCreated();
  SubscribeToOwnBehaviour(BaseBehaviour::OnBoardPieceRemovalNeeded,
                          &RemovePieceAtBaseBehaviourHelper::RemovePieceFromBoard);
  // Permanent removals need none of the subscriptions below. Their entries, with the tile locks in
  // them, stay in the list as long as the helper exists.
  if (!areTempDisables) return;
  Match3TurnDirector::OnNewMove.Subscribe(this, [this](AbstractTile&, AbstractTile*) {
    for (ToReEnableBoardPiece& waiting : toReEnablePieces) waiting.PassTurn();
    // Checked after all the counts have been raised. Blocking swaps keeps the player from making
    // another move before the cell is back.
    if (std::ranges::any_of(toReEnablePieces, &ToReEnableBoardPiece::HasToReEnable))
      Match3Manager::Instance()->logic->BlockSwapsUntilStable();
  });
  Match3Logic::OnStableBoard.Subscribe(this, &RemovePieceAtBaseBehaviourHelper::HandleOnStableBoard);
  // The waiting cells belong to the board that was just cleaned, so they must not be restored
  // afterwards.
  Match3Logic::OnCurrentBoardCleaned.Subscribe(this, [this](int) { toReEnablePieces.clear(); });
}

void RemovePieceAtBaseBehaviourHelper::RemovePieceFromBoard(AbstractBoardPiece& targetPiece) {
  auto* piece = dynamic_cast<Match3BoardPiece*>(&targetPiece);
  // A cell that has already been removed counts as empty. Ignore it, or it would come back as a hole.
  if (!piece || piece->IsEmpty()) return;
  // The spawner is copied while the cell is still enabled. The entry below remembers the copy, so
  // that it can be removed when the cell returns.
  TileSpawnerBehavior* moved = piece->IsTileSpawner() ? MoveSpawnerToItsNewBoardPiece(*piece) : nullptr;
  piece->DisableBoardPiece(false);
  toReEnablePieces.push_back({piece, turnsToReEnablePieces,
                              piece->Tile() ? TileLock::OutOfPlay(*piece->Tile(), this) : TileLock(), moved});
  if (areTempDisables) ShowTileOf(*piece, false);
  Match3Manager::Instance()->logic->AskForStableBoard();
}

TileSpawnerBehavior* RemovePieceAtBaseBehaviourHelper::MoveSpawnerToItsNewBoardPiece(
    const Match3BoardPiece& pieceToRemove) {
  if (!pieceToRemove.GetBoardData()) {
    LogError("MoveSpawnersToTheirNewBoardPiece failed badly, bad logic will happen");
    return nullptr;
  }
  const auto* spawner = pieceToRemove.Object().Find<TileSpawnerBehavior>();
  if (!spawner) return nullptr;
  using enum TileGravityDirection;
  const TileGravityDirection way = pieceToRemove.gravityDirection;
  BoardCoord next = pieceToRemove.BoardPosition();
  // Each comparison yields 0 or 1, so the position moves by one row or one column. From row 3,
  // column 4, Bottom leads to row 4, column 4, and Left leads to row 3, column 3.
  next.row += (way == Bottom) - (way == Top);
  next.col += (way == Right) - (way == Left);
  auto* heir = dynamic_cast<Match3BoardPiece*>(pieceToRemove.GetBoardData()->Find(next));
  // A neighbour that already spawns keeps its own spawner. The null result later tells
  // RestoreSpawner to leave that neighbour alone.
  TileSpawnerBehavior* moved = heir && !heir->IsTileSpawner() ? &spawner->CopyTo(*heir) : nullptr;
  Match3Logic::OnTileSpawnersMoved();
  return moved;
}

void RemovePieceAtBaseBehaviourHelper::HandleOnStableBoard() {
  const auto isBack = [](const ToReEnableBoardPiece& waiting) { return waiting.HasToReEnable(); };
  for (const ToReEnableBoardPiece& waiting : toReEnablePieces) {
    // A piece that no longer exists is skipped here, but its entry is still erased below once it
    // is due.
    if (!isBack(waiting) || !waiting.piece) continue;
    RestoreSpawner(*waiting.piece, waiting.movedSpawner.Get());
    waiting.piece->ReEnableBoardPiece();
    ShowTileOf(*waiting.piece, true);
  }
  // Erasing an entry also drops its tile lock, which is why it happens after the cell has been
  // restored. Without the early return, a stable board with nothing due would ask for yet another
  // one.
  if (std::erase_if(toReEnablePieces, isBack) == 0) return;
  Match3Logic::OnTileSpawnersMoved();
  Match3Manager::Instance()->logic->AskForStableBoard();
}

// ---- Waking cells ----

void ExpandBoardBaseBehaviourHelper::Describe(ClassDescription& is) {
  is.Named("ExpandBoardBaseBehaviourHelper");
  is.Field("expandAudioEvent", &ExpandBoardBaseBehaviourHelper::expandAudioEvent);
}

void ExpandBoardBaseBehaviourHelper::WhenCreated() {
  AbstractBaseBehaviourHelper::WhenCreated();
  SubscribeToOwnBehaviour(BaseBehaviour::OnExtendBoardNeeded,
                          &ExpandBoardBaseBehaviourHelper::ExpandBoardArea);
  Match3Logic::OnShowBoard.Subscribe(this, [this](float, float) { CloseExpandablePieces(); });
}

void ExpandBoardBaseBehaviourHelper::InitComponent(const AbstractCharacterSerializer& jsonData) {
  // This is a copy of the level's list, because ExpandBoardArea removes each zone that it has
  // used.
  if (jsonData.expandBoardIsActive) zonesToExpand = jsonData.characterExpandBoardSerializer.zonesToExpand;
}

// Marks the cells that are still asleep as empty when the board is shown. Cells that are already
// awake stay as they are.
void ExpandBoardBaseBehaviourHelper::CloseExpandablePieces() {
  if (!baseBehaviour->MyCharacterBehaviour()->IsOnActiveBoard()) return;
  std::vector<ExpandableBoardPiece*> pieces = GetBoardPieces<ExpandableBoardPiece>();
  std::erase_if(pieces, [](const ExpandableBoardPiece* piece) { return piece->IsAwaken(); });
  for (ExpandableBoardPiece* piece : pieces) piece->SetIsEmpty(true);
  RelinkAround(pieces);
}

void ExpandBoardBaseBehaviourHelper::ExpandBoardArea() {
  if (zonesToExpand.empty()) return;
  std::vector<ExpandableBoardPiece*> pieces = GetBoardPieces<ExpandableBoardPiece>();
  std::erase_if(pieces, [&](const ExpandableBoardPiece* piece) {
    const BoardCoord cell = piece->BoardPosition();
    return piece->IsAwaken() || !zonesToExpand.front().IsPieceInrange(cell.row, cell.col);
  });
  // The filter above reads the front zone, so the zone can't be erased any earlier. It is used up
  // even if no sleeping cell lies in it.
  zonesToExpand.erase(zonesToExpand.begin());
  for (ExpandableBoardPiece* piece : pieces) {
    piece->AwakeBoardPiece();
    piece->SetIsEmpty(false);
  }
  RelinkAround(pieces);
  AudioEventsBroadcaster::SendAudioEvent(expandAudioEvent);
  Match3Manager::Instance()->logic->AskForStableBoard();
  // With two zones, the first request leaves one, and the second leaves none and disables the
  // behaviour in the same call.
  if (zonesToExpand.empty()) baseBehaviour->DisableBehaviour();
}

// ---- Resetting another character ----

void ResetTagetUICountBaseBehaviourHelper::Describe(ClassDescription& is) {
  is.Named("ResetTagetUICountBaseBehaviourHelper");
  is.Field("targetBehaviour", &ResetTagetUICountBaseBehaviourHelper::targetBehaviour);
}

void ResetTagetUICountBaseBehaviourHelper::WhenCreated() {
  AbstractBaseBehaviourHelper::WhenCreated();
  // The sender is ignored, so a request from any behaviour resets the target, not just one from
  // the helper's own.
  BaseBehaviour::OnResetTargetUICounter.Subscribe(this,
                                                  [this](BaseBehaviour&) { ResetTargetCharactersUI(); });
}

void ResetTagetUICountBaseBehaviourHelper::ResetTargetCharactersUI() {
  if (!targetBehaviour || !targetBehaviour->actionController) return;
  targetBehaviour->actionController->ResetCounterData();
  targetBehaviour->actionController->CancelScheduledTurns();
}

}  // namespace qv
