/*
 * Destroys the tiles of one colour, which a swap normally decides. When the swap begins, the
 * neighbour's colour is stored and both tiles are locked; when it ends, the bomb destroys itself,
 * and TriggerTile::TileDestroy calls the ability. That starts either the pair's effect or the
 * bomb's own, and ReserveTargets gathers the tiles for whoever asks.
 */
#include "tiles/ColorBombTile.h"

#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "platform/describe/Describe.h"
#include "tiles/ITriggersCombined.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

bool IsAbsorbed(const AbstractTile* neighbour) { return neighbour && neighbour->canInteractWithTriggerTiles; }

}  // namespace

void ColorBombTile::Describe(ClassDescription& is) {
  is.Extends<TriggerTile>();
  is.Named("ColorBombTile");
}

void ColorBombTile::InitComponent() {
  TriggerTile::InitComponent();
  tileColor = 0;
}

// ---- Swapped with another tile ----

void ColorBombTile::RaiseEventTileSwitchAnimBegan(AbstractTile* neighbour) {
  TriggerTile::RaiseEventTileSwitchAnimBegan(neighbour);
  // Absorbing the neighbour makes the swap a valid move without any match, so the tiles must not
  // swap back.
  canSwitchBackOnMatchFail = !IsAbsorbed(neighbour);
  if (!IsAbsorbed(neighbour)) return;
  // A neighbour without colour leaves 0 here, and TriggerTileAbility then picks a colour.
  destroyColor = neighbour->tileColor;
  SetIsMatched(true);
  LockInPlaceWith(*neighbour);
}

void ColorBombTile::RaiseEventTileSwitchAnimEnded(AbstractTile* neighbour) {
  TriggerTile::RaiseEventTileSwitchAnimEnded(neighbour);
  // Must follow the base call, which may have just restored this flag to true for a power tile
  // neighbour.
  canSwitchBackOnMatchFail = false;
  if (IsAbsorbed(neighbour)) return Destroy();
  // The swap had no effect, so the bomb's later effect must not include the neighbour.
  theOtherTileSwitched = nullptr;
}

// ---- Effect and destruction ----

void ColorBombTile::TriggerTileAbility() {
  OnColorBombTileDestroyed(*this);
  // The stored colour may be used up by now: if the last tiles of colour 3 are already matched,
  // another colour is chosen.
  if (destroyColor == 0 || !CheckIfColorInBoard(destroyColor)) destroyColor = ChooseDestroyColor();
  ITriggersCombined* pairs = ITriggersCombined::Current();
  if (isTriggerCombined && pairs && theOtherTileSwitched)
    pairs->TriggerCombinedTilesLogic(*this, *theOtherTileSwitched);
  else
    LaunchEffect();
}

void ColorBombTile::BeforeRemoval() {
  TriggerTile::BeforeRemoval();
  for (const Match3BoardPiece* side : OrthogonalNeighbors(BoardPiece()))
    if (side->Tile()) OnHitsNeighbour(*side->Tile(), *this);
}

// ---- Targets ----

std::vector<Ref<AbstractTile>> ColorBombTile::ReserveTargets(bool onlyNormal) const {
  std::vector<Ref<AbstractTile>> targets;
  if (!Board()) return targets;
  for (AbstractTile* tile : Board()->GetAllTilesInBoard()) {
    if (!IsValidTarget(tile, destroyColor) || (onlyNormal && tile->tileType != TileKind::NORMAL)) continue;
    // The mark outlasts this call, so calling again doesn't return the same tiles.
    tile->cantBeTarget = true;
    targets.push_back(tile);
  }
  return targets;
}

}  // namespace qv
