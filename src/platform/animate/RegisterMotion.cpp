#include "platform/animate/RegisterMotion.h"

#include "platform/animate/Animator.h"
#include "platform/describe/Family.h"

namespace qv {

void RegisterMotion() { Family<Component>::All().Add<Animator>(); }

}  // namespace qv
