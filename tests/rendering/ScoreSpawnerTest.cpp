/*
 * Checks the floating numbers that appear over tiles and counters: when they replace each other,
 * how they are placed and how they are drawn. The fixture puts a spawner and its label manager on
 * one object, gives the manager its label templates and shows a row of seven tiles. Scores go
 * through the spawner, decrements straight to the manager, and the labels appear below the
 * manager's object, where the tests look for them. Hidden labels stay there for reuse, so the
 * texts found and the number of children can differ.
 */
#include "platform/draw/Camera.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Label.h"
#include "platform/text/TextRenderer.h"
#include "rendering/RenderingTest.h"
#include "rendering/labels/FloatingLabelManager.h"
#include "rendering/labels/ScoreSpawner.h"
#include "rendering/labels/ScoreTextControllers.h"

namespace qv {
namespace {

class ScoreSpawnerTest : public RenderingTest {
 protected:
  ScoreSpawnerTest() : scores(world.NewObject("Scores").Add<ScoreSpawner>()) {
    scores.floatingLabelManager = scores.Object().Add<QVFloatingLabelManager>();
    // The order matters, because scores take their template from entry 0, the one that
    // SupportsAllLabelTypes replaces.
    for (const char* kind : {"score", "decrement_on_board", "decrement"})
      scores.floatingLabelManager->floatingLabel.push_back(
          FindTemplate(std::string("templates/effects/") + kind));
    Show("1 2 3 4 5 1 2");
  }

  void Score(int column) { scores.SpawnScore(*board->Tile(0, column), 60, 1); }

  // Joins the texts in tree order. Labels that are hidden for reuse do not show up here, although
  // they are still children.
  std::string Numbers() {
    std::string all;
    for (const TextRenderer* number : scores.Object().FindAllInTree<TextRenderer>())
      all += number->text + " ";
    return all;
  }

