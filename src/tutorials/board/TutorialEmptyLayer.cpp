/*
 * Draws a translucent overlay cell by cell, leaving out the cells in windows and outlining them
 * with rounded corners. Lock and Unlock set the target in isLocked and start a tween of strength.
 * Draw scales the opacity by strength and doesn't look at isLocked, so the overlay is still drawn
 * while it fades out. Positions are computed in cells and turned into world coordinates by
 * CellPen. Nothing is drawn without an active Match3BoardRenderer, because the grid comes from its
 * board.
 */
#include "tutorials/board/TutorialEmptyLayer.h"

#include <algorithm>

#include "board/BoardData.h"
#include "board/Match3BoardRenderer.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Painter.h"
#include "tutorials/board/TutorialGameUIController.h"

namespace qv {

namespace {

// How far the overlay extends beyond the board, in cells. This is more than fits on any screen.
constexpr float OVERLAY_REACH = 100;

}  // namespace

// Draws in units of cells, with the origin at the upper left corner of the board.
class TutorialEmptyLayer::CellPen {
 public:
  // Rows count downwards while the world's y axis points up, so step.y is negative. The corner is
  // the centre of cell 0, 0 moved back by half a step. With spacings of 1 and that centre at (0,
  // 0), step is (1, -1), corner is (-0.5, 0.5), and the cell point (2, 1) lands at (1.5, -0.5).
  CellPen(Painter& painter, const Match3BoardRenderer& board, float depth, float strength)
      : painter(painter),
        step(Match3BoardRenderer::spacing.horizTileDistance, -Match3BoardRenderer::spacing.vertTileDistance),
        corner(vec2(board.Place().Matrix() * vec4(board.PlaceOf({0, 0}), 1)) - step / 2.0f),
        depth(depth),
        strength(strength) {}

  void Draw(const vec2 (&outline)[4], Color tint) const { Draw(outline, tint, tint); }
  // Draws a gradient from the first two points to the last two.
  void Draw(const vec2 (&outline)[4], Color from, Color to) const {
    from.a *= strength, to.a *= strength;
    const auto at = [&](vec2 cells, Color tint) { return Vertex{{corner + cells * step, depth}, {}, tint}; };
    painter.DrawQuad(nullptr, nullptr,
                     {at(outline[0], from), at(outline[1], from), at(outline[2], to), at(outline[3], to)});
  }
  void Fill(vec2 from, vec2 to, Color tint) const { Draw({{from.x, to.y}, from, {to.x, from.y}, to}, tint); }

