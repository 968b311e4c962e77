#pragma once

#include <functional>
#include <map>
#include <string>
#include <utility>

#include "support/TestWorld.h"

namespace qv {

// Records every hook that is called, such as "Cage created", and runs the test's reaction to it.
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

// The fixture of tests with probes. A frame is as long as a physics step, so that each frame has exactly one.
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

  // Returns what has been recorded since the last call.
  std::string Trace() { return std::exchange(Probe::trace, {}); }

  // Runs the reaction whenever this line is recorded.
  void When(const std::string& line, std::function<void(Probe&)> reaction) {
    Probe::reactions[line] = std::move(reaction);
  }
};

}  // namespace qv
