#pragma once

#include "tutorials/ftue/AbstractFTUE.h"

namespace qv {

// Tweaks for the first levels. Their changes end with the level.
class GameFTUE : public AbstractFTUE {
 public:
  GameFTUE(Component& owner, const std::vector<FTUEGameTweak>& gameTweaks)
      : AbstractFTUE(owner), gameTweaks(gameTweaks) {}

  void SceneLoaded(const std::string& scene) override;
  void SceneUnloaded(const std::string&) override { levelLoaded.End(); }
  void Destroy() override { levelLoaded.End(); }
  bool CheckTweak(const ValidationData& data) const override;
  void ExecuteTweak(const FTUEGameTweak& tweak);

 private:
  const std::vector<FTUEGameTweak>& gameTweaks;
  Subscription levelLoaded;
};

}  // namespace qv
