#pragma once

#include "platform/object/Component.h"

namespace qv {

class BoardData;

// Keeps the worm in the scenery at the lower edge of its board, scales it to the width of the board, and
// animates its bites.
//
// The scenery provides the jaw. The jaw's parent is the pivot, which is moved and scaled; it must be one unit
// wide. The second child of the pivot marks the tips of the teeth, and the pivot's parent has the worm's
// animator.
class AsteroidWormAnimationsController : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> botJaw;
  std::string biteAudioEvent;

  void WhenCreated() override;
  void EachLateFrame() override;

  // Called when the board has been built.
  void SetBoard(BoardData& board);

  // Raises the teeth by `actionsQueued` rows, but no higher than the upper edge of the target cell.
  void LaunchBite(vec3 target, int actionsQueued, float animDuration);

  // Returns the position in the scenery that is visible at this pixel, at depth z.
  static vec3 GetWorldPositionOnPlane(vec2 screenPosition, float z);

 private:
  Routine RotateLowerJawToSimulateBite(vec3 target, int actionsQueued, float duration);
  void Gulp() const;

  Ref<BoardData> grid;
  float teethHeight = 0;  // in the local space of the board
};

}  // namespace qv
