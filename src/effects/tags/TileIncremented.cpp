/*
 * Puts a counter on a tile that multiplies its points and loses one with each move. Raise adds to
 * an existing tag or creates one, and IncrementAmmount writes the count to the tile and to the
 * text. A new move sets needsReduction, and the next stable board lowers the count, until the tag
 * removes itself. LayoutValueTags raises tags for tiles that start with a higher value.
 */
#include "effects/tags/TileIncremented.h"

#include "core/AudioEventsBroadcaster.h"
#include "engine/flow/Match3Logic.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/animate/Tweens.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/object/World.h"
#include "platform/text/TextRenderer.h"

namespace qv {

namespace {

constexpr int ORDER_STEP = 5;
constexpr float DECREMENT_EFFECT_LIFETIME = 5;

}  // namespace

void TileIncremented::Describe(ClassDescription& is) {
  is.Named("TileIncremented");
  is.Field("counterText", &TileIncremented::counterText);
  is.Field("centerTransform", &TileIncremented::centerTransform);
  is.Field("decreaseEffect", &TileIncremented::decreaseEffect);
}

// ---- Increasing ----

TileIncremented* TileIncremented::Raise(AbstractTile& tile, int amount, const SceneObject* model) {
  if (!tile.Model()) return nullptr;
  // A tile carries one tag at most, so raising it again adds to the count already there.
  if (auto* tag = tile.Model()->FindInTree<TileIncremented>()) {
    tag->IncrementAmmount(amount);
    return tag;
  }
  if (!model) model = FindTemplate(TEMPLATE);
  if (!model || !model->Find<TileIncremented>()) return nullptr;
  auto* tag = tile.GetWorld().Instantiate(*model, tile.Model()).Find<TileIncremented>();
  tag->Place().SetLocalPosition({0, 0, 0});
  tag->InitComponent(amount, tile);
  return tag;
}

void TileIncremented::InitComponent(int incrementAmmount, AbstractTile& tile) {
  circleRenderer = centerTransform ? centerTransform->Find<SpriteRenderer>() : nullptr;
  tileRenderer = tile.Object().FindInTree<SpriteRenderer>();
  // The search can find the tag's own circle if the tile has no other sprite. The tag then stays
  // without an owner, and IncrementAmmount does nothing.
  if (!tileRenderer || tileRenderer == circleRenderer) return;
  ownerTile = tile;
  // Must be stored before the first increment, which overwrites numPoints.
  originalNumPoints = tile.numPoints;
  IncrementAmmount(incrementAmmount);
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(this, [this](AbstractTile& destroyed) {
    if (ownerTile == &destroyed) Object().SetActive(false);
  });
  // A move merely sets the flag. The count drops once the board is stable, so tiles destroyed
  // during the move still have their full points.
  Match3TurnDirector::OnNewMove.Subscribe(this,
                                          [this](AbstractTile&, AbstractTile*) { needsReduction = true; });
  Match3Logic::OnStableBoard.Subscribe(this, &TileIncremented::HandleOnStableBoard);
}

void TileIncremented::IncrementAmmount(int incrementAmmount) {
  if (!ownerTile) return;
  incrementedAmmount += incrementAmmount;
  ownerTile->tileValue = incrementedAmmount;
  // Multiplies the original points, not the current ones: a tile with 20 points has 60 at a count
  // of 3 and 80 at 4.
  ownerTile->numPoints = originalNumPoints * incrementedAmmount;
  UpdateText();
}

void TileIncremented::UpdateText() {
  if (counterText) counterText->SetText("x" + std::to_string(incrementedAmmount));
}

// ---- Decreasing ----

void TileIncremented::HandleOnStableBoard() {
  // Reading the flag also clears it, so one move lowers the count once, however often the board
  // becomes stable.
  if (!ownerTile || ownerTile->IsGone() || !std::exchange(needsReduction, false)) return;
  // A count of 3 drops to 2 and the tag stays. From 2 it would reach 1, which is a plain tile, so
  // the original points return and the tag goes.
  if (incrementedAmmount > 2) {
    IncrementAmmount(-1);
    PunchScale(centerTransform, vec3(0.3f), 0.3f);
  } else {
    ownerTile->tileValue = 1;
    ownerTile->numPoints = originalNumPoints;
    Object().Destroy();
  }
  SpawnDecrementEffect();
  AudioEventsBroadcaster::SendAudioEvent("DrennosBoard_ThuddoBrivo_Count");
}

// The effect isn't a child of the tag, because the tag may be about to disappear.
void TileIncremented::SpawnDecrementEffect() {
  if (!decreaseEffect || !centerTransform) return;
  SceneObject& effect = GetWorld().Instantiate(*decreaseEffect, Object().Parent());
  effect.Place().SetPosition(centerTransform->Place().Position());
  effect.DestroyAfter(DECREMENT_EFFECT_LIFETIME);
}

// Follows the tile's sorting layer, which changes during a swap, and its opacity, which changes when the
// board fades in.
void TileIncremented::EachLateFrame() {
  if (!tileRenderer || !circleRenderer) return;
  circleRenderer->sortingLayer = tileRenderer->sortingLayer;
  // Each layer is drawn above the previous one: with the tile at order 10, the circle gets 15 and
  // the text 20.
  circleRenderer->order = tileRenderer->order + ORDER_STEP;
  circleRenderer->color.a = tileRenderer->color.a;
  if (!counterText) return;
  counterText->sortingLayer = circleRenderer->sortingLayer;
  counterText->order = circleRenderer->order + ORDER_STEP;
  counterText->color.a = tileRenderer->color.a;
}

// ---- From the layout ----

void LayoutValueTags::Describe(ClassDescription& is) { is.Named("LayoutValueTags"); }

void LayoutValueTags::WhenCreated() {
  AbstractTile::OnTileInitAfterAttachedToBoard.Subscribe(this, [](AbstractTile& tile) {
    constexpr int HIGHEST = 99;
    // A value of 1 needs no tag, and larger ones are capped, so 150 is raised as 99.
    if (tile.tileValue > 1 && !tile.Object().FindInTree<TileIncremented>())
      TileIncremented::Raise(tile, std::min(tile.tileValue, HIGHEST));
  });
}

}  // namespace qv
