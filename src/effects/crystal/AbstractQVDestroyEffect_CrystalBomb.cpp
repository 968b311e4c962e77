/*
 * Runs a crystal bomb from its charge to its last hit. InitAndLaunchEffect takes over the bomb and
 * any partner, then starts LogicChain, which frees their cells, chooses a target for each trail
 * and waits until no flight is left. Each launch marks its target, spawns a lock and a trail and
 * wraps the derived class's flight in CountFlight. On arrival the flight can call DestroyLogic or
 * DestroyLogicForLayeredPiece, which set off the carried tile and then hit the target. A static
 * event can switch the bomb from aiming at tiles to aiming at pieces.
 */
#include "effects/crystal/AbstractQVDestroyEffect_CrystalBomb.h"

#include <algorithm>

#include "board/ITileGraphics.h"
#include "core/collections/ListExtensions.h"
#include "effects/crystal/AbstractActionForCrystalBomb.h"
#include "effects/crystal/TargetLockGraphic.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/object/World.h"
#include "tiles/AuxiliarTile.h"
#include "tiles/CrystalBombTile.h"
#include "tiles/TileKind.h"

namespace qv {

void AbstractQVDestroyEffect_CrystalBomb::Describe(ClassDescription& is) {
  using Effect = AbstractQVDestroyEffect_CrystalBomb;
  is.Extends<QVDestroyEffect>();
  is.Field("absorbParticlesPrefab", &Effect::absorbParticlesPrefab);
  is.Field("releaseParticlesPrefab", &Effect::releaseParticlesPrefab);
  is.Field("impactParticlesPrefab", &Effect::impactParticlesPrefab);
  is.Field("trailPrefabs", &Effect::trailPrefabs);
  is.Field("targetLockPrefab", &Effect::targetLockPrefab);
  is.Field("vibrateTime", &Effect::vibrateTime);
  is.Field("shakeAmount", &Effect::shakeAmount);
  is.Field("absorbTime", &Effect::absorbTime);
  is.Field("trailsToLaunch", &Effect::trailsToLaunch);
  is.Field("timeDelaybetweenMagnets", &Effect::timeDelaybetweenMagnets);
}

void AbstractQVDestroyEffect_CrystalBomb::WhenCreated() {
  QVDestroyEffect::WhenCreated();
  // The event is shared by all crystal bombs, so the handler has to compare the bomb with its own
  // owner.
  AbstractActionForCrystalBomb::OnTargettingPiecesAndNotTiles.Subscribe(
      this, &AbstractQVDestroyEffect_CrystalBomb::HandleOnTargettingPiecesAndNotTiles);
}

void AbstractQVDestroyEffect_CrystalBomb::WhenDestroyed() {
  QVDestroyEffect::WhenDestroyed();
  // A flight that was cut short never clears its mark, and LaunchAtPiece would go on skipping that
  // piece.
  for (const Ref<Match3BoardPiece>& piece : targetPieces)
    if (piece) piece->cantBeTarget = false;
}

void AbstractQVDestroyEffect_CrystalBomb::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters&) {
  if (!SetCrystalOwner(owner)) return Finish();
  // The cast gives null for a partner that isn't a trigger tile, and the bomb then acts alone.
  if (owner->isTriggerCombined) theOtherTile = dynamic_cast<TriggerTile*>(owner->theOtherTileSwitched.Get());
  if (theOtherTile) {
    // Move the partner's points to the owner, so that the pair scores once, and protect the partner from
    // everything else.
    owner->numPoints += std::exchange(theOtherTile->numPoints, 0);
    // For a carried partner, SpawnInitAndLaunchCombinedEffect releases this lock just before the
    // partner's own effect starts.
    freeze.Lock(*theOtherTile, {TileAbility::BE_DESTROYED, TileAbility::BE_MATCHED, TileAbility::BE_MOVED,
                                TileAbility::BE_TARGETED, TileAbility::FALL});
    isCarrying = theOtherTile->tileType != TileKind::CRYSTAL_BOMB && !theOtherTile->IsDestroying();
  }
  Start(LogicChain());
}

// ---- Sequence ----

