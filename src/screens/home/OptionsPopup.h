#pragma once

#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

// Shows the panel with the toggles if the context is UI_Android, and the plain panel for any other context.
class OptionsWindowConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void StaticConfigure() override { DynamicConfigure({}); }
  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  Ref<SceneObject> defaultPanel;
  Ref<SceneObject> androidPanel;
};

// Toggles for the music, the sound effects, the guide's voice and the graphics quality. Stores no state of
// its own: each setting is saved immediately by the system that uses it, and the toggles are updated from
// there.
class SettingSwitches : public Component {
 public:
  static void Describe(ClassDescription& is);

  // One object for each state of each toggle.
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
  // 3 is high, 2 is medium and anything else is low. Takes effect in the next scene.
  void ToggleQuality(int qualityLevel);

  void WhenEnabled() override { UpdateUI(); }

  std::vector<Panel> panelsForPlatforms;

 private:
  void UpdateUI();
};

// The options, with buttons for the help and the about popup.
class OptionsWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void HowToPlay();
  void OpenAboutPopup();
};

}  // namespace qv
