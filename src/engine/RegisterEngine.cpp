#include "engine/RegisterEngine.h"

#include "engine/flow/Match3Configuration.h"
#include "platform/describe/Family.h"

namespace qv {

void RegisterEngine() { Family<Component>::All().Add<Match3Configuration>(); }

}  // namespace qv
