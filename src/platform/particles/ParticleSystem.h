#pragma once

#include <vector>

#include "platform/animate/Curve.h"
#include "platform/animate/Gradient.h"
#include "platform/draw/Renderer.h"
#include "platform/particles/Range.h"

namespace qv {

class EnumNames;
class Sprite;

// Where particles come into being, and which way they fly off: from one point or from inside of a ball in all
// directions, from a disc outwards in its plane, from inside of a box along the axis, or from a disc in a
// cone around the axis.
enum class ParticleShape { POINT, BALL, DISC, BOX, CONE };
const EnumNames& NamesOf(ParticleShape);

// Many particles at one moment.
struct ParticleBurst {
  static void Describe(ClassDescription& is);
  float time = 0;
  Range count = 10;
};

// One of the little pictures that a particle system throws about.
struct Particle {
  vec3 position{0};
  vec3 velocity{0};
  float angle = 0;  // degrees
  float spin = 0;   // degrees a second
  float size = 1;
  Color color{1, 1, 1, 1};
  float age = 0;
  float lifetime = 1;
  int sprite = 0;
};

// Sparks, dust, smoke: throws out particles that fly, change and vanish. It works the same without a window,
// where nothing is drawn. By itself it plays when its object becomes active.
class ParticleSystem : public Renderer {
 public:
  static void Describe(ClassDescription& is);

  // ---- When particles appear ----

  float duration = 5;  // seconds of one round
  bool loop = true;
  bool playsAtOnce = true;
  float rate = 10;  // particles a second; may be changed at any time
  std::vector<ParticleBurst> bursts;
  int most = 1000;              // never more at one time
  bool destroysItself = false;  // its object ends when it and all below it have finished

  // ---- How they begin ----

  ParticleShape shape = ParticleShape::CONE;
  float radius = 0.5f;
  vec3 boxSize{1, 1, 1};
  float spread = 25;   // degrees of the cone
  vec3 axis{0, 1, 0};  // in the object's own space
  Range lifetime = 1;
  Range speed = 1;
  Range size = 0.2f;  // of the longer side
  Range angle = 0;
  Range spin = 0;
  Gradient startColors;                // each takes one out of these
  std::vector<const Sprite*> sprites;  // each takes one of these; plain squares if there is none

  // ---- How they live ----

  float gravity = 0;  // downwards in the world, units a second each second
  float drag = 0;     // how fast air slows them: at 1 a third of the speed is left after a second
  Curve sizeOverLife{1};
  Gradient colorOverLife;
  bool inWorld = false;     // once thrown out they no longer follow the object
  float stretch = 0;        // turned along their way and longer by this times their speed
  bool additive = false;    // adds light instead of covering, unless a material says otherwise
  Color color{1, 1, 1, 1};  // of all of them

  // ---- Playing; all of it holds for the systems below as well, unless only this one is meant ----

  enum Reach { WITH_CHILDREN, ALONE };
  // Begins from the start, or goes on after a pause. Particles that are still flying stay.
  void Play(Reach reach = WITH_CHILDREN);
  // Throws out no more.
  void Stop(Reach reach = WITH_CHILDREN);
  // Holds all particles where they are.
  void Pause(Reach reach = WITH_CHILDREN);
  void Clear(Reach reach = WITH_CHILDREN);

  // Throws out this many at once, also when it does not play.
  void Emit(int count);

  bool IsPlaying() const { return playing && !paused; }
  bool IsPaused() const { return paused; }
  // True while it throws out particles or some are left, here or below.
  bool IsAlive() const;

  // How long it all lasts until the last particle is gone, here and below, read from a template as well.
  // Without end if something loops.
  float TotalDuration() const;

  // The particles that fly now, to be read and changed: in the world's space if inWorld, else in the
  // object's.
  std::vector<Particle> particles;

  Bounds WorldBounds() const override;
  void Draw(Painter& painter) const override;
  void EachLateFrame() override;

 protected:
  void WorkChanged() override;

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
  float time = 0;     // in the present round
  float owed = 0;     // parts of particles that the rate has not yet made whole
  vec3 lastPlace{0};  // where the object was in the last frame
};

}  // namespace qv
