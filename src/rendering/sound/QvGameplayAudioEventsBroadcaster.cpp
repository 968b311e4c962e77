#include "rendering/sound/QvGameplayAudioEventsBroadcaster.h"

#include "core/AudioEventsBroadcaster.h"
#include "engine/blockers/MetalGemBlockerTile.h"
#include "engine/blockers/QuickSandBlockerTile.h"
#include "engine/blockers/SurpriseBlockerTile.h"
#include "levelflow/BattleTurns.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

void RaiseSound(const std::string& event, int times = 1) {
  for (int i = 0; i < times; ++i) AudioEventsBroadcaster::SendAudioEvent(event);
}

// Returns a handler that plays a sound when a blocker is destroyed. Some blockers also raise their
// "destroyed" event for hits that they survive, but their renderers play the sounds for those.
auto PlayWhenDestroyed(const char* event) {
  return [event](const BlockerTile& blocker) {
    if (blocker.NumLayers() < 1) RaiseSound(event);
  };
}

}  // namespace

void QvGameplayAudioEventsBroadcaster::Describe(ClassDescription& is) {
  is.Named("QvGameplayAudioEventsBroadcaster");
}

void QvGameplayAudioEventsBroadcaster::WhenCreated() {
  GameplayAudioEventsBroadcaster::WhenCreated();
  QuickSandBlockerTile::OnQuickSandTileDestroyed.Subscribe(this,
                                                           PlayWhenDestroyed("Board_QuickSand_Destroyed"));
  SurpriseBlockerTile::OnSurpriseBlockerTileDestroyed.Subscribe(
      this, PlayWhenDestroyed("Board_SurpriseBlocker_Destroyed"));
  MetalGemBlockerTile::OnMetalGemBlockerTileDestroyed.Subscribe(
      this, PlayWhenDestroyed("Board_MetalGemBlocker_Destroyed"));
  BattleTurns::OnTurnChanged.Subscribe(this, [](BattleTurns::TurnStates) { RaiseSound("UI_ChangeTurn"); });
  BlockerTile::OnHasBlockerRegenerated.Subscribe(this, [this](BlockerTile&) { Start(SoundRegrowth()); });
}

Routine QvGameplayAudioEventsBroadcaster::SoundRegrowth() {
  if (std::exchange(isRegrowthDue, true)) co_return;
  co_await NextFrame();
  RaiseSound("Board_Effect_RegenerateSand_Quicksand");
  isRegrowthDue = false;
}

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
