#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class FloatingLabel;
class FloatingScoreTextController;
class QVFloatingLabelManager;

// Shows the points for a match or a destroyed tile as a coloured number that rises from the board.
class ScoreSpawner : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<QVFloatingLabelManager> floatingLabelManager;

  void WhenCreated() override;

  void SpawnScore(const AbstractTile& tile, int score, int tileColor);

 private:
  struct Number {
    Ref<FloatingLabel> label;
    Ref<FloatingScoreTextController> life;
    vec3 place;  // position of the tile
  };

  void MakeRoomAt(vec3 place);
  void KeepApart(const FloatingLabel& label) const;

  std::vector<Number> numbers;
};

}  // namespace qv
