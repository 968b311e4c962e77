/*
 * Runs a delayed routine that picks a random move and animates its tiles. ShowHint restarts the
 * routine when the board becomes stable, a pause ends or a hold is released. StopHintTiles cancels
 * it and puts the tiles back on a swap, a pause, an unstable board or the end of the game. The
 * running tweens are kept in animations, one for each tile, so that a single tile can be released
 * while the others go on.
 */
#include "engine/moves/HintsController.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "core/LevelHolds.h"
#include "engine/flow/Match3Logic.h"
#include "engine/moves/PossibleMatchesController.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

// The vertical axis points up, so Top is positive. Count stands for no direction and gives no
// movement.
vec3 Towards(TileMoveDirection direction) {
  switch (direction) {
    case TileMoveDirection::Left:
      return {-1, 0, 0};
    case TileMoveDirection::Top:
      return {0, 1, 0};
    case TileMoveDirection::Right:
      return {1, 0, 0};
    case TileMoveDirection::Bottom:
      return {0, -1, 0};
    case TileMoveDirection::Count:
      break;
  }
  return {0, 0, 0};
}

// Nudges the model twice in this direction, pauses, and repeats this until the tween is killed.
Tween Nudge(SceneObject& model, TileMoveDirection direction) {
  // The current position is taken as home, so an earlier nudge must be rewound first. Otherwise
  // its offset would become part of the new home.
  const vec3 home = model.Place().LocalPosition();
  const vec3 far = home + Towards(direction) * 0.1f, near = home + Towards(direction) * 0.075f;
  TweenSequence nudge(model);
  nudge.Append(MoveLocalTo(model, far, 0.3f)).Append(MoveLocalTo(model, near, 0.1f));
  nudge.Append(MoveLocalTo(model, far, 0.1f)).Append(MoveLocalTo(model, home, 0.3f)).Wait(0.3f);
  return nudge.Loop();
}

Tween Wiggle(SceneObject& model) {
  // Adds the same amount to the scale on each axis. The sequence ends with the original size and
  // no rotation, so the loop restarts without a jump.
  const vec3 size = model.Place().LocalScale(), larger = size + 0.03f;
  const vec3 left{0, 0, 3}, right{0, 0, -3}, straight{0, 0, 0};
  TweenSequence wiggle(model);
  wiggle.Append(RotateLocalTo(model, left, 0.1f)).Join(ScaleTo(model, larger, 0.1f));
  wiggle.Append(RotateLocalTo(model, right, 0.2f));
  wiggle.Append(RotateLocalTo(model, left, 0.2f));
  wiggle.Append(RotateLocalTo(model, right, 0.2f));
  wiggle.Append(RotateLocalTo(model, straight, 0.1f)).Join(ScaleTo(model, size, 0.1f)).Wait(0.1f);
  return wiggle.Loop();
}

// Rewinding must come first, because a tween that is merely killed leaves the model wherever it
// was in the motion.
void PutBack(Tween& motion) {
  motion.Rewind();
  motion.Kill();
}

}  // namespace

void HintsController::Describe(ClassDescription& is) {
  is.Named("HintsController");
  is.Field("showNextHintDelay", &HintsController::showNextHintDelay);
}

void HintsController::InitComponent() {
  root = Match3Manager::Instance();
  LevelHolds::hints.onChanged.Subscribe(this, [this](bool) { FollowHolds(); });
  Match3Logic::OnPauseGame.Subscribe(this,
                                     [this](bool isPaused) { isPaused ? StopHintTiles() : ShowHint(); });
  Match3Logic::OnStableBoard.Subscribe(this, &HintsController::ShowHint);
  Match3Logic::OnUnstableBoard.Subscribe(this, &HintsController::StopHintTiles);
  Match3Logic::OnWinGame.Subscribe(this, &HintsController::StopHintTiles);
  Match3Logic::OnLoseGame.Subscribe(this, &HintsController::StopHintTiles);
  BoardAnimations::OnUserStartedTilesSwitch.Subscribe(
      this, [this](AbstractTile&, AbstractTile*) { StopHintTiles(); });
  // A tile that disappears or is destroyed loses only its own tween, which also restores its
  // model.
  AbstractTile::OnAnyTileGameObjDeactivated.Subscribe(
      this, [this](AbstractTile& tile) { CleanTweenFromTile(tile); });
  Match3Logic::OnDestroyMatch.Subscribe(this, [this](const MatchesFinder::Group& match) {
    for (const Ref<AbstractTile>& tile : match) CleanTweenFromTile(tile);
  });
}

