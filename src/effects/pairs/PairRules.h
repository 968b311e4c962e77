#pragma once

#include "effects/pairs/AbstractTriggersCombined.h"
#include "platform/base/Event.h"
#include "tiles/TileKind.h"

namespace qv {

// All pairs of power tiles that do something together. The base's constructor says for whom each rule holds:
// the kinds of the main tile, then those of the other one.

class CombinedBombWithBomb : public AbstractTriggersCombined {
 public:
  static void Describe(ClassDescription& is);
  CombinedBombWithBomb() : AbstractTriggersCombined({TileKind::BOMB}, {TileKind::BOMB}) {}
  void StartTriggerTilesDestruction(TriggerTile& mainTile, TriggerTile& combinedTile) override;
};

// ---- A colour bomb takes the other tile in, goes off, and the effect begins with that ----

class CombinedColorBomb : public AbstractTriggersCombined {
 public:
  void StartTriggerTilesDestruction(TriggerTile& mainTile, TriggerTile& combinedTile) override;
  void LaunchTriggerTilesCombinedLogic(TriggerTile& mainTile, TriggerTile& combinedTile) override;

 protected:
  explicit CombinedColorBomb(std::vector<int> combined)
      : AbstractTriggersCombined({TileKind::COLOR_BOMB}, std::move(combined)) {}
};

class CombinedColorBombWithBomb : public CombinedColorBomb {
 public:
  static void Describe(ClassDescription& is);
  CombinedColorBombWithBomb() : CombinedColorBomb({TileKind::BOMB}) {}
};

class CombinedColorBombWithCrystalBomb : public CombinedColorBomb {
 public:
  static void Describe(ClassDescription& is);
  CombinedColorBombWithCrystalBomb() : CombinedColorBomb({TileKind::CRYSTAL_BOMB}) {}
};

class CombinedColorBombWithDirectional : public CombinedColorBomb {
 public:
  static void Describe(ClassDescription& is);
  CombinedColorBombWithDirectional() : CombinedColorBomb({TileKind::HORIZONTAL, TileKind::VERTICAL}) {}
};

class CombinedColorBombWithColorBomb : public CombinedColorBomb {
 public:
  static void Describe(ClassDescription& is);
  CombinedColorBombWithColorBomb() : CombinedColorBomb({TileKind::COLOR_BOMB}) {}
  void StartTriggerTilesDestruction(TriggerTile& mainTile, TriggerTile& combinedTile) override;
  void LaunchTriggerTilesCombinedLogic(TriggerTile& mainTile, TriggerTile& combinedTile) override;
};

// ---- A crystal bomb carries the other tile's effect away ----

class CombinedCrystalBomb : public AbstractTriggersCombined {
 public:
  void StartTriggerTilesDestruction(TriggerTile& mainTile, TriggerTile& combinedTile) override;

 protected:
  explicit CombinedCrystalBomb(std::vector<int> combined)
      : AbstractTriggersCombined({TileKind::CRYSTAL_BOMB}, std::move(combined)) {}
};

class CombinedCrystalBombWithBomb : public CombinedCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  CombinedCrystalBombWithBomb() : CombinedCrystalBomb({TileKind::BOMB}) {}
};

class CombinedCrystalBombWithDirectional : public CombinedCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  CombinedCrystalBombWithDirectional() : CombinedCrystalBomb({TileKind::HORIZONTAL, TileKind::VERTICAL}) {}
};

class CombinedCrystalBombWithCrystalBomb : public CombinedCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  CombinedCrystalBombWithCrystalBomb() : CombinedCrystalBomb({TileKind::CRYSTAL_BOMB}) {}
  void StartTriggerTilesDestruction(TriggerTile& mainTile, TriggerTile& combinedTile) override;
};

// ---- Line tiles: their lines destroy both tiles ----

class CombinedDirectionalWithBomb : public AbstractTriggersCombined {
 public:
  static void Describe(ClassDescription& is);
  CombinedDirectionalWithBomb()
      : AbstractTriggersCombined({TileKind::HORIZONTAL, TileKind::VERTICAL}, {TileKind::BOMB}) {}

  inline static Event<> OnDirectWithBombDestroyed;

  void StartTriggerTilesDestruction(TriggerTile& mainTile, TriggerTile& combinedTile) override;
};

class CombinedDirectionalWithDirectional : public AbstractTriggersCombined {
 public:
  static void Describe(ClassDescription& is);
  CombinedDirectionalWithDirectional()
      : AbstractTriggersCombined({TileKind::HORIZONTAL, TileKind::VERTICAL},
                                 {TileKind::HORIZONTAL, TileKind::VERTICAL}) {}

  // Raised by each of the two, itself first.
  inline static Event<TriggerTile&, TriggerTile&> OnDirectionalWithDirectionalDestroyed;

  void PrepareTriggerTilesForCombination(TriggerTile& mainTile, TriggerTile& combinedTile) override;
  void StartTriggerTilesDestruction(TriggerTile& mainTile, TriggerTile& combinedTile) override;
};

}  // namespace qv
