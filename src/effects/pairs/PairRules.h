/*
 * Declares the rules for pairs of power tiles as small classes that differ mainly in the tile
 * types they accept. Two intermediate classes, for colour bombs and crystal bombs, hold the
 * behaviour of their group, and their subclasses supply the partner's types. Pairs of equal types
 * override the methods that would otherwise act twice. The type lists also fix which tile is the
 * main one, so a mixed pair matches in one order and not in the other.
 */
#pragma once

#include "effects/pairs/AbstractTriggersCombined.h"
#include "platform/base/Event.h"
#include "tiles/TileKind.h"

namespace qv {

// The rules for all pairs of power tiles that have a combined effect. Each rule passes the types of the main
// tile and of the other tile to the base class.

class CombinedBombWithBomb : public AbstractTriggersCombined {
 public:
  static void Describe(ClassDescription& is);
  // With the same type in both lists, the rule matches whichever bomb is the main tile.
  CombinedBombWithBomb() : AbstractTriggersCombined({TileKind::BOMB}, {TileKind::BOMB}) {}
  void StartTriggerTilesDestruction(TriggerTile& mainTile, TriggerTile& combinedTile) override;
};

// ---- Colour bombs absorb the other tile and go off, which starts the combined effect ----

class CombinedColorBomb : public AbstractTriggersCombined {
 public:
  // Absorbs the partner at the end of the swap: its own effect is suppressed and its model hidden.
  void StartTriggerTilesDestruction(TriggerTile& mainTile, TriggerTile& combinedTile) override;
  // Spawns the combined effect with the colour bomb as its owner. It relies on
  // StartTriggerTilesDestruction having silenced the partner first.
  void LaunchTriggerTilesCombinedLogic(TriggerTile& mainTile, TriggerTile& combinedTile) override;

 protected:
  // Fixes the main type, so that subclasses choose just the partner. Protected, because this class
  // is a shared base and not a rule of its own.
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

// One rule covers both line types, so a table needs a single entry and a single effect for them.
class CombinedColorBombWithDirectional : public CombinedColorBomb {
 public:
  static void Describe(ClassDescription& is);
  CombinedColorBombWithDirectional() : CombinedColorBomb({TileKind::HORIZONTAL, TileKind::VERTICAL}) {}
};

// Overrides both steps, since either bomb can be the main tile and the inherited versions would
// act for both.
class CombinedColorBombWithColorBomb : public CombinedColorBomb {
 public:
  static void Describe(ClassDescription& is);
  CombinedColorBombWithColorBomb() : CombinedColorBomb({TileKind::COLOR_BOMB}) {}
  void StartTriggerTilesDestruction(TriggerTile& mainTile, TriggerTile& combinedTile) override;
  void LaunchTriggerTilesCombinedLogic(TriggerTile& mainTile, TriggerTile& combinedTile) override;
};

// ---- Crystal bombs carry the other tile's effect to their target ----

class CombinedCrystalBomb : public AbstractTriggersCombined {
 public:
  // Destroys the crystal bomb and spawns the combined effect with it as the owner, telling the
  // effect whether the partner is a HORIZONTAL line tile.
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

// The effect is the same for both line types. The partner's orientation reaches it through
// EffectParameters::isVertical.
class CombinedCrystalBombWithDirectional : public CombinedCrystalBomb {
 public:
  static void Describe(ClassDescription& is);
  CombinedCrystalBombWithDirectional() : CombinedCrystalBomb({TileKind::HORIZONTAL, TileKind::VERTICAL}) {}
};

// Runs the inherited step for the tile that the player moved and does nothing for the other order.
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

  // Static, so listeners need no rule object to subscribe to. It is raised before the tiles are
  // suppressed and the effect is spawned.
  inline static Event<> OnDirectWithBombDestroyed;

  void StartTriggerTilesDestruction(TriggerTile& mainTile, TriggerTile& combinedTile) override;
};

// Accepts any mix of the two line types, so two HORIZONTAL tiles also make a cross. Both orders
// match, which is why the methods can run twice for a pair.
class CombinedDirectionalWithDirectional : public AbstractTriggersCombined {
 public:
  static void Describe(ClassDescription& is);
  CombinedDirectionalWithDirectional()
      : AbstractTriggersCombined({TileKind::HORIZONTAL, TileKind::VERTICAL},
                                 {TileKind::HORIZONTAL, TileKind::VERTICAL}) {}

  // Raised once for each of the two tiles, with that tile first.
  inline static Event<TriggerTile&, TriggerTile&> OnDirectionalWithDirectionalDestroyed;

  // Besides marking the tiles as matched, turns both of them to Direction::Cross.
  void PrepareTriggerTilesForCombination(TriggerTile& mainTile, TriggerTile& combinedTile) override;
  void StartTriggerTilesDestruction(TriggerTile& mainTile, TriggerTile& combinedTile) override;
};

}  // namespace qv
