/*
 * Checks that a tap on a text field turns on SDL's text input and a tap elsewhere turns it off
 * again.
 */
#include <SDL_keyboard.h>

#include "platform/panels/Panels.h"
#include "platform/touch/Touch.h"
#include "support/TestWorld.h"

using namespace qv;

using PanelsTest = TestWorld;

TEST_F(PanelsTest, EnablesTextInputOnlyInFocusedFields) {
  Panels& panels = Panels::Current();
  Owner listener;
  std::string name = "Lamp";
  panels.onDraw.Subscribe(&listener,
                          [&] { panels.Window("Names", {}, [&] { panels.Field("name", name, 9); }); });
  Step(4);
  EXPECT_FALSE(SDL_IsTextInputActive());

  // The field's position is known only after it has been drawn, hence the steps before.
  const vec2 field = panels.PixelOf("name").value();
  // The second place lies well outside the field.
  for (const vec2 place : {field, field + vec2(300, -300)}) {
    for (Touch::Action action : {Touch::Action::DOWN, Touch::Action::UP}) {
      world.Get<Touch>().Feed(action, place);
      Step(3);
    }
    EXPECT_EQ(SDL_IsTextInputActive(), place == field);
  }
}
