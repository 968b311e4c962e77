#pragma once

#include "effects/colorbomb/AbstractQVDestroyEffect_ColorBomb.h"

namespace qv {

class Random;

// Puts a power tile in this tile's place, which nothing moves or destroys until the freeze releases it. Null
// if the tile has no place.
AbstractTile* ConvertToPowerTile(AbstractTile& tile, int type, int color, BoardFreeze& freeze);
// For a row or for a column.
int AnyLineTileType(Random& random);

// A colour bomb and another power tile: all tiles of the colour turn into power tiles of that kind, which go
// off one after another.
class ColorBombConversion : public AbstractQVDestroyEffect_ColorBomb {
 public:
  static void Describe(ClassDescription& is);

  float detonationDelay = 0.4f;           // seconds from the change to the first detonation
  float steppedDestructionDelay = 0.15f;  // and from each to the next

 protected:
  Routine WorkOnTarget(Ref<AbstractTile> tile, int n) override;
  // What the next target turns into.
  virtual int NextTileType() = 0;

  void BreakOff() override;

 private:
  std::vector<Ref<AbstractTile>> converted;
};

class QVDestroyEffect_ColorBombBomb : public ColorBombConversion {
 public:
  static void Describe(ClassDescription& is);

 protected:
  int NextTileType() override;
};

class QVDestroyEffect_ColorBombCrystalBomb : public ColorBombConversion {
 public:
  static void Describe(ClassDescription& is);

 protected:
  int NextTileType() override;
};

// Rows and columns by chance.
class QVDestroyEffect_ColorBombDirectional : public ColorBombConversion {
 public:
  static void Describe(ClassDescription& is);

 protected:
  int NextTileType() override;
};

}  // namespace qv
