/*
 * Registers the launched flag by name, which Match3Logic reads before it declares a win.
 */
#include "engine/flow/LastMatchEffectController.h"

#include "platform/describe/Describe.h"

namespace qv {

void LastMatchEffectController::Describe(ClassDescription& is) {
  is.Named("LastMatchEffectController");
  is.Field("launched", &LastMatchEffectController::launched);
}

}  // namespace qv
