#pragma once

#include <array>
#include <optional>
#include <vector>

#include "board/BoardCoord.h"
#include "platform/base/Event.h"
#include "platform/object/Ref.h"

namespace qv {

class AbstractTile;
class BoardColorIslandsSeparator;
class BoardData;
class Match3BoardPiece;

// Builds a move on a board that offers none: chooses a place where a tile could join two others, and brings
// tiles of one colour there.
class PossibleMatchGenerator {
 public:
  inline static Event<AbstractTile&> OnNewTileSpawnedFromPossibleMatchGenerator;

  PossibleMatchGenerator(BoardData& board, const BoardColorIslandsSeparator& islands)
      : board(board), islands(islands) {}

  // False if the board has no place for a move. A new match may come about as well. Where power tiles may be
  // moved, the pieces of the move join those that are being shuffled.
  bool GenerateMatch(bool isBoardSetup, bool allowUsingTriggerTiles,
                     std::vector<Ref<Match3BoardPiece>>& piecesToReshuffle);

 private:
  using Tiles = std::vector<AbstractTile*>;

  // Three pieces whose tiles will match once the first one's has moved, and the piece that it moves to.
  struct Location {
    std::array<Match3BoardPiece*, 3> slots;
    const Match3BoardPiece* target;
    bool Holds(const AbstractTile& tile) const;
  };

  // The ordinary tiles that may take part, or the power tiles.
  Tiles CollectTiles(bool triggers) const;
  // The piece at this place, if its tile may take part.
  Match3BoardPiece* UsablePieceAt(BoardCoord place) const;
  // A place for a move of one of these tiles.
  std::optional<Location> FindPossibleMatchLocation(Tiles tiles) const;
  std::optional<Location> LookupPossibleNeighborSlotsFor(Match3BoardPiece& piece) const;

  // Sorts the tiles by their colours. First comes the colour for the move, then the others, the most common
  // one first.
  std::vector<Tiles> SortByColor(const Tiles& tiles, const Match3BoardPiece& mover) const;
  // Gives tiles of other colours the first colour, until there are three of it.
  void SpawnTilesToMake3ForNeededColor(std::vector<Tiles>& tilesByColor) const;
  void SwitchTilesToGenerateMatch(const Tiles& tiles, const Location& location) const;

  BoardData& board;
  const BoardColorIslandsSeparator& islands;
  bool isBoardSetup = false;
  bool allowUsingTriggerTiles = false;
};

}  // namespace qv
