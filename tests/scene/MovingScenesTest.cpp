/*
 * Plays scenes in a simulated world and checks what a player would notice: positions, animation
 * states and counted sounds. Tests built on the fixture open a level or scene, drive it by raising
 * game events by hand or by making moves, then step time forward and compare. Waiting comes in two
 * kinds: a fixed number of seconds before a measurement, or polling until an animator reaches a
 * state. Sound counts add up over a whole test and are not reset between steps. The camera range
 * test at the end works on a plain value and needs no world.
 */
#include "board/goals/AbstractLoseCondition.h"
#include "core/AudioEventsBroadcaster.h"
#include "engine/blockers/BlockerTile.h"
#include "levelflow/BattleTurns.h"
#include "levelflow/WallPressSteps.h"
#include "levelflow/versus/BattleController.h"
#include "platform/content/Template.h"
#include "platform/interface/CanvasGroup.h"
#include "scene/corridor/ModuleGenerator.h"
#include "scene/corridor/MoveCameraBehaviour.h"
#include "scene/runner/ActorRunnerController.h"
#include "scene/runner/Obstacles.h"
#include "scene/scripts/DrennosCrossingDesertController.h"
#include "scene/scripts/NightWorms.h"
#include "scene/scripts/TurnOnQuintelarCorvathController.h"
#include "support/SceneTest.h"

namespace qv {

namespace {

using Turn = BattleTurns::TurnStates;

class MovingScenesTest : public SceneTest {
 protected:
  MovingScenesTest() {
    AudioEventsBroadcaster::OnAudioEvent.Subscribe(
        &listener, [this](const std::string& name, EventOption) { ++sounds[name]; });
  }

  // Swaps the layout through the callback that Open receives, then lets the scene run for a
  // second, so callers start with a scene already in motion.
  void OpenWith(const std::string& chapter, int number, const std::string& layout) {
    Open(chapter, number, [&](Level& level) { level.layoutPrefab = layout; });
    StepSeconds(1);
  }
  // Throws instead of returning null, so a wrong name ends the test with that name in the message.
  SceneObject& FindObject(const std::string& name) {
    SceneObject* found = world.FindNamed(name);
    if (!found) throw std::runtime_error("there is no " + name);
    return *found;
  }
  float XOf(const std::string& name) { return FindObject(name).Place().Position().x; }
  // Local position, so tests compare it with an earlier reading rather than with a fixed
  // coordinate.
  float WallOfPress() { return FindObject("Left Wall").Place().LocalPosition().x; }
  // Polls, so a state that shows up briefly still counts; it need not last. The object is looked
  // up again on every poll, and seconds is the upper limit. A timeout is recorded as a failure,
  // but the test goes on.
  void Await(const std::string& name, const std::string& state, int layer = 0, float seconds = 3) {
    SCOPED_TRACE(name + " " + state);
    EXPECT_TRUE(
        StepUntil([&] { return FindObject(name).FindInTree<Animator>()->IsIn(state, layer); }, seconds));
  }
  // Serves as the tile argument for handlers and events. The open level must contain a metal
  // blocker, because the result of the search is dereferenced unchecked.
  BlockerTile& AnyBlocker() { return *world.Find<MetalBlockerTile>(); }

