#include "save/RegisterSave.h"

#include "platform/describe/Family.h"
#include "save/QVMemoryCard.h"

namespace qv {

void RegisterSave() { Family<Component>::All().Add<QVMemoryCard>(); }

}  // namespace qv