// ---- When hints are shown ----

// Compares the count, because HoldCounter::onChanged is only raised for the first hold and the last release.
void HintsController::FollowHolds() {
  // EachFrame also calls this, so it does nothing while there is no root.
  if (!root) return;
  // Storing the new count at once means that each change is handled once, whether the event or the
  // next frame notices it. When a second hold is taken, the count goes from 1 to 2 without an
  // event, and the next frame stops the hint.
  const int before = std::exchange(knownHolds, LevelHolds::hints.Count());
  if (knownHolds > before) StopHintTiles();
  if (knownHolds < before) ShowHint();
}

void HintsController::ShowHint() {
  // Unloading the level also releases the holds on LevelHolds::hints. Do nothing in that case.
  if (!MayRunRoutines()) return;
  // Releasing one of two holds also leads here. Before the game has started, the remaining hold
  // prevents the hint; after that, the delay starts anyway.
  if (LevelHolds::hints.IsHeld() && !root->logic->IsMatch3EngineGameStarted()) return;
  // Only one launcher may run. Stopping the previous one makes the delay start again from zero.
  lastHintCall.Stop();
  lastHintCall = Start(HintLauncher());
}

Routine HintsController::HintLauncher() {
  // Restart the delay if swaps were disabled, because the player could not look for a match during that time.
  do {
    co_await Until([] { return !LevelHolds::tileInput.IsHeld(); });
    co_await Seconds(showNextHintDelay);
  } while (LevelHolds::tileInput.IsHeld());
  // The board can become unstable during the delay. OnStableBoard then starts a new launcher
  // later.
  if (!root->logic->IsBoardStable()) co_return;
  // If no move exists, an empty one is passed on, and AnimHintTiles asks for a stable board
  // instead of showing anything.
  AnimHintTiles(root->matchesController->FindOneRandomPossibleMatch().value_or(PossibleMatch()));
}

void HintsController::ShowSpecificHint(const PossibleMatch& move) {
  // Handles a changed hold count now. Otherwise, a hold taken just before this call would stop the
  // new hint in the next frame.
  FollowHolds();
  if (!root->logic->IsBoardStable()) return;
  // Also cancels a launcher that FollowHolds may just have started, so that no random hint
  // replaces this one.
  lastHintCall.Stop();
  AnimHintTiles(move);
}

void HintsController::StopHintTiles() {
  lastHintCall.Stop();
  ClearAnimations();
  OnStopAnimHintTiles();
}

// ---- How hints are shown ----

void HintsController::AnimHintTiles(const PossibleMatch& move) {
  if (move.matcheableTiles.empty()) {
    LogWarning(
        "AnimHintTiles has received a null PossibleMatch or unvalid, hint launching is stoped for now, "
        "reshuffle expected");
    return root->logic->AskForStableBoard();
  }
  // Puts the tiles of the previous hint back before Nudge and Wiggle read their positions and
  // sizes.
  ClearAnimations();
  for (const Ref<AbstractTile>& tile : move.matcheableTiles) {
    SceneObject* model = tile ? tile->Model() : nullptr;
    // A tile without a model ends the loop. Tiles before it keep their motion, and the event is
    // still raised.
    if (!model) break;
    const bool isMoved = tile == move.toMoveTile;
    if (isMoved && move.directionToMove == TileMoveDirection::Count) {
      LogError("possible MATCH IS NOT CORRECT: {}", tile->Position().ToString());
      break;
    }
    animations.push_back({tile, isMoved ? Nudge(*model, move.directionToMove) : Wiggle(*model)});
  }
  OnAnimHintTiles(move);
}

void HintsController::ClearAnimations() {
  for (Animation& animation : animations) PutBack(animation.motion);
  animations.clear();
}

void HintsController::CleanTweenFromTile(const Ref<AbstractTile>& tile) {
  // The predicate restores the model before its entry is erased. If the tile has no animation,
  // nothing changes.
  std::erase_if(animations, [&](Animation& animation) {
    if (animation.tile != tile) return false;
    PutBack(animation.motion);
    return true;
  });
}

}  // namespace qv
