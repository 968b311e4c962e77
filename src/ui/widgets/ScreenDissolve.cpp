#include "ui/widgets/ScreenDissolve.h"

#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Drawing.h"
#include "platform/draw/Picture.h"
#include "platform/interface/Image.h"
#include "platform/object/World.h"
#include "platform/screen/Screen.h"

namespace qv {

void ScreenDissolve::Describe(ClassDescription& is) {
  is.Named("ScreenDissolve");
  is.Field("seconds", &ScreenDissolve::seconds);
}

void ScreenDissolve::Over(std::function<void()> change) {
  if (!Screen::Main().IsOpen() || !GetWorld().Get<Drawing>().paints) return change();
  Start(Dissolve(std::move(change)));
}

Routine ScreenDissolve::Dissolve(std::function<void()> change) {
  co_await EndOfFrame();
  auto look = Texture::Make(Screen::Main().Read());
  change();
  const Ref<Image> image = Object().Find<Image>();
  image->texture = look.get();
  lastLook = std::move(look);
  image->color.a = 1;
  image->SetEnabled(true);
  co_await FadeTo(image, 0, seconds);
  image->SetEnabled(false);
}

}  // namespace qv
