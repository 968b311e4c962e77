/*
 * Moves copies of tiles and replaces them with real ones. After Initialize, EachFrame carries a
 * flying copy to worldTargetPosition, and EndedTilePlacement marks it as ready.
 * DestroyCopyAndDeploy then follows at once, or from the stable board handler if the copy has to
 * wait. Oktravex copies have no flight here and only use the ready flag.
 */
#include "characters/flights/GraphicFakeTiles.h"

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/Match3BoardRenderer.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Layers.h"

namespace qv {

void SpawnerGraphicFakeTile::Describe(ClassDescription& is) { is.Named("SpawnerGraphicFakeTile"); }
void StealerGraphicFakeTile::Describe(ClassDescription& is) { is.Named("StealerGraphicFakeTile"); }
void OktravexGraphicFakeTile::Describe(ClassDescription& is) { is.Named("OktravexGraphicFakeTile"); }

void AbstractGraphicFakeTile::WhenCreated() {
  Object().layer = LayerNames::Render().Number("Foreground");
  Match3Logic::OnStableBoard.Subscribe(this, &AbstractGraphicFakeTile::HandleOnFinishStableBoardProccessing);
}

void AbstractGraphicFakeTile::SetReadyToDeploy() {
  isReadyToDeploy = true;
  // The copy is deployed by the OnStableBoard handler, so that event is requested here.
  if (waitForStableBoardToEnd) Match3Manager::Instance()->logic->AskForStableBoard();
}

void AbstractGraphicFakeTile::HandleOnFinishStableBoardProccessing() {
  // The event also reaches copies that are still on their way; the ready flag holds them back.
  if (waitForStableBoardToEnd && isReadyToDeploy && Match3Manager::Instance()->logic->IsBoardStable())
    DestroyCopyAndDeploy(myTileToSpawn.Get());
}

void AbstractGraphicFakeTile::DestroyCopyAndDeploy(const AbstractTile* tileToSpawn) {
  // A second call before the object is gone would place another tile and raise the event again.
  if (Object().IsMarkedForDestruction()) return;
  // Read before spawning, because the piece may report the new tile afterwards.
  AbstractTile* before = boardPiece ? boardPiece->Tile() : nullptr;
  AbstractTile* spawned = nullptr;
  if (tileToSpawn && boardPiece)
    spawned = boardPiece->BoardRenderer()->SpawnSpecificTileAt(boardPiece->BoardPosition(),
                                                               tileToSpawn->tileType, 0);
  // If nothing was spawned, the old tile stays active and the piece isn't left empty.
  if (before && spawned) before->Object().SetActive(false);
  OnFakeTileEnded(*this, spawned);
  Object().Destroy();
}

void FlyingGraphicFakeTile::EachFrame() {
  constexpr float NEAR = 0.001f;
  const vec3 way = worldTargetPosition - Place().Position();
  // The step is capped at the remaining way to prevent overshooting: at speed 10 and a frame of
  // 0.05 s it would be 0.5, but with 0.2 left it is 0.2.
  const float length = glm::length(way), step = std::min(length, placingSpeed * Object().FrameTime());
  if (length > 0) Place().SetPosition(Place().Position() + way * (step / length));
  if (length - step > NEAR) return;
  // Stops EachFrame, so a copy that waits for a stable board doesn't arrive again in the next
  // frame.
  SetEnabled(false);
  EndedTilePlacement();
}

void FlyingGraphicFakeTile::EndedTilePlacement() {
  SetReadyToDeploy();
  if (!waitForStableBoardToEnd) DestroyCopyAndDeploy(myTileToSpawn.Get());
}

void SpawnerGraphicFakeTile::Initialize(AbstractTile* tileToSpawn, AbstractBoardPiece* piece, float speed,
                                        bool waitForStableBoard) {
  if (!tileToSpawn) LogError("_myTileToSpawn is null");
  if (!piece) LogError("_boardPiece is null");
  myTileToSpawn = tileToSpawn;
  boardPiece = piece;
  // Without a piece, the copy's target is its own position, so it arrives in its first frame and
  // places nothing.
  worldTargetPosition = (piece ? piece->Place() : Place()).Position();
  placingSpeed = speed;
  waitForStableBoardToEnd = waitForStableBoard;
}

void StealerGraphicFakeTile::Initialize(vec3 targetPosition, float speed, bool waitForStableBoard) {
  worldTargetPosition = targetPosition;
  placingSpeed = speed;
  waitForStableBoardToEnd = waitForStableBoard;
}

}  // namespace qv
