/*
 * Steals one tile per action. LogicChain picks the tile, marks its cell, launches a copy of its
 * look towards the bird and removes the real tile at once, so the board goes on while only the
 * copy flies. The action lasts until that copy is gone. WaitAndEnableGravity runs beside it on its
 * own timer, and ExitActionState stops that timer if the action ends first.
 */
#include "characters/creatures/StealerBehaviour.h"

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/creatures/CreatureTools.h"
#include "characters/flights/GraphicFakeTiles.h"
#include "characters/flights/Transient.h"
#include "characters/flights/TravelNodes.h"
#include "core/LevelHolds.h"
#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"

namespace qv {

void StealerBehaviour::Describe(ClassDescription& is) {
  is.Extends<CreatureBehaviour>();
  is.Named("StealerBehaviour");
  is.Field("targetTileParticlePrefab", &StealerBehaviour::targetTileParticlePrefab);
  is.Field("stealSpeed", &StealerBehaviour::stealSpeed);
  is.Field("waitUntilGravityEnabled", &StealerBehaviour::waitUntilGravityEnabled);
}

Routine StealerBehaviour::LogicChain() {
  SelectCandidateTile();
  const Ref<Match3BoardPiece> piece = PieceOf(currentTile.Get());
  if (!piece) co_return;
  // Started before RemoveAtOnce empties the cell, or the tiles above could fall in first. The
  // handle is kept for ExitActionState.
  waitForGravity = Start(WaitAndEnableGravity(piece));
  const Transient marker(ShowOnBoard(targetTileParticlePrefab, piece->Place().Position()));
  characterBehaviour->DoSound();
  if (characterBehaviour->myAnimator) characterBehaviour->myAnimator->Trigger("DoAction");

  // The copy has to be made while the tile still exists, because it takes its look, layer and
  // position from it.
  StealerGraphicFakeTile* copy = PrepareCopy(*currentTile);
  // Without a copy the object is null, so the loop below ends at once and so does the action.
  const Transient loot(copy ? &copy->Object() : nullptr);
  currentTile->RemoveAtOnce();
  while (loot.object) co_await NextFrame();
}

StealerGraphicFakeTile* StealerBehaviour::PrepareCopy(const AbstractTile& tile) const {
  SceneObject* look = CopyLookOf(tile);
  if (!look) return nullptr;
  auto& copy = look->Add<StealerGraphicFakeTile>();
  look->layer = tile.Object().layer;
  const vec3 start = copy.Place().Position();
  // The tile flies to a point above the bird's feet.
  const vec3 goal(vec2(SceneryToBoard(characterBehaviour->Place().ToWorld({0, 1, 0}))), 0);
  // Initialize gets a speed, worked out from distance and duration: 6 units in 2 seconds give 3
  // units per second.
  copy.Initialize(goal, glm::distance(start, goal) / SecondsOfFlight(start, stealSpeed), false);
  return &copy;
}

// Keeps tiles from falling into the stolen tile's cell for a short time, during which the board doesn't count
// as stable.
Routine StealerBehaviour::WaitAndEnableGravity(Ref<Match3BoardPiece> piece) {
  // Both holds last as long as this routine, so cell and board are released together.
  Hold closed(piece->fallLocks, this);
  Hold unstable(LevelHolds::unstableBoard, this);
  Match3Manager::Instance()->logic->AskForStableBoard();
  co_await Seconds(waitUntilGravityEnabled);
}

void StealerBehaviour::ExitActionState(FSM::FSMState* nextState) {
  waitForGravity.Stop();
  CreatureBehaviour::ExitActionState(nextState);
}

}  // namespace qv
