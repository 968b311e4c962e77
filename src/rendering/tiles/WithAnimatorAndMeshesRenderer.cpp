/*
 * Makes a tile appear by activating its root object and animator, either of which may be unset.
 * The inherited fade isn't called, as this class doesn't look up a sprite or particles.
 */
#include "rendering/tiles/WithAnimatorAndMeshesRenderer.h"

#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"

namespace qv {

void WithAnimatorAndMeshesRenderer::Describe(ClassDescription& is) {
  is.Extends<TileSpriteRenderer>();
  is.Named("WithAnimatorAndMeshesRenderer");
  is.Field("animator", &WithAnimatorAndMeshesRenderer::animator);
  is.Field("root", &WithAnimatorAndMeshesRenderer::root);
}

void WithAnimatorAndMeshesRenderer::ExecuteAppearEffect() {
  if (root) root->SetActive(true);
  if (animator) animator->SetEnabled(true);
}

}  // namespace qv
