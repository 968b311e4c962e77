/*
 * Sends a worm through one column of the board in each action, from one hole to the other. Once
 * its board is shown, the worm gets its first direction; LogicChain then reverses the direction
 * and swaps the holes before each later action. GetPath supplies the cells, and TunnelThrough
 * locks, crosses and clears them one by one. Separate UnblockDropCluster routines open the locked
 * cells again after a delay, while the worm moves on.
 */
#include "characters/creatures/worm/TunnelThroughBoardBehaviour.h"

#include <algorithm>

#include "board/Board.h"
#include "board/Match3BoardPiece.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/creatures/CreatureTools.h"
#include "characters/creatures/worm/TunnelThroughConfiguratorController.h"
#include "characters/creatures/worm/WormStages.h"
#include "characters/flights/TravelNodes.h"
#include "core/LevelHolds.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/QVGame.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

// Whether this is a power tile that explodes in its cell. Such a cell stays open, because other tiles must
// still be able to fall through it.
bool LeavesCellOpen(const AbstractTile* tile) {
  return tile && (tile->tileType == TileKind::BOMB || tile->tileType == TileKind::COLOR_BOMB ||
                  tile->tileType == TileKind::CRYSTAL_BOMB);
}

// Only these tiles swell as the worm passes. Tiles that are moving or being destroyed are left
// out, so that their scale isn't animated and their fall isn't locked here.
bool CanBeLifted(const AbstractTile* tile) {
  return tile && !tile->IsDestroying() && !tile->IsMoving() && tile->Can(TileAbility::BE_DESTROYED) &&
         !dynamic_cast<const BlockerTile*>(tile);
}

}  // namespace

void TunnelThroughBoardBehaviour::Describe(ClassDescription& is) {
  using Worm = TunnelThroughBoardBehaviour;
  is.Extends<CreatureBehaviour>();
  is.Named("TunnelThroughBoardBehaviour");
  is.Field("travelTransform", &Worm::travelTransform);
  is.Field("travelParticlesPrefab", &Worm::travelParticlesPrefab);
  is.Field("tunnelParticlesPrefab", &Worm::tunnelParticlesPrefab);
  is.Field("entryParticlesPrefab", &Worm::entryParticlesPrefab);
  is.Field("exitParticlesPrefab", &Worm::exitParticlesPrefab);
  is.Field("travelTimeBetweenPieces", &Worm::travelTimeBetweenPieces);
  is.Field("bumpScaleFactor", &Worm::bumpScaleFactor);
  is.Field("blockedPathPieceTime", &Worm::blockedPathPieceTime);
  is.Field("canSearchThroughEmptyPieces", &Worm::canSearchThroughEmptyPieces);
  is.Field("initAnimDelay", &Worm::initAnimDelay);
  is.Field("seekTargetsData", &Worm::seekTargetsData);
  is.Field("murKothObj", &Worm::murKothObj);
}

// ---- Initialisation ----

void TunnelThroughBoardBehaviour::InitComponent(const AbstractCharacterSerializer& jsonData,
                                                int boardNumber) {
  myBoardNumber = boardNumber;
  // The holes must be known first, because the worm is placed at the entry hole below.
  FindHoles();
  CreatureBehaviour::InitComponent(jsonData, boardNumber);
  if (const auto* stage = Object().Find<WormStage>()) murKothObj = stage->murKothObject;
  murKothObj->Place().SetPosition(entryIdleTransform->Place().Position());
  Match3Logic::OnShowBoard.Subscribe(this, &TunnelThroughBoardBehaviour::HandleOnShowBoard);
}

// Searches from two levels above this object, so the marks needn't be its own children. A mark
// that isn't an exit counts as an entry, and if several marks have the same role, the last one
// wins.
void TunnelThroughBoardBehaviour::FindHoles() {
  for (auto* mark : Object().Parent()->Parent()->FindAllInTree<AuxiliarNodeForCharacters>(Search::ALL))
    (mark->edge == AuxiliarNodeForCharacters::Edge::Exit ? exitIdleTransform : entryIdleTransform) =
        mark->Object();
  toPopWormTransform = entryIdleTransform;
}

void TunnelThroughBoardBehaviour::HandleOnShowBoard(float, float) {
  const Board& board = *Match3Manager::Instance()->ActiveBoard();
  // The event can concern another board, so the subscription is kept until this worm's own board
  // is shown, and dropped then so that the set-up runs once.
  if (board.levelPosition != myBoardNumber) return;
  Match3Logic::OnShowBoard.Unsubscribe(this, &TunnelThroughBoardBehaviour::HandleOnShowBoard);
  if (!board.Object().FindInTree<TunnelThroughConfiguratorController>(Search::ALL)) {
    LogError("TunnelThroughConfiguratorController doesn't exist in controllers");
    return characterBehaviour->Object().Destroy();
  }
  Start(MurKothEntryAnimation());
  // The worm starts by crossing the board away from its side of the view: a height of 0.8 gives
  // Down, 0.3 gives Up.
  const vec3 seen =
      QVGame::Instance()->worldMiddleGroundCamera->WorldToViewport(murKothObj->Place().Position());
  initialDirection = seen.y > 0.5f ? DirectionToMoveTile::Down : DirectionToMoveTile::Up;
}

// ---- Action ----

