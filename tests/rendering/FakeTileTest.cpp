/*
 * Checks the copy of a tile that flies to a counter or another place. The first test gives the
 * board and the interface a camera each and follows the copy from creation to arrival and removal.
 * The second checks which sprite the copy takes when the tile has lost its own.
 */
#include "effects/RegisterEffects.h"
#include "effects/tags/TileIncremented.h"
#include "levelflow/RegisterLevelFlow.h"
#include "levelflow/counters/FakeTile.h"
#include "platform/draw/Camera.h"
#include "platform/draw/SpriteRenderer.h"
#include "rendering/RenderingTest.h"

namespace qv {
namespace {

class FakeTileTest : public RenderingTest {
 protected:
  FakeTileTest() {
    RegisterEffects();
    RegisterLevelFlow();
  }

  Camera& MakeCamera(const char* layer, float size) {
    auto& camera = world.NewObject(layer).Add<Camera>();
    camera.orthographic = true;
    camera.size = size;
    camera.layers = LayerMask({layer});
    camera.Place().SetPosition({0, 0, -10});
    return camera;
  }
};

TEST_F(FakeTileTest, FliesToCounterSeenByAnotherCamera) {
  MakeCamera("BoardTile", 5);
  MakeCamera("UI", 10);
  Show("1 2 / 2 1");
  Step();
  AbstractTile& tile = *board->Piece(0, 0)->Tile();
  SceneObject& counter = world.NewObject("Counter");
  counter.layer = LayerNames::Render().Number("UI");
  counter.Place().SetPosition({4, 8, 0});

  Ref<SceneObject> flying;
  std::optional<vec3> arrived;
  FakeTile::CreateFakeTileAndMoveBetweenCameras(
      tile, counter, {}, [&](SceneObject& fake) { flying = fake; },
      [&](SceneObject& fake) { arrived = fake.Place().Position(); });
  ASSERT_TRUE(flying);
  EXPECT_TRUE(tile.GetPendingAction());
  EXPECT_NE(flying->Find<SpriteRenderer>()->sprite, nullptr);
  ASSERT_TRUE(StepUntil([&] { return arrived.has_value(); }, 10));
  // The counter at (4, 8) is seen by a camera of size 10. In the board camera of size 5, the same
  // point of the screen is at half those coordinates, (2, 4).
  EXPECT_NEAR(arrived->x, 2, 0.01f);
  EXPECT_NEAR(arrived->y, 4, 0.01f);
  // The tile has a pending action for as long as its copy is flying. The copy itself is still
  // there on arrival and is gone one frame later.
  EXPECT_FALSE(tile.GetPendingAction());
  Step();
  EXPECT_FALSE(flying);
}

TEST_F(FakeTileTest, IgnoresTagIfTileGraphicIsGone) {
  MakeCamera("BoardTile", 5);
  Show("1 2 / 2 1");
  AbstractTile& tile = *board->Piece(0, 0)->Tile();
  // Found before the tag is raised, so this is the tile's own sprite and not the tag's.
  const Ref<SpriteRenderer> drawing = tile.Object().FindInTree<SpriteRenderer>();
  ASSERT_TRUE(TileIncremented::Raise(tile, 3));
  drawing->Object().DestroyNow();
  ASSERT_TRUE(tile.Object().FindInTree<SpriteRenderer>(Search::ALL)) << "the tag's sprite must remain";
  // The tag's sprite is now the only one below the tile. The copy must stay without a sprite
  // rather than take that one.
  FakeTile::CreateFakeTileAndMoveTo(
      tile, {1, 1, 0}, {}, [](SceneObject& fake) { EXPECT_EQ(fake.Find<SpriteRenderer>()->sprite, nullptr); },
      nullptr);
}

}  // namespace
}  // namespace qv
