/*
 * Checks how tiles look and move: picture by colour, bursts, appearing, drawing order during a
 * swap, glow, touch and bounce. The tests show a small board from text, reach a tile's drawing
 * through its graphics controller, trigger one effect and let steps or seconds pass before they
 * read colours, scales and positions. Several effects are driven by events or values that belong
 * to a class instead of a board, so the component that listens must exist before the event is
 * sent. Components that read their settings when activated are built on inactive objects.
 */
#include "engine/swap/BoardAnimations.h"
#include "platform/animate/Animator.h"
#include "platform/draw/Camera.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/touch/Box.h"
#include "platform/touch/Touch.h"
#include "rendering/RenderingTest.h"
#include "rendering/particles/ModelTouches.h"
#include "rendering/tiles/QVNormal_EffectsController.h"
#include "rendering/tiles/RendererController.h"
#include "rendering/tiles/SwapOrder.h"
#include "rendering/tiles/TileBounceEffect.h"
#include "rendering/tiles/TileSpriteRenderer.h"
#include "rendering/tiles/WithAnimatorAndMeshesRenderer.h"

namespace qv {
namespace {

class TileGraphicsTest : public RenderingTest {
 protected:
  // The reference belongs to the tile that is at this place now, so fetch it again after a tile
  // has moved or been removed.
  TileGraphicController& Graphics(int row, int column) {
    return *board->Tile(row, column)->Object().Find<TileGraphicController>();
  }
  SpriteRenderer& Picture(int row, int column) {
    return *Graphics(row, column).TileRenderer()->FindInTree<SpriteRenderer>();
  }
  // Opacity of the glow picture: 0 while the tile is dark, 1 when it glows fully.
  float Glow(int row, int column) {
    return Graphics(row, column).TileRenderer()->Child("Glow")->Find<SpriteRenderer>()->color.a;
  }
};

TEST_F(TileGraphicsTest, FollowTileColor) {
  Show("2 H3 C M");
  EXPECT_EQ(Picture(0, 0).sprite->path, "tiles/blue");
  EXPECT_EQ(Picture(0, 1).sprite->path, "tiles/green_horizontal");
  EXPECT_EQ(Picture(0, 2).sprite->path, "tiles/colorbomb");
  EXPECT_EQ(Picture(0, 3).sprite->path, "tiles/metal_1");
  EXPECT_EQ(Graphics(0, 0).TargetThumbnail(), Picture(0, 0).sprite);

  // Changes the colour from outside. The board's text follows from "2" to "5", so this is more
  // than a change of picture.
  Graphics(0, 0).ForceUpdateGraphics(5);
  Step();
  EXPECT_EQ(Picture(0, 0).sprite->path, "tiles/violet");
  EXPECT_EQ(board->Text(), "5 H3 C M");
  // The drawing of the old colour must be gone after one step, or both would lie on top of each
  // other.
  EXPECT_EQ(board->Tile(0, 0)->Model()->ChildCount(), 1);
}

TEST_F(TileGraphicsTest, SpawnOnlyOneBurst) {
  Show("1 2");
  TileGraphicController& graphics = Graphics(0, 0);
  graphics.SpawnDestroyRenderer();
  const Ref<SceneObject> burst = graphics.DestroyRenderer();
  // A second call while a burst exists keeps the first one instead of starting another.
  graphics.SpawnDestroyRenderer();
  EXPECT_EQ(graphics.DestroyRenderer(), burst.Get());
  EXPECT_EQ(burst->Place().Position(), board->Tile(0, 0)->Place().Position());
  // The burst has to outlive its tile. It ends by itself about five seconds after it began,
  // between the checks at 4.9 and 5.1 seconds.
  board->Tile(0, 0)->RemoveAtOnce();
  StepSeconds(4.9f);
  EXPECT_TRUE(burst);
  StepSeconds(0.2f);
  EXPECT_FALSE(burst);

  // Without a template there is nothing to spawn, and the call has no effect.
  Graphics(0, 1).ClearDestroyRenderer();
  Graphics(0, 1).SpawnDestroyRenderer();
  EXPECT_EQ(Graphics(0, 1).DestroyRenderer(), nullptr);
}

TEST_F(TileGraphicsTest, AppearOnlyWhenBoardAllowsIt) {
  bool haveAllAppeared = false;
  Match3BoardRenderer::OnAppearEffectsFinished.Subscribe(&world.NewObject("Test"),
                                                         [&] { haveAllAppeared = true; });
  Show("1 2 3 4");
  // Must be set before the first step, as the tiles would otherwise begin to appear. They stay
  // fully transparent until the wait is lifted.
  board->Builder().SetHasToWaitToDoAppearEffect(true);
  Step(30);
  for (int column = 0; column < 4; ++column) EXPECT_EQ(Picture(0, column).color.a, 0);

  board->Builder().SetHasToWaitToDoAppearEffect(false);
  EXPECT_TRUE(StepUntil([&] { return haveAllAppeared; }, 4));
  for (int column = 0; column < 4; ++column) {
    EXPECT_EQ(Picture(0, column).color.a, 1);
    // The effect may change the scale on its way, but has to end at exactly 1.
    EXPECT_EQ(Picture(0, column).Place().LocalScale(), vec3(1));
  }
}

TEST_F(TileGraphicsTest, BoardWaitsForLongestAppearAnimation) {
  // The longest time is shared by all boards, so the test puts the old value back at its end.
  const float before = Match3BoardRenderer::maxAppearTime;
  SceneObject& slow = world.NewObject("Slow");
  // Kept inactive until the time is set, so that activation registers 2 seconds and not the
  // default.
  slow.SetActive(false);
  slow.Add<TileSpriteRenderer>().appearTime = 2;
  slow.SetActive(true);
  // The longest time stays raised although the drawing that caused it is gone.
  slow.DestroyNow();
  Show("1 2");
  bool haveAllAppeared = false;
  Match3BoardRenderer::OnAppearEffectsFinished.Subscribe(&world.NewObject("Test"),
                                                         [&] { haveAllAppeared = true; });
  // Just below the 2 seconds, so the board must still be waiting. The tiles may start with a
  // random delay, hence the longest delay is added before the second check.
  StepSeconds(1.9f);
  EXPECT_FALSE(haveAllAppeared);
  StepSeconds(board->Builder().maxTimeDelayedForTilesToAppear + 0.2f);
  EXPECT_TRUE(haveAllAppeared);
  Match3BoardRenderer::maxAppearTime = before;
}

TEST_F(TileGraphicsTest, AreDrawnInFrontDuringSwap) {
  // This component reacts to the order calls below; without it they would leave the drawings as
  // they are.
  world.NewObject("View").Add<SwapOrder>();
  Show("1 2");
  AbstractTile& moved = *board->Tile(0, 0);
  const std::string home = Picture(0, 0).SortingLayerName();
  const int order = Picture(0, 0).order;
  BoardAnimations::OnTileOrderChanged(moved, true);
  BoardAnimations::OnTileOrderChanged(*board->Tile(0, 1), false);
  EXPECT_GT(Picture(0, 0).sortingLayer, Picture(0, 1).sortingLayer);

  // Raising a tile that is already in front must not add up: the order is 5 above the original,
  // not 10. The original values must also survive the second call, as restoring relies on them.
  BoardAnimations::OnTileOrderChanged(moved, true);
  EXPECT_EQ(Picture(0, 0).order, order + 5);
  BoardAnimations::OnTileOrderRestored(moved);
  EXPECT_EQ(Picture(0, 0).SortingLayerName(), home);
  EXPECT_EQ(Picture(0, 0).order, order);
}

TEST_F(TileGraphicsTest, GlowPointsToNextLinkedTile) {
  Show("1 C");
  auto* glow = board->Tile(0, 0)->Object().Find<ITileGlow>();
  const auto* light = Graphics(0, 0).TileRenderer()->Child("Selection")->Find<SpriteRenderer>();
  glow->ActivateGlow(QVGlowEffectType::DIRECTIONAL_GLOW, QVGlowEffectDirection::LEFT);
  EXPECT_NEAR(light->Place().Right().x, 1, 0.001f) << "the lasso passes LEFT for a step to the right";
  glow->ActivateGlow(QVGlowEffectType::DIRECTIONAL_GLOW, QVGlowEffectDirection::UP);
  StepSeconds(0.4f);
  EXPECT_EQ(light->color.a, 1);
  // The picture of the glow points along its own right axis, so pointing up turns that axis to (0,
  // 1).
  EXPECT_NEAR(light->Place().Right().y, 1, 0.001f);
  // A glow that is activated again while it fades out stays on.
  glow->DeactivateGlow();
  StepSeconds(0.1f);
  glow->ActivateGlow(QVGlowEffectType::BRIGHT_GLOW, {});
  // Longer than a complete fade, as the check after the next deactivation shows. The light would
  // be off by now if the first fade had not been cancelled.
  StepSeconds(0.4f);
  EXPECT_TRUE(light->Object().IsActive());
  glow->DeactivateGlow();
  StepSeconds(0.4f);
  EXPECT_FALSE(light->Object().IsActive());
  // Tiles that cannot glow are ignored.
  board->Tile(0, 1)->Object().Find<ITileGlow>()->ActivateGlow(QVGlowEffectType::BRIGHT_GLOW, {});
}

TEST_F(TileGraphicsTest, GlowWhileTouched) {
  world.Instantiate(*FindTemplate("templates/Level/board_view"));
  Show("1 2");
  // Touches are matched against boxes, so each tile needs one.
  for (int column = 0; column < 2; ++column) board->Tile(0, column)->Object().Add<Box>().size = vec3(0.9f);
  board->Root().LockBoardCamera();
  // Lets the tiles finish appearing and the camera come to rest, because the pixel below is
  // computed only once.
  StepSeconds(2);
  Touch& touch = world.Get<Touch>();
  touch.cameras = {Camera::Main()};
  const auto* animator = Graphics(0, 0).TileRenderer()->Find<Animator>();
  // The animator is off while the tile rests, and must be off again after the touch has ended.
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

TEST_F(TileGraphicsTest, SupportTemplatesPerColor) {
  Show("1");
  TileGraphicController& graphics = Graphics(0, 0);
  auto& byColor = graphics.Object().Add<RendererController>();
  SceneObject* sparks = FindTemplate("templates/tiles/burst");
  // The lists are indexed by colour minus one: colour 1 takes the normal drawing, colour 2 the
  // burst, and colour 3 has no entry.
  byColor.tileRenderers = {FindTemplate("templates/tiles/normal"), sparks};
  byColor.hitByTriggerRenderers = byColor.tileDestroyRenderers = {nullptr, sparks};
  graphics.ForceUpdateGraphics(2);
  EXPECT_EQ(graphics.TileRenderer()->name, "burst");
  // An empty list would let the loop below pass without checking anything.
  ASSERT_FALSE(graphics.GetTileParticlesAndScales().empty());
  for (const auto& [particle, originalScale] : graphics.GetTileParticlesAndScales())
    EXPECT_EQ(particle->Place().LocalScale(), originalScale);

  graphics.SpawnHitByTriggerRenderer();
  graphics.SpawnDestroyRenderer();
  const Ref<SceneObject> carried = graphics.TileRenderer(), hit = graphics.HitByTriggerRenderer(),
                         burst = graphics.DestroyRenderer();
  // Both must exist here, or their absence at the end would prove nothing.
  ASSERT_TRUE(hit && burst);
  graphics.DestroyHitByTriggerRenderer();
  graphics.DestroyDestroyRenderer();
  // Lets go of the drawing without destroying it, so whoever took it over can keep it. The next
  // update has no template for colour 3 and leaves the tile without a drawing.
  graphics.NullifyTileRenderer();
  graphics.ForceUpdateGraphics(3);
  Step();
  EXPECT_TRUE(carried);
  EXPECT_FALSE(hit || burst || graphics.TileRenderer());
}

TEST_F(TileGraphicsTest, MeshTileActivatesWhenBoardAppears) {
  Show("1");
  // Has to come before the drawing is activated, since it decides whether the machine waits.
  board->Builder().SetHasToWaitToDoAppearEffect(true);
  SceneObject& drawing = world.NewObject("Machine", board->Tile(0, 0)->Model());
  drawing.SetActive(false);
  auto& machine = drawing.Add<WithAnimatorAndMeshesRenderer>();
  machine.hasAppearEffect = true;
  machine.root = world.NewObject("Meshes", &drawing);
  machine.root->SetActive(false);
  const auto& mesh = machine.root->Add<SkinnedMeshRenderer>();
  // Passes its layer and order on to the mesh once the meshes are activated; the last two checks
  // read them from the mesh.
  auto& order = machine.root->Add<SkinnedMeshRendererSortingOrderAndLayerOverrider>();
  order.sortingLayer = "TileFront", order.sortingOrder = 7;
  machine.animator = drawing.Add<Animator>();
  machine.animator->SetEnabled(false);
  drawing.SetActive(true);
  StepSeconds(1.5f);
  // Neither the meshes nor the animator may start early, or the animation would be partly over
  // when the tile becomes visible.
  EXPECT_FALSE(machine.root->IsActive() || machine.animator->IsEnabled());

  board->Builder().SetHasToWaitToDoAppearEffect(false);
  StepSeconds(board->Builder().maxTimeDelayedForTilesToAppear + 0.1f);
  EXPECT_TRUE(machine.root->IsActive() && machine.animator->IsEnabled());
  EXPECT_EQ(mesh.SortingLayerName(), "TileFront");
  EXPECT_EQ(mesh.order, 7);
}

TEST_F(TileGraphicsTest, BounceOnceIfTheyHaveMoved) {
  auto& bounces = world.NewObject("View").Add<TileBounceEffect>();
  Show("1 2");
  AbstractTile& tile = *board->Tile(0, 0);
  const AbstractBoardPiece* elsewhere = board->Tile(0, 1)->BoardPiece();
  int heard = 0;
  TileBounceEffect::OnTileBounced.Subscribe(&bounces, [&](AbstractTile&) { ++heard; });
  bounces.ArmBounce(tile);
  // The tile is still at its own piece, so it does not bounce, and the check uses up the arming.
  // That is why the next check stays silent even with another piece.
  bounces.CheckBounce(tile.BoardPiece(), tile);
  bounces.CheckBounce(elsewhere, tile);
  EXPECT_EQ(heard, 0);

  bounces.ArmBounce(tile);
  bounces.CheckBounce(elsewhere, tile);
  Step(4);
  // A bounce is already running, so this call neither starts nor announces a second one.
  bounces.CallBounceEffect(tile);
  EXPECT_EQ(heard, 1);
  EXPECT_GT(tile.Model()->Place().LocalPosition().y, 0.04f);
  StepSeconds(0.3f);
  EXPECT_FALSE(bounces.IsBouncing(tile));
  // Compared exactly, as any remainder would shift the tile a little further with each bounce.
  EXPECT_EQ(tile.Model()->Place().LocalPosition(), vec3(0));
}

}  // namespace
}  // namespace qv
