#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/content/Resource.h"
#include "platform/describe/ClassInfo.h"

namespace qv {

// The catalogue of the kinds of tile. A kind's place in it is the number that its template, the layouts and
// the goals know it by; the first seven are those that the rules of play speak of.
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
    std::string localizedName;  // for designers
    std::string family = FAMILY_BASIC;
  };

  static void Describe(ClassDescription& is);

  // The game's own catalogue.
  static const TileTypeAsset& Get();

  std::vector<TileTypeClass> tileNames{{"Normal", "Normal", FAMILY_BASIC},
                                       {"Bomb", "Bomb", FAMILY_TRIGGER},
                                       {"ColorBomb", "Color Bomb", FAMILY_TRIGGER},
                                       {"Directional_hor", "Directional horizontal", FAMILY_TRIGGER},
                                       {"Directional_ver", "Directional vertial", FAMILY_TRIGGER},
                                       {"CrystalBomb", "Crystal Bomb", FAMILY_TRIGGER},
                                       {"TimeBomb", "Time Bomb", FAMILY_TRIGGER}};
  std::vector<std::string> families{FAMILY_BASIC, FAMILY_TRIGGER};

  // The number of the first kind of this name; -1 if there is none.
  int GetTileByName(std::string_view name) const;
  // These take the number of a kind that exists, and throw for any other.
  const std::string& GetNameByIndex(int type) const { return At(type).tileName; }
  const std::string& GetLocalizedNameByIndex(int type) const { return At(type).localizedName; }
  const std::string& GetTileFamily(int type) const { return At(type).family; }
  // The same by name; empty for an unknown one.
  std::string GetTileFamily(std::string_view name) const;
  // In the order of their numbers.
  std::vector<std::string> GetNames() const;

  // A blocker, or something to collect. Tiles are made above this catalogue, which cannot name their class.
  static bool IsNotNormalNorTrigger(const auto& tile) { return tile.tileType != 0 && !tile.isTrigger; }

 private:
  const TileTypeClass& At(int type) const { return tileNames.at(static_cast<std::size_t>(type)); }
};

}  // namespace qv
