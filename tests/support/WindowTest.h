#pragma once

#include <string_view>

#include "core/log/Debugger.h"
#include "core/texts/Localization.h"
#include "platform/draw/Camera.h"
#include "platform/interface/Button.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/Label.h"
#include "platform/screen/Screen.h"
#include "platform/touch/Touch.h"
#include "startup/RegisterGame.h"
#include "support/TestWorld.h"
#include "ui/manager/WindowManager.h"

namespace qv {

// A scene with the game's own windows over an empty one.
//
//   Open(WindowId::DialogOkPopup, WindowViewConfiguration::With("yes", "no"));
//   EXPECT_TRUE(Shows("Yes"));
//   Press("OK");
class WindowTest : public TestWorld {
 public:
  WindowTest() {
    RegisterGame();
    Debugger::MinimumLevel = LogLevel::Error;
    if (PicturesFolder()) OpenScreen();
  }

 protected:
  void TearDown() override {
    TestWorld::TearDown();
    if (Screen::Main().IsOpen()) Screen::Main().Close();
  }

  static void OpenScreen() { ASSERT_TRUE(Screen::Main().IsOpen() || Screen::Main().Open("Windows")); }
  static const char* PicturesFolder() { return std::getenv("QUORVANE_PICTURES"); }

  // If QUORVANE_PICTURES names a folder: the screen, upright in three languages, and wide.
  void SavePictures(const std::string& name) {
    if (!PicturesFolder()) return;
    using enum ForceLanguagesEnum;
    if (!Camera::Main() || !Camera::Main()->clears) world.NewObject("Black").Add<Camera>().layers = 0;
    for (auto [language, isWide] :
         {std::pair(English, false), {Spanish, false}, {Japanese, false}, {Japanese, true}}) {
      Screen::Main().SetSize(isWide ? ivec2(960, 540) : ivec2(540, 960));
      Localization::Current().ForceLanguage(language);
      Step(2);
      Screen::Main().SavePicture(
          Format("{}/{}-{}.png", PicturesFolder(), name, isWide ? "wide" : NameOf(language)));
    }
    Screen::Main().SetSize({540, 960});
    Localization::Current().ForceLanguage(std::nullopt);
    Step(2);
  }

  // Begins with the empty window, unless the test has called Init itself.
  static WindowManager& Manager() {
    if (!WindowManager::Current()) WindowManager::Instance()->Init(WindowId::Empty);
    return *WindowManager::Instance();
  }
  static WindowId Top() { return Manager().TopWindow()->Id(); }

  // Runs frames until the manager is ready.
  bool Settle() {
    Step();
    return StepUntil([] { return !WindowManager::Current() || WindowManager::Current()->IsReady(); });
  }

  void Open(WindowId id, std::optional<WindowViewConfiguration> configuration = std::nullopt) {
    Manager().NavigateTo(id, std::move(configuration));
    Settle();
  }

  // Touches the middle of a button, for two frames.
  void Tap(const Button& button) {
    const vec3 middle = button.Place().ToWorld({button.Object().Rect()->Local().Centre(), 0});
    const vec2 pixel = button.Object().FindAbove<Canvas>()->ViewedBy().WorldToScreen(middle);
    for (Touch::Action action : {Touch::Action::DOWN, Touch::Action::UP}) {
      world.Get<Touch>().Feed(action, pixel);
      Step();
    }
  }

  // The top window's button of this name or text.
  static Button& ButtonCalled(std::string_view name) {
    const SceneObject& window = *Manager().TopWindow()->Instance();
    for (Button* button : window.FindAllInTree<Button>()) {
      const Label* label = button->Object().FindInTree<Label>();
      if (button->Object().name == name || (label && label->text == name)) return *button;
    }
    throw std::logic_error(Format("no button {} in\n{}", name, window.Describe()));
  }

  // Taps it, once it can be pressed, and lets the windows settle.
  void Press(std::string_view name) {
    const Ref<Button> button = ButtonCalled(name);
    StepUntil([&] { return !button || button->IsInteractable(); }, 3);
    if (button) Tap(*button);
    Settle();
  }

  void PressEscape() {
    world.Get<Touch>().FeedKey(Touch::ESCAPE);
    Settle();
  }

  // Whether the top window shows exactly this text.
  static ::testing::AssertionResult Shows(std::string_view text) {
    auto others = ::testing::AssertionFailure() << NameOf(Top()) << " shows";
    for (const Label* label : Manager().TopWindow()->Instance()->FindAllInTree<Label>()) {
      if (label->text == text) return ::testing::AssertionSuccess();
      others << " \"" << label->text << '"';
    }
    return others;
  }
};

}  // namespace qv
