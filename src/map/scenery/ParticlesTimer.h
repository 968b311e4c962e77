#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class ParticleSystem;

// When a gust of wind blows, and how it sounds.
class ParticleSystemTiming : public Component {
 public:
  static void Describe(ClassDescription& is);

  void Emit();

  Ref<ParticleSystem> particle;
  float firstEmission = 0;  // seconds before the first
  float emissionRate = 1;   // and between the others
  bool emitOnce = false;
  std::string windAudioEvents;
};

// Keeps the timetable of such gusts: those that it names, or else all below it.
class ParticlesTimer : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  std::vector<Ref<ParticleSystemTiming>> particlesTiming;

 private:
  static Routine Keep(Ref<ParticleSystemTiming> timing);
};

}  // namespace qv
