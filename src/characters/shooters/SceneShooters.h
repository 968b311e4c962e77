#pragma once

#include <string>
#include <vector>

#include "platform/animate/Curve.h"
#include "platform/describe/EnumNames.h"
#include "platform/object/Component.h"

// Guns in the scenery, and their shots. Animation clips fire the guns. The shots don't affect the board.

namespace qv {

class ParticleSystem;

// A shot whose trail fades out after it has arrived.
class ShotController : public Component {
 public:
  static constexpr float SECONDS_TO_FADE = 1;
  static void Describe(ClassDescription& is);

  Ref<ParticleSystem> particle;  // default: the first one on this object or below it

  void Destroy();
};

// A shot that moves to its target by itself and explodes there.
class SelfMoveShotController : public ShotController {
 public:
  static void Describe(ClassDescription& is);

  Curve speedCurve{1};  // speed factor for each fraction of the path
  Ref<SceneObject> explosionTemplate;

  // At a speed of 1, the flight takes one second, regardless of the distance.
  void StartMovingToTarget(const SceneObject& origin, const SceneObject& target, float speed);

 private:
  Routine Move(vec3 origin, vec3 target, float speed);
};

// Fires at a fixed target.
class Shooter : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SelfMoveShotController> shotTemplate;
  float speed = 1;
  Ref<SceneObject> cannon;
  Ref<SceneObject> target;

  void Shoot();
};

// Fires straight ahead from its cannons. The shots are pooled, so continuous fire creates no new objects.
class ShooterController : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum class NextCannonMethod { None, Random, Lineal };

  bool canShot = true;
  Ref<SceneObject> shotTemplate;
  std::vector<Ref<SceneObject>> cannons;
  int currentCannonIndex = 0;  // the cannon that fired last
  float shotSpeed = 200;
  float shotDistance = 200;
  NextCannonMethod nextCannonMethod = NextCannonMethod::None;
  std::string shotSound;
  bool sound3D = false;  // play the sound at the cannon's position

  void Shoot();
  // Returns null if there are no cannons.
  SceneObject* GetNextCannon(NextCannonMethod method);
};
const EnumNames& NamesOf(ShooterController::NextCannonMethod);

}  // namespace qv
