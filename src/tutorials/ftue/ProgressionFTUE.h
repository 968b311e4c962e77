#pragma once

#include "core/GameNames.h"
#include "tutorials/ftue/AbstractFTUE.h"

namespace qv {

class BrivoBayWindow;

// The tweaks between the levels: where the splash leads, what the hub shows, which tips are given. They go by
// how far the save has come in their chapter.
class ProgressionFTUE : public AbstractFTUE {
 public:
  static constexpr const char* LEVEL_0_CHAPTER = GameNames::DRENNOSLEVEL0_MAP;
  static constexpr const char* WELCOME_TUTORIAL = "BrivoBay_0_Tutorial_1_Welcome";
  static constexpr const char* LEVEL_0_PASSED = "Level_0_passed";  // a preference

  // The splash is to lead to this scene, of this bundle.
  inline static Event<const std::string&, const std::string&> OnSplashRedirected;

  ProgressionFTUE(Component& owner, const std::vector<FTUEProgressionTweak>& progressionTweak)
      : AbstractFTUE(owner), progressionTweak(progressionTweak) {}

  void SceneLoaded(const std::string& scene) override;
  void SceneUnloaded(const std::string&) override { sceneLoaded.clear(); }
  bool CheckTweak(const ValidationData& data) const override;
  void ExecuteTweak(const FTUEProgressionTweak& tweak) { owner.Start(Run(tweak)); }

 private:
  Routine Run(FTUEProgressionTweak tweak);

  const std::vector<FTUEProgressionTweak>& progressionTweak;
  std::string sceneLoaded;
};

}  // namespace qv
