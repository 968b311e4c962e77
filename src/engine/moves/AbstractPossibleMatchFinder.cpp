/*
 * Applies a finder's FindPossibleMatches to the pieces of the active board and gathers or picks
 * from the moves. The list of pieces is built anew for each call, so results reflect the board at
 * that moment. Without a board there are no pieces, and every search comes back empty.
 */
#include "engine/moves/AbstractPossibleMatchFinder.h"

#include "board/BoardData.h"
#include "engine/flow/Match3Manager.h"
#include "platform/object/World.h"

namespace qv {

std::vector<const Match3BoardPiece*> AbstractPossibleMatchFinder::PiecesWithTile() {
  std::vector<const Match3BoardPiece*> pieces;
  const BoardData* board = Match3Manager::Instance()->GetBoardData();
  if (!board) return pieces;
  pieces.reserve(static_cast<std::size_t>(board->numRows * board->numColumns));
  for (int row = 0; row < board->numRows; ++row)
    for (int column = 0; column < board->numColumns; ++column) {
      const auto* piece = dynamic_cast<const Match3BoardPiece*>(board->At(row, column));
      if (piece && piece->Tile() && !piece->IsEmpty()) pieces.push_back(piece);
    }
  return pieces;
}

std::vector<PossibleMatch> AbstractPossibleMatchFinder::GetPossibleMatches() const {
  std::vector<PossibleMatch> found;
  for (const Match3BoardPiece* piece : PiecesWithTile()) FindPossibleMatches(*piece, found);
  return found;
}

std::vector<PossibleMatch> AbstractPossibleMatchFinder::MovesOfFirstPiece() const {
  std::vector<PossibleMatch> found;
  for (const Match3BoardPiece* piece : PiecesWithTile()) {
    FindPossibleMatches(*piece, found);
    // Earlier pieces added nothing, so the list holds the moves of this piece only.
    if (!found.empty()) break;
  }
  return found;
}

bool AbstractPossibleMatchFinder::IsThereFirstPossibleMatch() const { return !MovesOfFirstPiece().empty(); }

std::optional<PossibleMatch> AbstractPossibleMatchFinder::FindFirstPossibleMatch() const {
  const std::vector<PossibleMatch> found = MovesOfFirstPiece();
  if (found.empty()) return std::nullopt;
  return World::Current().looks.Pick(found);
}

std::optional<PossibleMatch> AbstractPossibleMatchFinder::FindOneRandomPossibleMatch() const {
  Random& looks = World::Current().looks;
  std::vector<PossibleMatch> found;
  // Draws pieces without repetition: the picked one is swapped to the end, tried, and removed if
  // it has no move. Each piece is tried at most once, so the search ends even on a board without
  // moves. A piece with four moves is no likelier to be drawn than a piece with one.
  for (auto toTry = PiecesWithTile(); !toTry.empty(); toTry.pop_back()) {
    std::swap(looks.Pick(toTry), toTry.back());
    FindPossibleMatches(*toTry.back(), found);
    if (!found.empty()) return looks.Pick(found);
  }
  return std::nullopt;
}

}  // namespace qv
