#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;

// Lets the points that tiles bring rise from the board, in their colour. Tiles side by side that go at about
// the same time share one number, which counts up, so that an explosion can still be read.
class ScoreSpawner : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> label;     // the template of one number: a text, moved by its animator
  float seconds = 0.65f;      // that a number stays after it has last grown
  float fadeSeconds = 0.2f;   // that it takes to leave
  float joinSeconds = 0.13f;  // within which a neighbour's points are added to it
  float joinDistance = 2.3f;
  float growth = 0.04f;  // of its size, with each tile
  float largest = 1.8f;

  void WhenCreated() override;
  void EachFrame() override;

  void SpawnScore(const AbstractTile& tile, int score, int tileColor);

 private:
  struct Number {
    Ref<SceneObject> object;
    int score = 0;
    double grownAt = 0;
    std::vector<vec3> places;  // of its tiles
  };

  bool IsBeside(const Number& number, vec3 place) const;
  Number& NumberAt(vec3 place, int tileColor);
  static void KeepOnScreen(SceneObject& number, float width);
  void Leave(const Number& number) const;

  std::vector<Number> numbers;
};

}  // namespace qv
