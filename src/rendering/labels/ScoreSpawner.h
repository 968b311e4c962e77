#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class FloatingLabel;
class FloatingScoreTextController;
class QVFloatingLabelManager;

// Lets the points that tiles bring float up from the board, in their colour. Each match has a number of its
// own. Other tiles side by side that go at about the same time share one, which counts up, so that an
// explosion can still be read.
class ScoreSpawner : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<QVFloatingLabelManager> floatingLabelManager;
  float joinSeconds = 0.13f;  // within which a neighbour's points are added to it
  float joinDistance = 2.3f;
  float growth = 0.04f;  // of its size, with each tile
  float largest = 1.8f;

  void WhenCreated() override;

  void SpawnScore(const AbstractTile& tile, int score, int tileColor);

 private:
  struct Number {
    Ref<FloatingLabel> label;
    Ref<FloatingScoreTextController> life;
    bool isOfMatch = false;
    int score = 0;
    double grownAt = 0;
    std::vector<vec3> places;  // of its tiles
  };

  bool IsBeside(const Number& number, vec3 place) const;
  Number* NumberAt(const AbstractTile& tile, int score, int tileColor);
  void KeepApart(const Number& number) const;

  std::vector<Number> numbers;
};

}  // namespace qv
