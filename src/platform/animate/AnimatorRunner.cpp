/*
 * Keeps the enabled animators in a list and walks it with a position that carries on when Run is
 * called again in the same frame, so later additions get their turn. Removal leaves a null gap,
 * which keeps indexes valid until a new frame closes it.
 */
#include "platform/animate/AnimatorRunner.h"

#include <algorithm>
#include <utility>

#include "platform/animate/Animator.h"
#include "platform/base/Log.h"

namespace qv {

void AnimatorRunner::Add(Animator& animator) {
  animator.placeInRunner = static_cast<int>(all.size());
  all.push_back(&animator);
}

void AnimatorRunner::Remove(Animator& animator) {
  if (animator.placeInRunner < 0) return;
  all[static_cast<std::size_t>(animator.placeInRunner)] = nullptr;
  animator.placeInRunner = -1;
  hasGaps = true;
}

void AnimatorRunner::Run() {
  if (frame != world.clock.frame) BeginFrame();
  // Reads the size again on each pass, because an update may add animators.
  while (moved < all.size())
    if (Animator* animator = all[moved++])
      CatchAndLog("an animator", [animator] { animator->EachAnimation(); });
}

void AnimatorRunner::BeginFrame() {
  frame = world.clock.frame;
  moved = 0;
  if (!std::exchange(hasGaps, false)) return;
  std::erase(all, nullptr);
  for (std::size_t i = 0; i < all.size(); ++i) all[i]->placeInRunner = static_cast<int>(i);
}

bool AnimatorRunner::IsAnimating() const {
  return std::ranges::any_of(all,
                             [](const Animator* animator) { return animator && animator->IsAnimating(); });
}

}  // namespace qv
