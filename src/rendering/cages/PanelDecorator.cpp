/*
 * Chooses which of a cage's ready-made ornaments are visible. WhenStarted hides them all and then
 * calls the virtual Decorate, which switches on at most one per position through ShowOneOf. The
 * lists are the only state, and the drawing order is applied to hidden and visible ornaments
 * alike.
 */
#include "rendering/cages/PanelDecorator.h"

#include "engine/cages/CagePanel.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Renderer.h"
#include "platform/object/World.h"

namespace qv {

void PanelDecorator::Describe(ClassDescription& is) {
  is.Named("PanelDecorator");
  is.Field("upperDecorators", &PanelDecorator::upperDecorators);
  is.Field("downDecorators", &PanelDecorator::downDecorators);
  is.Field("leftDecorators", &PanelDecorator::leftDecorators);
  is.Field("rightDecorators", &PanelDecorator::rightDecorators);
  is.Field("ulDecorators", &PanelDecorator::ulDecorators);
  is.Field("urDecorators", &PanelDecorator::urDecorators);
  is.Field("dlDecorators", &PanelDecorator::dlDecorators);
  is.Field("drDecorators", &PanelDecorator::drDecorators);
  is.Field("centerDecorators", &PanelDecorator::centerDecorators);
}

void PanelDecorator::WhenStarted() {
  // Decorate only ever switches ornaments on, so whatever the template left visible has to be
  // hidden first. Without a CagePanel above, everything stays hidden.
  for (SceneObject* ornament : AllOrnaments()) ornament->SetActive(false);
  if (const auto* panel = Object().FindInParents<CagePanel>()) Decorate(*panel);
}

void PanelDecorator::SetSortingOrder(int order) {
  for (SceneObject* ornament : AllOrnaments())
    if (auto* picture = ornament->Find<Renderer>()) picture->order = order;
}

void PanelDecorator::Decorate(const CagePanel& panel) {
  // A side counts as long from 4 cells. A cage of 4 by 2 gets ornaments on its upper and lower
  // edges and all four corners, but none at the sides or centre.
  const bool isLong = panel.HorizontalSize() > 3, isTall = panel.VerticalSize() > 3;
  if (isLong) ShowOneOf(upperDecorators), ShowOneOf(downDecorators);
  if (isTall) ShowOneOf(leftDecorators), ShowOneOf(rightDecorators);
  ShowOneOf(ulDecorators), ShowOneOf(drDecorators);
  // A cage one cell wide keeps just two diagonally opposite corners, so ornaments don't sit side
  // by side in a single column.
  if (panel.HorizontalSize() > 1) ShowOneOf(urDecorators), ShowOneOf(dlDecorators);
  if (isLong && isTall) ShowOneOf(centerDecorators);
}

void PanelDecorator::ShowOneOf(const Ornaments& ornaments) const {
  if (ornaments.empty()) return;
  // The pick may be an unset entry, in which case this position stays bare.
  if (const Ref<SceneObject>& ornament = GetWorld().looks.Pick(ornaments)) ornament->SetActive(true);
}

std::vector<SceneObject*> PanelDecorator::AllOrnaments() const {
  std::vector<SceneObject*> all;
  for (const Ornaments* place :
       {&upperDecorators, &downDecorators, &leftDecorators, &rightDecorators, &ulDecorators, &urDecorators,
        &dlDecorators, &drDecorators, &centerDecorators})
    for (const Ref<SceneObject>& ornament : *place)
      if (ornament) all.push_back(ornament.Get());
  return all;
}

void MetalBordersPanelDecorator::Describe(ClassDescription& is) {
  is.Extends<PanelDecorator>();
  is.Named("MetalBordersPanelDecorator");
}

void MetalBordersPanelDecorator::Decorate(const CagePanel&) {
  // Corner and centre ornaments are never shown here, even if their lists are filled.
  for (const Ornaments* side : {&upperDecorators, &downDecorators, &leftDecorators, &rightDecorators})
    ShowOneOf(*side);
}

}  // namespace qv
