/*
 * Places a picture under floor pieces, waits until the last of them is cleared, and then sends it
 * to its goal's counter. InitComponent stores the cells and fills pendingPieces;
 * HandleOnFloorCleared empties that list and then calls Release. BeginRelease takes two holds, on
 * swaps and on losing, before the flight starts, and EndFlyAwayAndResumeGame gives them back after
 * it. Subclasses can replace the placement, exit and hiding steps, but a new exit still has to
 * begin and end with these two methods.
 */
#include "engine/floors/BurriedSymbol.h"

#include <algorithm>

#include "board/BoardData.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardRenderer.h"
#include "board/goals/AbstractLoseCondition.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/LevelHolds.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Logic.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"

namespace qv {

namespace {

constexpr float RISEN_SYMBOL_SIZE = 1.5f;
// The drawing order of a risen symbol, in front of tiles and cages.
constexpr int RISEN_SYMBOL_ORDER = 12;

}  // namespace

void SymbolCreation::Describe(ClassDescription& is) {
  is.Field("row", &SymbolCreation::row);
  is.Field("col", &SymbolCreation::col);
  is.Field("rowSize", &SymbolCreation::rowSize);
  is.Field("colSize", &SymbolCreation::colSize);
}

void RendererRatio::Describe(ClassDescription& is) {
  is.Field("ratio", &RendererRatio::ratio);
  is.Field("sprite", &RendererRatio::sprite);
  is.Field("widthSize", &RendererRatio::widthSize);
}

void AnimationSymbol::Describe(ClassDescription& is) {
  is.Field("delay", &AnimationSymbol::delay);
  is.Field("time", &AnimationSymbol::time);
  is.Field("curve", &AnimationSymbol::curve);
}

void BurriedSymbol::Describe(ClassDescription& is) {
  is.Named("BurriedSymbol");
  is.Field("rendererRatios", &BurriedSymbol::rendererRatios);
  is.Field("pivot", &BurriedSymbol::pivot);
  is.Field("spriteRenderer", &BurriedSymbol::spriteRenderer);
  is.Field("bed", &BurriedSymbol::bed);
  is.Field("brivoFinishPosition", &BurriedSymbol::brivoFinishPosition);
  is.Field("releaseEffect", &BurriedSymbol::releaseEffect);
  is.Field("brivoAudioOnRelease", &BurriedSymbol::brivoAudioOnRelease);
  is.Field("delayToPlayBrivoReleaseAudio", &BurriedSymbol::delayToPlayBrivoReleaseAudio);
  is.Field("scaleOnBoard", &BurriedSymbol::scaleOnBoard);
  is.Field("moveToUI", &BurriedSymbol::moveToUI);
  is.Method("FlyAwayToUI", &BurriedSymbol::FlyAwayToUI);
}

// ---- Below the floor ----

void BurriedSymbol::WhenCreated() {
  floorsCleared = LayeredBoardPiece::OnLayeredBoardPieceHasNoLayersLeft.Subscribe(
      this, &BurriedSymbol::HandleOnFloorCleared);
  // Floors cleared after the board is done must not release the symbol any more.
  Match3Logic::OnBoardDone.Subscribe(this, [this] { floorsCleared.End(); });
}

// Release the holds here as well, because the board may be won and deactivated while the symbol is still
// flying.
void BurriedSymbol::WhenDisabled() {
  noSwaps.Release();
  noLosing.Release();
}

void BurriedSymbol::InitComponent(const SymbolCreation& place) {
  symbolData = place;
  SetSymbol();
}

void BurriedSymbol::SetSymbol() {
  SetPosition();
  SetSprite();
}

void BurriedSymbol::SetPosition() {
  const auto* board = Object().FindInParents<BoardData>();
  const auto refuse = [this](BoardCoord cell) {
    LogError("This BurriedBrivo can't be placed here! {}", PlaceInLevel(Object(), cell));
  };
  const BoardCoord origin{symbolData.row, symbolData.col};
  const AbstractBoardPiece* first = board ? board->Find(origin) : nullptr;
  if (!first) return refuse(origin);

  // Cells without a layered floor are logged and skipped, so the symbol waits only for the others.
  // If none is found, the list stays empty and the symbol is never released by cleared floors.
  for (int row = 0; row < symbolData.rowSize; ++row)
    for (int column = 0; column < symbolData.colSize; ++column) {
      const BoardCoord cell = origin + BoardCoord{row, column};
      if (auto* floor = dynamic_cast<LayeredBoardPiece*>(board->Find(cell)))
        pendingPieces.push_back(floor);
      else
        refuse(cell);
    }
  // The origin moves from the first cell's centre to the corner of the rectangle, and the pivot to
  // half its extent. For 2 rows and 3 columns, the pivot ends up 0.5 rows and 1 column away from
  // the first cell's centre.
  Place().SetLocalPosition(first->LocalPosition() + CellOffset(-0.5f, -0.5f));
  const vec3 across =
      CellOffset(static_cast<float>(symbolData.rowSize), static_cast<float>(symbolData.colSize));
  pivot->Place().SetLocalPosition(across / 2.0f);
  if (!bed) return;
  bed->Place().SetLocalPosition(across / 2.0f);
  bed->size = glm::abs(vec2(across));
}

const RendererRatio* BurriedSymbol::GetRendererByRatio(int rows, int columns) const {
  // Compares by cross multiplication, with a small tolerance: 2 rows and 4 columns match a ratio
  // of {1, 2}, as 1 * 4 equals 2 * 2. The first match wins.
  const auto found = std::ranges::find_if(rendererRatios, [=](const RendererRatio& entry) {
    return std::abs(entry.ratio.x * static_cast<float>(columns) - entry.ratio.y * static_cast<float>(rows)) <
           0.001f;
  });
  return found == rendererRatios.end() ? nullptr : &*found;
}

void BurriedSymbol::SetSprite() {
  const RendererRatio* look = GetRendererByRatio(symbolData.rowSize, symbolData.colSize);
  spriteRenderer->sprite = look ? look->sprite : nullptr;
  spriteRenderer->visible = look != nullptr;
  if (!look)
    return LogError("[BurriedSymbol] Renderer not defined for [{},{}] piece: {}", symbolData.rowSize,
                    symbolData.colSize, PlaceInLevel(Object(), BoardCoord{symbolData.row, symbolData.col}));
  // With a ratio of {1, 2} and a widthSize of 0.8, a symbol 4 columns wide gets 0.8 * 4 / 2 = 1.6.
  const float scale = look->widthSize * static_cast<float>(symbolData.colSize) / look->ratio.y;
  spriteRenderer->Place().SetLocalScale({scale, scale, 1});
}

std::vector<LayeredBoardPiece*> BurriedSymbol::PendingPieces() const {
  std::vector<LayeredBoardPiece*> floors;
  for (const Ref<LayeredBoardPiece>& floor : pendingPieces)
    if (floor) floors.push_back(floor.Get());
  return floors;
}

void BurriedSymbol::HandleOnFloorCleared(AbstractBoardPiece& floor) {
  // The event also reports floors that do not cover this symbol; they are not in the list and
  // change nothing. With 2 by 2 cells, the fourth cleared floor starts the release.
  if (std::erase(pendingPieces, Ref<AbstractBoardPiece>(floor)) == 0 || !pendingPieces.empty()) return;
  floorsCleared.End();
  Release();
}

// ---- Release ----

void BurriedSymbol::Release() {
  BeginRelease(brivoAudioOnRelease, delayToPlayBrivoReleaseAudio);
  spriteRenderer->SetSortingLayer("PowerUp");
  spriteRenderer->order = RISEN_SYMBOL_ORDER;
  Start(RiseAndFly());
}

void BurriedSymbol::BeginRelease(const std::string& sound, float delay) {
  noSwaps = Hold(LevelHolds::tileInput, this);
  if (const auto* builder = Object().FindInParents<Match3BoardRenderer>(); builder && builder->loseCondition)
    noLosing = Hold(builder->loseCondition->testBlock, this);
  if (bed) FadeTo(bed, 0, 0.3f);
  ShowOnBoard(releaseEffect, pivot->Place().Position(), 2);
  Start(PlayLater(sound, delay));
}

// The sound name is taken by value because the coroutine can outlive the string that its caller
// refers to.
Routine BurriedSymbol::PlayLater(std::string sound, float delay) {
  if (delay > 0) co_await Seconds(delay);
  AudioEventsBroadcaster::SendAudioEvent(sound);
}

Routine BurriedSymbol::RiseAndFly() {
  const vec3 risen = pivot->Place().LocalScale() * RISEN_SYMBOL_SIZE;
  co_await ScaleTo(pivot, risen, scaleOnBoard.time).Ease(scaleOnBoard.curve).Delay(scaleOnBoard.delay);
  // Runs alongside the shrinking below with the same timing, so waiting for that one is enough.
  // With the default times, the exit lasts 0.8 + 0.5 + 0.7 = 2 seconds.
  MoveTo(pivot, FinishPosition(), moveToUI.time).Ease(moveToUI.curve).Delay(moveToUI.delay);
  co_await ScaleTo(pivot, 0, moveToUI.time).Ease(moveToUI.curve).Delay(moveToUI.delay);
  EndFlyAwayAndResumeGame();
}

void BurriedSymbol::FlyAwayToUI(SceneObject* object) {
  constexpr float DELAY = 0.5f, SECONDS = 1;
  MoveTo(object, FinishPosition(), SECONDS).Ease(LINEAR).Delay(DELAY);
  RotateTo(object, {0, 0, -45}, SECONDS).Ease(LINEAR).Delay(DELAY);
  // The three tweens share delay and duration, so this one can report the end for all of them, 1.5
  // seconds after the call.
  ScaleTo(object, 0, SECONDS).Ease(LINEAR).Delay(DELAY).Then(this, [this] { EndFlyAwayAndResumeGame(); });
}

vec3 BurriedSymbol::FinishPosition() const {
  // brivoFinishPosition must be set when there is no goalFrame; its depth is replaced by 0.
  return goalFrame ? ProjectOntoBoard(*goalFrame) : vec3(vec2(brivoFinishPosition->Place().Position()), 0);
}

void BurriedSymbol::Disable() { spriteRenderer->visible = false; }

void BurriedSymbol::EndFlyAwayAndResumeGame() {
  Disable();
  noSwaps.Release();
  // Raised while losing is still blocked, so listeners can react to the symbol's arrival before
  // the board can be lost.
  OnBurriedBrivoReleased(*this);
  noLosing.Release();
}

}  // namespace qv
