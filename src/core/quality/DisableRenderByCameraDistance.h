#pragma once

#include <vector>

#include "platform/draw/Camera.h"
#include "platform/draw/Renderer.h"
#include "platform/particles/ParticleSystem.h"

namespace qv {

// Draws an object only while a camera is near it. The maps are full of things that are far away most of the
// time.
class DisableRenderByCameraDistance : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The camera that flies over the map, for all that name none of their own. The map sets it.
  inline static Ref<Camera> mapCamera;

  Ref<Camera> myCamera;
  std::vector<Ref<Renderer>> myRenderers;  // the object's own if content names none
  std::vector<Ref<ParticleSystem>> myParticles;
  float sqrDistance = 100;       // the square of the distance that counts as near
  bool enableCloserThan = true;  // otherwise it is drawn while it is far
  float refreshTime = 0.1f;      // seconds from one look to the next

  // Something was loaded below the object; it is drawn or not like the rest.
  void HandleOnActorLoaded(const SceneObject& actor);

  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  Routine LookAgainAndAgain();
  bool IsNear();
  void Show(bool on);

  float currentSqrDistance = 0;
};

}  // namespace qv