 private:
  Painter& painter;
  // The declaration order matters, because corner is initialized from step.
  vec2 step, corner;
  float depth, strength;
};

void TutorialEmptyLayer::Describe(ClassDescription& is) {
  is.Extends<Renderer>();
  is.Named("TutorialEmptyLayer");
  is.Field("color", &TutorialEmptyLayer::color);
  is.Field("edgeColor", &TutorialEmptyLayer::edgeColor);
  is.Field("edgeWidth", &TutorialEmptyLayer::edgeWidth);
  is.Field("cornerRadius", &TutorialEmptyLayer::cornerRadius);
  is.Field("fadeTime", &TutorialEmptyLayer::fadeTime);
}

void TutorialEmptyLayer::Lock(bool affectPowerUps) {
  Show(true);
  // The buttons are handled even if the overlay was already locked, since the earlier call may
  // have left them alone.
  if (auto* buttons = TutorialGameUIController::Current(); buttons && affectPowerUps)
    buttons->DeactivateAllPowerUps();
}

void TutorialEmptyLayer::Unlock(bool affectPowerUps) {
  Show(false);
  if (auto* buttons = TutorialGameUIController::Current(); buttons && affectPowerUps)
    buttons->ActivateAllPowerUps();
}

void TutorialEmptyLayer::Show(bool on) {
  // Repeated calls with the same state return here, so they can't restart the fade. The flag
  // changes at once, while strength follows over time.
  if (std::exchange(isLocked, on) == on) return;
  fade.Kill();
  fade = ChangeTo(*this, &TutorialEmptyLayer::strength, on ? 1 : 0, on ? fadeTime : fadeTime / 2);
  fade.EachStep([this] { TutorialGameUIController::DarkenToolbox(strength); });
}

Bounds TutorialEmptyLayer::WorldBounds() const {
  const vec3 reach(OVERLAY_REACH, OVERLAY_REACH, 0);
  return {Place().Position() - reach, Place().Position() + reach};
}

vec4 TutorialEmptyLayer::GetBounds() const {
  const vec2 middle(Place().Position());
  return {middle - OVERLAY_REACH, middle + OVERLAY_REACH};
}

bool TutorialEmptyLayer::IsWindow(int row, int col) const {
  return std::ranges::count(windows, TutorialTileLayerInfo{row, col}) > 0;
}

void TutorialEmptyLayer::Draw(Painter& painter) const {
  Match3BoardRenderer* board = Match3BoardRenderer::Active();
  if (strength <= 0 || !board) return;
  const CellPen pen(painter, *board, Place().Position().z, strength);
  DrawOverlay(pen, board->GetBoardData());
  DrawEdge(pen);
}

// Draws one rectangle per cell. The ring of cells around the board extends to OVERLAY_REACH.
void TutorialEmptyLayer::DrawOverlay(const CellPen& pen, const BoardData& board) const {
  const int rows = board.numRows, columns = board.numColumns;
  const auto line = [](int number, int last) {
    return number < 0 ? -OVERLAY_REACH : number > last ? OVERLAY_REACH : static_cast<float>(number);
  };
  for (int row = -1; row <= rows; ++row)
    for (int col = -1; col <= columns; ++col)
      if (!IsWindow(row, col))
        pen.Fill({line(col, columns), line(row, rows)}, {line(col + 1, columns), line(row + 1, rows)}, color);
}

void TutorialEmptyLayer::DrawEdge(const CellPen& pen) const {
  const float half = edgeWidth / 2;
  // A side ends at the arc of a rounded corner, or joins the side of the next cell.
  const auto beyond = [&](bool isCorner) { return isCorner ? -cornerRadius : half; };
  for (const auto [row, col] : windows) {
    const vec2 low(col, row), high = low + 1.0f;
    const bool above = !IsWindow(row - 1, col), below = !IsWindow(row + 1, col);
    const bool left = !IsWindow(row, col - 1), right = !IsWindow(row, col + 1);
    // With the default sizes, a window in column 2 that has a dark cell to its left and another
    // window to its right gets 2.16 and 3.0225 here.
    const float first = low.x - beyond(left), last = high.x + beyond(right);
    const float top = low.y - beyond(above), bottom = high.y + beyond(below);
    if (above) pen.Fill({first, low.y - half}, {last, low.y + half}, edgeColor);
    if (below) pen.Fill({first, high.y - half}, {last, high.y + half}, edgeColor);
    if (left) pen.Fill({low.x - half, top}, {low.x + half, bottom}, edgeColor);
    if (right) pen.Fill({high.x - half, top}, {high.x + half, bottom}, edgeColor);

    if (above && left) DrawCorner(pen, low, {1, 1});
    if (above && right) DrawCorner(pen, {high.x, low.y}, {-1, 1});
    if (below && left) DrawCorner(pen, {low.x, high.y}, {1, -1});
    if (below && right) DrawCorner(pen, high, {-1, -1});
  }
}

// Draws the overlay outside the rounded corner, and the arc of the outline. The arc has soft edges, because
// it would look jagged on screens without anti-aliasing.
void TutorialEmptyLayer::DrawCorner(const CellPen& pen, vec2 tip, vec2 inwards) const {
  constexpr int PIECES = 6;
  // The arc's centre lies cornerRadius inwards from the tip on both axes. For a radius of 0.16,
  // tip (0, 0) and inwards (1, 1), piece 0 is at (0, 0.16) and piece 6 at (0.16, 0), in steps of
  // 15 degrees.
  const auto at = [&](int piece, float radius) {
    const float angle = glm::half_pi<float>() * static_cast<float>(piece) / PIECES;
    return tip + inwards * (cornerRadius - radius * vec2(std::cos(angle), std::sin(angle)));
  };
  const Color clear(vec3(edgeColor), 0);
  const auto stroke = [&](int piece, float from, float to, Color first, Color last) {
    pen.Draw({at(piece, cornerRadius + from), at(piece + 1, cornerRadius + from),
              at(piece + 1, cornerRadius + to), at(piece, cornerRadius + to)},
             first, last);
  };
  // Full colour spans 0.6 of edgeWidth, and a fade of 0.4 follows on each side. A fade counts for
  // about half its width, so the arc looks roughly as wide as the straight sides.
  const float core = edgeWidth * 0.3f, rim = edgeWidth * 0.7f;
  // DrawOverlay leaves the whole window cell open, so the part outside the arc is filled here.
  // Each quad repeats the tip as its last point, which makes it a triangle.
  for (int piece = 0; piece < PIECES; ++piece)
    pen.Draw({tip, at(piece, cornerRadius), at(piece + 1, cornerRadius), tip}, color);
  for (int piece = 0; piece < PIECES; ++piece) {
    stroke(piece, -rim, -core, clear, edgeColor);
    stroke(piece, -core, core, edgeColor, edgeColor);
    stroke(piece, core, rim, edgeColor, clear);
  }
}

}  // namespace qv
