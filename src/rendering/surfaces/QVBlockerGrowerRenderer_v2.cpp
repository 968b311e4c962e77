#include "rendering/surfaces/QVBlockerGrowerRenderer_v2.h"

#include "board/Match3BoardPiece.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"

namespace qv {

void QVBlockerGrowerRenderer_v2::Describe(ClassDescription& is) {
  is.Extends<QVNormalRenderer>();
  is.Named("QVBlockerGrowerRenderer_v2");
  is.Field("alone", &QVBlockerGrowerRenderer_v2::alone);
  is.Field("left", &QVBlockerGrowerRenderer_v2::left);
  is.Field("right", &QVBlockerGrowerRenderer_v2::right);
  is.Field("center", &QVBlockerGrowerRenderer_v2::center);
  is.Field("inside", &QVBlockerGrowerRenderer_v2::inside);
}

void QVBlockerGrowerRenderer_v2::WhenStarted() {
  QVNormalRenderer::WhenStarted();
  const auto redrawFor = [this](AbstractTile& tile) {
    if (OwnerTile() && &tile != OwnerTile() && tile.tileType == OwnerTile()->tileType) UpdateRenderer(false);
  };
  Match3TurnDirector::OnTileCreated.Subscribe(this, redrawFor);
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(this, redrawFor);
  Start(DrawFirstTime());
}

Routine QVBlockerGrowerRenderer_v2::DrawFirstTime() {
  co_await NextFrame();
  UpdateRenderer(true);
  co_await NextFrame();
  initiated = true;
}

void QVBlockerGrowerRenderer_v2::UpdateRenderer(bool updateOthers) {
  const auto* piece = OwnerTile() ? dynamic_cast<Match3BoardPiece*>(OwnerTile()->BoardPiece()) : nullptr;
  if (!piece) return;
  const Choice choice = ChooseParts(*piece);
  delayedChange.Stop();
  if (initiated && choice.idleDelay && MayRunRoutines())
    delayedChange = Start(ShowLater(choice.idle, *choice.idleDelay));
  else
    Show(initiated ? choice.idle : choice.growing);
  Place().SetPosition({vec2(Place().Position()), 0.1f * static_cast<float>(piece->BoardPosition().row)});

  if (!updateOthers) return;
  for (const Ref<Match3BoardPiece>& neighbour : piece->Neighbors()) {
    if (!HoldsSameKind(neighbour.Get())) continue;
    if (auto* other = neighbour->Tile()->Object().FindInTree<QVBlockerGrowerRenderer_v2>())
      other->UpdateRenderer(false);
  }
}

bool QVBlockerGrowerRenderer_v2::HoldsSameKind(const Match3BoardPiece* piece) const {
  return piece && piece->Tile() && piece->Tile()->tileType == OwnerTile()->tileType;
}

QVBlockerGrowerRenderer_v2::Choice QVBlockerGrowerRenderer_v2::ChooseParts(
    const Match3BoardPiece& piece) const {
  using enum LinkType;
  const auto joins = [&](LinkType side) { return HoldsSameKind(piece.GetNeighbor(side)); };
  const auto atOnceIfCovered = [&](float seconds) {
    return joins(Top) ? std::nullopt : std::optional(seconds);
  };

  if (!joins(Bottom)) {
    if (joins(Left) && joins(Right)) return {center.grow_vertex, center.idle_vertex};
    const PieceParts& parts = joins(Right) ? left : joins(Left) ? right : alone;
    return {parts.grow, parts.idle};
  }
  if (!joins(Left) && !joins(Right)) return {alone.grow_vertex, alone.idle_vertex, 1};
  if (!joins(Left)) {
    if (joins(BottomRight)) return {left.grow_vertex, left.idle_vertex, atOnceIfCovered(1)};
    return {center.down_vertex_Left_grow_2, center.down_vertex_Left_idle_2, atOnceIfCovered(1)};
  }
  if (!joins(Right)) {
    if (joins(Top) || joins(BottomLeft)) return {right.grow_vertex, right.idle_vertex, atOnceIfCovered(1)};
    return {center.down_vertex_Right_grow_2, center.down_vertex_Right_idle_2, 0};
  }

  // There are neighbours on the left, on the right and below. The part depends on which of the two lower
  // diagonal neighbours are missing.
  const std::size_t open = (joins(BottomLeft) ? 0 : 1) + (joins(BottomRight) ? 0 : 2);
  const std::array covered{center.idle, inside.idle_Down_Left, inside.idle_Down_Right,
                           inside.idle_Down_TwoSides};
  if (joins(Top)) return {covered[open], covered[open]};
  const std::array growing{center.grow, center.down_Grow_Left, center.down_Grow_Right,
                           center.down_Grow_TwoSides};
  const std::array idle{center.idle, center.down_Left, center.down_Right, center.down_TwoSides};
  return {growing[open], idle[open]};
}

void QVBlockerGrowerRenderer_v2::Show(const GrowerParts::Part& part) const {
  for (const GrowerParts* group :
       std::initializer_list<const GrowerParts*>{&alone, &left, &right, &center, &inside})
    group->EnableAll(false);
  if (part) part->SetActive(true);
}

Routine QVBlockerGrowerRenderer_v2::ShowLater(GrowerParts::Part part, float seconds) {
  co_await Seconds(seconds);
  Show(part);
}

}  // namespace qv
