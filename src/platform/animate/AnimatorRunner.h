#pragma once

#include <cstdint>
#include <vector>

#include "platform/object/World.h"

namespace qv {

class Animator;

// Moves all animators of the world once a frame, in the order in which they came to work. One that comes
// while the others are moved, or with what is started next, still takes its first pose before the drawing.
class AnimatorRunner : public WorldPart {
 public:
  explicit AnimatorRunner(World& world) : world(world) {}

  Phase When() const override { return Phase::ANIMATORS; }
  void Run() override;

  // Some animator plays a clip that will end.
  bool IsUnderWay() const;

  void Add(Animator& animator);
  void Remove(Animator& animator);

 private:
  void BeginFrame();

  World& world;
  std::vector<Animator*> all;
  std::size_t moved = 0;  // so many of them in this frame
  std::uint64_t frame = 0;
  bool hasGaps = false;
};

}  // namespace qv
