/*
 * Moves an object along a curve, and plays a particle effect in response to clicks.
 */
#include "debug/bench/MotionScripts.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/interface/Button.h"
#include "rendering/particles/ParticleSystemManager.h"

namespace qv {

void TestScreenFish::Describe(ClassDescription& is) {
  is.Named("TestScreenFish");
  is.Field("cube", &TestScreenFish::cube);
  is.Field("p0", &TestScreenFish::p0);
  is.Field("p1", &TestScreenFish::p1);
  is.Field("p2", &TestScreenFish::p2);
  is.Field("speed", &TestScreenFish::speed);
  is.Field("ortographicCamera", &TestScreenFish::ortographicCamera);
  is.Field("perspectiveCamera", &TestScreenFish::perspectiveCamera);
}

void TestScreenFish::WhenEnabled() {
  // Only the start is stored. p1 and p2 are read in each frame, so moving them changes the path on
  // the way.
  start = p0->Place().Position();
  timer = 0;
}

void TestScreenFish::EachFrame() {
  timer = std::min(timer + GetWorld().clock.frameTime * speed, 1.0f);
  const vec3 pull = p1->Place().Position(), goal = p2->Place().Position();
  // Mixing the two sides and then the results gives the curve. At a timer of 0.5, the position is
  // a quarter start, half pull and a quarter goal.
  cube->Place().SetPosition(glm::mix(glm::mix(start, pull, timer), glm::mix(pull, goal, timer), timer));
}

vec3 TestScreenFish::OrtographicToScreen(vec3 position) const {
  return perspectiveCamera->ScreenToWorld(ortographicCamera->WorldToScreen(position));
}

void ParticleSystemManagerDemo::Describe(ClassDescription& is) {
  is.Named("ParticleSystemManagerDemo");
  is.Field("particle", &ParticleSystemManagerDemo::particle);
  is.Field("button", &ParticleSystemManagerDemo::button);
}

void ParticleSystemManagerDemo::WhenStarted() {
  constexpr float IN_FRONT = 6;
  ParticleSystemManager::Instance()->CacheParticleSystem(*particle);
  button->onClick.Subscribe(this, [this] {
    // The camera is looked up at each click, so the effect follows a change of the main camera.
    const Transform& eye = Camera::Main()->Place();
    const vec3 spot = eye.Position() + IN_FRONT * eye.Forward() + GetWorld().looks.InSphere();
    ParticleSystemManager::Instance()->Play(*particle, {spot}, false);
  });
}

}  // namespace qv
