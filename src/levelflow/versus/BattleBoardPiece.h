#pragma once

#include "board/Match3BoardPiece.h"
#include "engine/targets/BattleSides.h"

namespace qv {

class BattleController;

const EnumNames& NamesOf(BattleOwner);

// A cell that the player and a rival compete for. When a tile on it is destroyed or an effect hits it, the
// side whose turn it is becomes its owner.
class BattleBoardPiece : public Match3BoardPiece, public IBattlePiece {
 public:
  static void Describe(ClassDescription& is);

  using PieceOwnedBy = BattleOwner;

  // Raised whenever the owner of a piece is set, even if it doesn't change.
  inline static Event<BattleBoardPiece&> OnBattelBoardPieceOwnerChanged;

  PieceOwnedBy ownedBy = PieceOwnedBy::none;

  void InitComponent(Match3BoardRenderer& boardRenderer) override;

  PieceOwnedBy OwnedBy() const override { return ownedBy; }
  void SetOwnedByPlayer() { SetOwner(PieceOwnedBy::player); }
  void SetOwnedByEnemy() { SetOwner(PieceOwnedBy::enemy); }
  void SetOwnedByNone() { SetOwner(PieceOwnedBy::none); }

  void HitPiece() override;
  bool HasLayers() const override { return true; }
  // Returns the piece's value for the player: 0 if the player already owns it, 1 if nobody does, 2 if the
  // rival does.
  int GetLayersLeft() const override;

 private:
  Routine JoinBattle();
  void SetOwner(PieceOwnedBy owner);
  void HandleOnAnyTileDestroyed(AbstractTile& destroyed);

  Ref<BattleController> battleController;
};

}  // namespace qv
