#include "board/TileLock.h"
#include "engine/moves/HintsController.h"
#include "levelflow/input/DragDirectionDetector.h"
#include "levelflow/input/QVTileSwitchInput.h"
#include "platform/draw/Camera.h"
#include "platform/screen/Screen.h"
#include "platform/touch/Touch.h"
#include "support/LevelPlayer.h"
#include "support/LevelTest.h"

using namespace qv;

namespace {

// Fingers on the game's own first level.
class TileSwitchInputTest : public LevelTest {
 protected:
  TileSwitchInputTest() {
    Screen::Main().SetSize({540, 960});
    Choose("Drennos", 1);
    player.emplace(world);
    Match3Manager::Instance()->gameCamera->SetEnabled(true);
    EXPECT_TRUE(player->WaitForTurn());
    BoardAnimations::OnUserStartedTilesSwitch.Subscribe(&listening,
                                                        [this](AbstractTile& tile, AbstractTile* other) {
                                                          swaps.push_back({tile, other});
                                                        });
  }
  void TearDown() override {
    player.reset();
    LevelTest::TearDown();
  }

  vec2 PixelOf(const AbstractTile& tile) const {
    return vec2(Match3Manager::Instance()->gameCamera->WorldToScreen(tile.Place().Position()));
  }
  vec2 PixelOf(int row, int column) const { return PixelOf(*player->Board().At(row, column)->Tile()); }

  void Put(Touch::Action action, vec2 pixel, int finger = 0) {
    world.Get<Touch>().Feed(action, pixel, finger);
    player->Step();
  }
  void Tap(vec2 pixel) {
    Put(Touch::Action::DOWN, pixel);
    Put(Touch::Action::UP, pixel);
    Step(5);
  }
  void Drag(vec2 from, vec2 way) {
    Put(Touch::Action::DOWN, from);
    Put(Touch::Action::MOVE, from + way);
    Put(Touch::Action::UP, from + way);
  }

  // Nobody holds anything back, and no drawing stands beside its tile.
  void ExpectCalm() {
    EXPECT_TRUE(player->WaitForTurn());
    StepSeconds(1);
    EXPECT_FALSE(LevelHolds::reshuffle.IsHeld()) << LevelHolds::Describe();
    for (const AbstractTile* tile : world.FindAll<AbstractTile>())
      EXPECT_LT(glm::length(tile->Model()->Place().LocalPosition()), 0.001f);
  }

