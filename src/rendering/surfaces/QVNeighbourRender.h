#pragma once

#include <array>

#include "platform/draw/Mesh.h"
#include "rendering/cells/Quarter.h"
#include "rendering/tiles/TileSpriteRenderer.h"

namespace qv {

class MeshRenderer;
class Sprite;

// Draws adjacent tiles of the same type as one surface. Each tile consists of four quarters, whose shapes
// depend on the adjacent and diagonal tiles. They are updated whenever a tile of this type is created or
// destroyed.
class QVNeighbourRender : public TileSpriteRenderer {
 public:
  static void Describe(ClassDescription& is);

  enum PieceSlot { TOPLEFT, TOPRIGHT, BOTTOMLEFT, BOTTOMRIGHT };

  void WhenStarted() override;
  void UpdateRenderer();

 protected:
  QVNeighbourRender() = default;

  virtual void SetSlotSprite(PieceSlot slot, Quarter quarter) = 0;
  // Whether the neighbouring cell in this direction contains a tile of the same type.
  bool IsSameOwner(BoardPieceRenderer::LinkSense sense) const;

 private:
  Routine GetMyBoardPiece();

  Ref<BoardPieceRenderer> myBoardPieceRenderer;
};

// Draws the quarters with sprites, which are the children "TopLeft", "TopRight", "BottomLeft" and
// "BottomRight" of "BackgroundTile".
class QVTileNeighbourRenderer : public QVNeighbourRender {
 public:
  static void Describe(ClassDescription& is);

  const Sprite* rounded = nullptr;       // outer corner
  const Sprite* normalBorder = nullptr;  // edge
  const Sprite* normal = nullptr;        // inside
  const Sprite* corner = nullptr;        // inner corner, where the edge turns inwards

  void WhenCreated() override;

 protected:
  void SetSlotSprite(PieceSlot slot, Quarter quarter) override;
  void ExecuteAppearEffect() override;

 private:
  std::array<Ref<SpriteRenderer>, 4> slotsRenderer;
};

// Draws each quarter with two meshes, one for the foreground and one for the background.
class QVMeshNeighbourRenderer : public QVNeighbourRender {
 public:
  static void Describe(ClassDescription& is);

  MeshLink rounded;
  MeshLink normalBorder;
  MeshLink normal;
  MeshLink corner;
  // Indexed by PieceSlot.
  std::vector<Ref<MeshRenderer>> slotsRenderer;
  std::vector<Ref<MeshRenderer>> slotsRendererbg;

  void WhenStarted() override;

 protected:
  void SetSlotSprite(PieceSlot slot, Quarter quarter) override;

 private:
  std::array<vec3, 4> initialLocalRot{};  // in degrees
};

}  // namespace qv
