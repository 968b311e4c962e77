#pragma once

#include <string>

namespace qv {

class AbstractTile;
class ClassDescription;

// Says which tiles are wanted: those of a kind, of a colour or of a family, and where they may not stand.
// Crystal bombs and characters pick their targets by it.
struct TileSpawnInfo {
  static void Describe(ClassDescription& is);

  int tileType = 0;
  bool isByColor = false;  // for tiles that can have one; the others still go by their kind
  int tileColor = 0;
  bool excludeBlocked = true;       // on pieces that nothing falls into
  bool excludeEmpty = true;         // on holes
  bool findTriggersIfColor = true;  // the colour is enough, whatever the kind
  bool isByFamily = false;          // in place of kind and colour
  std::string familyType = "";
  bool excludeTileTargets = true;  // those that no effect may aim at

  static TileSpawnInfo OfFamily(std::string family, bool excludeBlocked, bool excludeEmpty,
                                bool excludeTileTargets);

  bool IsSameTile(const AbstractTile* other) const;
  // So that it can be handed to GetTilesOnBoard.
  bool operator()(const AbstractTile& tile) const { return IsSameTile(&tile); }

 private:
  bool IsWantedKind(const AbstractTile& tile) const;
};

}  // namespace qv
