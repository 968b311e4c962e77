/*
 * Switches renderers and particle systems on or off according to the distance to a camera.
 * Enabling the component starts a routine that applies the current state at once and then checks
 * again after each refreshTime. Disabling it stops the routine and shows everything, so nothing
 * stays hidden without a check to bring it back.
 */
#include "core/quality/DisableRenderByCameraDistance.h"

#include "platform/describe/Describe.h"

namespace qv {

void DisableRenderByCameraDistance::Describe(ClassDescription& is) {
  is.Named("DisableRenderByCameraDistance");
  is.Field("myCamera", &DisableRenderByCameraDistance::myCamera);
  is.Field("myRenderers", &DisableRenderByCameraDistance::myRenderers);
  is.Field("myParticles", &DisableRenderByCameraDistance::myParticles);
  is.Field("sqrDistance", &DisableRenderByCameraDistance::sqrDistance);
  is.Field("enableCloserThan", &DisableRenderByCameraDistance::enableCloserThan);
  is.Field("refreshTime", &DisableRenderByCameraDistance::refreshTime);
}

void DisableRenderByCameraDistance::WhenCreated() {
  if (myRenderers.empty()) HandleOnActorLoaded(Object());
}

void DisableRenderByCameraDistance::HandleOnActorLoaded(const SceneObject& actor) {
  for (Renderer* renderer : actor.FindAllInTree<Renderer>()) myRenderers.push_back(renderer);
  // An inactive component needs no routine now, because WhenEnabled starts one. Otherwise the
  // restart applies the current state to the new renderers immediately and avoids a second routine
  // running in parallel.
  if (!IsActiveAndEnabled()) return;
  StopRoutines();
  Start(CheckPeriodically());
}

void DisableRenderByCameraDistance::WhenEnabled() {
  if (!myCamera) myCamera = mapCamera;
  Start(CheckPeriodically());
}

void DisableRenderByCameraDistance::WhenDisabled() {
  StopRoutines();
  Show(true);
}

Routine DisableRenderByCameraDistance::CheckPeriodically() {
  bool wasNear = IsNear();
  Show(wasNear);
  while (true) {
    co_await Seconds(refreshTime);
    bool isNear = IsNear();
    // Touches the renderers only when the limit is crossed, not at each check.
    if (isNear != wasNear) Show(isNear);
    wasNear = isNear;
  }
}

bool DisableRenderByCameraDistance::IsNear() {
  if (myCamera) {
    // Comparing squares avoids a square root. An offset of (6, 0, 8) gives 100, which at the
    // default limit counts as neither closer nor farther, so both modes hide the object. Without a
    // camera the last distance is kept, initially 0.
    vec3 way = Place().Position() - myCamera->Place().Position();
    currentSqrDistance = glm::dot(way, way);
  }
  return enableCloserThan ? currentSqrDistance < sqrDistance : sqrDistance < currentSqrDistance;
}

void DisableRenderByCameraDistance::Show(bool on) {
  for (Ref<Renderer>& renderer : myRenderers)
    if (renderer) renderer->SetEnabled(on);
  for (Ref<ParticleSystem>& particles : myParticles) {
    if (!particles) continue;
    if (on && particles->IsPaused()) particles->Play();
    if (!on && particles->IsPlaying()) particles->Pause();
    particles->Object().SetActive(on);
  }
}

}  // namespace qv
