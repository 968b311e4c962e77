#pragma once

#include "platform/object/Component.h"

// Ways for a thing to turn by itself. To look at something is to point one's far side (+z) at it.

namespace qv {

// Turns slowly towards another object.
class LookAtTransform : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachFrame() override;

  void InitComponent(SceneObject* target);

  Ref<SceneObject> objectToLook;
  bool start = false;
};

// Looks away from where it started, along the way that it has come.
class LookAtTraslationDirection : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override { previousPosition = Place().Position(); }
  void EachFrame() override;

  vec3 worldUp{0, 1, 0};

 private:
  vec3 previousPosition{0, 0, 0};
};

// Always looks at a camera.
class BillBoard : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachLateFrame() override;

  Ref<SceneObject> cameraTransform;
  vec3 worldUp{0, 1, 0};
};

}  // namespace qv
