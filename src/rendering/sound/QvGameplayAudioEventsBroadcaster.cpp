#include "rendering/sound/QvGameplayAudioEventsBroadcaster.h"

#include "core/AudioEventsBroadcaster.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

void RaiseSound(const std::string& event, int times = 1) {
  for (int i = 0; i < times; ++i) AudioEventsBroadcaster::SendAudioEvent(event);
}

}  // namespace

void QvGameplayAudioEventsBroadcaster::Describe(ClassDescription& is) {
  is.Named("QvGameplayAudioEventsBroadcaster");
}

void QvGameplayAudioEventsBroadcaster::WhenCreated() { GameplayAudioEventsBroadcaster::WhenCreated(); }

Routine QvGameplayAudioEventsBroadcaster::SoundRegrowth() {
  if (std::exchange(isRegrowthDue, true)) co_return;
  co_await NextFrame();
  RaiseSound("Board_Effect_RegenerateSand_Quicksand");
  isRegrowthDue = false;
}

// Once for each line that flies.
void QvGameplayAudioEventsBroadcaster::HandleOnDirectionalWithDirectionalDestroyed(TriggerTile&,
                                                                                   TriggerTile&) {
  RaiseSound("Board_DirectionalActivate", 2);
}

void QvGameplayAudioEventsBroadcaster::HandleOnDirectWithBombDestroyed() {
  RaiseSound("Board_DirectionalActivate", 6);
}

void QvGameplayAudioEventsBroadcaster::HandleOnCBombCBombDestroyed() {
  RaiseSound("Board_ColorBombColorBombDestroyed");
}

void QvGameplayAudioEventsBroadcaster::HandleOnUserStartedTilesSwitch(AbstractTile&, AbstractTile*) {
  RaiseSound("Board_Switch_Forward");
}

void QvGameplayAudioEventsBroadcaster::HandleOnUserTilesSwitchBad(AbstractTile&, AbstractTile*) {
  RaiseSound("Board_Switch_Back");
}

void QvGameplayAudioEventsBroadcaster::HandleOnBoardShuffleRequired() {
  RaiseSound("Board_BoardShuffleRequired");
}

void QvGameplayAudioEventsBroadcaster::HandleOnTileBounced(AbstractTile&) { RaiseSound("Board_TileBounced"); }

}  // namespace qv
