#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"
#include "core/bundles/BundleHandle.h"
#include "data/config/FTUE.h"
#include "map/planet/CustomActionEnterMap.h"
#include "platform/base/Hold.h"
#include "ui/windows/WindowId.h"

namespace qv {

class Camera;
class CustomActionEnterMapListener;
class FlowManager;
class MovePathCameraBehaviour;
class PathDrawer;
class PathInfo;

// The root of a planet's map: it brings the map up once the hub has flown there, starts the flow and the
// programmed events, and counts who keeps the player's fingers off the map.
class MapController : public Singleton<MapController> {
 public:
  static void Describe(ClassDescription& is);

  // The map that is shown, or null. Unlike Instance it never makes one.
  static MapController* Current() { return shown.Get(); }

  void WhenCreated() override;
  void WhenDestroyed() override;

  // Called once, when the hub's camera has arrived.
  void InitComponent();

  const std::string& Chapter() const;

  // ---- Input: two locks, and either is enough ----
  // Whoever takes the camera for a while has a third: MovePathCameraBehaviour::DisablePathBehaviour.

  // For everybody: the player can neither tap nor pull the map. They are counted, and an unlock too many is
  // harmless.
  void DisableInput(const void* sender = nullptr);
  void EnableInput(const void* sender = nullptr);

  // For the flow: keeps taps off the nodes while it runs, whatever the count says.
  bool MapFlowInputLock = false;

  bool IsInputLock() const { return _isInputLock || MapFlowInputLock; }
  // Overrules the count, but not the flow.
  void SetIsInputLock(bool isLocked) { _isInputLock = isLocked; }

  // No window is coming or going, and nobody holds a lock.
  bool TakesTaps() const;

  // These lock nothing. They are notes of those who steer the camera themselves for a while, and nobody reads
  // them.
  bool lockAutoMove = false;
  bool lockMove = false;

  // The camera shows the player something far away, and comes back. The next level is offered afterwards.
  HoldCounter cameraTour{"the camera's tour"};

  // The player goes back to the table. No level is offered any more.
  bool isLeaving = false;

  // ---- Levels, counted from 0 ----

  // Opens the level's popup when the camera's next glide ends, unless the player interrupts that.
  void MovingToNextLevel(int levelIndex);
  // Sets out on that glide. Where the camera is there already, the popup opens at once.
  void GlideToLevel(int levelIndex);

  // Opens the level's popup as soon as the player has nothing else open. One of these windows that they open
  // meanwhile counts as well.
  Routine OfferLevel(int levelIndex, std::vector<WindowId> levelWindows);

  // Holds a lock until the path has grown.
  void ForceOpenPrelevelAfterPathUpdate(int levelIndex);

  void LaunchInitNodes() { OnInitNodes(); }

  // ---- Programmed events that wait for their turn in the flow ----

  void AddCustomAction(const CustomActionEnterMap& action);
  void ClearQueuedCustomActions() { QueuedCustomActions.clear(); }
  std::vector<CustomActionEnterMap> QueuedCustomActions;

  // ---- What is different for a new player ----

  void SetCustomEnter(const FTUEProgressionTweak& tweak) { CustomActions.push_back(tweak); }
  void LaunchOnCustomEnter();
  std::vector<FTUEProgressionTweak> CustomActions;

  // ---- Events ----

  inline static Event<> OnInitNodes;     // the nodes may show
  inline static Event<> OnInputEnabled;  // the last lock is gone
  inline static Event<const FTUEProgressionTweak&> OnCustomEnter;

  // The flow is about to begin: now the map's lessons insert their step.
  inline static Event<MapController&> OnMapFlowPreChecks;

  // Raised by whoever opens a gate, with its chapter, its track and its level's index.
  inline static Event<const std::string&, const std::string&, int> OnGateOpened;

  // The cargo ship leaves the planet, and nothing of the hub's window may be pressed meanwhile.
  inline static Event<> OnShipTakesOff;

  // ---- Its parts ----

  Ref<FlowManager> flowManager;
  Ref<Camera> cameraMap;
  Ref<MovePathCameraBehaviour> moveCameraBehaviour;
  Ref<PathDrawer> pathDrawer;
  Ref<CustomActionEnterMapListener> customActionEnterMapListener;
  Ref<PathInfo> currentPathInfo;
  bool checkTutorials = true;
  Ref<SceneObject> tutorialActionPrefab;
  std::string heroicImagesBundle;  // the pictures of this planet's gates

  // ---- How the player came here; the flow clears the black board's own notes ----

  bool cameFromGameBlackBoardCached = false;
  bool isWinBlackboardCached = false;
  bool isFarthestLevelBlackBoardCached = false;
  bool wasAlreadyCompletedBlackBoardCached = false;
  int levelNumberBlackBoardCached = 0;

  int forcedPrelevelLevelIndex = 0;

 private:
  bool IsPlayerBusy() const;
  void TakeOverPath();
  void ShowHubWindow();
  void OfferNextGate();
  Routine SwitchCameraOn();
  Routine EnableInputSoon();
  void HandleOnEndedLoadingScreen();
  void HandleOnFlowPreChecks();
  void HandleOnFlowCompleted();
  void HandleOnWindowEnter(WindowId id);
  void HandleOnAutoMovingEnded(bool wasInterrupted);
  void HandleOnPathUpdated();

  inline static Ref<MapController> shown;
  BundleHandle heroicImages;
  bool isBehindLoadingScreen = false;
  bool _isInputLock = false;
  int inputDisableLock = 0;
  int levelToAutomoving = 0;
};

}  // namespace qv
