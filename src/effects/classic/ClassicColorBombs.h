#pragma once

#include "effects/classic/ClassicEffect.h"

namespace qv {

class ColorBombTile;

// Base class of the classic colour bombs. The bomb shakes and charges, bursts, and sends a trail to each of
// its targets.
class ClassicColorBomb : public ClassicEffect {
 public:
  static void Describe(ClassDescription& is);

  // The bomb only charges if both templates are set. The charge lasts as long as the absorbing particles.
  Ref<SceneObject> absorbingEnergyParticlesPrefab;
  Ref<SceneObject> explosionParticlesPrefab;
  Ref<SceneObject> trailPrefab;
  float trailTravelTime = 0.5f;

  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 protected:
  ClassicColorBomb() = default;

  // Runs the rest of the effect after the charge.
  virtual Routine Discharge(Ref<ColorBombTile> bomb) = 0;
  // Removes the bomb from the board, sends trails to the marked targets and waits until they arrive.
  Routine LeaveAndSendTrails();

 private:
  Routine LogicChain(Ref<ColorBombTile> bomb);
};

// A colour bomb alone or swapped with a normal tile: destroys all tiles of its colour together.
class ColorBombDestroyEffect : public ClassicColorBomb {
 public:
  static void Describe(ClassDescription& is);

 protected:
  Routine Discharge(Ref<ColorBombTile> bomb) override;
};

// Two combined colour bombs: destroy the whole board, column by column, and then themselves.
class ColorBombColorBombDestroyEffect : public ClassicColorBomb {
 public:
  static void Describe(ClassDescription& is);

  // Raised for each trail that is sent.
  inline static Event<> OnCBombCBombDestroyed;

  float timeBetweenTrailsLaunch = 0;

 protected:
  Routine Discharge(Ref<ColorBombTile> bomb) override;

 private:
  void GetAllDestructibleTiles();
  Routine TargetTileDestruction(Ref<AbstractTile> tile);
};

// A colour bomb combined with another power tile: turns the normal tiles of its colour into power tiles of
// that kind, which go off row by row.
class ClassicConversion : public ClassicColorBomb {
 public:
  static void Describe(ClassDescription& is);

  float timeBetweenDestructions = 0;

 protected:
  Routine Discharge(Ref<ColorBombTile> bomb) override;
  // Returns the type that the next target turns into.
  virtual int NextTileType() = 0;
  void Abort() override;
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

// Turns each target into a horizontal or a vertical line tile, at random.
class ColorBombDirectionalDestroyEffect : public ClassicConversion {
 public:
  static void Describe(ClassDescription& is);

 protected:
  int NextTileType() override;
};

}  // namespace qv
