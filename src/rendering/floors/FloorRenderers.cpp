/*
 * Keeps the drawings of special floor cells in step with their board pieces, which are found among
 * the parents of the renderer. The two layered floors draw their starting state on creation and
 * then react to each layer event. Sleeping cells and tunnels wait until the board is shown,
 * because they read the tile on the cell or the linked neighbours.
 */
#include "rendering/floors/FloorRenderers.h"

#include <algorithm>

#include "core/AudioEventsBroadcaster.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Logic.h"
#include "engine/pieces/ExpandableBoardPiece.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "rendering/tiles/TileSprite.h"

namespace qv {

// ---- Layered floors ----

void LayeredBoardPieceRenderer::Describe(ClassDescription& is) {
  using Floor = LayeredBoardPieceRenderer;
  is.Extends<PieceSpriteRenderer>();
  is.Named("LayeredBoardPieceRenderer");
  is.Field("sprites", &Floor::sprites);
  is.Field("hitEffect", &Floor::hitEffect);
  is.Field("lastLayerHasAnim", &Floor::lastLayerHasAnim);
  is.Field("lastLayerAnimDuration", &Floor::lastLayerAnimDuration);
  is.Field("lastLayerAnimCurve", &Floor::lastLayerAnimCurve);
  is.Field("hitLayerAudioEvent", &Floor::hitLayerAudioEvent);
  is.Field("breakAudioEvent", &Floor::breakAudioEvent);
}

void LayeredBoardPieceRenderer::WhenCreated() {
  auto* floor = Object().FindInParents<LayeredBoardPiece>();
  if (!floor) return;
  // Uses ShowLayer instead of SetLayer, so that the starting state makes no hit sound. Three
  // layers give index 2.
  ShowLayer(floor->NumLayers - 1);
  floor->OnLayersChanged.Subscribe(this, [this](int layers) {
    ShowOnBoard(hitEffect, Place().Position(), 1);
    if (layers > 0)
      SetLayer(layers - 1);
    else
      DisableAllLayers();
  });
}

void LayeredBoardPieceRenderer::ShowLayer(int layerIndex) {
  // A shrink that is still running would disable the sprite when it ends. It is stopped first, and
  // then the scale and visibility that it may have changed are restored.
  shrinking.Kill();
  Place().SetLocalScale(vec3(1));
  spriteRenderer->SetEnabled(true);
  // With three sprites, index 4 becomes min(4, 2) = 2.
  if (!sprites.empty())
    spriteRenderer->sprite = sprites[std::min(static_cast<std::size_t>(layerIndex), sprites.size() - 1)];
}

void LayeredBoardPieceRenderer::SetLayer(int layerIndex) {
  ShowLayer(layerIndex);
  AudioEventsBroadcaster::SendAudioEvent(hitLayerAudioEvent);
}

void LayeredBoardPieceRenderer::DisableAllLayers() {
  AudioEventsBroadcaster::SendAudioEvent(breakAudioEvent);
  if (!lastLayerHasAnim) return spriteRenderer->SetEnabled(false);
  // The sprite has to stay enabled until the tween ends, or the shrinking couldn't be seen.
  shrinking = ScaleTo(this, 0, lastLayerAnimDuration).Ease(lastLayerAnimCurve).Then(this, [this] {
    spriteRenderer->SetEnabled(false);
  });
}

// ---- Stone and sand floors ----

void IlluminableBrivoRenderer::Describe(ClassDescription& is) {
  is.Extends<PieceSpriteRenderer>();
  is.Named("IlluminableBrivoRenderer");
  is.Field("stoneLayer", &IlluminableBrivoRenderer::stoneLayer);
  is.Field("sandBrivoLayer", &IlluminableBrivoRenderer::sandBrivoLayer);
  is.Field("sandLayer", &IlluminableBrivoRenderer::sandLayer);
  is.Field("sandEffect", &IlluminableBrivoRenderer::sandEffect);
  is.Field("particle", &IlluminableBrivoRenderer::particle);
  is.Field("hitAudioEvent", &IlluminableBrivoRenderer::hitAudioEvent);
}

void IlluminableBrivoRenderer::WhenCreated() {
  // Runs before the search for the floor, so the layers are hidden even if there is none. Passing
  // true leaves sandEffect as it is.
  DisableAllLayers(true);
  auto* floor = Object().FindInParents<IlluminableBrivoBoardPiece>();
  if (!floor) return;
  SetLayer(floor->NumLayers, floor->hasBrivo, true);
  // hasBrivo is read again on each event, so the sand that appears matches its current value.
  floor->OnLayerLost.Subscribe(this, [this, floor](int layers) {
    if (layers > 0)
      SetLayer(layers, floor->hasBrivo, false);
    else
      DisableAllLayers(false);
    LaunchParticle();
    AudioEventsBroadcaster::SendAudioEvent(hitAudioEvent);
  });
}

void IlluminableBrivoRenderer::SetLayer(int index, bool hasBrivo, bool isFirst) {
  // Only one or two layers have a drawing here. Other numbers leave the current one unchanged.
  if (index != 1 && index != 2) return;
  // Two layers show the stone. When one is left, the stone is hidden and the sand layer that fits
  // hasBrivo appears.
  SceneObject& shown = index == 2 ? *stoneLayer : hasBrivo ? *sandBrivoLayer : *sandLayer;
  stoneLayer->SetActive(index == 2);
  shown.SetActive(true);
  // spriteRenderer stays on the layer that was shown first, even when the sand replaces the stone
  // later.
  if (isFirst) spriteRenderer = shown.Find<SpriteRenderer>();
}

void IlluminableBrivoRenderer::DisableAllLayers(bool isFirst) {
  for (const Ref<SceneObject>& each : {stoneLayer, sandBrivoLayer, sandLayer}) each->SetActive(false);
  if (!isFirst && sandEffect) sandEffect->SetActive(false);
}

void IlluminableBrivoRenderer::LaunchParticle() { ShowOnBoard(particle, Place().Position(), 1); }

// ---- Sleeping cells ----

void SleepingPieceRenderer::Describe(ClassDescription& is) {
  is.Named("SleepingPieceRenderer");
  is.Field("wakeEffect", &SleepingPieceRenderer::wakeEffect);
  is.Field("dream", &SleepingPieceRenderer::dream);
}

void SleepingPieceRenderer::WhenCreated() {
  auto* piece = Object().FindInParents<ExpandableBoardPiece>();
  if (!piece) return;
  piece->OnAwakened.Subscribe(this, [this] {
    ShowOnBoard(wakeEffect, Place().Position(), 1);
    Object().SetActive(false);
  });
  Match3Logic::OnShowBoard.Subscribe(this, [this, piece](float, float) { ShowSleeper(piece->Tile()); });
}

void SleepingPieceRenderer::ShowSleeper(const AbstractTile* tile) const {
  // A cell without a blocker keeps the sprite that dream already has.
  if (!dream || !tile || !tile->Model() || !dynamic_cast<const BlockerTile*>(tile)) return;
  const TileSprite* topmost = nullptr;
  // Takes the active sprite with the highest order, which is the one drawn in front. On a tie the
  // first one found wins: orders 3, 5, 5 give the second sprite.
  for (const TileSprite* each : tile->Model()->FindAllInTree<TileSprite>(Search::ALL))
    if (each->Object().IsActiveItself() && (!topmost || each->order > topmost->order)) topmost = each;
  dream->sprite = topmost ? topmost->sprite : nullptr;
}

// ---- Tunnels ----

void TunnelPieceRenderer::Describe(ClassDescription& is) {
  is.Named("TunnelPieceRenderer");
  is.Field("entry", &TunnelPieceRenderer::entry);
  is.Field("exit", &TunnelPieceRenderer::exit);
}

void TunnelPieceRenderer::WhenCreated() {
  Match3Logic::OnShowBoard.Subscribe(this, [this](float, float) {
    const auto* piece = Object().FindInParents<Match3BoardPiece>();
    // An end is open where the next piece is missing or isn't a tunnel. In a tunnel of three
    // cells, the top cell shows the entry, the bottom cell the exit and the middle cell neither; a
    // single cell shows both.
    const auto ends = [](const Match3BoardPiece* next) { return !next || !next->isTunnelPiece; };
    entry->SetActive(ends(piece->TopLink()));
    exit->SetActive(ends(piece->BottomLink()));
  });
}

}  // namespace qv
