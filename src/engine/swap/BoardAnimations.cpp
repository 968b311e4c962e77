/*
 * Runs the player's swaps as coroutines. A request is checked against the rules, the tiles are
 * marked as switching, and the animation plays before the grid changes. Matches are looked up
 * after that: a swap with a matched tile is reported as a move, while a failed one is animated
 * back and undone in the grid. Because tiles can be destroyed during a wait, the coroutines hold
 * Refs and test them again afterwards. SwapMotion builds the movements from the scales and the
 * duration kept in this component.
 */
#include "engine/swap/BoardAnimations.h"

#include <algorithm>
#include <array>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "data/catalogues/TileTypeAsset.h"
#include "engine/flow/Match3BoardAudioLibrary.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/swap/SwapMotion.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

// The offset for each TileMoveDirection.
constexpr std::array<BoardCoord, 4> TILES_MOVE_DIRECTIONS{{{0, -1}, {-1, 0}, {0, 1}, {1, 0}}};

// Whether the piece holds no tile, none is on its way there, and tiles may enter.
bool IsBlank(const Match3BoardPiece& piece) {
  return !piece.Tile() && !piece.IsEmpty() && piece.AllowTileFalling() && !piece.IsReserved();
}

bool CanMoveAlone(const AbstractTile& tile) {
  return tile.IsUserMoveable() && !tile.IsMoving() && !tile.IsDestroying() && !tile.IsBroken() &&
         !tile.outOfCamera;
}

// The link must hold in both directions: the tile names a piece, and that piece still holds this
// tile. SwitchTiles is called only for tiles that pass this test.
bool IsInPlace(const Ref<AbstractTile>& tile) {
  return tile && !tile->IsDestroying() && tile->BoardPiece() && tile->BoardPiece()->Tile() == tile.Get();
}

// Accepts an empty Ref, because callers also use it after a wait, during which the tile may have
// been destroyed.
void SetSwitching(const Ref<AbstractTile>& tile, bool on) {
  if (tile) tile->isTileSwitching = on;
}

void SetMoving(const Ref<AbstractTile>& tile, bool on) {
  if (tile) tile->SetIsMoving(on);
}

void NotifySwapEnded(const Ref<AbstractTile>& source, const Ref<AbstractTile>& target) {
  if (source) source->RaiseEventTileSwitchAnimEnded(target.Get());
  if (target) target->RaiseEventTileSwitchAnimEnded(source.Get());
}

Match3Manager& Root() { return *Match3Manager::Instance(); }

// Takes the sound as a pointer to a member function of the library, and plays nothing if no
// library is set.
template <class Clip>
void PlaySound(Clip clip) {
  if (const auto& sounds = Root().boardAudioLibrary) (*sounds.*clip)();
}

}  // namespace

// originalTileSwitchAnimDelay is left out, because WhenCreated derives it from
// tileSwitchAnimDelay.
void BoardAnimations::Describe(ClassDescription& is) {
  is.Named("BoardAnimations");
  is.Field("minTileSwitchAnimDuration", &BoardAnimations::minTileSwitchAnimDuration);
  is.Field("maxTileSwitchAnimDuration", &BoardAnimations::maxTileSwitchAnimDuration);
  is.Field("fallBackSwitchAnimDuration", &BoardAnimations::fallBackSwitchAnimDuration);
  is.Field("scaleUpMultiplier", &BoardAnimations::scaleUpMultiplier);
  is.Field("scaleDownMultiplier", &BoardAnimations::scaleDownMultiplier);
  is.Field("isQVAnimations", &BoardAnimations::isQVAnimations);
  is.Field("tileSwitchAnimDelay", &BoardAnimations::tileSwitchAnimDelay);
}

// Keeps the duration set by content, since the setters and undone swaps can overwrite
// tileSwitchAnimDelay.
void BoardAnimations::WhenCreated() { originalTileSwitchAnimDelay = tileSwitchAnimDelay; }

// ---- Requesting a swap ----

