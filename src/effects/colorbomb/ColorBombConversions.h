#pragma once

#include "effects/colorbomb/AbstractQVDestroyEffect_ColorBomb.h"

namespace qv {

class Random;

// Replaces the tile with a power tile, which is locked in place and protected until `freeze` releases it.
// Returns null if the tile has no piece or is already being destroyed.
AbstractTile* ConvertToPowerTile(AbstractTile& tile, int type, int color, BoardFreeze& freeze);
// Returns the type of a horizontal or a vertical line tile, at random.
int AnyLineTileType(Random& random);

// A colour bomb combined with another power tile: turns all tiles of the colour into power tiles of that
// kind, which go off one after another.
class ColorBombConversion : public AbstractQVDestroyEffect_ColorBomb {
 public:
  static void Describe(ClassDescription& is);

  float detonationDelay = 0.4f;           // seconds from the conversion to the first detonation
  float steppedDestructionDelay = 0.15f;  // seconds between two detonations

 protected:
  Routine WorkOnTarget(Ref<AbstractTile> tile, int n) override;
  // Returns the type that the next target turns into.
  virtual int NextTileType() = 0;

  void Abort() override;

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

// Turns each target into a horizontal or a vertical line tile, at random.
class QVDestroyEffect_ColorBombDirectional : public ColorBombConversion {
 public:
  static void Describe(ClassDescription& is);

 protected:
  int NextTileType() override;
};

}  // namespace qv
