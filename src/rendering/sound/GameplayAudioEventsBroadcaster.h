#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class BombTile;
class ColorBombTile;
class CrystalBombTile;
class DirectionalDestroyTile;
class TriggerTile;

// Subscribes to all gameplay events that may need a sound. Subclasses override the handlers for the events
// that they play sounds for.
class GameplayAudioEventsBroadcaster : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

 protected:
  virtual void HandleOnAnyTileDestroyed(AbstractTile&) {}
  virtual void HandleOnTriggerTilesCombined(int, int) {}
  virtual void HandleOnDirectionalWithDirectionalDestroyed(TriggerTile&, TriggerTile&) {}
  virtual void HandleOnColorBombTileDestroyed(ColorBombTile&) {}
  virtual void HandleOnCrystalBombTileCreated(CrystalBombTile&) {}
  virtual void HandleOnCrystalBombTileDestroyed(CrystalBombTile&) {}
  virtual void HandleOnCBombCBombDestroyed() {}
  virtual void HandleOnDirectWithBombDestroyed() {}
  virtual void HandleOnAnyDirectionalTileDestroyed(DirectionalDestroyTile&) {}
  virtual void HandleOnAnyBombTileDestroyed(BombTile&) {}
  virtual void HandleOnUserTilesSwitchBad(AbstractTile&, AbstractTile*) {}
  virtual void HandleOnUserStartedTilesSwitch(AbstractTile&, AbstractTile*) {}
  virtual void HandleOnCompletedFall(AbstractTile&) {}
  virtual void HandleOnDestroyLastFoundMatches() {}
  virtual void HandleOnWinGame() {}
  virtual void HandleOnLoseGame() {}
  virtual void HandleOnBoardShuffleRequired() {}
  virtual void HandleOnTileBounced(AbstractTile&) {}
};

}  // namespace qv
