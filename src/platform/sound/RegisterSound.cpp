/*
 * Makes the sound components known to the class registry, and tells Resources how to load sound
 * clips and which folder they belong to.
 */
#include "platform/sound/RegisterSound.h"

#include "platform/content/Resources.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"

namespace qv {

void RegisterSound() {
  ClassRegistry<Component>::All().Add<SoundSource>().Add<SoundListener>();
  Resources::All().SetLoader<SoundClip>(SoundClip::Load);
  Resources::All().SetFolder<SoundClip>("sounds", Resources::INSIDE_FOLDER);
}

}  // namespace qv
