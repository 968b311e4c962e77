#pragma once

#include <vector>

#include "platform/animate/Tween.h"
#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

// Add this component to a character that visits the board, such as the robot that rolls along a lasso. While
// it is active, all figures in the scenery with the same tag are hidden, so that the character isn't visible
// twice. Hiding them takes a moment, so the guest's own animation shouldn't show the character immediately.
class BoardGuest : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenEnabled() override;
  void WhenDisabled() override { absences.clear(); }

 private:
  std::vector<Hold> absences;
};

// Hides a figure in the scenery while at least one BoardGuest with its tag is active. BoardGuest adds this
// component to the figure, or to the figure's ActorLoader, when it is first needed.
class AbsentFigure : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  HoldCounter absence{"a figure's absence"};

 private:
  void Leave();
  void Return();

  vec3 usualScale{1};
  Tween resizing;
};

}  // namespace qv
