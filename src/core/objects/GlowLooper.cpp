/*
 * Pulses the alpha value of a material's colour between two limits, in a coroutine that advances
 * once per frame. FullPower and RegularPower run the same loop with different limits and speeds,
 * and stop the previous one first because two loops would overwrite each other's colour.
 */
#include "core/objects/GlowLooper.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Renderer.h"

namespace qv {

void GlowLooper::Describe(ClassDescription& is) {
  is.Named("GlowLooper");
  is.Field("_renderer", &GlowLooper::_renderer, is.FROM_TREE);
  is.Field("colorProperty", &GlowLooper::colorProperty);
  is.Field("AutoInitComponent", &GlowLooper::AutoInitComponent);
  is.Field("startAtFullPower", &GlowLooper::startAtFullPower);
  is.Field("minRegularValue", &GlowLooper::minRegularValue);
  is.Field("maxRegularValue", &GlowLooper::maxRegularValue);
  is.Field("speedRegularValue", &GlowLooper::speedRegularValue);
  is.Field("minFullValue", &GlowLooper::minFullValue);
  is.Field("maxFullValue", &GlowLooper::maxFullValue);
  is.Field("speedFullValue", &GlowLooper::speedFullValue);
  is.Method("InitComponent", &GlowLooper::InitComponent);
  is.Method("FullPower", &GlowLooper::FullPower);
  is.Method("RegularPower", &GlowLooper::RegularPower);
}

void GlowLooper::WhenEnabled() {
  if (AutoInitComponent) InitComponent();
}

void GlowLooper::FullPower() {
  StopRoutines();
  Start(Loop(minFullValue, maxFullValue, speedFullValue));
}

void GlowLooper::RegularPower() {
  StopRoutines();
  Start(Loop(minRegularValue, maxRegularValue, speedRegularValue));
}

Routine GlowLooper::Loop(float least, float most, float speed) {
  // Read only once; later steps write this copy back, so changes made to the colour elsewhere are
  // overwritten.
  Color color = _renderer->OwnMaterial().GetColor(colorProperty);
  for (float way = 1; _renderer;) {
    // The direction turns only once a limit is reached or passed, so alpha can overshoot by one
    // step: with a limit of 0.5, a speed of 0.5 and a frame of 0.1 seconds, 0.48 becomes 0.53
    // before it falls again.
    if (color.a >= most) way = -1;
    if (color.a <= least) way = 1;
    color.a = std::clamp(color.a + way * speed * Object().FrameTime(), 0.0f, 1.0f);
    _renderer->OwnMaterial().SetColor(colorProperty, color);
    co_await NextFrame();
  }
}

}  // namespace qv
