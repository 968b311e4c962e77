#pragma once

#include "platform/object/Component.h"

namespace qv {

class Material;

// Replaces a picture that contains writing with the variant for the player's language, if there is one. For
// Japanese, "signs/exit" becomes "signs/exit_Japanese".
class LocalizedAsset : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void LocalizeAsset();
  // The target needs an image or a mesh.
  static void LocalizeAsset(SceneObject* target);
  static void LocalizeAsset(Material& target);

  Ref<SceneObject> localizeTarget;
};

}  // namespace qv
