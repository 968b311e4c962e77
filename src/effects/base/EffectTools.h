#pragma once

#include "engine/flow/BoardSpace.h"
#include "platform/animate/Tween.h"
#include "platform/object/SceneObject.h"

namespace qv {

class AbstractTile;
class TilesTriggerListener;

// Helper functions for all effects.

// Whether effects can reach the tile: it must be visible, on the current board, and not a drop tile.
bool IsInReach(const AbstractTile& tile);
// Returns the centre of the tile's cell, or of the tile itself if it has no cell.
vec3 CellOf(const AbstractTile& tile);
// The bounding box of the centres of all visible cells.
struct VisibleCells {
  vec2 least, most;
};
VisibleCells FindVisibleCells();
// Destroys a tile without points, sounds or its effect, and without leaving a time bomb behind.
void RemoveQuietly(AbstractTile& tile);
// Scales up a volume of one unit until it covers this many rings of cells.
Tween Swell(TilesTriggerListener& volume, int rings, float seconds);

// Seconds after which an effect's graphics have finished playing.
constexpr float GRAPHIC_LIFETIME = 5;
// Returns the duration of the template's particles in seconds, or 0 if it has none.
float DurationOf(const Ref<SceneObject>& model);

}  // namespace qv
