#pragma once

#include <string_view>

#include "core/log/Debugger.h"
#include "platform/draw/Camera.h"
#include "platform/interface/Button.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/Label.h"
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
  }

 protected:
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

  // Taps the top window's button of this name or text, and lets the windows settle.
  void Press(std::string_view name) {
    for (Button* button : Manager().TopWindow()->Instance()->FindAllInTree<Button>()) {
      const Label* label = button->Object().FindInTree<Label>();
      if (button->Object().name != name && !(label && label->text == name)) continue;
      Tap(*button);
      Settle();
      return;
    }
    ADD_FAILURE() << "no button " << name << " in\n" << Manager().TopWindow()->Instance()->Describe();
  }

  void PressEscape() {
    world.Get<Touch>().FeedKey(Touch::ESCAPE);
    Settle();
  }

  // Whether the top window shows exactly this text.
  static bool Shows(std::string_view text) {
    return std::ranges::count(Manager().TopWindow()->Instance()->FindAllInTree<Label>(), text, &Label::text) >
           0;
  }
};

}  // namespace qv
