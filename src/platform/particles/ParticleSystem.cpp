/*
 * Simulates particles and draws them as squares facing the camera. EachLateFrame moves the
 * existing particles, lets Pass work out how many are due in the elapsed time, and remembers the
 * object's position for the next frame. Pass and Emit create particles through Throw, which calls
 * Begin for the random initial values and then advances each particle to its age. If inWorld is
 * set, particles are converted to world space at birth; otherwise they stay in local space and
 * WorldBounds and Draw convert them. Playback rests on the flags playing, paused and hasBegun.
 */
#include "platform/particles/ParticleSystem.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Painter.h"
#include "platform/draw/Sprite.h"
#include "platform/object/World.h"
#include "platform/particles/Glowing.h"

namespace qv {

namespace {

// The number of squares that fit into one draw call with 16-bit indices.
constexpr std::size_t MAX_PARTICLES = 65536 / 4;

// The axes of the squares, which always face the camera.
struct Facing {
  vec3 right{1, 0, 0};
  vec3 up{0, 1, 0};
};

vec2 HalfSize(const Sprite* sprite, float size) {
  if (!sprite) return vec2(size / 2);
  // Scales the sprite so that its longer side equals size: a sprite of 2 by 1 with size 0.2 gives
  // half sizes of 0.1 and 0.05. The tiny minimum avoids a division by zero.
  return sprite->size / std::max({sprite->size.x, sprite->size.y, 1e-6f}) * (size / 2);
}

// The largest number of particles that a looping system can have at a time.
std::size_t Densest(const ParticleSystem& system) {
  // The number of cycles whose bursts can be visible together. With a lifetime of 3 and a duration
  // of 1, this is 4. At a rate of 10 and one burst of 10, the sum is 32 + 40 = 72, unless most is
  // lower.
  const float rounds = std::floor(system.lifetime.high / std::max(system.duration, 0.01f)) + 1;
  float count = system.rate * system.lifetime.high + 2;
  for (const ParticleBurst& burst : system.bursts) count += std::ceil(burst.count.high) * rounds;
  return static_cast<std::size_t>(std::max(0.0f, std::min(count, static_cast<float>(system.most))));
}

}  // namespace

// The argument merely selects the overload. The names must stay in the order of the enumerators.
const EnumNames& NamesOf(ParticleShape) {
  static const EnumNames names{"Point", "Ball", "Disc", "Box", "Cone"};
  return names;
}

void ParticleBurst::Describe(ClassDescription& is) {
  is.Field("time", &ParticleBurst::time);
  is.Field("count", &ParticleBurst::count);
}

// Lists the settings. The current particles and the state of playback aren't among them.
void ParticleSystem::Describe(ClassDescription& is) {
  is.Extends<Renderer>();
  is.Named("ParticleSystem");
  is.Field("duration", &ParticleSystem::duration);
  is.Field("loop", &ParticleSystem::loop);
  is.Field("playsAtOnce", &ParticleSystem::playsAtOnce);
  is.Field("rate", &ParticleSystem::rate);
  is.Field("bursts", &ParticleSystem::bursts);
  is.Field("most", &ParticleSystem::most);
  is.Field("destroysItself", &ParticleSystem::destroysItself);
  is.Field("shape", &ParticleSystem::shape);
  is.Field("radius", &ParticleSystem::radius);
  is.Field("boxSize", &ParticleSystem::boxSize);
  is.Field("spread", &ParticleSystem::spread);
  is.Field("axis", &ParticleSystem::axis);
  is.Field("lifetime", &ParticleSystem::lifetime);
  is.Field("speed", &ParticleSystem::speed);
  is.Field("size", &ParticleSystem::size);
  is.Field("angle", &ParticleSystem::angle);
  is.Field("spin", &ParticleSystem::spin);
  is.Field("startColors", &ParticleSystem::startColors);
  is.Field("sprites", &ParticleSystem::sprites);
  is.Field("gravity", &ParticleSystem::gravity);
  is.Field("drag", &ParticleSystem::drag);
  is.Field("sizeOverLife", &ParticleSystem::sizeOverLife);
  is.Field("colorOverLife", &ParticleSystem::colorOverLife);
  is.Field("inWorld", &ParticleSystem::inWorld);
  is.Field("stretch", &ParticleSystem::stretch);
  is.Field("additive", &ParticleSystem::additive);
  is.Field("color", &ParticleSystem::color);
}

// ---- Playing ----

void ParticleSystem::ActivationChanged() {
  Renderer::ActivationChanged();
  if (!IsActiveAndEnabled()) {
    // Deactivating the object resets the system. Disabling only this component keeps its state.
    if (!Object().IsActive()) particles.clear(), playing = paused = false;
    return;
  }
  // Movement while the system was inactive must not count as a path, or the next particles would
  // be strewn along it.
  lastPlace = Place().Position();
  // ALONE leaves it to the systems below to follow their own playsAtOnce. A system that was merely
  // disabled is still playing and goes on where it was.
  if (playsAtOnce && !playing) Play(ALONE);
}

template <class F>
void ParticleSystem::ForAll(Reach reach, F call) {
  if (reach == ALONE) return call(*this);
  for (ParticleSystem* system : Object().FindAllInTree<ParticleSystem>()) call(*system);
}

void ParticleSystem::Play(Reach reach) {
  // Without a preceding pause, this restarts the cycle even if the system is already playing, so
  // its bursts come again. After a pause, the time and the accumulated fraction are kept.
  ForAll(reach, [](ParticleSystem& system) {
    if (!system.paused)
      system.time = system.emissionRemainder = 0, system.lastPlace = system.Place().Position();
    system.playing = system.hasBegun = true;
    system.paused = false;
    // Reserve memory for the largest possible number of particles now. The number varies at random, so the
    // list might otherwise have to grow at any later time.
    if (system.loop) system.particles.reserve(Densest(system));
  });
}

void ParticleSystem::Stop(Reach reach) {
  // Clearing paused as well lets frozen particles move on and expire. A later Play then starts
  // from the beginning.
  ForAll(reach, [](ParticleSystem& system) { system.playing = system.paused = false; });
}

void ParticleSystem::Pause(Reach reach) {
  ForAll(reach, [](ParticleSystem& system) { system.paused = true; });
}

void ParticleSystem::Clear(Reach reach) {
  ForAll(reach, [](ParticleSystem& system) { system.particles.clear(); });
}

void ParticleSystem::Emit(int count) {
  // Lets destroysItself also work for systems that never play and are fed by Emit alone.
  hasBegun = true;
  lastPlace = Place().Position();
  Throw(count, 0);
}

bool ParticleSystem::IsAlive() const {
  // A playing system counts even without particles, because its first burst may be yet to come.
  for (const ParticleSystem* system : Object().FindAllInTree<ParticleSystem>())
    if (system->playing || !system->particles.empty()) return true;
  return false;
}

float ParticleSystem::TotalDuration() const {
  float longest = 0;
  for (const ParticleSystem* system : Object().FindAllInTree<ParticleSystem>(Search::ALL)) {
    if (system->loop) return std::numeric_limits<float>::infinity();
    // The last particle can appear at the end of the cycle and live for the longest lifetime: a
    // duration of 5 and a lifetime of 1 give 6 seconds.
    longest = std::max(longest, system->duration + system->lifetime.high);
  }
  return longest;
}

// ---- Simulation ----

void ParticleSystem::EachLateFrame() {
  float seconds = Object().FrameTime();
  if (paused) return;
  // Moving comes before emission, because Throw already advances new particles by their age. In
  // the other order, they would move twice in their first frame.
  Move(seconds);
  if (playing) Pass(seconds);
  lastPlace = Place().Position();
  // Without hasBegun, an object whose system is waiting for its first Play would be destroyed at
  // once.
  if (destroysItself && hasBegun && !IsAlive()) Object().Destroy();
}

void ParticleSystem::Pass(float seconds) {
  float left = seconds;
  // Each round handles the part of the time that lies in one cycle. With a duration of 1, a time
  // of 0.9 and 0.25 seconds to pass, the parts are 0.1 and 0.15.
  while (playing) {
    float part = std::min(left, std::max(duration - time, 0.0f));
    // The interval includes its start but not its end, so a burst on the border between two frames
    // is emitted once.
    for (const ParticleBurst& burst : bursts)
      if (burst.time >= time && burst.time < time + part)
        Throw(static_cast<int>(std::lround(burst.count.Pick(GetWorld().looks))), 0);
    float before = emissionRemainder;
    emissionRemainder += rate * part;
    int whole = static_cast<int>(emissionRemainder);
    // For example, a rate of 10 over 0.25 seconds adds 2.5 to a remainder of 0.6. Three particles
    // are due, each is 0.4 and the first fraction is 0.4 * 0.4 = 0.16, so they appear at 0.16,
    // 0.56 and 0.96. A remainder of 0.1 is carried over.
    float each = 1 / std::max(emissionRemainder - before, 1e-6f);
    if (whole > 0) Throw(whole, part, (1 - before) * each, each);
    emissionRemainder -= static_cast<float>(whole);
    time += part;
    left -= part;
    if (time < duration) return;
    // A looping system with a duration of 0 has to stop here, because its parts would be 0 and the
    // loop would never end.
    if (!loop || duration <= 0)
      playing = false;
    else
      time = 0;
    if (left <= 0) return;
  }
}

// Emits particles, spread over the last `seconds` and over the object's path, so that a fast object leaves no
// gaps. `first` is the fraction of this time after which the first particle appears, and `each` is the
// fraction between two of them. With 0 seconds, all of them appear now.
void ParticleSystem::Throw(int count, float seconds, float first, float each) {
  // Becomes 0 or negative when the system is full, and then nothing is emitted.
  count = std::min(count, most - static_cast<int>(particles.size()));
  vec3 place = Place().Position();
  for (int i = 0; i < count; ++i) {
    float fraction = seconds > 0 ? std::min(first + each * static_cast<float>(i), 1.0f) : 1;
    Particle& particle = particles.emplace_back();
    Begin(particle, inWorld ? glm::mix(lastPlace, place, fraction) - place : vec3(0));
    // A particle that appeared at fraction 0.16 of 0.25 seconds is already 0.21 seconds old, and
    // the next step moves it as far as it has flown since.
    particle.age = seconds * (1 - fraction);
    particle.position += particle.velocity * particle.age;
  }
}

void ParticleSystem::Begin(Particle& particle, vec3 shift) {
  Random& random = GetWorld().looks;
  vec3 ahead = glm::dot(axis, axis) > 0 ? glm::normalize(axis) : vec3(0, 1, 0);
  vec3 place(0), direction = ahead;
  switch (shape) {
    case ParticleShape::POINT:
    case ParticleShape::BALL:
      // The same random vector gives the place in the ball and, once normalized, the direction, so
      // particles fly away from the centre.
      direction = random.InSphere();
      if (shape == ParticleShape::BALL) place = direction * radius;
      break;
    case ParticleShape::DISC: {
      float turn = random.Range(0.0f, glm::two_pi<float>());
      direction = {std::cos(turn), std::sin(turn), 0};
      // The area grows with the square of the distance, so the root spreads particles evenly: a
      // quarter of them land within half the radius.
      place = direction * radius * std::sqrt(random.Value());
      break;
    }
    case ParticleShape::BOX:
      place = boxSize * (vec3(random.Value(), random.Value(), random.Value()) - 0.5f);
      break;
    case ParticleShape::CONE: {
      // The cross product with the z axis vanishes for an axis along z, so the x axis is used near
      // it.
      vec3 side = std::abs(ahead.z) < 0.9f ? glm::normalize(glm::cross(ahead, vec3(0, 0, 1))) : vec3(1, 0, 0);
      float turn = random.Range(0.0f, glm::two_pi<float>());
      vec3 outwards = side * std::cos(turn) + glm::cross(ahead, side) * std::sin(turn);
      float out = std::sqrt(random.Value());
      place = outwards * radius * out;
      // Particles in the middle fly straight ahead and those at the rim lean outwards by the full
      // spread. The limit of 89 degrees keeps the tangent finite.
      direction = ahead + outwards * std::tan(glm::radians(std::min(spread, 89.0f))) * out;
      break;
    }
  }
  if (glm::dot(direction, direction) > 0) direction = glm::normalize(direction);

  particle.velocity = direction * speed.Pick(random);
  particle.size = size.Pick(random);
  particle.angle = angle.Pick(random);
  particle.spin = spin.Pick(random);
  // Draw divides by the lifetime, so it must not be 0.
  particle.lifetime = std::max(lifetime.Pick(random), 1e-3f);
  particle.color = startColors.At(random.Value());
  if (!sprites.empty()) particle.sprite = random.Range(0, static_cast<int>(sprites.size()));
  particle.position = place;
  // From here on the particle is independent of the object, so its scale and rotation are applied
  // now. The shift moves the particle back to where the object was when it appeared.
  if (inWorld) {
    vec3 scale = Place().Scale();
    particle.position = Place().ToWorld(place) + shift;
    particle.velocity = Place().Rotation() * (particle.velocity * scale);
    particle.size *= scale.x;
  }
}

void ParticleSystem::Move(float seconds) {
  if (particles.empty()) return;
  vec3 pull = vec3(0, -gravity, 0) * seconds;
  // Local particles turn with the object, so gravity is turned the opposite way to keep pointing
  // down in the world.
  if (!inWorld && gravity != 0) pull = glm::inverse(Place().Rotation()) * pull;
  // The exponential makes drag independent of the frame rate: two steps of half a second slow a
  // particle as much as one of a second.
  float kept = std::exp(-drag * seconds);
  for (Particle& particle : particles) {
    particle.age += seconds;
    particle.velocity = (particle.velocity + pull) * kept;
    particle.position += particle.velocity * seconds;
    particle.angle += particle.spin * seconds;
  }
  std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });
}

