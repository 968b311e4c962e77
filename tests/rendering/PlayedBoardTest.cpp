#include <cstdlib>

#include "engine/RegisterEngine.h"
#include "engine/moves/PossibleMatchesController.h"
#include "platform/draw/SpriteRenderer.h"
#include "rendering/RenderingTest.h"
#include "rendering/tiles/QVNormal_EffectsController.h"
#include "support/PlayTest.h"

namespace qv {
namespace {

// Boards that are drawn while they are played. QV_PICTURES names a folder that gets a picture of every third
// frame.
class PlayedBoardTest : public PlayTest {
 protected:
  PlayedBoardTest() {
    RegisterEngine();
    RegisterRendering();
    Screen::Main().Open("Board", {540, 960});
    world.Instantiate(*FindTemplate("templates/level/board_view"));
    setup.eachTileTemplate = DrawTile;
    Board::OnInitializing.Subscribe(&world.NewObject("Test"), [](qv::Board& board) {
      board.OverrideBoardPieceBackgrounds(FindTemplate("templates/cells/background"));
      board.BoardRenderer().SetHasToWaitToDoAppearEffect(false);
    });
  }
  ~PlayedBoardTest() override { Screen::Main().Close(); }

  void Film(const std::string& name, int frames) {
    for (int frame = 0; frame < frames; ++frame) {
      Step();
      const char* folder = std::getenv("QV_PICTURES");
      if (folder && frame % 3 == 0)
        Screen::Main().SavePicture(Format("{0}/{1}_{2}.png", folder, name, 1000 + frame));
    }
  }
};

TEST_F(PlayedBoardTest, ComesToRest) {
  Play(R"(1s 2s 3s 4s 5s 1s 2s
          2  3  4  5  1  2  3
          1  1  5  1  2  3  4
          4  5  1  2  3  4  5
          5  1  2  3  4  5  1)");
  StepSeconds(3);
  ASSERT_TRUE(Swap(2, 2, TileMoveDirection::Right));
  Film("move", 90);
  Settle();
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

TEST_F(PlayedBoardTest, ShowsWhatWillMatch) {
  setup.eachEngine = [](SceneObject& engine) { engine.Add<PossibleMatchesController>(); };
  Play(R"(1 1 5 1 2
          4 5 1 2 3
          5 1 2 3 4)");
  StepSeconds(3);
  const auto isGlowing = [this](int row, int column) {
    return Board().Tile(row, column)->Object().FindInTree<QVNormal_EffectsController>()->IsGlowing();
  };
  ASSERT_TRUE(Swap(0, 2, TileMoveDirection::Right));
  Film("glow", 10);
  for (int column : {0, 1, 3}) EXPECT_TRUE(isGlowing(0, column)) << column;
  for (int column : {2, 4}) EXPECT_FALSE(isGlowing(0, column)) << column;
}

}  // namespace
}  // namespace qv
