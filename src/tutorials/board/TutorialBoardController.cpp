/*
 * Connects tutorials with the board: it places the taught swap, restricts what the player can
 * touch, and reports when the swap is made. Locking, highlighting or hinting a swap goes through
 * InitializeBoard, which makes its configuration the current one and starts the watch. Remembered
 * configurations turn repeated calls into no-ops until UnLockBoard clears them. Events from the
 * level and from TutorialsManager drive the input locks and the camera, while the late frame
 * update handles what has to be polled. When a tutorial is cut short, ReleaseBoard gives back what
 * its items held.
 */
#include "tutorials/board/TutorialBoardController.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/Board.h"
#include "board/Match3BoardRenderer.h"
#include "core/LevelHolds.h"
#include "engine/collecting/QVConnectionSpawner.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/moves/HintsController.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/counters/BoardExtenderController.h"
#include "levelflow/missions/MissionTile.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "screens/level/hud/GameUiController.h"
#include "tutorials/board/LinkAndDestroyTutorialHelper.h"
#include "tutorials/board/MatchPlacer.h"
#include "tutorials/board/TutorialBoardTilesLayerController.h"
#include "tutorials/board/TutorialEmptyLayer.h"
#include "tutorials/board/TutorialWorldRepresentationController.h"
#include "tutorials/items/AbstractTutorialItem.h"
#include "tutorials/manager/TutorialsManager.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// Needs a tile to move. Callers make sure of that through InitializeBoard, which rejects a
// configuration without one.
TutorialCells CellsOfSwap(const TutorialBoardConfig& config) {
  return {*config.tutorialTileToMove, config.tutorialTileToMove->Goal()};
}

// Like CellsOfSwap, this needs a tile to move. For a pair, the goal can be the cell of the other
// tile, which is then listed twice.
TutorialCells CellsToShow(const TutorialBoardConfig& config) {
  TutorialCells cells = config.InvolvedCells();
  cells.push_back(config.tutorialTileToMove->Goal());
  return cells;
}

// Cells touch if they are the same or share an edge. Row 3, col 3 and row 3, col 4 have distance 1
// and touch, while row 3, col 3 and row 4, col 4 have distance 2 and are apart.
bool AreApart(const TutorialBoardConfig& one, const TutorialBoardConfig& other) {
  return std::ranges::none_of(CellsToShow(one), [&](const TutorialTileLayerInfo& cell) {
    return std::ranges::any_of(CellsToShow(other), [&](const TutorialTileLayerInfo& taken) {
      return std::abs(cell.row - taken.row) + std::abs(cell.col - taken.col) < 2;
    });
  });
}

// Returns the configuration with additional cells whose tiles MatchPlacer must not recolour.
TutorialBoardConfig WithProtectedCells(const TutorialCells& cells, TutorialBoardConfig config) {
  // The configuration is a copy, so the added cells don't reach the caller's one, which is later
  // compared with the remembered ones.
  for (const TutorialTileLayerInfo& cell : cells) config.extraTilesToHighlight.push_back({cell});
  return config;
}

}  // namespace

void TutorialBoardController::Describe(ClassDescription& is) {
  using Board = TutorialBoardController;
  is.Named("TutorialBoardController");
  is.Field("tutorialsCamera", &Board::tutorialsCamera);
  is.Field("tutorialBoardTilesLayerController", &Board::tutorialBoardTilesLayerController, is.FROM_OBJECT);
  is.Field("linkAndDestroyTutorialHelper", &Board::linkAndDestroyTutorialHelper, is.FROM_OBJECT);
  is.Field("handHelperConfig", &Board::handHelperConfig);
}

// ---- Event handlers ----

void TutorialBoardController::WhenCreated() {
  // Passes the events of the watch on to the static ones, to which tutorials can subscribe without
  // an instance.
  watch.onMatchDone.Subscribe(this, [] { OnMatchDone(); });
  watch.onSwitchDone.Subscribe(this, [] { OnSwitchDone(); });
  FollowLevel();
  FollowTutorials();
}

void TutorialBoardController::EachLateFrame() {
  FollowBoardCamera();
  UpdateButtonLock();
}

