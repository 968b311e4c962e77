/*
 * Locks the input and moves the camera to the next level's node within one second, completing when
 * that movement ends.
 */
#include "map/camera/MoveMap.h"

#include "map/camera/MovePathCameraBehaviour.h"
#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"

namespace qv {

void MoveMap::Describe(ClassDescription& is) { is.Named("MoveMap"); }

void MoveMap::Action() {
  const int nextLevelIndex = NextLevel().index;
  LockInput();
  CompleteOn(MovePathCameraBehaviour::OnAutoMovingEnded);
  Map().moveCameraBehaviour->StartAutoMove(nextLevelIndex, 1, false);
  // SetMaxDistance counts levels from 1, hence the + 1.
  Map().moveCameraBehaviour->SetMaxDistance(nextLevelIndex + 1);
}

}  // namespace qv
