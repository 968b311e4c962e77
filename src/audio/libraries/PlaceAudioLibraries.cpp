/*
 * Passes the sound event names stored in the libraries, or given by the caller, on to
 * AudioEventsBroadcaster. No record is kept of what has been started, so a repetitive sound has to
 * be stopped with the same name that started it.
 */
#include "audio/libraries/PlaceAudioLibraries.h"

#include "core/AudioEventsBroadcaster.h"
#include "platform/describe/Describe.h"
#include "platform/sound/SoundClip.h"

namespace qv {

void BoardAudioLibrary::Describe(ClassDescription& is) {
  is.Named("BoardAudioLibrary");
  is.Field("levelMusic", &BoardAudioLibrary::levelMusic);
}

void BoardAudioLibrary::ReproduceMusicClip() const { AudioEventsBroadcaster::SendAudioEvent(levelMusic); }

void MapAudioLibrary::Describe(ClassDescription& is) {
  // Takes over the description of BoardAudioLibrary, so levelMusic is a field here too.
  is.Extends<BoardAudioLibrary>();
  is.Named("MapAudioLibrary");
  is.Field("projectorFirstPass", &MapAudioLibrary::projectorFirstPass);
  is.Field("projectorLoop", &MapAudioLibrary::projectorLoop);
  is.Field("triggers", &MapAudioLibrary::triggers);
}

void GameUiAudioLibrary::Describe(ClassDescription& is) {
  is.Named("GameUiAudioLibrary");
  is.Field("goalReachedAudioEvent", &GameUiAudioLibrary::goalReachedAudioEvent);
}

void GameUiAudioLibrary::StartRepetitiveSound(const std::string& repetitiveSound) const {
  AudioEventsBroadcaster::SendAudioEvent(repetitiveSound);
}

void GameUiAudioLibrary::StopRepetitiveSound(const std::string& repetitiveSound) const {
  AudioEventsBroadcaster::SendAudioEvent(repetitiveSound, EventOption::STOP);
}

void GameUiAudioLibrary::ReproduceRepetitiveClip(const std::string& repetitiveSound) const {
  // Sends the same request as StartRepetitiveSound; nothing here makes the sound repeat.
  AudioEventsBroadcaster::SendAudioEvent(repetitiveSound);
}

void GameUiAudioLibrary::ReproduceGoalReachedClip() const {
  AudioEventsBroadcaster::SendAudioEvent(goalReachedAudioEvent);
}

}  // namespace qv
