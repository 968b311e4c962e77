#pragma once

#include "platform/base/Event.h"
#include "platform/object/World.h"

namespace qv {

// The mouse's wheel. Like fingers, it is heard at the beginning of the next frame.
class Wheel : public WorldPart {
 public:
  explicit Wheel(World& world);

  // By how many notches, away from the player.
  Event<float> onTurned;

  void Feed(float notches) { turned += notches; }

  Phase When() const override { return Phase::INPUT; }
  void Run() override;

 private:
  Owner listener;
  float turned = 0;
};

}  // namespace qv
