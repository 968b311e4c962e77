#pragma once

#include <memory>

#include "platform/describe/Json.h"
#include "platform/object/World.h"

namespace qv {

// The levels index of the running game, for LevelDataController to read: the one that comes with the game,
// until a newer one takes its place. Ask whenever it is needed, and keep nothing of it.
class GameLevels : public WorldPart {
 public:
  explicit GameLevels(World&);
  ~GameLevels() override;

  static const Json& InPlay();
  static void Replace(Json index);

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}

 private:
  std::unique_ptr<Json> index;
};

}  // namespace qv
