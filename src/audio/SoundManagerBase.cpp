/*
 * Records which MasterSoundManager a sound manager belongs to.
 */
#include "audio/SoundManagerBase.h"

#include "audio/MasterSoundManager.h"

namespace qv {

void SoundManagerBase::SetOwner(MasterSoundManager& master) { owner = &master; }

}  // namespace qv
