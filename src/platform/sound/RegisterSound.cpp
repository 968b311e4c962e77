#include "platform/sound/RegisterSound.h"

#include "platform/content/ContentFolder.h"
#include "platform/content/Resources.h"
#include "platform/describe/Family.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"
#include "platform/storage/Files.h"

namespace qv {

void RegisterSound() {
  Family<Component>::All().Add<SoundSource>().Add<SoundListener>();
  Resources::All().SetLoader<SoundClip>([](const std::string& path) -> std::unique_ptr<Resource> {
    Files folder(ContentFile("sounds"));
    std::string name = path + ".ogg";
    auto content = folder.Read(name);
    return content ? SoundClip::FromFile(std::move(*content), "sounds/" + name) : nullptr;
  });
  Resources::All().SetFolder<SoundClip>("sounds", Resources::INSIDE_FOLDER);
  Family<Component>::All().Add<SoundSource>().Add<SoundListener>();
}

}  // namespace qv