bool BoardAnimations::TryToMoveTile(AbstractTile* tile, TileMoveDirection moveDirection) {
  if (!tile || !tile->BoardPiece()) return false;
  const BoardData& board = *Root().GetBoardData();
  BoardCoord place = tile->Position();
  // At the edge, clamping leads back to the tile's own place: Left from column 0 gives -1, which
  // becomes 0. The request then fails below, because source and target are the same tile.
  place.OffsetByAndClamp(TILES_MOVE_DIRECTIONS.at(static_cast<std::size_t>(moveDirection)), board.numRows - 1,
                         board.numColumns - 1);
  auto* piece = dynamic_cast<Match3BoardPiece*>(board.At(place));
  if (!piece) return false;
  OnUserTrySwitchTiles(*tile, piece->Tile());
  if (IsBlank(*piece)) return TryToMoveTileToBlankSpace(tile, piece, moveDirection);
  return TryToMoveTile(tile, piece->Tile());
}

bool BoardAnimations::TryToMoveTile(AbstractTile* source, AbstractTile* target) {
  if (!source || !target || source == target || !CanMoveTile(*source, target->BoardPiece())) return false;
  PlaySound(&Match3BoardAudioLibrary::ReproduceSwitchForwardClip);
  OnUserStartedTilesSwitch(*source, target);
  source->RaiseEventTileTappedFirst();
  // Swap clears these flags as soon as the result stands, UndoSwap only once the tiles are back.
  source->isTileSwitching = target->isTileSwitching = true;
  Start(Swap(source, target));
  return true;
}

bool BoardAnimations::TryToMoveTileToBlankSpace(AbstractTile* tile, Match3BoardPiece* target,
                                                TileMoveDirection moveDirection) {
  auto* origin = tile ? dynamic_cast<Match3BoardPiece*>(tile->BoardPiece()) : nullptr;
  // Tests the piece again, because this method can also be called without going through the
  // overload that takes a direction.
  if (!origin || !target || !CanMoveAlone(*tile) || !IsBlank(*target)) return false;
  PlaySound(&Match3BoardAudioLibrary::ReproduceSwitchForwardClip);
  OnUserStartedTilesSwitch(*tile, nullptr);
  OnUserStartedTileSwitchToBlankPiece(*tile, moveDirection);
  tile->RaiseEventTileTappedFirst();
  tile->isTileSwitching = true;
  Start(MoveToBlankPiece(tile, origin, target));
  return true;
}

// ---- Rules ----

bool BoardAnimations::CanMoveTile(const AbstractTile& tile, const AbstractBoardPiece* target) const {
  if (!target || target == tile.BoardPiece() || target->IsEmpty() || !target->Tile()) return false;
  // Both tiles move, so each must be allowed on the other's piece.
  return tile.CanMoveAt(target) && target->Tile()->CanMoveAt(tile.BoardPiece());
}

bool BoardAnimations::CanSwapTiles(const AbstractTile& source, const AbstractTile& target) const {
  if (source.tileType == TileKind::COLOR_BOMB) return true;
  // A colour bomb absorbs tiles that are moved to it, except for drop tiles and tiles to be collected.
  if (target.tileType == TileKind::COLOR_BOMB) {
    const std::string& family = TileTypeAsset::Get().GetTileFamily(source.tileType);
    return family == TileTypeAsset::FAMILY_DROPPER || family == TileTypeAsset::FAMILY_MISSION;
  }
  if (!isQVAnimations || !source.isTrigger || !target.isTrigger) return true;
  // A crystal bomb absorbs a bomb or a line tile that is moved to it.
  const bool isCrystal =
      source.tileType == TileKind::CRYSTAL_BOMB || target.tileType == TileKind::CRYSTAL_BOMB;
  // Only the type of the moved tile matters here. A bomb moved to a crystal bomb keeps its piece,
  // but a crystal bomb moved to a bomb changes places with it.
  return !isCrystal || (source.tileType != TileKind::BOMB && !TileKind::IsDirectional(source.tileType));
}

// The larger component decides, and a tie counts as horizontal: (3, -3) gives Right, (-2, 5) gives
// Top. A swipe of zero length also gives Right.
TileMoveDirection BoardAnimations::GetTileMoveDirection(vec2 swipe) {
  if (std::abs(swipe.x) >= std::abs(swipe.y))
    return swipe.x < 0 ? TileMoveDirection::Left : TileMoveDirection::Right;
  return swipe.y < 0 ? TileMoveDirection::Bottom : TileMoveDirection::Top;
}

