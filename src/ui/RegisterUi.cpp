#include "ui/RegisterUi.h"

#include "platform/describe/Family.h"
#include "ui/input/QVTileSwitchInput.h"
#include "ui/input/TobrinInputManager.h"

namespace qv {

void RegisterUi() {
  auto& components = Family<Component>::All();
  components.Add<QVTileSwitchInput>();
  components.Add<TobrinInputManager>();
}

}  // namespace qv
