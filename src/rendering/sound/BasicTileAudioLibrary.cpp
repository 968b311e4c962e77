#include "rendering/sound/BasicTileAudioLibrary.h"

#include "core/AudioEventsBroadcaster.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/describe/Describe.h"

namespace qv {

void BasicTileAudioLibrary::Describe(ClassDescription& is) {
  is.Named("BasicTileAudioLibrary");
  is.Field("created", &BasicTileAudioLibrary::created);
  is.Field("activated", &BasicTileAudioLibrary::activated);
  is.Field("destroyed", &BasicTileAudioLibrary::destroyed);
  is.Field("matched", &BasicTileAudioLibrary::matched);
  is.Field("falling", &BasicTileAudioLibrary::falling);
  is.Field("playAfterStartGame", &BasicTileAudioLibrary::playAfterStartGame);
}

void BasicTileAudioLibrary::Play(const std::string& event) const {
  if (event.empty()) return;
  const bool isPlayed =
      Match3Manager::IsInstanceValid() && Match3Manager::Instance()->logic->IsMatch3EngineGameStarted();
  if (isPlayed || !playAfterStartGame) AudioEventsBroadcaster::SendAudioEvent(event);
}

}  // namespace qv
