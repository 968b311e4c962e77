/*
 * Supplies the parts for closing the loading screen: a transition's data, the mask that wipes an
 * image, and a trigger for animations that must wait until the screen is gone. AlphaMask passes
 * its two offset fields to its material in each late frame, so an animation only has to change the
 * fields.
 */
#include "app/scenes/LoadTransition.h"

#include "app/scenes/LoadingScreen.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Texture.h"
#include "platform/interface/Graphic.h"

namespace qv {

void LoadTransition::Describe(ClassDescription& is) {
  is.Field("description", &LoadTransition::description);
  is.Field("trigger", &LoadTransition::trigger);
  is.Field("alphaMask", &LoadTransition::alphaMask);
}

void AlphaMask::Describe(ClassDescription& is) {
  is.Named("AlphaMask");
  is.Field("myRenderer", &AlphaMask::myRenderer, is.FROM_OBJECT);
  is.Field("offsetX", &AlphaMask::offsetX);
  is.Field("offsetY", &AlphaMask::offsetY);
}

void AlphaMask::WhenCreated() {
  const qv::Material* shared = myRenderer->material;
  // Copy the material, so that moving this mask does not affect other images that share the
  // original.
  alphaMaterial = std::make_shared<qv::Material>(shared ? *shared : qv::Material("Wipe"));
  myRenderer->material = MaterialLink(alphaMaterial);
  // Apply the offset now, so that the mask does not start with the one from the copied material.
  EachLateFrame();
}

void AlphaMask::SetTextureScale(qv::Material& material, const std::string& parameter, vec2 values) const {
  // The scale has a parameter of its own: "_Mask" becomes "_MaskScale".
  material.SetVector(parameter + "Scale", {values, 0, 0});
}

void AlphaMask::SetTextureOffset(qv::Material& material, const std::string& parameter, vec2 values) {
  material.SetOffset(parameter, values);
  // Store the values as well, since EachLateFrame would otherwise set the mask back to the old
  // offset.
  offsetX = values.x;
  offsetY = values.y;
}

void TriggerOnLoadedScreen::Describe(ClassDescription& is) {
  is.Named("TriggerOnLoadedScreen");
  is.Field("trigger", &TriggerOnLoadedScreen::trigger);
  is.Field("waitTimeOut", &TriggerOnLoadedScreen::waitTimeOut);
  is.Method("DoTrigger", &TriggerOnLoadedScreen::DoTrigger);
}

void TriggerOnLoadedScreen::WhenStarted() {
  // Without a loading screen there is no closing event to wait for, so a delay of waitTimeOut
  // seconds replaces it.
  if (LoadingScreen::isInstanced())
    LoadingScreen::OnEndedLoadingScreen.Subscribe(this, &TriggerOnLoadedScreen::DoTrigger);
  else
    Start(TriggerLater());
}

Routine TriggerOnLoadedScreen::TriggerLater() {
  co_await Seconds(waitTimeOut);
  DoTrigger();
}

void TriggerOnLoadedScreen::DoTrigger() {
  if (auto* animator = Object().Find<Animator>()) animator->Trigger(trigger);
}

}  // namespace qv
