#include "engine/reshuffle/BoardColorIslandsSeparator.h"

#include <algorithm>

#include "board/AbstractBoardController.h"
#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"

namespace qv {

namespace {

using Entries = std::vector<RuleEntry>;

bool HaveSameColor(const RuleEntry& one, const RuleEntry& other) {
  if (one.randomColor || other.randomColor) return one.randomColor && other.randomColor;
  return one.colorSelection == other.colorSelection && one.RuleTileColor() == other.RuleTileColor();
}

// Whoever brings any colour needs no further entries.
Entries SignatureOf(const Entries& entries) {
  const auto anyColor = std::ranges::find_if(entries, &RuleEntry::randomColor);
  if (anyColor != entries.end()) return {*anyColor};
  return entries.empty() ? Entries{RuleEntry(0)} : entries;
}

Entries EntriesOf(const Match3BoardPiece& spawner) {
  const auto* behavior = spawner.Object().Find<AbstractTileSpawner>();
  return behavior && !behavior->tileSpawnRules.empty() ? behavior->tileSpawnRules.front()->ruleEntries
                                                       : Entries();
}

}  // namespace

void BoardColorIslandsSeparator::Clear() {
  islandsSignatures.clear();
  pieceIslandPairs.clear();
}

std::size_t BoardColorIslandsSeparator::IslandOf(const Signature& entries) {
  const Signature signature = SignatureOf(entries);
  const auto known = std::ranges::find_if(islandsSignatures, [&](const Signature& other) {
    return std::ranges::is_permutation(signature, other, HaveSameColor);
  });
  if (known != islandsSignatures.end()) return static_cast<std::size_t>(known - islandsSignatures.begin());
  islandsSignatures.push_back(signature);
  return islandsSignatures.size() - 1;
}

// ---- From the rules of the first tiles ----

void BoardColorIslandsSeparator::CreateIslandsFromInitialSpawnRules(const BoardData& board) {
  Clear();
  board.ApplyActionToAll([this](AbstractBoardPiece* cell) {
    const auto* piece = dynamic_cast<const Match3BoardPiece*>(cell);
    if (piece && !dynamic_cast<const EmptyBoardPiece*>(piece))
      pieceIslandPairs[piece->BoardPosition()] = IslandOf(piece->initialTileSpawnRule.ruleEntries);
  });
}

// ---- From the spawners ----

void BoardColorIslandsSeparator::CreateIslandsFromSpawners(
    const BoardData& board, const std::vector<Ref<Match3BoardPiece>>& spawners) {
  Clear();
  for (const Ref<Match3BoardPiece>& spawner : spawners)
    if (spawner && !spawner->IsBlocked()) AddSpawner(*spawner);
  // What now lies out of reach gets its tiles once the other spawners are free.
  if (!HasTileWithoutIsland(board)) return;
  for (const Ref<Match3BoardPiece>& spawner : spawners)
    if (spawner && spawner->IsBlocked()) AddSpawner(*spawner);
}

void BoardColorIslandsSeparator::AddSpawner(const Match3BoardPiece& spawner) {
  const Entries entries = EntriesOf(spawner);
  const auto reached = pieceIslandPairs.find(spawner.BoardPosition());
  if (reached != pieceIslandPairs.end()) {
    // Its tiles mix with those of an earlier spawner.
    Signature& signature = islandsSignatures[reached->second];
    for (const RuleEntry& entry : SignatureOf(entries))
      if (std::ranges::none_of(signature, [&](auto& known) { return HaveSameColor(known, entry); }))
        signature.push_back(entry);
    signature = SignatureOf(signature);
    return;
  }
  const std::size_t island = IslandOf(entries);
  std::vector<const Match3BoardPiece*> next{&spawner};
  while (!next.empty()) {
    const Match3BoardPiece* piece = next.back();
    next.pop_back();
    if (!pieceIslandPairs.emplace(piece->BoardPosition(), island).second) continue;
    for (int way = 0; way < static_cast<int>(LinkType::Count); ++way) {
      const Match3BoardPiece* linked = piece->GetLink(static_cast<LinkType>(way));
      if (linked && linked->colorIsland == piece->colorIsland) next.push_back(linked);
    }
  }
}

bool BoardColorIslandsSeparator::HasTileWithoutIsland(const BoardData& board) const {
  return std::ranges::any_of(board.GetAllTilesInBoard(), [this](const AbstractTile* tile) {
    return !pieceIslandPairs.contains(tile->Position());
  });
}

// ---- Questions ----

const Entries& BoardColorIslandsSeparator::GetBoardPieceAvailableRuleEntries(
    const Match3BoardPiece& piece) const {
  static const Entries none;
  const auto island = pieceIslandPairs.find(piece.BoardPosition());
  return island == pieceIslandPairs.end() ? none : islandsSignatures[island->second];
}

bool BoardColorIslandsSeparator::AreBoardPiecesInSameIsland(const Match3BoardPiece& one,
                                                            const Match3BoardPiece& other) const {
  for (const Match3BoardPiece* piece : {&one, &other})
    if (!pieceIslandPairs.contains(piece->BoardPosition())) {
      LogError("KeyNotFound: The given key {0} was not present in the dictionary",
               piece->BoardPosition().ToString());
      return false;
    }
  return pieceIslandPairs.at(one.BoardPosition()) == pieceIslandPairs.at(other.BoardPosition());
}

}  // namespace qv
