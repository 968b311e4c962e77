/*
 * Plays real moves on drawn boards and checks that glow, scale and position of the tiles return to
 * normal. Each test creates the view for one quality level, starts a board with Play, waits for it
 * to appear, and then swaps tiles. Checks made during the swap look at the glow, and those after
 * Settle look at what is left behind. Quality and engine setup must come before Play.
 */
#include <cstdlib>

#include "core/quality/QualityConfig.h"
#include "engine/RegisterEngine.h"
#include "engine/moves/PossibleMatchesController.h"
#include "platform/draw/Camera.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/touch/Box.h"
#include "platform/touch/Touch.h"
#include "rendering/RenderingTest.h"
#include "rendering/tiles/QVNormal_EffectsController.h"
#include "support/PlayTest.h"

namespace qv {
namespace {

// Draws boards while they are played. Set QUORVANE_PICTURES to a folder to save every third frame there.
class PlayedBoardTest : public PlayTest {
 protected:
  PlayedBoardTest() {
    RegisterEngine();
    RegisterRendering();
    Screen::Main().Open("Board", {540, 960});
    setup.eachTileTemplate = DrawTile;
    // Subscribed before any board exists, so that each board started by Play gets its background
    // here. The type is written as qv::Board because the plain name means the fixture's Board()
    // function in this class.
    Board::OnInitializing.Subscribe(&world.NewObject("Test"), [](qv::Board& board) {
      board.OverrideBoardPieceBackgrounds(FindTemplate("templates/cells/background"));
      board.BoardRenderer().SetHasToWaitToDoAppearEffect(false);
    });
  }
  ~PlayedBoardTest() override { Screen::Main().Close(); }

  // Creates the board's view with this graphics quality, which the view only reads when it is created.
  void CreateView(QualityConfig::DeviceLevel graphics) {
    QualityConfig::SetCustomDeviceLevel(graphics);
    world.Instantiate(*FindTemplate("templates/Level/board_view"));
  }
  bool IsGlowing(int row, int column) {
    return Board().Tile(row, column)->Object().FindInTree<QVNormal_EffectsController>()->IsGlowing();
  }

