#pragma once

#include "board/AbstractTile.h"

namespace qv {

// What has lives and is hit through an invisible tile of its own, such as a cage.
class IHitThroughTile {
 public:
  virtual ~IHitThroughTile() = default;
  virtual int GetLivesLeft() const = 0;
  // Takes one life.
  virtual void HitCagePanel() = 0;
};

// An invisible tile that a cage puts on a piece of its own, so that effects can aim at the cage as at a tile.
class AuxiliarTile : public AbstractTile {
 public:
  static void Describe(ClassDescription& is);

  // Every living one, the oldest first.
  static const std::vector<Ref<AuxiliarTile>>& AllAuxiliarTiles() { return allAuxiliarTiles; }

  // The cage behind it: a rectangular one, or one of any shape. Only the hit that takes its last life gives
  // points.
  Ref<IHitThroughTile> panel;
  Ref<IHitThroughTile> irregularPanel;

  void WhenCreated() override;
  void WhenDestroyed() override;

  // It has nothing to break: the hit counts when the tile is destroyed.
  bool BreakGem(bool) override { return false; }

 protected:
  void TileDestroy(DestroyOptions options) override;

 private:
  static inline std::vector<Ref<AuxiliarTile>> allAuxiliarTiles;
};

// Stands for a character. It is never destroyed; it only tells of each hit.
class CharacterAuxiliarTile : public AuxiliarTile {
 public:
  static void Describe(ClassDescription& is);

  Event<> OnFakeDestroy;

 protected:
  void TileDestroy(DestroyOptions) override { OnFakeDestroy(); }
};

}  // namespace qv
