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

// A mixer snapshot, the volumes in decibels that belong to it, and the scene that uses it.
struct SnapshotData {
  static void Describe(ClassDescription& is);

  std::string snapshotName;
  std::string sceneName;
  float masterVolume = 0;
  float masterSfxVolume = 0;
  float musicVolume = 0;
  // sfxVolume and boardSfxVolume are not used, because the mixer's own snapshots set these volumes.
  float sfxVolume = 0;
  float boardSfxVolume = 0;
};

struct PairSceneSnapshot {
  static void Describe(ClassDescription& is);

  std::string sceneName;
  std::string snapshotName;
};

// The channels that SoundManagerGlent plays on: seven mixer groups with a pool of sound sources each.
// Controls their volumes in decibels and the transitions between snapshots. A muted channel (-80 dB) stays
// muted during transitions.
class SoundManager5 : public Singleton<SoundManager5> {
 public:
  static void Describe(ClassDescription& is);

  using ChannelType = AudioChannel::ChannelType;

  AudioChannel masterChannel, masterSfxChannel, musicChannel, boardSfxChannel, slowMoChannel, uiChannel,
      sfxChannel;
  std::vector<SnapshotData> snapshotData;
  std::string defaultSnapshotName, pauseSnapshotName, slowMotionSnapshotName;
  std::string currentSnapshotName;  // updated when a transition ends
  Ref<SceneObject> container3dListener;
  Ref<SoundListener> myAudioListener;

  // Returns the master channel if the type is unknown.
  const AudioChannel& getChannel(ChannelType type) const;

  // ---- Volume ----
  void SetMasterVolume(float decibels) { SetLevel(masterChannel, decibels); }
  void SetMasterSFXVolume(float decibels) { SetLevel(masterSfxChannel, decibels); }
  void SetMusicVolume(float decibels) { SetLevel(musicChannel, decibels); }
  float GetMasterVolume() const { return Level(masterChannel); }
  float GetSFXVolume() const { return Level(masterSfxChannel); }
  float GetMusicVolume() const { return Level(musicChannel); }
  bool IsMusicMute() const;
  bool IsSFXMute() const;
  // The Reset methods restore the volume of the current snapshot.
  void ResetMasterVolume() { ResetLevel(masterChannel, &SnapshotData::masterVolume); }
  void ResetSFXVolume() { ResetLevel(masterSfxChannel, &SnapshotData::masterSfxVolume); }
  void ResetMusicVolume() { ResetLevel(musicChannel, &SnapshotData::musicVolume); }

  // ---- Snapshots; turning one off restores the snapshot of the active scene ----
  const std::string& PauseSnapshot() const { return pauseSnapshotName; }
  const std::string& SlowMotionSnapshot() const { return slowMotionSnapshotName; }
  void ToogleTransitionToSnapshotPause(bool doPause, float seconds);
  void ToogleTransitionToSnapshotSlowMo(bool doSlowMo, float seconds);
  void TransitionToSnapshot(const std::string& sceneName, float seconds);
  const SnapshotData* GetSnapshotForScene(const std::string& sceneName) const;
  const SnapshotData* GetSnapshotDataWithName(const std::string& name) const;

  // ---- Playback; the methods return the source, or null if nothing was played ----
  SoundSource* MusicFadeIn(const SoundClip* clip, float fadeSeconds, bool loop, bool ignoreCurrentMusic);
  void AllMusicFadeOut(float fadeSeconds);
  SoundSource* PlaySound(const SoundClip* clip, ChannelType channel);
  SoundSource* PlaySound(const SoundClip* clip, bool loop, SceneObject* requester, ChannelType channel);
  SoundSource* PlaySound(const SoundClip* clip, float volume, float pitch, bool loop, SceneObject* requester,
                         ChannelType channel);
  SoundSource* PlayBoardFx(const SoundClip* clip);
  // The delay is in seconds of game time.
  void PlayDelayedSound(const SoundClip* clip, float delay, bool loop, ChannelType channel);
  void PlayDelayedBoardFx(const SoundClip* clip, float delay);

  // ---- 3D listener ----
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
