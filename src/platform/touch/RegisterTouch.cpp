#include "platform/touch/RegisterTouch.h"

#include "platform/describe/Family.h"
#include "platform/touch/Box.h"

namespace qv {

void RegisterTouch() { Family<Component>::All().Add<Box>(); }

}  // namespace qv
