#pragma once

#include <vector>

#include "platform/draw/Camera.h"
#include "platform/draw/Renderer.h"
#include "platform/particles/ParticleSystem.h"

namespace qv {

// Renders an object only while a camera is near, since most objects on a map are far away most of the time.
class DisableRenderByCameraDistance : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The camera that flies over the map. Set by the map, and used by all components whose myCamera is not set.
  inline static Ref<Camera> mapCamera;

  Ref<Camera> myCamera;
  std::vector<Ref<Renderer>> myRenderers;  // if empty, all renderers of the object and its descendants
  std::vector<Ref<ParticleSystem>> myParticles;
  float sqrDistance = 100;       // square of the distance below which an object is near
  bool enableCloserThan = true;  // if false, the object is rendered only while it is far away
  float refreshTime = 0.1f;      // seconds between two checks

  // Adds the renderers of a descendant that was loaded after this component was created.
  void HandleOnActorLoaded(const SceneObject& actor);

  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  Routine CheckPeriodically();
  bool IsNear();
  void Show(bool on);

  float currentSqrDistance = 0;
};

}  // namespace qv
