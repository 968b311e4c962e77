/*
 * Turns a pixel or a finger into the cell, tile or cage that it means. The functions keep no state
 * of their own; they read the running Match3Manager and the cage lists at each call. PieceAt does
 * the geometry, and TileOf falls back on it when the finger didn't start on a tile's object.
 */
#include "effects/boosters/BoardTouch.h"

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "engine/cages/CagePanel.h"
#include "engine/cages/IrregularCagePanel.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/draw/Camera.h"
#include "platform/touch/Touch.h"

namespace qv {

Match3BoardPiece* BoardTouch::PieceAt(vec2 pixel, float reach) {
  const Match3Manager* engine = Match3Manager::IsInstanceValid() ? Match3Manager::Instance() : nullptr;
  if (!engine || !engine->gameCamera || !engine->GetBoardData()) return nullptr;
  const SceneObject* front = engine->GetWorld().Get<Touch>().ObjectAt(pixel);
  if (front && front->tag == COVER_TAG) return nullptr;
  const vec2 place(engine->gameCamera->ScreenToWorld({pixel, 0}));
  const BoardSpacing& spacing = Match3BoardRenderer::spacing;
  const vec2 cell(spacing.horizTileDistance, spacing.vertTileDistance);
  for (AbstractBoardPiece* piece : engine->GetBoardData()->GetAllPiecesInBoard()) {
    const vec2 off = glm::abs(place - vec2(piece->Place().Position())) / cell;
    // The square test finds the cell and the length test trims its corners. An offset of (0.4,
    // 0.3) cells has length 0.5, so a reach of 1 accepts it and 0.44 doesn't. A corner is about
    // 0.71 away, so the default reach trims nothing.
    if (off.x <= 0.5f && off.y <= 0.5f && glm::length(off) <= reach)
      return dynamic_cast<Match3BoardPiece*>(piece);
  }
  return nullptr;
}

bool BoardTouch::IsForBoard(const Finger& finger) {
  if (!Match3Manager::IsInstanceValid() || (finger.startObject && finger.startObject->Rect())) return false;
  const Match3Manager& engine = *Match3Manager::Instance();
  return engine.logic->IsPlaying() && !engine.IsBoardReshuffling();
}

AbstractTile* BoardTouch::TileOf(const Finger& finger) {
  if (auto* touched = finger.startObject ? finger.startObject->Find<AbstractTile>() : nullptr) return touched;
  const Match3BoardPiece* piece = PieceAt(finger.start);
  return piece ? piece->Tile() : nullptr;
}

Cage* BoardTouch::CageOver(const Match3BoardPiece& piece) {
  Cage* highest = nullptr;
  const auto consider = [&](Cage* cage) {
    // The comparison is strict, so among cages on the same layer the first one considered wins.
    if (cage && !cage->IsDead() && cage->Covers(piece) && (!highest || cage->Layer() > highest->Layer()))
      highest = cage;
  };
  for (const Ref<CagePanel>& cage : CagePanel::AllCagePanels()) consider(cage.Get());
  for (const Ref<IrregularCagePanel>& cage : IrregularCagePanel::AllCagePanels()) consider(cage.Get());
  return highest;
}

}  // namespace qv
