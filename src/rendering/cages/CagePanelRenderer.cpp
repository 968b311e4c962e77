/*
 * Fits a cage's frame, anchor points, particles and drawing order to the rectangle it is given.
 * SetDimensions computes the frame's size first, and the anchors, the hit particles and the mesh
 * of the tiled variant are all derived from it. The drawing order works the same way: the frame's
 * number is the base, with ornaments one above and the mesh one below. SpriteGroup is independent
 * of this and passes one colour on to a whole tree of sprites.
 */
#include "rendering/cages/CagePanelRenderer.h"

#include "engine/cages/Cage.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/touch/Box.h"
#include "rendering/cages/PanelDecorator.h"

namespace qv {

void CagePanelRenderer::Describe(ClassDescription& is) {
  is.Named("CagePanelRenderer");
  is.Field("myAnimator", &CagePanelRenderer::myAnimator, ClassDescription::FROM_OBJECT);
  is.Field("graphicTransform", &CagePanelRenderer::graphicTransform);
  is.Field("cornerUpLeft", &CagePanelRenderer::cornerUpLeft);
  is.Field("cornerUp", &CagePanelRenderer::cornerUp);
  is.Field("cornerUpRight", &CagePanelRenderer::cornerUpRight);
  is.Field("cornerLeft", &CagePanelRenderer::cornerLeft);
  is.Field("cornerCenter", &CagePanelRenderer::cornerCenter);
  is.Field("cornerRight", &CagePanelRenderer::cornerRight);
  is.Field("cornerDownLeft", &CagePanelRenderer::cornerDownLeft);
  is.Field("cornerDown", &CagePanelRenderer::cornerDown);
  is.Field("cornerDownRight", &CagePanelRenderer::cornerDownRight);
  is.Field("particleUpLeft", &CagePanelRenderer::particleUpLeft);
  is.Field("particleUpRight", &CagePanelRenderer::particleUpRight);
  is.Field("particleDownLeft", &CagePanelRenderer::particleDownLeft);
  is.Field("particleDownRight", &CagePanelRenderer::particleDownRight);
  is.Field("hitParticles", &CagePanelRenderer::hitParticles);
}

void CagePanelRenderer::WhenCreated() {
  auto* cage = Object().FindInParents<Cage>();
  // Without a cage above it or without hit particles, the panel simply has no hit effect. The new
  // number of lives is ignored, so any change of lives plays it.
  if (cage && hitParticles) cage->OnLivesChanged.Subscribe(this, [this](int) { hitParticles->Play(); });
}

// Places the object at the centre of the cage, because animations scale and shake it around its origin.
void CagePanelRenderer::SetDimensions(const Box& panelCollider, float horizontalSize, float verticalSize) {
  Place().SetLocalPosition(vec3(vec2(panelCollider.centre), 0));
  // A third of the sprite's area is one cell, which is then multiplied by the cage's size in
  // cells. A sprite 4.5 units wide gives 1.5 per cell, so a cage of 4 cells becomes 6 wide.
  graphicTransform->size = graphicTransform->LocalArea().size / 3.0f * vec2(horizontalSize, verticalSize);
  const vec2 half = graphicTransform->size / 2.0f;
  // Row 0 is the bottom and column 0 the left, so that subtracting 1 from an index gives the
  // direction from the centre. In a frame of 6 by 3, cornerUpLeft is at x = 0, y = 2 and lands at
  // (-3, 1.5).
  const Ref<SceneObject> marks[3][3]{{cornerDownLeft, cornerDown, cornerDownRight},
                                     {cornerLeft, cornerCenter, cornerRight},
                                     {cornerUpLeft, cornerUp, cornerUpRight}};
  for (int y = 0; y < 3; ++y)
    for (int x = 0; x < 3; ++x) marks[y][x]->Place().SetLocalPosition(vec3(half * vec2(x - 1, y - 1), 0));
  if (hitParticles) hitParticles->boxSize = vec3(graphicTransform->size, 0);
}

void CagePanelRenderer::SetSortingOrder(int sortingOrder) {
  graphicTransform->order = sortingOrder;
  if (auto* decorator = Object().Find<PanelDecorator>()) decorator->SetSortingOrder(sortingOrder + 1);
}

void CagePanelRenderer::UnlinkAndEmitParticles(SceneObject& newParent) {
  for (const Ref<ParticleSystem>& particles :
       {particleDownLeft, particleDownRight, particleUpLeft, particleUpRight}) {
    // Moved out of the cage before playing, so that the burst doesn't depend on the cage's object
    // staying alive.
    particles->Object().SetParent(&newParent);
    particles->Play();
  }
}

int CagePanelRenderer::GetSortingOrder() const { return graphicTransform->order; }

SceneObject& CagePanelRenderer::GetSpriteTransform() const { return graphicTransform->Object(); }

void CagePanelRenderer::SetTrigger(std::string_view trigger) const { myAnimator->Trigger(trigger); }

void TiledBackgroundCagePanelRenderer::Describe(ClassDescription& is) {
  is.Extends<CagePanelRenderer>();
  is.Named("TiledBackgroundCagePanelRenderer");
  is.Field("backgroundSprite", &TiledBackgroundCagePanelRenderer::backgroundSprite);
  is.Field("backgroundInset", &TiledBackgroundCagePanelRenderer::backgroundInset);
}

void TiledBackgroundCagePanelRenderer::SetDimensions(const Box& panelCollider, float horizontalSize,
                                                     float verticalSize) {
  // The base class must go first, because the mesh is measured from the new frame size. The inset
  // counts on both sides: a 6 by 3 frame with an inset of 0.25 gets a mesh of 5.5 by 2.5.
  CagePanelRenderer::SetDimensions(panelCollider, horizontalSize, verticalSize);
  backgroundSprite->size = graphicTransform->size - 2 * backgroundInset;
}

void TiledBackgroundCagePanelRenderer::SetSortingOrder(int sortingOrder) {
  CagePanelRenderer::SetSortingOrder(sortingOrder);
  backgroundSprite->order = sortingOrder - 1;
}

void SpriteGroup::Describe(ClassDescription& is) {
  is.Named("SpriteGroup");
  is.Property("color", &SpriteGroup::GetColor, &SpriteGroup::SetColor);
}

void SpriteGroup::SetColor(Color tint) {
  // Stores the new colour and compares the old one in one step, so setting the same colour again
  // doesn't search the tree. As the stored colour starts as white, an initial call with white
  // leaves the sprites untouched.
  if (std::exchange(color, tint) == tint) return;
  for (SpriteRenderer* sprite : Object().FindAllInTree<SpriteRenderer>(Search::ALL)) sprite->color = tint;
}

}  // namespace qv
