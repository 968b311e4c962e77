#pragma once

#include <functional>
#include <vector>

#include "platform/animate/Curve.h"
#include "platform/object/Component.h"

namespace qv {

class Camera;
class ParticleSystem;

// Flies some objects, one after the other, to where another camera shows a target. It does so once, and then
// goes.
class SendObjectToUI : public Component {
 public:
  static void Describe(ClassDescription& is);

  using Call = std::function<void()>;

  std::vector<Ref<SceneObject>> objects;
  Ref<ParticleSystem> finalParticle;  // played at the target
  float duration = 0.9f;              // seconds of one flight
  float durationBetweenObjects = 0.2f;
  vec3 finalScale{0, 0, 0};
  Easing movementCurve = IN_CUBIC;
  Easing scaleCurve = IN_CUBIC;
  float destroyTime = 1;  // seconds that it stays when all have arrived

  // Copies of these become its objects.
  void InstantiateObjects(const std::vector<const SceneObject*>& templates);
  // The call comes once, when the last has arrived.
  void MoveObject(const SceneObject& destination, const Camera& thisCamera, const Camera& destinationCamera,
                  Call onDone = {});

 protected:
  // Over when all have arrived.
  virtual Routine MoveTo(vec3 destination);

 private:
  Routine Send(vec3 destination, Call onDone);
};

// The same for the particles of its objects: each waits a while of its own, then closes in faster and faster.
class SendParticleToUI : public SendObjectToUI {
 public:
  static void Describe(ClassDescription& is);

 protected:
  Routine MoveTo(vec3 destination) override;

 private:
  struct Swarm {
    Ref<ParticleSystem> system;
    std::vector<float> timers;  // one for each particle; it sets out at 0
  };

  // False when none is left on its way.
  bool MoveParticles(Swarm& swarm, vec3 destination, float seconds);
};

}  // namespace qv
