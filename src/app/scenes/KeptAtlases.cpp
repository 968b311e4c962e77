/*
 * Records each listed atlas with ResourceUse, using the sprite atlas type and the atlas name
 * together as the key.
 */
#include "app/scenes/KeptAtlases.h"

#include "platform/content/ResourceUse.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteAtlas.h"

namespace qv {

void KeptAtlases::Describe(ClassDescription& is) {
  is.Named("KeptAtlases");
  is.Field("atlases", &KeptAtlases::atlases);
}

void KeptAtlases::Keep() const {
  for (const std::string& atlas : atlases) ResourceUse::All().Note({typeid(SpriteAtlas), atlas});
}

}  // namespace qv
