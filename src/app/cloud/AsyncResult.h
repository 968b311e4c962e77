#pragma once

#include <functional>
#include <limits>

#include "platform/object/World.h"

namespace qv {

// Lets a coroutine wait for the result of an asynchronous call. Declare it as a local variable of the
// coroutine, and pass its address as the owner of the request. This way, the callback is dropped if the
// coroutine is destroyed.
//
//   AsyncResult<bool> signedIn;
//   service.Authenticate(&signedIn, signedIn.Handler());
//   co_await signedIn.Wait(20);
template <class Value>
class AsyncResult : public Owner {
 public:
  std::function<void(Value)> Handler() {
    return [this](Value given) {
      value = std::move(given);
      hasArrived = true;
    };
  }

  // Waits until the result has arrived or the timeout has expired. The timeout is in seconds of real time.
  Routine Wait(double timeout = std::numeric_limits<double>::infinity()) {
    const Clock& clock = World::Current().clock;
    const double end = clock.realTime + timeout;
    while (!hasArrived && clock.realTime < end) co_await NextFrame();
  }

  bool hasArrived = false;
  Value value{};
};

}  // namespace qv
