#pragma once

#include "platform/object/Component.h"

namespace qv {

// Shows and hides its object together with a tile's model. For objects that belong to the tile's visuals but
// are outside the model.
class ImitateTileModelTransformActivity : public Component {
 public:
  static void Describe(ClassDescription& is);

  // If not set, uses the model of the first tile on the parent object or its descendants.
  Ref<SceneObject> objectToImitate;

  void WhenStarted() override { InitComponent(); }
  void InitComponent();

 private:
  static Routine Imitate(Ref<SceneObject> own, Ref<SceneObject> model);

  RoutineRef imitation;
};

}  // namespace qv
