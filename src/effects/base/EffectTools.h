#pragma once

#include "engine/flow/BoardSpace.h"
#include "platform/animate/Tween.h"
#include "platform/object/SceneObject.h"

namespace qv {

class AbstractTile;
class TilesTriggerListener;

// What every effect finds around it in a level, and does there without anything of its own.

// Whether effects reach the tile at all: it is in sight, on the board that is played, and nothing that has to
// be brought down.
bool IsInReach(const AbstractTile& tile);
// The middle of the tile's cell, or of the tile if it has none.
vec3 CellOf(const AbstractTile& tile);
// Around the middles of the board's cells that are in sight.
struct CellsInSight {
  vec2 least, most;
};
CellsInSight FindCellsInSight();
// Lets a tile go without points, sounds or anything that it would set off or leave behind.
void RemoveQuietly(AbstractTile& tile);
// Lets a volume of one unit grow until it touches so many rings of cells.
Tween Swell(TilesTriggerListener& volume, int rings, float seconds);

// After so many seconds what is shown of an effect has played out.
constexpr float GRAPHIC_LIFETIME = 5;
// How long the particles on this template play; 0 without any.
float DurationOf(const Ref<SceneObject>& model);

}  // namespace qv
