#pragma once

#include "platform/object/Component.h"

namespace qv {

class BoardData;

// Keeps the worm of the scenery at the lower edge of its board, as wide as that is, and lets it bite.
//
// The scenery hands over the jaw. Its parent is the pivot that is moved, drawn for a width of one; the
// pivot's second child marks the tips of the teeth, and the pivot's parent has the worm's animator.
class AsteroidWormAnimationsController : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> botJaw;
  std::string biteAudioEvent;

  void WhenCreated() override;
  void EachLateFrame() override;

  // The board has been built.
  void LieInWait(BoardData& board);

  // Raises the teeth by so many rows, but no further than through the cell at this place.
  void LaunchBite(vec3 target, int actionsQueued, float animDuration);

  // What the scenery has at this pixel and depth.
  static vec3 GetWorldPositionOnPlane(vec2 screenPosition, float z);

 private:
  Routine RotateLowerJawToSimulateBite(vec3 target, int actionsQueued, float duration);
  void Gulp() const;

  Ref<BoardData> grid;
  float teethHeight = 0;  // in the board's space
};

}  // namespace qv
