#include "rendering/tiles/QVNormalRenderer.h"

#include "board/AbstractTile.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/object/World.h"
#include "rendering/tiles/QVTileRendererAnimatorOptimization.h"

namespace qv {

namespace {

constexpr float BURST_LIFETIME = 5;
// The fraction of appearTime after which a tile without a particle burst is opaque. Low enough to keep the
// pop-up animation visible.
constexpr float SOLID_AFTER = 0.4f;

}  // namespace

void QVNormalRenderer::Describe(ClassDescription& is) {
  is.Extends<TileSpriteRenderer>();
  is.Named("QVNormalRenderer");
  is.Field("appearParticlesPrefab", &QVNormalRenderer::appearParticlesPrefab);
}

void QVNormalRenderer::WhenCreated() {
  TileSpriteRenderer::WhenCreated();
  if (!hasAppearEffect) return;
  for (MeshRenderer* mesh : Object().FindAllInTree<MeshRenderer>()) {
    if (!mesh->IsEnabled()) continue;
    mesh->SetEnabled(false);
    meshRenderers.push_back(mesh);
  }
}

void QVNormalRenderer::ExecuteAppearEffect() {
  for (const Ref<MeshRenderer>& mesh : meshRenderers)
    if (mesh) mesh->SetEnabled(true);
  // Falling tiles don't pop up, because they have their own landing animation.
  if (hasAppearEffect && OwnerTile() && !OwnerTile()->IsMoving())
    EnableAndPlay(Object().Find<Animator>(), "Appear");
  if (!hasAppearEffect) return TileSpriteRenderer::ExecuteAppearEffect();
  if (!appearParticlesPrefab) return FadeIn(appearTime * SOLID_AFTER);

  SceneObject* model = OwnerTile() ? OwnerTile()->Model() : nullptr;
  SceneObject& burst = GetWorld().Instantiate(*appearParticlesPrefab, Place().Position(), Place().Rotation(),
                                              model ? model : &Object());
  burst.DestroyAfter(BURST_LIFETIME);
  SetParticlesActive(true);
  FadeIn(appearTime * 7 / 8, appearTime * BurstLead());
}

void QVTriggerRenderer::Describe(ClassDescription& is) {
  is.Extends<QVNormalRenderer>();
  is.Named("QVTriggerRenderer");
}

}  // namespace qv
