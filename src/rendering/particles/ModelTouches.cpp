/*
 * Holds independent components that share no state. One answers taps on its tile with an
 * animation, one copies an animated number into a material every frame, and one applies its
 * sorting settings once, on creation. The last only registers its name.
 */
#include "rendering/particles/ModelTouches.h"

#include "board/AbstractTile.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/draw/MeshRenderer.h"
#include "ui/input/TobrinInputManager.h"

namespace qv {

void LaunchAnimOnTileTap::Describe(ClassDescription& is) {
  is.Named("LaunchAnimOnTileTap");
  is.Field("tappedTriggerName", &LaunchAnimOnTileTap::tappedTriggerName);
}

void LaunchAnimOnTileTap::WhenCreated() {
  if (TobrinInputManager::IsInstanceValid())
    TobrinInputManager::Instance()->Tap.Subscribe(this, &LaunchAnimOnTileTap::HandleOnTap);
}

// Every instance hears every tap, so this filters out those that didn't start on the tile above
// this object.
void LaunchAnimOnTileTap::HandleOnTap(const FingerRecord& finger) {
  const auto* ownerTile = Object().FindInParents<AbstractTile>();
  if (!finger || !ownerTile || finger->startObject != &ownerTile->Object()) return;
  auto* animator = Object().FindInTree<Animator>(Search::ALL);
  // The running routine is what blocks further taps, so the trigger isn't fired if no routine can
  // be started.
  if (!animator || animation.IsRunning() || !MayRunRoutines()) return;
  animator->Trigger(tappedTriggerName);
  animation = Start(WaitForAnimation(animator));
}

Routine LaunchAnimOnTileTap::WaitForAnimation(Ref<Animator> animator) {
  // The animator is updated late in the frame. Wait until then, so that it has entered the new state.
  co_await EndOfFrame();
  // The animator may have been destroyed during the wait.
  if (!animator) co_return;
  // Remembers the state that the trigger led to. The routine ends, and taps count again, as soon
  // as the animator enters a state with another name.
  const std::string state = animator->State();
  while (animator && animator->State() == state) co_await NextFrame();
}

void EngineController::Describe(ClassDescription& is) {
  is.Named("EngineController");
  is.Field("meshRenderer", &EngineController::meshRenderer, ClassDescription::FROM_OBJECT);
  is.Field("materialIndex", &EngineController::materialIndex);
  is.Field("intensity", &EngineController::intensity);
}

// Returns null for an index outside the mesh's materials. With the default index of 1, a mesh with
// a single material has no flame, and the component does nothing.
Material* EngineController::Flame() const {
  const bool exists = meshRenderer && materialIndex >= 0 && materialIndex < meshRenderer->MaterialCount();
  return exists ? &meshRenderer->OwnMaterial(materialIndex) : nullptr;
}

void EngineController::WhenStarted() {
  // Read once, before EachFrame starts to overwrite the colour.
  if (const Material* flame = Flame()) startColor = flame->GetColor("_Color");
}

void EngineController::EachFrame() {
  Material* flame = Flame();
  if (!flame) return;
  flame->SetNumber("_Intensity", intensity);
  // Only the opacity is clamped: an intensity of 2.5 sets _Intensity to 2.5 and alpha to 1. The
  // alpha of the start colour is not used.
  flame->SetColor("_Color", Color(vec3(startColor), std::clamp(intensity, 0.0f, 1.0f)));
}

void SkinnedMeshRendererSortingOrderAndLayerOverrider::Describe(ClassDescription& is) {
  is.Named("SkinnedMeshRendererSortingOrderAndLayerOverrider");
  is.Field("sortingLayer", &SkinnedMeshRendererSortingOrderAndLayerOverrider::sortingLayer);
  is.Field("sortingOrder", &SkinnedMeshRendererSortingOrderAndLayerOverrider::sortingOrder);
}

void SkinnedMeshRendererSortingOrderAndLayerOverrider::WhenCreated() {
  auto* mesh = Object().Find<SkinnedMeshRenderer>();
  if (!mesh) return;
  // Applied only here, so later changes to the two fields have no effect on the mesh.
  mesh->SetSortingLayer(sortingLayer);
  mesh->order = sortingOrder;
}

void KeepGlobalRotationToZero::Describe(ClassDescription& is) { is.Named("KeepGlobalRotationToZero"); }

}  // namespace qv
