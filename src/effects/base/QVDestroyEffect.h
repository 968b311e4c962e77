#pragma once

#include <string>
#include <unordered_map>

#include "effects/base/DestroyEffect.h"

namespace qv {

class Match3BoardPiece;

// Base class of the game's standard effects; the older ones are in effects/classic. Each effect stores its
// type in the tiles that it destroys, and all effects share a list of claimed tiles.
class QVDestroyEffect : public DestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  // Tells the tile's visuals to keep their size when the tile breaks.
  inline static Event<AbstractTile&> OnTileScalePunchDisable;
  // Raised when an effect holds a tile in place because it will destroy it for its colour. Cages next to the
  // tile count its destruction as a match.
  inline static Event<AbstractTile&> OnTargetHeld;

  // Whether the effect hits the cages that its volumes touch.
  bool canHitPanels = false;

  // The value for AbstractTile::destroyedBy, such as "Directional" or "Saw".
  const std::string& DestroyEffectType() const { return destroyEffectType; }

  void WhenDestroyed() override;

 protected:
  explicit QVDestroyEffect(std::string type) : destroyEffectType(std::move(type)) {}

  // Keeps a tile that was chosen for its colour from falling, and raises OnTargetHeld.
  void HoldTarget(AbstractTile& tile);

  // Shows a marker on a tile that the effect has reached, until the tile or the effect is destroyed. Returns
  // null if there is no template.
  Ref<SceneObject> SpawnAffectedTileGraphic(const Ref<SceneObject>& model, AbstractTile& tile);

  static bool IsAlreadyHit(const AbstractTile& tile);
  void Claim(AbstractTile& tile);
  void ReleaseClaim(const Ref<AbstractTile>& tile);

  // Destroys the tile and records this effect's type as the cause. A power tile goes off unless goesOff is
  // false.
  void DestroyTile(AbstractTile& tile, bool goesOff = true);
  // Removes one layer from the piece's floor.
  void HitPiece(Match3BoardPiece& piece);

  // Ends a booster's effect. If all its targets disappeared before it could hit them, the booster is
  // cancelled and isn't used up.
  void FinishBooster();
  bool hasHit = false;  // whether it has hit a tile, a floor, a cage or a character

 private:
  using Claims = std::unordered_map<Ref<AbstractTile>, int>;
  static void TakeBack(const Ref<AbstractTile>& tile, int count);

  // The number of claims on each tile: by all effects, and by this one.
  static inline Claims alreadyHitByEffectTile;
  Claims ownClaims;
  std::string destroyEffectType;
};

}  // namespace qv
