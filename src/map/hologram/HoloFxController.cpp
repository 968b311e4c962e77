/*
 * Blends one shader number on the materials of several renderers between a hidden and a visible
 * value, and separately feeds a set of numbers to a glitch shader. WhenCreated gathers the
 * renderers and applies the initial state; after that, the two Play methods start BlendTo, which
 * writes through Set. They pick states by position, entry 0 to hide and entry 1 to show, so the
 * vector needs both in that order.
 */
#include "map/hologram/HoloFxController.h"

#include "core/objects/Hierarchy.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Renderer.h"
#include "platform/object/World.h"

namespace qv {

void HoloFxController::FxState::Describe(ClassDescription& is) {
  is.Field("name", &FxState::name);
  is.Field("parameterName1", &FxState::parameterName1);
  is.Field("parameterValue1", &FxState::parameterValue1);
  is.Field("blendTime", &FxState::blendTime);
  is.Field("initialState", &FxState::initialState);
}

void HoloFxController::Describe(ClassDescription& is) {
  is.Named("HoloFxController");
  is.Field("myRenderers", &HoloFxController::myRenderers);
  is.Field("states", &HoloFxController::states);
  is.Field("playAppearParticle", &HoloFxController::playAppearParticle);
  is.Field("appearParticlePrefab", &HoloFxController::appearParticlePrefab);
  is.Field("particleOffset", &HoloFxController::particleOffset);
}

void HoloFxController::WhenCreated() {
  if (myRenderers.empty())
    for (Renderer* renderer : Object().FindAllInTree<Renderer>(Search::ALL)) myRenderers.push_back(renderer);
  const auto first = std::ranges::find(states, true, &FxState::initialState);
  if (first != states.end()) Set(first->parameterName1, first->parameterValue1);
}

void HoloFxController::PlayAppearEffect(std::function<void()> postAction) {
  // Two blends at once would overwrite each other's values. A blend that is stopped here doesn't
  // reach its postAction.
  StopRoutines();
  Start(BlendTo(states.at(1), std::move(postAction)));
  if (!playAppearParticle) return;
  // The blend has been started already, so a missing prefab costs only the particles, and
  // postAction is still called.
  if (!appearParticlePrefab)
    return LogError("[HoloFxController] appearParticlePrefab NO DEFINIDO en " + Object().name +
                    ". SI LEES ESTO, NO TE PREOCUPES, PERO LLAMA A FALBRIN. ÉL SABRÁ.");
  SceneObject& sparks = GetWorld().Instantiate(*appearParticlePrefab, &Object());
  sparks.Place().SetLocalPosition(particleOffset);
  SetLayerRecursively(sparks, Object().layer);
}

void HoloFxController::PlayDisappearEffect(std::function<void()> postAction) {
  StopRoutines();
  Start(BlendTo(states.at(0), std::move(postAction)));
}

void HoloFxController::Set(const std::string& parameter, float value) {
  for (const Ref<Renderer>& renderer : myRenderers)
    for (int i = 0; renderer && i < renderer->MaterialCount(); ++i)
      renderer->OwnMaterial(i).SetNumber(parameter, value);
}

// Takes its arguments by value because the routine outlives the call that starts it. With the
// default states, showing goes from -10 to -5 and is at -8.75 after 0.25 seconds. If hiding starts
// there, it goes back to -10 from -8.75, but still takes the full blendTime.
Routine HoloFxController::BlendTo(FxState state, std::function<void()> postAction) {
  const float from =
      myRenderers.empty() ? 0 : myRenderers.front()->OwnMaterial().GetNumber(state.parameterName1);
  for (float time = 0; time < state.blendTime; time += Object().FrameTime()) {
    Set(state.parameterName1, std::lerp(from, state.parameterValue1, time / state.blendTime));
    co_await NextFrame();
  }
  // The loop ends before the fraction reaches 1, so the target is set exactly here. With a
  // blendTime of 0 the loop is skipped, and this is the whole effect.
  Set(state.parameterName1, state.parameterValue1);
  if (postAction) postAction();
}

void ShaderGlicthController::Describe(ClassDescription& is) {
  using Own = ShaderGlicthController;
  is.Named("ShaderGlicthController");
  is.Field("skinnedMeshRenderer", &Own::skinnedMeshRenderer, is.FROM_TREE);
  is.Field("multiplicador", &Own::multiplicador);
  is.Field("velocity", &Own::velocity);
  is.Field("fresnel", &Own::fresnel);
  is.Field("distance", &Own::distance);
  is.Field("fadeDistance", &Own::fadeDistance);
  is.Field("fallOff", &Own::fallOff);
}

void ShaderGlicthController::EachFrame() {
  for (int i = 0; i < skinnedMeshRenderer->MaterialCount(); ++i) {
    Material& material = skinnedMeshRenderer->OwnMaterial(i);
    material.SetNumber("_Multiplicador", multiplicador);
    material.SetNumber("_Velocity", velocity);
    material.SetNumber("_Fresnel", fresnel);
    material.SetNumber("_Distance", distance);
    material.SetNumber("_FadeDistance", fadeDistance);
    material.SetNumber("_FallOff", fallOff);
    material.SetNumber("_Time", GetWorld().clock.TimeSinceSceneLoad());
  }
}

}  // namespace qv
