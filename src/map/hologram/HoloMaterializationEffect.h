#pragma once

#include "platform/object/Component.h"

namespace qv {

class Camera;
class Renderer;

// Shows a landmark as a hologram from a distance, and as a solid object when the camera comes near.
class HoloMaterializationEffect : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override { Materialize(); }
  void EachFrame() override;

  void Materialize();

  Ref<Camera> mapCamera;  // defaults to the map's camera
  Ref<Renderer> materializedItem;
  Ref<Renderer> holoItem;
  Ref<Renderer> holoOuterItem;
  float threshold = 0;  // distance up to which the landmark is solid; one unit further, it is a hologram
  bool hasInterferences = false;

  float timePassed = 0;  // how solid the landmark is, from 0 to 1

 private:
  Routine Flicker();
};

}  // namespace qv
