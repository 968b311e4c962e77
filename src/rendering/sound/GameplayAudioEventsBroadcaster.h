#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class BombTile;
class ColorBombTile;
class CrystalBombTile;
class DirectionalDestroyTile;
class TriggerTile;

// Hears all that happens in a level and could be worth a sound. Which of it is, a subclass says.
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