void TutorialBoardController::FollowLevel() {
  Match3Logic::OnWinGame.Subscribe(this, &TutorialBoardController::StopAllTutorials);
  Match3Logic::OnLoseGame.Subscribe(this, &TutorialBoardController::StopAllTutorials);
  Match3Logic::OnEndBoard.Subscribe(this, &TutorialBoardController::StopTutorialOfWonBoard);
  Match3Logic::OnDestroyMatch.Subscribe(this, [this](const MatchesFinder::Group&) {
    // Locks the input after a match in a group until an item or the end of the tutorials releases
    // it. Pairs are left out, as their match isn't detected through this event.
    const bool watchesMatches =
        currentTutorialBoardConfig && currentTutorialBoardConfig->tutorialTiles.size() > 1;
    if (watchesMatches && !currentGroupId.empty() && TutorialsManager::Current()->IsPlayingTutorial())
      LockInput();
  });
  BoardAnimations::OnUserStartedTilesSwitch.Subscribe(
      this, [this](AbstractTile&, AbstractTile*) { AutoStopHelperHand(); });
  // The destroyed tile may have been part of the swap that was placed in advance, so let the tutorial place
  // it again.
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(this, [this](AbstractTile&) {
    // Has to come before the reset of placedAhead, which it compares. A swap that was placed later
    // by its own tutorial differs from placedAhead and stays remembered.
    if (placedAhead == lastSpawnedTutorialBoardConfig) lastSpawnedTutorialBoardConfig.reset();
    placedAhead.reset();
  });
  MissionTile::OnCreated.Subscribe(this, [this](AbstractTile& tile) {
    // Later mission tiles don't replace the first one, which UnlockMissionTile uses.
    if (!lastMissionTile) lastMissionTile = tile;
  });
}

void TutorialBoardController::FollowTutorials() {
  TutorialsManager::OnGroupIdChanged.Subscribe(this, [this](const std::string& id) { currentGroupId = id; });
  TutorialsManager::OnPlayTutorialItem.Subscribe(this, [this](AbstractTutorialItem& item) {
    ApplyInputRule(item);
    ActivateTutorialsCamera();
  });
  TutorialsManager::OnStopTutorialItem.Subscribe(this, [this](AbstractTutorialItem& item) {
    ApplyInputRule(item);
    DeactivateTutorialsCamera();
  });
  TutorialsManager::OnPreStopedTutorialItem.Subscribe(
      this, [this](AbstractTutorialItem& item) { ApplyInputRule(item); });
  TutorialsManager::OnStartRunningTutorials.Subscribe(this, [] {
    if (GameUiController* hud = GameUiController::Current()) hud->DisablePauseButton();
  });
  TutorialsManager::OnFinishRunningTutorials.Subscribe(this, [this] {
    UnlockInput();  // the remaining items of the group may be waiting for the player to act
    if (GameUiController* hud = GameUiController::Current()) hud->EnablePauseButton();
  });
}

// Blocks input between the items of a group, so that the player can't make a move before the next item
// starts.
void TutorialBoardController::ApplyInputRule(const AbstractTutorialItem& item) {
  // Runs when an item starts, is about to stop and has stopped, so the rule of the latest item
  // applies. Outside a group the input is released even if the item asks for protection.
  item.protectInputInGroup && !currentGroupId.empty() ? LockInput() : UnlockInput();
}

// ---- The taught swap ----

bool TutorialBoardController::InitializeBoard(const TutorialBoardConfig& config) {
  // The same configuration keeps the running watch with its tiles and its count. This lets the
  // other methods call InitializeBoard first without losing progress.
  if (currentTutorialBoardConfig == config) return true;
  if (!config.tutorialTileToMove) {
    LogWarning("[TutorialBoardController] Wrong configuration. Empty configuarion");
    return false;
  }
  currentTutorialBoardConfig = config;
  watch.Begin(config);
  return true;
}

void TutorialBoardController::SpawnAndProtectTutorialMatch(const TutorialBoardConfig& config) {
  if (!InitializeBoard(config) || lastSpawnedTutorialBoardConfig == config) return;
  lastSpawnedTutorialBoardConfig = config;
  const Match3BoardRenderer* board = Match3BoardRenderer::Active();
  const bool isSeen = board && !board->HasToWaitToDoAppearEffect();  // if so, change as few tiles as possible
  // After UnLockBoard the swap may no longer be remembered as spawned although it was placed in
  // advance. Its tiles are then still on the board and aren't placed again.
  if (placedAhead != config)
    MatchPlacer::PlaceMatch(config, isSeen ? 0 : MatchPlacer::AUTO_CORRECT_NEIGHBOUR_ITERATIONS);
  // InitializeBoard started the watch before the tiles were placed. Starting it again makes it
  // watch the tiles that are in the cells now.
  watch.Begin(config);
}

