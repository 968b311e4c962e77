/*
 * Adds the save component to the registry of component classes.
 */
#include "save/RegisterSave.h"

#include "platform/describe/ClassRegistry.h"
#include "save/QVMemoryCard.h"

namespace qv {

void RegisterSave() { ClassRegistry<Component>::All().Add<QVMemoryCard>(); }

}  // namespace qv
