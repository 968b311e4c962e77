#pragma once

#include <vector>

#include "platform/object/World.h"

// Helper functions for creatures and other characters.

namespace qv {

class AbstractTile;
class Match3BoardPiece;

// Whether the tile is on a piece and is neither moving nor being destroyed.
bool IsAtRest(const AbstractTile& tile);
// Whether this is a normal tile that nothing protects.
bool IsPlainTarget(const AbstractTile& tile);
Match3BoardPiece* PieceOf(const AbstractTile* tile);
// Returns up to `most` random normal tiles that the first goal or a collecting character still needs. Ignores
// the character whose CollectTilesActionController is on the `asking` object. A tile that several of them
// need can be chosen several times.
std::vector<Ref<AbstractTile>> PickWantedTiles(int most, const SceneObject* asking = nullptr);

// Returns the number of the tile type with this name.
int TypeNamed(std::string_view name);

// Creates an independent object that looks like the tile. Logs an error and returns null if the tile has no
// sprite.
SceneObject* CopyLookOf(const AbstractTile& tile);
// Returns the position on the board's plane that appears at the same screen position as this object in the
// scenery.
vec3 ToBoardPosition(const SceneObject& inScenery);

// Attaches a short-lived copy of the effect to the carrier. Returns null if there is no effect.
SceneObject* PlayEffectOn(const Ref<SceneObject>& effect, SceneObject& carrier);
// Stops the effect's particle systems and destroys the effect after its last particle has disappeared.
void LetFadeAway(SceneObject& effect);

}  // namespace qv
