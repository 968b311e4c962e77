#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
struct PossibleMatch;

// Shows a marker on each tile of the move that a hint suggests. Markers are reused.
class QVHintsRenderer : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> hintPrefab;  // template of the marker for one tile

  void WhenCreated() override;
  void WhenDestroyed() override;

 private:
  void HandleOnAnimHintTiles(const PossibleMatch& match);
  void ActivateHintEffect(const AbstractTile& tile);
  void ClearCurrentHints();

  std::vector<Ref<SceneObject>> currentHints;
};

}  // namespace qv
