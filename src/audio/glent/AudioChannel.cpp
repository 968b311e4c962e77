/*
 * Supplies the channel type names and field descriptions for content, and prepares a channel's
 * pool for its mixer group.
 */
#include "audio/glent/AudioChannel.h"

#include "audio/pools/AudioPoolManager.h"
#include "platform/describe/Describe.h"

namespace qv {

// The names follow the order of the enumerators. A new type must be inserted at the same position
// here and in the table of SoundManager5::getChannel.
const EnumNames& NamesOf(AudioChannel::ChannelType) {
  static const EnumNames names{"Master", "SFX", "Music", "BoardSfx", "slowMo", "UI", "MasterSfx"};
  return names;
}

void AudioChannel::Describe(ClassDescription& is) {
  is.Field("type", &AudioChannel::type);
  is.Field("audioMixerGroup", &AudioChannel::audioMixerGroup);
  is.Field("audioPoolManager", &AudioChannel::audioPoolManager);
  is.Field("volumeParameter", &AudioChannel::volumeParameter);
}

void AudioChannel::InitChannel() const {
  if (audioPoolManager) audioPoolManager->Init(audioMixerGroup);
}

}  // namespace qv
