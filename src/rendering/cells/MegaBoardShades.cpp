#include "rendering/cells/MegaBoardShades.h"

#include "board/BoardData.h"
#include "board/Match3BoardRenderer.h"
#include "levelflow/megaboard/MegaBoardLevel.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"

namespace qv {

namespace {

constexpr float ROD_END = 0.18f;  // how far it reaches over the board's outline

}  // namespace

void MegaBoardShades::Describe(ClassDescription& is) {
  is.Named("MegaBoardShades");
  is.Field("shades", &MegaBoardShades::shades);
  is.Field("rods", &MegaBoardShades::rods);
}

void MegaBoardShades::EachLateFrame() {
  const BoardData& board = *Object().FindAbove<BoardData>();
  const BoardSpacing& spacing = Match3BoardRenderer::spacing;
  const vec2 cell(spacing.horizTileDistance, -spacing.vertTileDistance);
  const vec2 window(Object().FindAbove<MegaBoardLevel>()->WindowSize());
  // The columns and rows that lie before the window, and after it.
  const vec2 before = vec2(board.Place().ToLocal(Place().Position())) / cell;
  const vec2 after = vec2(board.numColumns, board.numRows) - window - before;

  const struct {
    vec2 middle;
    float length, beyond;
  } sides[]{{{0, 0.5f}, window.y, before.x},
            {{0.5f, 0}, window.x, before.y},
            {{1, 0.5f}, window.y, after.x},
            {{0.5f, 1}, window.x, after.y}};
  for (std::size_t index = 0; const auto& side : sides) {
    SpriteRenderer &shade = *shades.at(index), &rod = *rods.at(index);
    ++index;
    shade.Object().SetActive(side.beyond > 0.01f);
    shade.Place().SetLocalPosition({(side.middle * window - 0.5f) * cell, 0});
    shade.size = {side.length * cell.x, std::min(side.beyond, 1.0f)};
    rod.Object().SetActive(side.beyond > rod.Place().LocalPosition().y);
    rod.size.x = shade.size.x + 2 * ROD_END;
  }
}

}  // namespace qv