Routine AbstractQVDestroyEffect_CrystalBomb::LogicChain() {
  RequestSFX(0);
  co_await ShowCharge(absorbParticlesPrefab, absorbTime, releaseParticlesPrefab);
  LeaveBoard();
  // Let the goals update first, because the bomb may have been the last tile that one of them needed.
  co_await NextFrame();
  for (int i = 0; i < trailsToLaunch; ++i) {
    AbstractTile* targetTile = ChooseTarget();
    OnCrystalBombDecidedTarget(*this, targetTile);
    // Nothing in the loop empties this list, so once pieces have been announced, the remaining
    // trails go to pieces too, unless a later event replaces the list with an empty one.
    if (!layeredPiecesForCandidates.empty()) {
      LaunchAtPiece(targetTile);
      continue;
    }
    // Without a target no trail is sent, but the delay below still applies.
    if (targetTile) LaunchAtTile(*targetTile);
    if (trailsToLaunch > 1) co_await Seconds(timeDelaybetweenMagnets);
  }
  while (flights > 0) co_await NextFrame();
  // The object of a carried partner has to outlast the flights, because the trail shows its
  // picture and the arrival starts its effect.
  if (theOtherTile) theOtherTile->FinishDestruction();
  Finish();
}

void AbstractQVDestroyEffect_CrystalBomb::LeaveBoard() {
  FinishOwner();
  if (!theOtherTile) return;
  if (!isCarrying) return theOtherTile->FinishDestruction();
  // Free the partner's cell, but keep the partner's object for the flight.
  const AbstractBoardPiece* cell = theOtherTile->BoardPiece();
  // The cell may hold a different tile by now, and that tile must stay.
  if (cell && cell->Tile() == theOtherTile.Get()) theOtherTile->TileFakeDestruction(false);
}

void AbstractQVDestroyEffect_CrystalBomb::Abort() {
  if (theOtherTile) RemoveQuietly(*theOtherTile);
  QVDestroyEffect::Abort();
}

// ---- Aiming ----

void AbstractQVDestroyEffect_CrystalBomb::LaunchAtTile(AbstractTile& targetTile) {
  // DestroyLogic undoes both the claim and the lock. A flight that doesn't call it has to release
  // the claim itself, as AttractTileFromBoard does. The lock covers BE_MOVED but not FALL.
  Claim(targetTile);
  freeze.Lock(targetTile, {TileAbility::BE_MOVED});
  const Ref<SceneObject> lock = SpawnTargetLockedGraphic(targetTile.Object());
  SceneObject& trail = SpawnTrailAndPositionIt();
  Start(CountFlight(MoveTrailAndDoLogic(targetTile, lock, trail), lock, trail));
}

void AbstractQVDestroyEffect_CrystalBomb::HandleOnTargettingPiecesAndNotTiles(
    const std::vector<AbstractBoardPiece*>& pieces, AbstractTile& bomb) {
  if (ownerTile == &bomb) layeredPiecesForCandidates.assign(pieces.begin(), pieces.end());
}

// Targets the piece of the tile that the search has found, or else a random candidate.
void AbstractQVDestroyEffect_CrystalBomb::LaunchAtPiece(const AbstractTile* searchedTile) {
  Match3BoardPiece* targetPiece = nullptr;
  for (const Ref<AbstractBoardPiece>& candidate :
       ShuffleList(layeredPiecesForCandidates, GetWorld().random)) {
    auto* piece = dynamic_cast<Match3BoardPiece*>(candidate.Get());
    if (!piece || piece->cantBeTarget || !piece->AllowTileFalling()) continue;
    // The first usable candidate in the shuffled order is the random choice, and a later one
    // replaces it only if it holds the searched tile. With the order A, B, C and the searched tile
    // on C, A is taken first, B is ignored and C replaces A.
    if (!targetPiece || (searchedTile && piece->Tile() == searchedTile)) targetPiece = piece;
  }
  if (!targetPiece) return;
  // The mark keeps other trails off this piece until DestroyLogicForLayeredPiece clears it on
  // arrival.
  targetPiece->cantBeTarget = true;
  targetPieces.push_back(targetPiece);
  const Ref<SceneObject> lock = SpawnTargetLockedGraphic(targetPiece->Object());
  SceneObject& trail = SpawnTrailAndPositionIt();
  Start(CountFlight(MoveTrailAndDoLogicForLayeredPiece(targetPiece, lock, trail), lock, trail));
}

Routine AbstractQVDestroyEffect_CrystalBomb::CountFlight(Routine flight, Ref<SceneObject> lock,
                                                         Ref<SceneObject> trail) {
  // LogicChain finishes the effect only when this count is back at 0. Because the flight is
  // awaited here, the cleanup below also runs when a derived routine returns early.
  ++flights;
  RequestSFX(1);
  co_await std::move(flight);
  // The flight may have destroyed the lock already, as the straight one does when it reaches its
  // target.
  if (lock) lock->Destroy();
  if (trail) trail->Destroy();
  --flights;
}

