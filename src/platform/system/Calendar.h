#pragma once

#include <chrono>
#include <optional>

#include "platform/object/World.h"

namespace qv {

// A moment in the world outside, always in universal time.
using UtcTime = std::chrono::system_clock::time_point;

// What time it is outside of the game. Whatever the player waits for (lives, gates, offers) goes by Now,
// which does not move when somebody turns the device's clock during play.
class Calendar : public WorldPart {
 public:
  explicit Calendar(World& world);

  UtcTime Now() const;
  UtcTime DeviceNow() const;

  // Switched off, Now follows the device's clock after all.
  void SetGuarded(bool on) { isGuarded = on; }
  bool IsGuarded() const { return isGuarded; }

  // Makes it this moment now, for both clocks. From here on they run with the frames, so that tests can let
  // days pass.
  void Pretend(UtcTime now);

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}

 private:
  struct Pretence {
    UtcTime start;
    double realTime;  // of the world at that moment
  };

  World& world;
  UtcTime start;
  std::chrono::nanoseconds upTimeAtStart;
  bool isGuarded = true;
  std::optional<Pretence> pretence;
};

}  // namespace qv
