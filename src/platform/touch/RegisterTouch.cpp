/*
 * Adds Box to the registry of Component classes that All() returns.
 */
#include "platform/touch/RegisterTouch.h"

#include "platform/describe/ClassRegistry.h"
#include "platform/touch/Box.h"

namespace qv {

void RegisterTouch() { ClassRegistry<Component>::All().Add<Box>(); }

}  // namespace qv
