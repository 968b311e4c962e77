#pragma once

#include "core/quality/CalmPace.h"
#include "ui/windows/QuorvaneWindowLogic.h"

namespace qv {

class Image;

// The title screen with the logo, the title music and the button to the hub. Escape asks whether to quit.
class HomeMainWindow : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  // Prefix for the names of localised logos, followed by the language.
  static constexpr const char* LOGO_NAME_PREFIX = "QVPB_Logo_";

  // Raised when the hub starts to load.
  inline static Event<> OnPlayButton;

  void PlayButton();
  void OptionsButton();
  void FacebookButton();
  void BackButton();
  // Deletes all of the player's data and quits. Only works in development builds.
  void ResetAndShutDown();

  void WhenCreated() override;
  void EachFrame() override;
  void WhenDestroyed() override;
  // Skips the base class, which would disable the buttons until the window is fully shown.
  void WindowPreShow(Window&, bool) override {}

  std::string musicAudioEvent = "MusicSplash";
  Ref<Image> spriteLogo;

 private:
  void InitLogo();
};

// Lowers the frame rate while the title screen shows nothing but looping animations.
class CalmHomePace : public CalmPace {
 public:
  static void Describe(ClassDescription& is);

 protected:
  bool IsWaiting() const override;
};

// The logic of the how-to-play popup. Its pages are part of the template.
class HowToPlayPanelWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
