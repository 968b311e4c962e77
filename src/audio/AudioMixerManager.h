#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class EnumNames;
class Mixer;

// Controls the mixer that is defined in content/mixer.json. Each of its ten channels has a volume and can be
// muted. Its five snapshots turn down some of the channels, for example during a pause.
class AudioMixerManager : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum class ChannelType { Master, SFX, MasterMusic, Music, BoardSfx, slowMo, UI, MasterSfx, MasterVO, VO };
  enum class SnapshotType { Default, Pause, SlowMotion, VO, UI };

  struct AudioChannel {
    static void Describe(ClassDescription& is);

    ChannelType type = ChannelType::Master;
    std::string audioMixerGroup;  // mixer group of the channel's sounds
    std::string volumeParameter;  // mixer group whose fader sets the channel's volume
  };

  AudioChannel masterChannel, masterSfxChannel, masterMusicChannel, musicChannel, boardSfxChannel,
      slowMoChannel, uiChannel, sfxChannel, masterVoChannel, voChannel;
  float transitionTime = 0.1f;  // duration of the transition between snapshots, in seconds
  std::string defaultSnapshotName, pauseSnapshotName, slowMotionSnapshotName, voSnapshotName, uiSnapshotName;

  // The volume ranges from 0 (silent, -80 dB) to 1 (full, 0 dB).
  void SetVolume(ChannelType channelType, float volume_01);
  // Returns the volume in decibels.
  float GetVolume(ChannelType channelType) const;
  void SetMute(ChannelType channelType, bool muted) { SetVolume(channelType, muted ? 0 : 1); }
  bool IsMuted(ChannelType channelType) const;

  void ChangeToDefaultSnaposhot() { ChangeTo(SnapshotType::Default, defaultSnapshotName); }
  void ChangeToPausetSnaposhot() { ChangeTo(SnapshotType::Pause, pauseSnapshotName); }
  void ChangeToSlowMotionSnaposhot() { ChangeTo(SnapshotType::SlowMotion, slowMotionSnapshotName); }
  void ChangeToVOSnaposhot() { ChangeTo(SnapshotType::VO, voSnapshotName); }
  void ChangeToUISnaposhot() { ChangeTo(SnapshotType::UI, uiSnapshotName); }
  // Returns the last snapshot that was requested, even if the transition to it is still in progress.
  SnapshotType GetCurrentSnapshot() const { return currentSnapshot; }
  bool IsSnapshotEnabled(SnapshotType type) const { return type == currentSnapshot; }

  // Both methods return the master channel if there is no matching channel.
  const AudioChannel& getChannel(ChannelType type) const;
  const AudioChannel& GetChannelByAudioMixerGroupName(const std::string& audioMixerGroupName) const;

  void WhenCreated() override;

 private:
  void ChangeTo(SnapshotType type, const std::string& name);
  Mixer& audioMixer() const;

  SnapshotType currentSnapshot = SnapshotType::Default;
};

const EnumNames& NamesOf(AudioMixerManager::ChannelType);

// Returns the level of this group's fader in decibels. Logs an error and returns 1 if there is no such group.
float ReadVolumeParameter(const Mixer& mixer, const std::string& parameter);

}  // namespace qv
