#pragma once

#include "platform/object/Component.h"

namespace qv {

// Raises an event with its object once, so that a controller of the level can find and use this piece of
// scenery.
class AssetToBePickedUpByController : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<SceneObject&> OnSendAssetForController;

  void WhenStarted() override { OnSendAssetForController(Object()); }
};

}  // namespace qv
