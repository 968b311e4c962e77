/*
 * Fills the behaviour's lists of targets, which other steps of the turn then read. For cells,
 * LogicChain stores the result of GetTargetBoardPieces, locks the tiles if lockTargets is set, and
 * raises OnTargetsSelected. The choice goes through up to three stages, each wider than the one
 * before and used only while there are too few cells. The locks outlive LogicChain and are held
 * until EndTurn. For characters, a search by tag replaces targetCharacters.
 */
#include "characters/actors/SelectingActors.h"

#include <algorithm>

#include "board/AbstractBoardPiece.h"
#include "board/BoardLookUps.h"
#include "board/TileSpawnInfo.h"
#include "characters/creatures/CreatureTools.h"
#include "core/log/Debug.h"
#include "engine/collecting/DropTile.h"
#include "engine/moves/PossibleMatchesController.h"
#include "levelflow/goals/DropGoals.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

namespace {

const Color CHOICE_COLOR{0, 1, 1, 1};  // for log messages

// Takes a random piece out of the pool and adds it to `chosen`, unless it is already there.
void PickPiece(SelectTargetsBaseBehaviourActor::Pieces& pool,
               SelectTargetsBaseBehaviourActor::Pieces& chosen) {
  // The piece leaves the pool even if it turns out to be a duplicate, so loops that run until the
  // pool is empty do end.
  const Ref<AbstractBoardPiece> piece = World::Current().random.PickAndRemove(pool);
  if (std::ranges::count(chosen, piece) == 0) chosen.push_back(piece);
}

void LogChoice(std::string_view stage, const SelectTargetsBaseBehaviourActor::Pieces& chosen, int wanted) {
  Debug::Log(Format("{} PIECES COUNT: {}/{}", stage, chosen.size(), wanted), CHOICE_COLOR);
  // The pieces are dereferenced unchecked, so the list must not contain null.
  for (const Ref<AbstractBoardPiece>& piece : chosen)
    Debug::Log(Format("{} PIECES: {}", stage, piece->BoardPosition().ToString()), CHOICE_COLOR);
}

// Removes from `pieces` those whose tiles the player could match next, and returns them.
SelectTargetsBaseBehaviourActor::Pieces TakePossibleMatches(SelectTargetsBaseBehaviourActor::Pieces& pieces) {
  SelectTargetsBaseBehaviourActor::Pieces taken;
  // A piece that belongs to several moves is taken for the first of them only, because it is then
  // no longer in `pieces`. If it is listed twice, both entries are taken.
  for (const PossibleMatch& move : Match3Manager::Instance()->matchesController->FindPossibleMatches())
    std::erase_if(pieces, [&](const Ref<AbstractBoardPiece>& piece) {
      const auto& tiles = move.matcheableTiles;
      if (std::count(tiles.begin(), tiles.end(), Ref<AbstractTile>(piece->Tile())) == 0) return false;
      taken.push_back(piece);
      return true;
    });
  return taken;
}

}  // namespace

void SelectTargetsBaseBehaviourActor::Describe(ClassDescription& is) {
  is.Extends<AbstractBaseBehaviourActor>();
  is.Named("SelectTargetsBaseBehaviourActor");
  is.Field("lockTargets", &SelectTargetsBaseBehaviourActor::lockTargets);
  is.Field("ammountOfTargets", &SelectTargetsBaseBehaviourActor::ammountOfTargets);
  is.Field("seekTargetsData", &SelectTargetsBaseBehaviourActor::seekTargetsData);
  is.Field("useAllBoard", &SelectTargetsBaseBehaviourActor::useAllBoard);
  is.Field("zoneFilters", &SelectTargetsBaseBehaviourActor::zoneFilters);
  is.Field("priorizeTilesInPossibleMatch", &SelectTargetsBaseBehaviourActor::priorizeTilesInPossibleMatch);
  is.Field("targetNormalTilesWhenNoTarget", &SelectTargetsBaseBehaviourActor::targetNormalTilesWhenNoTarget);
}

