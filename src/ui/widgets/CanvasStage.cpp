#include "ui/widgets/CanvasStage.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/interface/Canvas.h"
#include "platform/object/World.h"
#include "platform/particles/ParticleSystem.h"
#include "ui/windows/Window.h"

namespace qv {

void CanvasStage::Describe(ClassDescription& is) { is.Named("CanvasStage"); }

SceneObject& CanvasStage::Present(const SceneObject& model) {
  SceneObject& actor = GetWorld().Instantiate(model, &Object());
  GatherCast();
  return actor;
}

void CanvasStage::GatherCast() {
  const auto* canvas = Object().FindAbove<Canvas>();
  if (!canvas) return;
  cast.clear();
  for (Renderer* part : Object().FindAllInTree<Renderer>(Search::ALL)) {
    part->viewer = canvas->ViewedBy();
    part->sortingLayer = canvas->sortingLayer;
    part->order = canvas->order + 1;
    cast.push_back(part);
  }
}

bool CanvasStage::IsCovered() const {
  const auto* logic = Object().FindAbove<WindowLogic>();
  return logic && logic->GetWindow() && logic->GetWindow()->Visibility() == WindowVisibility::Background;
}

void CanvasStage::Affect(Surroundings& surroundings) {
  // A window is made before it is put on its canvas.
  if (cast.empty()) GatherCast();
  const bool isCovered = IsCovered();
  for (const Ref<Renderer>& part : cast) {
    if (!part) continue;
    part->visible = !isCovered;
    if (auto* sprite = dynamic_cast<SpriteRenderer*>(part.Get())) sprite->color.a = surroundings.tint.a;
    if (auto* sparks = dynamic_cast<ParticleSystem*>(part.Get())) sparks->color.a = surroundings.tint.a;
  }
}

}  // namespace qv
