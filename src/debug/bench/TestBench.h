#pragma once

#include <string>
#include <vector>

#include "platform/interface/NamedCall.h"
#include "platform/object/Component.h"

namespace qv {

// The panel of the scene "bench": one button for each of the small scripts that try a service by hand.
class TestBench : public Component {
 public:
  // Makes its calls, or switches an object on and off.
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

// Takes its object along from scene to scene.
class TestDontDestroy : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
};

void RegisterBench();

}  // namespace qv
