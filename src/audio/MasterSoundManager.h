#pragma once

#include "core/ISoundManager.h"
#include "core/Singleton.h"

namespace qv {

class AudioMixerManager;
class MoveToSonaruAudioListenerPosition;
class SoundManagerBase;

// The one sound object of the game. It remembers the player's switches, and hands everything else to the
// implementation that its template names. Without one, requests are dropped; only the questions about the
// switches, and Enable3DAudio, throw.
class MasterSoundManager : public PersistentSingleton<MasterSoundManager>, public ISoundManager {
 public:
  static void Describe(ClassDescription& is);

  using EventOption = qv::EventOption;

  // The player's switches among the preferences: 1, or nothing, is on.
  static constexpr const char* MUSIC_KEY = "Sound_Music_Enabled";
  static constexpr const char* EFFECTS_KEY = "Sound_FX_Enabled";
  static constexpr const char* VOICE_KEY = "Sound_VO_Enabled";

  bool AutoInit = true;  // otherwise it waits for ManualInit
  Ref<SoundManagerBase> soundManagerTemplate;
  Ref<AudioMixerManager> audioMixerManager;
  Ref<MoveToSonaruAudioListenerPosition> moveToSonaruAudioListenerPosition;

  // Loads what is always needed and applies the stored switches. See StartAudio.
  void Init() override;
  void ManualInit(SoundManagerBase& soundManager);
  bool Initialized() const { return initialized; }

  void SendSoundEvent(const std::string& eventName, EventOption option = EventOption::PLAY,
                      Callback onFinish = {}) override;
  void SendSoundEvent3D(const std::string& eventName, SoundSource& audioSource,
                        EventOption option = EventOption::PLAY) override;
  void SendSoundEvent3D(const std::string& eventName, SceneObject& sourceObject,
                        EventOption option = EventOption::PLAY) override;
  void ChangeMusicState(const std::string& stateName, EventOption option = EventOption::SWITCH,
                        Callback onFinish = {}) override;

  bool IsPlaying(const std::string& eventName) override;
  float GetAudioTime(const std::string& audioName) override;
  bool ExistAudioEvent(const std::string& eventName) override;

  // These two are stored. The voice's switch is M7VZAudiosManager's to store.
  void SetMusicMute(bool muted) override;
  void SetSFXMute(bool muted) override;
  void SetVOMute(bool muted);
  void SetMasterMute(bool muted) override;
  bool IsMusicMute() override;
  bool IsSFXMute() override;
  bool IsVOMute();

  bool Enable3DAudio(SceneObject* listener) override;
  void Disable3DAudio(SceneObject* listener = nullptr) override;

  Routine PreLoadSoundEventLists(std::vector<std::string> lists) override;
  void CleanUnusedLists() override;

  // The assets are those of the configuration's "SFXBundles"; one that is not listed never calls back.
  void LoadAsset(const std::string& assetName, Callback onLoaded = {});
  void UnloadAsset(const std::string& assetName);
  bool IsAssetLoaded(const std::string& assetName, bool& currentlyLoaded);
  bool IsAssetLoaded(const std::string& assetName);
  // Also those that have been unloaded since.
  std::vector<std::string> GetLoadedAssetsNames();

  void WhenCreated() override;

 private:
  // Makes the implementation if it is due.
  SoundManagerBase* Current();
  SoundManagerBase& Required();

  Ref<SoundManagerBase> curSoundMgr;
  bool initialized = false;
};

}  // namespace qv
