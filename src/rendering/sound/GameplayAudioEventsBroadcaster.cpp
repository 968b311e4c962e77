#include "rendering/sound/GameplayAudioEventsBroadcaster.h"

#include "effects/classic/ClassicColorBombs.h"
#include "effects/pairs/PairRules.h"
#include "engine/flow/Match3Logic.h"
#include "engine/gravity/TileGravityController.h"
#include "engine/reshuffle/BoardShuffleController.h"
#include "engine/swap/BoardAnimations.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"
#include "rendering/tiles/TileBounceEffect.h"
#include "tiles/BombTile.h"
#include "tiles/ColorBombTile.h"
#include "tiles/CrystalBombTile.h"
#include "tiles/DirectionalDestroyTile.h"

namespace qv {

void GameplayAudioEventsBroadcaster::Describe(ClassDescription& is) {
  is.Named("GameplayAudioEventsBroadcaster");
}

void GameplayAudioEventsBroadcaster::WhenCreated() {
  using Relay = GameplayAudioEventsBroadcaster;
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(this, &Relay::HandleOnAnyTileDestroyed);
  TriggerTile::OnTriggerTilesCombined.Subscribe(this, &Relay::HandleOnTriggerTilesCombined);
  CombinedDirectionalWithDirectional::OnDirectionalWithDirectionalDestroyed.Subscribe(
      this, &Relay::HandleOnDirectionalWithDirectionalDestroyed);
  ColorBombTile::OnColorBombTileDestroyed.Subscribe(this, &Relay::HandleOnColorBombTileDestroyed);
  CrystalBombTile::OnCrystalBombTileCreated.Subscribe(this, &Relay::HandleOnCrystalBombTileCreated);
  CrystalBombTile::OnCrystalBombTileDestroyed.Subscribe(this, &Relay::HandleOnCrystalBombTileDestroyed);
  ColorBombColorBombDestroyEffect::OnCBombCBombDestroyed.Subscribe(this, &Relay::HandleOnCBombCBombDestroyed);
  CombinedDirectionalWithBomb::OnDirectWithBombDestroyed.Subscribe(this,
                                                                   &Relay::HandleOnDirectWithBombDestroyed);
  DirectionalDestroyTile::OnAnyDirectionalTileDestroyed.Subscribe(
      this, &Relay::HandleOnAnyDirectionalTileDestroyed);
  BombTile::OnAnyBombTileDestroyed.Subscribe(this, &Relay::HandleOnAnyBombTileDestroyed);
  BoardAnimations::OnUserStartedTilesSwitch.Subscribe(this, &Relay::HandleOnUserStartedTilesSwitch);
  BoardAnimations::OnUserTilesSwitchBad.Subscribe(this, &Relay::HandleOnUserTilesSwitchBad);
  TileGravityController::OnCompletedFall.Subscribe(this, &Relay::HandleOnCompletedFall);
  Match3Logic::OnDestroyLastFoundMatches.Subscribe(this, &Relay::HandleOnDestroyLastFoundMatches);
  Match3Logic::OnWinGame.Subscribe(this, &Relay::HandleOnWinGame);
  Match3Logic::OnLoseGame.Subscribe(this, &Relay::HandleOnLoseGame);
  BoardShuffleController::OnBoardShuffleRequired.Subscribe(this, &Relay::HandleOnBoardShuffleRequired);
  TileBounceEffect::OnTileBounced.Subscribe(this, &Relay::HandleOnTileBounced);
}

}  // namespace qv
