#pragma once

#include "effects/classic/ClassicEffect.h"

namespace qv {

class ColorBombTile;

// A colour bomb shakes and draws in light, bursts, and sends a light to each of its targets.
class ClassicColorBomb : public ClassicEffect {
 public:
  static void Describe(ClassDescription& is);

  // It charges only with both, for as long as the first ones play.
  Ref<SceneObject> absorbingEnergyParticlesPrefab;
  Ref<SceneObject> explosionParticlesPrefab;
  Ref<SceneObject> trailPrefab;
  float trailTravelTime = 0.5f;

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 protected:
  ClassicColorBomb() = default;

  // All that follows the charge.
  virtual Routine Discharge(Ref<ColorBombTile> bomb) = 0;
  // It leaves the board with the tile that it has taken in, and the lights fly to its marked targets.
  Routine LeaveAndSendTrails();

 private:
  Routine LogicChain(Ref<ColorBombTile> bomb);
};

// Alone, or with an ordinary tile: all tiles of its colour go together.
class ColorBombDestroyEffect : public ClassicColorBomb {
 public:
  static void Describe(ClassDescription& is);

 protected:
  Routine Discharge(Ref<ColorBombTile> bomb) override;
};

// Two of them sweep the board, column by column, and go last.
class ColorBombColorBombDestroyEffect : public ClassicColorBomb {
 public:
  static void Describe(ClassDescription& is);

  // With each light that leaves.
  inline static Event<> OnCBombCBombDestroyed;

  float timeBetweenTrailsLaunch = 0;

 protected:
  Routine Discharge(Ref<ColorBombTile> bomb) override;

 private:
  void GetAllDestructibleTiles();
  Routine TargetTileDestruction(Ref<AbstractTile> tile);
};

// With another power tile: the ordinary tiles of its colour turn into such tiles, which go off row by row.
class ClassicConversion : public ClassicColorBomb {
 public:
  static void Describe(ClassDescription& is);

  float timeBetweenDestructions = 0;

 protected:
  Routine Discharge(Ref<ColorBombTile> bomb) override;
  // What the next target turns into.
  virtual int NextTileType() = 0;
  void BreakOff() override;
};

class ColorBombBombDestroyEffect : public ClassicConversion {
 public:
  static void Describe(ClassDescription& is);

 protected:
  int NextTileType() override;
};

class ColorBombCrystalBombDestroyEffect : public ClassicConversion {
 public:
  static void Describe(ClassDescription& is);

 protected:
  int NextTileType() override;
};

// Rows and columns by chance.
class ColorBombDirectionalDestroyEffect : public ClassicConversion {
 public:
  static void Describe(ClassDescription& is);

 protected:
  int NextTileType() override;
};

}  // namespace qv
