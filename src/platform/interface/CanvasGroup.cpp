#include "platform/interface/CanvasGroup.h"

#include "platform/describe/Describe.h"

namespace qv {

void CanvasGroup::Describe(ClassDescription& is) {
  is.Named("CanvasGroup");
  is.Field("alpha", &CanvasGroup::alpha);
  is.Field("interactable", &CanvasGroup::interactable);
  is.Field("blocksTouch", &CanvasGroup::blocksTouch);
  is.Field("fadesAlone", &CanvasGroup::fadesAlone);
}

void CanvasGroup::Affect(Surroundings& surroundings) {
  surroundings.tint.a = fadesAlone ? alpha : surroundings.tint.a * alpha;
  surroundings.takesTouches = surroundings.takesTouches && blocksTouch;
}

}  // namespace qv
