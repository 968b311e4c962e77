/*
 * Prepares the board for a taught swap in two separate steps. PlaceMatch spawns the taught tiles,
 * gives the swap's other tile a different colour, and then recolours outward from the cells in
 * permanentTiles, which grows with each pass. RemoveAccidentalMatches takes the colours from the
 * finished board and recolours tiles that would join the swap. Apart from the swap's other tile,
 * recolouring goes through ReplaceTileWithOtherColorTile, which puts a new tile in the cell, so
 * results are remembered by position.
 */
#include "tutorials/board/MatchPlacer.h"

#include <algorithm>

#include "board/BoardData.h"
#include "board/ColorCounter.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "core/log/Logger.h"
#include "engine/blockers/MetalGemBlockerTile.h"
#include "engine/flow/Match3Manager.h"
#include "engine/matching/MatchesFinder.h"
#include "engine/moves/PossibleMatchesController.h"
#include "engine/reshuffle/ReplaceTile.h"
#include "platform/object/World.h"
#include "tiles/TileKind.h"
#include "tutorials/board/TaughtMatch.h"

namespace qv {

namespace {

// Limits the search, because recolouring can't break every match on a board with few colours.
constexpr int MAX_MATCH_SEARCHES = 30;

// Returns whether the tile already is what the tutorial needs. In that case, it isn't replaced, because the
// player might see the change.
bool IsAsTaught(const AbstractTile& tile, int tileType, int color) {
  // A tile that can't have a colour passes whatever its colour field says. A BlockerTile doesn't
  // pass, so it is spawned anew before SpawnTaughtTiles sets its layers.
  return tile.tileType == tileType && (tile.tileColor == color || !tile.canHaveColor) &&
         !dynamic_cast<const BlockerTile*>(&tile) && tile.Can(TileAbility::BE_MATCHED);
}

AbstractTile* PlaceTile(const TutorialTileLayerInfo& cell, int tileType, int color) {
  const AbstractBoardPiece* piece = PieceOf(cell);
  if (!piece || piece->IsEmpty()) return nullptr;
  // The old tile must be read before the spawn, because the piece may hold the new one afterwards.
  // It is removed only if the spawn succeeded, so a failure leaves the cell as it was.
  AbstractTile* old = piece->Tile();
  if (old && IsAsTaught(*old, tileType, color)) return old;
  AbstractTile* made = piece->BoardRenderer()->SpawnSpecificTileAt(cell.Cell(), tileType, color);
  if (made && old) old->RemoveAtOnce();
  return made;
}

void PutGemBehindBars(MetalGemBlockerTile& bars, int color) {
  bars.tileColor = color;
  // The colour of the gem is kept in different places: in defaultTileColor without the level
  // editor's logic, and in the spawn data with it.
  if (!bars.usesLevelEditorLogic) {
    bars.defaultTileColor = color;
    return;
  }
  bars.hasInnerTileData = true;
  bars.spawnData.toSpawnType = TileKind::NORMAL;
  bars.spawnData.toSpawnColor = color;
}

// Returns false for caged tiles, because the new tile would lose the cage, and for tiles that count several
// times, because they would no longer count for the goal of their colour.
bool MayBeRecolored(const AbstractTile& tile) {
  return tile.tileType == TileKind::NORMAL && tile.Can(TileAbility::BE_MATCHED) && tile.tileValue == 1;
}

// Returns a random number from 0 to count - 1, but never leftOut.
int DrawOtherThan(int leftOut, int count) {
  // Adds an offset from 1 to count - 1 and wraps around, so the sum can't land on leftOut again.
  // With leftOut 2 and count 5, the offsets 1 to 4 give 3, 4, 0 and 1. The count must be at least
  // 2, which both callers check.
  return (leftOut + World::Current().random.Range(1, count)) % count;
}

}  // namespace

void MatchPlacer::PlaceMatch(const TutorialBoardConfig& config, int passes) {
  Match3BoardRenderer* board = Match3BoardRenderer::Active();
  if (!board || !config.tutorialTileToMove) return;

  MatchPlacer placer(config, *board);
  // Colours start at 1 and the upper bound of Range is exclusive, hence the + 1: with 5 colours,
  // this draws 1 to 5.
  placer.tutorialColor = config.useRandomColor
                             ? World::Current().random.Range(1, board->maximumNumBoardColors + 1)
                             : config.specificColor;
  if (config.spawnsTilesForTutorials) placer.SpawnTaughtTiles();
  for (const TutorialTileLayerInfo& cell : config.InvolvedCells())
    placer.permanentTiles.push_back(cell.Cell());

  // This lookup has to follow the spawning, which may have replaced tiles.
  AbstractTile* auxMatchTile = AuxiliarTileForMatch(config);
  if (!auxMatchTile) return LogWarning("[TutorialBoardController] Wrong config aux match tile null");
  if (!config.hasAutoCorrectNeighborTiles) return;

  // This comes before the passes, because they compare the neighbours with auxTileColor.
  placer.SetAuxiliarTileApart(*auxMatchTile);
  for (int pass = 0; pass < passes; ++pass) placer.AutoCorrectNeighborTilesOfMatch();
  // With 0 passes, this is the only step that removes matches already on the board.
  placer.BreakMatches();
}

void MatchPlacer::RemoveAccidentalMatches(const TutorialBoardConfig& config) {
  Match3BoardRenderer* board = Match3BoardRenderer::Active();
  const AbstractTile* auxMatchTile = AuxiliarTileForMatch(config);
  if (!board || !auxMatchTile || !config.hasAutoCorrectNeighborTiles) return;

  MatchPlacer placer(config, *board);
  placer.tutorialColor = TileOf(*config.tutorialTileToMove)->tileColor;
  placer.auxTileColor = auxMatchTile->tileColor;
  const auto breaksUp = [&](const Ref<AbstractTile>& tile) { return placer.BreakUp(*tile); };
  for (int search = 0; search < MAX_MATCH_SEARCHES; ++search) {
    // The predicate itself recolours, and none_of stops at the first success. So each round
    // changes at most one stray tile and then searches again, since that change may have solved or
    // caused other matches. The loop ends early when no stray is left or none can be recoloured.
    if (std::ranges::none_of(placer.AccidentalMatches(), breaksUp)) return;
    placer.BreakMatches();
  }
}

void MatchPlacer::SpawnTaughtTiles() {
  for (const TutorialTile& taught : config.tutorialTiles) {
    AbstractTile* made = PlaceTile(taught, taught.tileType, tutorialColor);
    // PlaceTile returns null for a cell without a usable piece. Both casts then give null too, so
    // the cell is skipped.
    if (auto* blocker = dynamic_cast<BlockerTile*>(made)) blocker->SetNumLayers(taught.layers);
    if (auto* bars = dynamic_cast<MetalGemBlockerTile*>(made)) PutGemBehindBars(*bars, tutorialColor);
  }
  PlaceTile(*config.tutorialTileToMove, config.tutorialTileToMove->tileType, tutorialColor);
}

void MatchPlacer::SetAuxiliarTileApart(AbstractTile& auxMatchTile) {
  permanentTiles.push_back(auxMatchTile.Position());
  auxTileColor = auxMatchTile.tileColor;
  // Nothing needs to change if the colours already differ, and with fewer than two colours there
  // is no other one to choose.
  if (auxTileColor != tutorialColor || board.maximumNumBoardColors < 2) return;
  // DrawOtherThan counts from 0 and colours from 1, hence the shifts. With tutorialColor 3 and 5
  // colours, it leaves out 2 and draws 0, 1, 3 or 4, which gives colour 1, 2, 4 or 5.
  auxTileColor = 1 + DrawOtherThan(tutorialColor - 1, board.maximumNumBoardColors);
  ReplaceTile(auxMatchTile, auxTileColor, board.HasToWaitToDoAppearEffect());
}

// ---- Preventing accidental matches ----

void MatchPlacer::AutoCorrectNeighborTilesOfMatch() {
  const BoardCoord from = config.tutorialTileToMove->Cell(), to = config.tutorialTileToMove->Goal().Cell();
  // CorrectAround records its changes in recoloredTiles, so permanentTiles doesn't change while
  // this loop reads it. The goal cell is left for the call below, because it also takes part in
  // the swap.
  for (BoardCoord cell : permanentTiles)
    if (cell != to) CorrectAround(cell, cell == from);
  CorrectAround(to, true);
  BreakMatches();
  // From now on, CorrectAround skips these cells as neighbours and uses them as centres, which
  // takes the next pass one cell further.
  std::ranges::move(recoloredTiles, std::back_inserter(permanentTiles));
  recoloredTiles.clear();
}

// Recolours the neighbours of a cell that have the colour of either tile of the swap, because they could
// match by accident. Neighbours of the swap's two cells don't get either of these colours.
void MatchPlacer::CorrectAround(BoardCoord cell, bool takesPartInSwap) {
  const AbstractTile* middle = TileOf({cell.row, cell.col});
  if (!middle) return;
  if (!middle->canHaveColor)
    return Logger::LogInfo(LogLevel::Verbose, "There is a floating tile: {}", middle->Object().name);

  for (BoardCoord side : {BoardCoord{-1, 0}, {0, 1}, {1, 0}, {0, -1}}) {
    const BoardCoord beside = cell + side;
    AbstractTile* tile = TileOf({beside.row, beside.col});
    if (!tile || std::ranges::count(permanentTiles, beside) > 0 || KeepsColor(beside)) continue;
    // Recolor avoids tutorialColor in any case, and -1 rules out no further colour. With
    // tutorialColor 2 and auxTileColor 4, a neighbour of colour 2 may become 4 beside an ordinary
    // taught tile, but not beside the swap's cells.
    if (tile->tileColor == tutorialColor)
      Recolor(*tile, takesPartInSwap ? auxTileColor : -1);
    else if (tile->tileColor == auxTileColor)
      Recolor(*tile, auxTileColor);
  }
}

std::vector<Ref<AbstractTile>> MatchPlacer::AccidentalMatches() const {
  const PossibleMatch taught = GeneratePossibleMatch(config);
  const Ref<AbstractTile> other = AuxiliarTileForMatch(config);
  // Opposite directions are two apart among the four values, so 1 becomes 3, and 3 wraps around to
  // 1.
  const auto back = static_cast<TileMoveDirection>((static_cast<int>(taught.directionToMove) + 2) % 4);
  const auto isOfSwap = [&](const PossibleMatch& move) {
    // The same swap can be described from either side: the taught tile moves in its direction, or
    // the other tile moves back. Both descriptions count.
    return move.toMoveTile == other
               ? move.directionToMove == back
               : move.toMoveTile == taught.toMoveTile && move.directionToMove == taught.directionToMove;
  };

  std::vector<Ref<AbstractTile>> strays;
  for (const PossibleMatch& move : Match3Manager::Instance()->matchesController->FindPossibleMatches())
    if (isOfSwap(move))
      std::ranges::copy_if(move.matcheableTiles, std::back_inserter(strays),
                           [&](auto& tile) { return tile != other && MayGiveUpColor(tile); });
  return strays;
}

bool MatchPlacer::KeepsColor(BoardCoord cell) const {
  return std::ranges::count(config.extraTilesToHighlight, cell, &ExtraTutorialTile::Cell) > 0;
}

bool MatchPlacer::MayGiveUpColor(const Ref<AbstractTile>& tile) const {
  return tile && MayBeRecolored(*tile) && !KeepsColor(tile->Position()) &&
         std::ranges::count(config.InvolvedCells(), tile->Position(), &TutorialTileLayerInfo::Cell) == 0;
}

// Recolours tiles until nothing on the board matches. The taught tiles only change if no other tile of the
// match can.
void MatchPlacer::BreakMatches() {
  const auto mayChange = [this](const Ref<AbstractTile>& tile) { return MayGiveUpColor(tile); };
  MatchesFinder finder;
  for (int search = 0; search < MAX_MATCH_SEARCHES; ++search) {
    if (!finder.FindMatches(board.GetBoardData(), true)) return;
    // The group is a copy, because the candidates that must keep their colour are erased from it
    // below.
    for (MatchesFinder::Group match : finder.Groups()) {
      // The length is read before the erasing. One change may not be enough for a long match:
      // without its end tile, a row of 4 still has 3 in line. Therefore a second, different tile
      // is recoloured too.
      const bool isLong = match.size() > 3;
      if (std::ranges::any_of(match, mayChange)) std::erase_if(match, std::not_fn(mayChange));
      const int count = static_cast<int>(match.size()), first = World::Current().random.Range(0, count);
      BreakUp(*match[static_cast<std::size_t>(first)]);
      if (isLong && count > 1) BreakUp(*match[static_cast<std::size_t>(DrawOtherThan(first, count))]);
    }
  }
}

// Recolours the tile. Only gives it the colour of the swap's other tile if no other colour is available.
bool MatchPlacer::BreakUp(AbstractTile& tile) { return Recolor(tile, auxTileColor) || Recolor(tile, -1); }

bool MatchPlacer::Recolor(AbstractTile& tile, int secondaryColorToAvoid) {
  const AbstractTile* made = ReplaceTileWithOtherColorTile(tile, tutorialColor, secondaryColorToAvoid);
  if (made) recoloredTiles.push_back(made->Position());
  return made;
}

AbstractTile* MatchPlacer::ReplaceTileWithOtherColorTile(AbstractTile& tile, int colorToAvoid,
                                                         int secondaryColorToAvoid) {
  const auto* piece = dynamic_cast<Match3BoardPiece*>(tile.BoardPiece());
  // A tile that its piece no longer holds is refused. This happens when a tile belongs to two
  // matches and was already replaced for the first.
  if (!piece || piece->Tile() != &tile || !MayBeRecolored(tile)) return nullptr;

  std::vector<ColorCounter> counters = CountColors(*piece, piece->BoardRenderer()->maximumNumBoardColors);
  // The tile's own colour is ruled out as well, so a replacement really changes the colour.
  std::erase_if(counters, [&](const ColorCounter& counter) {
    return counter.color == colorToAvoid || counter.color == secondaryColorToAvoid ||
           counter.color == tile.tileColor;
  });
  const auto rarest = std::ranges::min_element(counters, {}, &ColorCounter::Count);
  // No colour may be left, so the end check comes first. A count above 1 is refused because two
  // tiles of that colour nearby could form a match with the new one. With counts 2, 0 and 1, the
  // colour with 0 is taken; with 2 and 3, the result is null.
  if (rarest == counters.end() || rarest->Count() > 1) return nullptr;
  return &ReplaceTile(tile, rarest->color, piece->BoardRenderer()->HasToWaitToDoAppearEffect());
}

}  // namespace qv
