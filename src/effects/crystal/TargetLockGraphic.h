#pragma once

#include "platform/object/Component.h"

namespace qv {

class Sprite;
class SpriteRenderer;

// The crosshair on a crystal bomb's target, with a flag that shows why the target was chosen.
class TargetLockGraphic : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> flag;  // inactive in the template
  Ref<SpriteRenderer> goalPicture;

  // Hides the flag if the picture is null.
  void ShowGoal(const Sprite* picture);
};

}  // namespace qv
