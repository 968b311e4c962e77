#include "rendering/cells/BattleBoardPieceRenderer.h"

#include "levelflow/versus/BattleBoardPiece.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"

namespace qv {

namespace {

struct OwnedQuarter {
  const char* name;
  BoardPieceRenderer::LinkSense beside, upright, across;
  bool mirrorX, mirrorY;
};

// In the order of PieceSlot.
constexpr auto OWNED_QUARTERS = [] {
  using enum BoardPieceRenderer::LinkSense;
  return std::array<OwnedQuarter, 4>{{{"TopLeft", LEFT, TOP, TOP_LEFT, false, false},
                                      {"TopRight", RIGHT, TOP, TOP_RIGHT, true, false},
                                      {"BottomLeft", LEFT, BOTTOM, BOTTOM_LEFT, false, true},
                                      {"BottomRight", RIGHT, BOTTOM, BOTTOM_RIGHT, true, true}}};
}();

}  // namespace

void BattleBoardPieceRenderer::Describe(ClassDescription& is) {
  using Drawn = BattleBoardPieceRenderer;
  is.Extends<BoardPieceRenderer>();
  is.Named("BattleBoardPieceRenderer");
  is.Field("enemyMat", &Drawn::enemyMat);
  is.Field("playerMat", &Drawn::playerMat);
  is.Field("emptyMat", &Drawn::emptyMat);
  is.Field("rounded", &Drawn::rounded);
  is.Field("normalBorder", &Drawn::normalBorder);
  is.Field("normal", &Drawn::normal);
  is.Field("corner", &Drawn::corner);
}

void BattleBoardPieceRenderer::WhenCreated() {
  BoardPieceRenderer::WhenCreated();
  for (std::size_t slot = 0; slot < slotsRenderer.size(); ++slot)
    slotsRenderer[slot] = Object().Child(OWNED_QUARTERS[slot].name)->Find<SpriteRenderer>();
  BattleBoardPiece::OnBattelBoardPieceOwnerChanged.Subscribe(this,
                                                             &BattleBoardPieceRenderer::HandleOnOwnerChanged);
}

void BattleBoardPieceRenderer::HandleOnOwnerChanged(BattleBoardPiece& piece) {
  isShapeStale = true;
  if (&piece != BoardPiece()) return;
  switch (piece.ownedBy) {
    case BattleOwner::player:
      return SetPlayerOwnedSprite();
    case BattleOwner::enemy:
      return SetEnemyOwnedSprite();
    case BattleOwner::none:
      return SetEmptySprite();
  }
}

void BattleBoardPieceRenderer::AssignMaterial(MaterialLink material) {
  for (const Ref<SpriteRenderer>& quarter : slotsRenderer) quarter->material = material;
}

// One blow changes many cells; they are shaped once for all of them.
void BattleBoardPieceRenderer::EachLateFrame() {
  if (std::exchange(isShapeStale, false)) UpdateRenderer();
}

void BattleBoardPieceRenderer::UpdateRenderer() {
  BoardPieceRenderer::UpdateRenderer();
  CreateSlot();
}

void BattleBoardPieceRenderer::CreateSlot() {
  for (const PieceSlot slot : {TOPLEFT, TOPRIGHT, BOTTOMLEFT, BOTTOMRIGHT})
    SetSlotSprite(slot, *slotsRenderer[slot]);
}

bool BattleBoardPieceRenderer::IsSameOwner(LinkSense sense) const {
  const auto* own = dynamic_cast<const BattleBoardPiece*>(BoardPiece());
  const auto* near = dynamic_cast<const BattleBoardPiece*>(GetNearPiece(sense));
  return own && near && own->ownedBy == near->ownedBy;
}

void BattleBoardPieceRenderer::SetSlotSprite(PieceSlot slot, SpriteRenderer& quarter) const {
  const OwnedQuarter& place = OWNED_QUARTERS[slot];
  const auto show = [&](const Sprite* sprite, bool flipX, bool flipY, float degrees = 0) {
    quarter.sprite = sprite;
    quarter.layout.flipX = flipX;
    quarter.layout.flipY = flipY;
    quarter.Place().SetLocalAngles({0, 0, degrees});
  };
  const bool beside = IsSameOwner(place.beside), upright = IsSameOwner(place.upright);
  if (!beside && !upright)
    show(rounded, place.mirrorX, place.mirrorY);
  else if (!beside)
    show(normalBorder, place.mirrorX, false);
  else if (!upright)
    show(normalBorder, false, false, place.mirrorY ? 90 : -90);
  else if (IsSameOwner(place.across))
    show(normal, false, false);
  else
    show(corner, place.mirrorX, place.mirrorY);
}

}  // namespace qv
