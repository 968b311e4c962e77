#pragma once

#include <map>
#include <set>

#include "audio/SoundManagerBase.h"
#include "audio/glent/SoundEventList.h"

namespace qv {

class PlayQueue;
class SoundManager5;

// The plainer sound manager: each event of a list plays one clip on the pools of SoundManager5. A list is
// loaded when its context is first asked for, and that first request is lost. It knows no options, callbacks,
// states of the music, assets or voice of its own.
class SoundManagerGlent : public SoundManagerBase {
 public:
  static void Describe(ClassDescription& is);

  // A list that has been loaded.
  struct SoundEventPack {
    std::string context;
    std::string askedAs;  // the context of the list for which it stands
    std::map<std::string, SoundEvent> soundEvents;
    std::vector<SceneLifeSpan> lifeSpan;

    // One of its scenes is loaded.
    bool ShouldBeAlive() const;
    void CopyLifeSpan(const std::vector<SceneLifeSpan>& scenes) { lifeSpan = scenes; }
  };

  std::vector<const SoundEventList*> preLoadedsoundEventsLists;

  void Init() override;

  void SendSoundEvent(const std::string& eventName, EventOption option, Callback onFinish) override;
  void SendSoundEvent3D(const std::string& eventName, SoundSource& audioSource, EventOption option) override;
  // However often it is asked for in one frame, the clip is played once.
  Routine PlayOnEndOfFrame(const SoundClip* clip);

  // The master is muted while both of the others are.
  void SetMusicMute(bool muted) override;
  void SetSFXMute(bool muted) override;
  void SetMasterMute(bool muted) override;
  bool IsMusicMute() override;
  bool IsSFXMute() override;

  bool Enable3DAudio(SceneObject* listener) override;
  void Disable3DAudio(SceneObject* listener) override;

  // From the bundle "soundfx"; a context of which that has no list is taken from the tables.
  Routine PreLoadSoundEventLists(std::vector<std::string> lists) override;
  // Frees their clips as well, unless a source or a queue still has them.
  void CleanUnusedLists() override;
  bool LoadSoundEventList(const SoundEventList* list);
  bool UnloadSoundEventList(const SoundEventList* list);
  // All that have been loaded in this run.
  const std::set<std::string>& ReloadedContexts() const { return reloadedContexts; }

  void SendSoundEvent3D(const std::string&, SceneObject&, EventOption) override {}
  void ChangeMusicState(const std::string&, EventOption, Callback) override {}
  bool IsPlaying(const std::string&) override { return false; }
  float GetAudioTime(const std::string&) override { return 0; }
  bool ExistAudioEvent(const std::string&) override { return true; }
  void SetVOMute(bool) override {}
  bool IsVOMute() override { return false; }
  // Every asset counts as loaded, so nobody has to wait for one.
  void LoadAsset(const std::string& assetName, Callback onLoaded) override;
  void UnloadAsset(const std::string&) override {}
  bool IsAssetLoaded(const std::string&, bool& currentlyLoaded) override { return currentlyLoaded = true; }
  std::vector<std::string> GetLoadedAssetsNames() override { return {}; }

 private:
  const SoundEvent* SafeGetSoundEvent(const std::string& eventName);
  SoundEventPack* PackOf(const std::string& context);
  void Play(const SoundEvent& event);
  void FollowWithMaster();

  std::vector<SoundEventPack> soundEventPacks;
  std::set<std::string> reloadedContexts;
  std::vector<Ref<PlayQueue>> playQueues;
  std::set<const SoundClip*> pendingClips;
  std::set<std::shared_ptr<const SoundClip>> lentClips;
  std::vector<Ref<SoundSource>> foreignSources;  // that were given one of them
};

}  // namespace qv