void SelectTargetsBaseBehaviourActor::InitComponent(const AbstractCharacterSerializer& jsonData, int) {
  if (!jsonData.selectTargetIsActive) return;
  const CharactersSelectTargetSerializer& options = jsonData.characterSelectTarget;
  ammountOfTargets = options.ammountOfTarget;
  seekTargetsData = options.seekTargetsData;
  useAllBoard = options.useAllBoard;
  zoneFilters = options.zoneFilters;
  priorizeTilesInPossibleMatch = options.priorizeTilesInPossibleMatch;
  targetNormalTilesWhenNoTarget = options.targetNormalTilesWhenNoTarget;
}

Routine SelectTargetsBaseBehaviourActor::LogicChain() {
  baseBehaviour->targetPieces = GetTargetBoardPieces();
  if (lockTargets) LockTargets();
  // Listeners are told last, so they find targetPieces filled and the tiles already locked.
  OnTargetsSelected(baseBehaviour->targetPieces);
  // Nothing is awaited here, so this statement is what makes the function a coroutine.
  co_return;
}

void SelectTargetsBaseBehaviourActor::LockTargets() {
  using enum TileAbility;
  // Cells without a tile are skipped. A tile that was chosen twice gets two locks, and both last
  // until EndTurn.
  for (const Ref<AbstractBoardPiece>& piece : baseBehaviour->targetPieces)
    if (piece && piece->Tile())
      locks.push_back(TileLock(*piece->Tile(), {FALL, BE_TARGETED, BE_MOVED, BE_MATCHED, BE_SHUFFLED}, this));
}

void SelectTargetsBaseBehaviourActor::EndTurn() {
  // Stop the step first, so that LogicChain can't add locks after they have been cleared.
  AbstractBaseBehaviourActor::EndTurn();
  locks.clear();
}

// ---- Choosing ----

SelectTargetsBaseBehaviourActor::Pieces SelectTargetsBaseBehaviourActor::GetTargetBoardPieces() const {
  Pieces chosen;
  ChooseWanted(chosen);
  LogChoice("DEFAULT", chosen, ammountOfTargets);
  if (AreTooFew(chosen)) {
    Debug::Log("FALTAN CANIDADTOS; BUSCANDO OTROS!!!!", CHOICE_COLOR);
    // This empties the whole pool instead of stopping at the wanted number. With 3 wanted, 2
    // chosen and 6 other cells in the zones, the result has 8 cells. The filters of ChooseWanted
    // don't apply here.
    for (Pieces pool = PiecesInZones(); !pool.empty();) PickPiece(pool, chosen);
  }
  LogChoice("FINAL", chosen, ammountOfTargets);
  if (AreTooFew(chosen)) {
    Debug::Log("FINALISIMA FALTAN CANIDADTOS; BUSCANDO OTROS!!!!", CHOICE_COLOR);
    // The last stage ignores the zones. Even after it there can be fewer cells than wanted, so
    // callers must not rely on ammountOfTargets as the size of the result.
    for (Pieces pool = OneOfEachKind(); !pool.empty();) PickPiece(pool, chosen);
    LogChoice("FINALISIMA", chosen, ammountOfTargets);
  }
  return chosen;
}

void SelectTargetsBaseBehaviourActor::ChooseWanted(Pieces& chosen) const {
  // A cell enters `hits` once for each entry that it matches, which also makes it more likely to
  // be drawn. A tile of type 0 can be in both `hits` and `normals`.
  Pieces preferred, hits, normals;
  for (const AbstractTile* tile : ActiveBoardData()->GetAllTilesInBoard()) {
    AbstractBoardPiece* piece = tile->BoardPiece();
    if (!piece || (!useAllBoard && !IsPieceInZones(*piece))) continue;
    // Tiles that can't be destroyed, can't be targets or are moving are left out of all three
    // pools.
    if (!tile->Can(TileAbility::BE_DESTROYED) || !tile->CanBeTarget() || tile->IsMoving()) continue;
    for (const SpecificSenderData& wanted : seekTargetsData)
      if (wanted.Matches(tile->tileType, tile->tileColor)) hits.push_back(piece);
    if (tile->tileType == 0 && targetNormalTilesWhenNoTarget) normals.push_back(piece);
  }
  // The preferred pieces are moved out of `hits`, not copied, so the count logged below doesn't
  // include them.
  if (priorizeTilesInPossibleMatch) preferred = TakePossibleMatches(hits);
  Debug::Log(Format("---- ammountOfTargets: {} - possiblePieces: {}", ammountOfTargets, hits.size()),
             CHOICE_COLOR);

  // A pool is used only when those before it are empty. With 4 wanted and pools of 1, 2 and 9, the
  // choice takes 1, 2 and 1. Normal tiles thus also fill up a choice that has some hits.
  for (Pieces* pool : {&preferred, &hits, &normals})
    while (AreTooFew(chosen) && !pool->empty()) chosen.push_back(GetWorld().random.PickAndRemove(*pool));
}

