/*
 * Builds the popup's content at run time: the configured page template is instantiated inside the
 * container, and the InfoConfigurator found in the new page, if there is one, then sets it up.
 */
#include "screens/dialogs/GenericInfoPopup.h"

#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"
#include "platform/object/World.h"
#include "screens/store/PromotionViews.h"
#include "ui/localisation/Localize.h"

namespace qv {

void GenericInfoViewConfigurator::Describe(ClassDescription& is) {
  is.Named("GenericInfoViewConfigurator");
  is.Field("container", &GenericInfoViewConfigurator::container);
  is.Field("title", &GenericInfoViewConfigurator::title);
}

void GenericInfoViewConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const auto* page = configuration.Get<Ref<SceneObject>>(0);
  // Without a page, the title isn't touched either.
  if (!page) return;
  // Without a key, the title keeps its present text.
  if (const auto* key = configuration.Find<std::string>(1)) Localize::Show(title, *key);
  currentGo = GetWorld().Instantiate(**page, container.Get());
  // Initialises the new instance, not the template it was made from.
  if (auto* details = currentGo->Find<InfoConfigurator>()) details->InitComponent();
}

void GenericInfoWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("GenericInfoWindowLogic");
}

}  // namespace qv