// With a range of 0.1 to 0.3, a modifier of 0.5 gives 0.2 seconds, and a modifier of 2 is clamped
// to 1 and gives 0.3.
void BoardAnimations::SetNewTileSwitchAnimDuration(float rangeModifier) {
  tileSwitchAnimDelay =
      std::lerp(minTileSwitchAnimDuration, maxTileSwitchAnimDuration, std::clamp(rangeModifier, 0.0f, 1.0f));
}

// ---- Two tiles ----

// Runs a complete swap: the first animation, followed by the resulting move or the way back.
Routine BoardAnimations::Swap(Ref<AbstractTile> source, Ref<AbstractTile> target) {
  co_await Move(source, target, true);
  // A tile may have been destroyed during the animation. The survivor only has to go home, since
  // the grid has not been changed yet.
  if (!source || !target) {
    co_await ReturnAlone(source, target);
    co_return;
  }

  const bool isExchanged = IsInPlace(source) && IsInPlace(target) && CanSwapTiles(*source, *target);
  // The grid must change before FindMatches, which would otherwise examine the old arrangement.
  if (isExchanged) Root().GetBoardData()->SwitchTiles(*source, *target);

  Match3Logic& logic = *Root().logic;
  const bool anyMatch = logic.FindMatches();
  const bool isMatched = source->IsMatched() || target->IsMatched();
  const bool canReturn = source->canSwitchBackOnMatchFail && target->canSwitchBackOnMatchFail;
  // A match elsewhere on the board does not save the swap: one of the two tiles must be part of
  // it. If either tile may not switch back, the swap stands even without a match, but it is then
  // not reported as a move.
  const bool isUndone = canReturn && !(anyMatch && isMatched);
  if (isUndone) {
    PlaySound(&Match3BoardAudioLibrary::ReproduceSwitchBackClip);
    OnUserTilesSwitchBad(*source, target.Get());
  } else {
    source->isTileSwitching = target->isTileSwitching = false;
    if (isMatched) ReportMove(*source, target.Get());
  }
  // This includes any other matches that have formed during the swap.
  logic.DestroyLastFoundMatches();
  NotifySwapEnded(source, target);
  if (isUndone) co_await UndoSwap(source, target, isExchanged);
}

// After an exchange, the way back leads each tile to the other's piece. Without one, the tiles
// still own their original pieces and return there, so isExchanged selects the goals of the
// movement.
Routine BoardAnimations::UndoSwap(Ref<AbstractTile> source, Ref<AbstractTile> target, bool isExchanged) {
  if (isQVAnimations) {
    // This duration stays in force after the swap, until something sets tileSwitchAnimDelay again.
    // Passing the target first below makes it the tile that is drawn in front on the way back.
    tileSwitchAnimDelay = fallBackSwitchAnimDuration;
    co_await Move(target, source, isExchanged);
  } else {
    co_await Move(source, target, isExchanged);
  }
  OnUserTilesSwitchReturned(*source.GetEvenIfDestroyed(), target.GetEvenIfDestroyed());
  OnTileOrderRestored(*source.GetEvenIfDestroyed());
  OnTileOrderRestored(*target.GetEvenIfDestroyed());
  if (IsInPlace(source) && IsInPlace(target)) {
    // A second exchange restores the original arrangement. If the first one was skipped, the grid
    // is already right.
    if (isExchanged) Root().GetBoardData()->SwitchTiles(*source, *target);
  } else {
    // One of the tiles was destroyed during the swap. Move the other one to the piece that it now occupies.
    co_await Move(source, target, false);
  }
  SetSwitching(source, false);
  SetSwitching(target, false);
  NotifySwapEnded(source, target);
  // The swap had no effect, so later effects must not treat the tiles as a pair.
  for (const Ref<AbstractTile>& tile : {source, target})
    if (tile) tile->theOtherTileSwitched = nullptr;
}

// Brings back the one tile that survived the first animation. If neither did, it ends without
// raising an event.
Routine BoardAnimations::ReturnAlone(Ref<AbstractTile> source, Ref<AbstractTile> target) {
  const Ref<AbstractTile> left = source ? source : target;
  if (!left) co_return;
  SetMoving(left, true);
  // A surviving source returns in front of the other tiles, a surviving target among them.
  const Tween step = SwapMotion(*this).MoveHome(*left, scaleDownMultiplier, left == source);
  co_await step;
  OnUserTilesSwitchReturned(*source.GetEvenIfDestroyed(), target.GetEvenIfDestroyed());
  OnTileOrderRestored(*left.GetEvenIfDestroyed());
  SetSwitching(left, false);
  SetMoving(left, false);
  if (left) left->RaiseEventTileSwitchAnimEnded(nullptr);
}

