#include "tutorials/RegisterTutorials.h"

#include "platform/describe/Family.h"
#include "tutorials/RegisterFirstSteps.h"
#include "tutorials/guide/M7VZCues.h"

namespace qv {

void RegisterTutorials() {
  Family<Component>::All().Add<M7VZCues>();
  RegisterFirstSteps();
}

}  // namespace qv
