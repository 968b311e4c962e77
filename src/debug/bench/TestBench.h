#pragma once

#include <string>
#include <vector>

#include "platform/interface/NamedCall.h"
#include "platform/object/Component.h"

namespace qv {

// The panel of the scene "bench", with a button for each of the test scripts.
class TestBench : public Component {
 public:
  // An entry of the panel: a button that makes the calls, or a toggle that activates and deactivates an
  // object.
  struct Entry {
    static void Describe(ClassDescription& is);

    std::string label;
    std::vector<NamedCall> calls;
    Ref<SceneObject> switches;
  };

  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  std::vector<Entry> entries;

 private:
  void Draw();

  bool isOpen = true;
};

// Keeps its object alive across scenes.
class TestDontDestroy : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

void RegisterBench();

}  // namespace qv
