#pragma once

#include "platform/object/Component.h"

namespace qv {

class Material;

// Gives a picture with writing on it the variant of the player's language, where there is one: for
// "signs/exit" in Japanese that is "signs/exit_Japanese".
class LocalizedAsset : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void LocalizeAsset();
  // An object with an image or a mesh.
  static void LocalizeAsset(SceneObject* target);
  static void LocalizeAsset(Material& target);

  Ref<SceneObject> localizeTarget;
};

}  // namespace qv
