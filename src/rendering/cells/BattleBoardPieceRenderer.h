#pragma once

#include "platform/draw/SpriteRenderer.h"
#include "rendering/cells/BoardPieceRenderer.h"

namespace qv {

class BattleBoardPiece;

// Colours a cell by its owner. It is drawn in four quarters, so that the cells of one owner grow together
// into lands with round corners.
class BattleBoardPieceRenderer : public BoardPieceRenderer {
 public:
  static void Describe(ClassDescription& is);

  enum PieceSlot { TOPLEFT, TOPRIGHT, BOTTOMLEFT, BOTTOMRIGHT };

  MaterialLink enemyMat;
  MaterialLink playerMat;
  MaterialLink emptyMat;
  // Each as the upper left quarter: an outer corner, a left side, the inside, and a corner that turns
  // inwards.
  const Sprite* rounded = nullptr;
  const Sprite* normalBorder = nullptr;
  const Sprite* normal = nullptr;
  const Sprite* corner = nullptr;
  std::array<Ref<SpriteRenderer>, 4> slotsRenderer;

  void WhenCreated() override;
  void EachLateFrame() override;
  void UpdateRenderer() override;

  void SetPlayerOwnedSprite() { AssignMaterial(playerMat); }
  void SetEnemyOwnedSprite() { AssignMaterial(enemyMat); }
  void SetEmptySprite() { AssignMaterial(emptyMat); }

  // Cells of nobody have the same owner, too.
  bool IsSameOwner(LinkSense sense) const;

 private:
  void HandleOnOwnerChanged(BattleBoardPiece& piece);
  void AssignMaterial(MaterialLink material);
  void CreateSlot();
  void SetSlotSprite(PieceSlot slot, SpriteRenderer& quarter) const;

  bool isShapeStale = true;
};

}  // namespace qv
