#pragma once

#include "board/AbstractTile.h"
#include "tiles/ITriggerEffect.h"

namespace qv {

struct AssetTriggersCombined;

// Base class of the power tiles. Destroying one first launches its effect; the tile stays on the board until
// the effect calls FinishDestruction. Two power tiles that the player swaps with each other may have a
// combined effect instead.
class TriggerTile : public AbstractTile {
 public:
  static void Describe(ClassDescription& is);

  // Raised when a power tile is destroyed after the player has moved it onto another tile. Arguments: its
  // type and the type of the other tile.
  inline static Event<int, int> OnTriggerTilesCombined;

  // The template of the tile's effect. If null, the tile is simply destroyed.
  Ref<SceneObject> triggerEffect;
  // Replaces the level's table of combined effects when this is the main tile of a pair.
  const AssetTriggersCombined* assetTriggersCombined = nullptr;
  // The colour that the effect targets; 0 until one has been chosen.
  int destroyColor = 0;

  void WhenCreated() override;
  void WhenStarted() override;
  void RaiseEventTileSwitchAnimBegan(AbstractTile* neighbour) override;
  void RaiseEventTileSwitchAnimEnded(AbstractTile* neighbour) override;

  // Removes the tile after its effect is over.
  void FinishDestruction();

  // Whether the board has a tile of this colour that the effect could target.
  bool CheckIfColorInBoard(int color) const;
  // Returns a random colour from the board.
  int ChooseDestroyColor() const;

  // Whether effects may target this tile. The second overload also checks its colour.
  static bool IsValidTarget(const AbstractTile* tile);
  static bool IsValidTarget(const AbstractTile* tile, int color);

 protected:
  TriggerTile() = default;

  void TileDestroy(DestroyOptions options) final;
  // Sets off the tile's effect.
  virtual void TriggerTileAbility() = 0;
  // Called just before the tile leaves its piece.
  virtual void BeforeRemoval();

  // Instantiates and launches the effect. A tile without an effect is destroyed immediately.
  void LaunchEffect(const EffectParameters& parameters = {});
  // Locks this tile and its partner in place, so that neither of them can be matched or swapped.
  void LockInPlaceWith(AbstractTile& partner);

 private:
  // Whether to restore canSwitchBackOnMatchFail after a swap with another power tile.
  bool canSwitchBackLater = false;
  TileLock ownLock;
  TileLock partnerLock;
  Hold ownTargetHold, partnerTargetHold;  // keep other effects from targeting the pair
};

}  // namespace qv
