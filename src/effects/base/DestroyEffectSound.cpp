/*
 * Listens to the sound requests of all effects and turns those of the effect on its own object
 * into audio events, with the step as the index into the configured list.
 */
#include "effects/base/DestroyEffectSound.h"

#include "core/AudioEventsBroadcaster.h"
#include "effects/base/DestroyEffect.h"
#include "platform/describe/Describe.h"

namespace qv {

void DestroyEffectSound::Describe(ClassDescription& is) {
  is.Named("DestroyEffectSound");
  is.Field("destroyEffectAudioEvents", &DestroyEffectSound::destroyEffectAudioEvents);
}

void DestroyEffectSound::WhenCreated() {
  DestroyEffect::OnDestroyEffectSFXRequested.Subscribe(this, &DestroyEffectSound::HandleOnSFXRequested);
}

void DestroyEffectSound::HandleOnSFXRequested(DestroyEffect& effect, int step) {
  // A negative step becomes a huge unsigned number, so the size check rejects it too. With two
  // events, step 2 is ignored.
  const auto place = static_cast<std::size_t>(step);
  if (&effect.Object() != &Object() || place >= destroyEffectAudioEvents.size()) return;
  AudioEventsBroadcaster::SendAudioEvent(destroyEffectAudioEvents[place]);
}

}  // namespace qv
