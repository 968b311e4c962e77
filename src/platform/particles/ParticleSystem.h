#pragma once

#include <vector>

#include "platform/animate/Curve.h"
#include "platform/animate/Gradient.h"
#include "platform/draw/Renderer.h"
#include "platform/particles/Range.h"

namespace qv {

class EnumNames;
class Sprite;

// Where particles start and in which direction they fly:
//
//   POINT  from a point, in all directions
//   BALL   from inside a ball, away from its centre
//   DISC   from inside a disc, outwards in its plane
//   BOX    from inside a box, along the axis
//   CONE   from inside a disc, in a cone around the axis
enum class ParticleShape { POINT, BALL, DISC, BOX, CONE };
const EnumNames& NamesOf(ParticleShape);

// A number of particles that are emitted at the same moment.
struct ParticleBurst {
  static void Describe(ClassDescription& is);
  float time = 0;
  Range count = 10;
};

struct Particle {
  vec3 position{0};
  vec3 velocity{0};
  float angle = 0;  // degrees
  float spin = 0;   // degrees per second
  float size = 1;
  Color color{1, 1, 1, 1};
  float age = 0;
  float lifetime = 1;
  int sprite = 0;
};

// Emits particles that move, change and vanish, such as sparks, dust or smoke. The simulation also runs in
// headless mode. By default, it starts when its object becomes active.
class ParticleSystem : public Renderer {
 public:
  static void Describe(ClassDescription& is);

  // ---- Emission ----

  float duration = 5;  // length of one cycle in seconds
  bool loop = true;
  bool playsAtOnce = true;
  float rate = 10;  // particles per second; may be changed at any time
  std::vector<ParticleBurst> bursts;
  int most = 1000;              // the maximum number of particles at a time
  bool destroysItself = false;  // destroys its object once this system and those below it have finished

  // ---- Initial values of each particle ----

  ParticleShape shape = ParticleShape::CONE;
  float radius = 0.5f;
  vec3 boxSize{1, 1, 1};
  float spread = 25;   // the largest angle between the cone's axis and its side, in degrees
  vec3 axis{0, 1, 0};  // in the object's local space
  Range lifetime = 1;
  Range speed = 1;
  Range size = 0.2f;  // the length of the longer side
  Range angle = 0;
  Range spin = 0;
  Gradient startColors;                // each particle takes a random colour from this gradient
  std::vector<const Sprite*> sprites;  // each particle takes a random one; plain squares if empty

  // ---- Changes during a particle's life ----

  float gravity = 0;  // downwards in world space, in units per second squared
  float drag = 0;     // air resistance; at 1, about a third of the speed is left after a second
  Curve sizeOverLife{1};
  Gradient colorOverLife;
  bool inWorld = false;  // particles don't follow the object once they have been emitted
  // If above 0, particles point in the direction in which they move, and become longer by this value times
  // their speed.
  float stretch = 0;
  bool additive = false;    // blends additively, unless a material is set
  Color color{1, 1, 1, 1};  // multiplies the colour of every particle

  // ---- Playback. With WITH_CHILDREN, a call also applies to the particle systems below this one ----

  enum Reach { WITH_CHILDREN, ALONE };
  // Starts from the beginning, or continues after a pause. Existing particles stay.
  void Play(Reach reach = WITH_CHILDREN);
  // Stops emitting. Existing particles remain until they expire.
  void Stop(Reach reach = WITH_CHILDREN);
  // Freezes all particles.
  void Pause(Reach reach = WITH_CHILDREN);
  void Clear(Reach reach = WITH_CHILDREN);

  // Emits this many particles immediately, even if the system isn't playing.
  void Emit(int count);

  bool IsPlaying() const { return playing && !paused; }
  bool IsPaused() const { return paused; }
  // Whether this system or one below it is emitting or still has particles.
  bool IsAlive() const;

  // Seconds until the last particle of this system and those below it is gone, or infinity if one of them
  // loops. Works on templates, too.
  float TotalDuration() const;

  // The current particles, which can be read and changed. They are in world space if inWorld is set,
  // otherwise in the object's local space.
  std::vector<Particle> particles;

  Bounds WorldBounds() const override;
  void Draw(Painter& painter) const override;
  void EachLateFrame() override;

 protected:
  void ActivationChanged() override;

 private:
  template <class F>
  void ForAll(Reach reach, F call);
  void Pass(float seconds);
  void Throw(int count, float seconds, float first = 0, float each = 0);
  void Begin(Particle& particle, vec3 shift);
  void Move(float seconds);

  bool hasBegun = false;
  bool playing = false;
  bool paused = false;
  float time = 0;               // within the current cycle
  float emissionRemainder = 0;  // the fraction of the next particle that has accumulated so far
  vec3 lastPlace{0};            // the object's position in the last frame
};

}  // namespace qv
