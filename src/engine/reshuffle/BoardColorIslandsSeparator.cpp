/*
 * Divides the board into islands by mapping cell positions to indexes in one shared list of colour
 * signatures. The map is built either from the rules of the initial tiles, by comparing signatures
 * alone, or from the spawners, by following the links between cells. Both builds start by clearing
 * the list and the map, so an index or reference taken before a build must not be used after it. A
 * dirty flag makes the grouping query rebuild from the spawners before it answers, while the other
 * queries read the islands as they are.
 */
#include "engine/reshuffle/BoardColorIslandsSeparator.h"

#include <algorithm>

#include "board/AbstractBoardController.h"
#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"

namespace qv {

namespace {

using Entries = std::vector<RuleEntry>;

// A random entry equals another random entry and nothing else, even if the colours stored in both
// happen to agree.
bool HaveSameColor(const RuleEntry& one, const RuleEntry& other) {
  if (one.randomColor || other.randomColor) return one.randomColor && other.randomColor;
  return one.colorSelection == other.colorSelection && one.RuleTileColor() == other.RuleTileColor();
}

// An entry with a random colour makes all other entries redundant.
Entries SignatureOf(const Entries& entries) {
  // Reduces {3, random, 5} to its random entry, so that list and a plain {random} end up in the
  // same island.
  const auto anyColor = std::ranges::find_if(entries, &RuleEntry::randomColor);
  if (anyColor != entries.end()) return {*anyColor};
  return entries.empty() ? Entries{RuleEntry(0)} : entries;
}

// Takes the entries of the first spawn rule and ignores later ones. A null spawner or one without
// rules yields an empty list, which SignatureOf then replaces.
Entries EntriesOf(const AbstractTileSpawner* spawner) {
  return spawner && !spawner->tileSpawnRules.empty() ? spawner->tileSpawnRules.front()->ruleEntries
                                                     : Entries();
}

std::string ColorsAsText(const Entries& entries) {
  std::string text;
  for (const RuleEntry& entry : entries)
    text += entry.randomColor ? " random" : Format(" {}", entry.RuleTileColor());
  return text;
}

}  // namespace

void BoardColorIslandsSeparator::Clear() {
  islandsSignatures.clear();
  pieceIslandPairs.clear();
}

// The order of entries does not matter, but repeats do: {1, 2} matches {2, 1} and not {1, 1, 2}.
// The argument is reduced first because the stored signatures are reduced too.
std::optional<std::size_t> BoardColorIslandsSeparator::FindIsland(const Signature& entries) const {
  const Signature signature = SignatureOf(entries);
  for (std::size_t island = 0; island < islandsSignatures.size(); ++island)
    if (std::ranges::is_permutation(signature, islandsSignatures[island], HaveSameColor)) return island;
  return std::nullopt;
}

// New islands go to the end of the list, so indexes already stored in pieceIslandPairs stay valid.
std::size_t BoardColorIslandsSeparator::IslandOf(const Signature& entries) {
  if (const auto known = FindIsland(entries)) return *known;
  islandsSignatures.push_back(SignatureOf(entries));
  return islandsSignatures.size() - 1;
}

// ---- From the rules for the initial tiles ----

void BoardColorIslandsSeparator::CreateIslandsFromInitialSpawnRules(const BoardData& board) {
  Clear();
  // The spawners may produce other colours than the initial rules, so the next grouping for a
  // reshuffle replaces these islands.
  isDirty = true;
  board.ApplyActionToAll([this](AbstractBoardPiece* cell) {
    const auto* piece = dynamic_cast<const Match3BoardPiece*>(cell);
    if (piece && !dynamic_cast<const EmptyBoardPiece*>(piece))
      pieceIslandPairs[piece->BoardPosition()] = IslandOf(piece->initialTileSpawnRule.ruleEntries);
  });
}

// ---- From the spawners ----

void BoardColorIslandsSeparator::CreateIslandsFromSpawners(const BoardData& board, const Pieces& spawners) {
  Clear();
  isDirty = false;
  // Spawners that are not blocked come first, because a cell keeps the first island that reaches
  // it.
  for (const Ref<Match3BoardPiece>& spawner : spawners)
    if (spawner && !spawner->IsBlocked()) AddSpawner(*spawner);
  // Tiles without an island can only be reached by blocked spawners, so add these spawners as well.
  if (!HasTileWithoutIsland(board)) return;
  for (const Ref<Match3BoardPiece>& spawner : spawners)
    if (spawner && spawner->IsBlocked()) AddSpawner(*spawner);
}

void BoardColorIslandsSeparator::AddSpawner(const Match3BoardPiece& spawner) {
  const Entries entries = EntriesOf(spawner.Object().Find<AbstractTileSpawner>());
  // A position that is already mapped was reached by the fill of an earlier spawner. Its island is
  // then widened instead of a second one being started.
  const auto reached = pieceIslandPairs.find(spawner.BoardPosition());
  if (reached != pieceIslandPairs.end()) {
    // This spawner is in the area of an earlier one, so their tiles mix.
    Signature& signature = islandsSignatures[reached->second];
    // Adds the missing colours: an island with {1, 2} reached by a spawner with {2, 3} becomes {1,
    // 2, 3}. This applies to all pieces that carry this index.
    for (const RuleEntry& entry : SignatureOf(entries))
      if (std::ranges::none_of(signature, [&](auto& known) { return HaveSameColor(known, entry); }))
        signature.push_back(entry);
    // If a random entry was just added, this shrinks the signature to that entry, the form
    // FindIsland expects.
    signature = SignatureOf(signature);
    return;
  }
  const std::size_t island = IslandOf(entries);
  // Flood fill with an explicit stack, starting at the spawner's own cell.
  std::vector<const Match3BoardPiece*> next{&spawner};
  while (!next.empty()) {
    const Match3BoardPiece* piece = next.back();
    next.pop_back();
    // The emplace fails for a cell that already has an island. This ends the fill on circular
    // links and leaves the cells of earlier islands alone.
    if (!pieceIslandPairs.emplace(piece->BoardPosition(), island).second) continue;
    for (int way = 0; way < static_cast<int>(LinkType::Count); ++way) {
      const Match3BoardPiece* linked = piece->GetLink(static_cast<LinkType>(way));
      // The fill stops where the colorIsland value changes, even if the cells are linked.
      if (linked && linked->colorIsland == piece->colorIsland) next.push_back(linked);
    }
  }
}

bool BoardColorIslandsSeparator::HasTileWithoutIsland(const BoardData& board) const {
  // Goes through tiles, so a cell without an island counts only while it holds a tile.
  return std::ranges::any_of(board.GetAllTilesInBoard(), [this](const AbstractTile* tile) {
    return !pieceIslandPairs.contains(tile->Position());
  });
}

void BoardColorIslandsSeparator::CheckIfColorSignatureHasChangedForBoardPiece(
    const Match3BoardPiece& piece, const AbstractTileSpawner& spawner) {
  const auto own = pieceIslandPairs.find(piece.BoardPosition());
  // An unknown signature gives nullopt, which differs from any index and so also marks the islands
  // as dirty. This method can only set the flag; a build from the spawners clears it.
  if (own == pieceIslandPairs.end() || own->second != FindIsland(EntriesOf(&spawner))) isDirty = true;
}

// ---- Queries ----

const Entries& BoardColorIslandsSeparator::GetBoardPieceAvailableRuleEntries(
    const Match3BoardPiece& piece) const {
  // The list must outlive the call because a reference to it is returned.
  static const Entries none;
  const auto island = pieceIslandPairs.find(piece.BoardPosition());
  return island == pieceIslandPairs.end() ? none : islandsSignatures[island->second];
}

bool BoardColorIslandsSeparator::AreBoardPiecesInSameIsland(const Match3BoardPiece& one,
                                                            const Match3BoardPiece& other) const {
  // Both positions are checked first, since at() below would throw for a missing one. A missing
  // piece is logged and counts as not being in the same island.
  for (const Match3BoardPiece* piece : {&one, &other})
    if (!pieceIslandPairs.contains(piece->BoardPosition())) {
      LogError("KeyNotFound: The given key {0} was not present in the dictionary",
               piece->BoardPosition().ToString());
      return false;
    }
  return pieceIslandPairs.at(one.BoardPosition()) == pieceIslandPairs.at(other.BoardPosition());
}

std::map<std::size_t, BoardColorIslandsSeparator::Pieces>
BoardColorIslandsSeparator::GetBoardPiecesToReshuffleByColorIsland(const Pieces& pieces,
                                                                   const BoardData& board,
                                                                   const Pieces& spawners) {
  if (isDirty) CreateIslandsFromSpawners(board, spawners);
  std::map<std::size_t, Pieces> byIsland;
  for (std::size_t island = 0; island < islandsSignatures.size(); ++island) byIsland.try_emplace(island);
  // Pieces outside all islands are left out of the result. The references in the list must not be
  // null.
  for (const Ref<Match3BoardPiece>& piece : pieces)
    if (const auto own = pieceIslandPairs.find(piece->BoardPosition()); own != pieceIslandPairs.end())
      byIsland[own->second].push_back(piece);
  return byIsland;
}

std::string BoardColorIslandsSeparator::ToString() const {
  std::vector<std::pair<BoardCoord, std::size_t>> pairs(pieceIslandPairs.begin(), pieceIslandPairs.end());
  // The hash map has no fixed order, so sorting by row and then column keeps the text the same for
  // equal islands.
  std::ranges::sort(pairs, {}, [](const auto& pair) { return std::pair(pair.first.row, pair.first.col); });
  std::string text;
  for (std::size_t island = 0; island < islandsSignatures.size(); ++island) {
    text += Format("Island {}:{}\n{} Pieces:", island, ColorsAsText(islandsSignatures[island]),
                   std::ranges::count(pairs, island, &decltype(pairs)::value_type::second));
    for (const auto& [place, own] : pairs)
      if (own == island) text += " " + place.ToString();
    text += "\n";
  }
  text += "Pieces: ";
  for (const auto& [place, own] : pairs)
    text += place.ToString() + " - " + ColorsAsText(islandsSignatures[own]);
  return text;
}

}  // namespace qv