SelectTargetsBaseBehaviourActor::Pieces SelectTargetsBaseBehaviourActor::PiecesInZones() const {
  Pieces pieces;
  for (const AbstractTile* tile : ActiveBoardData()->GetAllTilesInBoard())
    if (tile->BoardPiece() && IsPieceInZones(*tile->BoardPiece())) pieces.push_back(tile->BoardPiece());
  return pieces;
}

SelectTargetsBaseBehaviourActor::Pieces SelectTargetsBaseBehaviourActor::OneOfEachKind() const {
  Pieces pieces;
  for (const SpecificSenderData& wanted : seekTargetsData) {
    const TileSpawnInfo kind{.tileType = wanted.tileType,
                             .isByColor = wanted.isByColor,
                             .tileColor = wanted.specificColor,
                             .excludeBlocked = false,
                             .excludeEmpty = false,
                             .findTriggersIfColor = wanted.isByColor};
    Pieces found;
    for (const AbstractTile* tile : GetTilesOnBoard(kind))
      if (tile->BoardPiece()) found.push_back(tile->BoardPiece());
    // An entry without tiles on the board adds nothing. PickPiece also drops a piece that an
    // earlier entry has already supplied, so the result can be shorter than seekTargetsData.
    if (!found.empty()) PickPiece(found, pieces);
  }
  return pieces;
}

bool SelectTargetsBaseBehaviourActor::IsPieceInZones(const AbstractBoardPiece& piece) const {
  const BoardCoord cell = piece.BoardPosition();
  // Without any filters this is false for every piece: the zone stage then finds nothing, and
  // neither does ChooseWanted unless useAllBoard is set.
  return std::any_of(zoneFilters.begin(), zoneFilters.end(),
                     [&](const FilterInZone& zone) { return zone.IsPieceInrange(cell.row, cell.col); });
}

int SelectTargetsBaseBehaviourActor::GetTargetsAmmountLimitedByDropWinCondition() {
  const auto goals = Match3Manager::Instance()->WinConditions()->GetWinConditions();
  // Only the first goal is looked at. A drop goal further down the list gives 0 as well.
  const auto* drops = goals.empty() ? nullptr : dynamic_cast<QVDropWinCondition*>(goals.front());
  if (!drops || drops->destroyTiles.empty()) return 0;
  // With 5 pending and 2 on the board the result is 3; with 1 pending and 2 on the board it is -1.
  return drops->destroyTiles.front().Pending() - DropTile::aliveDropTiles;
}

// ---- Other characters ----

void SelectCharacterTargetsBaseBehaviourActor::Describe(ClassDescription& is) {
  is.Extends<AbstractBaseBehaviourActor>();
  is.Named("SelectCharacterTargetsBaseBehaviourActor");
  is.Field("targetCharacterTag", &SelectCharacterTargetsBaseBehaviourActor::targetCharacterTag);
}

std::vector<Ref<SceneObject>> SelectCharacterTargetsBaseBehaviourActor::GetTargetCharacters() const {
  // The search covers the whole world, so the behaviour's own character is included if it has the
  // tag.
  const std::vector<SceneObject*> tagged = GetWorld().FindTagged(targetCharacterTag);
  return {tagged.begin(), tagged.end()};
}

Routine SelectCharacterTargetsBaseBehaviourActor::LogicChain() {
  // The old list is replaced, even by an empty one. Steps that use targetCharacters must come
  // after this one in the turn.
  baseBehaviour->targetCharacters = GetTargetCharacters();
  co_return;
}

}  // namespace qv
