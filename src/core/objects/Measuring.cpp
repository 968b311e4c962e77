/*
 * Measures an object's tree by merging the world bounds of its mesh renderers. The local variant
 * briefly moves the object to the origin, without rotation and at world scale 1, measures it the
 * same way and then restores its transform.
 */
#include "core/objects/Measuring.h"

#include <optional>

#include "platform/draw/MeshRenderer.h"
#include "platform/touch/Box.h"

namespace qv {

Bounds GetBounds(const SceneObject& object) {
  std::vector<Renderer*> renderers = object.FindAllInTree<Renderer>();
  // The box is used only if no renderer is found; a tree with only other kinds of renderers gets
  // default bounds.
  if (renderers.empty()) {
    const Box* body = object.Find<Box>();
    return body ? body->WorldBounds() : Bounds();
  }
  std::optional<Bounds> bounds;
  for (Renderer* renderer : renderers) {
    if (!dynamic_cast<MeshRenderer*>(renderer)) continue;
    if (bounds)
      bounds->Include(renderer->WorldBounds());
    else
      bounds = renderer->WorldBounds();
  }
  return bounds.value_or(Bounds());
}

Bounds GetLocalBounds(SceneObject& object) {
  Transform& place = object.Place();
  vec3 position = place.LocalPosition();
  quat rotation = place.LocalRotation();
  vec3 scale = place.LocalScale();

  place.SetRotation({1, 0, 0, 0});
  // Cancels the parent's world scale: under a parent with scale 2, a local scale of 0.5 gives 1.
  place.SetLocalScale(object.Parent() ? vec3(1) / object.Parent()->Place().Scale() : vec3(1));
  place.SetPosition(vec3(0));
  Bounds bounds = GetBounds(object);

  place.SetLocalPosition(position);
  place.SetLocalRotation(rotation);
  place.SetLocalScale(scale);
  return bounds;
}

}  // namespace qv
