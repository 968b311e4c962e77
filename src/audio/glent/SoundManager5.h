#pragma once

#include <string>
#include <vector>

#include "audio/glent/AudioChannel.h"
#include "core/Singleton.h"

namespace qv {

class Mixer;
class MusicPoolManager;
class SoundClip;
class SoundListener;
class SoundSource;

// A snapshot of the mixer with the levels, in decibels, that go with it, and the scene that has it.
struct SnapshotData {
  static void Describe(ClassDescription& is);

  std::string snapshotName;
  std::string sceneName;
  float masterVolume = 0;
  float masterSfxVolume = 0;
  float musicVolume = 0;
  float sfxVolume = 0;  // the last two are the mixer's own business
  float boardSfxVolume = 0;
};

struct PairSceneSnapshot {
  static void Describe(ClassDescription& is);

  std::string sceneName;
  std::string snapshotName;
};

// What SoundManagerGlent plays on: seven channels with a pool of sources each, their levels in decibels, and
// the blends between snapshots. A channel that is muted, at -80, stays so through every blend.
class SoundManager5 : public Singleton<SoundManager5> {
 public:
  static void Describe(ClassDescription& is);

  using ChannelType = AudioChannel::ChannelType;

  AudioChannel masterChannel, masterSfxChannel, musicChannel, boardSfxChannel, slowMoChannel, uiChannel,
      sfxChannel;
  std::vector<SnapshotData> snapshotData;
  std::string defaultSnapshotName, pauseSnapshotName, slowMotionSnapshotName;
  std::string currentSnapshotName;  // changes when a blend ends
  Ref<SceneObject> container3dListener;
  Ref<SoundListener> myAudioListener;

  // The master channel for an unknown type.
  const AudioChannel& getChannel(ChannelType type) const;

  // ---- Levels ----
  void SetMasterVolume(float decibels) { SetLevel(masterChannel, decibels); }
  void SetMasterSFXVolume(float decibels) { SetLevel(masterSfxChannel, decibels); }
  void SetMusicVolume(float decibels) { SetLevel(musicChannel, decibels); }
  float GetMasterVolume() const { return Level(masterChannel); }
  float GetSFXVolume() const { return Level(masterSfxChannel); }
  float GetMusicVolume() const { return Level(musicChannel); }
  bool IsMusicMute() const;
  bool IsSFXMute() const;
  // Back to the level of the current snapshot.
  void ResetMasterVolume() { ResetLevel(masterChannel, &SnapshotData::masterVolume); }
  void ResetSFXVolume() { ResetLevel(masterSfxChannel, &SnapshotData::masterSfxVolume); }
  void ResetMusicVolume() { ResetLevel(musicChannel, &SnapshotData::musicVolume); }

  // ---- Snapshots; switching one off leads back to that of the loaded scene ----
  const std::string& PauseSnapshot() const { return pauseSnapshotName; }
  const std::string& SlowMotionSnapshot() const { return slowMotionSnapshotName; }
  void ToogleTransitionToSnapshotPause(bool doPause, float seconds);
  void ToogleTransitionToSnapshotSlowMo(bool doSlowMo, float seconds);
  void TransitionToSnapshot(const std::string& sceneName, float seconds);
  const SnapshotData* GetSnapshotForScene(const std::string& sceneName) const;
  const SnapshotData* GetSnapshotDataWithName(const std::string& name) const;

  // ---- Playing; each answers with the source, or null ----
  SoundSource* MusicFadeIn(const SoundClip* clip, float fadeSeconds, bool loop, bool ignoreCurrentMusic);
  void AllMusicFadeOut(float fadeSeconds);
  SoundSource* PlaySound(const SoundClip* clip, ChannelType channel);
  SoundSource* PlaySound(const SoundClip* clip, bool loop, SceneObject* requester, ChannelType channel);
  SoundSource* PlaySound(const SoundClip* clip, float volume, float pitch, bool loop, SceneObject* requester,
                         ChannelType channel);
  SoundSource* PlayBoardFx(const SoundClip* clip);
  // After seconds of play.
  void PlayDelayedSound(const SoundClip* clip, float delay, bool loop, ChannelType channel);
  void PlayDelayedBoardFx(const SoundClip* clip, float delay);

  // ---- The ear ----
  bool Enable3dListener(SceneObject* object);
  bool Disable3dListener(SceneObject* object);

  void WhenCreated() override;

 private:
  Mixer& audioMixer() const;
  float Level(const AudioChannel& channel) const;
  void SetLevel(const AudioChannel& channel, float decibels);
  void ResetLevel(const AudioChannel& channel, float SnapshotData::*level);
  const SnapshotData* FindSnapshot(std::string SnapshotData::*key, const std::string& text) const;
  void Toggle(bool on, const std::string& snapshot, float seconds);
  void BlendTo(const std::string& snapshot, float seconds);
  Routine DoTransition(SnapshotData goal, float seconds);
  Routine PlayLater(const SoundClip* clip, float delay, bool loop, ChannelType channel);
  MusicPoolManager* MusicPool() const;

  RoutineRef transition;
};

}  // namespace qv
