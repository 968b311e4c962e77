#pragma once

#include <string>
#include <unordered_map>

#include "effects/base/DestroyEffect.h"

namespace qv {

class Match3BoardPiece;

// The family of effects that the game plays with. Each writes its name into the tiles that it destroys, and
// they share a list of the tiles that one of them has already taken on.
class QVDestroyEffect : public DestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  // The tile's drawing is to keep its size when the tile breaks.
  inline static Event<AbstractTile&> OnTileScalePunchDisable;
  // It will destroy this tile for its colour, and holds it in place until then. Cages count that like a
  // match.
  inline static Event<AbstractTile&> OnTargetHeld;

  // Whether it hits the cages that its volumes touch.
  bool canHitPanels = false;

  // What destroyed a tile, such as "Directional" or "Saw".
  const std::string& DestroyEffectType() const { return destroyEffectType; }

  void WhenDestroyed() override;

 protected:
  explicit QVDestroyEffect(std::string type) : destroyEffectType(std::move(type)) {}

  // Keeps a tile that is chosen for its colour from falling, and says so.
  void HoldTarget(AbstractTile& tile);

  // Lights up a tile that it has reached, until the tile or the effect is gone. Null without a template.
  Ref<SceneObject> SpawnAffectedTileGraphic(const Ref<SceneObject>& model, AbstractTile& tile);

  static bool IsAlreadyHit(const AbstractTile& tile);
  void Claim(AbstractTile& tile);
  void GiveUpClaim(const Ref<AbstractTile>& tile);

  // Destroys the tile in this effect's name. A power tile goes off, unless it is told not to.
  void DestroyTile(AbstractTile& tile, bool goesOff = true);
  // Takes a layer off a floor.
  void HitPiece(Match3BoardPiece& piece);

  // The end of a booster: it is cancelled, and so not paid, if all that it could hit had gone before it came.
  void FinishBooster();
  bool hasHit = false;  // a tile, a floor, a cage or a character

 private:
  using Claims = std::unordered_map<Ref<AbstractTile>, int>;
  static void TakeBack(const Ref<AbstractTile>& tile, int count);

  // How often each tile has been claimed, by all effects and by this one.
  static inline Claims alreadyHitByEffectTile;
  Claims ownClaims;
  std::string destroyEffectType;
};

}  // namespace qv
