#pragma once

#include <string>

#include "platform/describe/ClassInfo.h"
#include "platform/object/Ref.h"

namespace qv {

class AudioPoolManager;
class EnumNames;

// A channel of SoundManager5: a mixer group with a pool of sound sources.
struct AudioChannel {
  static void Describe(ClassDescription& is);

  enum class ChannelType { Master, SFX, Music, BoardSfx, slowMo, UI, MasterSfx };

  ChannelType type = ChannelType::Master;
  std::string audioMixerGroup;
  Ref<AudioPoolManager> audioPoolManager;  // if null, the channel is silent
  std::string volumeParameter;             // mixer group whose fader sets the channel's volume

  void InitChannel() const;
};

const EnumNames& NamesOf(AudioChannel::ChannelType);

}  // namespace qv
