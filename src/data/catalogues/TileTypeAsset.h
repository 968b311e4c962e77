#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/content/Resource.h"
#include "platform/describe/ClassInfo.h"

namespace qv {

// The catalogue of tile types. Templates, layouts and goals identify a type by its index in the list. The
// code depends on the first seven types, so their order must not change.
class TileTypeAsset : public Resource {
 public:
  static constexpr const char* PATH = "data/Tile Type Asset/TileTypeAsset";
  static constexpr const char* FAMILY_BASIC = "Basic";
  static constexpr const char* FAMILY_TRIGGER = "Trigger";
  static constexpr const char* FAMILY_BLOCKER = "Blocker";
  static constexpr const char* FAMILY_DROPPER = "Dropper";
  static constexpr const char* FAMILY_MISSION = "Mission";

  struct TileTypeClass {
    static void Describe(ClassDescription& is);

    std::string tileName;
    std::string localizedName;  // only used by designers
    std::string family = FAMILY_BASIC;
  };

  static void Describe(ClassDescription& is);

  // Returns the built-in catalogue.
  static const TileTypeAsset& Get();

  std::vector<TileTypeClass> tileNames{{"Normal", "Normal", FAMILY_BASIC},
                                       {"Bomb", "Bomb", FAMILY_TRIGGER},
                                       {"ColorBomb", "Color Bomb", FAMILY_TRIGGER},
                                       {"Directional_hor", "Directional horizontal", FAMILY_TRIGGER},
                                       {"Directional_ver", "Directional vertial", FAMILY_TRIGGER},
                                       {"CrystalBomb", "Crystal Bomb", FAMILY_TRIGGER},
                                       {"TimeBomb", "Time Bomb", FAMILY_TRIGGER}};
  std::vector<std::string> families{FAMILY_BASIC, FAMILY_TRIGGER};

  // Returns the index of the first type with this name, or -1.
  int GetTileByName(std::string_view name) const;
  // These functions throw if there is no type with this index.
  const std::string& GetNameByIndex(int type) const { return At(type).tileName; }
  const std::string& GetLocalizedNameByIndex(int type) const { return At(type).localizedName; }
  const std::string& GetTileFamily(int type) const { return At(type).family; }
  // Returns the family of the type with this name, or an empty string if there is none.
  std::string GetTileFamily(std::string_view name) const;
  // Returns the names of all types, ordered by index.
  std::vector<std::string> GetNames() const;

  // Whether a tile is a blocker or a collectable tile. This function is a template because the tile class is
  // defined in a higher layer.
  static bool IsNotNormalNorTrigger(const auto& tile) { return tile.tileType != 0 && !tile.isTrigger; }

 private:
  const TileTypeClass& At(int type) const { return tileNames.at(static_cast<std::size_t>(type)); }
};

}  // namespace qv