void TutorialBoardController::PlaceAhead(const TutorialBoardConfig& config) {
  const Match3BoardRenderer* board = Match3BoardRenderer::Active();
  if (!board || !board->HasToWaitToDoAppearEffect()) return;
  // Only the first swap becomes the current one. Later ones are placed but not remembered, so
  // their tutorials still go through the normal placement.
  if (!lastSpawnedTutorialBoardConfig) {
    SpawnAndProtectTutorialMatch(config);
    // Must follow the call above, which would skip the placement if placedAhead already matched.
    placedAhead = config;
    return;
  }
  // Protects the cells of the first swap, so that placing this one doesn't recolour them.
  if (config.tutorialTileToMove && AreApart(config, *lastSpawnedTutorialBoardConfig))
    MatchPlacer::PlaceMatch(WithProtectedCells(CellsToShow(*lastSpawnedTutorialBoardConfig), config));
}

// Takes the configuration by value because the routine continues in later frames, when a
// referenced one might be gone.
Routine TutorialBoardController::RemoveAccidentalMatches(TutorialBoardConfig config) {
  // This hold is separate from noSwaps, so UnlockInput doesn't end it early.
  const Hold noSwapsYet(LevelHolds::tileInput, this);
  while (DarkOverlay() && DarkOverlay()->IsFadingIn()) co_await NextFrame();
  MatchPlacer::RemoveAccidentalMatches(config);
}

Routine TutorialBoardController::HintMatch(TutorialBoardConfig config) {
  if (!InitializeBoard(config)) co_return;
  // Waits at least one frame, even if the board is already stable.
  do co_await NextFrame();
  while (!Match3Manager::Instance()->logic->IsBoardStable());
  // The hints stay locked after this routine ends, until UnlockHints is called, directly or
  // through UnLockBoard or ReleaseBoard.
  LockHints();
  // Looks up the tiles only now, because those in the cells may have changed while the board was
  // settling.
  Match3Manager::Instance()->hintsController->ShowSpecificHint(GeneratePossibleMatch(config));
}

// ---- Locks ----

void TutorialBoardController::LockBoard(const TutorialBoardConfig& config, bool applyDarkness,
                                        bool forceGeneration) {
  // Locks once per configuration. A repeated call does nothing, even with other values for
  // applyDarkness or forceGeneration, until UnLockBoard resets the record.
  if (!InitializeBoard(config) || lastLockedTutorialBoardConfig == config) return;
  lastLockedTutorialBoardConfig = config;
  LockTilesLayer(applyDarkness, forceGeneration);
}

void TutorialBoardController::LockTilesLayer(bool applyDarkness, bool forceGeneration) {
  if (!tutorialBoardTilesLayerController) return;
  tutorialBoardTilesLayerController->LockAll(applyDarkness, forceGeneration);
  LockHints();
}

// Forgets the locked and the placed configuration, so that the same swap can be set up again. The
// current configuration and its watch stay, and so do the input locks, which UnlockInput releases.
void TutorialBoardController::UnLockBoard() {
  if (!tutorialBoardTilesLayerController) return;
  tutorialBoardTilesLayerController->UnlockAll();
  UnlockHints();
  StopHelperHand();
  highlightedTiles.clear();
  lastLockedTutorialBoardConfig.reset();
  lastSpawnedTutorialBoardConfig.reset();
}

void TutorialBoardController::UnLockBackground(bool affectPowerUps) {
  if (tutorialBoardTilesLayerController) tutorialBoardTilesLayerController->UnlockBackground(affectPowerUps);
}

void TutorialBoardController::LockHints() {
  if (!noHints.IsHolding()) noHints = Hold(LevelHolds::hints, this);
}

void TutorialBoardController::LockInput() {
  // noSwaps and noReshuffle are taken and released together, so testing one is enough.
  if (noSwaps.IsHolding()) return;
  noSwaps = Hold(LevelHolds::tileInput, this);
  noReshuffle = Hold(LevelHolds::reshuffle, this);
}

