#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class EnumNames;
class Mixer;

// The game's hand on the mixer of content/mixer.json: the faders of its ten channels, which the player's
// switches pull down, and its five snapshots, with which a pause or a popup hushes what is behind it.
class AudioMixerManager : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum class ChannelType { Master, SFX, MasterMusic, Music, BoardSfx, slowMo, UI, MasterSfx, MasterVO, VO };
  enum class SnapshotType { Default, Pause, SlowMotion, VO, UI };

  struct AudioChannel {
    static void Describe(ClassDescription& is);

    ChannelType type = ChannelType::Master;
    std::string audioMixerGroup;  // through which its sounds go
    std::string volumeParameter;  // the group whose fader sets its volume
  };

  AudioChannel masterChannel, masterSfxChannel, masterMusicChannel, musicChannel, boardSfxChannel,
      slowMoChannel, uiChannel, sfxChannel, masterVoChannel, voChannel;
  float transitionTime = 0.1f;  // seconds from one snapshot to the next
  std::string defaultSnapshotName, pauseSnapshotName, slowMotionSnapshotName, voSnapshotName, uiSnapshotName;

  // From 0, silent at -80 dB, to 1, full at 0 dB.
  void SetVolume(ChannelType channelType, float volume_01);
  // In decibels.
  float GetVolume(ChannelType channelType) const;
  void SetMute(ChannelType channelType, bool muted) { SetVolume(channelType, muted ? 0 : 1); }
  bool IsMuted(ChannelType channelType) const;

  void ChangeToDefaultSnaposhot() { ChangeTo(SnapshotType::Default, defaultSnapshotName); }
  void ChangeToPausetSnaposhot() { ChangeTo(SnapshotType::Pause, pauseSnapshotName); }
  void ChangeToSlowMotionSnaposhot() { ChangeTo(SnapshotType::SlowMotion, slowMotionSnapshotName); }
  void ChangeToVOSnaposhot() { ChangeTo(SnapshotType::VO, voSnapshotName); }
  void ChangeToUISnaposhot() { ChangeTo(SnapshotType::UI, uiSnapshotName); }
  // The last one asked for, also while the mixer is still on its way there.
  SnapshotType GetCurrentSnapshot() const { return currentSnapshot; }
  bool IsSnapshotEnabled(SnapshotType type) const { return type == currentSnapshot; }

  // Both answer with the master channel if there is no such channel.
  const AudioChannel& getChannel(ChannelType type) const;
  const AudioChannel& GetChannelByAudioMixerGroupName(const std::string& audioMixerGroupName) const;

  void WhenCreated() override;

 private:
  void ChangeTo(SnapshotType type, const std::string& name);
  Mixer& audioMixer() const;

  SnapshotType currentSnapshot = SnapshotType::Default;
};

const EnumNames& NamesOf(AudioMixerManager::ChannelType);

// The fader of this group in decibels; 1, with an error in the log, if there is none.
float ReadVolumeParameter(const Mixer& mixer, const std::string& parameter);

}  // namespace qv
