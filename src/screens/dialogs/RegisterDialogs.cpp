#include "screens/dialogs/RegisterDialogs.h"

#include "platform/describe/Family.h"
#include "screens/dialogs/DialogOkPopup.h"

namespace qv {

void RegisterDialogs() {
  auto& components = Family<Component>::All();
  components.Add<DialogOkViewConfigurator>().Add<DialogOkPanelWindowLogic>();
}

}  // namespace qv
