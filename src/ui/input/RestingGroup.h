#pragma once

#include "platform/interface/CanvasGroup.h"

namespace qv {

// Around whatever pays, or gives up what cannot be had back. Nothing in it can be pressed for a second after
// it has come into view, has changed its place or has come to the front again, nor as long as the player goes
// on clicking: those clicks were meant for what was there before.
class RestingGroup : public CanvasGroup {
 public:
  static void Describe(ClassDescription& is);

  // From now on, also if it rests already.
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
