/*
 * Passes sound requests on to one manager instance, which is created from a template when it is
 * first needed. WhenCreated or ManualInit sets initialized and then runs Init, which initialises
 * the instance and applies the stored settings. Requests go through Current, which returns null
 * while there is nothing to forward to; Required turns that null into an exception. The mute
 * settings for music and effects are also written to Preferences, so that Init can restore them in
 * the next session.
 */
#include "audio/MasterSoundManager.h"

#include "audio/AudioMixerManager.h"
#include "audio/SoundManagerBase.h"
#include "audio/sonaru/SonaruListener.h"
#include "platform/describe/Describe.h"
#include "platform/storage/Preferences.h"

namespace qv {

void MasterSoundManager::Describe(ClassDescription& is) {
  is.Named("MasterSoundManager");
  is.Field("AutoInit", &MasterSoundManager::AutoInit);
  is.Field("soundManagerTemplate", &MasterSoundManager::soundManagerTemplate);
  is.Field("audioMixerManager", &MasterSoundManager::audioMixerManager, is.FROM_OBJECT);
  is.Field("moveToSonaruAudioListenerPosition", &MasterSoundManager::moveToSonaruAudioListenerPosition,
           is.FROM_TREE);
}

void MasterSoundManager::WhenCreated() {
  if (!AutoInit) return;
  // This has to come before Init. Otherwise Current returns null and the stored settings reach no
  // manager.
  initialized = true;
  Init();
}

// The argument serves as a template and does not handle requests itself. If an instance already
// exists, Current keeps it and the new template does not replace it.
void MasterSoundManager::ManualInit(SoundManagerBase& soundManager) {
  initialized = true;
  soundManagerTemplate = &soundManager;
  Init();
}

void MasterSoundManager::Init() {
  if (SoundManagerBase* manager = Current()) manager->Init();
  // A missing value counts as 1, so music is on by default. A stored value other than 1 mutes it
  // and is written back as 0 by the setter.
  SetMusicMute(Preferences::All().GetInt(MUSIC_KEY, 1) != 1);
  SetSFXMute(Preferences::All().GetInt(EFFECTS_KEY, 1) != 1);
}

SoundManagerBase* MasterSoundManager::Current() {
  if (initialized && !curSoundMgr && soundManagerTemplate) {
    curSoundMgr = &GetWorld().Instantiate(*soundManagerTemplate, &Object());
    curSoundMgr->SetOwner(*this);
  }
  return curSoundMgr.Get();
}

SoundManagerBase& MasterSoundManager::Required() {
  if (!Current()) throw std::invalid_argument("Sound Manager Prefab is null");
  return *curSoundMgr;
}

// ---- Events ----

void MasterSoundManager::SendSoundEvent(const std::string& eventName, EventOption option, Callback onFinish) {
  // Without a manager, onFinish is discarded without being called, so callers must not rely on it
  // to continue.
  if (Current()) curSoundMgr->SendSoundEvent(eventName, option, std::move(onFinish));
}

void MasterSoundManager::SendSoundEvent3D(const std::string& eventName, SoundSource& audioSource,
                                          EventOption option) {
  if (Current()) curSoundMgr->SendSoundEvent3D(eventName, audioSource, option);
}

void MasterSoundManager::SendSoundEvent3D(const std::string& eventName, SceneObject& sourceObject,
                                          EventOption option) {
  if (Current()) curSoundMgr->SendSoundEvent3D(eventName, sourceObject, option);
}

void MasterSoundManager::ChangeMusicState(const std::string& stateName, EventOption option,
                                          Callback onFinish) {
  if (Current()) curSoundMgr->ChangeMusicState(stateName, option, std::move(onFinish));
}

bool MasterSoundManager::IsPlaying(const std::string& eventName) {
  return Current() && curSoundMgr->IsPlaying(eventName);
}

float MasterSoundManager::GetAudioTime(const std::string& audioName) {
  return Current() ? curSoundMgr->GetAudioTime(audioName) : 0;
}

bool MasterSoundManager::ExistAudioEvent(const std::string& eventName) {
  return Current() && curSoundMgr->ExistAudioEvent(eventName);
}

bool MasterSoundManager::Enable3DAudio(SceneObject* listener) { return Required().Enable3DAudio(listener); }

void MasterSoundManager::Disable3DAudio(SceneObject* listener) {
  if (Current()) curSoundMgr->Disable3DAudio(listener);
}

// ---- Player settings ----

void MasterSoundManager::SetMusicMute(bool muted) {
  if (Current()) curSoundMgr->SetMusicMute(muted);
  // The setting is stored even without a manager, so that a later Init can apply it.
  Preferences::All().SetInt(MUSIC_KEY, muted ? 0 : 1);
  Preferences::All().Save();
}

void MasterSoundManager::SetSFXMute(bool muted) {
  // This has to come before SetVOMute. If it also mutes the voice while VOICE_KEY is 1, the later
  // call turns the voice back on.
  if (Current()) curSoundMgr->SetSFXMute(muted);
  Preferences::All().SetInt(EFFECTS_KEY, muted ? 0 : 1);
  Preferences::All().Save();
  // Some implementations also mute the voice here. Restore the player's separate setting for it.
  SetVOMute(Preferences::All().GetInt(VOICE_KEY, 1) == 0);
}

void MasterSoundManager::SetVOMute(bool muted) {
  if (Current()) curSoundMgr->SetVOMute(muted);
}

void MasterSoundManager::SetMasterMute(bool muted) {
  // This mute is not stored here, and Init does not restore it.
  if (Current()) curSoundMgr->SetMasterMute(muted);
}

bool MasterSoundManager::IsMusicMute() { return Required().IsMusicMute(); }
bool MasterSoundManager::IsSFXMute() { return Required().IsSFXMute(); }
bool MasterSoundManager::IsVOMute() { return Required().IsVOMute(); }

// ---- Loading ----

Routine MasterSoundManager::PreLoadSoundEventLists(std::vector<std::string> lists) {
  // The coroutine takes the lists by value, which keeps them alive while it is suspended. Without
  // a manager there is nothing to wait for.
  if (Current()) co_await curSoundMgr->PreLoadSoundEventLists(lists);
}

void MasterSoundManager::CleanUnusedLists() {
  if (Current()) curSoundMgr->CleanUnusedLists();
}

void MasterSoundManager::LoadAsset(const std::string& assetName, Callback onLoaded) {
  if (Current()) curSoundMgr->LoadAsset(assetName, std::move(onLoaded));
}

void MasterSoundManager::UnloadAsset(const std::string& assetName) {
  if (Current()) curSoundMgr->UnloadAsset(assetName);
}

bool MasterSoundManager::IsAssetLoaded(const std::string& assetName, bool& currentlyLoaded) {
  // Cleared first so that the caller also gets false when there is no manager.
  currentlyLoaded = false;
  // The result is true only if the manager returns true and also sets the flag.
  return Current() && curSoundMgr->IsAssetLoaded(assetName, currentlyLoaded) && currentlyLoaded;
}

bool MasterSoundManager::IsAssetLoaded(const std::string& assetName) {
  bool currentlyLoaded = false;
  return IsAssetLoaded(assetName, currentlyLoaded);
}

std::vector<std::string> MasterSoundManager::GetLoadedAssetsNames() {
  return Current() ? curSoundMgr->GetLoadedAssetsNames() : std::vector<std::string>();
}

}  // namespace qv
