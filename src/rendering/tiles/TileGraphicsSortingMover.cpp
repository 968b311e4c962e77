#include "rendering/tiles/TileGraphicsSortingMover.h"

#include "board/AbstractTile.h"
#include "platform/draw/SpriteRenderer.h"

namespace qv {

TileGraphicsSortingMover::TileGraphicsSortingMover(const AbstractTile& tile) {
  for (Renderer* renderer : tile.Object().FindAllInTree<Renderer>(Search::ALL))
    drawings.push_back({renderer, dynamic_cast<SpriteRenderer*>(renderer) != nullptr, renderer->sortingLayer,
                        renderer->order});
}

void TileGraphicsSortingMover::PushSortingOrders(int spriteOrders, int otherOrders) {
  for (const Drawing& drawing : drawings)
    if (drawing.renderer) drawing.renderer->order += drawing.isSprite ? spriteOrders : otherOrders;
}

void TileGraphicsSortingMover::ChangeSortingLayer(std::string_view newSortingLayer) {
  for (const Drawing& drawing : drawings)
    if (drawing.renderer) drawing.renderer->SetSortingLayer(newSortingLayer);
}

void TileGraphicsSortingMover::ResetGraphicsSortings() {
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

void TileGraphicsLayerMover::ChangeLayers(std::string_view layer) {
  for (const Drawing& drawing : drawings)
    if (drawing.renderer) drawing.renderer->Object().layer = LayerNames::Render().Number(layer);
}

void TileGraphicsLayerMover::ResetLayers() {
  for (const Drawing& drawing : drawings)
    if (drawing.renderer) drawing.renderer->Object().layer = drawing.layer;
}

}  // namespace qv
