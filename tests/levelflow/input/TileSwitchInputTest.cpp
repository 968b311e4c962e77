/*
 * Feeds finger events into a running level and checks which swaps, hints and tap reports come out.
 * The fixture starts the level, waits for the player's turn and records in swaps what the user
 * starts. Its helpers turn board cells into pixels and send DOWN, MOVE and UP with a game step
 * after each event, so that the game handles them one by one. Many tests end with
 * ExpectTilesAtRest, because an aborted drag must leave neither a displaced model nor a blocked
 * reshuffle behind.
 */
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

// Simulates touches on the game's first level.
class TileSwitchInputTest : public LevelTest {
 protected:
  TileSwitchInputTest() {
    // The size is set before the level starts, because the pixel positions used by the tests
    // depend on it.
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
    // The player was built on the world, so it goes before the base class cleans up.
    player.reset();
    LevelTest::TearDown();
  }

  vec2 PixelOf(const AbstractTile& tile) const {
    return vec2(Match3Manager::Instance()->gameCamera->WorldToScreen(tile.Place().Position()));
  }
  // The cell must exist and hold a tile, since both are dereferenced.
  vec2 PixelOf(int row, int column) const { return PixelOf(*player->Board().At(row, column)->Tile()); }

  void SendTouch(Touch::Action action, vec2 pixel, int finger = 0) {
    world.Get<Touch>().Feed(action, pixel, finger);
    player->Step();
  }
  void Tap(vec2 pixel) {
    SendTouch(Touch::Action::DOWN, pixel);
    SendTouch(Touch::Action::UP, pixel);
    // The extra steps let the game react to this tap before the next one comes.
    Step(5);
  }
  void Drag(vec2 from, vec2 way) {
    SendTouch(Touch::Action::DOWN, from);
    SendTouch(Touch::Action::MOVE, from + way);
    SendTouch(Touch::Action::UP, from + way);
  }

