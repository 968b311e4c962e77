/*
 * Exercises the developers' aids inside a simulated world: the log console, the soak tester that
 * plays a level by itself, the cheat panels and the playtest tracker. The fixture starts real
 * levels and steps frames until the engine reports that the game has begun. Tools can be put on
 * objects that outlive scene changes, so that a tool may exist before the level it has to watch.
 * Panel controls are found by their visible label and pressed with simulated touches.
 */
#include "board/BoardData.h"
#include "board/goals/AbstractLoseCondition.h"
#include "board/goals/AbstractWinCondition.h"
#include "debug/DeveloperTools.h"
#include "debug/automatic/QVAutoMatcherTester.h"
#include "debug/cheats/CheatController.h"
#include "debug/cheats/GameCheatsController.h"
#include "debug/cheats/SceneSwitch.h"
#include "debug/console/DebugScreen.h"
#include "debug/playtest/GameplayTracker.h"
#include "engine/moves/PossibleMatchesController.h"
#include "levelflow/loading/PlayLevel.h"
#include "platform/draw/Camera.h"
#include "platform/interface/Canvas.h"
#include "platform/panels/Panels.h"
#include "platform/services/ServiceSettings.h"
#include "platform/touch/Touch.h"
#include "screens/level/hud/GameUiController.h"
#include "support/LevelTest.h"
#include "support/LoopbackServer.h"

namespace qv {

namespace {

class DeveloperToolsTest : public LevelTest {
 protected:
  Match3Manager& BeginLevel(int number = 3) {
    frameTime = 1 / 30.0f;
    PlayLevel("Drennos", number);
    StepUntil([] {
      // The validity check has to come first, because the manager is dereferenced right after it
      // while the level may still be loading.
      return Match3Manager::IsInstanceValid() &&
             Match3Manager::Instance()->logic->IsMatch3EngineGameStarted();
    });
    return *Match3Manager::Instance();
  }

  template <class Tool>
  Tool& Keep() {
    // The tool gets an object of its own that scene loading leaves alone, so the returned
    // reference stays usable across a later BeginLevel.
    SceneObject& object = world.NewObject("Tool");
    world.KeepAcrossScenes(object);
    return object.Add<Tool>();
  }

