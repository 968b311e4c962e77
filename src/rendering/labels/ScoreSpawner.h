#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;

// Lets the points that a match brings rise from the tile that scored them, in its colour.
class ScoreSpawner : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> label;  // the template of one number: a text, moved by its animator
  float seconds = 1;       // that a number stays

  void WhenCreated() override;

  void SpawnScore(const AbstractTile& tile, int score, int tileColor);
};

}  // namespace qv
