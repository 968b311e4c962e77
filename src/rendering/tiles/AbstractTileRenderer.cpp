#include "rendering/tiles/AbstractTileRenderer.h"

#include "board/AbstractTile.h"
#include "board/Match3BoardRenderer.h"
#include "effects/base/AbstractEffectsController.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

namespace {

bool MustWait() {
  const Match3BoardRenderer* board = Match3BoardRenderer::Active();
  return board && board->HasToWaitToDoAppearEffect();
}

}  // namespace

void AbstractTileRenderer::Describe(ClassDescription& is) {
  is.Field("hasAppearEffect", &AbstractTileRenderer::hasAppearEffect);
  is.Field("appearTime", &AbstractTileRenderer::appearTime);
}

void AbstractTileRenderer::WhenCreated() { ownerTile = Object().FindInParents<AbstractTile>(); }

void AbstractTileRenderer::Init(AbstractTile& tile) {
  ownerTile = tile;
  for (auto* controller : Object().FindAll<AbstractEffectsController>()) controller->InitComponent(tile);
}

void AbstractTileRenderer::WhenStarted() {
  if (hasAppearEffect && MustWait())
    Start(WaitToExecuteTheAppearEffect());
  else
    ExecuteAppearEffect();
}

Routine AbstractTileRenderer::WaitToExecuteTheAppearEffect() {
  while (MustWait()) co_await NextFrame();
  const Match3BoardRenderer* board = Match3BoardRenderer::Active();
  if (board) co_await Seconds(GetWorld().looks.Range(0.0f, board->maxTimeDelayedForTilesToAppear));
  ExecuteAppearEffect();
}

}  // namespace qv
