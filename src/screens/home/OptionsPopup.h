#pragma once

#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

// Shows the panel with the switches in the context UI_Android, and else the plain one.
class OptionsWindowConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void StaticConfigure() override { DynamicConfigure({}); }
  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  Ref<SceneObject> defaultPanel;
  Ref<SceneObject> androidPanel;
};

// Music, effects, the guide's voice and the quality of the picture. It keeps nothing itself: each switch is
// stored by its owner at once, and drawn from there.
class SettingSwitches : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The objects of which each shows one state of a switch.
  struct Panel {
    static void Describe(ClassDescription& is);

    std::string panelPlatform;
    Ref<SceneObject> fxOff, fxOn;
    Ref<SceneObject> musicOff, musicOn;
    Ref<SceneObject> voOff, voOn;
    Ref<SceneObject> qualityLow, qualityMedium, qualityHigh;
  };
  static std::string GetPlatform() { return "android"; }

  void ToggleMusic();
  void ToggleFX();
  void ToogleVO();
  // 3 is high, 2 medium, anything else low. It shows from the next scene on.
  void ToggleQuality(int qualityLevel);

  void WhenEnabled() override { UpdateUI(); }

  std::vector<Panel> panelsForPlatforms;

 private:
  void UpdateUI();
};

// The options: the switches, and the ways to the help and to who made the game.
class OptionsWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void HowToPlay();
  void OpenAboutPopup();
};

}  // namespace qv