void TutorialBoardController::UnlockInput() {
  // Includes noPresses, so that the buttons work at once and not only after the next
  // UpdateButtonLock.
  for (Hold* hold : {&noSwaps, &noReshuffle, &noPresses}) hold->Release();
}

void TutorialBoardController::UpdateButtonLock() {
  const WindowManager* windows = WindowManager::Current();
  // Evaluated every frame because popups open and close while the input is locked. Opening one
  // frees the buttons, and closing it locks them again.
  const bool areButtonsLocked = noSwaps.IsHolding() && !(windows && windows->CurrentPopup());
  // Acts only when the state changes. Assigning an empty Hold gives up the current one.
  if (areButtonsLocked != noPresses.IsHolding())
    noPresses = areButtonsLocked ? Hold(LevelHolds::interfaceInput, this) : Hold();
}

// ---- Highlighting ----

const TutorialEmptyLayer* TutorialBoardController::DarkOverlay() const {
  const auto& layers = tutorialBoardTilesLayerController;
  return layers ? layers->backgroundLayer.Get() : nullptr;
}

void TutorialBoardController::HighlightInvolvedTiles(const TutorialBoardConfig& config) {
  // These cells aren't added to highlightedTiles, so IsHighlightedTile and DarkenHighlightedTiles
  // don't know about them.
  if (InitializeBoard(config) && tutorialBoardTilesLayerController)
    tutorialBoardTilesLayerController->HighlightTiles(CellsToShow(config));
}

void TutorialBoardController::UnlockInvolvedTiles(const TutorialBoardConfig& config) {
  if (!InitializeBoard(config) || !tutorialBoardTilesLayerController) return;
  // The tiles in the cells may have changed since the watch began. With the old ones, it wouldn't
  // recognise the player's match.
  watch.CollectAllTilesInvolved(config);
  // The first list is unlocked and the second highlighted, so the player sees the whole match but
  // can only move the two tiles of the swap.
  tutorialBoardTilesLayerController->UnlockTiles(CellsOfSwap(config), CellsToShow(config));
}

void TutorialBoardController::HighlightTiles(const TutorialCells& cells) {
  if (!tutorialBoardTilesLayerController) return;
  tutorialBoardTilesLayerController->HighlightTiles(cells);
  highlightedTiles.insert(highlightedTiles.end(), cells.begin(), cells.end());
}

// Removes one entry per given cell from highlightedTiles. DarkenHighlightedTiles passes a copy,
// because the loop would otherwise erase from the list that it is reading.
void TutorialBoardController::DarkenTiles(const TutorialCells& cells) {
  if (!tutorialBoardTilesLayerController) return;
  tutorialBoardTilesLayerController->DarkenTiles(cells);
  for (const TutorialTileLayerInfo& cell : cells)
    if (const auto listed = std::ranges::find(highlightedTiles, cell); listed != highlightedTiles.end())
      highlightedTiles.erase(listed);
}

bool TutorialBoardController::IsHighlightedTile(int row, int col) const {
  return std::ranges::count(highlightedTiles, TutorialTileLayerInfo{row, col}) > 0;
}

void TutorialBoardController::UnlockTiles(const TutorialCells& cells) {
  if (tutorialBoardTilesLayerController) tutorialBoardTilesLayerController->UnlockTiles(cells, cells);
}

void TutorialBoardController::UnlockMissionTile() {
  // Does nothing if there is no mission tile or if it is no longer in its cell on the active
  // board.
  if (const auto cell = lastMissionTile ? SearchTutorialLayerInfo(*lastMissionTile) : std::nullopt)
    UnlockTiles({*cell});
}

// ---- Camera ----

void TutorialBoardController::ActivateTutorialsCamera() {
  // Otherwise a switch-off still waiting from the previous item would disable the camera during
  // this one.
  cameraGoing.Stop();
  if (tutorialsCamera) tutorialsCamera->Object().SetActive(true);
  // Has to follow the activation, since it ignores a disabled camera. It aligns the camera at once
  // instead of at the next late frame.
  FollowBoardCamera();
}

void TutorialBoardController::DeactivateTutorialsCamera() {
  // Stopping an item and ReleaseBoard can both ask for this, so a routine that is already waiting
  // is kept.
  if (!cameraGoing.IsRunning()) cameraGoing = Start(SwitchCameraOffAfterOverlay());
}