// Moves both tiles, to each other's pieces or back to their own, until the first of them has arrived.
Routine BoardAnimations::Move(Ref<AbstractTile> source, Ref<AbstractTile> target, bool isChangingPlaces) {
  SetMoving(source, true);
  SetMoving(target, true);
  // A tile that has lost its piece is passed on as null, so that the other one moves alone to its
  // own piece.
  const bool isSourceInPlace = IsInPlace(source), isTargetInPlace = IsInPlace(target);
  const SwapMotion::Steps steps = SwapMotion(*this).Begin(
      isSourceInPlace ? source.Get() : nullptr, isTargetInPlace ? target.Get() : nullptr, isChangingPlaces);
  if (isSourceInPlace) source->RaiseEventTileSwitchAnimBegan(target.Get());
  if (isTargetInPlace) target->RaiseEventTileSwitchAnimBegan(source.Get());
  for (const Tween& step : steps) {
    // If the first movement ends without arriving, the loop goes on to wait for the second.
    const bool hasArrived = co_await step;
    if (hasArrived) break;
  }
  SetMoving(source, false);
  SetMoving(target, false);
}

// Must be called before the matches are destroyed, while the references still point to living
// tiles.
void BoardAnimations::ReportMove(AbstractTile& source, AbstractTile* target) {
  OnUserPerformedNewMove(source, target);
  Root().match3TurnDirector->NewMove(source, target);
}

// ---- Moving a single tile ----

Routine BoardAnimations::MoveToBlankPiece(Ref<AbstractTile> tile, Ref<Match3BoardPiece> origin,
                                          Ref<Match3BoardPiece> target) {
  co_await MoveAlone(tile, target, scaleUpMultiplier);
  // If the tile was destroyed or lost its piece on the way, there is nothing left to move in the
  // grid.
  if (!IsInPlace(tile)) co_return;
  // Keep other tiles from falling into the origin, because the tile may have to return.
  Hold originClosed(origin->fallLocks, this);
  origin->MoveTileTo(*target);

  Match3Logic& logic = *Root().logic;
  const bool anyMatch = logic.FindMatches();
  const bool isMatched = tile->IsMatched();
  // Stricter than in Swap: without any match on the board, the tile returns even if
  // canSwitchBackOnMatchFail is false. That flag only counts when a match has formed that does not
  // include the tile.
  const bool isUndone = !anyMatch || (!isMatched && tile->canSwitchBackOnMatchFail);
  if (isUndone) {
    PlaySound(&Match3BoardAudioLibrary::ReproduceSwitchBackClip);
    OnUserTilesSwitchBad(*tile, nullptr);
  } else {
    originClosed.Release();
    if (isMatched) ReportMove(*tile, nullptr);
  }
  logic.DestroyLastFoundMatches();
  if (!isUndone) co_return;

  if (isQVAnimations) tileSwitchAnimDelay = fallBackSwitchAnimDuration;
  // With a scale of 1, SwapMotion skips the scaling and leaves the drawing order alone.
  co_await MoveAlone(tile, origin, 1);
  OnTileOrderRestored(*tile.GetEvenIfDestroyed());
  if (IsInPlace(tile)) target->MoveTileTo(*origin);
  OnUserTilesSwitchReturned(*tile.GetEvenIfDestroyed(), nullptr);
}

// Moves one tile. The piece is reserved for it until it has arrived.
Routine BoardAnimations::MoveAlone(Ref<AbstractTile> tile, Ref<Match3BoardPiece> goal, float scale) {
  SetSwitching(tile, true);
  SetMoving(tile, true);
  tile->RaiseEventTileSwitchAnimBegan(nullptr);
  // IsBlank rejects a reserved piece, so no second tile can be sent here during the wait. The
  // release afterwards does not depend on the tile still existing.
  goal->ReservePiece(tile.Get());
  const Tween step = SwapMotion(*this).MoveTo(*tile, goal->LocalPosition(), scale);
  co_await step;
  goal->UnreservePiece();
  if (tile) tile->RaiseEventTileSwitchAnimEnded(nullptr);
  SetSwitching(tile, false);
  SetMoving(tile, false);
}

}  // namespace qv
