/*
 * Collects the match-3 cells in a rectangle of the board, so that an action can wait for them,
 * lock them or break a cage over them. The cells are looked up once, in the constructor. Later
 * calls go through Pieces, which drops cells that are gone or don't belong to the active board.
 * The waits ask for the cells again in each frame.
 */
#include "characters/lists/BoardArea.h"

#include "board/AbstractTile.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardPiece.h"
#include "board/goals/AbstractLoseCondition.h"
#include "engine/cages/CagePanel.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"

namespace qv {

namespace {

// A reserved cell counts as in motion even without a tile. An inactive cell, or an empty one that
// is not reserved, is at rest.
bool IsInMotion(const Match3BoardPiece* piece) {
  if (!piece->Object().IsActive()) return false;
  const AbstractTile* tile = piece->Tile();
  return piece->IsReserved() || (tile && (tile->IsMoving() || tile->isTileSwitching || tile->IsMatched() ||
                                          tile->IsDestroying() || tile->IsBroken()));
}

}  // namespace

BoardArea::BoardArea(vec2 corner, vec2 size) {
  for (AbstractBoardPiece* piece : GetBoardPieces(corner, size))
    if (auto* cell = dynamic_cast<Match3BoardPiece*>(piece)) pieces.push_back(cell);
}

std::vector<Match3BoardPiece*> BoardArea::Pieces() const {
  std::vector<Match3BoardPiece*> present;
  for (const Ref<Match3BoardPiece>& piece : pieces)
    if (piece && piece->GetBoardData() == ActiveBoardData()) present.push_back(piece.Get());
  return present;
}

std::vector<Hold> BoardArea::Close(Owner* holder) const {
  std::vector<Hold> fallLocks;
  for (Match3BoardPiece* piece : Pieces()) fallLocks.emplace_back(piece->fallLocks, holder);
  return fallLocks;
}

Routine BoardArea::UntilAtRest() const {
  while (std::ranges::any_of(Pieces(), IsInMotion)) co_await NextFrame();
}

Routine BoardArea::UntilFilled() const {
  const Ref<Match3Logic> engine = Match3Manager::Instance()->logic;
  // An empty cell counts as unsettled here. A gap that stays empty can't block the wait forever,
  // because the wait also ends when the engine stops checking the board.
  const auto isUnsettled = [](const Match3BoardPiece* piece) { return IsInMotion(piece) || !piece->Tile(); };
  while (engine->IsCheckingStableBoard() && std::ranges::any_of(Pieces(), isUnsettled)) co_await NextFrame();
}

void BoardArea::BreakOneCage() const {
  for (const Ref<CagePanel>& cage : CagePanel::AllCagePanels()) {
    if (!cage || cage->IsDead()) continue;
    for (const Match3BoardPiece* piece : Pieces())
      if (cage->Covers(*piece)) return cage->DestroyCagePanel();
  }
}

Hold HoldLoseTest(Owner* holder) {
  AbstractLoseCondition* lose = Match3Manager::Instance()->LoseCondition();
  // Without a lose condition there is nothing to block, so the hold is empty.
  return lose ? Hold(lose->testBlock, holder) : Hold();
}

}  // namespace qv
