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
  const auto fill = [&](vec2 from, vec2 to, Color tint) {
    const vec2 a = corner + from * step, b = corner + to * step;
    const float z = Place().Position().z;
    tint.a *= strength;
    painter.DrawQuad(
        nullptr, nullptr,
        {{{a.x, b.y, z}, {}, tint}, {{a, z}, {}, tint}, {{b.x, a.y, z}, {}, tint}, {{b, z}, {}, tint}});
  };

  const int rows = board->GetBoardData().numRows, columns = board->GetBoardData().numColumns;
  const auto line = [](int number, int last) {
    return number < 0 ? -SHADE_REACH : number > last ? SHADE_REACH : static_cast<float>(number);
  };
  for (int row = -1; row <= rows; ++row)
    for (int col = -1; col <= columns; ++col)
      if (!IsWindow(row, col))
        fill({line(col, columns), line(row, rows)}, {line(col + 1, columns), line(row + 1, rows)}, color);

  for (const auto [row, col] : windows) {
    const vec2 low(col, row), high = low + 1.0f, half(edgeWidth / 2);
    if (!IsWindow(row - 1, col)) fill(low - half, vec2(high.x, low.y) + half, edgeColor);
    if (!IsWindow(row + 1, col)) fill(vec2(low.x, high.y) - half, high + half, edgeColor);
    if (!IsWindow(row, col - 1)) fill(low - half, vec2(low.x, high.y) + half, edgeColor);
    if (!IsWindow(row, col + 1)) fill(vec2(high.x, low.y) - half, high + half, edgeColor);
  }
}

}  // namespace qv
