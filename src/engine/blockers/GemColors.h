#pragma once

namespace qv {

class MetalGemBlockerTile;

// A gem that is put behind bars must not hand the player a match.

// One of the colours from 1 up to this one that occurs at most once on the two nearest pieces to each side of
// the cage; any of them if all occur more often.
int InnerGemRandomColor(const MetalGemBlockerTile& cage, int colors);

// Breaks up every match that runs through the cage, by giving one of its other tiles another colour.
void MatchesUndoerForCage(MetalGemBlockerTile& cage);

}  // namespace qv
