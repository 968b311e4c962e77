/*
 * Passes sound requests on to the master sound manager, which is reached through the findMaster
 * pointer. A request first raises its event for listeners, so they hear of it even when there is
 * no master to play it. Delayed requests wait in QuorvaneUtils and then take the same path as
 * immediate ones.
 */
#include "core/AudioEventsBroadcaster.h"

#include "core/utils/QuorvaneUtils.h"

namespace qv {

void AudioEventsBroadcaster::Init() {
  if (ISoundManager* master = findMaster ? findMaster(FOUND_OR_MADE) : nullptr) master->Init();
}

ISoundManager* AudioEventsBroadcaster::Master() {
  if (!findMaster) return nullptr;
  // Init runs just when no master exists yet, so later requests don't initialise it again. The
  // second lookup may still return null.
  if (!findMaster(EXISTING)) Init();
  return findMaster(EXISTING);
}

void AudioEventsBroadcaster::SendAudioEvent(const std::string& eventName, EventOption option,
                                            Callback onFinish) {
  if (eventName.empty()) return;
  OnAudioEvent(eventName, option);
  if (ISoundManager* master = Master()) master->SendSoundEvent(eventName, option, std::move(onFinish));
}

void AudioEventsBroadcaster::SendAudioEvent(const std::string& eventName, float delay, EventOption option) {
  // The float selects the delayed overload, which ends in SendAudioEvent, so both kinds of delayed
  // request share one timer path.
  SendVOEvent(eventName, delay, option);
}

void AudioEventsBroadcaster::SendMusicEvent(const std::string& eventName, EventOption option,
                                            Callback onFinish) {
  if (eventName.empty()) return;
  OnMusicEvent(eventName, option);
  if (ISoundManager* master = Master()) master->ChangeMusicState(eventName, option, std::move(onFinish));
}

void AudioEventsBroadcaster::SendVOEvent(const std::string& eventName, EventOption option,
                                         Callback onFinish) {
  SendAudioEvent(eventName, option, std::move(onFinish));
}

void AudioEventsBroadcaster::SendVOEvent(const std::string& eventName, float delay, EventOption option,
                                         Callback onFinish) {
  // Tested before Instance() is used; a request made during shutdown is dropped.
  if (QuorvaneUtils::AppIsQuitting()) return;
  // Captures copies, because the caller's strings may be gone when the delay ends. Listeners are
  // told then, not now, and an empty name is also rejected then.
  QuorvaneUtils::Instance()->DoAfterSeconds(delay, [=] { SendAudioEvent(eventName, option, onFinish); });
}

void AudioEventsBroadcaster::Send3DAudioEvent(const std::string& eventName, SceneObject* sourceObject,
                                              EventOption option) {
  if (eventName.empty() || !sourceObject) return;
  OnAudioEvent(eventName, option);
  if (ISoundManager* master = Master()) master->SendSoundEvent3D(eventName, *sourceObject, option);
}

void AudioEventsBroadcaster::Send3DAudioEvent(const std::string& eventName, SoundSource* audioSource) {
  if (eventName.empty() || !audioSource) return;
  // This overload has no option, so listeners are told PLAY.
  OnAudioEvent(eventName, EventOption::PLAY);
  if (ISoundManager* master = Master()) master->SendSoundEvent3D(eventName, *audioSource);
}

bool AudioEventsBroadcaster::IsPlaying(const std::string& eventName) {
  ISoundManager* master = Master();
  return master && master->IsPlaying(eventName);
}

float AudioEventsBroadcaster::GetAudioTime(const std::string& audioName) {
  ISoundManager* master = Master();
  // Without a master the result is 0, which can't be told apart from a sound at its very start.
  return master ? master->GetAudioTime(audioName) : 0;
}

bool AudioEventsBroadcaster::ExistAudioEvent(const std::string& eventName) {
  ISoundManager* master = Master();
  return master && master->ExistAudioEvent(eventName);
}

}  // namespace qv
