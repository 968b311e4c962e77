/*
 * Runs a separate routine for each gust of wind, so that their schedules don't delay one another.
 * WhenStarted gathers the schedules and starts Keep for each, and Keep waits and calls Emit, which
 * plays particles and sound together.
 */
#include "map/scenery/ParticlesTimer.h"

#include "core/AudioEventsBroadcaster.h"
#include "platform/describe/Describe.h"
#include "platform/particles/ParticleSystem.h"

namespace qv {

void ParticleSystemTiming::Describe(ClassDescription& is) {
  is.Named("ParticleSystemTiming");
  is.Field("particle", &ParticleSystemTiming::particle, is.FROM_TREE);
  is.Field("firstEmission", &ParticleSystemTiming::firstEmission);
  is.Field("emissionRate", &ParticleSystemTiming::emissionRate);
  is.Field("emitOnce", &ParticleSystemTiming::emitOnce);
  is.Field("windAudioEvents", &ParticleSystemTiming::windAudioEvents);
}

void ParticleSystemTiming::Emit() {
  particle->Play();
  AudioEventsBroadcaster::Send3DAudioEvent(windAudioEvents, &Object());
}

void ParticlesTimer::Describe(ClassDescription& is) {
  is.Named("ParticlesTimer");
  is.Field("particlesTiming", &ParticlesTimer::particlesTiming);
}

void ParticlesTimer::WhenStarted() {
  // A list filled in by content is used as it is; the search only runs for an empty one.
  if (particlesTiming.empty())
    for (auto* timing : Object().FindAllInTree<ParticleSystemTiming>()) particlesTiming.push_back(timing);
  for (const Ref<ParticleSystemTiming>& timing : particlesTiming) Start(Keep(timing));
}

Routine ParticlesTimer::Keep(Ref<ParticleSystemTiming> timing) {
  co_await Seconds(timing->firstEmission);
  // The reference is tested after every wait, as the gust may have gone meanwhile. With
  // firstEmission 2 and emissionRate 5, gusts come after about 2, 7 and 12 seconds; with emitOnce,
  // only the first.
  while (timing) {
    timing->Emit();
    if (timing->emitOnce) break;
    co_await Seconds(timing->emissionRate);
  }
}

}  // namespace qv
