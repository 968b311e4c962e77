#include "rendering/tiles/QVTileRendererAnimatorOptimization.h"

#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"

namespace qv {

void QVTileRendererAnimatorOptimization::Describe(ClassDescription& is) {
  is.Named("QVTileRendererAnimatorOptimization");
}

void QVTileRendererAnimatorOptimization::EachUpdate(Animator& animator, int layer) {
  // Only once for each visit: whoever wakes the animator wants it to leave the state.
  if (endStateReached || animator.PlayedPart(layer) < 1) return;
  endStateReached = true;
  const bool isOtherLayerCalm = layer == 0 ? animator.IsIn("Empty", 1) : animator.IsIn("IdleNotGlowing", 0);
  if (isOtherLayerCalm) animator.SetEnabled(false);
}

void WakeWith(const Ref<Animator>& animator, std::string_view trigger) {
  if (!animator) return;
  animator->SetEnabled(true);
  animator->Trigger(trigger);
}

}  // namespace qv
