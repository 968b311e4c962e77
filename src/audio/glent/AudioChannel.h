#pragma once

#include <string>

#include "platform/describe/ClassInfo.h"
#include "platform/object/Ref.h"

namespace qv {

class AudioPoolManager;
class EnumNames;

// One channel of SoundManager5: a group of the mixer with a pool of sources.
struct AudioChannel {
  static void Describe(ClassDescription& is);

  enum class ChannelType { Master, SFX, Music, BoardSfx, slowMo, UI, MasterSfx };

  ChannelType type = ChannelType::Master;
  std::string audioMixerGroup;
  Ref<AudioPoolManager> audioPoolManager;  // without one nothing is played on it
  std::string volumeParameter;             // the group whose fader sets its volume

  void InitChannel() const;
};

const EnumNames& NamesOf(AudioChannel::ChannelType);

}  // namespace qv
