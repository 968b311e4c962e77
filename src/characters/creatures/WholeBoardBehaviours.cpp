/*
 * Runs three actions that pick their targets from the whole board: recolouring the tiles of one
 * colour, hitting blockers row by row, and throwing new tiles into cells. Each LogicChain calls
 * DisableTriggerAndCounter and DoAnimation before it touches the board. The splash and the thrower
 * hold the board unstable while they work and ask for a stable board under that hold. The splash
 * and the quake wait for their work to finish, while the thrower starts its flights and leaves
 * them running.
 */
#include "characters/creatures/WholeBoardBehaviours.h"

#include "board/AbstractBoardPiece.h"
#include "board/BoardLookUps.h"
#include "board/ITileGraphics.h"
#include "board/Match3BoardRenderer.h"
#include "characters/creatures/CreatureTools.h"
#include "characters/flights/Transient.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/CameraShake.h"
#include "core/LevelHolds.h"
#include "core/objects/SpriteUtils.h"
#include "data/levels/characters/CharacterSerializers.h"
#include "engine/blockers/MetalGemBlockerTile.h"
#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/QVGame.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/particles/ParticleSystem.h"
#include "tiles/TileKind.h"

namespace qv {

// ---- Water splash ----

void WaterSplashBehaviour::Describe(ClassDescription& is) {
  using Splash = WaterSplashBehaviour;
  is.Extends<CreatureBehaviour>();
  is.Named("WaterSplashBehaviour");
  is.Field("destroyTilePairSerializeIndex", &Splash::destroyTilePairSerializeIndex);
  is.Field("colorToChange", &Splash::colorToChange);
  is.Field("changeToColor", &Splash::changeToColor);
  is.Field("afterConversionWaitTime", &Splash::afterConversionWaitTime);
  is.Field("splashPrefab", &Splash::splashPrefab);
  is.Field("splashAudioEvent", &Splash::splashAudioEvent);
}

// Picks this behaviour's own entry from the lists in the record and passes it on as if the
// character had a single pair to collect. If the record has another type or no such entry, it logs
// an error and takes no pair.
void WaterSplashBehaviour::UpdateFromJson(const AbstractCharacterSerializer& jsonData, int boardNumber) {
  AbstractBaseBehaviour::UpdateFromJson(jsonData, boardNumber);
  const auto* record = dynamic_cast<const CharacterMultipleCollectSerializer*>(&jsonData);
  // The cast turns a negative index into a huge one, so the single comparison below rejects both
  // ends of the range: -1 becomes the largest size_t.
  const auto own = static_cast<std::size_t>(destroyTilePairSerializeIndex);
  if (!record || own >= record->destroyTilePairs.size())
    return LogError("\"{}\" needs a list of tiles to collect with an entry {}", jsonData.prefab,
                    destroyTilePairSerializeIndex);
  CharacterCollectSerializer single;
  single.isInmortal = record->isInmortal;
  single.destroyTilePair = record->destroyTilePairs[own];
  // recipeOffsets is read with the same index as destroyTilePairs, but the check above doesn't
  // cover its length, so at() checks it here.
  single.recipeOffset = record->recipeOffsets.at(own);
  TakeCollectPair(single);
}

Routine WaterSplashBehaviour::LogicChain() {
  DisableTriggerAndCounter();
  DoAnimation();
  co_await NextFrame();
  // The tiles are gathered only after the frame's wait, so the list reflects the board at the
  // moment of the change.
  co_await ChangeColorToSpecifiedTiles(GetAllTilesWithTheSpecifiedColor());
}

std::vector<AbstractTile*> WaterSplashBehaviour::GetAllTilesWithTheSpecifiedColor() const {
  return GetTilesOnBoard([this](AbstractTile& tile) {
    return tile.canHaveColor && tile.tileColor == colorToChange && !tile.IsDestroying();
  });
}

// Waits before the new colours are matched, so that the player can see them.
Routine WaterSplashBehaviour::ChangeColorToSpecifiedTiles(std::vector<AbstractTile*> tiles) {
  // Held until the wait at the end is over. The request for a stable board below therefore can't
  // be met before the player has seen the new colours.
  Hold unstable(LevelHolds::unstableBoard, this);
  AudioEventsBroadcaster::SendAudioEvent(splashAudioEvent);
  // The list holds plain pointers, so this loop must not wait between tiles: one of them could be
  // destroyed meanwhile.
  for (AbstractTile* tile : tiles) {
    // For a caged gem, the new colour is stored in the cage tile, but the graphics to redraw are
    // those of the tile inside. An empty cage still gets the colour and the splash.
    const auto* cage = dynamic_cast<MetalGemBlockerTile*>(tile);
    AbstractTile* coloured = cage ? cage->GetInnerTileInCage() : tile;
    tile->tileColor = changeToColor;
    if (coloured && coloured->Graphics()) coloured->Graphics()->ForceUpdateGraphics(changeToColor);
    ShowOnBoard(splashPrefab, tile->Place().Position());
  }
  Match3Manager::Instance()->logic->AskForStableBoard();
  co_await Seconds(afterConversionWaitTime);
}

// ---- Earthquake ----

void EarthquakeBehaviour::Describe(ClassDescription& is) {
  is.Extends<CreatureBehaviour>();
  is.Named("EarthquakeBehaviour");
  is.Field("quakeStrength", &EarthquakeBehaviour::quakeStrength);
  is.Field("delatyBetweenRows", &EarthquakeBehaviour::delatyBetweenRows);
  is.Field("myParticle", &EarthquakeBehaviour::myParticle);
  is.Method("PlayParticle", &EarthquakeBehaviour::PlayParticle);
}

void EarthquakeBehaviour::PlayParticle() {
  if (myParticle) myParticle->Play();
}

Routine EarthquakeBehaviour::LogicChain() {
  DisableTriggerAndCounter();
  DoAnimation();
  // Lets the animation run for a second before the first row is hit.
  co_await Seconds(1);
  // Each pass goes over the board again, so with a strength of 2 a blocker that survives the first
  // hit is hit a second time. With 0 there is only the animation.
  for (int pass = 0; pass < quakeStrength; ++pass) co_await HitAllBlockers();
}

Routine EarthquakeBehaviour::HitAllBlockers() {
  const Ref<CameraShake> cameraShake =
      QVGame::Instance()->renderBoardCamera->Object().FindInParents<CameraShake>();
  const Ref<BoardData> board = Match3Manager::Instance()->GetBoardData();
  // Without board data the loop doesn't run at all. With 9 rows and a delay of 0.1, a pass takes
  // about 0.9 seconds.
  for (int row = 0; board && row < board->numRows; ++row) {
    // Set anew for each row, slightly below the pause that follows: a delay of 0.1 gives 0.08.
    if (cameraShake) cameraShake->shake = delatyBetweenRows - 0.02f;
    // Cells without a piece, without a tile or with a tile that isn't a blocker are skipped.
    board->ApplyActionToRow(row, [](AbstractBoardPiece* piece) {
      if (auto* blocker = piece ? dynamic_cast<BlockerTile*>(piece->Tile()) : nullptr) blocker->Destroy();
    });
    co_await Seconds(delatyBetweenRows);
  }
}

// ---- Thrower ----

void SpawnAndThrowTileBehaviour::Describe(ClassDescription& is) {
  using Thrower = SpawnAndThrowTileBehaviour;
  is.Extends<CreatureBehaviour>();
  is.Named("SpawnAndThrowTileBehaviour");
  is.Field("fakeTileRenderer", &Thrower::fakeTileRenderer);
  is.Field("tileToSpawn", &Thrower::tileToSpawn);
  is.Field("placingSpeed", &Thrower::placingSpeed);
  is.Field("animCurve", &Thrower::animCurve);
  is.Field("ammountOfTilesToSpawn", &Thrower::ammountOfTilesToSpawn);
  is.Field("spawnTilesInSteps", &Thrower::spawnTilesInSteps);
  is.Field("timeBetweenSteps", &Thrower::timeBetweenSteps);
  is.Field("throwAudioEvent", &Thrower::throwAudioEvent);
}

Routine SpawnAndThrowTileBehaviour::LogicChain() {
  DisableTriggerAndCounter();
  DoAnimation();
  for (int thrown = 0; thrown < ammountOfTilesToSpawn; ++thrown) {
    // The flight is started but not awaited, so flights can overlap and go on after this routine
    // has ended. If no tile qualifies, this throw is dropped and the loop continues.
    if (AbstractBoardPiece* target = GetTargetBoardPiece()) Start(ThrowTile(SpawnFakeTile(), target));
    // The pause also follows the last throw: 2 throws with 0.3 seconds between steps take about
    // 0.6 seconds. Without steps, all throws start together.
    if (spawnTilesInSteps) co_await Seconds(timeBetweenSteps);
  }
}

SceneObject& SpawnAndThrowTileBehaviour::SpawnFakeTile() const {
  // The template needs a SpriteRenderer with a sprite, as neither is checked here.
  return CopyTile(*fakeTileRenderer->Find<SpriteRenderer>()->sprite, *fakeTileRenderer,
                  ToBoardPosition(Object()));
}

AbstractBoardPiece* SpawnAndThrowTileBehaviour::GetTargetBoardPiece() const {
  // The list is built afresh for each throw, so it takes account of what earlier throws have
  // changed by then.
  std::vector<AbstractTile*> tiles = GetTilesOnBoard(IsPlainTarget);
  return tiles.empty() ? nullptr : GetWorld().random.PickAndRemove(tiles)->BoardPiece();
}

Routine SpawnAndThrowTileBehaviour::ThrowTile(Ref<SceneObject> fakeTile,
                                              Ref<AbstractBoardPiece> targetPiece) {
  const Transient copy(fakeTile.Get());
  // Both holds belong to the flight, not to the action, and last until the tile has been placed or
  // the throw has been given up.
  Hold noHints(LevelHolds::hints, this);
  Hold unstable(LevelHolds::unstableBoard, this);
  Match3Manager::Instance()->logic->AskForStableBoard();
  AudioEventsBroadcaster::SendAudioEvent(throwAudioEvent);
  // The throw is aimed at the cell, not at the tile in it, because that tile may be replaced
  // during the flight.
  const vec3 goal = targetPiece->Place().Position();
  co_await MoveTo(fakeTile, goal, SecondsOfFlight(goal, placingSpeed)).Ease(animCurve);
  // The player may have made another move, so wait for the target to come to rest.
  const auto isReady = [&] { return targetPiece->Tile() && IsAtRest(*targetPiece->Tile()); };
  // Waits at most 1.5 seconds, which is about 90 frames at 60 frames per second. An empty cell
  // counts as not ready.
  for (float timeout = 1.5f; targetPiece && !isReady() && timeout > 0; timeout -= Object().FrameTime())
    co_await NextFrame();
  // The loop also ends on timeout or when the piece is gone, so both are tested again. In those
  // cases the throw ends without a new tile.
  if (targetPiece && isReady()) SpawnTileOnBoard(*targetPiece);
}

void SpawnAndThrowTileBehaviour::SpawnTileOnBoard(AbstractBoardPiece& targetPiece) const {
  // Read before the new tile is made, because afterwards the piece may return the new one.
  AbstractTile* replaced = targetPiece.Tile();
  // Since the throw, a power tile or a tile that the level needs may have fallen into the cell. Replace only
  // normal tiles and tiles from earlier throws.
  const bool isSpared =
      replaced && replaced->tileType != TileKind::NORMAL && replaced->tileType != tileToSpawn->tileType;
  if (isSpared) return;
  const AbstractTile* made = targetPiece.BoardRenderer()->SpawnSpecificTileAt(
      targetPiece.BoardPosition(), tileToSpawn->tileType, tileToSpawn->tileColor);
  // The old tile goes only once the new one exists, so a failed spawn leaves the cell as it was.
  if (made && replaced) replaced->RemoveAtOnce();
}

}  // namespace qv
