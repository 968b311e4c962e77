#pragma once

#include <optional>

#include "tutorials/ftue/GameFTUE.h"
#include "tutorials/ftue/ProgressionFTUE.h"

namespace qv {

// Makes the game easier for new players, as configured in "ftueData". Whenever a scene is loaded, runs the
// tweaks that apply there, and stops them when a scene is unloaded. This is a component of the game's root
// object.
class FTUEController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Requires a loaded save. Also runs the tweaks for the scene that is already loaded.
  void InitComponent();
  void WhenDestroyed() override;

  std::optional<GameFTUE> gameFTUE;
  std::optional<ProgressionFTUE> progressionFTUE;

 private:
  void HandleOnSceneLoaded(const std::string& scene);
  void HandleOnSceneUnloaded(const std::string& scene);
};

// Two ways to identify a step of the first-time user experience (FTUE). Analytics uses them to count how many
// players get that far.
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
