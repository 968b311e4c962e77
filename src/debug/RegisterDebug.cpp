#include "debug/RegisterDebug.h"

#include "debug/automatic/QVAutoMatcherTester.h"
#include "platform/describe/Family.h"

namespace qv {

void RegisterDebug() {
  auto& components = Family<Component>::All();
  components.Add<QVAutoMatcherTester>();
}

}  // namespace qv
