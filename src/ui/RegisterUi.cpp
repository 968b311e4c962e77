#include "ui/RegisterUi.h"

#include "platform/describe/Family.h"
#include "ui/input/TobrinInputManager.h"
#include "ui/layout/WideRect.h"

namespace qv {

void RegisterUi() {
  auto& components = Family<Component>::All();
  components.Add<TobrinInputManager>();
  components.Add<WideRect>();
}

}  // namespace qv
