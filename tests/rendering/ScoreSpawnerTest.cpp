#include "platform/text/TextRenderer.h"
#include "rendering/RenderingTest.h"
#include "rendering/labels/ScoreSpawner.h"

namespace qv {
namespace {

class ScoreSpawnerTest : public RenderingTest {
 protected:
  ScoreSpawnerTest() : scores(world.NewObject("Scores").Add<ScoreSpawner>()) {
    scores.label = *FindTemplate("templates/effects/score");
    Show("1 2 3 4 5 1 2");
  }

  void Score(int column) { scores.SpawnScore(*board->Tile(0, column), 60, 1); }

  std::string Numbers() {
    std::string all;
    for (const TextRenderer* number : scores.Object().FindAllInTree<TextRenderer>())
      all += number->text + " ";
    return all;
  }

  ScoreSpawner& scores;
};

TEST_F(ScoreSpawnerTest, WhatGoesTogetherIsCountedTogether) {
  for (int column : {0, 1, 2, 6}) Score(column);
  EXPECT_EQ(Numbers(), "180 60 ");
  StepSeconds(0.1);
  Score(3);
  EXPECT_EQ(Numbers(), "240 60 ");
  StepSeconds(0.4);
  Score(4);
  EXPECT_EQ(Numbers(), "240 60 60 ");
  StepSeconds(2);
  EXPECT_EQ(Numbers(), "");
}

}  // namespace
}  // namespace qv
