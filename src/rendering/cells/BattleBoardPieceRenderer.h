#pragma once

#include "platform/draw/SpriteRenderer.h"
#include "rendering/cells/BoardPieceRenderer.h"

namespace qv {

class BattleBoardPiece;

// Colours a cell by its owner. Draws the cell in four quarters, so that adjacent cells of the same owner
// merge into one area with rounded corners.
class BattleBoardPieceRenderer : public BoardPieceRenderer {
 public:
  static void Describe(ClassDescription& is);

  enum PieceSlot { TOPLEFT, TOPRIGHT, BOTTOMLEFT, BOTTOMRIGHT };

  MaterialLink enemyMat;
  MaterialLink playerMat;
  MaterialLink emptyMat;
  // Sprites for the top left quarter: outer corner, left edge, inside, and inner corner.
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

  // Whether the neighbouring cell has the same owner. Also true if neither cell has an owner.
  bool IsSameOwner(LinkSense sense) const;

 private:
  void HandleOnOwnerChanged(BattleBoardPiece& piece);
  void AssignMaterial(MaterialLink material);
  void CreateSlot();
  void SetSlotSprite(PieceSlot slot, SpriteRenderer& quarter) const;

  bool isShapeStale = true;
};

}  // namespace qv