Ref<SceneObject> AbstractQVDestroyEffect_CrystalBomb::SpawnTargetLockedGraphic(SceneObject& target) {
  if (!targetLockPrefab) return nullptr;
  SceneObject& lock = GetWorld().Instantiate(*targetLockPrefab, &target);
  lock.Place().SetLocalPosition({0, 0, 0});
  trails.push_back(lock);
  if (auto* sights = lock.Find<TargetLockGraphic>(); sights && Crystal())
    sights->ShowGoal(Crystal()->TargetGoalPicture());
  return lock;
}

SceneObject& AbstractQVDestroyEffect_CrystalBomb::SpawnTrailAndPositionIt() {
  if (trailPrefabs.empty()) return GetWorld().NewObject("Projectile", &Object());
  // Colours count from 1 and the list from 0. With six templates, colour 3 gives index 2, colour 0
  // is raised to 1 and gives index 0, and colour 9 is lowered to 6 and gives index 5. The list
  // can't be empty here, which std::clamp needs for a valid range.
  const int place = std::clamp(destroyColor, 1, static_cast<int>(trailPrefabs.size())) - 1;
  SceneObject& trail = GetWorld().Instantiate(*trailPrefabs[static_cast<std::size_t>(place)], &Object());
  trail.Place().SetLocalPosition({0, 0, 0});
  // The template's cargo object is switched on only while a tile is being carried. A template
  // without one flies without the picture.
  if (SceneObject* cargo = trail.Child("Cargo"); cargo && isCarrying && theOtherTile) {
    cargo->SetActive(true);
    cargo->FindInTree<SpriteRenderer>()->sprite = PictureOf(*theOtherTile);
  }
  return trail;
}

const Sprite* AbstractQVDestroyEffect_CrystalBomb::PictureOf(const AbstractTile& tile) {
  const auto* drawing = tile.Model() ? tile.Model()->FindInTree<SpriteRenderer>(Search::ALL) : nullptr;
  return drawing ? drawing->sprite : nullptr;
}

// ---- Arrival ----

void AbstractQVDestroyEffect_CrystalBomb::DestroyLogic(AbstractTile& targetTile) {
  ReleaseClaim(targetTile);
  freeze.Release(targetTile);
  // Read this before the call below, which resets isCarrying. Afterwards it would be false even
  // for a bomb.
  const bool carriesBomb = isCarrying && theOtherTile && theOtherTile->tileType == TileKind::BOMB;
  SpawnInitAndLaunchCombinedEffect(targetTile.BoardPiece(), CellOf(targetTile));
  // A carried bomb destroys the target with its explosion, unless the target is an auxiliary tile.
  if (!carriesBomb || dynamic_cast<AuxiliarTile*>(&targetTile)) DestroyTile(targetTile);
}

void AbstractQVDestroyEffect_CrystalBomb::DestroyLogicForLayeredPiece(AbstractBoardPiece& targetPiece) {
  SpawnInitAndLaunchCombinedEffect(&targetPiece, targetPiece.Place().Position());
  // Read the tile after the carried effect has started, because that effect may have changed what
  // the piece holds.
  AbstractTile* tile = targetPiece.Tile();
  if (tile && tile->Can(TileAbility::BE_DESTROYED) && !tile->IsDestroying())
    DestroyTile(*tile);
  else if (auto* floor = dynamic_cast<LayeredBoardPiece*>(&targetPiece))
    floor->HitPiece();
  else
    LogError("The Magnet with target: {} did nothing", targetPiece.BoardPosition().ToString());
  if (auto* standard = dynamic_cast<Match3BoardPiece*>(&targetPiece)) standard->cantBeTarget = false;
}

void AbstractQVDestroyEffect_CrystalBomb::SpawnInitAndLaunchCombinedEffect(AbstractBoardPiece* piece,
                                                                           vec3 position) {
  // The exchange makes this happen once. With several trails, the first to arrive sets off the
  // carried tile and the others return here.
  if (!std::exchange(isCarrying, false) || !theOtherTile || !theOtherTile->triggerEffect) return;
  TriggerTile& carried = *theOtherTile;
  freeze.Release(carried);
  // Put the carried tile on the target's piece while its effect starts, so that the effect freezes the right
  // tiles. Then put it back, because its destruction must clear the floor of its own piece.
  AbstractBoardPiece* home = carried.BoardPiece();
  carried.SetBoardPiece(piece);
  carried.Place().SetPosition(position);
  auto* effect = GetWorld().Instantiate(*carried.triggerEffect).Find<ITriggerEffect>();
  EffectParameters parameters;
  // A vertical line tile turns its effect by 90 degrees; other kinds use 0.
  parameters.angle = carried.tileType == TileKind::VERTICAL ? 90 : 0;
  if (effect) effect->InitAndLaunchEffect(&carried, parameters);
  carried.SetBoardPiece(home);
  DestroyTile(carried);
}

}  // namespace qv
