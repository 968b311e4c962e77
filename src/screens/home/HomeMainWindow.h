#pragma once

#include "core/quality/CalmPace.h"
#include "ui/windows/QuorvaneWindowLogic.h"

namespace qv {

class Image;

// The title screen: the logo, the title music, and the way to the hub. Escape asks whether to quit.
class HomeMainWindow : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  // Followed by a language's name: the logo for that language, if it has one of its own.
  static constexpr const char* LOGO_NAME_PREFIX = "QVPB_Logo_";

  // The hub is on its way.
  inline static Event<> OnPlayButton;

  void PlayButton();
  void OptionsButton();
  void FacebookButton();
  void BackButton();
  // Forgets all about the player and quits. Only in a build for developers.
  void ResetAndShutDown();

  void WhenCreated() override;
  void EachFrame() override;
  void WhenDestroyed() override;
  // It comes quietly, and its buttons work at once.
  void WindowPreShow(Window&, bool) override {}

  std::string musicAudioEvent = "MusicSplash";
  Ref<Image> spriteLogo;

 private:
  void InitLogo();
};

// A title screen on which nothing happens but what repeats without end.
class CalmHomePace : public CalmPace {
 public:
  static void Describe(ClassDescription& is);

 protected:
  bool IsWaiting() const override;
};

// Its pages are its template.
class HowToPlayPanelWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
