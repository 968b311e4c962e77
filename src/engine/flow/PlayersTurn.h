#pragma once

#include "core/LevelHolds.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/object/World.h"

namespace qv {

// The engine of the level, if that waits for the player's move.
inline Match3Manager* AtPlayersTurn(const World& world) {
  auto* engine = world.Find<Match3Manager>();
  const bool waits = engine && engine->logic && engine->logic->IsMatch3EngineInitialized() &&
                     engine->logic->IsPlaying() && engine->logic->IsBoardStable() &&
                     !engine->IsBoardReshuffling() && !LevelHolds::tileInput.IsHeld();
  return waits ? engine : nullptr;
}

}  // namespace qv
