/*
 * Passes a group's alpha and touch setting down the tree through the inherited settings.
 */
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

void CanvasGroup::Affect(InheritedSettings& inherited) {
  // Nested groups multiply: 0.5 inside 0.5 gives 0.25, or 0.5 with fadesAlone.
  inherited.tint.a = fadesAlone ? alpha : inherited.tint.a * alpha;
  inherited.takesTouches = inherited.takesTouches && blocksTouch;
}

}  // namespace qv
