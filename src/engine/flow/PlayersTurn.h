#pragma once

#include "core/LevelHolds.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/object/World.h"

namespace qv {

// Returns the level's engine if it is waiting for the player's move, otherwise null.
inline Match3Manager* EngineAwaitingMove(const World& world) {
  auto* engine = world.Find<Match3Manager>();
  const bool waits = engine && engine->logic && engine->logic->IsMatch3EngineInitialized() &&
                     engine->logic->IsPlaying() && engine->logic->IsBoardStable() &&
                     !engine->IsBoardReshuffling() && !LevelHolds::tileInput.IsHeld();
  return waits ? engine : nullptr;
}

}  // namespace qv
