#pragma once

#include "board/Match3BoardPiece.h"
#include "engine/targets/BattleSides.h"

namespace qv {

class BattleController;

const EnumNames& NamesOf(BattleOwner);

// A cell that the player and a rival fight over. It goes to whoever has the turn when a tile is destroyed on
// it, or when an effect hits it.
class BattleBoardPiece : public Match3BoardPiece, public IBattlePiece {
 public:
  static void Describe(ClassDescription& is);

  using PieceOwnedBy = BattleOwner;

  // Some piece has been given an owner, be it the one that it had.
  inline static Event<BattleBoardPiece&> OnBattelBoardPieceOwnerChanged;

  PieceOwnedBy ownedBy = PieceOwnedBy::none;

  void InitComponent(Match3BoardRenderer& boardRenderer) override;

  PieceOwnedBy OwnedBy() const override { return ownedBy; }
  void SetOwnedByPlayer() { SetOwner(PieceOwnedBy::player); }
  void SetOwnedByEnemy() { SetOwner(PieceOwnedBy::enemy); }
  void SetOwnedByNone() { SetOwner(PieceOwnedBy::none); }

  void HitPiece() override;
  bool HasLayers() const override { return true; }
  // What the player gains by taking it: 0 for the player's own, 1 for a free one, 2 for the rival's.
  int GetLayersLeft() const override;

 private:
  Routine JoinBattle();
  void SetOwner(PieceOwnedBy owner);
  void HandleOnAnyTileDestroyed(AbstractTile& destroyed);

  Ref<BattleController> battleController;
};

}  // namespace qv
