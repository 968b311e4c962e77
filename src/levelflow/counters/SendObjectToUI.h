#pragma once

#include <functional>
#include <vector>

#include "platform/animate/Curve.h"
#include "platform/object/Component.h"

namespace qv {

class Camera;
class ParticleSystem;

// Moves objects one after another to the position at which another camera shows a target. Destroys itself
// afterwards.
class SendObjectToUI : public Component {
 public:
  static void Describe(ClassDescription& is);

  using Call = std::function<void()>;

  std::vector<Ref<SceneObject>> objects;
  Ref<ParticleSystem> finalParticle;  // played at the target after the last arrival
  float duration = 0.9f;              // seconds that each object takes
  float durationBetweenObjects = 0.2f;
  vec3 finalScale{0, 0, 0};
  Easing movementCurve = IN_CUBIC;
  Easing scaleCurve = IN_CUBIC;
  float destroyTime = 1;  // seconds between the last arrival and the destruction of this object

  // Replaces the objects with new instances of these templates.
  void InstantiateObjects(const std::vector<const SceneObject*>& templates);
  // Calls onDone once, when the last object has arrived.
  void MoveObject(const SceneObject& destination, const Camera& thisCamera, const Camera& destinationCamera,
                  Call onDone = {});

 protected:
  // Finishes when all objects have arrived.
  virtual Routine MoveTo(vec3 destination);

 private:
  Routine Send(vec3 destination, Call onDone);
};

// Like SendObjectToUI, but moves the individual particles of the objects. Each particle waits for a random
// time and then accelerates towards the target.
class SendParticleToUI : public SendObjectToUI {
 public:
  static void Describe(ClassDescription& is);

 protected:
  Routine MoveTo(vec3 destination) override;

 private:
  struct Swarm {
    Ref<ParticleSystem> system;
    std::vector<float> timers;  // one per particle; a particle starts moving when its timer reaches 0
  };

  // Returns false when all particles have arrived.
  bool MoveParticles(Swarm& swarm, vec3 destination, float seconds);
};

}  // namespace qv
