#pragma once

#include "platform/base/Event.h"
#include "platform/object/World.h"

namespace qv {

// The mouse wheel. Like touches, its movement is reported at the start of the next frame.
class Wheel : public WorldSubsystem {
 public:
  explicit Wheel(World& world);

  // Raised with the number of notches, which is positive if the wheel was turned away from the player.
  Event<float> onTurned;

  void Feed(float notches) { turned += notches; }

  Phase When() const override { return Phase::INPUT; }
  void Run() override;

 private:
  Owner listener;
  float turned = 0;
};

}  // namespace qv
