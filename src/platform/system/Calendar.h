#pragma once

#include <chrono>
#include <optional>

#include "platform/object/World.h"

namespace qv {

// A point in real-world time, always in UTC.
using UtcTime = std::chrono::system_clock::time_point;

// The real-world date and time. Everything that the player waits for (lives, gates, offers) uses Now, which
// doesn't change when the device's clock is changed during play.
class Calendar : public WorldSubsystem {
 public:
  explicit Calendar(World& world);

  UtcTime Now() const;
  UtcTime DeviceNow() const;

  // If disabled, Now follows the device's clock.
  void SetGuarded(bool on) { isGuarded = on; }
  bool IsGuarded() const { return isGuarded; }

  // Sets both Now and DeviceNow to this time. From then on they advance with the frames, so tests can skip
  // days.
  void SimulateTime(UtcTime now);

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}

 private:
  struct SimulatedTime {
    UtcTime start;
    double realTime;  // the world's real time when SimulateTime was called
  };

  World& world;
  UtcTime start;
  std::chrono::nanoseconds upTimeAtStart;
  bool isGuarded = true;
  std::optional<SimulatedTime> simulatedTime;
};

}  // namespace qv
