#pragma once

#include <functional>
#include <limits>

#include "platform/object/World.h"

namespace qv {

// An answer that a routine waits for. It stands among the routine's locals and asks in its own name, so
// nobody is called once the routine has gone.
//
//   Awaited<bool> signedIn;
//   service.Authenticate(&signedIn, signedIn.Handler());
//   co_await signedIn.Arrival(20);
template <class Value>
class Awaited : public Owner {
 public:
  std::function<void(Value)> Handler() {
    return [this](Value given) {
      value = std::move(given);
      hasArrived = true;
    };
  }

  // Looks once a frame, for at most so many real seconds.
  Routine Arrival(double patience = std::numeric_limits<double>::infinity()) {
    const Clock& clock = World::Current().clock;
    const double end = clock.realTime + patience;
    while (!hasArrived && clock.realTime < end) co_await NextFrame();
  }

  bool hasArrived = false;
  Value value{};
};

}  // namespace qv
