#pragma once

#include "platform/interface/NamedCall.h"
#include "platform/interface/PointerEvent.h"

namespace qv {

// An interface element that can be tapped and held down.
class UIButtonPress : public Component, public PressListener, public ClickListener {
 public:
  static void Describe(ClassDescription& is);

  void EachFrame() override;
  void WhenDisabled() override { isWaiting = false; }
  void WhenPressed(const PointerEvent&) override;
  void WhenReleased(const PointerEvent&) override;
  void WhenClicked(const PointerEvent& event) override;

  float longPressTime = 0.2f;
  std::vector<NamedCall> onTap;      // also called after a long press, but not after a drag
  std::vector<NamedCall> onPressed;  // called when the press has lasted for longPressTime
  std::vector<NamedCall> onReleased;

 private:
  bool isWaiting = false;
  float heldFor = 0;
};

}  // namespace qv
