/*
 * Carries a tile through its life on the board: creation, moving, matching, breaking and
 * destruction. What it may do depends on its configured flags and on locks, which Can checks
 * together; temporary blocks such as those of BreakGem and BeImmune hold locks and leave the flags
 * alone. Destroy and ForceTileDestroy only decide whether destruction may go ahead, while
 * FinishTileDestroy is the final stage and takes effect once. WhenCreated has to run before
 * InitComponent, because it looks up the graphics used there. Events tell other code about
 * changes, and several methods allow for handlers that change the tile again.
 */
#include "board/AbstractTile.h"

#include <algorithm>

#include "board/BoardData.h"
#include "board/IMatchEngine.h"
#include "board/ITileGraphics.h"
#include "board/ITileSounds.h"
#include "board/Match3BoardPiece.h"
#include "board/TileDelayedCollisionEnabler.h"
#include "core/LevelHolds.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/touch/Box.h"

namespace qv {

void AbstractTile::Describe(ClassDescription& is) {
  is.Field("tileType", &AbstractTile::tileType);
  is.Field("tileColor", &AbstractTile::tileColor);
  is.Field("numPoints", &AbstractTile::numPoints);
  is.Field("isDestructible", &AbstractTile::isDestructible);
  is.Field("canBeTileMatched", &AbstractTile::canBeTileMatched);
  is.Field("canSwitchBackOnMatchFail", &AbstractTile::canSwitchBackOnMatchFail);
  is.Field("isTileUserMoveable", &AbstractTile::isTileUserMoveable);
  is.Field("cantBeTarget", &AbstractTile::cantBeTarget);
  is.Field("canHaveColor", &AbstractTile::canHaveColor);
  is.Field("canInteractWithTriggerTiles", &AbstractTile::canInteractWithTriggerTiles);
  is.Field("canBeSquareMatched", &AbstractTile::canBeSquareMatched);
  is.Field("canSpawnTriggers", &AbstractTile::canSpawnTriggers);
  is.Field("canBeShuffled", &AbstractTile::canBeShuffled);
  is.Field("canDragTileOnBadSwitch", &AbstractTile::canDragTileOnBadSwitch);
  is.Field("affectsGravity", &AbstractTile::affectsGravity);
  is.Field("tileValue", &AbstractTile::tileValue);
  is.Field("isTileIgnoredByMatchSystems", &AbstractTile::isTileIgnoredByMatchSystems);
  is.Field("groupIndex", &AbstractTile::groupIndex);
}

// ---- Lifecycle ----

void AbstractTile::WhenCreated() {
  // Each of these may be missing on a tile, so they are checked for null wherever they are used.
  graphics = Object().Find<ITileGraphics>();
  sounds = Object().Find<ITileSounds>();
  collider = Object().Find<Box>();
  model = Object().Child("Model");
  // A new tile counts as having just stopped, until SetIsMoving records a later time.
  timeStoppedMoving = GetWorld().clock.physicsTime;
  allInstantiatedTiles.push_back(this);
}

void AbstractTile::InitComponent() {
  wasInitialized = true;
  wasTappedFirst = false;
  if (graphics && !graphics->AreGraphicsLoaded()) graphics->UpdateGraphics(tileColor);
  ResetMatchCountDirections();
  // The engine is told last, when the graphics have been requested and the match counts are reset.
  if (IMatchEngine* engine = IMatchEngine::Current()) engine->NewTileCreated(*this);
}

void AbstractTile::InitAfterAttachedToBoard() {
  if (sounds) sounds->ReproduceCreatedAudio();
  OnTileInitAfterAttachedToBoard(*this);
}

void AbstractTile::WhenDisabled() {
  // A pause only disables the component and leaves the tile on the board, so ignore it.
  if (Object().IsActive()) return;
  OnAnyTileGameObjDeactivated(*this);
  // A tile deactivated in the middle of a swap may never get the end of its animation, and would
  // go on holding off the reshuffle.
  shuffleBlock.Release();
}

void AbstractTile::WhenDestroyed() {
  // The piece may have been given another tile in the meantime, while this tile still refers to
  // it. That other tile must stay.
  if (boardPiece && boardPiece->Tile() == this) boardPiece->SetTile(nullptr);
  std::erase(allInstantiatedTiles, Ref<AbstractTile>(this));
  OnTileDestroyed();
  OnAnyTileGameObjDestroyed(*this);
}

// ---- Current abilities ----

bool AbstractTile::Can(TileAbility ability) const {
  // A held lock overrides the flags below. Releasing it brings back whatever the flag says, so the
  // flag needs no saving.
  if (locks[static_cast<std::size_t>(ability)].IsHeld()) return false;
  switch (ability) {
    case TileAbility::BE_MATCHED:
      return canBeTileMatched;
    case TileAbility::BE_DESTROYED:
      return isDestructible;
    case TileAbility::BE_MOVED:
      return isTileUserMoveable;
    case TileAbility::BE_TARGETED:
      return !cantBeTarget;
    case TileAbility::BE_SHUFFLED:
      return canBeShuffled;
    case TileAbility::FALL:
      // Falling also depends on the state: a tile in its last stage stays where it is, even
      // without a lock.
      return affectsGravity && !isInFinalDestroyStage && !IsMarkedForDestruction();
    case TileAbility::COUNT:
      break;
  }
  return false;
}

bool AbstractTile::CanBeMatched() const {
  // Color 0 means that the tile can't be matched by color, so two tiles of color 0 never match
  // each other.
  return Can(TileAbility::BE_MATCHED) && tileColor != 0 && !isMoving && !isDestroying && !outOfCamera &&
         !isBroken;
}

bool AbstractTile::IsMatchWith(const AbstractTile* other) const {
  return other && CanBeMatched() && other->CanBeMatched() && tileColor == other->tileColor &&
         !isTriggerCombined && !other->isTriggerCombined;
}

bool AbstractTile::IsUserMoveable() const {
  if (!Can(TileAbility::BE_MOVED)) return false;
  // Both a pause and a reshuffle disable tiles. At the end of a reshuffle, the search for possible moves must
  // still accept them.
  if (IsEnabled()) return true;
  const IMatchEngine* engine = IMatchEngine::Current();
  return engine && engine->IsBoardPostShuffleStabilizing();
}

bool AbstractTile::CanMoveAt(const AbstractBoardPiece* target) const {
  if (!board) LogError("Tile {} has no BoardData reference!", Object().name);
  // A move is a swap, so the target must hold a tile. A null target gives false, and so does a
  // tile without a piece, because nothing is adjacent to null.
  return target && !isMoving && IsUserMoveable() && target->IsAdjacentTo(boardPiece.Get()) && !isDestroying &&
         !isBroken && !outOfCamera && target->Tile();
}

// ---- Piece and board ----

void AbstractTile::SetBoardPiece(AbstractBoardPiece* piece) {
  // Setting the same piece again must not raise the four events. Handlers of the first two still
  // see the old piece, those of the last two the new one.
  if (piece == boardPiece.Get()) return;
  OnBoardPieceWillChange(*this);
  OnGlobalBoardPieceWillChange(*this);
  boardPiece = piece;
  OnBoardPieceChanged(*this);
  OnGlobalBoardPieceChanged(*this);
}

void AbstractTile::SetBoard(BoardData* grid) { board = grid; }

BoardCoord AbstractTile::Position() const { return boardPiece ? boardPiece->BoardPosition() : NO_POSITION; }

// ---- Moving and being matched ----

void AbstractTile::SetIsMoving(bool on) {
  if (on == isMoving) return;
  isMoving = on;
  if (sounds) sounds->ReproduceFallAudio();
  OnTileMovingChanged(*this);
  // Checks isMoving again, because a handler of OnTileMovingChanged may have set the tile moving.
  // In that case it has not stopped, and the time stays as it was.
  if (!on && !isMoving) timeStoppedMoving = GetWorld().clock.physicsTime;
}

bool AbstractTile::IsMatched() const {
  const auto& [left, above, right, below] = matchCount;
  // Adds up each axis separately: one on the left and one on the right give 2 and count as a
  // match, while one on the left and one above give 1 on each axis and do not.
  return isMatched || above + below > 1 || left + right > 1;
}

void AbstractTile::SetIsMatched(bool on) {
  // Sound and event belong to the change from unmatched to matched, so repeated calls stay silent.
  // Handlers run before isMatched is set.
  if (on && !isMatched) {
    if (sounds) sounds->ReproduceMatchAudio();
    OnTileMatched();
  }
  isMatched = on;
}

// ---- Being destroyed ----

void AbstractTile::Destroy(DestroyOptions options) {
  // Does nothing for a tile that is locked, indestructible or already being destroyed, so it can
  // be called repeatedly.
  if (Can(TileAbility::BE_DESTROYED) && !isDestroying) TileDestroy(options);
}

void AbstractTile::ForceTileDestroy(DestroyOptions options) {
  // Ignores locks and isDestructible, and also goes ahead if a normal destruction has begun. Only
  // the final stage stops it.
  if (!isInFinalDestroyStage) TileForcedDestroy(options);
}

void AbstractTile::FinishTileDestroy(DestroyOptions options) {
  if (isInFinalDestroyStage) return;
  // Set before the sound, score and engine calls, so that a call that comes back here from one of
  // them returns at once.
  isInFinalDestroyStage = true;
  isDestroying = true;
  if (options.useSound && sounds) sounds->ReproduceDestroyedAudio();
  if (options.usePoints) LaunchAddScore();
  if (IMatchEngine* engine = IMatchEngine::Current()) engine->NewDestroyTile(*this);
}

void AbstractTile::LaunchAddScore() {
  // Points are awarded at most once per tile, however often this is called.
  if (numPoints < 1 || isScoreSpawned) return;
  OnAddScore(numPoints);
  // Tiles of a match do not display their own points. The match displays the sum once.
  IMatchEngine* engine = IMatchEngine::Current();
  if (matchedWithTiles.empty() && engine) engine->ShowPoints(*this, engine->CalculateNewPoints(numPoints));
  isScoreSpawned = true;
}

void AbstractTile::RemoveAtOnce() {
  // Removes the tile without a destruction sound, points or a message to the match engine.
  if (IsMarkedForDestruction()) return;
  if (boardPiece && boardPiece->Tile() == this) boardPiece->RemoveTile();
  if (graphics) graphics->DestroyTileRenderer();
  Object().Destroy();
}

void AbstractTile::TileFakeDestruction(bool launchEffect) {
  // The object itself lives on. The tile only leaves its piece, can't be touched and is hidden, so
  // routines on it can continue.
  if (boardPiece) boardPiece->RemoveTile();
  if (collider) collider->SetEnabled(false);
  if (launchEffect && graphics) graphics->SpawnDestroyRenderer();
  if (model) model->SetActive(false);
}

// ---- Being broken and immune ----

bool AbstractTile::BreakGem(bool) {
  // A false result tells the caller that the hit had no effect, for instance because the tile was
  // broken before.
  if (isBroken || outOfCamera || !Can(TileAbility::BE_DESTROYED)) return false;
  isBroken = true;
  // BE_DESTROYED is not among these locks, so a broken tile can still be destroyed.
  breaking =
      TileLock(*this, {TileAbility::BE_MOVED, TileAbility::BE_MATCHED, TileAbility::BE_TARGETED}, this);
  // Do not stop a tile that is already falling, because it still has to reach its piece.
  if (!isMoving) noFall = Hold(LocksOn(TileAbility::FALL), this);
  OnBreakGemEvent(*this);
  if (graphics) graphics->SpawnHitByTriggerRenderer();
  return true;
}

void AbstractTile::MakeTemporallyImmune() {
  // While the immunity lasts, its own lock makes this check fail, so further calls neither add to
  // it nor extend it.
  if (Can(TileAbility::BE_DESTROYED)) Start(BeImmune());
}

Routine AbstractTile::BeImmune() {
  // The lock belongs to the routine and is released when it ends, after 0.1 seconds.
  TileLock immunity(*this, {TileAbility::BE_DESTROYED, TileAbility::BE_MATCHED, TileAbility::BE_TARGETED},
                    this);
  co_await Seconds(0.1f);
}

void AbstractTile::ReactivateGravityWhenPieceAllowesTilesFalling() { Start(WaitForOpenPiece()); }

Routine AbstractTile::WaitForOpenPiece() {
  Hold noReshuffle(LevelHolds::reshuffle, this);
  auto isOpen = [](AbstractBoardPiece* piece) {
    // A missing piece or one of another class gives null here and counts as closed, so the routine
    // keeps waiting.
    auto* standard = dynamic_cast<Match3BoardPiece*>(piece);
    return standard && standard->AllowTileFalling();
  };
  while (!isOpen(BoardPiece())) co_await NextFrame();
  affectsGravity = true;
  // Keeps noReshuffle for one more frame, so that a reshuffle can't come in the same frame in
  // which gravity returns.
  co_await NextFrame();
}

// ---- The player's swap ----

void AbstractTile::RaiseEventTileSwitchAnimBegan(AbstractTile* neighbour) {
  OnTileSwitchAnimBegan(*this, neighbour);
  theOtherTileSwitched = neighbour;
  movedByInput = true;
  // Held until RaiseEventTileSwitchAnimEnded, so every begun swap needs its end, or the tile's
  // deactivation, to allow reshuffles again.
  shuffleBlock = Hold(LevelHolds::reshuffle, this);
}

void AbstractTile::RaiseEventTileSwitchAnimEnded(AbstractTile* neighbour) {
  OnTileSwitchAnimEnded(*this, neighbour);
  // A matched tile keeps the marks of the player's move. They are cleared only if the swap led to
  // no match.
  if (!IsMatched()) {
    movedByInput = false;
    wasTappedFirst = false;
  }
  shuffleBlock.Release();
}

// ---- Collider and spawner mask ----

void AbstractTile::ActivateCollider() {
  if (collider) collider->SetEnabled(true);
}

void AbstractTile::DeactivateCollider() {
  if (collider) collider->SetEnabled(false);
  if (!Can(TileAbility::FALL)) Object().Add<TileDelayedCollisionEnabler>();
}

void AbstractTile::PutBehindMask() { SetDepth(3); }

void AbstractTile::PutAheadOfMask() {
  isBehindMaskSpawner = false;
  SetDepth(0);
}

// Changes only z, so the tile keeps its place on the board: (2, 5, 0) becomes (2, 5, 3) behind the
// mask and returns to 0 ahead of it.
void AbstractTile::SetDepth(float depth) {
  vec3 place = Place().LocalPosition();
  Place().SetLocalPosition({place.x, place.y, depth});
}

}  // namespace qv
