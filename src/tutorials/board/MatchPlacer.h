#pragma once

#include <vector>

#include "platform/object/Ref.h"
#include "tutorials/board/TutorialBoardConfig.h"

namespace qv {

class AbstractTile;
class Match3BoardRenderer;

// Places the tiles of a tutorial's swap on the active board, and recolours the tiles around them so that
// nothing else matches by accident.
class MatchPlacer {
 public:
  static constexpr int AUTO_CORRECT_NEIGHBOUR_ITERATIONS = 3;

  // Places the swap and recolours tiles that would match immediately. Each correction pass also recolours
  // neighbours that have one of the swap's colours, and reaches one cell further than the pass before. Use 0
  // passes if the board is already visible.
  static void PlaceMatch(const TutorialBoardConfig& config, int passes = AUTO_CORRECT_NEIGHBOUR_ITERATIONS);
  // Recolours tiles outside the taught match that would also match when the player makes the swap.
  static void RemoveAccidentalMatches(const TutorialBoardConfig& config);

  // Replaces the tile with a normal tile of the colour that is rarest around it, and returns the new tile.
  // Returns null and changes nothing if the tile must keep its colour, or if every allowed colour already
  // occurs at least twice around it.
  static AbstractTile* ReplaceTileWithOtherColorTile(AbstractTile& tile, int colorToAvoid,
                                                     int secondaryColorToAvoid = -1);

 private:
  // Stores positions instead of tiles, because the tiles get replaced.
  using Cells = std::vector<BoardCoord>;

  MatchPlacer(const TutorialBoardConfig& config, Match3BoardRenderer& board) : config(config), board(board) {}

  void SpawnTaughtTiles();
  void SetAuxiliarTileApart(AbstractTile& auxMatchTile);
  void AutoCorrectNeighborTilesOfMatch();
  void CorrectAround(BoardCoord cell, bool takesPartInSwap);
  // Returns the tiles outside the taught match that would also match when the player makes the swap.
  std::vector<Ref<AbstractTile>> AccidentalMatches() const;
  bool KeepsColor(BoardCoord cell) const;
  bool MayGiveUpColor(const Ref<AbstractTile>& tile) const;
  void BreakMatches();
  bool BreakUp(AbstractTile& tile);
  // Returns false if there is no suitable colour.
  bool Recolor(AbstractTile& tile, int secondaryColorToAvoid);

  const TutorialBoardConfig& config;
  Match3BoardRenderer& board;
  Cells permanentTiles;
  Cells recoloredTiles;  // tiles recoloured by the current pass; only this pass may change them again
  int tutorialColor = 0;
  int auxTileColor = 0;
};

}  // namespace qv