// Disables tutorialsCamera once the dark overlay has faded out. Until then it is needed, because no other
// camera draws the highlighted tiles.
Routine TutorialBoardController::SwitchCameraOffAfterOverlay() {
  while (DarkOverlay() && (DarkOverlay()->IsLocked() || DarkOverlay()->IsFadingOut())) co_await NextFrame();
  if (tutorialsCamera) tutorialsCamera->Object().SetActive(false);
}

void TutorialBoardController::FollowBoardCamera() const {
  if (!tutorialsCamera || !tutorialsCamera->IsActiveAndEnabled() || !Match3Manager::IsInstanceValid()) return;
  const Ref<Camera> boardCamera = Match3Manager::Instance()->gameCamera;
  if (!boardCamera) return;
  // Size and position have to match the board camera, or the highlighted tiles would be drawn
  // beside their cells.
  tutorialsCamera->size = boardCamera->size;
  tutorialsCamera->Place().SetPosition(boardCamera->Place().Position());
}

// ---- Other parts of the level ----

std::optional<TutorialTileLayerInfo> TutorialBoardController::SearchTutorialLayerInfo(
    const AbstractTile& tile) {
  // The tile's own position isn't enough. The lookup confirms that the active board has this very
  // tile there, and not another one.
  const TutorialTileLayerInfo cell{tile.Position().row, tile.Position().col};
  return TileOf(cell) == &tile ? std::optional(cell) : std::nullopt;
}

std::vector<Ref<AbstractBoardController>> TutorialBoardController::ControllersOfActiveBoard() {
  // Without a manager or an active board the list is empty, and GetBoardController returns null.
  const Board* board = Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->ActiveBoard() : nullptr;
  return board ? board->Controllers() : std::vector<Ref<AbstractBoardController>>();
}

QVConnectionSpawner* TutorialBoardController::GetConnectionSpawner() const {
  return GetWorld().Find<QVConnectionSpawner>();
}

void TutorialBoardController::SetBoardExtenderControllerCurrentTiles(int tilesNumber) const {
  if (auto* extender = GetBoardController<BoardExtenderController>())
    extender->SetCurrentDestroyTiles(tilesNumber);
}

void TutorialBoardController::ActivateLinkAndDestroyTutorialHelper(int tilesToDestroy) {
  if (!linkAndDestroyTutorialHelper) return;
  // Equal limits turn the helper's range into one exact number.
  linkAndDestroyTutorialHelper->minTilesToDestroy = tilesToDestroy;
  linkAndDestroyTutorialHelper->maxTilesToDestroy = tilesToDestroy;
  linkAndDestroyTutorialHelper->ActivateTutorialHelper();
}

void TutorialBoardController::StopAllTutorials() {
  TutorialsManager* manager = AbstractTutorialItem::GetTutorialManager();
  if (!manager) return;
  // Has to be read before the tutorials are stopped. If none was playing, the locks and the
  // overlay are left alone.
  const bool wasPlaying = manager->IsPlayingTutorial();
  manager->StopCurrentTutorials();
  if (wasPlaying) ReleaseBoard();
}

// Aborts the current tutorial. Its remaining steps would otherwise run on the next board, and change tiles
// that the tutorial of that board relies on.
void TutorialBoardController::StopTutorialOfWonBoard() {
  TutorialsManager* manager = AbstractTutorialItem::GetTutorialManager();
  if (!manager || !manager->IsPlayingTutorial()) return;
  manager->AbandonCurrentItem();
  ReleaseBoard();
  // Goes further than StopAllTutorials because play continues on another board. Clearing the
  // remembered configurations lets an equal swap be placed and locked there.
  UnLockBoard();
}

// Releases everything that the stopped items would have released.
void TutorialBoardController::ReleaseBoard() {
  // With an empty group, neither a later match nor ApplyInputRule locks the input again.
  currentGroupId.clear();
  if (tutorialBoardTilesLayerController) tutorialBoardTilesLayerController->UnlockAllTiles();
  UnLockBackground(false);
  StopHelperHand();
  UnlockHints();
  UnlockInput();
  // The camera stays on until the overlay, which was released above, has faded out.
  DeactivateTutorialsCamera();
  if (auto* characters = TutorialWorldRepresentationController::Current())
    characters->DarkenAllHighlightedCharacters();
}

}  // namespace qv
