#pragma once

#include "rendering/sound/GameplayAudioEventsBroadcaster.h"

namespace qv {

// Plays the sounds for gameplay events that aren't covered by the audio library of a single tile.
class QvGameplayAudioEventsBroadcaster : public GameplayAudioEventsBroadcaster {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

 private:
  void HandleOnDirectionalWithDirectionalDestroyed(TriggerTile&, TriggerTile&) override;
  void HandleOnCBombCBombDestroyed() override;
  void HandleOnDirectWithBombDestroyed() override;
  void HandleOnUserTilesSwitchBad(AbstractTile&, AbstractTile*) override;
  void HandleOnUserStartedTilesSwitch(AbstractTile&, AbstractTile*) override;
  void HandleOnBoardShuffleRequired() override;
  void HandleOnTileBounced(AbstractTile&) override;

  // Plays a single sound in the next frame, regardless of how many blockers grow back in this frame.
  Routine SoundRegrowth();

  bool isRegrowthDue = false;
};

}  // namespace qv
