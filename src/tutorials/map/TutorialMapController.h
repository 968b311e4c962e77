#pragma once

#include <vector>

#include "core/Singleton.h"
#include "map/flow/FlowAction.h"
#include "platform/base/Hold.h"

namespace qv {

class AbstractMapTutorialLauncher;
class MapController;

// What lessons do to a map: it gives them their step in the map's flow, and keeps the player off the map and
// the windows while they play. It holds each lock once at most, however often it is asked.
class TutorialMapController : public Singleton<TutorialMapController> {
 public:
  static void Describe(ClassDescription& is);

  // The flow is about to begin: launchers register now.
  inline static Event<> OnActivateMapTutorial;
  // The camera has reached the node, or there was no way to it.
  Event<> OnCameraMovementEnded;

  // A map is on its way. From now on every item locks it while it plays.
  void InitComponent();
  void WhenDestroyed() override;

  // ---- Locks; nodes are counted from 0 ----

  void LockMap();
  void UnlockMap(bool unlockInputMap);
  void LockInputMap();
  void UnlockInputMap();
  void LockInputUI();
  void UnlockInputUI();
  void ApplyAllNodesActivation(bool activation);
  void ApplyNodeActivation(int levelNodeIndex, bool activation);
  void LockNode(int levelIndex) { ApplyNodeActivation(levelIndex, false); }
  void UnlockNode(int levelIndex) { ApplyNodeActivation(levelIndex, true); }
  void LockCamera();
  void UnlockCamera();

  void GoToNode(int nodeLevelIndex, float time);

  // ---- The flow ----

  // The first launcher of a flow says where the step stands. Without an end the flow goes on as it would
  // have.
  void RegisterMapLauncher(AbstractMapTutorialLauncher& mapLauncher, FlowActionType initActionType,
                           FlowActionType endActionType);
  void UnregisterMapLauncher(AbstractMapTutorialLauncher& mapLauncher);
  bool HasMapLaunchersToThrow() const { return !mapLaunchers.empty(); }
  void ExecuteMapTutorials();
  static FlowAction::Class GetActionType(FlowActionType flowActionType) { return ClassOf(flowActionType); }

 private:
  void KeepPlayerOnMap();
  void HandleOnMapFlowPreChecks(MapController& map);
  void HandleOnAutoMovingEnded(bool wasInterrupted);

  std::vector<Ref<AbstractMapTutorialLauncher>> mapLaunchers;
  Ref<MapController> lockedMap;
  Hold staying;
  Hold noBackKey;
  bool eventSystemLocked = false;
  bool isCameraLocked = false;
  bool isGoingToNode = false;
  bool isInitialized = false;
};

}  // namespace qv
