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

// Creates a possible move on a board that has none. Chooses a location where a tile could join two others,
// and brings tiles of the same colour there.
class PossibleMatchGenerator {
 public:
  inline static Event<AbstractTile&> OnNewTileSpawnedFromPossibleMatchGenerator;

  PossibleMatchGenerator(BoardData& board, const BoardColorIslandsSeparator& islands)
      : board(board), islands(islands) {}

  // Returns false if the board has no suitable location. May also create a new match. If power tiles may be
  // used, adds the pieces of the move to piecesToReshuffle.
  bool GenerateMatch(bool isBoardSetup, bool allowUsingTriggerTiles,
                     std::vector<Ref<Match3BoardPiece>>& piecesToReshuffle);

 private:
  using Tiles = std::vector<AbstractTile*>;

  // Three pieces whose tiles will match once the tile of the first has moved to `target`.
  struct Location {
    std::array<Match3BoardPiece*, 3> slots;
    const Match3BoardPiece* target;
    bool Holds(const AbstractTile& tile) const;
  };

  // Returns the usable power tiles if `triggers` is true, otherwise the usable ordinary tiles.
  Tiles CollectTiles(bool triggers) const;
  // Returns the piece at this position if its tile may be used, otherwise null.
  Match3BoardPiece* UsablePieceAt(BoardCoord place) const;
  // Returns a location where one of these tiles could make a match.
  std::optional<Location> FindPossibleMatchLocation(Tiles tiles) const;
  std::optional<Location> LookupPossibleNeighborSlotsFor(Match3BoardPiece& piece) const;

  // Groups the tiles by colour. The colour for the move comes first, then the others, most common first.
  std::vector<Tiles> SortByColor(const Tiles& tiles, const Match3BoardPiece& mover) const;
  // Recolours tiles of other colours until there are three of the first colour.
  void SpawnTilesToMake3ForNeededColor(std::vector<Tiles>& tilesByColor) const;
  void SwitchTilesToGenerateMatch(const Tiles& tiles, const Location& location) const;

  BoardData& board;
  const BoardColorIslandsSeparator& islands;
  bool isBoardSetup = false;
  bool allowUsingTriggerTiles = false;
};

}  // namespace qv
