/*
 * Makes the audio classes known to the class registries and connects the event broadcaster to the
 * master sound manager. The connection is a lookup function, so the manager is fetched when
 * somebody asks for it and not during registration. Components and resources go into separate
 * registries.
 */
#include "audio/RegisterAudio.h"

#include "audio/AudioMixerManager.h"
#include "audio/MasterSoundManager.h"
#include "audio/device/IPodPlayerEventsHandler.h"
#include "audio/glent/SoundManager5.h"
#include "audio/glent/SoundManagerGlent.h"
#include "audio/guide/M7VZAudiosManager.h"
#include "audio/libraries/AutoAssignAudioEvents.h"
#include "audio/libraries/ButtonClickSound.h"
#include "audio/libraries/EventSenders.h"
#include "audio/libraries/PlaceAudioLibraries.h"
#include "audio/pools/AudioPoolManager.h"
#include "audio/pools/SoundManager.h"
#include "audio/sonaru/SonaruAudioAsset.h"
#include "audio/sonaru/SonaruListener.h"
#include "audio/sonaru/SonaruPlayer.h"
#include "audio/sonaru/SoundManagerSonaru.h"
#include "core/AudioEventsBroadcaster.h"
#include "platform/describe/ClassRegistry.h"

namespace qv {

namespace {

// Returns null once the application is quitting, whatever the lookup, so that shutdown code can't
// bring the manager back. With EXISTING, validity is tested before Instance() is called, so the
// caller gets null if there is no manager yet. Callers must therefore be prepared for null.
ISoundManager* FindMasterSoundManager(AudioEventsBroadcaster::Lookup lookup) {
  if (MasterSoundManager::AppIsQuitting()) return nullptr;
  if (lookup == AudioEventsBroadcaster::EXISTING && !MasterSoundManager::IsInstanceValid()) return nullptr;
  return MasterSoundManager::Instance();
}

}  // namespace

void RegisterAudio() {
  // Hands over the function itself, not its result, so registering doesn't touch the manager.
  AudioEventsBroadcaster::findMaster = FindMasterSoundManager;
  ClassRegistry<Component>::All()
      .Add<MasterSoundManager>()
      .Add<AudioMixerManager>()
      .Add<SoundManagerSonaru>()
      .Add<SonaruPlayer>()
      .Add<SonaruAudioAsset>()
      .Add<AudioListenerForSonaru>()
      .Add<MoveToSonaruAudioListenerPosition>()
      .Add<SoundManagerGlent>()
      .Add<SoundManager5>()
      .Add<AudioPoolManager>()
      .Add<MusicPoolManager>()
      .Add<AudioSourceController>()
      .Add<SoundManager>()
      .Add<M7VZAudiosManager>()
      .Add<BoardAudioLibrary>()
      .Add<GameUiAudioLibrary>()
      .Add<AutoAssignAudioEvents>()
      .Add<UsualClickSound>()
      .Add<SendAudioEvent>();
  // SoundEventList derives from Resource, not from Component, and so belongs in the registry of
  // that base class.
  ClassRegistry<Resource>::All().Add<SoundEventList>();

  // Not used by the game yet.
  ClassRegistry<Component>::All()
      .Add<IPodPlayerEventsHandler>()
      .Add<MapAudioLibrary>()
      .Add<ButtonClickSound>()
      .Add<AudioSourceEventSender>()
      .Add<BasicMusicSound>()
      .Add<SoundPlayer>();
}

}  // namespace qv
