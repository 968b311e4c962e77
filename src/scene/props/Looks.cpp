/*
 * Adjusts renderers when objects are created or started, and on request afterwards.
 * MaterialConfigurator filters its entries by context and writes each match to all materials in
 * the tree, while the random material and the trail settings are applied once. WaitForBlurToRender
 * collects its renderers, hides them and shows them again on the screenshot event.
 */
#include "scene/props/Looks.h"

#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/particles/TrailRenderer.h"
#include "ui/widgets/ScreenShotForBlur.h"

namespace qv {

void MaterialConfigurator::MaterialProperty::Describe(ClassDescription& is) {
  is.Field("context", &MaterialProperty::context);
  is.Field("property", &MaterialProperty::property);
  is.Field("value", &MaterialProperty::value);
}

void MaterialConfigurator::Describe(ClassDescription& is) {
  is.Named("MaterialConfigurator");
  is.Field("materialProperties", &MaterialConfigurator::materialProperties);
  is.Field("autoConfigure", &MaterialConfigurator::autoConfigure);
  is.Field("autoConfigureContext", &MaterialConfigurator::autoConfigureContext);
  is.Method("Configure", &MaterialConfigurator::Configure);
}

void MaterialConfigurator::WhenStarted() {
  if (autoConfigure) Configure(autoConfigureContext);
}

void MaterialConfigurator::Configure(const std::string& context) {
  // Entries are applied in list order, so if two of the same context set the same property, the
  // later one wins. An unknown context changes nothing.
  for (const MaterialProperty& entry : materialProperties)
    if (entry.context == context) ConfigMaterial(entry);
}

void MaterialConfigurator::ConfigMaterial(const MaterialProperty& entry) {
  for (Renderer* renderer : Object().FindAllInTree<Renderer>())
    for (int place = 0; place < renderer->MaterialCount(); ++place)
      renderer->OwnMaterial(place).SetNumber(entry.property, entry.value);
}

void RandomMaterialChooser::Describe(ClassDescription& is) {
  is.Named("RandomMaterialChooser");
  is.Field("materials", &RandomMaterialChooser::materials);
}

void RandomMaterialChooser::WhenStarted() {
  auto* renderer = Object().Find<Renderer>();
  // Only the first material slot is replaced. Without a renderer or any choices, the object keeps
  // its look.
  if (renderer && !materials.empty()) renderer->SetMaterialAt(0, GetWorld().looks.Pick(materials));
}

void TrailRendererForceSortingLayer::Describe(ClassDescription& is) {
  is.Named("TrailRendererForceSortingLayer");
  is.Field("sortingOrder", &TrailRendererForceSortingLayer::sortingOrder);
}

void TrailRendererForceSortingLayer::WhenStarted() {
  auto* trail = Object().Find<TrailRenderer>();
  if (!trail) return;
  trail->SetSortingLayer("TileParticles");
  trail->order = sortingOrder;
}

void VisibilityBroadcaster::Describe(ClassDescription& is) { is.Named("VisibilityBroadcaster"); }

void WaitForBlurToRender::Describe(ClassDescription& is) {
  is.Named("WaitForBlurToRender");
  is.Field("renderers", &WaitForBlurToRender::renderers);
}

void WaitForBlurToRender::WhenCreated() {
  // Renderers assigned beforehand replace the search entirely, so one that is missing from such a
  // list stays visible.
  if (renderers.empty())
    for (Renderer* renderer : Object().FindAllInTree<Renderer>(Search::ALL)) renderers.emplace_back(renderer);
  ScreenShotForBlur::OnBlurScreenshotTaken.Subscribe(this, [this] { Show(true); });
  Show(false);
}

void WaitForBlurToRender::Show(bool on) {
  // Kept in step with the renderers, so that others can read the current state.
  rendering = on;
  for (const Ref<Renderer>& renderer : renderers)
    if (renderer) renderer->SetEnabled(on);
}

}  // namespace qv
