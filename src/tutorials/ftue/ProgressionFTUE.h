#pragma once

#include "core/GameNames.h"
#include "tutorials/ftue/AbstractFTUE.h"

namespace qv {

class BrivoBayWindow;

// Tweaks outside levels: the scene after the splash screen, the interface of the hub, and the available tips.
// They depend on the player's progress in a chapter.
class ProgressionFTUE : public AbstractFTUE {
 public:
  static constexpr const char* LEVEL_0_CHAPTER = GameNames::DRENNOSLEVEL0_MAP;
  static constexpr const char* WELCOME_TUTORIAL = "BrivoBay_0_Tutorial_1_Welcome";
  static constexpr const char* LEVEL_0_PASSED = "Level_0_passed";  // key in the preferences

  // Raised with the scene that the splash screen should load next, and its bundle.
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
