#pragma once

#include <string_view>
#include <vector>

#include "platform/object/Ref.h"

namespace qv {

class AbstractTile;
class Renderer;

// Selects which of a tile's renderers to change.
enum class TileDrawings { ALL, SPRITES, MESHES, PARTICLES };

// Changes the sorting order of all renderers of a tile, and restores it later. Used by swaps, tutorials and
// characters to bring a tile to the front temporarily.
class TileGraphicsSortingMover {
 public:
  explicit TileGraphicsSortingMover(const AbstractTile& tile);

  // Sprites have their own offset, because meshes and particles have to be moved further to the front.
  void PushSortingOrders(int spriteOrders, int otherOrders);
  void PushSortingOrders(TileDrawings which, int orders);
  void ChangeSortingLayer(std::string_view newSortingLayer, TileDrawings which = TileDrawings::ALL);
  void ResetGraphicsSortings();

 private:
  struct Drawing {
    Ref<Renderer> renderer;
    int layer;
    int order;
  };
  std::vector<Drawing> drawings;
};

// Changes the render layers of a tile's renderers, and restores them later. Render layers determine which
// cameras draw the tile.
class TileGraphicsLayerMover {
 public:
  explicit TileGraphicsLayerMover(const AbstractTile& tile);

  void ChangeLayers(std::string_view layer, TileDrawings which = TileDrawings::ALL);
  void ResetLayers();

 private:
  struct Drawing {
    Ref<Renderer> renderer;
    int layer;
  };
  std::vector<Drawing> drawings;
};

}  // namespace qv
