#pragma once

#include <functional>
#include <map>
#include <string>
#include <utility>

#include "support/TestWorld.h"

namespace qv {

// Writes down every hook that it gets, such as "Cage created", and does what the test wants done there.
class Probe : public Component {
 public:
  static inline std::string trace;
  static inline std::map<std::string, std::function<void(Probe&)>> reactions;

  void WhenCreated() override { Note("created"); }
  void WhenEnabled() override { Note("enabled"); }
  void WhenStarted() override { Note("started"); }
  void EachPhysicsStep() override { Note("physics"); }
  void EachFrame() override { Note("frame"); }
  void EachLateFrame() override { Note("late"); }
  void WhenDisabled() override { Note("disabled"); }
  void WhenDestroyed() override { Note("destroyed"); }

  void Note(const std::string& what) {
    std::string line = Object().name + " " + what;
    trace += (trace.empty() ? "" : ", ") + line;
    if (auto found = reactions.find(line); found != reactions.end()) std::function(found->second)(*this);
  }
};

// A world in which probes stand. Frames last as long as physics steps, so that each has exactly one.
class ProbeTest : public TestWorld {
 protected:
  ProbeTest() {
    frameTime = world.clock.physicsStep;
    Probe::trace.clear();
    Probe::reactions.clear();
  }

  Probe& Make(const std::string& name, SceneObject* parent = nullptr) {
    return world.NewObject(name, parent).Add<Probe>();
  }

  // What happened since it was last asked.
  std::string Trace() { return std::exchange(Probe::trace, {}); }

  // Does this at every such line of the trace.
  void When(const std::string& line, std::function<void(Probe&)> reaction) {
    Probe::reactions[line] = std::move(reaction);
  }
};

}  // namespace qv
