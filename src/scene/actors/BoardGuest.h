#pragma once

#include <vector>

#include "platform/animate/Tween.h"
#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

// Stands on somebody who comes to the board, such as the robot who rolls along a lasso. Nobody is in two
// places at once: as long as the guest is active, whoever bears the same tag in the scenery has left it. That
// takes a moment, in which the guest's own clip should not show him yet.
class BoardGuest : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenEnabled() override;
  void WhenDisabled() override { absences.clear(); }

 private:
  std::vector<Hold> absences;
};

// Comes to a figure of the scenery, or to its spot, with its first absence. It is away until the last guest
// that it has become is gone.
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
