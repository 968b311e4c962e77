#pragma once

#include "platform/interface/CanvasGroup.h"

namespace qv {

// A group of buttons that spend something or can't be undone. To prevent accidental clicks, the buttons are
// disabled for a second after the group has appeared or returned to the foreground. The delay is extended
// while the player keeps clicking, because those clicks were meant for whatever was there before.
class RestingGroup : public CanvasGroup {
 public:
  static void Describe(ClassDescription& is);

  // Starts the delay, or restarts it if it is already running. Call this when the buttons have moved or
  // changed.
  void Rest();
  bool IsResting() const { return !interactable; }

  void WhenCreated() override;
  void WhenEnabled() override { Rest(); }
  void EachFrame() override;

 private:
  void RestFor(double seconds);

  double restsUntil = 0;  // in real time
};

}  // namespace qv