  ScoreSpawner& scores;
};

TEST_F(ScoreSpawnerTest, NewScoreReplacesOlderOneOnSameTile) {
  for (int column : {0, 1, 6}) Score(column);
  EXPECT_EQ(Numbers(), "60 60 60 ");
  StepSeconds(0.4);
  Score(0);
  // The older label over the first tile is still going away, so four are visible. It is gone 0.22
  // seconds later, while the labels of the other two tiles remain.
  EXPECT_EQ(Numbers(), "60 60 60 60 ");
  StepSeconds(0.22);
  EXPECT_EQ(Numbers(), "60 60 60 ");
  StepSeconds(2);
  EXPECT_EQ(Numbers(), "");
  Score(0);
  EXPECT_EQ(Numbers(), "60 ");
  // Five scores were spawned, but only four labels were ever needed at the same time.
  EXPECT_EQ(scores.Object().ChildCount(), 4) << "hidden labels must be reused";
}

TEST_F(ScoreSpawnerTest, OverlappingScoresAreStacked) {
  for (int column : {2, 3}) scores.SpawnScore(*board->Tile(0, column), 180, column);
  const auto numbers = scores.Object().FindAllInTree<TextRenderer>();
  ASSERT_EQ(numbers.size(), 2u);
  EXPECT_GT(numbers[1]->Place().Position().y, numbers[0]->Place().Position().y + 0.4f)
      << "labels side by side would read as one number";
}

TEST_F(ScoreSpawnerTest, ScoresOfAnExplosionStayAtTheirTiles) {
  Show("1 2 / 3 4 / 5 1");
  for (int row : {2, 1, 0}) scores.SpawnScore(*board->Tile(row, 0), 180, 1);
  scores.SpawnScore(*board->Tile(2, 1), 180, 1);
  const TextRenderer* last = scores.Object().FindAllInTree<TextRenderer>().back();
  // The last label may not be lifted on top of the whole stack in the neighbouring column; it has
  // to stay below the tile above its own.
  EXPECT_LT(last->Place().Position().y, board->Tile(1, 1)->Place().Position().y);
}

TEST_F(ScoreSpawnerTest, SupportsAllLabelTypes) {
  SceneObject& model = world.NewObject("Model");
  // The model itself is never shown. The manager makes copies of it, which is why the digits are
  // searched below the spawner's object.
  model.SetActive(false);
  model.MakeRect();
  model.Add<FloatingScoreTextController>();
  auto& look = model.Add<QVFloatingLabel>();
  const std::array<Sprite, 10> digits{};
  for (const Sprite& digit : digits) look.levelNumbers.push_back(&digit);
  for (int i = 0; i < 4; ++i) look.myDigits.push_back(world.NewObject("Digit", &model).Add<SpriteRenderer>());
  scores.floatingLabelManager->floatingLabel[0] = model;
  scores.SpawnScore(*board->Tile(0, 0), 1200, 1);
  std::string shown;
  for (const SpriteRenderer* digit : scores.Object().FindAllInTree<SpriteRenderer>())
    shown += ToText(digit->sprite - digits.data());
  EXPECT_EQ(shown, "1200");

  SceneObject& canvas = world.NewObject("Canvas");
  canvas.MakeRect();
  const Camera& front = canvas.Add<Canvas>().ViewedBy();
  auto& eye = world.NewObject("Eye").Add<Camera>();
  eye.orthographic = eye.isMain = true;
  eye.Place().SetPosition({4, 0, -10});
  // Without digit sprites the same model writes its number into the text label added next.
  look.myDigits.clear();
  model.Add<Label>();
  scores.floatingLabelManager = canvas.Add<QVFloatingLabelManager>();
  scores.floatingLabelManager->floatingLabel = {model};
  for (int column : {3, 6}) Score(column);
  const auto labels = canvas.FindAllInTree<Label>();
  ASSERT_EQ(labels.size(), 2u);
  EXPECT_EQ(labels[0]->text, "60");
  // The canvas has a camera of its own, so the label matches its tile only in viewport
  // coordinates, each seen through its own camera.
  EXPECT_NEAR(front.WorldToViewport(labels[0]->Place().Position()).x,
              eye.WorldToViewport(board->Tile(0, 3)->Place().Position()).x, 0.001f);
}

TEST_F(ScoreSpawnerTest, DigitLabelIsCentredAndHidesOverlongNumbers) {
  auto& label = world.NewObject("Label").Add<QVFloatingLabel>();
  const std::array<Sprite, 10> digits{};
  for (const Sprite& digit : digits) label.levelNumbers.push_back(&digit);
  for (int i = 0; i < 4; ++i)
    label.myDigits.push_back(world.NewObject("Digit", &label.Object()).Add<SpriteRenderer>());
  const SceneObject& target = world.NewObject("Target");
  const std::tuple<const char*, const char*, float> CASES[]{
      {"1250", "1250", 0}, {"7", "7...", 0.27f}, {"-3", ".3..", 0.18f}, {"12345", "....", 0}};
  for (const auto& [text, expected, shift] : CASES) {
    label.EnableLabel(text, target);
    std::string shown;
    for (const Ref<SpriteRenderer>& digit : label.myDigits)
      shown += digit->sprite ? ToText(digit->sprite - digits.data()) : ".";
    EXPECT_EQ(shown, expected);
    EXPECT_NEAR(label.Place().Position().x, shift, 0.001f);
  }
}

TEST_F(ScoreSpawnerTest, EachCounterShowsOnlyItsLatestLabel) {
  QVFloatingLabelManager& labels = *scores.floatingLabelManager;
  SceneObject &one = board->Tile(0, 0)->Object(), &other = board->Tile(0, 5)->Object();
  labels.ManageDecrementLabel("-1", one);
  labels.ManageDecrementLabel("-2", other);
  Step(5);
  labels.ManageDecrementLabel("-3", one);
  // The label of the first tile was replaced and the other one left alone, as labels are kept per
  // target object.
  EXPECT_EQ(Numbers(), "-3 -2 ");
  StepSeconds(2);
  EXPECT_EQ(Numbers(), "");
  labels.ManageDecrementLabel("-4", other);
  EXPECT_EQ(Numbers(), "-4 ");

  SceneObject& canvas = world.NewObject("Canvas");
  canvas.MakeRect();
  canvas.Add<Canvas>();
  SceneObject& goal = world.NewObject("Goal", &canvas);
  labels.ManageDecrementLabel("-5", goal);
  EXPECT_EQ(canvas.FindInTree<Label>()->text, "-5");
  goal.Destroy();
  Step(2);
  EXPECT_FALSE(canvas.FindInTree<Label>()) << "the label must disappear with its counter";
}

}  // namespace
}  // namespace qv
