/*
 * Adds two guide components, then calls the two other registration functions, so that one call
 * registers everything the tutorials of this folder need.
 */
#include "tutorials/RegisterTutorials.h"

#include "platform/describe/ClassRegistry.h"
#include "tutorials/RegisterBoardTutorials.h"
#include "tutorials/RegisterFirstSteps.h"
#include "tutorials/guide/M7VZCues.h"
#include "tutorials/guide/OnlookingGuide.h"

namespace qv {

void RegisterTutorials() {
  ClassRegistry<Component>::All().Add<M7VZCues>().Add<OnlookingGuide>();
  RegisterFirstSteps();
  RegisterBoardTutorials();
}

}  // namespace qv
