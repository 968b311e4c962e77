#pragma once

#include <vector>

#include "platform/object/Ref.h"
#include "tutorials/board/TutorialBoardConfig.h"

namespace qv {

class AbstractTile;
class Match3BoardRenderer;

// Puts the swap that a lesson teaches on the board that is played, and recolours the tiles around it until
// nothing else matches by chance.
class MatchPlanter {
 public:
  static constexpr int AUTO_CORRECT_NEIGHBOUR_ITERATIONS = 3;

  // Whatever would match at once is recoloured. Each pass of the correction also spares the swap a neighbour
  // of its colours, and reaches one step further; a board that is already seen gets none.
  static void Plant(const TutorialBoardConfig& config, int passes = AUTO_CORRECT_NEIGHBOUR_ITERATIONS);
  // Recolours what would join the planted swap.
  static void KeepSwapAsTaught(const TutorialBoardConfig& config);

  // Gives the cell an ordinary tile of the colour that is rarest around it, and returns that. Null, and
  // nothing changes, if every allowed colour stands there twice.
  static AbstractTile* ReplaceTileWithOtherColorTile(AbstractTile& tile, int colorToAvoid,
                                                     int secondaryColorToAvoid = -1);

 private:
  // Cells, since the tiles in them are replaced.
  using Cells = std::vector<BoardCoord>;

  MatchPlanter(const TutorialBoardConfig& config, Match3BoardRenderer& board)
      : config(config), board(board) {}

  void SpawnTaughtTiles();
  void SetAuxiliarTileApart(AbstractTile& auxMatchTile);
  void AutoCorrectNeighborTilesOfMatch();
  void CorrectAround(BoardCoord cell, bool takesPartInSwap);
  // What would match with either tile of the swap, though the lesson doesn't mean it to.
  std::vector<Ref<AbstractTile>> Strays() const;
  bool KeepsColor(BoardCoord cell) const;
  bool MayGiveUpColor(const Ref<AbstractTile>& tile) const;
  void BreakMatches();
  bool BreakUp(AbstractTile& tile);
  // False if no other colour will do.
  bool Recolor(AbstractTile& tile, int secondaryColorToAvoid);

  const TutorialBoardConfig& config;
  Match3BoardRenderer& board;
  Cells permanentTiles;
  Cells recoloredTiles;  // by this pass, which may change them again; the next one spares them
  int tutorialColor = 0;
  int auxTileColor = 0;
};

}  // namespace qv
