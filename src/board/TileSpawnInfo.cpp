/*
 * Decides whether a tile matches a selection. IsSameTile first asks IsWantedKind about family,
 * colour or type, and then applies the exclusions for protected tiles and for the piece below. The
 * order matters for null: a missing tile is refused before anything reads it.
 */
#include "board/TileSpawnInfo.h"

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"
#include "data/catalogues/TileTypeAsset.h"
#include "platform/describe/Describe.h"

namespace qv {

void TileSpawnInfo::Describe(ClassDescription& is) {
  is.Field("tileType", &TileSpawnInfo::tileType);
  is.Field("isByColor", &TileSpawnInfo::isByColor);
  is.Field("tileColor", &TileSpawnInfo::tileColor);
  is.Field("excludeBlocked", &TileSpawnInfo::excludeBlocked);
  is.Field("excludeEmpty", &TileSpawnInfo::excludeEmpty);
  is.Field("findTriggersIfColor", &TileSpawnInfo::findTriggersIfColor);
  is.Field("isByFamily", &TileSpawnInfo::isByFamily);
  is.Field("familyType", &TileSpawnInfo::familyType);
  is.Field("excludeTileTargets", &TileSpawnInfo::excludeTileTargets);
}

TileSpawnInfo TileSpawnInfo::OfFamily(std::string family, bool excludeBlocked, bool excludeEmpty,
                                      bool excludeTileTargets) {
  return {.excludeBlocked = excludeBlocked,
          .excludeEmpty = excludeEmpty,
          .isByFamily = true,
          .familyType = std::move(family),
          .excludeTileTargets = excludeTileTargets};
}

bool TileSpawnInfo::IsWantedKind(const AbstractTile& tile) const {
  // Family takes precedence over colour and type, but an empty familyType falls through to those
  // comparisons.
  if (isByFamily && !familyType.empty())
    return TileTypeAsset::Get().GetTileFamily(tile.tileType) == familyType;
  if (!isByColor || !tile.canHaveColor) return tile.tileType == tileType;
  // Example: with tileType 5 and tileColor 2, a tile of type 8 and colour 2 matches only if
  // findTriggersIfColor is set.
  return tile.tileColor == tileColor && (findTriggersIfColor || tile.tileType == tileType);
}

bool TileSpawnInfo::IsSameTile(const AbstractTile* other) const {
  if (!other || !IsWantedKind(*other) || (excludeTileTargets && !other->CanBeTarget())) return false;
  const auto* piece = dynamic_cast<const Match3BoardPiece*>(other->BoardPiece());
  // A tile that is on no Match3BoardPiece passes, because there is nothing to be blocked or empty.
  return !piece || !((excludeBlocked && piece->IsBlocked()) || (excludeEmpty && piece->IsEmpty()));
}

}  // namespace qv
