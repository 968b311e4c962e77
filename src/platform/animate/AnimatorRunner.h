#pragma once

#include <cstdint>
#include <vector>

#include "platform/object/World.h"

namespace qv {

class Animator;

// Updates all animators of the world once a frame, in the order in which they were enabled. An animator that
// is enabled during this update, or in a WhenStarted right after it, still gets its first pose before the
// frame is drawn.
class AnimatorRunner : public WorldSubsystem {
 public:
  explicit AnimatorRunner(World& world) : world(world) {}

  Phase When() const override { return Phase::ANIMATORS; }
  void Run() override;

  // True while any animator is playing a clip that doesn't loop.
  bool IsAnimating() const;

  void Add(Animator& animator);
  void Remove(Animator& animator);

 private:
  void BeginFrame();

  World& world;
  std::vector<Animator*> all;
  std::size_t moved = 0;  // number of animators already updated in this frame
  std::uint64_t frame = 0;
  bool hasGaps = false;
};

}  // namespace qv
