#include "core/RegisterCore.h"

#include "core/Persistent.h"
#include "platform/describe/Describe.h"
#include "platform/describe/Family.h"

namespace qv {

void Persistent::Describe(ClassDescription& is) { is.Named("Persistent"); }

void RegisterCore() { Family<Component>::All().Add<Persistent>(); }

}  // namespace qv
