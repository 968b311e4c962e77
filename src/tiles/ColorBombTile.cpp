#include "tiles/ColorBombTile.h"

#include <algorithm>
#include <set>

#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "board/spawning/TileSpawnRule.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "tiles/ITriggersCombined.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

bool IsTakenIn(const AbstractTile* neighbour) { return neighbour && neighbour->canInteractWithTriggerTiles; }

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
  canSwitchBackOnMatchFail = !IsTakenIn(neighbour);
  if (!IsTakenIn(neighbour)) return;
  destroyColor = neighbour->tileColor;
  SetIsMatched(true);
  StandStillWith(*neighbour);
}

void ColorBombTile::RaiseEventTileSwitchAnimEnded(AbstractTile* neighbour) {
  TriggerTile::RaiseEventTileSwitchAnimEnded(neighbour);
  canSwitchBackOnMatchFail = false;
  if (IsTakenIn(neighbour)) return Destroy();
  // Nothing came of it; a later effect must not take that tile along.
  theOtherTileSwitched = nullptr;
  SetIsMatched(false);
}

// ---- Going off, and going ----

void ColorBombTile::TriggerTileAbility() {
  OnColorBombTileDestroyed(*this);
  if (destroyColor == 0 || !CheckIfColorInBoard(destroyColor)) destroyColor = ChooseDestroyColor();
  ITriggersCombined* pairs = ITriggersCombined::Current();
  if (isTriggerCombined && pairs && theOtherTileSwitched)
    pairs->TriggerCombinedTilesLogic(*this, *theOtherTileSwitched);
  else
    LaunchEffect();
}

void ColorBombTile::BeforeItGoes() {
  TriggerTile::BeforeItGoes();
  const auto* piece = dynamic_cast<Match3BoardPiece*>(BoardPiece());
  if (!piece) return;
  for (std::size_t side : {0u, 2u, 4u, 6u}) {
    const Ref<Match3BoardPiece>& neighbour = piece->Neighbors()[side];
    if (neighbour && neighbour->Tile()) OnHitsNeighbour(*neighbour->Tile(), *this);
  }
}

// ---- Its colour ----

bool ColorBombTile::CheckIfColorInBoard(int color) const {
  return Board() &&
         std::ranges::any_of(Board()->GetAllTilesOfColorInBoard(color), [](const AbstractTile* tile) {
           return !tile->IsMatched() && !tile->IsDestroying() && tile->CanBeTarget();
         });
}

int ColorBombTile::ChooseDestroyColor() const {
  // Power tiles only count when there are no ordinary ones.
  std::set<int> ofNormalTiles, ofPowerTiles;
  if (Board())
    for (const AbstractTile* tile : Board()->GetAllTilesInBoard()) {
      if (tile->tileColor == 0) continue;
      if (tile->tileType == TileKind::NORMAL) ofNormalTiles.insert(tile->tileColor);
      if (tile->isTrigger) ofPowerTiles.insert(tile->tileColor);
    }
  Random& random = GetWorld().random;
  const std::set<int>& colors = ofNormalTiles.empty() ? ofPowerTiles : ofNormalTiles;
  if (!colors.empty()) return *std::next(colors.begin(), random.Range(0, static_cast<int>(colors.size())));
  const Match3BoardRenderer* board = Match3BoardRenderer::Active();
  const int slot = random.Range(0, board ? board->maximumNumBoardColors : 1);
  return RuleEntry::genericColors.at(static_cast<std::size_t>(slot));
}

std::vector<Ref<AbstractTile>> ColorBombTile::TakeTargets(bool onlyNormal) const {
  std::vector<Ref<AbstractTile>> targets;
  if (!Board()) return targets;
  for (AbstractTile* tile : Board()->GetAllTilesInBoard()) {
    if (!IsValidTarget(tile, destroyColor) || (onlyNormal && tile->tileType != TileKind::NORMAL)) continue;
    tile->cantBeTarget = true;
    targets.push_back(tile);
  }
  return targets;
}

}  // namespace qv
