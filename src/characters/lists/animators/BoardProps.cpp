/*
 * Keeps a character's figure and its target markers in step with the board. The figure sets its
 * drawing layer once, corrects its pose in each late frame, and moves to its stored cell when
 * another board loads. A marker clears away its namesakes on creation and then waits for an event
 * that ends it.
 */
#include "characters/lists/animators/BoardProps.h"

#include "characters/lists/Character.h"
#include "characters/lists/CharacterAnimator.h"
#include "characters/lists/actions/PlacementActions.h"
#include "engine/flow/Match3Logic.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/object/World.h"

namespace qv {

void BoardFigure::Describe(ClassDescription& is) {
  is.Named("BoardFigure");
  is.Field("sortingLayer", &BoardFigure::sortingLayer);
}

void BoardFigure::WhenCreated() {
  for (SpriteRenderer* part : Object().FindAllInTree<SpriteRenderer>(Search::ALL))
    part->sortingLayer = sortingLayer;
  Match3Logic::OnNextBoardLoaded.Subscribe(this, [this](int) { StepOntoNewBoard(); });
}

void BoardFigure::StepOntoNewBoard() {
  auto* model = Object().FindInParents<CharacterAnimator>();
  // NO_CELL stands for both a missing model and a missing cell, so the check below also protects
  // the use of model.
  const vec2 cell = model ? model->GetTemporalData(ActionKey::currentBoardPiece, NO_CELL) : NO_CELL;
  if (cell != NO_CELL) model->MyCharacter()->Place().SetPosition(CharacterAnchor(*model, cell));
}

// Needs a parent, whose up vector gives the side. Between -0.2 and 0.2 the parent points almost
// straight up or down, so the figure keeps its last side. Otherwise only the sign of the x scale
// changes: 1.5 with a side of -0.7 becomes -1.5, and stays so in later frames.
void BoardFigure::EachLateFrame() {
  const float side = Object().Parent()->Place().Up().x;
  Place().SetAngles({0, 0, 0});
  if (std::abs(side) < 0.2f) return;
  const vec3 scale = Place().LocalScale();
  Place().SetLocalScale({std::copysign(scale.x, side), scale.y, scale.z});
}

void TargetMark::Describe(ClassDescription& is) { is.Named("TargetMark"); }

void TargetMark::WhenCreated() {
  // Marks with other names stay, so differently named ones can coexist.
  for (TargetMark* other : GetWorld().FindAll<TargetMark>())
    if (other != this && other->Object().name == Object().name) other->Object().Destroy();
  for (Event<>* end : {&Match3Logic::OnEndBoard, &Match3Logic::OnWinGame, &Match3Logic::OnLoseGame})
    end->Subscribe(this, [this] { Object().Destroy(); });
}

}  // namespace qv