  // Taps the control with this label on the developers' panels.
  void Tap(const std::string& label) {
    // The panels need some frames to draw the control before its pixel can be looked up.
    Step(4);
    const std::optional<vec2> pixel = Panels::Current().PixelOf(label);
    ASSERT_TRUE(pixel) << label;
    // Press and release are fed with frames in between, so that the panels see them as two
    // separate states of the finger.
    for (Touch::Action action : {Touch::Action::DOWN, Touch::Action::UP}) {
      world.Get<Touch>().Feed(action, *pixel);
      Step(3);
    }
  }
};

TEST_F(DeveloperToolsTest, PlayersHaveNoConsole) {
  // Held as a Ref, because the console removes itself within the next frame unless the developer
  // tools are on, and the Ref then tests as false.
  const Ref<DebugScreen> console = Keep<DebugScreen>();
  LogNote("Nobody listens");
  EXPECT_TRUE(console->logsList.empty());
  Step();
  EXPECT_FALSE(console);
}

TEST_F(DeveloperToolsTest, ConsoleCountsHiddenLinesAndSeparatesExceptions) {
  DeveloperTools::SwitchOn();
  DebugScreen& console = *DebugScreen::Instance();
  console.showInfoLogs = false;
  ExpectError("Broken");
  LogNote("A note");
  LogError("Broken glass");
  CatchAndLog("a test", [] { throw std::runtime_error("Broken cage"); });

  // The note, the error and the exception each count in a slot of their own. The note is counted
  // although info lines are hidden, which is why it cannot be drawn even with an empty filter.
  EXPECT_THAT(console.logTypesCount, ::testing::ElementsAre(1, 0, 0, 1, 1));
  EXPECT_FALSE(console.logsList[0].CanDrawLogInfo(""));
  // A filter made of blanks hides nothing, and the next line shows that upper and lower case are
  // treated alike.
  EXPECT_TRUE(console.logsList[1].CanDrawLogInfo("  "));
  EXPECT_TRUE(console.logsList[1].CanDrawLogInfo("GLASS"));
  EXPECT_FALSE(console.logsList[2].CanDrawLogInfo("GLASS"));
}

TEST_F(DeveloperToolsTest, SoakTestIgnoresMoveLimitAndRestoresSpeed) {
  auto& tester = Keep<QVAutoMatcherTester>();
  tester.switchesBeforeStoppingForStableBoard = 3;
  tester.switchesBeforeTheGameCanBeEnded = 40;
  tester.maxSwitchesAtTheSameTime = 3;
  tester.chanceToDoFailSwitch = 20;
  tester.forcedTimeScale = 3;
  tester.testCollidersOfAllTilesOnStableBoard = tester.canWinOnTestEnd = true;
  bool hasEnded = false;
  tester.OnTestEnded.Subscribe(&tester, [&] { hasEnded = true; });
  Match3Logic::OnShowBoard(0, 0);  // shows an earlier board, so that the level's board is the second one
  Match3Manager& engine = BeginLevel(1);
  // Two moves would end the level long before the 40 switches set above, so reaching 40 shows that
  // the tester suspends the move limit.
  engine.LoseCondition()->SetRemainingMoves(2);

  ASSERT_TRUE(StepUntil([&] { return hasEnded; }));
  EXPECT_GE(tester.TotalSwitches(), 40);
  EXPECT_FALSE(engine.logic->IsPlaying()) << "the level must be won when the soak test ends";
  EXPECT_TRUE(engine.LoseCondition()->testBlock.IsHeld());
  // Destroying the tester has to undo its forced time scale of 3.
  tester.DestroyNow();
  EXPECT_EQ(world.clock.timeScale, 1);
}

TEST_F(DeveloperToolsTest, SkipsMovesWhoseTilesAreDestroyed) {
  const std::vector<PossibleMatch> moves = BeginLevel().matchesController->FindPossibleMatches();
  auto& tester = Keep<QVAutoMatcherTester>();
  const auto first = tester.PossibleMatchChooser(moves);
  ASSERT_TRUE(first);
  EXPECT_FALSE(tester.PossibleMatchChooser({*first})) << "a move must not be chosen twice in one group";

  // Several moves can share a tile, which is already gone when the later move comes up.
  for (const PossibleMatch& move : moves)
    if (move.toMoveTile) move.toMoveTile->Object().DestroyNow();
  // Takes a fresh tester, since the first one also refuses a move that it has chosen before. Here
  // the refusal can then come just from the destroyed tiles.
  EXPECT_FALSE(Keep<QVAutoMatcherTester>().PossibleMatchChooser(moves));
}

TEST_F(DeveloperToolsTest, ReportsTilesHiddenBehindOthers) {
  const std::vector<AbstractTile*> tiles = BeginLevel().GetBoardData()->GetAllTilesInBoard();
  // Puts both tiles on the same spot but at different depths, so that one collider covers the
  // other.
  tiles[0]->Place().SetPosition(tiles[1]->Place().Position() + vec3(0, 0, 3));
  ExpectError("El collider del tile es inaccesible");
  Keep<QVAutoMatcherTester>().TestAllTileColliders();
}

TEST_F(DeveloperToolsTest, SceneSwitchSkipsNamesakesWithoutGraphics) {
  // This namesake is created first and has nothing to draw, so a lookup that stopped at the first
  // match would hide nothing.
  world.NewObject("Picture");
  Camera& eye = world.NewObject("Picture").Add<Camera>();
  // Hiding sets the camera's layers to zero, so showing must bring back this exact mask.
  const unsigned seen = eye.layers;
  SceneSwitch part;
  part.name = "Picture";
  ASSERT_TRUE(part.FindPart());
  part.Hide();
  EXPECT_EQ(eye.layers, 0u);
  part.Show();
  EXPECT_EQ(eye.layers, seen);
}

TEST_F(DeveloperToolsTest, PerformancePanelTogglesPartsOfLevel) {
  DeveloperTools::SwitchOn();
  BeginLevel();
  auto& cheats = *world.Find<CheatController>();
  // Subscribed before the first tap, because Tap can find a control just when something draws it.
  Panels::Current().onDraw.Subscribe(
      &cheats, [&] { Panels::Current().Window("Parts", {}, [&] { cheats.Performance(); }); });
  const Canvas& interface = *world.Find<GameUiController>()->Object().FindInParents<Canvas>();
  // The same control is tapped twice: the first tap hides the canvas, the second shows it again.
  for (const bool isShown : {false, true}) {
    Tap("MainCanvas");
    EXPECT_EQ(interface.visible, isShown);
  }
}

TEST_F(DeveloperToolsTest, DirectionPopupSetsDirection) {
  auto& cheats = BeginLevel().Object().Add<GameCheatsController>();
  Panels::Current().onDraw.Subscribe(&cheats, [&] { cheats.CreateDirectionPopUp(100, 300); });
  Tap("HOR →");
  EXPECT_EQ(cheats.directionType, 2);
}

TEST_F(DeveloperToolsTest, TrackerWithoutAddressDoesNotChangeLevel) {
  Keep<GameplayTracker>();
  // With no server set, the level keeps its own move limit instead of the 999 moves that the next
  // test expects.
  EXPECT_LT(BeginLevel().LoseCondition()->RemainingMoves(), 100);
}

TEST_F(DeveloperToolsTest, TrackerReportsWonLevel) {
  LoopbackServer server([](const std::string& path, const std::string&) {
    return LoopbackServer::Reply{200, "Got " + path};
  });
  world.Get<Network>().SimulateReach(std::nullopt);
  // Both settings are in place before the tracker is created and the level begins.
  world.Get<ServiceSettings>().Set("trackerServer", server.At(""));
  world.Get<ServiceSettings>().Set("trackerDeployment", "a-1");
  Keep<GameplayTracker>().player = "Ann & Bo";
  Match3Manager& engine = BeginLevel();
  EXPECT_EQ(engine.LoseCondition()->RemainingMoves(), 999);
  // The reported turns are the moves used up from 999, so 987 left must appear as turns=12.
  engine.LoseCondition()->SetRemainingMoves(987);
  engine.WinConditions()->RaiseOnWinChecked();

  const auto isAnswer = [](const std::string& line) { return line.starts_with("Got "); };
  StepUntil([&] { return std::ranges::any_of(log, isAnswer); }, 600);
  // The server echoes the path into the log. The space and the ampersand in the player's name must
  // arrive as %20 and %26, because a bare ampersand would start a new query parameter.
  EXPECT_THAT(log, ::testing::Contains(::testing::StartsWith(
                       "Got /macros/s/a-1/exec?player=Ann%20%26%20Bo&version=&level=3&turns=12&time=")));
  EXPECT_LE(engine.LoseCondition()->RemainingMoves(), 1);
}

}  // namespace

}  // namespace qv
