#pragma once

#include "board/AbstractTile.h"
#include "tiles/ITriggerEffect.h"

namespace qv {

struct AssetTriggersCombined;

// A power tile. Asked to go, it first sets off its effect and stays where it is; the effect lets it go when
// it is over. Two of them that the player swaps with each other may have an effect of their own instead.
class TriggerTile : public AbstractTile {
 public:
  static void Describe(ClassDescription& is);

  // A power tile that the player moved has gone: its type and that of the tile it was swapped with.
  inline static Event<int, int> OnTriggerTilesCombined;

  // The template of its effect. Without one it simply goes.
  Ref<SceneObject> triggerEffect;
  // What it does together with others, if not what the level's table says.
  const AssetTriggersCombined* assetTriggersCombined = nullptr;
  // The colour that its effect aims at; 0 as long as none has been chosen.
  int destroyColor = 0;

  void WhenCreated() override;
  void WhenStarted() override;
  void RaiseEventTileSwitchAnimBegan(AbstractTile* neighbour) override;
  void RaiseEventTileSwitchAnimEnded(AbstractTile* neighbour) override;

  // Its effect is over: now it goes for good.
  void FinishDestruction();

  // Whether a tile of this colour is left that it could aim at.
  bool CheckIfColorInBoard(int color) const;
  // One of the colours that lie on the board.
  int ChooseDestroyColor() const;

  // Whether an effect may aim at this tile; the second form asks for a colour, too.
  static bool IsValidTarget(const AbstractTile* tile);
  static bool IsValidTarget(const AbstractTile* tile, int color);

 protected:
  TriggerTile() = default;

  void TileDestroy(DestroyOptions options) final;
  // Sets off what the tile carries.
  virtual void TriggerTileAbility() = 0;
  // The last moment on its piece.
  virtual void BeforeItGoes();

  // Makes the effect and starts it; a tile without one goes at once.
  void LaunchEffect(const EffectParameters& parameters = {});
  // Both stay where they are, and neither matches or is swapped any more.
  void StandStillWith(AbstractTile& partner);

 private:
  bool canSwitchBackLater = false;  // as soon as its swap with another power tile is over
  TileLock ownStillness;
  TileLock partnerStillness;
  Hold ownHiding, partnerHiding;  // from other effects
};

}  // namespace qv
