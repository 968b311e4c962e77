#pragma once

#include "platform/object/Component.h"

namespace qv {

// Shows and hides its object together with a tile's model, for what belongs to the tile's drawing but stands
// beside the model.
class ImitateTileModelTransformActivity : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> objectToImitate;  // if not set, the model of the first tile at or below its parent

  void WhenStarted() override { InitComponent(); }
  void InitComponent();

 private:
  static Routine Imitate(Ref<SceneObject> own, Ref<SceneObject> model);

  RoutineRef imitation;
};

}  // namespace qv
