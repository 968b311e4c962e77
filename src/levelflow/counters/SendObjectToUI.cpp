/*
 * Flies objects or particles to a point seen by another camera, then reports the arrival and
 * removes itself. MoveObject converts the target and starts Send, which awaits the virtual MoveTo,
 * plays the final effect, calls onDone and waits before destroying the object. The base class
 * moves whole objects with tweens, while SendParticleToUI overrides MoveTo and moves particles
 * frame by frame. Objects must be in place before MoveObject is called.
 */
#include "levelflow/counters/SendObjectToUI.h"

#include <algorithm>

#include "core/utils/CameraBlend.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/screen/FramePace.h"

namespace qv {

namespace {

constexpr float LONGEST_HESITATION = 0.7f;  // maximum wait of a particle, as a fraction of the duration
constexpr float HURRY = 0.2f;  // seconds by which a particle's flight is shorter than the duration
constexpr float NEAR_ENOUGH_SQUARED = 0.9f;

}  // namespace

void SendObjectToUI::Describe(ClassDescription& is) {
  is.Named("SendObjectToUI");
  is.Field("objects", &SendObjectToUI::objects);
  is.Field("finalParticle", &SendObjectToUI::finalParticle);
  is.Field("duration", &SendObjectToUI::duration);
  is.Field("durationBetweenObjects", &SendObjectToUI::durationBetweenObjects);
  is.Field("finalScale", &SendObjectToUI::finalScale);
  is.Field("movementCurve", &SendObjectToUI::movementCurve);
  is.Field("scaleCurve", &SendObjectToUI::scaleCurve);
  is.Field("destroyTime", &SendObjectToUI::destroyTime);
}

void SendObjectToUI::InstantiateObjects(const std::vector<const SceneObject*>& templates) {
  objects.clear();
  for (const SceneObject* model : templates) {
    if (!model) continue;
    // Instances become children of this object, so they start at its position and are destroyed
    // with it.
    SceneObject& made = GetWorld().Instantiate(*model, &Object());
    made.Place().SetLocalPosition({0, 0, 0});
    made.Place().SetLocalRotation({1, 0, 0, 0});
    objects.push_back(made);
  }
}

void SendObjectToUI::MoveObject(const SceneObject& destination, const Camera& thisCamera,
                                const Camera& destinationCamera, Call onDone) {
  // The target is converted once, at the start. If it moves later, the objects still fly to the
  // old position.
  Start(Send(MapBetweenCameras(destination.Place().Position(), destinationCamera, thisCamera),
             std::move(onDone)));
}

Routine SendObjectToUI::Send(vec3 destination, Call onDone) {
  Hold allFrames(GetWorld().Get<FramePace>().lively, this);
  co_await MoveTo(destination);
  // Released before the final wait, since only the flight needs the hold.
  allFrames.Release();
  if (finalParticle) {
    finalParticle->Place().SetPosition(destination);
    finalParticle->Play();
  }
  if (onDone) onDone();
  // Use the object's own time, which continues in a window that is open while the game is paused.
  for (float left = destroyTime; left > 0; left -= Object().FrameTime()) co_await NextFrame();
  Object().Destroy();
}

Routine SendObjectToUI::MoveTo(vec3 destination) {
  std::vector<Tween> flights;
  for (const Ref<SceneObject>& object : objects) {
    if (!object) continue;
    // Counts started flights, not list positions, so a missing object leaves no gap. With the
    // defaults, three objects start at 0, 0.2 and 0.4 seconds, and the last one arrives after 1.3
    // seconds.
    const float delay = durationBetweenObjects * static_cast<float>(flights.size());
    const vec3 middle = (object->Place().Position() + destination) / 2.0f;
    MoveAlong(object, {middle, destination}, duration).Ease(movementCurve).Delay(delay);
    // Only the scaling is kept for awaiting. It has the same duration and delay as the movement,
    // so both end together.
    flights.push_back(ScaleTo(object, finalScale, duration).Ease(scaleCurve).Delay(delay));
  }
  for (const Tween& flight : flights) co_await flight;
}

// ---- Particles ----

void SendParticleToUI::Describe(ClassDescription& is) {
  is.Extends<SendObjectToUI>();
  is.Named("SendParticleToUI");
}

// Ends after the given duration, even if some particles are still on their way.
Routine SendParticleToUI::MoveTo(vec3 destination) {
  std::vector<Swarm> swarms;
  // Objects without a particle system are skipped. If none has one, the loop below ends after its
  // first frame.
  for (const Ref<SceneObject>& object : objects)
    if (auto* system = object ? object->Find<ParticleSystem>() : nullptr) swarms.push_back({system, {}});

  for (float elapsed = 0; elapsed < duration;) {
    co_await NextFrame();
    const float seconds = Object().FrameTime();
    elapsed += seconds;
    bool isAnyOnItsWay = false;
    // The |= evaluates its right side for every swarm. A short-circuiting || would stop moving the
    // others as soon as one swarm is on its way.
    for (Swarm& swarm : swarms) isAnyOnItsWay |= swarm.system && MoveParticles(swarm, destination, seconds);
    if (!isAnyOnItsWay) co_return;
  }
  // Time is up, so particles that haven't arrived are removed instead of being left in mid-flight.
  for (const Swarm& swarm : swarms)
    if (swarm.system) swarm.system->Clear();
}

bool SendParticleToUI::MoveParticles(Swarm& swarm, vec3 destination, float seconds) {
  std::vector<Particle>& particles = swarm.system->particles;
  // No particle has been emitted yet.
  if (particles.empty() && swarm.timers.empty()) return true;
  // Gives new particles a negative timer, which is the wait before they move.
  while (swarm.timers.size() < particles.size())
    swarm.timers.push_back(GetWorld().looks.Range(-LONGEST_HESITATION, 0.0f));

  // Particles are stored either in world space or in the system's own space, and the target has to
  // be in the same one.
  const vec3 target = swarm.system->inWorld ? destination : swarm.system->Place().ToLocal(destination);
  // Runs backwards, so that erasing a particle doesn't shift those still to be visited.
  for (std::size_t i = particles.size(); i-- > 0;) {
    // With a duration of 0.9, timers gain 1 in 0.7 seconds, so a timer of -0.35 reaches 0 after
    // about 0.25 seconds. The maximum keeps the divisor positive and the step below 1 when the
    // duration is 0.2 or less.
    swarm.timers[i] += seconds / std::max(duration - HURRY, seconds + 0.001f);
    // Blends from the current position, not from the starting point, so the steps add up. Timers
    // of 0.1 and then 0.2 leave 0.9 * 0.8 = 0.72 of the way. A negative timer is clamped to 0 and
    // leaves the particle where it is.
    particles[i].position = glm::mix(particles[i].position, target, std::clamp(swarm.timers[i], 0.0f, 1.0f));
    const vec3 way = target - particles[i].position;
    if (glm::dot(way, way) >= NEAR_ENOUGH_SQUARED) continue;
    particles.erase(particles.begin() + static_cast<std::ptrdiff_t>(i));
    // Move the timer to the end instead of removing it, because an empty list would mean that no particle has
    // been emitted yet.
    std::rotate(swarm.timers.begin() + static_cast<std::ptrdiff_t>(i),
                swarm.timers.begin() + static_cast<std::ptrdiff_t>(i) + 1, swarm.timers.end());
  }
  return !particles.empty();
}

}  // namespace qv
