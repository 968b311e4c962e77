#pragma once

#include "core/ISoundManager.h"
#include "core/Singleton.h"

namespace qv {

class AudioMixerManager;
class MoveToSonaruAudioListenerPosition;
class SoundManagerBase;

// The central sound manager. It stores the player's sound settings and forwards all requests to an instance
// of soundManagerTemplate. Without a template, and until it has been initialised, it drops all requests, but
// Enable3DAudio and the getters for the mute settings throw.
class MasterSoundManager : public PersistentSingleton<MasterSoundManager>, public ISoundManager {
 public:
  static void Describe(ClassDescription& is);

  using EventOption = qv::EventOption;

  // Preference keys of the player's sound settings. 1 or a missing value means on.
  static constexpr const char* MUSIC_KEY = "Sound_Music_Enabled";
  static constexpr const char* EFFECTS_KEY = "Sound_FX_Enabled";
  static constexpr const char* VOICE_KEY = "Sound_VO_Enabled";

  bool AutoInit = true;  // if false, ManualInit has to be called
  Ref<SoundManagerBase> soundManagerTemplate;
  Ref<AudioMixerManager> audioMixerManager;
  Ref<MoveToSonaruAudioListenerPosition> moveToSonaruAudioListenerPosition;

  // Loads the essential sounds and applies the stored settings. See StartAudio.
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

  // SetMusicMute and SetSFXMute store the setting. The setting for the voice is stored by M7VZAudiosManager.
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

  // The assets are listed under "SFXBundles" in the configuration. onLoaded is never called for an asset that
  // is not listed there.
  void LoadAsset(const std::string& assetName, Callback onLoaded = {});
  void UnloadAsset(const std::string& assetName);
  bool IsAssetLoaded(const std::string& assetName, bool& currentlyLoaded);
  bool IsAssetLoaded(const std::string& assetName);
  // Includes assets that have since been unloaded.
  std::vector<std::string> GetLoadedAssetsNames();

  void WhenCreated() override;

 private:
  // Returns the sound manager that handles the requests, creating it from the template if necessary. Returns
  // null if there is no template, or before the initialisation.
  SoundManagerBase* Current();
  SoundManagerBase& Required();

  Ref<SoundManagerBase> curSoundMgr;
  bool initialized = false;
};

}  // namespace qv
