/*
 * Keeps the shared list of auxiliary tiles in step with their lifetimes, and decides at
 * destruction whether a hit may score.
 */
#include "tiles/AuxiliarTile.h"

#include "platform/describe/Describe.h"

namespace qv {

void AuxiliarTile::Describe(ClassDescription& is) {
  is.Extends<AbstractTile>();
  is.Named("AuxiliarTile");
}

void AuxiliarTile::WhenCreated() {
  AbstractTile::WhenCreated();
  allAuxiliarTiles.push_back(this);
}

void AuxiliarTile::WhenDestroyed() {
  AbstractTile::WhenDestroyed();
  std::erase(allAuxiliarTiles, Ref<AuxiliarTile>(this));
}

void AuxiliarTile::TileDestroy(DestroyOptions options) {
  const Ref<IHitThroughTile>& cage = panel ? panel : irregularPanel;
  // With 2 lives left this hit isn't the last, so it scores nothing; with 1 left, usePoints stays
  // as the caller set it.
  if (cage && cage->GetLivesLeft() > 1) options.usePoints = false;
  FinishTileDestroy(options);
}

void CharacterAuxiliarTile::Describe(ClassDescription& is) {
  is.Extends<AuxiliarTile>();
  is.Named("CharacterAuxiliarTile");
}

}  // namespace qv
