#pragma once

#include <vector>

#include "core/Singleton.h"
#include "map/flow/FlowAction.h"
#include "platform/base/Hold.h"

namespace qv {

class AbstractMapTutorialLauncher;
class MapController;

// Controls the map for tutorials: inserts their step into the map's flow, and blocks input to the map and the
// windows while they play. It holds each lock at most once, however often the lock is requested.
class TutorialMapController : public Singleton<TutorialMapController> {
 public:
  static void Describe(ClassDescription& is);

  // Raised before the map's flow starts. Launchers must register at this point.
  inline static Event<> OnActivateMapTutorial;
  // Raised when the camera movement started by GoToNode has ended, or if the node doesn't exist.
  Event<> OnCameraMovementEnded;

  // Called when a map starts loading. From then on the map is locked while any tutorial item plays.
  void InitComponent();
  void WhenDestroyed() override;

  // ---- Locks; node indices start at 0 ----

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

  // ---- Map flow ----

  // Adds a launcher to the current flow. The first launcher of a flow inserts the tutorial step after
  // initActionType. The flow then continues at endActionType or, if that is NONE, where it would have
  // continued without the step.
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
