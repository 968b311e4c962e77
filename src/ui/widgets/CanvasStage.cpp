#include "ui/widgets/CanvasStage.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/CanvasGroup.h"
#include "platform/object/World.h"
#include "platform/particles/ParticleSystem.h"
#include "ui/windows/PopupWindow.h"

namespace qv {

void CanvasStage::Describe(ClassDescription& is) { is.Named("CanvasStage"); }

SceneObject& CanvasStage::Present(const SceneObject& model) {
  SceneObject& actor = GetWorld().Instantiate(model, &Object());
  FindRenderers();
  return actor;
}

void CanvasStage::FindRenderers() {
  const auto* canvas = Object().FindInParents<Canvas>();
  if (!canvas) return;
  renderers.clear();
  for (Renderer* part : Object().FindAllInTree<Renderer>(Search::ALL)) {
    part->viewer = canvas->ViewedBy();
    part->sortingLayer = canvas->sortingLayer;
    part->order = canvas->order + 1;
    renderers.push_back(part);
  }
}

// Returns how much of the stage is visible through the popups on top of its window, from 0 to 1. Popups that
// are fading in or out only cover it partly.
float CanvasStage::VisibleFraction() const {
  const auto* logic = Object().FindInParents<WindowLogic>();
  if (!logic) return 1;
  const SceneObject& window = logic->Object();
  float fraction = 1;
  for (int i = window.SiblingIndex() + 1; window.Parent() && i < window.Parent()->ChildCount(); ++i) {
    const SceneObject& cover = *window.Parent()->ChildAt(i);
    if (!cover.IsActive() || !cover.Find<PopupWindowView>()) continue;
    const auto* group = cover.Find<CanvasGroup>();
    fraction *= group ? 1 - group->alpha : 0;
  }
  return fraction;
}

void CanvasStage::Affect(InheritedSettings& inherited) {
  // A window is created before it is added to its canvas, so WhenCreated may not have found the canvas.
  if (renderers.empty()) FindRenderers();
  const float fraction = VisibleFraction(), alpha = inherited.tint.a * fraction;
  for (const Ref<Renderer>& part : renderers) {
    if (!part) continue;
    part->visible = fraction > 0;
    if (auto* sprite = dynamic_cast<SpriteRenderer*>(part.Get())) sprite->color.a = alpha;
    if (auto* sparks = dynamic_cast<ParticleSystem*>(part.Get())) sparks->color.a = alpha;
  }
}

}  // namespace qv
