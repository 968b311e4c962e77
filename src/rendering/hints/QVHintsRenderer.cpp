/*
 * Puts a marker on each tile of a suggested move and hides the markers when the hint stops. Hidden
 * markers stay in currentHints for the next hint, and a new one is created only when none is free.
 */
#include "rendering/hints/QVHintsRenderer.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "engine/moves/HintsController.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void QVHintsRenderer::Describe(ClassDescription& is) {
  is.Named("QVHintsRenderer");
  is.Field("hintPrefab", &QVHintsRenderer::hintPrefab);
}

void QVHintsRenderer::WhenCreated() {
  HintsController::OnAnimHintTiles.Subscribe(this, &QVHintsRenderer::HandleOnAnimHintTiles);
  HintsController::OnStopAnimHintTiles.Subscribe(this, &QVHintsRenderer::ClearCurrentHints);
}

void QVHintsRenderer::WhenDestroyed() {
  // The markers are children of the board, so they could outlive this component. Some may already
  // be gone together with the board.
  for (const Ref<SceneObject>& marker : currentHints)
    if (marker) marker->Destroy();
}

void QVHintsRenderer::HandleOnAnimHintTiles(const PossibleMatch& match) {
  // Hiding the old markers first makes them free for the new hint.
  ClearCurrentHints();
  for (const Ref<AbstractTile>& tile : match.matcheableTiles)
    if (tile) ActivateHintEffect(*tile);
}

// Adds the marker to the board, like the tiles, so that it moves with the board.
void QVHintsRenderer::ActivateHintEffect(const AbstractTile& tile) {
  SceneObject* board = tile.Object().Parent();
  const auto free = std::ranges::find_if(
      currentHints, [](const Ref<SceneObject>& marker) { return marker && !marker->IsActiveItself(); });
  SceneObject* marker = free != currentHints.end() ? free->Get() : nullptr;
  if (marker) {
    marker->SetParent(board);
  } else {
    marker = &GetWorld().Instantiate(*hintPrefab, board);
    currentHints.push_back(marker);
  }
  marker->Place().SetPosition(tile.Place().Position());
  // Being active also marks it as taken, so the next tile of the same hint gets another marker.
  marker->SetActive(true);
}

void QVHintsRenderer::ClearCurrentHints() {
  for (const Ref<SceneObject>& marker : currentHints)
    if (marker) marker->SetActive(false);
}

}  // namespace qv
