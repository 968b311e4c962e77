#pragma once

#include "platform/object/World.h"

namespace qv {

// Returns the global state of a library. The World owns it, so that each test starts with a fresh one.
template <class State>
State& OfThisRun() {
  struct Kept : WorldSubsystem {
    explicit Kept(World&) {}
    Phase When() const override { return Phase::INPUT; }
    void Run() override {}

    State state;
  };
  return World::Current().Get<Kept>().state;
}

}  // namespace qv
