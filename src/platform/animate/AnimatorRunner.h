#pragma once

#include <vector>

#include "platform/object/World.h"

namespace qv {

class Animator;

// Moves all animators of the world once a frame, in the order in which they came to work.
class AnimatorRunner : public WorldPart {
 public:
  explicit AnimatorRunner(World&) {}

  Phase When() const override { return Phase::ANIMATORS; }
  void Run() override;

  // Some animator plays a clip that will end.
  bool IsUnderWay() const;

  void Add(Animator& animator);
  void Remove(Animator& animator);

 private:
  std::vector<Animator*> all;
  bool hasGaps = false;
};

}  // namespace qv
