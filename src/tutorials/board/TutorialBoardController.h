#pragma once

#include <optional>
#include <string>

#include "board/AbstractBoardController.h"
#include "core/Singleton.h"
#include "platform/animate/Tween.h"
#include "platform/base/Hold.h"
#include "tutorials/board/TaughtMatch.h"
#include "tutorials/board/TutorialHandController.h"

namespace qv {

class AbstractTutorialItem;
class Camera;
class LinkAndDestroyTutorialHelper;
class QVConnectionSpawner;
class TutorialBoardTilesLayerController;
class TutorialEmptyLayer;

// Gives tutorials control over the board: places a swap, locks and darkens the other cells, shows the
// pointing hand, and raises an event when the player has made the swap. It holds each of the level's locks at
// most once, so tutorials may lock and unlock as often as they like.
class TutorialBoardController : public Singleton<TutorialBoardController> {
 public:
  static void Describe(ClassDescription& is);
  // Returns the instance of the current level, or null.
  static TutorialBoardController* Current() { return IsInstanceValid() ? Instance() : nullptr; }

  // OnMatchDone is raised when the taught match has been made. For matches of fewer than three tiles, such as
  // two power tiles, OnSwitchDone is raised when they have been swapped.
  inline static Event<> OnMatchDone;
  inline static Event<> OnSwitchDone;

  // ---- Set in the template ----

  Ref<Camera> tutorialsCamera;  // draws the layer "Tutorials" above the board
  Ref<TutorialBoardTilesLayerController> tutorialBoardTilesLayerController;
  Ref<LinkAndDestroyTutorialHelper> linkAndDestroyTutorialHelper;
  TutorialHandHelperConfig handHelperConfig;

  // Returns the dark overlay over the board, or null.
  const TutorialEmptyLayer* DarkOverlay() const;

  void WhenCreated() override;
  void EachLateFrame() override;

  // ---- The taught swap ----

  // Starts watching for this swap. Returns false if the configuration has no tile to move.
  bool InitializeBoard(const TutorialBoardConfig& config);
  // Places the swap's tiles on the board. Repeated calls with the same configuration do nothing until the
  // board is unlocked.
  void SpawnAndProtectTutorialMatch(const TutorialBoardConfig& config);
  // Places the swap's tiles before the board becomes visible. Any swap after the first is only placed if it
  // doesn't touch the first one.
  void PlaceAhead(const TutorialBoardConfig& config);
  // Waits until the dark overlay has faded in, and then recolours tiles that would also match when the player
  // makes the swap. The player can't swap tiles before that.
  Routine RemoveAccidentalMatches(TutorialBoardConfig config);
  // Shows the swap as a hint as soon as the board is stable.
  Routine HintMatch(TutorialBoardConfig config);

  // ---- Locks ----

  void LockBoard(const TutorialBoardConfig& config, bool applyDarkness, bool forceGeneration);
  void LockTilesLayer(bool applyDarkness, bool forceGeneration);
  // Unlocks cells, hints and boosters, and hides the dark overlay and the hand.
  void UnLockBoard();
  void UnLockBackground(bool affectPowerUps);
  void LockHints();
  void UnlockHints() { noHints.Release(); }
  // Blocks swaps and reshuffles. Also blocks all buttons, except while a popup is open, such as the guide's
  // or the pause menu.
  void LockInput();
  void UnlockInput();

  // ---- Highlighting ----

  void HighlightInvolvedTiles(const TutorialBoardConfig& config);
  // Highlights the match, and unlocks the two tiles of its swap.
  void UnlockInvolvedTiles(const TutorialBoardConfig& config);
  // Keeps these cells highlighted, even if the board is locked, until they are darkened or the board is
  // unlocked.
  void HighlightTiles(const TutorialCells& cells);
  void DarkenTiles(const TutorialCells& cells);
  void DarkenHighlightedTiles() { DarkenTiles(TutorialCells(highlightedTiles)); }
  bool IsHighlightedTile(int row, int col) const;
  void UnlockTiles(const TutorialCells& cells);
  // Unlocks the cell of the level's first mission tile.
  void UnlockMissionTile();

  // ---- Pointing hand; implemented in TutorialHandController.cpp ----

  void LaunchMatchHelperHand(const TutorialBoardConfig& config);
  void LaunchSingleHelperHand(const TutorialTileLayerInfo& position);
  // Moves the hand along the cells. stepSpeed is the time from one cell to the next, in seconds.
  void LaunchWayHelperHand(const TutorialCells& positions, float stepSpeed);
  void StopHelperHand();
  // Hides the hand. After a while it returns and shows the taught swap.
  void AutoStopHelperHand();

  // ---- Other parts of the level ----

  static std::optional<TutorialTileLayerInfo> SearchTutorialLayerInfo(const AbstractTile& tile);
  // Returns the active board's first controller of this class, or null.
  template <class Controller>
  static Controller* GetBoardController() {
    for (const Ref<AbstractBoardController>& each : ControllersOfActiveBoard())
      if (auto* found = dynamic_cast<Controller*>(each.Get())) return found;
    return nullptr;
  }
  QVConnectionSpawner* GetConnectionSpawner() const;
  void SetBoardExtenderControllerCurrentTiles(int tilesNumber) const;
  void ActivateLinkAndDestroyTutorialHelper(int tilesToDestroy);
  void ActivateTutorialsCamera();
  void DeactivateTutorialsCamera();
  void StopAllTutorials();
  void StopTutorialOfWonBoard();
  void ReleaseBoard();

 private:
  static std::vector<Ref<AbstractBoardController>> ControllersOfActiveBoard();

  void FollowLevel();
  void FollowTutorials();
  void ApplyInputRule(const AbstractTutorialItem& item);
  void FollowBoardCamera() const;
  void UpdateButtonLock();
  Routine SwitchCameraOffAfterOverlay();

  vec3 HandPositionOver(const TutorialTileLayerInfo& cell) const;
  void ShowHand(const TutorialCells& way, const std::string& trigger);
  Routine BringHandBack();

  // The configurations that were last initialised, locked and placed.
  std::optional<TutorialBoardConfig> currentTutorialBoardConfig;
  std::optional<TutorialBoardConfig> lastLockedTutorialBoardConfig;
  std::optional<TutorialBoardConfig> lastSpawnedTutorialBoardConfig;
  // The swap that was placed before the board became visible. Reset when any tile is destroyed.
  std::optional<TutorialBoardConfig> placedAhead;

  TaughtMatchWatch watch;
  TutorialCells highlightedTiles;
  std::string currentGroupId;
  Ref<AbstractTile> lastMissionTile;

  Hold noHints;
  Hold noSwaps;
  Hold noReshuffle;
  Hold noPresses;

  Tween handSequence;
  RoutineRef autoStarHandCor;
  RoutineRef cameraGoing;
};

}  // namespace qv
