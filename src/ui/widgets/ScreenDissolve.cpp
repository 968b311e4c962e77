/*
 * Covers a change of the screen with a picture of the old one, which Dissolve captures, shows and
 * fades out, and which Forget removes at the end or on a resize.
 */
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

void ScreenDissolve::WhenCreated() {
  // Remove the picture, because it would be stretched to the new size.
  Screen::Main().onResized.Subscribe(this, [this](ivec2) { Forget(); });
}

void ScreenDissolve::RunWithCrossFade(std::function<void()> change) {
  if (!Screen::Main().IsOpen() || !GetWorld().Get<Drawing>().paints) return change();
  Start(Dissolve(std::move(change)));
}

Routine ScreenDissolve::Dissolve(std::function<void()> change) {
  // Waits for the end of at least one frame, and for more until one is painted.
  do co_await EndOfFrame();
  while (!GetWorld().Get<Drawing>().IsPainting());
  previousScreen = Texture::Make(Screen::Main().Read());
  Image& image = *Object().Find<Image>();
  image.texture = previousScreen.get();
  // The previous fade left the alpha at 0.
  image.color.a = 1;
  image.SetEnabled(true);
  change();
  co_await FadeTo(image, 0, seconds);
  Forget();
}

void ScreenDissolve::Forget() {
  Image& image = *Object().Find<Image>();
  image.SetEnabled(false);
  // The image only points to the texture, so it must let go before the texture is destroyed.
  image.texture = nullptr;
  previousScreen.reset();
}

}  // namespace qv
