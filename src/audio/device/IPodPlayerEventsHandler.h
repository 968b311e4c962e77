#pragma once

#include <optional>

#include "platform/object/Component.h"

namespace qv {

// The device's own music player. A desktop has none that it could ask.
class IPodPlayerEventsBinding {
 public:
  static bool HasPlayer() { return pretendedPlaying.has_value(); }
  static bool IsIPodPlaying() { return pretendedPlaying.value_or(false); }
  static float HardwareVolume() { return 0; }

  // Tests give it one, which plays or not.
  inline static std::optional<bool> pretendedPlaying;
};

// Watches whether the player is listening to music of their own. On a device without such a player it removes
// itself at once.
class IPodPlayerEventsHandler : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Made if there is none; null where it has nothing to watch.
  static IPodPlayerEventsHandler* Instance();

  inline static Event<bool> OnIPodPlayStateChanged;  // whether it plays now
  inline static Event<> OnIPodPlayStatusChecked;

  float updateDelay = 3;  // seconds between two looks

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
