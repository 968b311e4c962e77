#pragma once

#include "rendering/sound/GameplayAudioEventsBroadcaster.h"

namespace qv {

// Raises the sounds of what happens in a level and belongs to no single tile's library.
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

  // However many blockers grow back in one frame, they make one sound, in the next.
  Routine SoundRegrowth();

  bool isRegrowthDue = false;
};

}  // namespace qv
