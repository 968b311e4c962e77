/*
 * Turns a tile's events into named audio events. On creation, the library completes its set of
 * names, first from the template and then from the defaults for the tile's type. Each request then
 * passes through ReproduceAudio, which stays silent while the board is being set up and chooses
 * between the plain and the free-fall name.
 */
#include "rendering/sound/BasicTileAudioLibrary.h"

#include "audio/MasterSoundManager.h"
#include "board/AbstractTile.h"
#include "core/AudioEventsBroadcaster.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

// Null when no level is running. Callers then treat the game as not started and not in free fall.
const Match3Logic* EngineOfLevel() {
  return Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->logic.Get() : nullptr;
}

}  // namespace

void BasicTileAudioLibrary::Describe(ClassDescription& is) {
  is.Named("BasicTileAudioLibrary");
  DescribeTileAudioEvents<BasicTileAudioLibrary>(is);
  is.Field("playAfterStartGame", &BasicTileAudioLibrary::playAfterStartGame);
}

void SpecialTileAudioLibrary::Describe(ClassDescription& is) {
  is.Extends<BasicTileAudioLibrary>();
  is.Named("SpecialTileAudioLibrary");
}

void BasicTileAudioLibrary::WhenCreated() {
  AbstractAudioLibrary::WhenCreated();
  const Match3Logic* engine = EngineOfLevel();
  gameStarted = engine && engine->IsMatch3EngineGameStarted();
  // A tile created during play has already missed the event, so it takes the state from the engine
  // instead.
  if (!gameStarted) Match3Logic::OnStartGame.Subscribe(this, &BasicTileAudioLibrary::HandleOnStartGame);

  // A missing free-fall sound falls back to the plain one. This runs before FillIn, so it copies
  // only names that are already set at this point.
  if (freeFallCreated.empty()) freeFallCreated = created;
  if (freeFallActivated.empty()) freeFallActivated = activated;
  if (freeFallDestroyed.empty()) freeFallDestroyed = destroyed;
  if (freeFallMatched.empty()) freeFallMatched = matched;
  if (freeFallFalling.empty()) freeFallFalling = falling;

  const auto* tile = Object().Find<AbstractTile>();
  const MasterSoundManager* master = MasterSoundManager::Instance();
  const auto* table = master ? master->Object().Find<AutoAssignAudioEvents>() : nullptr;
  // The defaults need a tile on this object and a table on the sound manager's object. Without
  // either, the names stay as they are.
  if (tile && table) table->FillIn(tile->tileType, *this);
}

void BasicTileAudioLibrary::HandleOnStartGame(int) {
  gameStarted = true;
  Match3Logic::OnStartGame.Unsubscribe(this, &BasicTileAudioLibrary::HandleOnStartGame);
}

void BasicTileAudioLibrary::ReproduceAudio(const std::string& plain, const std::string& inFreeFall) const {
  const Match3Logic* engine = EngineOfLevel();
  const bool isFreeFall = engine && engine->IsFreeFall();
  // OnStartGame isn't raised for tiles that are created during a pause or after the last move, so check the
  // engine's state as well.
  const bool isPlayed = gameStarted || isFreeFall || (engine && engine->IsMatch3EngineGameStarted());
  // With playAfterStartGame off, sounds are played during setup too.
  if (playAfterStartGame && !isPlayed) return;
  const std::string& event = isFreeFall ? inFreeFall : plain;
  // Checked after the test above, so a missing name isn't reported while sounds are held back.
  if (event.empty()) return LogError("ReproduceAudio");
  AudioEventsBroadcaster::SendAudioEvent(event);
}

}  // namespace qv
