#include "rendering/cells/BackgroundBoardPieceRenderer.h"

#include <cmath>

#include "board/Match3BoardPiece.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "rendering/cells/EdgeBackgroundBoardPieceRenderer.h"
#include "tiles/AuxiliarTile.h"

namespace qv {

namespace {

// Returns the angle by which to rotate the shaft sprite. Its arrows point down and have to point to where the
// tiles fall.
float AngleOfShaft(const Match3BoardPiece& shaft) {
  const vec3 up = shaft.Upstream();
  return glm::degrees(std::atan2(-up.x, up.y));
}

}  // namespace

void BackgroundBoardPieceRenderer::Describe(ClassDescription& is) {
  is.Extends<BoardPieceRenderer>();
  is.Named("BackgroundBoardPieceRenderer");
  is.Field("faces", &BackgroundBoardPieceRenderer::faces);
  is.Field("shaft", &BackgroundBoardPieceRenderer::shaft);
  is.Field("defaultColoredMaterial", &BackgroundBoardPieceRenderer::defaultColoredMaterial);
}

void BackgroundBoardPieceRenderer::WhenCreated() {
  BoardPieceRenderer::WhenCreated();
  const auto named = [this](const char* name) {
    SceneObject& line = *Object().Child("Lines")->Child(name);
    return Line{line, line.Place().LocalScale()};
  };
  lineRT = named("LineRightTop");
  lineRB = named("LineRightBottom");
  lineBL = named("LineBottomLeft");
  lineBR = named("LineBottomRight");
}

void BackgroundBoardPieceRenderer::SetColor(Color color) {
  BoardPieceRenderer::SetColor(color);
  if (defaultColoredMaterial) defaultColoredMaterial->Shared().SetColor("_Color", color);
}

bool BackgroundBoardPieceRenderer::IsEmpty(const Match3BoardPiece* piece) {
  if (!piece || piece->isTunnelPiece) return true;
  if (!piece->IsEmpty() || piece->CanBeLink()) return false;
  return !dynamic_cast<const CharacterAuxiliarTile*>(piece->Tile());
}

void BackgroundBoardPieceRenderer::UpdateRenderer() {
  BoardPieceRenderer::UpdateRenderer();
  const bool isEmpty = IsEmpty(BoardPiece());
  SceneObject& background = *Object().Child("Background");
  background.SetActive(!isEmpty);
  Object().Child("Lines")->SetActive(!isEmpty);
  if (!isEmpty) {
    // Keep the template's sprite if there is no other.
    if (const Sprite* face = Face()) background.Find<SpriteRenderer>()->sprite = face;
    background.Place().SetLocalAngles({0, 0, BoardPiece()->IsEmpty() ? AngleOfShaft(*BoardPiece()) : 0});
    UpdateLines();
  }
  UpdateEdges(isEmpty);
}

const Sprite* BackgroundBoardPieceRenderer::Face() const {
  const BoardCoord place = BoardPiece()->BoardPosition();
  if (BoardPiece()->IsEmpty() || faces.empty()) return shaft;
  return faces[static_cast<std::size_t>(place.row + place.col) % faces.size()];
}

// Each cell draws only its right and bottom line, so that no line is drawn twice. A half line is shortened
// where it would overlap the outline.
void BackgroundBoardPieceRenderer::UpdateLines() {
  const bool right = !IsEmptyAt(RIGHT), below = !IsEmptyAt(BOTTOM);
  ShowLine(lineRT, right, IsEmptyAt(TOP) || IsEmptyAt(TOP_RIGHT));
  ShowLine(lineRB, right, IsEmptyAt(BOTTOM) || IsEmptyAt(BOTTOM_RIGHT));
  ShowLine(lineBL, below, IsEmptyAt(LEFT) || IsEmptyAt(BOTTOM_LEFT));
  ShowLine(lineBR, below, IsEmptyAt(RIGHT) || IsEmptyAt(BOTTOM_RIGHT));
}

void BackgroundBoardPieceRenderer::ShowLine(const Line& line, bool isShown, bool isShort) {
  line.object->SetActive(isShown);
  line.object->Place().SetLocalScale(line.initialScale * vec3(1, isShort ? 0.7f : 1.0f, 1));
}

void BackgroundBoardPieceRenderer::UpdateEdges(bool isEmpty) {
  // A side of the cell and the neighbours at its two ends, in clockwise order. Each end has an adjacent and a
  // diagonal neighbour.
  struct Side {
    const char* name;
    LinkSense beside, before, beforeAcross, after, afterAcross;
  };
  static constexpr Side SIDES[]{{"Left", LEFT, BOTTOM, BOTTOM_LEFT, TOP, TOP_LEFT},
                                {"Top", TOP, LEFT, TOP_LEFT, RIGHT, TOP_RIGHT},
                                {"Right", RIGHT, TOP, TOP_RIGHT, BOTTOM, BOTTOM_RIGHT},
                                {"Bottom", BOTTOM, RIGHT, BOTTOM_RIGHT, LEFT, BOTTOM_LEFT}};
  for (const Side& side : SIDES) {
    auto& edge = *Object().Child("Edges")->Child(side.name)->Find<EdgeBackgroundBoardPieceRenderer>();
    if (isEmpty || !IsEmptyAt(side.beside)) {
      edge.ShowEdge(false, false, false, false, false);
      continue;
    }
    const bool openBefore = IsEmptyAt(side.beforeAcross), openAfter = IsEmptyAt(side.afterAcross);
    edge.ShowEdge(IsEmptyAt(side.before) && openBefore, true, IsEmptyAt(side.after) && openAfter, !openBefore,
                  !openAfter);
  }
}

}  // namespace qv
