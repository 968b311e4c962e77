#pragma once

#include "platform/object/World.h"

namespace qv {

// What a library keeps from its first use until the game ends. It belongs to the world, so that each test
// begins without it.
template <class State>
State& OfThisRun() {
  struct Kept : WorldPart {
    explicit Kept(World&) {}
    Phase When() const override { return Phase::INPUT; }
    void Run() override {}

    State state;
  };
  return World::Current().Get<Kept>().state;
}

}  // namespace qv
