/*
 * An owner change takes two paths: the cell that changed swaps the material of its four quarters
 * at once, while every listening cell only marks its shape as stale and recomputes it in its next
 * late frame. The shape depends on the neighbours cached by the base class, so UpdateRenderer
 * refreshes those first and then lets Quarter choose a sprite for each quarter.
 */
#include "rendering/cells/BattleBoardPieceRenderer.h"

#include "levelflow/versus/BattleBoardPiece.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "rendering/cells/Quarter.h"

namespace qv {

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
    slotsRenderer[slot] = Object().Child(Quarter::NAMES[slot])->Find<SpriteRenderer>();
  BattleBoardPiece::OnBattelBoardPieceOwnerChanged.Subscribe(this,
                                                             &BattleBoardPieceRenderer::HandleOnOwnerChanged);
}

void BattleBoardPieceRenderer::HandleOnOwnerChanged(BattleBoardPiece& piece) {
  // Set before the check for this cell, because a new owner next door also changes which quarters
  // merge here.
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

// Updates the shape at most once per frame, because a single move can change the owner of many cells.
void BattleBoardPieceRenderer::EachLateFrame() {
  // The flag starts as true, so the first late frame builds the shape even if no owner has changed
  // yet.
  if (std::exchange(isShapeStale, false)) UpdateRenderer();
}

void BattleBoardPieceRenderer::UpdateRenderer() {
  BoardPieceRenderer::UpdateRenderer();
  CreateSlot();
}

void BattleBoardPieceRenderer::CreateSlot() {
  // The values 0 to 3 follow the order of Quarter::NAMES, by which WhenCreated filled
  // slotsRenderer, so they have to be reordered together.
  for (const PieceSlot slot : {TOPLEFT, TOPRIGHT, BOTTOMLEFT, BOTTOMRIGHT})
    SetSlotSprite(slot, *slotsRenderer[slot]);
}

bool BattleBoardPieceRenderer::IsSameOwner(LinkSense sense) const {
  // A missing neighbour, or one that isn't a battle cell, gives null and counts as a different
  // owner, so the area gets a border there.
  const auto* own = dynamic_cast<const BattleBoardPiece*>(BoardPiece());
  const auto* near = dynamic_cast<const BattleBoardPiece*>(GetNearPiece(sense));
  return own && near && own->ownedBy == near->ownedBy;
}

void BattleBoardPieceRenderer::SetSlotSprite(PieceSlot slot, SpriteRenderer& quarter) const {
  // The sprites must be in the order of Quarter::Shape, which is used as the index.
  Quarter::At(slot, [this](LinkSense sense) {
    return IsSameOwner(sense);
  }).ShowIn(quarter, {rounded, normalBorder, normal, corner});
}

}  // namespace qv
