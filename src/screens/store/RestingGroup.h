#pragma once

#include "platform/interface/CanvasGroup.h"

namespace qv {

// Where things for sale change their places. None of them can then be pressed for a second, nor as long as
// the player goes on clicking where another one lay.
class RestingGroup : public CanvasGroup {
 public:
  static void Describe(ClassDescription& is);

  // From now on, also if it rests already.
  void Rest();
  bool IsResting() const { return !interactable; }

  void EachFrame() override;

 private:
  double restsUntil = 0;  // in real time
};

}  // namespace qv
