/*
 * Picks a colour for the gem in a cage and repairs the board if that gem completes a match.
 * InnerGemRandomColor works before the gem exists and looks at nearby tiles. MatchesUndoerForCage
 * works afterwards: it finds a match through the cage, replaces another tile of it, and searches
 * again, because each replacement changes the board.
 */
#include "engine/blockers/GemColors.h"

#include <algorithm>
#include <map>

#include "board/ColorCounter.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "core/collections/ListExtensions.h"
#include "engine/blockers/MetalGemBlockerTile.h"
#include "engine/matching/MatchesFinder.h"
#include "engine/moves/ColorRuns.h"
#include "engine/reshuffle/ReplaceTile.h"
#include "platform/object/World.h"

namespace qv {

namespace {

// No match has more tiles than this, and each repair removes one tile from the match.
constexpr int MAX_REPAIRS = 20;

// Returns the match that contains the cage, or an empty group.
MatchesFinder::Group MatchThrough(MetalGemBlockerTile& cage) {
  MatchesFinder finder;
  finder.FindMatches(*cage.Board(), true);
  for (const Ref<AbstractTile>& tile : finder.AllTiles()) {
    // The search serves just to find the cage's match, so the match data on the tiles is cleared
    // again.
    tile->matchedWithTiles.clear();
    tile->ResetMatchCountDirections();
  }
  for (const MatchesFinder::Group& match : finder.Groups())
    if (Contains(match, Ref<AbstractTile>(cage))) return match;
  return {};
}

// Returns a colour other than `forbidden` that makes no match on this piece and occurs at most once next to
// it, preferably not at all. Returns 0 if there is none.
int HarmlessColor(const Match3BoardPiece& piece, int forbidden) {
  const std::vector<ColorCounter> counters = CountColors(piece, piece.BoardRenderer()->maximumNumBoardColors);
  for (int allowed : {0, 1})
    for (const ColorCounter& counter : counters)
      if (counter.color != forbidden && counter.Count() == allowed &&
          !ColorRuns(piece, counter.color).MakeMatch())
        return counter.color;
  return 0;
}

bool BreakMatchWithCare(const MatchesFinder::Group& match, const MetalGemBlockerTile& cage) {
  for (const Ref<AbstractTile>& tile : match) {
    const auto* otherCage = dynamic_cast<MetalGemBlockerTile*>(tile.Get());
    // The cage keeps its colour, and so does another cage with a fixed gem. A tile without a
    // harmless colour is passed over too, and the next one is tried.
    if (otherCage && (otherCage == &cage || otherCage->HasFixedGem(cage))) continue;
    const int color = HarmlessColor(dynamic_cast<Match3BoardPiece&>(*tile->BoardPiece()), cage.tileColor);
    if (color == 0) continue;
    auto* newCage = dynamic_cast<MetalGemBlockerTile*>(&ReplaceTile(*tile, color, true));
    // The replacement is a new object, so the layers must be carried over. Its gem does not exist
    // yet; defaultTileColor lets ChooseGem give it this colour later, unless the cage uses level
    // editor logic.
    if (newCage && otherCage) {
      newCage->defaultTileColor = color;
      newCage->ForceChangeLayer(otherCage->NumLayers());
    }
    return true;
  }
  return false;
}

}  // namespace

int InnerGemRandomColor(const MetalGemBlockerTile& cage, int colors) {
  std::map<int, int> counts;
  if (const auto* centre = dynamic_cast<const Match3BoardPiece*>(cage.BoardPiece()))
    for (std::size_t side : {0u, 2u, 4u, 6u}) {
      const Match3BoardPiece* piece = centre->Neighbors()[side].Get();
      // A missing piece or tile ends the walk on that side, so nothing behind a gap is counted.
      for (int step = 0; step < 2 && piece && piece->Tile(); ++step, piece = piece->Neighbors()[side].Get())
        ++counts[piece->Tile()->tileColor];
    }
  std::vector<int> rare;
  // Looking up an unseen colour yields 0, so absent colours qualify. With three colours, counts of
  // 2, 1 and 0 leave the second and third.
  for (int color = 1; color <= colors; ++color)
    if (counts[color] <= 1) rare.push_back(color);
  Random& random = cage.GetWorld().random;
  if (rare.empty()) return random.Range(1, colors + 1);
  return random.Pick(rare);
}

void MatchesUndoerForCage(MetalGemBlockerTile& cage) {
  if (!cage.Board()) return;
  // Success leaves through the return. The error is reached if no tile of the match can be
  // replaced or all repairs are used up.
  for (int repairs = 0; repairs < MAX_REPAIRS; ++repairs) {
    const MatchesFinder::Group match = MatchThrough(cage);
    if (match.empty()) return;
    if (!BreakMatchWithCare(match, cage)) break;
  }
  LogError("Cage antimatch system failed badly in this case");
}

}  // namespace qv
