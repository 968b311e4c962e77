#include "data/levels/GameLevels.h"

#include <nlohmann/json.hpp>

#include "data/levels/LevelDataController.h"

namespace qv {

GameLevels::GameLevels(World&) {}
GameLevels::~GameLevels() = default;

const Json& GameLevels::InPlay() {
  GameLevels& levels = World::Current().Get<GameLevels>();
  if (!levels.index) Replace(LevelDataController::GetChaptersObject());
  return *levels.index;
}

void GameLevels::Replace(Json index) {
  World::Current().Get<GameLevels>().index = std::make_unique<Json>(std::move(index));
}

}  // namespace qv
