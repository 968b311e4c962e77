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

// In cells; further than any window of the game shows.
constexpr float SHADE_REACH = 100;

}  // namespace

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
  if (auto* buttons = TutorialGameUIController::Current(); buttons && affectPowerUps)
    buttons->DeactivateAllPowerUps();
}

void TutorialEmptyLayer::Unlock(bool affectPowerUps) {
  Show(false);
  if (auto* buttons = TutorialGameUIController::Current(); buttons && affectPowerUps)
    buttons->ActivateAllPowerUps();
}

void TutorialEmptyLayer::Show(bool on) {
  if (std::exchange(isLocked, on) == on) return;
  fade.Kill();
  fade = ChangeTo(*this, &TutorialEmptyLayer::strength, on ? 1 : 0, on ? fadeTime : fadeTime / 2);
  fade.EachStep([this] { TutorialGameUIController::ShadeToolbox(strength); });
}

Bounds TutorialEmptyLayer::WorldBounds() const {
  const vec3 reach(SHADE_REACH, SHADE_REACH, 0);
  return {Place().Position() - reach, Place().Position() + reach};
}

vec4 TutorialEmptyLayer::GetBounds() const {
  const vec2 middle(Place().Position());
  return {middle - SHADE_REACH, middle + SHADE_REACH};
}

bool TutorialEmptyLayer::IsWindow(int row, int col) const {
  return std::ranges::count(windows, TutorialTileLayerInfo{row, col}) > 0;
}

// One rectangle a cell; the ring of cells around the board reaches far out.
void TutorialEmptyLayer::Draw(Painter& painter) const {
  Match3BoardRenderer* board = Match3BoardRenderer::Active();
  if (strength <= 0 || !board) return;

  const vec2 step(Match3BoardRenderer::spacing.horizTileDistance,
                  -Match3BoardRenderer::spacing.vertTileDistance);
  const vec2 corner = vec2(board->Place().Matrix() * vec4(board->PlaceOf({0, 0}), 1)) - step / 2.0f;
  const auto draw = [&](const vec2(&outline)[4], Color tint) {
    tint.a *= strength;
    const auto at = [&](vec2 cells) { return Vertex{{corner + cells * step, Place().Position().z}, {}, tint}; };
    painter.DrawQuad(nullptr, nullptr, {at(outline[0]), at(outline[1]), at(outline[2]), at(outline[3])});
  };
  const auto fill = [&](vec2 from, vec2 to, Color tint) {
    draw({{from.x, to.y}, from, {to.x, from.y}, to}, tint);
  };

  const int rows = board->GetBoardData().numRows, columns = board->GetBoardData().numColumns;
  const auto line = [](int number, int last) {
    return number < 0 ? -SHADE_REACH : number > last ? SHADE_REACH : static_cast<float>(number);
  };
  for (int row = -1; row <= rows; ++row)
    for (int col = -1; col <= columns; ++col)
      if (!IsWindow(row, col))
        fill({line(col, columns), line(row, rows)}, {line(col + 1, columns), line(row + 1, rows)}, color);

  const float half = edgeWidth / 2;
  const auto round = [&](vec2 tip, vec2 inwards) {
    constexpr int PIECES = 6;
    const auto at = [&](int piece, float radius) {
      const float angle = glm::half_pi<float>() * static_cast<float>(piece) / PIECES;
      return tip + inwards * (cornerRadius - radius * vec2(std::cos(angle), std::sin(angle)));
    };
    for (int piece = 0; piece < PIECES; ++piece) {
      draw({tip, at(piece, cornerRadius), at(piece + 1, cornerRadius), tip}, color);
      draw({at(piece, cornerRadius - half), at(piece + 1, cornerRadius - half),
            at(piece + 1, cornerRadius + half), at(piece, cornerRadius + half)},
           edgeColor);
    }
  };
  for (const auto [row, col] : windows) {
    const vec2 low(col, row), high = low + 1.0f;
    const bool above = !IsWindow(row - 1, col), below = !IsWindow(row + 1, col);
    const bool left = !IsWindow(row, col - 1), right = !IsWindow(row, col + 1);
    const auto beyond = [&](bool turns) { return turns ? -cornerRadius : half; };
    if (above) fill({low.x - beyond(left), low.y - half}, {high.x + beyond(right), low.y + half}, edgeColor);
    if (below) fill({low.x - beyond(left), high.y - half}, {high.x + beyond(right), high.y + half}, edgeColor);
    if (left) fill({low.x - half, low.y - beyond(above)}, {low.x + half, high.y + beyond(below)}, edgeColor);
    if (right) fill({high.x - half, low.y - beyond(above)}, {high.x + half, high.y + beyond(below)}, edgeColor);
    if (above && left) round(low, {1, 1});
    if (above && right) round({high.x, low.y}, {-1, 1});
    if (below && left) round({low.x, high.y}, {1, -1});
    if (below && right) round(high, {-1, -1});
  }
}

}  // namespace qv
