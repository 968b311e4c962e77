/*
 * Makes the alpha of a material colour swing up and down for as long as the renderer exists.
 * FullPower and RegularPower both go through Glow, which replaces the running Swell routine with
 * one that has other limits and another speed. Swell reads the alpha back from the material when
 * it starts, so a change of power goes on from where the last routine stopped.
 */
#include "scene/celebrations/GlowLooper.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Renderer.h"

namespace qv {

void GlowLooper::Describe(ClassDescription& is) {
  is.Named("GlowLooper");
  is.Field("_renderer", &GlowLooper::_renderer, is.FROM_OBJECT);
  is.Field("colorProperty", &GlowLooper::colorProperty);
  is.Field("AutoInitComponent", &GlowLooper::AutoInitComponent);
  is.Field("startAtFullPower", &GlowLooper::startAtFullPower);
  is.Field("minRegularValue", &GlowLooper::minRegularValue);
  is.Field("maxRegularValue", &GlowLooper::maxRegularValue);
  is.Field("speedRegularValue", &GlowLooper::speedRegularValue);
  is.Field("minFullValue", &GlowLooper::minFullValue);
  is.Field("maxFullValue", &GlowLooper::maxFullValue);
  is.Field("speedFullValue", &GlowLooper::speedFullValue);
  is.Method("FullPower", &GlowLooper::FullPower);
  is.Method("RegularPower", &GlowLooper::RegularPower);
}

void GlowLooper::WhenEnabled() {
  if (AutoInitComponent) InitComponent();
}

void GlowLooper::InitComponent() { startAtFullPower ? FullPower() : RegularPower(); }

void GlowLooper::Glow(float least, float most, float speed) {
  colorUpdate.Stop();
  if (_renderer) colorUpdate = Start(Swell(least, most, speed));
}

Routine GlowLooper::Swell(float least, float most, float speed) {
  Color color = _renderer->OwnMaterial().GetColor(colorProperty);
  // An alpha above the new range sinks first: coming from 0.8 to the regular range, it falls until
  // it reaches 0.1.
  bool isRising = color.a < most;
  while (_renderer) {
    color.a = std::clamp(color.a + Object().FrameTime() * (isRising ? speed : -speed), 0.0f, 1.0f);
    _renderer->OwnMaterial().SetColor(colorProperty, color);
    if (color.a >= most) isRising = false;
    if (color.a <= least) isRising = true;
    co_await NextFrame();
  }
}

}  // namespace qv
