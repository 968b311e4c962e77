/*
 * Connects the game's channels to the faders and snapshots of the mixer in Sounds. Describe
 * declares the data fields that name each channel's groups and each snapshot, and getChannel turns
 * a channel type into its record. SetVolume and GetVolume reach the mixer through that record's
 * volumeParameter, so no volume is stored here. Snapshot changes go through ChangeTo, which starts
 * the blend and keeps the current type in currentSnapshot.
 */
#include "audio/AudioMixerManager.h"

#include <algorithm>

#include "platform/describe/Describe.h"
#include "platform/sound/Sounds.h"

namespace qv {

const EnumNames& NamesOf(AudioMixerManager::ChannelType) {
  // The order follows ChannelType, from Master at 0 to VO at 9. A new type needs an entry at the
  // same place here and in getChannel.
  static const EnumNames names{"Master", "SFX", "MasterMusic", "Music",    "BoardSfx",
                               "slowMo", "UI",  "MasterSfx",   "MasterVO", "VO"};
  return names;
}

void AudioMixerManager::AudioChannel::Describe(ClassDescription& is) {
  is.Field("type", &AudioChannel::type);
  is.Field("audioMixerGroup", &AudioChannel::audioMixerGroup);
  is.Field("volumeParameter", &AudioChannel::volumeParameter);
}

void AudioMixerManager::Describe(ClassDescription& is) {
  is.Named("AudioMixerManager");
  is.Field("masterChannel", &AudioMixerManager::masterChannel);
  is.Field("masterSfxChannel", &AudioMixerManager::masterSfxChannel);
  is.Field("masterMusicChannel", &AudioMixerManager::masterMusicChannel);
  is.Field("musicChannel", &AudioMixerManager::musicChannel);
  is.Field("boardSfxChannel", &AudioMixerManager::boardSfxChannel);
  is.Field("slowMoChannel", &AudioMixerManager::slowMoChannel);
  is.Field("uiChannel", &AudioMixerManager::uiChannel);
  is.Field("sfxChannel", &AudioMixerManager::sfxChannel);
  is.Field("masterVoChannel", &AudioMixerManager::masterVoChannel);
  is.Field("voChannel", &AudioMixerManager::voChannel);
  is.Field("transitionTime", &AudioMixerManager::transitionTime);
  is.Field("defaultSnapshotName", &AudioMixerManager::defaultSnapshotName);
  is.Field("pauseSnapshotName", &AudioMixerManager::pauseSnapshotName);
  is.Field("slowMotionSnapshotName", &AudioMixerManager::slowMotionSnapshotName);
  is.Field("voSnapshotName", &AudioMixerManager::voSnapshotName);
  is.Field("uiSnapshotName", &AudioMixerManager::uiSnapshotName);
}

void AudioMixerManager::WhenCreated() {
  // Reset the snapshot when a new scene is loaded. The pause or popup that had set it was destroyed with the
  // old scene, for example if the player quits a level while it is paused.
  GetWorld().onSceneLoaded.Subscribe(this, [this](Scene&, LoadMode mode) {
    // Other load modes leave the snapshot as it is.
    if (mode == LoadMode::SINGLE && currentSnapshot != SnapshotType::Default) ChangeToDefaultSnaposhot();
  });
}

Mixer& AudioMixerManager::audioMixer() const { return GetWorld().Get<Sounds>().mixer; }

float ReadVolumeParameter(const Mixer& mixer, const std::string& parameter) {
  if (mixer.HasGroup(parameter)) return mixer.Fader(parameter);
  LogError("SoundManager: Parameter Not Found");
  return 1;
}

void AudioMixerManager::SetVolume(ChannelType channelType, float volume_01) {
  // The fader value is linear in decibels: with MUTED at -80, a volume of 0.75 gives -80 * 0.25 =
  // -20 dB. Volumes outside 0 to 1 are clamped, so the fader stays between MUTED and 0.
  audioMixer().SetFader(getChannel(channelType).volumeParameter,
                        Mixer::MUTED * (1 - std::clamp(volume_01, 0.0f, 1.0f)));
}

float AudioMixerManager::GetVolume(ChannelType channelType) const {
  return ReadVolumeParameter(audioMixer(), getChannel(channelType).volumeParameter);
}

bool AudioMixerManager::IsMuted(ChannelType channelType) const {
  // The exact comparison works because SetVolume turns 0 into MUTED * 1, without rounding. A
  // volume of 0.01 gives -79.2 dB and does not count as muted.
  return GetVolume(channelType) == Mixer::MUTED;
}

void AudioMixerManager::ChangeTo(SnapshotType type, const std::string& name) {
  // If BlendTo returns false, currentSnapshot keeps its old value.
  if (audioMixer().BlendTo(name, transitionTime)) currentSnapshot = type;
}

const AudioMixerManager::AudioChannel& AudioMixerManager::getChannel(ChannelType type) const {
  const AudioChannel* byType[] = {&masterChannel,   &sfxChannel,    &masterMusicChannel, &musicChannel,
                                  &boardSfxChannel, &slowMoChannel, &uiChannel,          &masterSfxChannel,
                                  &masterVoChannel, &voChannel};
  // A negative value becomes a very large index, so the single upper bound check also sends it to
  // the master channel.
  const auto place = static_cast<std::size_t>(type);
  return place < std::size(byType) ? *byType[place] : masterChannel;
}

// If several channels use the same group, the first one in this order is returned.
const AudioMixerManager::AudioChannel& AudioMixerManager::GetChannelByAudioMixerGroupName(
    const std::string& audioMixerGroupName) const {
  for (const AudioChannel* channel :
       {&masterChannel, &masterMusicChannel, &musicChannel, &masterSfxChannel, &boardSfxChannel,
        &slowMoChannel, &uiChannel, &sfxChannel, &masterVoChannel, &voChannel})
    if (channel->audioMixerGroup == audioMixerGroupName) return *channel;
  return masterChannel;
}

}  // namespace qv
