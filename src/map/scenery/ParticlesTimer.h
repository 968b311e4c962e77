#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class ParticleSystem;

// The schedule and the sound of a gust of wind.
class ParticleSystemTiming : public Component {
 public:
  static void Describe(ClassDescription& is);

  void Emit();

  Ref<ParticleSystem> particle;
  float firstEmission = 0;  // seconds before the first gust
  float emissionRate = 1;   // seconds between two gusts
  bool emitOnce = false;
  std::string windAudioEvents;
};

// Plays gusts of wind according to their schedules. The list defaults to all gusts on and below the object.
class ParticlesTimer : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  std::vector<Ref<ParticleSystemTiming>> particlesTiming;

 private:
  static Routine Keep(Ref<ParticleSystemTiming> timing);
};

}  // namespace qv