  // Steps through all frames even if no folder is set, so a test takes the same course with and
  // without pictures. Counting from 1000 keeps the numbers equally long and the files in order: 90
  // frames give 1000, 1003 and so on up to 1087.
  void SaveFrames(const std::string& name, int frames) {
    for (int frame = 0; frame < frames; ++frame) {
      Step();
      const char* folder = std::getenv("QUORVANE_PICTURES");
      if (folder && frame % 3 == 0)
        Screen::Main().SavePicture(Format("{0}/{1}_{2}.png", folder, name, 1000 + frame));
    }
  }
};

TEST_F(PlayedBoardTest, TilesReturnToNormalAfterMove) {
  CreateView(QualityConfig::High);
  Play(R"(1s 2s 3s 4s 5s 1s 2s
          2  3  4  5  1  2  3
          1  1  5  1  2  3  4
          4  5  1  2  3  4  5
          5  1  2  3  4  5  1)");
  StepSeconds(3);
  // Moves the 5 in the middle row to the right and the 1 beside it to the left, which completes 1
  // 1 1.
  ASSERT_TRUE(Swap(2, 2, TileMoveDirection::Right));
  SaveFrames("move", 90);
  Settle();
  // The board can settle before the last animations have ended, and the checks below expect exact
  // values.
  StepSeconds(1);
  for (const Ref<AbstractTile>& tile : AbstractTile::AllInstantiatedTiles()) {
    EXPECT_EQ(tile->Model()->Place().LocalPosition(), vec3(0)) << tile->Object().name;
    EXPECT_EQ(tile->Model()->Place().LocalScale(), vec3(1)) << tile->Object().name;
    const auto* picture = tile->Object().FindInTree<SpriteRenderer>();
    EXPECT_EQ(picture->color.a, 1) << tile->Object().name;
    EXPECT_EQ(picture->SortingLayerName(), "Tiles") << tile->Object().name;
    EXPECT_EQ(picture->Place().LocalScale(), vec3(1)) << tile->Object().name;
  }
}

class ComingMatchTest : public PlayedBoardTest,
                        public testing::WithParamInterface<QualityConfig::DeviceLevel> {};

TEST_P(ComingMatchTest, GlowsOnlyAtHighestQuality) {
  CreateView(GetParam());
  setup.eachEngine = [](SceneObject& engine) { engine.Add<PossibleMatchesController>(); };
  Play(R"(1 1 5 1 2
          4 5 1 2 3
          5 1 2 3 4)");
  StepSeconds(3);
  ASSERT_TRUE(Swap(0, 2, TileMoveDirection::Right));
  SaveFrames("glow", 10);
  // The cells still hold their old tiles during the swap, so the coming match of three 1s is found
  // in columns 0, 1 and 3. The 5 in column 2 and the 2 in column 4 take no part. At medium quality
  // nothing may glow.
  for (int column : {0, 1, 3}) EXPECT_EQ(IsGlowing(0, column), GetParam() == QualityConfig::High) << column;
  for (int column : {2, 4}) EXPECT_FALSE(IsGlowing(0, column)) << column;
}

INSTANTIATE_TEST_SUITE_P(, ComingMatchTest, testing::Values(QualityConfig::Medium, QualityConfig::High));

TEST_F(PlayedBoardTest, GlowStopsIfMatchDoesNotHappen) {
  CreateView(QualityConfig::High);
  setup.eachEngine = [](SceneObject& engine) { engine.Add<PossibleMatchesController>(); };
  Play(R"(1 1 5 1 2
          4 5 1 2 3
          5 1 2 3 4)");
  StepSeconds(3);
  const Ref<AbstractTile> left = Board().Tile(0, 0);
  ASSERT_TRUE(Swap(0, 2, TileMoveDirection::Right));
  // One frame is enough for the glow to start. The assertion makes sure that there is a glow to
  // stop, as the final check would otherwise prove nothing.
  Step();
  ASSERT_TRUE(IsGlowing(0, 0));
  // The swap is still running, and without this tile the row no longer has three 1s. The left tile
  // survives and must lose both its glow and any change of scale.
  Board().Tile(0, 1)->Destroy();  // an explosion destroys the middle tile
  Settle();
  EXPECT_FALSE(IsGlowing(0, 0));
  EXPECT_EQ(left->Model()->Place().LocalScale(), vec3(1));
}

// The player touches a tile and swaps it with an adjacent one. The parameter tells whether the other tile is
// destroyed during the swap.
class PressedTileTest : public PlayedBoardTest, public testing::WithParamInterface<bool> {};

TEST_P(PressedTileTest, ReturnsToNormalWithoutMatch) {
  CreateView(QualityConfig::Low);
  Play(R"(1 1 5 1 2
          4 5 1 2 3
          5 1 2 3 4)");
  Board().Root().LockBoardCamera();
  StepSeconds(3);
  const Ref<AbstractTile> pressed = Board().Tile(0, 2);
  // Gives the tile an area that a touch can hit.
  pressed->Object().Add<Box>().size = vec3(0.9f);
  Touch& touch = world.Get<Touch>();
  touch.cameras = {Camera::Main()};
  // Worked out once, after the board has come to rest, and used for both touch events. The release
  // therefore happens at the old place, although the tile has started to move away.
  const vec2 pixel(Camera::Main()->WorldToScreen(pressed->Place().Position()));
  touch.Feed(Touch::Action::DOWN, pixel);
  StepSeconds(0.3f);
  // The touched tile glows even at low quality, unlike the tiles of a coming match.
  ASSERT_TRUE(IsGlowing(0, 2));
  ASSERT_TRUE(Swap(0, 2, TileMoveDirection::Right));
  const bool isOtherLost = GetParam();
  // Destroys the 1 that is changing places with the pressed 5. Otherwise that 1 completes a match
  // in columns 0 to 2, which does not include the pressed tile, so the tile survives in both
  // cases.
  if (isOtherLost) Board().Tile(0, 3)->Destroy();
  touch.Feed(Touch::Action::UP, pixel);
  Settle();
  StepSeconds(1);
  EXPECT_FALSE(pressed->Object().FindInTree<QVNormal_EffectsController>()->IsGlowing());
  EXPECT_FLOAT_EQ(pressed->Model()->Place().LocalScale().x, 1);
}

INSTANTIATE_TEST_SUITE_P(, PressedTileTest, testing::Bool());

}  // namespace
}  // namespace qv
