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

// The root of a planet's map. Initialises the map once the hub's camera has arrived, starts the map's flow
// (FlowManager) and its programmed events (CustomActionEnterMapListener), and counts the locks that block the
// player's input.
class MapController : public Singleton<MapController> {
 public:
  static void Describe(ClassDescription& is);

  // Returns the current map, or null. Unlike Instance, never creates one.
  static MapController* Current() { return shown.Get(); }

  void WhenCreated() override;
  void WhenDestroyed() override;

  // Called once, when the hub's camera has arrived.
  void InitComponent();

  const std::string& Chapter() const;

  // ---- Input ----
  // There are two locks, and each of them blocks the player's input. Code that controls the camera uses a
  // third one, MovePathCameraBehaviour::DisablePathBehaviour.

  // Disable and enable tapping and dragging the map. Calls can be nested, and extra calls of EnableInput are
  // harmless.
  void DisableInput(const void* sender = nullptr);
  void EnableInput(const void* sender = nullptr);

  // Used by the map's flow to block taps on the nodes while it is running. Independent of DisableInput and
  // EnableInput.
  bool MapFlowInputLock = false;

  bool IsInputLock() const { return _isInputLock || MapFlowInputLock; }
  // Overrides DisableInput and EnableInput, but not MapFlowInputLock.
  void SetIsInputLock(bool isLocked) { _isInputLock = isLocked; }

  // Returns whether the map reacts to taps. It does so while no window is opening or closing, and no lock is
  // held.
  bool TakesTaps() const;

  // These flags have no effect. Code that controls the camera sets them, but nothing reads them.
  bool lockAutoMove = false;
  bool lockMove = false;

  // Held while the camera moves away to show the player something, until it has returned. The popup of the
  // next level waits for this.
  HoldCounter cameraTour{"the camera's tour"};

  // Set when the player returns to the hub's table. From then on no level popups are opened automatically.
  bool isLeaving = false;

  // ---- Levels; indices start at 0 ----

  // Opens the level's popup when the camera's next automatic movement ends, unless the player interrupts it.
  void MovingToNextLevel(int levelIndex);
  // Moves the camera to the level and then opens its popup. If the camera is already there, the popup opens
  // immediately.
  void MoveCameraToLevel(int levelIndex);

  // Opens the level's popup as soon as no other popup is open and the player is not busy. Does nothing if the
  // player opens one of levelWindows before that.
  Routine OfferLevel(int levelIndex, std::vector<WindowId> levelWindows);

  // Blocks input until the path has been extended. Doesn't open the level's popup, in spite of its name:
  // CustomActionEnterMapListener does that.
  void ForceOpenPrelevelAfterPathUpdate(int levelIndex);

  void LaunchInitNodes() { OnInitNodes(); }

  // ---- Programmed events that are queued for the flow ----

  void AddCustomAction(const CustomActionEnterMap& action);
  void ClearQueuedCustomActions() { QueuedCustomActions.clear(); }
  std::vector<CustomActionEnterMap> QueuedCustomActions;

  // ---- Tweaks for new players ----

  void SetCustomEnter(const FTUEProgressionTweak& tweak) { CustomActions.push_back(tweak); }
  void LaunchOnCustomEnter();
  std::vector<FTUEProgressionTweak> CustomActions;

  // ---- Events ----

  inline static Event<> OnInitNodes;     // raised when the nodes can be shown
  inline static Event<> OnInputEnabled;  // raised when the last lock has been released
  inline static Event<const FTUEProgressionTweak&> OnCustomEnter;

  // Raised before the map's flow starts, so that the tutorials can insert their step.
  inline static Event<MapController&> OnMapFlowPreChecks;

  // Raised by the code that opens a gate, with the chapter, the track and the index of the level.
  inline static Event<const std::string&, const std::string&, int> OnGateOpened;

  // Raised when the cargo ship leaves the planet. The buttons of the hub's window are disabled from then on.
  inline static Event<> OnShipTakesOff;

  // ---- Parts of the map ----

  Ref<FlowManager> flowManager;
  Ref<Camera> cameraMap;
  Ref<MovePathCameraBehaviour> moveCameraBehaviour;
  Ref<PathDrawer> pathDrawer;
  Ref<CustomActionEnterMapListener> customActionEnterMapListener;
  Ref<PathInfo> currentPathInfo;
  bool checkTutorials = true;
  Ref<SceneObject> tutorialActionPrefab;
  std::string heroicImagesBundle;  // images for the gates of this planet

  // ---- What the player did before the map opened; copied, because the flow resets the BlackBoard ----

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
