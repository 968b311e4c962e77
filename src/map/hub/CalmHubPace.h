#pragma once

#include "core/quality/CalmPace.h"

namespace qv {

// A table or a map on which nothing happens.
class CalmHubPace : public CalmPace {
 public:
  static void Describe(ClassDescription& is);

 protected:
  bool IsWaiting() const override;
};

}  // namespace qv
