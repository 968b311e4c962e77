/*
 * Cross-fades a backdrop between two texture slots of one material by sliding a blend factor
 * between -1 (main slot) and 0 (second slot). SetState puts the new texture into the slot that is
 * hidden and sets the direction, EachFrame moves the factor until it reaches that end, and
 * AutoBlend waits out the fade and a pause before it asks for the next state. They share
 * currentBlend, blending and blendToSecond, so the material must be set up before the first frame
 * that fades.
 */
#include "scene/backdrops/BackgroundBlending.h"

#include "core/log/Debug.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Renderer.h"
#include "platform/draw/Texture.h"

namespace qv {

void BackgroundBlending::BlendingTextureState::Describe(ClassDescription& is) {
  is.Field("name", &BlendingTextureState::name);
  is.Field("texture", &BlendingTextureState::texture);
}

void BackgroundBlending::Describe(ClassDescription& is) {
  using Self = BackgroundBlending;
  is.Named("BackgroundBlending");
  is.Field("backgroundRenderer", &Self::backgroundRenderer, is.FROM_OBJECT);
  is.Field("blendFactor", &Self::blendFactor);
  is.Field("mainTexture", &Self::mainTexture);
  is.Field("secondTexture", &Self::secondTexture);
  is.Field("speed", &Self::speed);
  is.Field("autoBlend", &Self::autoBlend);
  is.Field("timeBetweenBlends", &Self::timeBetweenBlends);
  is.Field("states", &Self::states);
  is.Method("SetState", &Self::SetState);
  is.Method("ChangeToNextState", &Self::ChangeToNextState);
}

void BackgroundBlending::WhenStarted() {
  // InitMaterial reads states.at(0), which throws on an empty list, so neither it nor the loop may
  // start without a texture.
  if (states.empty()) {
    LogError("{} has no textures to blend", OwnerName());
    return SetEnabled(false);
  }
  InitMaterial();
  Start(AutoBlend());
}

void BackgroundBlending::InitMaterial() {
  Material& material = backgroundRenderer->OwnMaterial();
  material.SetNumber(blendFactor, currentBlend);
  material.SetTexture(mainTexture, states.at(0).texture);
  material.SetTexture(secondTexture, states.at(0).texture);
  // Both slots now hold the first texture, so this first fade, from -1 to 0, can't be seen. It
  // leaves the factor at 0, and the next texture goes into the main slot.
  SetState(0);
}

void BackgroundBlending::SetState(int index) {
  const BlendingTextureState& state = states.at(static_cast<std::size_t>(index));
  currentStateIndex = index;
  if (currentBlend > -1 && currentBlend < 0)
    LogError("You should not change State until fully blended to prevent graphic glitches");
  // Replace the texture that is currently invisible.
  blendToSecond = currentBlend <= -0.5f;
  backgroundRenderer->OwnMaterial().SetTexture(blendToSecond ? secondTexture : mainTexture, state.texture);
  blending = true;
  Debug::Log("Start blending to " + state.name);
}

void BackgroundBlending::ChangeToNextState() {
  SetState(currentStateIndex + 1 < std::ssize(states) ? currentStateIndex + 1 : 0);
}

void BackgroundBlending::EachFrame() {
  if (!blending) return;
  const float goal = blendToSecond ? 0.0f : -1.0f;
  currentBlend =
      std::clamp(currentBlend + Object().FrameTime() * (blendToSecond ? speed : -speed), -1.0f, 0.0f);
  // The clamp returns exactly -1 or 0 at the end of a fade, which makes this float comparison
  // reliable. The speed must be positive, or the goal is never reached. With speed 2, a fade takes
  // half a second.
  blending = currentBlend != goal;
  backgroundRenderer->OwnMaterial().SetNumber(blendFactor, currentBlend);
}

Routine BackgroundBlending::AutoBlend() {
  co_await NextFrame();
  // Once autoBlend is found to be false, the routine ends. Setting it to true again later doesn't
  // restart the loop.
  while (autoBlend) {
    while (blending) co_await NextFrame();
    co_await Seconds(timeBetweenBlends);
    // SetState may have been called during the pause. Its fade then goes first, and the loop waits
    // for it again.
    if (!blending) ChangeToNextState();
  }
}

}  // namespace qv
