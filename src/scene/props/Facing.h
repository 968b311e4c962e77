#pragma once

#include "platform/object/Component.h"

// Components that rotate their object. An object looks along its +z axis.

namespace qv {

// Slowly turns towards another object.
class LookAtTransform : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachFrame() override;

  void InitComponent(SceneObject* target);

  Ref<SceneObject> objectToLook;
  bool start = false;
};

// Looks in the direction from its start position to its current position.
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
