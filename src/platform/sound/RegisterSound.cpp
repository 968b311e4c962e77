#include "platform/sound/RegisterSound.h"

#include "platform/content/ContentFolder.h"
#include "platform/content/Resources.h"
#include "platform/describe/Family.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"

namespace qv {

void RegisterSound() {
  Family<Component>::All().Add<SoundSource>().Add<SoundListener>();
  Resources::All().SetLoader<SoundClip>([](const std::string& path) -> std::unique_ptr<Resource> {
    const std::string file = "sounds/" + path + ".ogg";
    auto content = ReadContent(file);
    return content ? SoundClip::FromFile(std::move(*content), file) : nullptr;
  });
  Resources::All().SetFolder<SoundClip>("sounds", Resources::INSIDE_FOLDER);
}

}  // namespace qv
