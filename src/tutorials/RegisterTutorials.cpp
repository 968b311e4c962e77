#include "tutorials/RegisterTutorials.h"

#include "platform/describe/Family.h"
#include "tutorials/RegisterBoardLessons.h"
#include "tutorials/RegisterFirstSteps.h"
#include "tutorials/guide/M7VZCues.h"
#include "tutorials/guide/OnlookingGuide.h"

namespace qv {

void RegisterTutorials() {
  Family<Component>::All().Add<M7VZCues>().Add<OnlookingGuide>();
  RegisterFirstSteps();
  RegisterBoardLessons();
}

}  // namespace qv
