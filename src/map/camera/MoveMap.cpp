#include "map/camera/MoveMap.h"

#include "data/config/DataConf.h"
#include "economy/PlayerSave.h"
#include "map/camera/MovePathCameraBehaviour.h"
#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"
#include "ui/input/InputManager.h"

namespace qv {

void MoveMap::Describe(ClassDescription& is) { is.Named("MoveMap"); }

void MoveMap::Init() {
  nextLevelIndex =
      PlayerSave::Card().progression.GetNextLevelFromChapter(MapController::Current()->Chapter()).index;
}

bool MoveMap::CheckCondition() {
  const MapController& map = *MapController::Current();
  return map.cameFromGameBlackBoardCached && map.isWinBlackboardCached &&
         map.isFarthestLevelBlackBoardCached &&
         nextLevelIndex < DataConf::inPlay.progression.GetNodeCount(map.Chapter()) - 1;
}

void MoveMap::Action() {
  MovePathCameraBehaviour& mover = *MapController::Current()->moveCameraBehaviour;
  MovePathCameraBehaviour::OnAutoMovingEnded.Subscribe(this, &MoveMap::HandleOnAutoMovingEnded);
  InputManager::Instance()->AddLockContext(InputManagerLockContext::MapFlowAction);
  mover.StartAutoMove(nextLevelIndex, 1, false);
  mover.SetMaxDistance(nextLevelIndex + 1);
}

void MoveMap::HandleOnAutoMovingEnded(bool) {
  MovePathCameraBehaviour::OnAutoMovingEnded.Unsubscribe(this, &MoveMap::HandleOnAutoMovingEnded);
  InputManager::Instance()->RemoveLockContext(InputManagerLockContext::MapFlowAction);
  ActionCompleted();
}

}  // namespace qv
