#pragma once

#include "platform/system/Calendar.h"

namespace qv {

// So many lives, and the moment at which all that are missing are back.
struct Lives {
  int count = 0;
  UtcTime refill;

  bool operator==(const Lives&) const = default;
};

// How lives come back: one each period, up to a most.
struct LifeRules {
  // Those of the configuration.
  static LifeRules InPlay();

  // What has become of some lives by now. Only time that has passed adds any, and no wait is longer than the
  // missing ones need, however the clock was turned.
  Lives At(Lives lives, UtcTime now) const;
  // With some more or fewer. Each one spent makes the wait a period longer. One that is given back leaves
  // whole periods from now on: what was already waited of the running one is lost.
  Lives Changed(Lives lives, int amount, UtcTime now) const;
  // When the next one comes.
  UtcTime NextLife(Lives lives) const { return lives.refill - TimeFor(most - 1LL - lives.count); }

  int most = 0;
  int periodInSeconds = 0;

 private:
  std::chrono::seconds TimeFor(long long lives) const;
};

}  // namespace qv
