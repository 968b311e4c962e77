#include "engine/gravity/TileGravityController.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "engine/flow/Match3Configuration.h"
#include "engine/gravity/FallRules.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void TileGravityController::Describe(ClassDescription& is) { is.Named("TileGravityController"); }

void TileGravityController::WhenCreated() {
  tile = Object().Find<AbstractTile>();
  if (tile) tile->gravity = this;
}

void TileGravityController::WhenDestroyed() { ReleaseDestination(); }

Match3BoardPiece* TileGravityController::GetDestinationPiece() const { return destinationPiece.Get(); }

bool TileGravityController::IsAboveFreeSpace() const {
  if (state != State::RESTING || !tile->affectsGravity) return false;
  const auto* piece = dynamic_cast<const Match3BoardPiece*>(tile->BoardPiece());
  return !FallRules::IsPieceBlockingFall(piece) && FallRules::IsBottomEmptyAndTransitable(*piece);
}

// ---- Starting ----

void TileGravityController::FallIntoBoard(Match3BoardPiece& firstPiece, bool firstTrip) {
  isComingIn = true;
  isFirstTrip = firstTrip;
  tile->isBehindMaskSpawner = true;
  tile->PutBehindMask();
  tile->DeactivateCollider();
  StartMoveTo(firstPiece, State::FALLING);
  tile->SetIsMoving(true);
  OnTileComingIn(*tile);
}

void TileGravityController::PassiveGravityStartMoving() {
  if (state != State::RESTING || tile->isTileSwitching || !tile->Can(TileAbility::FALL)) return;
  curPiece = dynamic_cast<Match3BoardPiece*>(tile->BoardPiece());
  if (!curPiece) return;
  // A tile that is just starting does not count as falling yet, so the tile above it follows one frame later.
  if (Match3BoardPiece* next = FallRules::FindFirstFallTarget(*curPiece)) StartMoveTo(*next, State::STARTING);
}

void TileGravityController::StartMoveTo(Match3BoardPiece& piece, State newState) {
  // A falling tile turns at the centre of the piece that it has reached. The distance by which it has
  // overshot the centre counts towards the next step.
  const vec2 from = state == State::ARRIVED ? curPiece->LocalPosition() : Place().LocalPosition();
  const vec2 to = piece.LocalPosition();
  stepLength = std::max(glm::distance(from, to), 0.001f);
  direction = (to - from) / stepLength;
  remainingDistance += stepLength;
  state = newState;
  destinationPiece = piece;
  piece.ReservePiece(tile.Get());
}

// ---- Moving ----

bool TileGravityController::IsFirstTimeThisFrame(std::uint64_t& lastFrame) const {
  return std::exchange(lastFrame, GetWorld().clock.frame) != GetWorld().clock.frame;
}

// Returns the falling tile that still occupies this tile's destination, or null.
TileGravityController* TileGravityController::Leader() const {
  const AbstractTile* ahead = destinationPiece ? destinationPiece->Tile() : nullptr;
  TileGravityController* leader = ahead && ahead != tile.Get() ? ahead->gravity.Get() : nullptr;
  return leader && leader->IsFalling() ? leader : nullptr;
}

void TileGravityController::ActiveGravityMove(const Match3Configuration& tuning) {
  if (state == State::RESTING || !IsFirstTimeThisFrame(movedInFrame)) return;
  if (tile->IsGone() || !destinationPiece) return GiveUp();
  if (state == State::STARTING) {
    state = State::FALLING;
    tile->SetIsMoving(true);
    OnTileStartedLeavingBoardPiece(*curPiece, *tile);
  }

  // The tile ahead moves first, regardless of the direction of gravity.
  TileGravityController* leader = Leader();
  if (leader) leader->ActiveGravityMove(tuning);

  const float seconds = GetWorld().clock.frameTime;
  if (leader)
    fallingSpeed = leader->fallingSpeed;
  else if (fallingSpeed == 0)
    fallingSpeed = tuning.tileGravity_initialSpeed;
  else
    fallingSpeed =
        std::min(fallingSpeed + tuning.tileGravity_acceleration * seconds, tuning.tileGravity_maxSpeed);

  // Limit the distance, so that the tile does not skip a piece after a very long frame.
  remainingDistance -= std::min(fallingSpeed * seconds, stepLength);

  PlaceOnItsWay();
  const float cell = Match3BoardRenderer::spacing.vertTileDistance;
  if (tile->isBehindMaskSpawner &&
      remainingDistance <= (1 - tuning.tileGravity_distanceUntilOutOfMask) * cell)
    tile->PutAheadOfMask();
}

void TileGravityController::PlaceOnItsWay() {
  // Keep the tile from overtaking the one ahead.
  if (const TileGravityController* leader = Leader())
    remainingDistance =
        std::max(remainingDistance, leader->remainingDistance / leader->stepLength * stepLength);
  const vec2 place = vec2(destinationPiece->LocalPosition()) - direction * remainingDistance;
  Place().SetLocalPosition(vec3(place, Place().LocalPosition().z));
}

// ---- Arriving ----

void TileGravityController::ActiveGravityArrive() {
  if (state != State::FALLING || !IsFirstTimeThisFrame(arrivedInFrame)) return;
  if (TileGravityController* leader = Leader()) leader->ActiveGravityArrive();
  if (!destinationPiece || remainingDistance > 0) return;
  if (const AbstractTile* other = destinationPiece->Tile()) {
    // Another tile has been put here. Give up unless it is about to leave.
    if (!other->IsMoving() && !other->IsDestroying()) GiveUp();
    return;
  }

  AssignToDestination();
  Match3BoardPiece* next = tile->Can(TileAbility::FALL) ? FallRules::FindNextFallTarget(*curPiece) : nullptr;
  if (!next) return Stop();
  StartMoveTo(*next, State::FALLING);
  PlaceOnItsWay();
  OnTileStartedLeavingBoardPiece(*curPiece, *tile);
}

void TileGravityController::AssignToDestination() {
  Match3BoardPiece& reached = *destinationPiece;
  destinationPiece = nullptr;
  state = State::ARRIVED;
  if (curPiece && curPiece->Tile() == tile.Get()) curPiece->SetTile(nullptr);
  reached.SetTile(tile.Get());
  if (reached.ReservedByTile() == tile.Get()) reached.UnreservePiece();
  curPiece = reached;
  if (!isComingIn) return;
  isComingIn = false;
  tile->ActivateCollider();
  if (isFirstTrip) OnTileLandedOnFirstPiece(reached, *tile);
}

void TileGravityController::Stop() {
  state = State::RESTING;
  fallingSpeed = remainingDistance = 0;
  curPiece->ResetTilePosition();
  tile->SetIsMoving(false);
  if (tile->IsActiveAndEnabled()) OnCompletedFall(*tile);
}

// Called if the tile cannot reach its destination, or if it has been destroyed while falling.
void TileGravityController::GiveUp() {
  ReleaseDestination();
  state = State::RESTING;
  if (tile->IsGone()) return tile->SetIsMoving(false);
  if (curPiece && curPiece->Tile() == tile.Get()) return Stop();
  tile->RemoveAtOnce();
}

void TileGravityController::ReleaseDestination() {
  if (destinationPiece && destinationPiece->ReservedByTile() == tile.Get())
    destinationPiece->UnreservePiece();
  destinationPiece = nullptr;
}

}  // namespace qv
