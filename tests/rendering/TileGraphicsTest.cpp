#include "engine/swap/BoardAnimations.h"
#include "platform/animate/Animator.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/touch/Box.h"
#include "platform/touch/Touch.h"
#include "rendering/RenderingTest.h"
#include "rendering/tiles/QVNormal_EffectsController.h"
#include "rendering/tiles/SwapOrder.h"
#include "rendering/tiles/TileSpriteRenderer.h"

namespace qv {
namespace {

class TileGraphicsTest : public RenderingTest {
 protected:
  TileGraphicController& Graphics(int row, int column) {
    return *board->Tile(row, column)->Object().Find<TileGraphicController>();
  }
  SpriteRenderer& Picture(int row, int column) {
    return *Graphics(row, column).TileRenderer()->FindInTree<SpriteRenderer>();
  }
  float Glow(int row, int column) {
    return Graphics(row, column).TileRenderer()->Child("Glow")->Find<SpriteRenderer>()->color.a;
  }
};

TEST_F(TileGraphicsTest, FollowTheColour) {
  Show("2 H3 C M");
  EXPECT_EQ(Picture(0, 0).sprite->path, "tiles/blue");
  EXPECT_EQ(Picture(0, 1).sprite->path, "tiles/green_horizontal");
  EXPECT_EQ(Picture(0, 2).sprite->path, "tiles/colorbomb");
  EXPECT_EQ(Picture(0, 3).sprite->path, "tiles/metal_1");
  EXPECT_EQ(Graphics(0, 0).TargetThumbnail(), Picture(0, 0).sprite);

  Graphics(0, 0).ForceUpdateGraphics(5);
  Step();
  EXPECT_EQ(Picture(0, 0).sprite->path, "tiles/violet");
  EXPECT_EQ(board->Text(), "5 H3 C M");
  EXPECT_EQ(board->Tile(0, 0)->Model()->ChildCount(), 1);
}

TEST_F(TileGraphicsTest, LeaveOneBurstBehind) {
  Show("1 2");
  TileGraphicController& graphics = Graphics(0, 0);
  graphics.SpawnDestroyRenderer();
  const Ref<SceneObject> burst = graphics.DestroyRenderer();
  graphics.SpawnDestroyRenderer();
  EXPECT_EQ(graphics.DestroyRenderer(), burst.Get());
  EXPECT_EQ(burst->Place().Position(), board->Tile(0, 0)->Place().Position());
  board->Tile(0, 0)->RemoveAtOnce();
  StepSeconds(4.9f);
  EXPECT_TRUE(burst);
  StepSeconds(0.2f);
  EXPECT_FALSE(burst);

  Graphics(0, 1).ClearDestroyRenderer();
  Graphics(0, 1).SpawnDestroyRenderer();
  EXPECT_EQ(Graphics(0, 1).DestroyRenderer(), nullptr);
}

TEST_F(TileGraphicsTest, AppearWhenTheBoardSaysSo) {
  bool haveAllAppeared = false;
  Match3BoardRenderer::OnAppearEffectsFinished.Subscribe(&world.NewObject("Test"),
                                                         [&] { haveAllAppeared = true; });
  Show("1 2 3 4");
  board->Builder().SetHasToWaitToDoAppearEffect(true);
  Step(30);
  for (int column = 0; column < 4; ++column) EXPECT_EQ(Picture(0, column).color.a, 0);

  board->Builder().SetHasToWaitToDoAppearEffect(false);
  EXPECT_TRUE(StepUntil([&] { return haveAllAppeared; }, 4));
  for (int column = 0; column < 4; ++column) {
    EXPECT_EQ(Picture(0, column).color.a, 1);
    EXPECT_EQ(Picture(0, column).Place().LocalScale(), vec3(1));
  }
}

TEST_F(TileGraphicsTest, PassInFrontWhileTheyAreSwapped) {
  world.NewObject("View").Add<SwapOrder>();
  Show("1 2");
  AbstractTile& moved = *board->Tile(0, 0);
  const std::string home = Picture(0, 0).SortingLayerName();
  const int order = Picture(0, 0).order;
  BoardAnimations::OnTileOrderChanged(moved, true);
  BoardAnimations::OnTileOrderChanged(*board->Tile(0, 1), false);
  EXPECT_GT(Picture(0, 0).sortingLayer, Picture(0, 1).sortingLayer);

  BoardAnimations::OnTileOrderChanged(moved, true);
  EXPECT_EQ(Picture(0, 0).order, order + 5);
  BoardAnimations::OnTileOrderRestored(moved);
  EXPECT_EQ(Picture(0, 0).SortingLayerName(), home);
  EXPECT_EQ(Picture(0, 0).order, order);
}

TEST_F(TileGraphicsTest, PointToTheNextLinkedTile) {
  Show("1 C");
  auto* glow = board->Tile(0, 0)->Object().Find<ITileGlow>();
  const auto* light = Graphics(0, 0).TileRenderer()->Child("Selection")->Find<SpriteRenderer>();
  glow->ActivateGlow(QVGlowEffectType::DIRECTIONAL_GLOW, QVGlowEffectDirection::UP);
  StepSeconds(0.4f);
  EXPECT_EQ(light->color.a, 1);
  EXPECT_NEAR(light->Place().Right().y, 1, 0.001f);
  glow->DeactivateGlow();
  StepSeconds(0.4f);
  EXPECT_FALSE(light->Object().IsActive());
  // What cannot glow is left alone.
  board->Tile(0, 1)->Object().Find<ITileGlow>()->ActivateGlow(QVGlowEffectType::BRIGHT_GLOW, {});
}

TEST_F(TileGraphicsTest, GlowWhileTheyAreTouched) {
  world.Instantiate(*FindTemplate("templates/level/board_view"));
  Show("1 2");
  for (int column = 0; column < 2; ++column) board->Tile(0, column)->Object().Add<Box>().size = vec3(0.9f);
  board->Root().LockBoardCamera();
  StepSeconds(2);
  Touch& touch = world.Get<Touch>();
  touch.cameras = {Camera::Main()};
  const auto* animator = Graphics(0, 0).TileRenderer()->Find<Animator>();
  EXPECT_FALSE(animator->IsEnabled());

  const vec2 pixel(Camera::Main()->WorldToScreen(board->Tile(0, 0)->Place().Position()));
  touch.Feed(Touch::Action::DOWN, pixel);
  StepSeconds(0.5f);
  EXPECT_EQ(Glow(0, 0), 1);
  EXPECT_EQ(Glow(0, 1), 0);
  EXPECT_NEAR(board->Tile(0, 0)->Model()->Place().LocalScale().x, 1.1f, 0.001f);
  touch.Feed(Touch::Action::UP, pixel);
  StepSeconds(0.5f);
  EXPECT_EQ(Glow(0, 0), 0);
  EXPECT_NEAR(board->Tile(0, 0)->Model()->Place().LocalScale().x, 1, 0.001f);
  EXPECT_FALSE(animator->IsEnabled());
}

}  // namespace
}  // namespace qv
