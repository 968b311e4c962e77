#pragma once

#include <map>

#include "audio/SoundManagerBase.h"
#include "data/config/AssetsBundles.h"

namespace qv {

class AudioMixerManager;
class SonaruAudioAsset;
class SonaruPlayer;

// The sound manager that the game uses. It loads the assets listed in the configuration, either from the
// built-in content or from bundles, and plays their events with the SonaruPlayer on its object.
class SoundManagerSonaru : public SoundManagerBase {
 public:
  static void Describe(ClassDescription& is);

  using SonaruChannels = qv::SonaruChannels;
  using AudioAssetData = qv::AudioAssetData;

  bool preLoadAllEssentialAssets = true;
  Ref<SonaruPlayer> player;

  void Init() override;

  // An event can have only one finish callback at a time. Callbacks for events that are not loaded are
  // ignored.
  void SendSoundEvent(const std::string& eventName, EventOption option, Callback onFinish) override;
  void SendSoundEvent3D(const std::string& eventName, SceneObject& sourceObject, EventOption option) override;
  void ChangeMusicState(const std::string& stateName, EventOption option, Callback onFinish) override;

  bool IsPlaying(const std::string& eventName) override;
  float GetAudioTime(const std::string& audioName) override;
  bool ExistAudioEvent(const std::string& eventName) override;

  void SetMusicMute(bool muted) override;
  // Also mutes the voice.
  void SetSFXMute(bool muted) override;
  void SetVOMute(bool muted) override;
  void SetMasterMute(bool muted) override;
  bool IsMusicMute() override;
  bool IsSFXMute() override;
  bool IsVOMute() override;

  // Calls onLoaded even if the asset could not be loaded, but not if it is missing in the configuration.
  void LoadAsset(const std::string& assetName, Callback onLoaded) override;
  // Does not unload essential assets.
  void UnloadAsset(const std::string& assetName) override;
  bool IsAssetLoaded(const std::string& assetName, bool& currentlyLoaded) override;
  std::vector<std::string> GetLoadedAssetsNames() override;

  // Not needed here: this manager uses its own sources and its own listener (see AudioListenerForSonaru), and
  // has no event lists.
  void SendSoundEvent3D(const std::string&, SoundSource&, EventOption) override {}
  bool Enable3DAudio(SceneObject*) override { return false; }
  void Disable3DAudio(SceneObject*) override {}
  Routine PreLoadSoundEventLists(std::vector<std::string>) override { co_return; }
  void CleanUnusedLists() override {}

  void EachFrame() override;

 private:
  struct AudioAssetsLoaded {
    std::string assetName;
    bool isCurrentlyLoaded = true;
    Ref<SonaruAudioAsset> audioEvents;
  };

  void Post(const std::string& eventName, EventOption option, SceneObject* from);
  void AwaitFinish(const std::string& eventName, Callback onFinish);
  AudioMixerManager& mixer() const;

  Routine Load(AudioAssetData entry, Callback onLoaded);
  Routine LoadFromBundle(AudioAssetData entry, std::string bundle);
  void LoadBuiltIn(const AudioAssetData& entry);
  SonaruAudioAsset* Register(const AudioAssetData& entry, SceneObject& original);
  AudioAssetsLoaded* RecordOf(const std::string& assetName);
  bool IsCurrentlyLoaded(const std::string& assetName);

  std::vector<AudioAssetsLoaded> loadedAssets;
  std::map<std::string, Callback> callbackPool;
  std::string lastMusic;
  bool stopped = true;  // whether the last music request was a stop
};

}  // namespace qv
