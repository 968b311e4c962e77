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

// Test fixture for the game's own windows. They open above an empty window.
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

  // Saves screenshots if QUORVANE_PICTURES names a folder: in portrait format in three languages, and in
  // landscape format.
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

  // Opens the empty window first, unless the test has already called Init.
  static WindowManager& Manager() {
    if (!WindowManager::Current()) WindowManager::Instance()->Init(WindowId::Empty);
    return *WindowManager::Instance();
  }
  static WindowId Top() { return Manager().TopWindow()->Id(); }

  // Runs frames until the window manager is ready.
  bool Settle() {
    Step();
    return StepUntil([] { return !WindowManager::Current() || WindowManager::Current()->IsReady(); });
  }

  void Open(WindowId id, std::optional<WindowViewConfiguration> configuration = std::nullopt) {
    Manager().NavigateTo(id, std::move(configuration));
    Settle();
  }

  // Taps the centre of a button, which takes two frames.
  void Tap(const Button& button) {
    const vec3 middle = button.Place().ToWorld({button.Object().Rect()->Local().Centre(), 0});
    const vec2 pixel = button.Object().FindInParents<Canvas>()->ViewedBy().WorldToScreen(middle);
    for (Touch::Action action : {Touch::Action::DOWN, Touch::Action::UP}) {
      world.Get<Touch>().Feed(action, pixel);
      Step();
    }
  }

  // Returns the top window's button with this name or text. Throws if there is none.
  static Button& ButtonCalled(std::string_view name) {
    const SceneObject& window = *Manager().TopWindow()->Instance();
    for (Button* button : window.FindAllInTree<Button>()) {
      const Label* label = button->Object().FindInTree<Label>();
      if (button->Object().name == name || (label && label->text == name)) return *button;
    }
    throw std::logic_error(Format("no button {} in\n{}", name, window.Describe()));
  }

  // Waits until the button can be pressed, taps it, and waits for the windows to settle.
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

  // Checks whether any label in the top window has exactly this text.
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
