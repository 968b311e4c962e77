/*
 * Fires line effects both horizontally and vertically through one cell, for a line tile that was
 * combined with another tile. The two effect classes differ in how many parallel lines they ask
 * ShootLines for and in which tile they pass as the trigger. Each line is a separate effect that
 * runs on its own, so the classes finish as soon as the lines are launched.
 */
#include "effects/line/CrossDirectionalEffects.h"

#include "board/Match3BoardRenderer.h"
#include "effects/base/EffectTools.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Renderer.h"
#include "platform/object/World.h"
#include "tiles/DirectionalDestroyTile.h"

namespace qv {

void LinesEffect::Describe(ClassDescription& is) {
  is.Extends<QVDestroyEffect>();
  is.Field("directionalEffect", &LinesEffect::directionalEffect);
}

void LinesEffect::ShootLines(AbstractTile& lineTile, vec3 centre, int onEitherSide) {
  auto* owner = dynamic_cast<DirectionalDestroyTile*>(&lineTile);
  if (!owner || !directionalEffect) return LogError("Line effects must be triggered by a line tile");
  if (AbstractTile* partner = owner->theOtherTileSwitched.Get())
    owner->numPoints += std::exchange(partner->numPoints, 0);

  const BoardSpacing& spacing = Match3BoardRenderer::spacing;
  const auto [least, most] = FindVisibleCells();
  for (Direction direction : {Direction::Horizontal, Direction::Vertical}) {
    const bool isVertical = direction == Direction::Vertical;
    // Parallel lines are spaced across their own direction: vertical ones along x, horizontal ones
    // along y.
    const vec3 aside =
        isVertical ? vec3(spacing.horizTileDistance, 0, 0) : vec3(0, spacing.vertTileDistance, 0);
    EffectParameters parameters;
    parameters.angle = isVertical ? 90 : 0;
    // A value of 0 gives one line in each direction, two in all. A value of 1 runs i through -1, 0
    // and 1, which gives six.
    for (int i = -onEitherSide; i <= onEitherSide; ++i) {
      const vec3 place = centre + aside * static_cast<float>(i);
      auto* line = GetWorld().Instantiate(*directionalEffect).Find<DestroyEffect>();
      line->InitAndLaunchEffect(owner, parameters);
      line->Place().SetPosition(place);
      // Hide the graphics of lines outside the visible cells, where they would be drawn over the scenery.
      const int across = isVertical ? 0 : 1;
      // Half a unit of tolerance is allowed at each edge. With limits of 0 and 8, a line at -0.4
      // is drawn and one at -1 is hidden. A hidden line has still been launched.
      if (place[across] < least[across] - 0.5f || place[across] > most[across] + 0.5f)
        for (Renderer* light : line->Object().FindAllInTree<Renderer>(Search::ALL)) light->visible = false;
    }
  }
}

void QVDestroyEffect_CrossDirectional::Describe(ClassDescription& is) {
  is.Extends<LinesEffect>();
  is.Named("QVDestroyEffect_CrossDirectional");
}

void QVDestroyEffect_CrossDirectional::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters&) {
  SetOwner(*owner, owner->Place().Position());
  ShootLines(*owner, CellOf(*owner), 0);
  Finish();
}

void QVDestroyEffect_TripleCrossDirectional::Describe(ClassDescription& is) {
  is.Extends<LinesEffect>();
  is.Named("QVDestroyEffect_TripleCrossDirectional");
}

void QVDestroyEffect_TripleCrossDirectional::InitAndLaunchEffect(AbstractTile* owner,
                                                                 const EffectParameters&) {
  SetOwner(*owner, owner->Place().Position());
  // The owner may be the other tile of the pair. The line tile then triggers the lines, but they
  // still cross at the owner's cell.
  AbstractTile* lineTile =
      dynamic_cast<DirectionalDestroyTile*>(owner) ? owner : owner->theOtherTileSwitched.Get();
  if (lineTile) ShootLines(*lineTile, CellOf(*owner), 1);
  Finish();
}

}  // namespace qv
