#pragma once

#include "platform/object/Component.h"

namespace qv {

class Camera;
class Renderer;

// A landmark that is only a hologram from afar, and turns solid as the camera comes near.
class HoloMaterializationEffect : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override { Materialize(); }
  void EachFrame() override;

  void Materialize();

  Ref<Camera> mapCamera;  // the map's, if content names none
  Ref<Renderer> materializedItem;
  Ref<Renderer> holoItem;
  Ref<Renderer> holoOuterItem;
  float threshold = 0;  // it is solid within this distance, and a hologram from one unit further on
  bool hasInterferences = false;

  float timePassed = 0;  // how solid it is

 private:
  Routine Flicker();
};

}  // namespace qv
