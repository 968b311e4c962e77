/*
 * Follows the projectiles that crystals and trail effects send out, from launch to impact. Most
 * tests set off a crystal, step until a named part of the flight appears, change something on the
 * way, such as the target or its position, and then check where the flight ends and what it hit.
 * Others replace the crystal's effect or subscribe to its search for targets to steer it. The last
 * ones move trails without a board and compare positions at set times.
 */
#include "effects/crystal/AbstractActionForCrystalBomb.h"
#include "effects/crystal/CrystalFlights.h"
#include "effects/crystal/TargetLockGraphic.h"
#include "effects/trails/BezierTrails.h"
#include "effects/trails/TrailDestroyEffects.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/counters/FakeTile.h"
#include "platform/draw/Camera.h"
#include "support/HitTest.h"
#include "tiles/CrystalBombTile.h"

namespace qv {

namespace {

class CrystalFlightsTest : public HitTest {
 protected:
  // Triggers the crystal that Aim has placed, with an effect of this class instead of its own.
  template <class Effect>
  void LaunchWith() {
    // Removes the model right after the launch, so the running effect must no longer depend on it.
    SceneObject& model = world.NewObject("Effect");
    model.Add<Effect>();
    Crystal().triggerEffect = model;
    Crystal().Destroy();
    model.DestroyNow();
  }

