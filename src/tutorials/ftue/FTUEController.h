#pragma once

#include <optional>

#include "tutorials/ftue/GameFTUE.h"
#include "tutorials/ftue/ProgressionFTUE.h"

namespace qv {

// Eases the game for those who are new to it, as "ftueData" of the configuration says: whenever a scene is
// loaded it runs the tweaks that hold there. None outlives a scene. It stands on the root.
class FTUEController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The save must be loaded. The present scene counts as if it had just been.
  void InitComponent();
  void WhenDestroyed() override;

  std::optional<GameFTUE> gameFTUE;
  std::optional<ProgressionFTUE> progressionFTUE;

 private:
  void HandleOnSceneLoaded(const std::string& scene);
  void HandleOnSceneUnloaded(const std::string& scene);
};

// Two ways to name a step on a new player's road, for those who count how many come so far.
struct FTUEStepIdByLevelNumber {
  static void Describe(ClassDescription& is);
  int levelNumber = 0;
  int times = 1;
};

struct FTUEStepIdByTileType {
  static void Describe(ClassDescription& is);
  int tileType = 0;
};

}  // namespace qv
