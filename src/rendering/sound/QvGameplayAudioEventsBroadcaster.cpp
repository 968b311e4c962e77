#include "rendering/sound/QvGameplayAudioEventsBroadcaster.h"

#include "core/AudioEventsBroadcaster.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "rendering/tiles/TileBounceEffect.h"

namespace qv {

void QvGameplayAudioEventsBroadcaster::Describe(ClassDescription& is) {
  is.Named("QvGameplayAudioEventsBroadcaster");
}

void QvGameplayAudioEventsBroadcaster::WhenCreated() {
  TileBounceEffect::OnTileBounced.Subscribe(
      this, [](AbstractTile&) { AudioEventsBroadcaster::SendAudioEvent("Board_TileBounced"); });
  Button::OnAnyClick.Subscribe(this,
                               [](Button&) { AudioEventsBroadcaster::SendAudioEvent("UI_Button_click"); });
}

}  // namespace qv