  // Checks that reshuffles are allowed and that every model is back in the centre of its tile.
  void ExpectTilesAtRest() {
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

TEST_F(TileSwitchInputTest, SwapsOnlyForClearDragDirections) {
  const AbstractTile& tile = *player->Board().At(3, 3)->Tile();
  const float cell = PixelOf(3, 4).x - PixelOf(3, 3).x;
  // The first drag is too short, the second is neither up nor right.
  Drag(PixelOf(tile), {0.1f * cell, 0});
  // The angle is atan(0.65 / 0.7), about 43 degrees, which is too close to the diagonal to count
  // as a drag to the right.
  Drag(PixelOf(tile), {0.7f * cell, 0.65f * cell});
  EXPECT_TRUE(swaps.empty());
  ExpectTilesAtRest();

  // A hasty drag, 38 degrees off.
  Drag(PixelOf(tile), {0.6f * cell, 0.47f * cell});
  ASSERT_EQ(swaps.size(), 1u);
  // The tile may already have been destroyed by its match, so its address is compared instead of
  // asking for a living tile.
  EXPECT_EQ(swaps[0].first.GetEvenIfDestroyed(), &tile);
  ExpectTilesAtRest();
}

TEST_F(TileSwitchInputTest, TileFollowsFingerWhileDragging) {
  const float cell = PixelOf(3, 4).x - PixelOf(3, 3).x;
  const vec2 place = PixelOf(3, 3);
  // Dragging shifts the model within its tile, so the local position is the offset from the cell's
  // centre. A cell is one unit wide: 0.07 of a cell in pixels becomes 0.07 here.
  const Transform& drawing = player->Board().At(3, 3)->Tile()->Model()->Place();
  SendTouch(Touch::Action::DOWN, place);
  // The drag has no clear direction, so the tile only follows the finger, up to its maximum distance.
  SendTouch(Touch::Action::MOVE, place + vec2(0.07f * cell));
  Step(10);
  EXPECT_NEAR(drawing.LocalPosition().x, 0.07f, 0.01f);
  EXPECT_NEAR(drawing.LocalPosition().y, 0.07f, 0.01f);
  // The offsets grow from 0.4 to 0.49 of a cell on both axes, which is a distance of about 0.57 to
  // 0.69, so the model has to stop at farDistance.
  for (int i = 0; i < 10; ++i) SendTouch(Touch::Action::MOVE, place + vec2(0.4f + 0.01f * i) * cell);
  EXPECT_NEAR(glm::length(drawing.LocalPosition()), world.Find<QVTileSwitchInput>()->farDistance, 0.01f);
  SendTouch(Touch::Action::UP, place + vec2(0.5f * cell));
  EXPECT_TRUE(swaps.empty());
  ExpectTilesAtRest();
}

TEST_F(TileSwitchInputTest, HandlesFingersIndependently) {
  const float cell = PixelOf(3, 4).x - PixelOf(3, 3).x;
  const vec2 first = PixelOf(3, 1), second = PixelOf(3, 5);
  const Ref<AbstractTile> left = player->Board().At(3, 1)->Tile(), right = player->Board().At(3, 5)->Tile();
  SendTouch(Touch::Action::DOWN, first, 0);
  SendTouch(Touch::Action::DOWN, second, 1);
  SendTouch(Touch::Action::DOWN, first + vec2(2, 2), 2);  // on the same tile as the first finger
  SendTouch(Touch::Action::MOVE, second + vec2(0, cell), 1);
  SendTouch(Touch::Action::MOVE, first + vec2(0, -cell), 0);
  // The fingers go up where they went down, so the swaps must come from the moves before.
  SendTouch(Touch::Action::UP, second, 1);
  SendTouch(Touch::Action::UP, first, 0);
  SendTouch(Touch::Action::UP, first, 2);
  // Finger 2 shares its tile with finger 0 and must not add a third swap. The order is that of the
  // MOVE events, so finger 1 with the right tile comes first.
  ASSERT_EQ(swaps.size(), 2u);
  EXPECT_EQ(swaps[0].first, right);
  EXPECT_EQ(swaps[1].first, left);
  ExpectTilesAtRest();
}

TEST_F(TileSwitchInputTest, CancelsDragOnFocusLossResizeOrPause) {
  const vec2 place = PixelOf(3, 3), away = place + vec2(60, 0);
  SendTouch(Touch::Action::DOWN, place);
  // Fed without a step of its own, so that the move and the cancellation reach the game within the
  // same step.
  world.Get<Touch>().Feed(Touch::Action::MOVE, away);
  SendTouch(Touch::Action::CANCEL_ALL, away);
  SendTouch(Touch::Action::MOVE, away);
  StepSeconds(0.5f);

  SendTouch(Touch::Action::DOWN, place);
  // The screen turns from portrait to landscape in the middle of the drag. The old finger's MOVE
  // and UP must then start no swap.
  Screen::Main().SetSize({960, 540});
  player->Step();
  SendTouch(Touch::Action::MOVE, away);
  SendTouch(Touch::Action::UP, away);
  Screen::Main().SetSize({540, 960});
  StepSeconds(0.5f);

  SendTouch(Touch::Action::DOWN, place);
  // A pause ends the drag for good: the MOVE after resuming comes from a finger that went down
  // before the pause, and it must not swap either.
  Match3Manager::Instance()->logic->ChangeStateToGamePausedMatch3();
  SendTouch(Touch::Action::MOVE, away);
  Match3Manager::Instance()->logic->ResumeFromPause();
  SendTouch(Touch::Action::MOVE, away);
  SendTouch(Touch::Action::UP, away);
  EXPECT_TRUE(swaps.empty());
  ExpectTilesAtRest();
}

TEST_F(TileSwitchInputTest, SwapsTappedNeighbours) {
  Tap(PixelOf(2, 2));
  Tap(PixelOf(4, 4));  // not adjacent, so it is selected instead
  Tap(PixelOf(4, 4));  // and stays selected
  // A tap on a corner without a tile changes nothing.
  Tap({PixelOf(3, 0).x, PixelOf(0, 3).y});
  EXPECT_TRUE(swaps.empty());
  // Fetched before the tap, because the swap takes the tile out of this cell. The tile selected
  // first is the one reported as moved.
  const Ref<AbstractTile> picked = player->Board().At(4, 4)->Tile();
  Tap(PixelOf(4, 3));
  ASSERT_EQ(swaps.size(), 1u);
  EXPECT_EQ(swaps[0].first, picked);
  ExpectTilesAtRest();
}

TEST_F(TileSwitchInputTest, ReportsTapsOnImmovableTiles) {
  std::vector<AbstractTile*> tapped;
  AbstractTile::OnTileTap.Subscribe(&listening, [&](AbstractTile& tile) { tapped.push_back(&tile); });
  AbstractTile *stuck = player->Board().At(4, 4)->Tile(), *free = player->Board().At(4, 3)->Tile();
  // The tile cannot be moved for the rest of the test, yet taps on it must still be reported, just
  // like those on the free tile.
  const TileLock lock(*stuck, {TileAbility::BE_MOVED}, &listening);
  Tap(PixelOf(4, 4));
  Tap(PixelOf(4, 3));
  EXPECT_EQ(tapped, (std::vector{stuck, free}));
  // If the tap on the locked tile had selected it, the tap on its neighbour would have started a
  // swap.
  EXPECT_TRUE(swaps.empty());
}

TEST_F(TileSwitchInputTest, AnyTouchStopsTheHint) {
  int hints = 0, stopped = 0;
  HintsController::OnAnimHintTiles.Subscribe(&listening, [&](const PossibleMatch&) { ++hints; });
  StepSeconds(8);
  ASSERT_EQ(hints, 1);
  // Subscribed after the first hint has appeared, so that earlier stops are not counted.
  HintsController::OnStopAnimHintTiles.Subscribe(&listening, [&] { ++stopped; });
  const TileLock lock(*player->Board().At(4, 4)->Tile(), {TileAbility::BE_MOVED}, &listening);
  Tap(PixelOf(4, 4));
  EXPECT_EQ(stopped, 1);
  // The touch starts the waiting time anew: there is no second hint after 6 seconds, but one has
  // come by 8.
  StepSeconds(6);
  EXPECT_EQ(hints, 1);
  StepSeconds(2);
  EXPECT_EQ(hints, 2);
}

TEST_F(TileSwitchInputTest, RespectsFilterAndLock) {
  auto& input = *world.Find<QVTileSwitchInput>();
  const vec2 right = PixelOf(3, 4) - PixelOf(3, 3);
  {
    // The hold ends with this block. While it lasts, neither a drag nor taps on two neighbours may
    // swap.
    Hold noDrags(input.dragLock, &listening);
    Drag(PixelOf(3, 3), right);
    Tap(PixelOf(3, 3));
    Tap(PixelOf(3, 4));
  }
  // The filter passes moves to the left, so the drag to the right is dropped and its mirror image
  // further down makes the one swap.
  input.InputFilter = [](AbstractTile&, AbstractTile*, TileMoveDirection way) {
    return way == TileMoveDirection::Left;
  };
  Tap(PixelOf(3, 3));
  Drag(PixelOf(3, 3), right);
  EXPECT_TRUE(swaps.empty());
  Drag(PixelOf(3, 3), -right);
  EXPECT_EQ(swaps.size(), 1u);
  ExpectTilesAtRest();
}

TEST_F(TileSwitchInputTest, DetectsDragDirection) {
  const float cell = PixelOf(3, 4).x - PixelOf(3, 3).x;
  std::vector<BoardCoord> places;
  DragDirectionDetector detector;
  detector.OnDirectionDetected.Subscribe(
      &listening, [&](AbstractBoardPiece& piece) { places.push_back(piece.BoardPosition()); });
  // The second argument allows diagonals. The drag is about 43 degrees off the horizontal, so with
  // true it points to the cell above and to the right, (2, 4), and with false to the nearest
  // straight neighbour, (3, 4).
  detector.Init(*player->Board().At(3, 3)->Tile(), true);
  Drag(PixelOf(3, 3), {0.5f * cell, 0.47f * cell});
  ASSERT_FALSE(places.empty());
  EXPECT_EQ(places.back(), BoardCoord(2, 4));

  detector.Init(*player->Board().At(3, 3)->Tile(), false);
  Drag(PixelOf(3, 3), {0.5f * cell, 0.47f * cell});
  EXPECT_EQ(places.back(), BoardCoord(3, 4));
  places.clear();
  // The detector was set up for the tile at (3, 3), so a drag that starts on another tile reports
  // nothing.
  Drag(PixelOf(4, 4), {0.5f * cell, 0.47f * cell});
  EXPECT_TRUE(places.empty());
}

}  // namespace
