#pragma once

#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

// Spares the machine while the player thinks: a place that only waits for its next touch needs fewer frames.
class CalmPace : public Component {
 public:
  void EachFrame() override;

 protected:
  virtual bool IsWaiting() const = 0;
  // A flying reward, or a bar that fills. What repeats without end does not count.
  bool IsSomethingUnderWay() const;

 private:
  Hold calm;
};

}  // namespace qv
