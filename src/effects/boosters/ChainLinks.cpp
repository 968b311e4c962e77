/*
 * Draws the rope of a chain from reusable segments. ChainLinks keeps the links in use at the front
 * of its list, counted by inUse, and the deactivated ones behind them. Add takes the next spare
 * link or instantiates one, and Span then places and shows it.
 */
#include "effects/boosters/ChainLinks.h"

#include <cmath>

#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/object/World.h"

namespace qv {

void LinkAndDestroy_Link::Describe(ClassDescription& is) {
  is.Named("LinkAndDestroy_Link");
  is.Field("rope", &LinkAndDestroy_Link::rope);
  is.Field("selectedGraphicPrefab", &LinkAndDestroy_Link::selectedGraphicPrefab);
}

void LinkAndDestroy_Link::WhenCreated() {
  if (selectedGraphicPrefab)
    selectedGraphicPrefab = GetWorld().Instantiate(*selectedGraphicPrefab, &Object());
}

// From (0, 0) to (3, 4), the link sits at (1.5, 2), is turned by about 53 degrees and has its rope
// stretched to 5.
void LinkAndDestroy_Link::Span(vec3 from, vec3 to) {
  const vec2 way(to - from);
  Place().SetPosition((from + to) / 2.0f);
  Place().SetLocalAngles({0, 0, glm::degrees(std::atan2(way.y, way.x))});
  rope->Place().SetLocalScale({glm::length(way), 1, 1});
  if (selectedGraphicPrefab) selectedGraphicPrefab->Place().SetPosition(to);
  Object().SetActive(true);
}

void LinkAndDestroy_Link::FadeOut(float seconds) {
  for (SpriteRenderer* part : Object().FindAllInTree<SpriteRenderer>())
    FadeTo(*part, 0, seconds).Ease(LINEAR);
}

void ChainLinks::Add(const SceneObject& model, SceneObject& pool, vec3 from, vec3 to) {
  if (inUse == links.size())
    links.push_back(pool.GetWorld().Instantiate(model, &pool).Find<LinkAndDestroy_Link>());
  links[inUse++]->Span(from, to);
}

void ChainLinks::RemoveLast() {
  // After three additions and one removal, inUse is 2 and the next Add reuses links[2].
  if (inUse > 0) links[--inUse]->Object().SetActive(false);
}

void ChainLinks::FadeOut(float seconds) {
  for (std::size_t i = 0; i < inUse; ++i)
    if (links[i]) links[i]->FadeOut(seconds);
}

}  // namespace qv
