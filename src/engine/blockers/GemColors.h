#pragma once

namespace qv {

class MetalGemBlockerTile;

// Helpers for MetalGemBlockerTile, a cage around a single tile. They keep a new cage from creating a match by
// accident.

// Returns a random colour from 1 to `colors` that occurs at most once among the two nearest pieces on each
// side of the cage. If there is none, returns any of the colours.
int InnerGemRandomColor(const MetalGemBlockerTile& cage, int colors);

// Breaks up every match that runs through the cage by recolouring one of its other tiles.
void MatchesUndoerForCage(MetalGemBlockerTile& cage);

}  // namespace qv
