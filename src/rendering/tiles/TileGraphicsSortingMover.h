#pragma once

#include <string_view>
#include <vector>

#include "platform/object/Ref.h"

namespace qv {

class AbstractTile;
class Renderer;

// Which of the things that are drawn for a tile are meant.
enum class TileDrawings { ALL, SPRITES, MESHES, PARTICLES };

// Changes what a tile covers, with everything that is drawn for it, and puts it all back as it was. Whoever
// lets a tile stand out for a while keeps one of these for it: a swap, a tutorial, a character.
class TileGraphicsSortingMover {
 public:
  explicit TileGraphicsSortingMover(const AbstractTile& tile);

  // Sprites are raised apart from meshes and particles: those reach further in front.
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

// The same for render layers, which decide which cameras see the tile.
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
