#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class SpriteRenderer;

// One segment of the rope between two cells of a chain.
class LinkAndDestroy_Link : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SpriteRenderer> rope;  // one unit long, along x
  // The template of the marker at the far end. WhenCreated replaces it with an instance.
  Ref<SceneObject> selectedGraphicPrefab;

  void WhenCreated() override;

  void Span(vec3 from, vec3 to);
  void FadeOut(float seconds);
};

// The visible links of one chain. Removed links are deactivated and reused.
class ChainLinks {
 public:
  void Add(const SceneObject& model, SceneObject& pool, vec3 from, vec3 to);
  void RemoveLast();
  void FadeOut(float seconds);

 private:
  std::vector<Ref<LinkAndDestroy_Link>> links;
  std::size_t inUse = 0;
};

}  // namespace qv
