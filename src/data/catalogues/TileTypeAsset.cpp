/*
 * Reads the catalogue of tile types and translates between names, indices and families. A name is
 * first turned into an index, and the other properties are then read through that index.
 */
#include "data/catalogues/TileTypeAsset.h"

#include "platform/content/Resources.h"
#include "platform/describe/Describe.h"

namespace qv {

void TileTypeAsset::TileTypeClass::Describe(ClassDescription& is) {
  is.Field("tileName", &TileTypeClass::tileName);
  is.Field("localizedName", &TileTypeClass::localizedName);
  is.Field("family", &TileTypeClass::family);
}

void TileTypeAsset::Describe(ClassDescription& is) {
  is.Named("TileTypeAsset");
  is.Field("tileNames", &TileTypeAsset::tileNames);
  is.Field("families", &TileTypeAsset::families);
}

const TileTypeAsset& TileTypeAsset::Get() {
  // Without a shipped catalogue, the seven types from the member initializers are used, so "Bomb"
  // still has index 1.
  static const TileTypeAsset plain;
  const auto* shipped = Resources::All().Find<TileTypeAsset>(PATH);
  return shipped ? *shipped : plain;
}

int TileTypeAsset::GetTileByName(std::string_view name) const {
  for (std::size_t type = 0; type < tileNames.size(); ++type)
    if (tileNames[type].tileName == name) return static_cast<int>(type);
  return -1;
}

std::string TileTypeAsset::GetTileFamily(std::string_view name) const {
  const int type = GetTileByName(name);
  // The test for -1 must come first, because the overload that takes an index throws for it.
  // "Bomb" gives index 1 and then "Trigger".
  return type < 0 ? std::string() : GetTileFamily(type);
}

std::vector<std::string> TileTypeAsset::GetNames() const {
  std::vector<std::string> names;
  for (const TileTypeClass& kind : tileNames) names.push_back(kind.tileName);
  return names;
}

}  // namespace qv
