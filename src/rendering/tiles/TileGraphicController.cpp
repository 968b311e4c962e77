/*
 * Spawns, tracks and destroys a tile's renderer, hit overlay and destruction burst. UpdateGraphics
 * stores the colour, lets a RendererController choose the templates, spawns the renderer and then
 * records the particle systems. It does this once, until ForceUpdateGraphics clears the loaded
 * flag. The colour has to be stored before anything is spawned, because Spawn reads it back from
 * the tile.
 */
#include "rendering/tiles/TileGraphicController.h"

#include "board/AbstractTile.h"
#include "engine/flow/BoardSpace.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/object/World.h"
#include "platform/particles/ParticleSystem.h"
#include "rendering/tiles/RendererController.h"
#include "rendering/tiles/TileColorLook.h"
#include "rendering/tiles/TileSpriteRenderer.h"

namespace qv {

namespace {

constexpr float DESTROY_EFFECT_LIFETIME = 5;

// Clearing the reference lets the overlay or burst be spawned again, since their spawn functions
// return early while it is set.
void DestroyAndForget(Ref<SceneObject>& drawing) {
  if (drawing) drawing->Destroy();
  drawing = nullptr;
}

}  // namespace

void TileGraphicController::Describe(ClassDescription& is) {
  is.Named("TileGraphicController");
  is.Field("tileRendererPrefab", &TileGraphicController::tileRendererPrefab);
  is.Field("tileHitByTriggerRendererPrefab", &TileGraphicController::tileHitByTriggerRendererPrefab);
  is.Field("tileDestroyRendererPrefab", &TileGraphicController::tileDestroyRendererPrefab);
}

// The object must have an AbstractTile, because the result is dereferenced without a check.
AbstractTile& TileGraphicController::Tile() const { return *Object().Find<AbstractTile>(); }

void TileGraphicController::UpdateGraphics(int color) {
  if (areGraphicsLoaded) return;
  // A tile that can't have a colour keeps its own tileColor, which Spawn then shows.
  // RendererController still receives the colour passed in.
  if (Tile().canHaveColor) Tile().tileColor = color;
  if (const auto* byColor = Object().Find<RendererController>())
    byColor->ChangeColor(color, tileRendererPrefab, tileHitByTriggerRendererPrefab,
                         tileDestroyRendererPrefab);
  SpawnTileRenderer();
  // Has to follow the spawn, because it searches the model, under which the new renderer was just
  // placed.
  FindTileParticlesAndScale();
  areGraphicsLoaded = true;
}

void TileGraphicController::ForceUpdateGraphics(int color) {
  DestroyTileRenderer();
  // Without this, UpdateGraphics would return at once and leave the tile without a renderer.
  areGraphicsLoaded = false;
  UpdateGraphics(color);
}

SceneObject& TileGraphicController::Spawn(const SceneObject& model, SceneObject* parent) const {
  SceneObject& made = GetWorld().Instantiate(model, parent);
  made.name = model.name;
  for (TileColorLook* look : made.FindAllInTree<TileColorLook>(Search::ALL)) look->Show(Tile().tileColor);
  return made;
}

void TileGraphicController::SpawnTileRenderer() {
  // Comes before the template check, so a tile whose template is now null loses its old renderer
  // as well.
  DestroyTileRenderer();
  if (!tileRendererPrefab) return;
  tileRenderer = Spawn(*tileRendererPrefab, Tile().Model());
  tileRenderer->Place().SetLocalPosition({0, 0, 0});
  if (auto* renderer = tileRenderer->Find<AbstractTileRenderer>()) renderer->Init(Tile());
  // If the new renderer has no sprite, the previous thumbnail stays.
  if (const auto* picture = tileRenderer->FindInTree<SpriteRenderer>()) targetThumbnail = picture->sprite;
}

void TileGraphicController::FindTileParticlesAndScale() {
  // Starts afresh, so that a forced update doesn't list the same particle systems twice.
  tileParticlesAndScales.clear();
  if (!Tile().Model()) return;
  for (ParticleSystem* particles : Tile().Model()->FindAllInTree<ParticleSystem>(Search::ALL))
    tileParticlesAndScales.push_back({particles, particles->Place().LocalScale()});
}

void TileGraphicController::SpawnHitByTriggerRenderer() {
  // One overlay at a time: further hits do nothing until DestroyHitByTriggerRenderer clears the
  // reference.
  if (!tileHitByTriggerRendererPrefab || tileHitByTriggerRenderer) return;
  tileHitByTriggerRenderer = Spawn(*tileHitByTriggerRendererPrefab, Tile().Model());
  tileHitByTriggerRenderer->Place().SetLocalPosition({0, 0, 0});
}

void TileGraphicController::SpawnDestroyRenderer() {
  if (!tileDestroyRendererPrefab || tileDestroyRenderer) return;
  // The parent is the effects pool and not the tile's model, so the burst can outlast the tile.
  // For the same reason its position is set in world space.
  tileDestroyRenderer = Spawn(*tileDestroyRendererPrefab, EffectsPool());
  tileDestroyRenderer->Place().SetPosition(Place().Position());
  tileDestroyRenderer->DestroyAfter(DESTROY_EFFECT_LIFETIME);
}

void TileGraphicController::DestroyTileRenderer() { DestroyAndForget(tileRenderer); }
void TileGraphicController::DestroyHitByTriggerRenderer() { DestroyAndForget(tileHitByTriggerRenderer); }
void TileGraphicController::DestroyDestroyRenderer() { DestroyAndForget(tileDestroyRenderer); }

void TileGraphicController::SetVisible(bool on) {
  // The setting isn't remembered, so a renderer spawned later doesn't take it over.
  if (tileRenderer) tileRenderer->SetActive(on);
}

void TileGraphicController::SkipAppearEffect() {
  // Reaches only a renderer that already exists, so call it after UpdateGraphics and before the
  // tile appears.
  if (TileSpriteRenderer* renderer = GetRendererComponent()) renderer->hasAppearEffect = false;
}

TileSpriteRenderer* TileGraphicController::GetRendererComponent() const {
  return tileRenderer ? tileRenderer->Find<TileSpriteRenderer>() : nullptr;
}

}  // namespace qv
