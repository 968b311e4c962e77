#pragma once

#include <string>

namespace qv {

class AbstractTile;
class ClassDescription;

// Selects tiles by type, by colour or by family. Crystal bombs and characters use it to choose targets.
struct TileSpawnInfo {
  static void Describe(ClassDescription& is);

  int tileType = 0;
  bool isByColor = false;  // tiles that cannot have a colour are still compared by type
  int tileColor = 0;
  bool excludeBlocked = true;       // skip tiles on blocked pieces
  bool excludeEmpty = true;         // skip tiles on holes
  bool findTriggersIfColor = true;  // with isByColor, accept any type of this colour
  bool isByFamily = false;          // compare familyType instead of type and colour
  std::string familyType = "";
  bool excludeTileTargets = true;  // skip tiles that effects may not target

  static TileSpawnInfo OfFamily(std::string family, bool excludeBlocked, bool excludeEmpty,
                                bool excludeTileTargets);

  bool IsSameTile(const AbstractTile* other) const;
  // Lets this object be passed to GetTilesOnBoard as a predicate.
  bool operator()(const AbstractTile& tile) const { return IsSameTile(&tile); }

 private:
  bool IsWantedKind(const AbstractTile& tile) const;
};

}  // namespace qv
