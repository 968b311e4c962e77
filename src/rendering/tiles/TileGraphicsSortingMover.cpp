/*
 * Two helpers record the state of all renderers in a tile's object tree when they are constructed,
 * change that state on request, and write the recorded values back on reset. The recorded values
 * are not modified afterwards, so any number of changes is undone by one reset. Create a helper
 * before the first change, because whatever it finds at that moment is what it restores.
 */
#include "rendering/tiles/TileGraphicsSortingMover.h"

#include "board/AbstractTile.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/particles/ParticleSystem.h"

namespace qv {

namespace {

// Renderers that are neither sprites nor particle systems count as meshes.
bool IsAmong(const Ref<Renderer>& renderer, TileDrawings which) {
  // An empty reference matches nothing, not even ALL, so callers may dereference the renderer
  // after a true result.
  if (!renderer) return false;
  const TileDrawings kind = dynamic_cast<SpriteRenderer*>(renderer.Get())   ? TileDrawings::SPRITES
                            : dynamic_cast<ParticleSystem*>(renderer.Get()) ? TileDrawings::PARTICLES
                                                                            : TileDrawings::MESHES;
  return which == TileDrawings::ALL || which == kind;
}

}  // namespace

TileGraphicsSortingMover::TileGraphicsSortingMover(const AbstractTile& tile) {
  for (Renderer* renderer : tile.Object().FindAllInTree<Renderer>(Search::ALL))
    drawings.push_back({renderer, renderer->sortingLayer, renderer->order});
}

// The three kinds don't overlap, so each renderer moves once. With offsets 10 and 50, a sprite at
// order 3 goes to 13 and a mesh at order 3 goes to 53.
void TileGraphicsSortingMover::PushSortingOrders(int spriteOrders, int otherOrders) {
  PushSortingOrders(TileDrawings::SPRITES, spriteOrders);
  PushSortingOrders(TileDrawings::MESHES, otherOrders);
  PushSortingOrders(TileDrawings::PARTICLES, otherOrders);
}

void TileGraphicsSortingMover::PushSortingOrders(TileDrawings which, int orders) {
  // Offsets are relative and add up: pushing 10 twice takes order 3 to 23. Renderers moved
  // together keep their order among themselves.
  for (const Drawing& drawing : drawings)
    if (IsAmong(drawing.renderer, which)) drawing.renderer->order += orders;
}

void TileGraphicsSortingMover::ChangeSortingLayer(std::string_view newSortingLayer, TileDrawings which) {
  for (const Drawing& drawing : drawings)
    if (IsAmong(drawing.renderer, which)) drawing.renderer->SetSortingLayer(newSortingLayer);
}

void TileGraphicsSortingMover::ResetGraphicsSortings() {
  // Restores both values of all kinds, whichever were changed, and so also overwrites changes made
  // elsewhere since construction.
  for (const Drawing& drawing : drawings) {
    if (!drawing.renderer) continue;
    drawing.renderer->sortingLayer = drawing.layer;
    drawing.renderer->order = drawing.order;
  }
}

TileGraphicsLayerMover::TileGraphicsLayerMover(const AbstractTile& tile) {
  for (Renderer* renderer : tile.Object().FindAllInTree<Renderer>(Search::ALL))
    drawings.push_back({renderer, renderer->Object().layer});
}

void TileGraphicsLayerMover::ChangeLayers(std::string_view layer, TileDrawings which) {
  // The layer belongs to the scene object, not to the renderer. If an object has renderers of
  // several kinds, selecting one kind therefore moves the others on it too.
  for (const Drawing& drawing : drawings)
    if (IsAmong(drawing.renderer, which))
      drawing.renderer->Object().layer = LayerNames::Render().Number(layer);
}

void TileGraphicsLayerMover::ResetLayers() {
  for (const Drawing& drawing : drawings)
    if (drawing.renderer) drawing.renderer->Object().layer = drawing.layer;
}

}  // namespace qv
