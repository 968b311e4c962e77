#pragma once

#include "board/AbstractTile.h"

namespace qv {

// Something that has lives and is hit through an auxiliary tile, such as a cage.
class IHitThroughTile {
 public:
  virtual ~IHitThroughTile() = default;
  virtual int GetLivesLeft() const = 0;
  // Removes one life.
  virtual void HitCagePanel() = 0;
};

// An invisible tile that a cage places on a separate board piece, so that effects can target the cage like
// any other tile.
class AuxiliarTile : public AbstractTile {
 public:
  static void Describe(ClassDescription& is);

  // All existing auxiliary tiles, oldest first.
  static const std::vector<Ref<AuxiliarTile>>& AllAuxiliarTiles() { return allAuxiliarTiles; }

  // The cage behind this tile: `panel` for a rectangular cage, `irregularPanel` for an irregular one. Only
  // the hit that removes the cage's last life scores points.
  Ref<IHitThroughTile> panel;
  Ref<IHitThroughTile> irregularPanel;

  void WhenCreated() override;
  void WhenDestroyed() override;

  // Does nothing, because the hit only counts when the tile is destroyed.
  bool BreakGem(bool) override { return false; }

 protected:
  void TileDestroy(DestroyOptions options) override;

 private:
  static inline std::vector<Ref<AuxiliarTile>> allAuxiliarTiles;
};

// Represents a character. The tile is never destroyed; each hit only raises OnFakeDestroy.
class CharacterAuxiliarTile : public AuxiliarTile {
 public:
  static void Describe(ClassDescription& is);

  Event<> OnFakeDestroy;

 protected:
  void TileDestroy(DestroyOptions) override { OnFakeDestroy(); }
};

}  // namespace qv
