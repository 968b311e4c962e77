#pragma once

#include <string>
#include <vector>

#include "platform/animate/Curve.h"
#include "platform/describe/EnumNames.h"
#include "platform/object/Component.h"

// Shots, and the guns of the scenery. Clips fire them; they do nothing to the board.

namespace qv {

class ParticleSystem;

// A shot whose trail dies down after it has arrived.
class ShotController : public Component {
 public:
  static constexpr float SECONDS_TO_FADE = 1;
  static void Describe(ClassDescription& is);

  Ref<ParticleSystem> particle;  // the first below it unless told otherwise

  void Destroy();
};

// A shot that finds its own way, and bursts there.
class SelfMoveShotController : public ShotController {
 public:
  static void Describe(ClassDescription& is);

  Curve speedCurve{1};  // times its speed, along the way from 0 to 1
  Ref<SceneObject> explosionTemplate;

  // At a speed of 1 the whole way takes a second.
  void StartMovingToTarget(const SceneObject& origin, const SceneObject& target, float speed);

 private:
  Routine Move(vec3 origin, vec3 target, float speed);
};

// Fires at one place.
class Shooter : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SelfMoveShotController> shotTemplate;
  float speed = 1;
  Ref<SceneObject> cannon;
  Ref<SceneObject> target;

  void Shoot();
};

// Fires straight out of its muzzles. Its shots are pooled, so a steady fire makes no new objects.
class ShooterController : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum class NextCannonMethod { None, Random, Lineal };

  bool canShot = true;
  Ref<SceneObject> shotTemplate;
  std::vector<Ref<SceneObject>> cannons;
  int currentCannonIndex = 0;  // the one that fired last
  float shotSpeed = 200;
  float shotDistance = 200;
  NextCannonMethod nextCannonMethod = NextCannonMethod::None;
  std::string shotSound;
  bool sound3D = false;  // it comes from the muzzle

  void Shoot();
  // Null without any.
  SceneObject* GetNextCannon(NextCannonMethod method);
};
const EnumNames& NamesOf(ShooterController::NextCannonMethod);

}  // namespace qv
