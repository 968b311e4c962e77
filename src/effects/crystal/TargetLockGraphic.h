#pragma once

#include "platform/object/Component.h"

namespace qv {

class Sprite;
class SpriteRenderer;

// The sights that close in on a crystal's target, with a flag that tells the player why it was chosen.
class TargetLockGraphic : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> flag;  // switched off in the template
  Ref<SpriteRenderer> goalPicture;

  // Without a picture there is no flag.
  void ShowGoal(const Sprite* picture);
};

}  // namespace qv
