#pragma once

#include "platform/object/Component.h"

namespace qv {

// Offers a piece of the scenery, once, to whichever controller of the level has a use for it.
class AssetToBePickedUpByController : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<SceneObject&> OnSendAssetForController;

  void WhenStarted() override { OnSendAssetForController(Object()); }
};

}  // namespace qv
