#pragma once

#include <vector>

#include "platform/object/World.h"

// What several creatures do to a board in the same way.

namespace qv {

class AbstractTile;
class Match3BoardPiece;

// It stands on a piece, and neither moves nor goes.
bool IsAtRest(const AbstractTile& tile);
// An ordinary tile that nothing protects.
bool IsPlainTarget(const AbstractTile& tile);
Match3BoardPiece* PieceOf(const AbstractTile* tile);
// Draws up to so many ordinary tiles that the first goal or a collecting character still wants; the trigger
// on the given object has no say. A tile that two of them want can be drawn twice.
std::vector<Ref<AbstractTile>> DrawWantedTiles(int most, const SceneObject* asking = nullptr);

// The number of a kind in the catalogue of tile types.
int TypeNamed(std::string_view name);

// An object by itself that looks like the tile. Null, with a line in the log, if the tile is not drawn.
SceneObject* CopyLookOf(const AbstractTile& tile);
// The place in the board's plane that is seen where this object of the scenery is.
vec3 OnBoardBefore(const SceneObject& inScenery);

// A short-lived copy of a template, which the object carries; null without one.
SceneObject* PlayEffectOn(const Ref<SceneObject>& effect, SceneObject& carrier);
// Its particle systems throw out no more; it goes with their last particle.
void LetFadeAway(SceneObject& effect);

}  // namespace qv
