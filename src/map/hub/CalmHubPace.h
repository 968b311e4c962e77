#pragma once

#include "core/quality/CalmPace.h"

namespace qv {

// A table or a map on which nothing happens, also below an open popup. What repeats without end may move; a
// flying reward or a bar that fills gets all frames.
class CalmHubPace : public CalmPace {
 public:
  static void Describe(ClassDescription& is);

 protected:
  bool IsWaiting() const override;
};

}  // namespace qv
