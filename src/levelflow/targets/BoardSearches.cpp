/*
 * Collects candidates from objects on the board: cages, characters, floors and counted tiles. Most
 * searches gather pieces, filter them with IsValidTarget and shuffle the rest. Characters aren't
 * looked up but answer an event by adding to a list that is passed by reference. Collecting
 * recipes works the same way, and hands its entries to a temporary DestroyTilePairAISearch.
 */
#include "levelflow/targets/BoardSearches.h"

#include "board/BoardLookUps.h"
#include "board/TileSpawnInfo.h"
#include "core/log/Debug.h"
#include "data/catalogues/TileTypeAsset.h"
#include "data/levels/DestroyTilesPair.h"
#include "engine/cages/CagePanel.h"
#include "engine/floors/BurriedSymbol.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "platform/object/World.h"

namespace qv {

AbstractAISearch::Pieces AuxiliarPanelAISearch::GetCandidates() const {
  Pieces handles;
  // Empty references and inactive cages are passed over.
  for (const Ref<CagePanel>& cage : CagePanel::AllCagePanels())
    if (cage && cage->Object().IsActive()) handles.push_back(cage->AuxiliarBoardPiece());
  return Shuffled(FilterValid(std::move(handles)));
}

AbstractAISearch::Pieces CharacterAISearch::GetCandidates() const {
  Pieces pieces;
  // Handlers must add their pieces before this call returns, because the list is filtered right
  // afterwards. With no handlers it stays empty, and the next search gets its turn.
  OnCharactersWanted(pieces);
  return Shuffled(FilterValid(std::move(pieces)));
}

// Replaces the shared check and asks only the tile itself. The null tests come first because the
// pieces come from handlers.
bool CharacterAISearch::IsValidTarget(const AbstractBoardPiece* piece) const {
  return piece && piece->Tile() && piece->Tile()->CanBeTarget();
}

// ---- Floors ----

AbstractAISearch::Pieces HiddenTileAISearch::GetCandidates() const {
  Pieces fewest;
  for (const BurriedSymbol* symbol : World::Current().FindAll<BurriedSymbol>()) {
    const std::vector<LayeredBoardPiece*> pending = symbol->PendingPieces();
    // Skip symbols that are already uncovered.
    if (pending.empty() || (!fewest.empty() && pending.size() >= fewest.size())) continue;
    // Keeps the pieces of one symbol only. With 4, 0, 2 and 2 pieces pending, the 4 is taken, the
    // 0 skipped, the first 2 replaces the 4, and the second 2 changes nothing because ties keep
    // the earlier symbol.
    fewest.assign(pending.begin(), pending.end());
    Debug::Log(Format(" ------ NUEVO HIDDEN TILE CON MENOS PENDIENTES: {}", fewest.size()));
  }
  return Shuffled(FilterValid(std::move(fewest)));
}

AbstractAISearch::Pieces IlluminableAISearch::GetCandidates() const {
  return Shuffled(FilterValid(GetBoardPieces<AbstractBoardPiece>()));
}

bool IlluminableAISearch::IsValidTarget(const AbstractBoardPiece* piece) const {
  // The cast fails for pieces without layers and for null, so GetCandidates can pass in every
  // piece of the board.
  const auto* floor = dynamic_cast<const LayeredBoardPiece*>(piece);
  return floor && floor->NumLayers > 0 && AbstractAISearch::IsValidTarget(piece);
}

// ---- Counted tiles ----

AbstractAISearch::Pieces DestroyTilePairAISearch::GetCandidates() const {
  Pieces all;
  for (const DestroyTilesPair* entry : destroyTilePairs) {
    if (entry->Pending() < 1) continue;
    // Blocked tiles are asked for too, which leaves the choice to FilterValid.
    const TileSpawnInfo wanted{.tileType = entry->tileType,
                               .isByColor = entry->isByColor,
                               .tileColor = entry->tileColor,
                               .excludeBlocked = false,
                               .excludeEmpty = false,
                               .findTriggersIfColor = false};
    Pieces pieces;
    for (const AbstractTile* tile : GetTilesOnBoard(wanted)) pieces.push_back(tile->BoardPiece());
    // Shuffles within one entry and then appends, so tiles of an earlier entry stay ahead of those
    // of a later one.
    for (AbstractBoardPiece* piece : Shuffled(FilterValid(std::move(pieces)))) all.push_back(piece);
  }
  return all;
}

std::string DestroyTilePairAISearch::NameWith(const char* name, const Entries& entries) {
  std::string wanted;
  for (const DestroyTilesPair* entry : entries) {
    // The text is still empty at the first entry, so the separator only appears between entries.
    if (!wanted.empty()) wanted += ", ";
    wanted += entry->isByColor ? Format("colour {}", entry->tileColor)
                               : TileTypeAsset::Get().GetNameByIndex(entry->tileType);
  }
  return Format("{0} --> {1}", name, wanted);
}

DestroyTilePairAISearch::Entries CollectRecipeAISearch::Recipes() {
  DestroyTilePairAISearch::Entries recipes;
  OnRecipesWanted(recipes);
  return recipes;
}

AbstractAISearch::Pieces CollectRecipeAISearch::GetCandidates() const {
  Debug::Log("--- Trying to found By Collectors in Level");
  // Asks for the recipes anew on each call, so the result follows what the characters need now.
  return DestroyTilePairAISearch(Recipes()).GetCandidates();
}

}  // namespace qv