  Owner listener;
  // Reading a missing name through operator[] yields 0, which is how a test can expect that a
  // sound has not been played yet.
  std::map<std::string, int> sounds;
};

TEST_F(MovingScenesTest, RunnerPositionReflectsRemainingMovesAndWin) {
  Open("Drennos", 15);
  ActorRunnerController& runner = *world.Find<ActorRunnerController>();
  // Gives the runner five seconds to arrive, then expresses its x as a share of the way between
  // the corners. With corners at -4 and 4, a runner at 0 gives 4 / 8 = 0.5.
  const auto place = [&] {
    StepSeconds(5);
    const float left = runner.leftCorner->Place().Position().x;
    return (runner.myTransform->Place().Position().x - left) /
           (runner.rightCorner->Place().Position().x - left);
  };
  // Each pair holds the remaining moves and how far the runner should be from the idle towards the
  // hard-time position. If these were 0.2 and 0.6, 7 moves would expect 0.2 + 0.4 * 0.7 = 0.48.
  // The final 15 checks that the runner also falls back when moves are gained.
  for (const auto& [moves, part] : {std::pair(11, 0.0f), {10, 0.5f}, {7, 0.7f}, {5, 1.0f}, {15, 0.0f}}) {
    Match3Manager::Instance()->LoseCondition()->SetRemainingMoves(moves);
    // No move is played here, so the event for a settled board has to be raised by hand after the
    // count changes.
    Match3Logic::OnStableBoard();
    EXPECT_NEAR(place(), glm::mix(runner.animIdleState.position, runner.animHardTimeState.position, part),
                0.015)
        << moves;
  }
  Engine().ChangeStateToWinGame();
  EXPECT_NEAR(place(), runner.animWinState.position, 0.015);
  // The finish must lie behind the runner, yet still right of x = 0.
  EXPECT_LT(XOf("Finish"), runner.myTransform->Place().Position().x);
  EXPECT_GT(XOf("Finish"), 0);
}

TEST_F(MovingScenesTest, DestroyedBlockersRemoveRocksAndLeavePothole) {
  Open("Drennos", 15);
  const auto rocks = [&] { return world.FindAll<RockGroup>().size(); };
  EXPECT_EQ(rocks(), 7u);
  // Four reports go to one handler and three to the other. The 3 rocks expected at the end equal 7
  // - 4, which matches the calls to the first handler alone.
  for (int i = 0; i < 4; ++i) Layout().Object().Call("HandleOnTileDestroyed", {0, "", AnyBlocker().Object()});
  for (int i = 0; i < 3; ++i)
    Layout().Object().Call("HandleOnAnyTileDestroyed", {0, "", AnyBlocker().Object()});
  EXPECT_EQ(rocks(), 7u) << "rocks must not disappear while they are visible";
  StepSeconds(1);
  EXPECT_NEAR(XOf("Pothole"), 0.8f, 0.3f);
  StepSeconds(14);
  EXPECT_EQ(rocks(), 3u);
}

TEST_F(MovingScenesTest, SleeperWakesWhenTileIsDestroyed) {
  OpenWith("Drennos", 15, "DrennosNap");
  Await("KR6Sleepy", "Sleep", 0, 6);
  // The sleep state can begin before the ground has come to rest, and the speed is compared with
  // exactly 0.
  StepSeconds(1.2f);
  EXPECT_EQ(world.Find<TerrainMoverController>()->environmentSpeed, 0);
  ASSERT_TRUE(player->MakeMove());
  Await("KR6Sleepy", "Run");
}

TEST_F(MovingScenesTest, EachCrateMovesYsmeraiUpToTheEnd) {
  OpenWith("Drennos", 15, "DrennosCrossing");
  // Returns the distance walked for a number of reported crates. The waiting time grows with the
  // crates but stops growing at 14: 3 crates get 1.5 + 1.8 = 3.3 seconds, 40 get 1.5 + 8.4 = 9.9.
  const auto walk = [&](int crates) {
    const float before = XOf("YsmeraiCrossing");
    for (int i = 0; i < crates; ++i) Match3TurnDirector::OnAnyTileDestroyed(AnyBlocker());
    // Ysmerai only starts to walk when tiles are really destroyed, so make a move.
    player->MakeMove();
    StepSeconds(1.5f + 0.6f * static_cast<float>(std::min(crates, 14)));
    return XOf("YsmeraiCrossing") - before;
  };
  // Read before the first walk, since it is the reference that shows the follower moving along.
  const float follower = FindObject("SkivrelFollowing").Child("Skivrel")->Place().Position().x;
  EXPECT_GT(walk(3), 0.4f);
  EXPECT_GT(FindObject("SkivrelFollowing").Child("Skivrel")->Place().Position().x, follower);
  // The move inside walk needs the player's turn, so the previous one has to be over first.
  player->WaitForTurn();
  // Far more crates than the way needs; the walk must stop half a unit short of the end marker
  // instead of running past it.
  walk(40);
  const float end = world.Find<DrennosCrossingDesertController>()->displacementEnd->Place().Position().x;
  EXPECT_NEAR(XOf("YsmeraiCrossing"), end - 0.5f, 0.1f);
  EXPECT_EQ(StateOf("YsmeraiCrossing"), "Idle");

  // Two regenerations in direct succession must give a single gust.
  for (int i = 0; i < 2; ++i) BlockerTile::OnHasBlockerRegenerated(AnyBlocker());
  EXPECT_EQ(sounds["Layout_Gust"], 1);
}

TEST_F(MovingScenesTest, BattleScenesReactToEachTurn) {
  for (const char* layout : {"DrennosAmbush", "DrennosDuel"}) {
    SCOPED_TRACE(layout);
    OpenWith("Drennos", 1, layout);
    // The two layouts name their opponent differently, so the name is taken from whichever object
    // exists.
    const char* foe = world.FindNamed("Foe") ? "Foe" : "Foe 1";
    BattleTurns::OnTurnChanged(Turn::playerTurn);
    Await("Heroine", "Attack");
    Await(foe, "Flinch");
    StepSeconds(1);
    BattleTurns::OnTurnChanged(Turn::enemyTurn);
    Await("Heroine", "Hit");
    Engine().ChangeStateToWinGame();
    Await("Heroine", "Win");
    Await(foe, "Faint");
  }
}

TEST_F(MovingScenesTest, LayoutCallsControlHeroesAndFoes) {
  OpenWith("Drennos", 1, "DrennosAmbush");
  // Columns are the method called, the actor watched and its expected state. The last two rows
  // watch the foe, because there the point is that the attacked side faints.
  const std::array<const char*, 3> cases[] = {
      {"Player1Attacks", "Heroine", "Attack"},    {"Player2Attacks", "KR6", "Attack"},
      {"Foe1Attacks", "Foe 1", "Attack"},         {"Foe2Attacks", "Foe 2", "Attack"},
      {"Player1Win", "Heroine", "Win"},           {"Player2Win", "KR6", "Win"},
      {"Player1AttacksAndWin", "Foe 1", "Faint"}, {"Player2AttacksAndWin", "Foe 2", "Faint"}};
  for (const auto& [call, actor, state] : cases) {
    SCOPED_TRACE(call);
    // Methods are reached by their name as text, so renaming one is noticed here and not by the
    // compiler.
    FindObject("Battle").Call(call);
    Await(actor, state);
    StepSeconds(1);
  }
}

TEST_F(MovingScenesTest, RivalLevelsAnimateAttacks) {
  for (const int number : {20, 24}) {
    SCOPED_TRACE(number);
    Open("Drennos", number);
    world.Find<BattleController>()->initialTurnsDelay = 0;
    // Plays until the rival's turn comes. Checking the ending as well keeps the loop from running
    // forever if the level is decided first.
    while (!world.Find<BattleController>()->IsEnemyTurn() && player->ending == LevelPlayer::PLAYING) {
      if (player->IsMyTurn()) player->MakeMove();
      Step();
    }
    Await("Heroine", "Hit");
    Await("Heroine", "Attack", 0, 30);
    Await(number == 20 ? "Foe" : "Foe 1", "Flinch");
  }
}

TEST_F(MovingScenesTest, AirBattleEndsWithDoubleShot) {
  OpenWith("Vellumor", 3, "VellumorAirBattle");
  BattleTurns::OnTurnChanged(Turn::playerTurn);
  // Either target may be the one that reacts, so the wait ends with the first of them or after two
  // seconds.
  StepUntil([&] { return StateOf("Zask 1") == "Hit" || StateOf("Zask 2") == "Electrocuted"; }, 2);
  BattleTurns::OnTurnChanged(Turn::enemyTurn);
  Await("Skerrow", "Flinch");
  Engine().ChangeStateToWinGame();
  StepSeconds(5.5f);
  // Brackets the moment of the explosions: none after 5.5 seconds, both by 8.5. The fighters must
  // then be on opposite sides, beyond -4 and 4.
  EXPECT_EQ(sounds["ZaskFighterExplosionLayout"], 0);
  StepSeconds(3);
  EXPECT_EQ(sounds["ZaskFighterExplosionLayout"], 2);
  EXPECT_LT(FindObject("Zask 1").FindInTree<Animator>()->Place().Position().x, -4);
  EXPECT_GT(FindObject("Zask 2").FindInTree<Animator>()->Place().Position().x, 4);
}

TEST_F(MovingScenesTest, WallsCloseStepwiseUpToLimit) {
  // The level only starts once the robot has reported the end of its entrance, so opening the level tests
  // this report as well.
  OpenWith("Vellumor", 3, "VellumorPress");
  const float start = WallOfPress();
  WallPressSteps::OnWallShouldMove(20);
  // Waiting for the shaking and then for the rest state makes sure that the wall has stopped
  // before it is measured.
  Await("Heap", "Shaking");
  Await("Heap", "Whole");
  EXPECT_NEAR(WallOfPress() - start, 0.04f, 0.001f);
  // Sends 14 more steps, 19 down to 6. If all 15 moved the wall as far as the first, it would
  // travel 0.60, so a total of 0.28 shows the limit at work.
  for (int moves = 19; moves > 5; --moves) WallPressSteps::OnWallShouldMove(moves);
  StepSeconds(4);
  EXPECT_NEAR(WallOfPress() - start, 0.28f, 0.001f);
}

TEST_F(MovingScenesTest, EachMoveClosesTheWalls) {
  OpenWith("Vellumor", 25, "VellumorPress");
  StepSeconds(1);
  const float start = WallOfPress();
  ASSERT_TRUE(player->MakeMove());
  ASSERT_TRUE(player->WaitForTurn());
  StepSeconds(1);
  EXPECT_NEAR(WallOfPress() - start, 0.02f, 0.001f);
}

TEST_F(MovingScenesTest, WormAttacksHaveACooldown) {
  OpenWith("Drennos", 1, "DrennosWormNight");
  auto& night = *world.Find<KR6AndWormAtNightController>();
  SceneObject& bomb = *FindTemplate("templates/board/QVTile_Bomb");
  StepSeconds(10);
  // Events fall at 0, 5 and 11 seconds after the initial wait. The one at 5 adds no attack and the
  // one at 11 does, so the cooldown must end between them. Both handlers run each time, yet a
  // round adds at most one attack.
  for (const auto& [pause, attacks] : {std::pair(5.0f, 1), {6.0f, 1}, {1.0f, 2}}) {
    night.HandleOnDirectionalDestroyed(&bomb);
    night.HandleOnBombDestroyed(&bomb);
    StepSeconds(pause);
    EXPECT_EQ(sounds["DrennosLayout_Worm_out"], attacks);
  }
}

TEST_F(MovingScenesTest, ActorsTriggerEachOthersAnimations) {
  OpenWith("Vellumor", 3, "VellumorTaproom");
  // The list ends with its first name, which shows that the chain comes round again. Awaiting the
  // names one after another also checks their order.
  for (const char* regular : {"Hennorak", "Pellisk", "Castervin", "Hennorak"}) Await(regular, "Walk", 1, 18);
  OpenWith("Drennos", 1, "DrennosScrapyard");
  for (const char* chick : {"PeckerUp", "PeckerDown", "PeckerUp"}) Await(chick, "Enter", 1, 11);
}

TEST_F(MovingScenesTest, CorridorFollowsCameraInBothDirections) {
  world.LoadScene("workshop");
  Step(3);
  Transform& camera = FindObject("Camera").Place();
  // Moves 40 * 4 = 160 units forward and the same way back, so modules must also reappear where
  // the camera has been before.
  for (const float step : {4.0f, -4.0f})
    for (int i = 0; i < 40; ++i) {
      camera.SetPosition(camera.Position() + vec3(0, 0, step));
      Step(2);
      const auto isBelow = [&](const Module* module) {
        return std::abs(module->Place().Position().z - camera.Position().z) < 25;
      };
      ASSERT_TRUE(std::ranges::any_of(world.FindAll<Module>(), isBelow)) << camera.Position().z;
    }
}

TEST_F(MovingScenesTest, ShipButtonsWorkAfterAppearing) {
  Open("Drennos", 18);
  // Calls the behaviour directly, so a click reaches it even while the button is dark.
  const auto click = [&](const char* button) {
    FindObject(button).Find<ButtonQuintelarCorvathBehaviour>()->WhenClicked({});
  };
  click("First Button");
  EXPECT_EQ(sounds["DrennosLayout_QC_Button_Cancel"], 1);
  EXPECT_EQ(StateOf("Parked Ship"), "Asleep");

  // Enough moves that playing on until the button lights up does not use up the level.
  Match3Manager::Instance()->LoseCondition()->SetRemainingMoves(99);
  while (StateOf("First Button") == "Dark") {
    ASSERT_TRUE(player->MakeMove());
    ASSERT_TRUE(player->WaitForTurn());
  }
  Await("First Button", "Ready");
  click("First Button");
  Await("Parked Ship", "Awake");
  EXPECT_EQ(StateOf("First Button"), "Done");

  FindObject("Second Button").Find<Animator>()->Trigger("Appear");
  Await("Second Button", "Ready");
  click("Second Button");
  Await("Parked Ship", "Hover", 1);
  // A repeated click on the used button must stay silent: the cancel count is still the 1 from the
  // start of the test.
  click("Second Button");
  EXPECT_EQ(sounds["DrennosLayout_QC_Button_Cancel"], 1);
}

TEST_F(MovingScenesTest, ShipButtonsAreDisabledAfterWin) {
  Open("Drennos", 18);
  FindObject("First Button").Find<Animator>()->Trigger("Appear");
  Await("First Button", "Ready");
  Engine().ChangeStateToWinGame();
  Await("First Button", "Done");
  // The same trigger made the first button ready before the win; afterwards it must have no
  // effect.
  FindObject("Second Button").Find<Animator>()->Trigger("Appear");
  StepSeconds(1);
  EXPECT_EQ(StateOf("Second Button"), "Dark");
  EXPECT_FALSE(FindObject("First Button").Find<CanvasGroup>()->blocksTouch);
}

TEST(CameraFreedomTest, ResistsAtRangeLimitAndSpringsBack) {
  MoveCameraBehaviour::Freedom freedom{.active = true, .maxDistance = 10};
  EXPECT_FLOAT_EQ(freedom.StartTouching(0.36f), 9);
  // At the ratio of the first call, 9 / 0.36 = 25, this input would give 10, the full range.
  // Getting 0.5 shows the resistance at the limit.
  EXPECT_FLOAT_EQ(freedom.StartTouching(0.4f), 0.5f);
  freedom.currentDistance = 15;
  // At 15 the camera is 5 beyond its range, so the result is negative, pointing back, and no
  // inertia may carry it further out.
  EXPECT_NEAR(freedom.EndTouching(0.1f), -2.4f, 0.05f);
  EXPECT_EQ(freedom.inertia, 0);
}

}  // namespace

}  // namespace qv
