#pragma once

#include <map>
#include <set>

#include "audio/SoundManagerBase.h"
#include "audio/glent/SoundEventList.h"

namespace qv {

class PlayQueue;
class SoundManager5;

// A simpler alternative to SoundManagerSonaru. The game does not use it. Each event plays one clip on a
// channel of SoundManager5. Event lists are loaded when one of their events is first requested, and that
// first request is lost. Event options, callbacks, music states, assets and a separate voice volume are not
// supported.
class SoundManagerGlent : public SoundManagerBase {
 public:
  static void Describe(ClassDescription& is);

  // A loaded event list.
  struct SoundEventPack {
    std::string context;
    // The context that was requested. Differs from `context` if the requested list points to another one.
    std::string requestedContext;
    std::map<std::string, SoundEvent> soundEvents;
    std::vector<SceneLifeSpan> lifeSpan;

    // Returns whether any of the scenes in lifeSpan is loaded.
    bool ShouldBeAlive() const;
    void CopyLifeSpan(const std::vector<SceneLifeSpan>& scenes) { lifeSpan = scenes; }
  };

  std::vector<const SoundEventList*> preLoadedsoundEventsLists;

  void Init() override;

  void SendSoundEvent(const std::string& eventName, EventOption option, Callback onFinish) override;
  void SendSoundEvent3D(const std::string& eventName, SoundSource& audioSource, EventOption option) override;
  // Plays the clip once at the end of the frame, no matter how often it was requested in that frame.
  Routine PlayOnEndOfFrame(const SoundClip* clip);

  // The master channel is muted while both music and effects are muted.
  void SetMusicMute(bool muted) override;
  void SetSFXMute(bool muted) override;
  void SetMasterMute(bool muted) override;
  bool IsMusicMute() override;
  bool IsSFXMute() override;

  bool Enable3DAudio(SceneObject* listener) override;
  void Disable3DAudio(SceneObject* listener) override;

  // Loads the event lists of these contexts from the bundle "soundfx". If a context has no list there, its
  // events are read from the tables in content/audio.
  Routine PreLoadSoundEventLists(std::vector<std::string> lists) override;
  // Unloads the lists whose scenes are no longer loaded. Also releases their clips, unless a source or a
  // queue still uses them.
  void CleanUnusedLists() override;
  bool LoadSoundEventList(const SoundEventList* list);
  bool UnloadSoundEventList(const SoundEventList* list);
  // Returns all contexts that have been loaded during this run.
  const std::set<std::string>& ReloadedContexts() const { return reloadedContexts; }

  void SendSoundEvent3D(const std::string&, SceneObject&, EventOption) override {}
  void ChangeMusicState(const std::string&, EventOption, Callback) override {}
  bool IsPlaying(const std::string&) override { return false; }
  float GetAudioTime(const std::string&) override { return 0; }
  bool ExistAudioEvent(const std::string&) override { return true; }
  void SetVOMute(bool) override {}
  bool IsVOMute() override { return false; }
  // Assets are not supported, so all of them count as loaded. Otherwise, callers would wait forever.
  void LoadAsset(const std::string& assetName, Callback onLoaded) override;
  void UnloadAsset(const std::string&) override {}
  bool IsAssetLoaded(const std::string&, bool& currentlyLoaded) override { return currentlyLoaded = true; }
  std::vector<std::string> GetLoadedAssetsNames() override { return {}; }

 private:
  const SoundEvent* SafeGetSoundEvent(const std::string& eventName);
  SoundEventPack* PackOf(const std::string& context);
  void Play(const SoundEvent& event);
  void UpdateMasterMute();

  std::vector<SoundEventPack> soundEventPacks;
  std::set<std::string> reloadedContexts;
  std::vector<Ref<PlayQueue>> playQueues;
  std::set<const SoundClip*> pendingClips;
  std::set<std::shared_ptr<const SoundClip>> temporaryClips;
  std::vector<Ref<SoundSource>> foreignSources;  // sources outside the pools that play an event's clip
};

}  // namespace qv