  // Relies on the crystal being at (6, 0) and throws if another kind of tile is there.
  CrystalBombTile& Crystal() { return dynamic_cast<CrystalBombTile&>(*Board().Tile(6, 0)); }
};

}  // namespace

TEST_F(CrystalFlightsTest, FollowsFallingTargetAndLandsInTime) {
  Play("1 _ _ X2 / 3 # # # / 4 # # #");
  const Ref<AbstractTile> target = Board().Tile(0, 0);
  target->Object().Add<ManualTargetForMagnet>();
  const double start = world.clock.gameTime;
  Board().Tile(0, 3)->Destroy();
  ASSERT_TRUE(StepUntil([&] { return world.FindNamed("Body"); }));
  // The reference empties when the projectile goes, which tells the loops below when to stop
  // recording.
  const Ref<SceneObject> projectile = world.FindNamed("Body")->Parent();
  // Opens the two cells below the target in mid-flight, so it falls from (0, 0) to (2, 0) and the
  // projectile has to land there.
  Board().Tile(1, 0)->Destroy();
  Board().Tile(2, 0)->Destroy();
  vec3 last{0};
  StepUntil([&] {
    if (projectile) last = projectile->Place().Position();
    return !target;
  });
  EXPECT_LT(glm::distance(vec2(last), vec2(Board().Piece(2, 0)->Place().Position())), 0.1f);
  // The fall of the target must not prolong the flight without limit.
  EXPECT_LT(world.clock.gameTime - start, 1.5);
}

TEST_F(CrystalFlightsTest, GrowsInFlightAndLandsAtOriginalSize) {
  Play("1 _ _ X2 / 3 # # # / 4 # # #");
  auto& boardCamera = world.NewObject("Board Camera").Add<Camera>();
  boardCamera.orthographic = true;
  boardCamera.layers = LayerMask({"BoardTile"});
  auto& depthCamera = world.NewObject("World Camera").Add<Camera>();
  for (const Camera* camera : {&boardCamera, &depthCamera}) camera->Place().SetPosition({0, 0, -20});
  // As a child of the camera at z = -20, this point ends up at z = -12, between the camera and the
  // plane z = 0.
  world.NewObject("Summit", &depthCamera.Object()).Place().SetLocalPosition({0, 0, 8});
  Match3Manager::Instance()->gameCamera = boardCamera;

  Board().Tile(0, 0)->Object().Add<ManualTargetForMagnet>();
  Board().Tile(0, 3)->Destroy();
  ASSERT_TRUE(StepUntil([&] { return world.FindNamed("Body"); }));
  const Ref<SceneObject> projectile = world.FindNamed("Body")->Parent();
  float largest = 0, last = 0;
  StepUntil([&] {
    // Keeps the last scale seen before the projectile disappears, along with the largest one.
    if (projectile) largest = std::max(largest, last = projectile->Place().LocalScale().x);
    return !projectile;
  });
  EXPECT_GT(largest, 2);
  EXPECT_NEAR(last, 1, 0.05f);
}

TEST_F(CrystalFlightsTest, CarriedPowerTileExplodesWithoutTarget) {
  Aim(Hit::CRYSTAL_WITH_LINE, nullptr);
  EXPECT_TRUE(Swap(6, 0, TileMoveDirection::Right));
  ASSERT_TRUE(StepUntil([&] { return world.FindNamed("Cargo"); }));
  // Takes the target away while the line tile is being carried. Row 3 must still be cleared, which
  // shows at its far end.
  Board().Tile(3, 0)->Destroy();
  Settle();
  EXPECT_FALSE(Board().Tile(3, 6));
}

TEST_F(CrystalFlightsTest, ClearsTargetedFloorsWithOrWithoutTile) {
  Ref<LayeredBoardPiece> floor;
  Aim(Hit::CRYSTAL, [&](SceneObject& board) {
    floor = PutPiece<LayeredBoardPiece>(board, {1, 1}, "QVLayeredBoardPiece");
  });
  // Leaves the floor without a tile, so only the piece itself can be the target.
  Board().Tile(1, 1)->RemoveAtOnce();
  Owner strategy;
  // A subscriber to this event chooses the targets in place of the crystal's own search.
  CrystalBombTile::OnCrystalBombSeeksManualTargets.Subscribe(&strategy, [&](CrystalBombTile& bomb) {
    AbstractActionForCrystalBomb::OnTargettingPiecesAndNotTiles({floor.Get()}, bomb);
  });
  const int layers = floor->NumLayers;
  Strike();
  EXPECT_EQ(floor->NumLayers, layers - 1);
  // The floor must be free for other flights once it has been hit, and the tile at (3, 3) must not
  // stay reserved.
  EXPECT_FALSE(floor->cantBeTarget);
  EXPECT_TRUE(Board().Tile(3, 3)->CanBeTarget());
}

TEST_F(CrystalFlightsTest, TwoCrystalsTargetThreeFloors) {
  std::vector<AbstractBoardPiece*> floors;
  Aim(Hit::TWO_CRYSTALS, [&](SceneObject& board) {
    for (const BoardCoord place : {BoardCoord{1, 1}, {1, 3}, {1, 5}})
      floors.push_back(&PutPiece(board, place, "QVLayeredBoardPiece"));
  });
  Owner strategy;
  CrystalBombTile::OnCrystalBombSeeksManualTargets.Subscribe(&strategy, [&](CrystalBombTile& bomb) {
    AbstractActionForCrystalBomb::OnTargettingPiecesAndNotTiles(floors, bomb);
  });
  EXPECT_TRUE(Swap(6, 0, TileMoveDirection::Right));
  ASSERT_TRUE(StepUntil([&] { return world.Find<TargetLockGraphic>(); }));
  // The handler offers the same three floors whenever it is asked, and each must get a lock of its
  // own.
  EXPECT_EQ(world.FindAll<TargetLockGraphic>().size(), 3u);
  Settle();
}

TEST_F(CrystalFlightsTest, TwoCrystalsHitThreeTilesDespiteFastCollection) {
  PlayWithoutGravity(With(StablePicture(7, 7), {{{0, 3}, "X6"}, {{0, 4}, "X6"}}), nullptr);
  Owner goal;
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(&goal, [](AbstractTile& tile) {
    // Sends a copy of each destroyed tile off at high speed, so collection is over quickly while
    // the flights may still be under way.
    FakeTile::CreateFakeTileAndMoveTo(tile, tile.Place().Position(),
                                      {.moveSpeed = 50, .moveDelay = 0, .scaleSpeed = 50});
  });
  EXPECT_TRUE(Swap(0, 3, TileMoveDirection::Right));
  Settle();
  // Of 49 tiles, two crystals and three targets are gone. Without gravity nothing refills the
  // gaps, so the count stays exact.
  EXPECT_EQ(root->GetBoardData()->GetAllTilesInBoard().size(), 44u);
}

TEST_F(CrystalFlightsTest, BasicFlightHitsTargetAndAdjacentBlockers) {
  Ref<BlockerTile> crate;
  Aim(Hit::CRYSTAL_BESIDE, [&](SceneObject& board) {
    crate = Put<BlockerTile>(board, TARGET, "QVTile_Metal");
    crate->SetNumLayers(3);
  });
  const Ref<AbstractTile> target = Board().Tile(2, 3);
  LaunchWith<QVDestroyEffect_BasicCrystalBomb>();
  StepUntil([&] { return !target; });
  // The plain reference is empty by now, but the destroyed tile can still be asked what hit it.
  EXPECT_EQ(target.GetEvenIfDestroyed()->destroyedBy, "CrystalBomb");
  // The hit comes before the projectile disappears.
  EXPECT_TRUE(world.FindNamed("Projectile"));
  Settle();
  EXPECT_EQ(crate->NumLayers(), 2);
}

TEST_F(CrystalFlightsTest, TrailEffectsHitOneTileAndFinish) {
  Aim(Hit::CRYSTAL, nullptr);
  LaunchWith<TrailLinearDestroyEffect>();
  Settle();
  EXPECT_FALSE(Board().Tile(3, 3) || Board().Tile(6, 0));

  for (const bool isTargetLost : {false, true}) {
    EffectParameters parameters;
    parameters.targetTile = Board().Tile(0, isTargetLost ? 1 : 2);
    world.NewObject("Curve").Add<TrailBezierDestroyEffect>().InitAndLaunchEffect(Board().Tile(5, 5),
                                                                                 parameters);
    StepSeconds(0.5f);
    // Removes the target in mid-flight. The board can settle afterwards only if the effect ends
    // without it.
    if (isTargetLost) parameters.targetTile->RemoveAtOnce();
    Settle();
    EXPECT_FALSE(parameters.targetTile);
    // The tile that the trail starts from is not part of the hit.
    EXPECT_TRUE(Board().Tile(5, 5));
  }
}

TEST_F(CrystalFlightsTest, BezierTrailEndsAtMovingDestination) {
  SceneObject &trail = world.NewObject("Trail"), &goal = world.NewObject("Goal");
  goal.Place().SetPosition({4, 0, 0});
  auto& mover = trail.Add<BezierTrail>();
  TrailParameters way;
  way.controlPoint = {2, 4, 0};
  mover.Start(mover.MoveTrail(trail, goal, 2, way));
  StepSeconds(0.24f);
  // Halfway along, a curve from y = 0 to y = 0 with its control point at y = 4 is at 0.5 * 4 = 2.
  EXPECT_NEAR(trail.Place().Position().y, 2, 0.1f);
  goal.Place().SetPosition({5, 1, 0});
  StepSeconds(0.3f);
  // The goal moved after the halfway point, and the trail must end exactly on the new place, not
  // just near it.
  EXPECT_EQ(trail.Place().Position(), vec3(5, 1, 0));
}

TEST_F(CrystalFlightsTest, FixedTimeTrailsArriveOnTimeAcrossCameras) {
  Camera &flat = world.NewObject("Flat").Add<Camera>(), &deep = world.NewObject("Deep").Add<Camera>();
  flat.orthographic = true;
  flat.Place().SetPosition({0, 0, -10});
  deep.Place().SetPosition({30, 0, -10});
  SceneObject& goal = world.NewObject("Goal");
  goal.Place().SetPosition({2, 4, 0});
  auto& straight = world.NewObject("Straight").Add<RectLineTrailFixedTime>();
  auto& curved = world.NewObject("Curved").Add<BezierTrailFixedTime>();
  straight.Start(straight.MoveTrail(straight.Object(), goal, 0.5f));
  curved.Start(curved.MoveTrail(curved.Object(), goal, 0.5f, {{30, 9, 0}, flat, deep}));
  StepSeconds(0.25f);
  // After half of the 0.5 s, the straight trail is at half of the goal's height of 4, while the
  // curved one is already above the goal.
  EXPECT_NEAR(straight.Place().Position().y, 2, 0.2f);
  EXPECT_GT(curved.Place().Position().y, 5);
  StepSeconds(0.3f);
  EXPECT_EQ(straight.Place().Position(), goal.Place().Position());
  // The curved trail is seen by one camera and its goal by the other, 30 units apart. They meet on
  // the screen, not in the world, so screen positions are compared.
  EXPECT_LT(glm::distance(deep.WorldToScreen(curved.Place().Position()),
                          flat.WorldToScreen(goal.Place().Position())),
            0.5f);
}

}  // namespace qv
