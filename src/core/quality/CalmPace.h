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

 private:
  Hold calm;
};

}  // namespace qv