// ---- Drawing ----

Bounds ParticleSystem::WorldBounds() const {
  if (particles.empty()) return {Place().Position(), Place().Position()};
  Bounds all{particles[0].position, particles[0].position};
  float reach = 0;
  for (const Particle& particle : particles) {
    all.Include(particle.position);
    // Half the diagonal of a square is about 0.71 times its size, so the full size covers every
    // rotation.
    reach = std::max(reach, particle.size + stretch * glm::length(particle.velocity));
  }
  // The largest scale that a particle can reach.
  float growth = 1;
  for (const CurveKey& key : sizeOverLife.keys) growth = std::max(growth, key.value);
  all.low -= vec3(reach * growth);
  all.high += vec3(reach * growth);
  if (inWorld) return all;
  Bounds world{Place().ToWorld(all.low), Place().ToWorld(all.low)};
  // A rotated box needs all eight corners. The bits of the number choose the sides: 5 is high x,
  // low y and high z.
  for (int corner = 1; corner < 8; ++corner)
    world.Include(Place().ToWorld({corner & 1 ? all.high.x : all.low.x, corner & 2 ? all.high.y : all.low.y,
                                   corner & 4 ? all.high.z : all.low.z}));
  return world;
}

void ParticleSystem::Draw(Painter& painter) const {
  if (particles.empty()) return;
  // Shared by all systems to reuse their memory. The flush at the end leaves both lists empty for
  // the next system.
  static std::vector<Vertex> vertices;
  static std::vector<std::uint16_t> indices;
  const Texture* texture = nullptr;
  const Material* look = MaterialFor(material, additive);
  auto flush = [&] {
    if (!vertices.empty()) painter.Draw(texture, look, vertices, indices);
    vertices.clear();
    indices.clear();
  };

  Facing facing;
  if (painter.camera) facing = {painter.camera->Place().Right(), painter.camera->Place().Up()};
  float scale = inWorld ? 1 : Place().Scale().x;
  quat turn = inWorld ? quat(1, 0, 0, 0) : Place().Rotation();
  for (const Particle& particle : particles) {
    // An index outside the list, even a negative one, becomes too large here and yields a plain
    // square.
    std::size_t chosen = static_cast<std::size_t>(particle.sprite);
    const Sprite* sprite = chosen < sprites.size() ? sprites[chosen] : nullptr;
    const Texture* needed = sprite ? sprite->texture : nullptr;
    // The squares collected so far belong to the old texture, so they must be drawn before it is
    // replaced. The limit keeps indices within 16 bits.
    if (needed != texture || vertices.size() >= MAX_PARTICLES * 4) flush(), texture = needed;

    float fraction = particle.age / particle.lifetime;
    vec2 half = HalfSize(sprite, particle.size * scale * sizeOverLife.At(fraction));
    float angle = glm::radians(particle.angle);
    if (stretch > 0) {
      vec3 way = turn * particle.velocity * scale;
      // The part of the movement that the camera sees. A particle flying straight at the camera
      // isn't lengthened.
      vec2 seen{glm::dot(way, facing.right), glm::dot(way, facing.up)};
      angle = std::atan2(seen.y, seen.x);
      half.x += glm::length(seen) * stretch / 2;
    }
    vec3 right = facing.right * std::cos(angle) + facing.up * std::sin(angle);
    vec3 up = facing.up * std::cos(angle) - facing.right * std::sin(angle);
    vec3 place = inWorld ? particle.position : Place().ToWorld(particle.position);
    Color tint = color * particle.color * colorOverLife.At(fraction);
    Rect uv = sprite ? sprite->uv : Rect{{0, 0}, {1, 1}};

    auto first = static_cast<std::uint16_t>(vertices.size());
    for (vec2 corner : {vec2(0, 0), vec2(0, 1), vec2(1, 1), vec2(1, 0)}) {
      vec2 away = (corner * 2.0f - 1.0f) * half;
      vertices.push_back({place + right * away.x + up * away.y, uv.corner + uv.size * corner, tint});
    }
    // Two triangles share the diagonal from corner 0 to corner 2. For the third square these are
    // 8, 9, 10 and 8, 10, 11.
    for (int index : {0, 1, 2, 0, 2, 3}) indices.push_back(static_cast<std::uint16_t>(first + index));
  }
  flush();
}

}  // namespace qv