TunnelPath TunnelThroughBoardBehaviour::GetPath() const {
  TunnelPath path = RichestColumn(*Match3Manager::Instance()->GetBoardData(), seekTargetsData);
  // RichestColumn lists the cells from the top, but a rising worm meets the lowest one first.
  if (initialDirection == DirectionToMoveTile::Up) std::ranges::reverse(path);
  return path;
}

Routine TunnelThroughBoardBehaviour::LogicChain() {
  Hold noReshuffle(LevelHolds::reshuffle, this);
  // After an action, the worm is at the former exit, so that hole becomes the entry and the
  // direction turns round. If the first action goes Down, the second goes Up and the third Down
  // again.
  if (!std::exchange(isFirstTime, false)) {
    initialDirection = Opposite(initialDirection);
    std::swap(entryIdleTransform, exitIdleTransform);
  }
  toPopWormTransform = exitIdleTransform;
  const TunnelPath path = GetPath();
  if (path.empty()) co_return;
  // Saved now, because the pieces in the path may be gone when the worm has finished.
  const vec3 lastCell = path.back()->Place().Position();
  currentEntryPiecePosition = ToBoardPosition(*entryIdleTransform);
  nextEntryPiecePosition = ToBoardPosition(*exitIdleTransform);
  if (!animationBehaviour) DisableTriggerAndCounter();

  co_await MurKothTravelToEntryPieceAnimation(path.front()->Place().Position());
  LaunchEntryEffect();
  co_await TunnelThrough(path);
  co_await MurKothTravelToExitIdleTransformAnimation();
  // Until here, nextEntryPiecePosition referred to the exit hole; for the exit effect, it is the
  // last cell.
  nextEntryPiecePosition = lastCell;
  DeactivateGraphicEffect();
  LaunchExitEffect();
}

// The path is taken by value, so the routine has its own copy across its waits. The references in
// it can still become empty, which is why pieces are checked before use.
Routine TunnelThroughBoardBehaviour::TunnelThrough(TunnelPath path) {
  Hold unstable(LevelHolds::unstableBoard, this);
  Match3Manager::Instance()->logic->AskForStableBoard();
  if (tunnelParticlesPrefab) ActivateGraphicEffect(tunnelParticlesPrefab);
  const std::vector<TunnelPath> dropClusters = CalculateDropClusters(path, initialDirection);
  std::vector<Hold> closedCells;
  for (std::size_t index = 0; index < path.size(); ++index) {
    const Ref<Match3BoardPiece> piece = path[index];
    if (!piece) continue;
    // The cell is locked before the worm moves in, and the lock is kept until the whole vertical
    // section has been crossed.
    if (!LeavesCellOpen(piece->Tile())) closedCells.emplace_back(piece->fallLocks, this);
    co_await TunnelToNextPiece(path, index);
    const bool isWithinCluster = std::ranges::any_of(dropClusters, [&](const TunnelPath& cluster) {
      return cluster.back() != piece && std::ranges::count(cluster, piece) > 0;
    });
    // The last cell of a cluster, or a cell outside all clusters, ends a section. In a column of
    // five cells, the locks gathered so far are handed over together at the fifth. The exchange
    // leaves an empty list for the next section.
    if (!isWithinCluster) Start(UnblockDropCluster(std::exchange(closedCells, {})));
    // The tile is read again, as it may have changed or disappeared while the worm was moving.
    // Tiles in the middle of a swap are spared.
    if (AbstractTile* tile = piece ? piece->Tile() : nullptr; tile && !tile->isTileSwitching) tile->Destroy();
  }
}

Routine TunnelThroughBoardBehaviour::TunnelToNextPiece(TunnelPath path, std::size_t index) {
  const bool isFirst = index == 0, isLast = index + 1 == path.size();
  // The last step goes half a cell further, so 1.5 times the duration keeps the speed even. With
  // 0.2 seconds per piece, the first and last steps take 0.3. A path of one cell gets the longer
  // time but not the extra distance.
  const float duration = travelTimeBetweenPieces * (isFirst || isLast ? 1.5f : 1);
  const vec3 goal = path[index]->Place().Position() + (isLast && !isFirst ? HalfCellAhead() : vec3(0));
  const Ref<AbstractTile> lifted = CanBeLifted(path[index]->Tile()) ? path[index]->Tile() : nullptr;
  // Keeps the tile from falling while it swells; the lock ends with this routine.
  const TileLock aloft = lifted ? TileLock(*lifted, {TileAbility::FALL}, this) : TileLock();
  const vec3 size = lifted ? lifted->Place().LocalScale() : vec3(1);
  // Not awaited, so the tile swells while the worm moves, over the same duration.
  Tween swelling = ScaleTo(lifted, size * bumpScaleFactor, duration).Ease(IN_QUINT);
  co_await MoveTo(travelTransform, goal, duration).Ease(LINEAR);
  // Some tiles survive the worm, such as capsules and tiles that are being swapped, so restore their size.
  swelling.Kill();
  if (lifted) lifted->Place().SetLocalScale(size);
}

Routine TunnelThroughBoardBehaviour::UnblockDropCluster(std::vector<Hold> closedCells) {
  // The last section may still be waiting here when TunnelThrough has ended, so this routine needs
  // its own hold on the unstable board.
  Hold unstable(LevelHolds::unstableBoard, this);
  co_await Seconds(blockedPathPieceTime);
  // Parameters outlive local variables, so without this line, the board could count as stable
  // before the cells are open again.
  closedCells.clear();
}

}  // namespace qv
