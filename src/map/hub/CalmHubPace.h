#pragma once

#include "core/quality/CalmPace.h"

namespace qv {

// Reduces the frame rate while nothing happens at the hub's table or on a map, with or without a popup.
// Looping animations don't prevent this, but a flying reward or a filling progress bar does.
class CalmHubPace : public CalmPace {
 public:
  static void Describe(ClassDescription& is);

 protected:
  bool IsWaiting() const override;
};

}  // namespace qv
