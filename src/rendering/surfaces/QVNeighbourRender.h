#pragma once

#include <array>

#include "platform/draw/Mesh.h"
#include "rendering/cells/Quarter.h"
#include "rendering/tiles/TileSpriteRenderer.h"

namespace qv {

class MeshRenderer;
class Sprite;

// Draws tiles of one kind as one surface. Each tile consists of four quarters, whose shapes follow from the
// tiles beside and across the corner; they are chosen anew whenever a tile of the kind comes or goes.
class QVNeighbourRender : public TileSpriteRenderer {
 public:
  static void Describe(ClassDescription& is);

  enum PieceSlot { TOPLEFT, TOPRIGHT, BOTTOMLEFT, BOTTOMRIGHT };

  void WhenStarted() override;
  void UpdateRenderer();

 protected:
  QVNeighbourRender() = default;

  virtual void SetSlotSprite(PieceSlot slot, Quarter quarter) = 0;
  // Whether a tile of the same kind lies in this direction.
  bool IsSameOwner(BoardPieceRenderer::LinkSense sense) const;

 private:
  Routine GetMyBoardPiece();

  Ref<BoardPieceRenderer> myBoardPieceRenderer;
};

// The quarters are the sprites "TopLeft", "TopRight", "BottomLeft" and "BottomRight" below "BackgroundTile".
class QVTileNeighbourRenderer : public QVNeighbourRender {
 public:
  static void Describe(ClassDescription& is);

  const Sprite* rounded = nullptr;       // a corner of the whole
  const Sprite* normalBorder = nullptr;  // its side
  const Sprite* normal = nullptr;        // its inside
  const Sprite* corner = nullptr;        // where it turns inwards

  void WhenCreated() override;

 protected:
  void SetSlotSprite(PieceSlot slot, Quarter quarter) override;
  void ExecuteAppearEffect() override;

 private:
  std::array<Ref<SpriteRenderer>, 4> slotsRenderer;
};

// The quarters are meshes, each in front and behind.
class QVMeshNeighbourRenderer : public QVNeighbourRender {
 public:
  static void Describe(ClassDescription& is);

  MeshLink rounded;
  MeshLink normalBorder;
  MeshLink normal;
  MeshLink corner;
  // By PieceSlot.
  std::vector<Ref<MeshRenderer>> slotsRenderer;
  std::vector<Ref<MeshRenderer>> slotsRendererbg;

  void WhenStarted() override;

 protected:
  void SetSlotSprite(PieceSlot slot, Quarter quarter) override;

 private:
  std::array<vec3, 4> initialLocalRot{};  // degrees
};

}  // namespace qv
