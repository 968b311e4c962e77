#pragma once

#include "platform/system/Calendar.h"

namespace qv {

// A number of lives, and the time at which all missing lives will have regenerated.
struct Lives {
  int count = 0;
  UtcTime refill;

  bool operator==(const Lives&) const = default;
};

// Calculates how lives regenerate: one per period, up to a maximum.
struct LifeRules {
  // Returns the rules of the current configuration.
  static LifeRules Active();

  // Returns the lives at the given time. Adds lives only for time that has passed. The remaining wait never
  // exceeds the time needed for the missing lives, even if the clock was changed.
  Lives At(Lives lives, UtcTime now) const;
  // Returns the lives after adding or removing some. Each life spent extends the wait by one period. Adding a
  // life restarts the current period, so the time already waited is lost.
  Lives Changed(Lives lives, int amount, UtcTime now) const;
  // Returns the time at which the next life is added.
  UtcTime NextLife(Lives lives) const { return lives.refill - TimeFor(most - 1LL - lives.count); }

  int most = 0;
  int periodInSeconds = 0;

 private:
  std::chrono::seconds TimeFor(long long lives) const;
};

}  // namespace qv
