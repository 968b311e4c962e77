#pragma once

#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

// Base class for components that lower the frame rate to save power while the game is only waiting for the
// player.
class CalmPace : public Component {
 public:
  void EachFrame() override;

 protected:
  virtual bool IsWaiting() const = 0;
  // Whether a finite tween or animation is running, such as a flying reward or a filling bar. Endless loops
  // do not count.
  bool IsSomethingUnderWay() const;

 private:
  Hold calm;
};

}  // namespace qv