  std::optional<LevelPlayer> player;
  std::vector<std::pair<Ref<AbstractTile>, Ref<AbstractTile>>> swaps;
  Owner listening;
};

TEST_F(TileSwitchInputTest, SwapsWhereTheFingerClearlyGoes) {
  const AbstractTile& tile = *player->Board().At(3, 3)->Tile();
  const float cell = PixelOf(3, 4).x - PixelOf(3, 3).x;
  // Too short, and neither up nor right.
  Drag(PixelOf(tile), {0.1f * cell, 0});
  Drag(PixelOf(tile), {0.7f * cell, 0.65f * cell});
  EXPECT_TRUE(swaps.empty());
  ExpectCalm();

  // A hasty finger: 38 degrees off.
  Drag(PixelOf(tile), {0.6f * cell, 0.47f * cell});
  ASSERT_EQ(swaps.size(), 1u);
  EXPECT_EQ(swaps[0].first.Remains(), &tile);
  ExpectCalm();
}

TEST_F(TileSwitchInputTest, TakesTheTileAlongWhileTheFingerIsDown) {
  const float cell = PixelOf(3, 4).x - PixelOf(3, 3).x;
  const vec2 place = PixelOf(3, 3);
  const Transform& drawing = player->Board().At(3, 3)->Tile()->Model()->Place();
  Put(Touch::Action::DOWN, place);
  // Never clearly in one direction, so it only follows: at first as far as the finger, then to its limit.
  Put(Touch::Action::MOVE, place + vec2(0.07f * cell));
  Step(10);
  EXPECT_NEAR(drawing.LocalPosition().x, 0.07f, 0.01f);
  EXPECT_NEAR(drawing.LocalPosition().y, 0.07f, 0.01f);
  for (int i = 0; i < 10; ++i) Put(Touch::Action::MOVE, place + vec2(0.4f + 0.01f * i) * cell);
  EXPECT_NEAR(glm::length(drawing.LocalPosition()), world.Find<QVTileSwitchInput>()->farDistance, 0.01f);
  Put(Touch::Action::UP, place + vec2(0.5f * cell));
  EXPECT_TRUE(swaps.empty());
  ExpectCalm();
}

TEST_F(TileSwitchInputTest, TakesEachFingerForItself) {
  const float cell = PixelOf(3, 4).x - PixelOf(3, 3).x;
  const vec2 first = PixelOf(3, 1), second = PixelOf(3, 5);
  const Ref<AbstractTile> left = player->Board().At(3, 1)->Tile(), right = player->Board().At(3, 5)->Tile();
  Put(Touch::Action::DOWN, first, 0);
  Put(Touch::Action::DOWN, second, 1);
  Put(Touch::Action::DOWN, first + vec2(2, 2), 2);  // the same tile as the first
  Put(Touch::Action::MOVE, second + vec2(0, cell), 1);
  Put(Touch::Action::MOVE, first + vec2(0, -cell), 0);
  Put(Touch::Action::UP, second, 1);
  Put(Touch::Action::UP, first, 0);
  Put(Touch::Action::UP, first, 2);
  ASSERT_EQ(swaps.size(), 2u);
  EXPECT_EQ(swaps[0].first, right);
  EXPECT_EQ(swaps[1].first, left);
  ExpectCalm();
}

TEST_F(TileSwitchInputTest, LetsGoWhenTheBoardMovesOrTheGameStopsOrAnotherWindowComes) {
  const vec2 place = PixelOf(3, 3), away = place + vec2(60, 0);
  Put(Touch::Action::DOWN, place);
  world.Get<Touch>().Feed(Touch::Action::MOVE, away);
  Put(Touch::Action::LOSE_ALL, away);
  Put(Touch::Action::MOVE, away);
  StepSeconds(0.5f);

  Put(Touch::Action::DOWN, place);
  Screen::Main().SetSize({960, 540});
  player->Step();
  Put(Touch::Action::MOVE, away);
  Put(Touch::Action::UP, away);
  Screen::Main().SetSize({540, 960});
  StepSeconds(0.5f);

  Put(Touch::Action::DOWN, place);
  Match3Manager::Instance()->logic->ChangeStateToGamePausedMatch3();
  Put(Touch::Action::MOVE, away);
  Match3Manager::Instance()->logic->ResumeFromPause();
  Put(Touch::Action::MOVE, away);
  Put(Touch::Action::UP, away);
  EXPECT_TRUE(swaps.empty());
  ExpectCalm();
}

TEST_F(TileSwitchInputTest, SwapsTappedNeighbours) {
  Tap(PixelOf(2, 2));
  Tap(PixelOf(4, 4));  // no neighbour: picked in its place
  Tap(PixelOf(4, 4));  // and stays picked
  // A corner without a tile changes nothing.
  Tap({PixelOf(3, 0).x, PixelOf(0, 3).y});
  EXPECT_TRUE(swaps.empty());
  const Ref<AbstractTile> picked = player->Board().At(4, 4)->Tile();
  Tap(PixelOf(4, 3));
  ASSERT_EQ(swaps.size(), 1u);
  EXPECT_EQ(swaps[0].first, picked);
  ExpectCalm();
}

TEST_F(TileSwitchInputTest, TellsOfATapOnATileThatCannotMove) {
  std::vector<AbstractTile*> tapped;
  AbstractTile::OnTileTap.Subscribe(&listening, [&](AbstractTile& tile) { tapped.push_back(&tile); });
  AbstractTile *stuck = player->Board().At(4, 4)->Tile(), *free = player->Board().At(4, 3)->Tile();
  const TileLock lock(*stuck, {TileAbility::BE_MOVED}, &listening);
  Tap(PixelOf(4, 4));
  Tap(PixelOf(4, 3));
  EXPECT_EQ(tapped, (std::vector{stuck, free}));
  EXPECT_TRUE(swaps.empty());
}

TEST_F(TileSwitchInputTest, StopsTheHintWhateverIsTouched) {
  int hints = 0, stopped = 0;
  HintsController::OnAnimHintTiles.Subscribe(&listening, [&](const PossibleMatch&) { ++hints; });
  StepSeconds(8);
  ASSERT_EQ(hints, 1);
  HintsController::OnStopAnimHintTiles.Subscribe(&listening, [&] { ++stopped; });
  const TileLock lock(*player->Board().At(4, 4)->Tile(), {TileAbility::BE_MOVED}, &listening);
  Tap(PixelOf(4, 4));
  EXPECT_EQ(stopped, 1);
  StepSeconds(6);
  EXPECT_EQ(hints, 1);
  StepSeconds(2);
  EXPECT_EQ(hints, 2);
}

TEST_F(TileSwitchInputTest, ObeysItsFilterAndItsLock) {
  auto& input = *world.Find<QVTileSwitchInput>();
  const vec2 right = PixelOf(3, 4) - PixelOf(3, 3);
  {
    Hold noDrags(input.dragLock, &listening);
    Drag(PixelOf(3, 3), right);
    Tap(PixelOf(3, 3));
    Tap(PixelOf(3, 4));
  }
  input.InputFilter = [](AbstractTile&, AbstractTile*, TileMoveDirection way) {
    return way == TileMoveDirection::Left;
  };
  Tap(PixelOf(3, 3));
  Drag(PixelOf(3, 3), right);
  EXPECT_TRUE(swaps.empty());
  Drag(PixelOf(3, 3), -right);
  EXPECT_EQ(swaps.size(), 1u);
  ExpectCalm();
}

TEST_F(TileSwitchInputTest, TellsTowardsWhichNeighbourATileIsDragged) {
  const float cell = PixelOf(3, 4).x - PixelOf(3, 3).x;
  std::vector<BoardCoord> places;
  DragDirectionDetector detector;
  detector.OnDirectionDetected.Subscribe(
      &listening, [&](AbstractBoardPiece& piece) { places.push_back(piece.BoardPosition()); });
  detector.Init(*player->Board().At(3, 3)->Tile(), true);
  Drag(PixelOf(3, 3), {0.5f * cell, 0.47f * cell});
  ASSERT_FALSE(places.empty());
  EXPECT_EQ(places.back(), BoardCoord(2, 4));

  detector.Init(*player->Board().At(3, 3)->Tile(), false);
  Drag(PixelOf(3, 3), {0.5f * cell, 0.47f * cell});
  EXPECT_EQ(places.back(), BoardCoord(3, 4));
  places.clear();
  Drag(PixelOf(4, 4), {0.5f * cell, 0.47f * cell});
  EXPECT_TRUE(places.empty());
}

}  // namespace
