/*
 * Picks the configured picture for an entry by its colour or tile type, or an empty name if there
 * is none.
 */
#include "data/levels/LevelSettings.h"

#include "data/levels/DestroyTilesPair.h"

namespace qv {

std::string LevelSettings::PictureOf(const DestroyTilesPair& entry) const {
  const auto& pictures = entry.isByColor ? colorPictures : tilePictures;
  auto picture = pictures.find(entry.isByColor ? entry.tileColor : entry.tileType);
  return picture == pictures.end() ? std::string() : picture->second;
}

}  // namespace qv
