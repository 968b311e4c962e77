#include "platform/describe/Describe.h"

namespace qv {

void Describe(ClassInfo& info, void (*describe)(ClassDescription&)) {
  ClassDescription description(info);
  describe(description);
}

}  // namespace qv
