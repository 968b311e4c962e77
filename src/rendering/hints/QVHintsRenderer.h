#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
struct PossibleMatch;

// Marks each tile of the move that a hint shows. Markers are kept and used again.
class QVHintsRenderer : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> hintPrefab;  // the marker over one tile

  void WhenCreated() override;
  void WhenDestroyed() override;

 private:
  void HandleOnAnimHintTiles(const PossibleMatch& match);
  void ActivateHintEffect(const AbstractTile& tile);
  void ClearCurrentHints();

  std::vector<Ref<SceneObject>> currentHints;
};

}  // namespace qv
