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

// The board as lessons see it: they ask here to have a swap planted, the rest closed and shaded, and the hand
// shown, and hear when the player has done it. It holds each of the level's locks at most once, so a lesson
// may lock and unlock as often as it likes.
class TutorialBoardController : public Singleton<TutorialBoardController> {
 public:
  static void Describe(ClassDescription& is);
  // That of the level that is played, or null.
  static TutorialBoardController* Current() { return IsInstanceValid() ? Instance() : nullptr; }

  // The taught match has been made; two of its tiles have been swapped.
  inline static Event<> OnMatchDone;
  inline static Event<> OnSwitchDone;

  // ---- Set by content ----

  Ref<Camera> tutorialsCamera;  // draws the layer "Tutorials" above the board
  Ref<TutorialBoardTilesLayerController> tutorialBoardTilesLayerController;
  Ref<LinkAndDestroyTutorialHelper> linkAndDestroyTutorialHelper;
  TutorialHandHelperConfig handHelperConfig;

  // That over the board, or null.
  const TutorialEmptyLayer* Shade() const;

  void WhenCreated() override;
  void EachLateFrame() override;

  // ---- The taught swap ----

  // Makes it the one that is watched for. False if it has no tile to move.
  bool InitializeBoard(const TutorialBoardConfig& config);
  // Once, until the board is unlocked.
  void SpawnAndProtectTutorialMatch(const TutorialBoardConfig& config);
  // The same while the board is still hidden. Later swaps lie ready, too, if they are apart from the first.
  void PlantAhead(const TutorialBoardConfig& config);
  // Recolours what would join the swap, once the shade is dark. The player can't swap before.
  Routine KeepSwapAsTaught(TutorialBoardConfig config);
  // Lets its tiles wiggle as soon as the board is calm.
  Routine HintMatch(TutorialBoardConfig config);

  // ---- Locks ----

  void LockBoard(const TutorialBoardConfig& config, bool applyDarkness, bool forceGeneration);
  void LockTilesLayer(bool applyDarkness, bool forceGeneration);
  // Gives back cells, hints and boosters, and takes shade and hand away.
  void UnLockBoard();
  void UnLockBackground(bool affectPowerUps);
  void LockHints();
  void UnlockHints() { noHints.GiveBack(); }
  // No swaps, no reshuffle, and no presses but on a popup, be it the guide's or a pause.
  void LockInput();
  void UnlockInput();

  // ---- Light ----

  void HighlightInvolvedTiles(const TutorialBoardConfig& config);
  // The match stands out, and the two tiles of its swap can be moved.
  void UnlockInvolvedTiles(const TutorialBoardConfig& config);
  // These stay lit whatever is locked, until they are darkened or the board is unlocked.
  void HighlightTiles(const TutorialCells& cells);
  void DarkenTiles(const TutorialCells& cells);
  void DarkenHighlightedTiles() { DarkenTiles(TutorialCells(highlightedTiles)); }
  bool IsHighlightedTile(int row, int col) const;
  void UnlockTiles(const TutorialCells& cells);
  // The same for the level's first mission tile.
  void UnlockMissionTile();

  // ---- The hand: TutorialHandController.cpp ----

  void LaunchMatchHelperHand(const TutorialBoardConfig& config);
  void LaunchSingleHelperHand(const TutorialTileLayerInfo& position);
  // It takes so many seconds from each cell to the next.
  void LaunchWayHelperHand(const TutorialCells& positions, float stepSpeed);
  void StopHelperHand();
  // It goes, and comes back over the taught swap after a while.
  void AutoStopHelperHand();

  // ---- The rest of the level ----

  static std::optional<TutorialTileLayerInfo> SearchTutorialLayerInfo(const AbstractTile& tile);
  // The first of this kind on the board that is played, or null.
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
  void GiveBoardBack();

 private:
  static std::vector<Ref<AbstractBoardController>> ControllersOfActiveBoard();

  void FollowLevel();
  void FollowTutorials();
  void ApplyInputRule(const AbstractTutorialItem& item);
  void FollowBoardCamera() const;
  void KeepPlayerOffButtons();
  Routine SwitchCameraOffAfterShade();

  vec3 HandPlaceOver(const TutorialTileLayerInfo& cell) const;
  void ShowHand(const TutorialCells& way, const std::string& trigger);
  Routine BringHandBack();

  // What each thing was last done for.
  std::optional<TutorialBoardConfig> currentTutorialBoardConfig;
  std::optional<TutorialBoardConfig> lastLockedTutorialBoardConfig;
  std::optional<TutorialBoardConfig> lastSpawnedTutorialBoardConfig;
  // Has stood on the board since before it appeared.
  std::optional<TutorialBoardConfig> plantedAhead;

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
