#pragma once

#include <optional>

#include "platform/object/Component.h"

namespace qv {

// The device's own music player. Desktop computers have none that can be queried.
class IPodPlayerEventsBinding {
 public:
  static bool HasPlayer() { return simulatedPlaying.has_value(); }
  static bool IsIPodPlaying() { return simulatedPlaying.value_or(false); }
  static float HardwareVolume() { return 0; }

  // Set by tests to simulate a music player that is playing or paused.
  inline static std::optional<bool> simulatedPlaying;
};

// Monitors whether the player is listening to their own music. On a device without a music player, it removes
// itself immediately.
class IPodPlayerEventsHandler : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Returns the instance, creating it if necessary. Returns null on a device without a music player.
  static IPodPlayerEventsHandler* Instance();

  inline static Event<bool> OnIPodPlayStateChanged;  // true if music is playing now
  inline static Event<> OnIPodPlayStatusChecked;

  float updateDelay = 3;  // seconds between checks

  bool IsIPodPlaying() const { return isIPodPlaying; }
  void SetIsIPodPlaying(bool isPlaying);
  void CheckIPodState();

  void WhenCreated() override;
  void WhenStarted() override;
  void WhenPaused(bool paused) override;

 private:
  Routine UpdateIPodState();
  Routine CheckIPodStateAfterDelay(float delay);

  static inline Ref<IPodPlayerEventsHandler> instance;
  bool isIPodPlaying = false;
  RoutineRef delayedCheck;
};

}  // namespace qv
