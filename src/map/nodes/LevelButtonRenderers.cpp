/*
 * Controls the pins of the map's nodes: their animation triggers, number, tap area and alignment
 * with the view. WhenCreated collects the renderers below the pin, and SetVisible later switches
 * them as a group. Whether a pin can be tapped depends on two separate flags, which SetTappable
 * combines into the state of the collider.
 */
#include "map/nodes/LevelButtonRenderers.h"

#include "map/hologram/RenderQueue.h"
#include "map/nodes/NumberRenderers.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Renderer.h"
#include "platform/touch/Box.h"

namespace qv {

void AbstractLevelButtonRenderer::Describe(ClassDescription& is) {
  is.Field("animator", &AbstractLevelButtonRenderer::animator, is.FROM_TREE);
  is.Field("levelIndexRenderer", &AbstractLevelButtonRenderer::levelIndexRenderer, is.FROM_TREE);
  is.Field("buttonCollider", &AbstractLevelButtonRenderer::buttonCollider, is.FROM_TREE);
  is.Field("tier1", &AbstractLevelButtonRenderer::tier1);
  is.Field("tier2", &AbstractLevelButtonRenderer::tier2);
  is.Field("tier3", &AbstractLevelButtonRenderer::tier3);
}

void AbstractLevelButtonRenderer::WhenCreated() {
  constexpr int IN_FRONT_OF_SCENERY = 3002;
  for (Renderer* part : Object().FindAllInTree<Renderer>(Search::ALL)) {
    // Adds the same offset to each part, which keeps their order within the pin.
    part->order += OrderOfRenderQueue(IN_FRONT_OF_SCENERY);
    parts.push_back(part);
  }
}

void AbstractLevelButtonRenderer::InitComponent() {
  // The parent is the node, named after its number in the chapter. If nodeNumberToStart is 20,
  // node "3" shows 23, so the drawer must have set that field before.
  const int number =
      NumberInName(*Object().Parent()) + Object().FindInParents<PathDrawer>()->nodeNumberToStart;
  levelIndexRenderer->SetValue(ToText(number));
}

// Aligns the pin with the view instead of turning it towards the camera. Flat pins would otherwise look
// tilted at the edges of a wide window.
void AbstractLevelButtonRenderer::EachLateFrame() {
  const MapController* map = MapController::Current();
  if (!map) return;
  const quat view = map->cameraMap->Place().Rotation();
  // Writes the rotation only when it differs, so a still camera costs just a comparison.
  if (Place().Rotation() != view) Place().SetRotation(view);
}

// Shared path of the states in which the pin shows its number and takes taps. Lock is the reverse.
void AbstractLevelButtonRenderer::Open(const char* trigger) {
  levelIndexRenderer->Activate();
  SetTappable(true);
  animator->Trigger(trigger);
}

void AbstractLevelButtonRenderer::Lock() {
  levelIndexRenderer->Deactivate();
  SetTappable(false);
  animator->Trigger("Lock");
}

void AbstractLevelButtonRenderer::Desactivate() { animator->Trigger("Desactivate"); }
void AbstractLevelButtonRenderer::SetTier(int tierNumber) {
  animator->Trigger(Format("Tier{0}", tierNumber));
}
void AbstractLevelButtonRenderer::SetAnimateTier(int tierNumber) {
  animator->Trigger(Format("AnimateTier{0}", tierNumber));
}

void AbstractLevelButtonRenderer::SetTappable(bool tappable) {
  // Remembers the request even while the pin is hidden. A pin unlocked out of sight keeps its
  // collider off until SetVisible(true) applies the stored flag.
  isTappable = tappable;
  buttonCollider->SetEnabled(isTappable && isVisible);
}

void AbstractLevelButtonRenderer::SetVisible(bool visible) {
  // Stores the new value and stops if it equals the old one.
  if (std::exchange(isVisible, visible) == visible) return;
  SetEnabled(visible);
  animator->SetEnabled(visible);
  // Leaves the flag as it is, but recomputes the collider for the new visibility.
  SetTappable(isTappable);
  for (const Ref<Renderer>& part : parts)
    if (part) part->SetEnabled(visible);
  // The pin missed camera turns while disabled, so it is aligned at once. The qualified call
  // bypasses the shadow test of PinLevelButtonRenderer.
  if (visible) AbstractLevelButtonRenderer::EachLateFrame();
}

void PinLevelButtonRenderer::Describe(ClassDescription& is) {
  is.Extends<AbstractLevelButtonRenderer>();
  is.Named("PinLevelButtonRenderer");
  is.Field("shadow", &PinLevelButtonRenderer::shadow);
}

void PinLevelButtonRenderer::EachLateFrame() {
  // A pin without a shadow is turned in each frame.
  if (!shadow || shadow->IsSeen()) AbstractLevelButtonRenderer::EachLateFrame();
}

void PinGateButtonRenderer::Describe(ClassDescription& is) {
  is.Extends<AbstractLevelButtonRenderer>();
  is.Named("PinGateButtonRenderer");
  is.Field("barNumLock", &PinGateButtonRenderer::barNumLock);
  is.Field("textKeysRenderer", &PinGateButtonRenderer::textKeysRenderer);
}

void PinGateButtonRenderer::SetAsPurchasable() { animator->Trigger("Purchasable"); }

}  // namespace qv
