/*
 * Adds the component classes of the dialogs to the shared registry, with the configurator and the
 * window logic of a popup side by side.
 */
#include "screens/dialogs/RegisterDialogs.h"

#include "platform/describe/ClassRegistry.h"
#include "screens/dialogs/BrivoInfoPopup.h"
#include "screens/dialogs/DataConflictPopup.h"
#include "screens/dialogs/DialogOkPopup.h"
#include "screens/dialogs/DialogPopup.h"
#include "screens/dialogs/GenericInfoPopup.h"
#include "screens/dialogs/SmallPopups.h"

namespace qv {

void RegisterDialogs() {
  // Has to be a reference, so that the classes go into the shared registry and not into a copy.
  auto& components = ClassRegistry<Component>::All();
  components.Add<DialogViewConfigurator>().Add<DialogPanelWindowLogic>();
  components.Add<DialogOkViewConfigurator>().Add<DialogOkPanelWindowLogic>();
  components.Add<GenericInfoViewConfigurator>().Add<GenericInfoWindowLogic>();
  components.Add<DataConflictPopupConfigurator>().Add<DataConflictPopupWindowLogic>();
  components.Add<PlanetUnlockedConfigurator>().Add<PlanetUnlockedWindowLogic>();
  components.Add<BrivoInfoWindow>().Add<BrivoInfoWindowLogic>();
  // Stands alone because the rating popup has no configurator class in SmallPopups.h.
  components.Add<RatePopupWindowLogic>();
}

}  // namespace qv
