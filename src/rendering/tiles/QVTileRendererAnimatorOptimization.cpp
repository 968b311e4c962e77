#include "rendering/tiles/QVTileRendererAnimatorOptimization.h"

#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"

namespace qv {

void QVTileRendererAnimatorOptimization::Describe(ClassDescription& is) {
  is.Named("QVTileRendererAnimatorOptimization");
}

void QVTileRendererAnimatorOptimization::EachUpdate(Animator& animator, int layer) {
  // Only disable the animator once per state visit. If it has been enabled again, it is about to play another
  // state.
  if (endStateReached || animator.NormalizedTime(layer) < 1) return;
  endStateReached = true;
  const bool isOtherLayerCalm = layer == 0 ? animator.IsIn("Empty", 1) : animator.IsIn("IdleNotGlowing", 0);
  if (isOtherLayerCalm) animator.SetEnabled(false);
}

void EnableAndPlay(const Ref<Animator>& animator, std::string_view state) {
  if (!animator || !animator->graph) return;
  const auto& layers = animator->graph->layers;
  for (std::size_t layer = 0; layer < layers.size(); ++layer) {
    if (!layers[layer].Find(state)) continue;
    animator->SetEnabled(true);
    animator->Play(state, static_cast<int>(layer));
  }
}

}  // namespace qv
