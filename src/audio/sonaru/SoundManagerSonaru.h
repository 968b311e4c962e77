#pragma once

#include <map>

#include "audio/SoundManagerBase.h"
#include "data/config/AssetsBundles.h"

namespace qv {

class AudioMixerManager;
class SonaruAudioAsset;
class SonaruPlayer;

// The sound manager on which the game runs. It loads the assets that the configuration lists, from the game's
// own content or from bundles, and lets the player on its object play their events.
class SoundManagerSonaru : public SoundManagerBase {
 public:
  static void Describe(ClassDescription& is);

  using SonaruChannels = qv::SonaruChannels;
  using AudioAssetData = qv::AudioAssetData;

  bool preLoadAllEssentialAssets = true;
  Ref<SonaruPlayer> player;

  void Init() override;

  // An event has one finish callback at a time, and only one that is loaded has any.
  void SendSoundEvent(const std::string& eventName, EventOption option, Callback onFinish) override;
  void SendSoundEvent3D(const std::string& eventName, SceneObject& sourceObject, EventOption option) override;
  void ChangeMusicState(const std::string& stateName, EventOption option, Callback onFinish) override;

  bool IsPlaying(const std::string& eventName) override;
  float GetAudioTime(const std::string& audioName) override;
  bool ExistAudioEvent(const std::string& eventName) override;

  void SetMusicMute(bool muted) override;
  // The voice too.
  void SetSFXMute(bool muted) override;
  void SetVOMute(bool muted) override;
  void SetMasterMute(bool muted) override;
  bool IsMusicMute() override;
  bool IsSFXMute() override;
  bool IsVOMute() override;

  // Calls back also if the asset cannot be had.
  void LoadAsset(const std::string& assetName, Callback onLoaded) override;
  // Essential ones stay.
  void UnloadAsset(const std::string& assetName) override;
  bool IsAssetLoaded(const std::string& assetName, bool& currentlyLoaded) override;
  std::vector<std::string> GetLoadedAssetsNames() override;

  // It has its own sources and its own ear (see AudioListenerForSonaru), and knows no lists.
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
  bool stopped = true;  // the last request for music was a stop
};

}  // namespace qv
