#include "audio/RegisterAudio.h"

#include "audio/BasicTileAudioLibrary.h"
#include "audio/GameSounds.h"
#include "audio/QvGameplayAudioEventsBroadcaster.h"
#include "platform/describe/Family.h"

namespace qv {

void RegisterAudio() {
  Family<Component>::All()
      .Add<BasicTileAudioLibrary>()
      .Add<GameSounds>()
      .Add<QvGameplayAudioEventsBroadcaster>();
}

}  // namespace qv
