/*
 * Tests how scripts and effects in a scene react to animator states, game events, speed and time.
 * Most tests build their objects from JSON with Put, let frames pass, and then look at the public
 * state of the components. Where calls matter, a CallRecorder stands in as the receiver: it is
 * registered as a component, so the JSON can name it and bind events to its Cue method. Time
 * passes only in steps the test asks for, so the order of steps and checks is part of each test.
 */
#include "board/goals/AbstractWinCondition.h"
#include "effects/accessories/BoardEffect.h"
#include "levelflow/BattleTurns.h"
#include "levelflow/ILevelInterface.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Texture.h"
#include "platform/particles/ParticleSystem.h"
#include "scene/actors/DirectorAction.h"
#include "scene/backdrops/Backgrounds.h"
#include "scene/celebrations/WinPercentageReactor.h"
#include "scene/runner/SpeedChangerRunnerLevelsController.h"
#include "scene/runner/TerrainMoverController.h"
#include "support/SceneTest.h"
#include "ui/widgets/ScreenShotForBlur.h"

namespace qv {

namespace {

using ::testing::ElementsAre;
using ::testing::FloatNear;
using ::testing::Pointwise;

// Records the time and the argument of each call.
struct CallRecorder : Component {
  static void Describe(ClassDescription& is) {
    is.Named("CallRecorder");
    // Messages and event bindings find the method by this name, so it must match the "Cue" in the
    // JSON and in the sends below.
    is.Method("Cue", &CallRecorder::Cue);
  }
  void Cue(CallArgument argument) {
    times.push_back(static_cast<float>(GetWorld().clock.gameTime));
    // Text and number are joined without a space and the number is always written, so a binding
    // with the text "goal" and an object named Counter gives "goal0 Counter".
    arguments.push_back(Format("{}{}", argument.text, argument.number) +
                        (argument.object ? " " + argument.object->name : ""));
  }
  std::vector<float> times;
  std::vector<std::string> arguments;
};

class CuesTest : public SceneTest {
 protected:
  CuesTest() {
    // The constructor runs for every test, but the static makes the registration happen once per
    // process.
    static const auto& once = ClassRegistry<Component>::All().Add<CallRecorder>();
    (void)once;
  }

  // Adds a DirectorAction with these settings to an animator state with a loop of one second. Leaves the
  // state after three seconds and waits for two more. Returns the times at which the action was performed.
  std::vector<float> TimesOf(const std::string& settings) {
    Json cue = Json::parse(settings);
    // Written over the given settings, so a case need only name what decides the timing.
    cue.update({{"is", "DirectorAction"}, {"action", "SendMessageToParent"}, {"actionName", "Cue"}});
    Json states = Json::parse(
        R"({"states": {"Play": {"loop": true, "moves": {".": {"at.x": [[0, 0], [1, 1]]}}}, "Rest": {}}})");
    states["states"]["Play"]["scripts"] = Json::array({cue});
    AnimatorGraph graph;
    Reading reading("the test");
    EXPECT_TRUE(ReadValue(states, graph, reading));
    graph.Finish(reading);
    // The recorder sits on the parent of the animator's object because the cue is sent to the
    // parent.
    SceneObject& stage = world.NewObject("Stage");
    const CallRecorder& recorder = stage.Add<CallRecorder>();
    const auto begin = static_cast<float>(world.clock.gameTime);
    Animator& animator = world.NewObject("Actor", &stage).Add<Animator>();
    // The animator keeps a pointer to this local graph, so the stage has to be destroyed before
    // the function returns.
    animator.graph = &graph;
    StepSeconds(3);
    animator.Play("Rest");
    StepSeconds(2);
    // Copied before the stage is destroyed, as the recorder goes with it. A cue sent during that
    // destruction is therefore not in the result.
    std::vector<float> times = recorder.times;
    for (float& time : times) time -= begin;
    stage.DestroyNow();
    return times;
  }
};

TEST_F(CuesTest, StatesSendCuesOnTime) {
  frameTime = 0.01f;
  // The loop lasts one second, so normalised times equal seconds. With a delay of 1.2 and -1
  // loops, cues come at 1.2 and 2.4; the one pending when the state is left at 3 still comes at
  // 3.6, but none follows at 4.8, inside the five seconds watched. A normalised delay of 2.5
  // counts by its fraction and gives 0.5.
  const std::pair<const char*, std::vector<float>> cases[] = {
      {R"({"delayOnEnter": 0.5, "loopsOnEnter": 3})", {0.5f, 1, 1.5f}},
      {R"({"delayOnEnter": 0.5, "loopsOnEnter": 0})", {0.5f}},
      {R"({"delayOnEnter": 1.2, "loopsOnEnter": -1})", {1.2f, 2.4f, 3.6f}},
      {R"({"onEvent": "OnNormalizedTime", "delay": 2.5})", {0.5f}},
      {R"({"onEvent": "OnNormalizedTime", "delay": 0.5, "loopable": true})", {0.5f, 1.5f, 2.5f}},
      {R"({"onEvent": "OnExitState"})", {3}},
      {R"({"onEvent": "OnDestroy"})", {}},
  };
  // Pointwise also compares the lengths, so a cue too many or too few fails as well as a late one.
  for (const auto& [settings, times] : cases)
    EXPECT_THAT(TimesOf(settings), Pointwise(FloatNear(0.06f), times)) << settings;
}

TEST_F(CuesTest, CuesFindTheirReceiversByName) {
  SceneObject& other = Put(R"({"components": ["CallRecorder"], "children": [
    {"name": "Walls", "components": [{"is": "Animator", "graph": "animators/plays/walls"}]}]})");
  other.name = "Other";
  DirectorAction::SendFloat("Move", "Other", 0.5f);
  // No object has this name; the send must simply have no effect.
  DirectorAction::SendFloat("Move", "Nobody", 1);
  EXPECT_EQ(other.FindInTree<Animator>()->Get("Move"), 0.5f);
  DirectorAction::SendMessageTo("Cue", "Other");
  DirectorAction::SendMessageTo("", "Other");
  DirectorAction::SendMessageToParent("Cue", *other.FindInTree<Animator>());
  // The three sends above leave two records: the one to Other by name and the one from Walls to
  // its parent.
  EXPECT_EQ(other.Find<CallRecorder>()->arguments.size(), 2u);

  DirectorAction cue;
  cue.action = DirectorAction::DirectorActionType::AutoMessage;
  cue.actionName = "Cue";
  // Has to be announced before the call that logs it.
  ExpectError("No action defined");
  cue.DoAction(nullptr);
}

TEST_F(CuesTest, RenderersWaitForClipOrBlur) {
  // Held by a Ref because the herald removes itself during the test; the Ref then turns false,
  // where a plain reference would dangle.
  const Ref<SceneObject> herald = Put(R"({"components": [{"is": "SpriteRenderer", "enabled": false},
    {"is": "ObjectivePanelAnimController", "kr6Renderer": "."}, {"is": "Animator", "graph": "animators/actors/herald"}]})");
  const Renderer& shy = *Put(R"({"components": ["SpriteRenderer", "WaitForBlurToRender"]})").Find<Renderer>();
  StepSeconds(9);
  EXPECT_TRUE(herald->Find<Renderer>()->IsEnabled());
  // Nine seconds have not switched this renderer on; it waits for the screenshot event, which then
  // acts at once, without a step.
  EXPECT_FALSE(shy.IsEnabled());
  ScreenShotForBlur::OnBlurScreenshotTaken();
  EXPECT_TRUE(shy.IsEnabled());
  StepSeconds(1.5f);
  EXPECT_FALSE(herald);
}

TEST_F(CuesTest, ListenerForwardsBoundEventsUntilWin) {
  Open("Drennos", 1, [](Level& level) { level.layoutPrefab = "EmptyWorld"; });
  // Taken before the listener exists. The listener binds nothing to OnTurnChanged, so the count
  // must be unchanged once it has started.
  const int others = BattleTurns::OnTurnChanged.ListenerCount();
  const CallRecorder& recorder = *Put(R"({"components": ["CallRecorder", {
    "is": "EventBoardListener", "desubscribeAllOnWin": true,
    "OnLevelLoaded": [{"method": "Cue", "text": "loaded", "number": 5}],
    "OnGotExtraMove": [{"method": "Cue", "text": "extra", "number": 9}],
    "OnGoalCompleted": [{"method": "Cue", "text": "goal"}],
    "OnWinGame": [{"method": "Cue", "text": "won"}]}]})")
                                      .Find<CallRecorder>();
  Step(2);
  EXPECT_EQ(BattleTurns::OnTurnChanged.ListenerCount(), others);
  // The number 9 bound in the JSON is replaced by the event's own argument: 0 for the player's
  // extra move and 1 for the enemy's. The level-loaded event leaves the bound 5 in place.
  BattleTurns::OnPlayerGotExtraMove();
  BattleTurns::OnEnemyGotExtraMove();
  ILevelInterface::OnGoalCompleted(world.NewObject("Counter"));
  Engine().ChangeStateToWinGame();
  StepSeconds(1);
  // Comes after the win, when the listener has dropped its subscriptions, so no second "extra1" is
  // expected.
  BattleTurns::OnEnemyGotExtraMove();
  EXPECT_THAT(recorder.arguments, ElementsAre("loaded5", "extra0", "extra1", "goal0 Counter", "won0"));
}

TEST_F(CuesTest, SceneryReactsOncePerGoalPercentage) {
  Open("Drennos", 1);
  // Two reactions share the threshold 0. The first sets WinType to 1; the second has the value
  // "two", which is reported as an error and must leave the 1 alone.
  SceneObject& fortress =
      Put(R"({"components": [{"is": "Animator", "graph": "animators/actors/celebration"}, {
    "is": "VaskoriumArrivingWinPercentageReactor", "reactions": [
      {"normalizedPercentage": 0, "parameterKey": "WinType", "parameterValue": "1"},
      {"normalizedPercentage": 0, "parameterKey": "WinType", "parameterValue": "two"},
      {"normalizedPercentage": 0.01, "parameterKey": "WinType", "parameterValue": "3"},
      {"normalizedPercentage": 0.02, "parameterKey": "WinType", "parameterValue": "4"},
      {"normalizedPercentage": 1, "parameterKey": "WinType", "parameterValue": "5"}]}]})");
  Animator& animator = *fortress.Find<Animator>();
  animator.SetEnabled(false);
  ExpectError("not an integer");
  // Called directly, so the reactions at 0 have already happened when the next line looks.
  fortress.Find<WinPercentageReactor>()->InitComponent();
  EXPECT_EQ(animator.Get("WinType"), 1);
  // Plays real moves until at least two percent of the goal is reached, which passes the
  // thresholds 0.01 and 0.02. The later one wins, hence 4.
  while (Match3Manager::Instance()->WinConditions()->CalculateObjectiveProgress() < 0.02f) {
    player->MakeMove();
    ASSERT_TRUE(player->WaitForTurn());
  }
  StepSeconds(0.6f);
  EXPECT_EQ(animator.Get("WinType"), 4);
  // Clears the value to show that reactions already used don't come again; a repeat would set a
  // number other than 0 within the second.
  animator.Set("WinType", 0);
  StepSeconds(1);
  EXPECT_EQ(animator.Get("WinType"), 0);
}

TEST_F(CuesTest, WinCelebrationPlaysWhileGameIsPaused) {
  BlackBoard::Instance()->difficulty = BlackBoard::Expert;
  // Game time stands still from here on, so the celebration has to animate, emit particles and
  // remove itself after about ten seconds without it.
  world.clock.timeScale = 0;
  const Ref<SceneObject> robot =
      world.Instantiate(*FindTemplate("templates/WinCelebration/J6W3 - Win Celebration"));
  StepSeconds(1);
  EXPECT_EQ(robot->Find<Animator>()->State(), "Loop");
  EXPECT_FALSE(robot->FindInTree<ParticleSystem>()->particles.empty());
  StepSeconds(9.2f);
  EXPECT_FALSE(robot);
}

TEST_F(CuesTest, RobotIsHiddenInSceneryDuringCelebration) {
  // The negative x mirrors the robot. The scale must come back with its sign, not just its size.
  const SceneObject& onlooker = Put(R"({"template": "templates/puppets/KR6", "scale": [-0.5, 0.5, 0.5]})");
  // A different character, which the robot's celebration must leave visible.
  const SceneObject& friendOfIts = Put(R"({"template": "templates/puppets/Ysmerai"})");
  world.Instantiate(*FindTemplate("templates/WinCelebration/KR6 - Win Celebration"));
  StepSeconds(1);
  EXPECT_EQ(onlooker.Place().LocalScale(), vec3(0));
  EXPECT_EQ(friendOfIts.Place().LocalScale(), vec3(1));
  StepSeconds(2);
  EXPECT_EQ(onlooker.Place().LocalScale(), vec3(-0.5f, 0.5f, 0.5f));
}

TEST_F(CuesTest, RobotKeepsItsSizeWhenHiddenAgain) {
  const SceneObject& onlooker = Put(R"({"template": "templates/puppets/KR6", "scale": [-0.5, 0.5, 0.5]})");
  SceneObject& roller = world.Instantiate(*FindTemplate("templates/effects/boosters/roller"));
  StepSeconds(0.5f);
  EXPECT_EQ(onlooker.Place().LocalScale(), vec3(0));
  roller.DestroyNow();
  // Long enough for the robot to begin to reappear, though it may not have its full size yet.
  // Hiding it again at this point must not make the present scale the one to restore, which the
  // last check would show.
  StepSeconds(0.1f);
  EXPECT_NE(onlooker.Place().LocalScale(), vec3(0));
  world.Instantiate(*FindTemplate("templates/WinCelebration/KR6 - Win Celebration"));
  StepSeconds(0.2f);
  EXPECT_EQ(onlooker.Place().LocalScale(), vec3(0));
  StepSeconds(3);
  EXPECT_EQ(onlooker.Place().LocalScale(), vec3(-0.5f, 0.5f, 0.5f));
}

TEST_F(CuesTest, TerrainFollowsRunnerSpeed) {
  SceneObject& road = Put(R"({"children": [{"name": "Rock"}], "components": ["SpriteRenderer",
    {"is": "TerrainMoverController", "layersRenderers": ["."], "offsetSpeeds": [0.5], "movingGroups": [
      {"group": "./Rock", "keyName": "Rock", "initialPos": 1, "amplitude": 3, "speed": 2, "autoStart": false, "loop": false}]},
    {"is": "SpeedChangerRunnerLevelsController", "movementStates": [
      {"name": "Still", "transitionTimeToState": 1}, {"name": "Walking", "environmentSpeed": 1}]}]})");
  auto& gaits = *road.Find<SpeedChangerRunnerLevelsController>();
  auto& terrain = *road.Find<TerrainMoverController>();
  // The group doesn't start by itself. From 1 at speed 2 the rock is at 1 - 2 = -1 after a second.
  // After 2.5 seconds it is at exactly 3, the amplitude, and not at -4, because the movement has
  // ended.
  terrain.TriggerMovingGroup("Rock");
  StepSeconds(1);
  EXPECT_NEAR(road.Child("Rock")->Place().Position().x, -1, 0.15f);
  StepSeconds(1.5f);
  EXPECT_EQ(road.Child("Rock")->Place().Position().x, 3);
  // 2.5 seconds at offset speed 0.5 make 1.25, of which only the fraction 0.25 is kept.
  EXPECT_NEAR(road.Find<Renderer>()->OwnMaterial().GetOffset("_MainTex").x, 0.25f, 0.03f);

  // Still names no environment speed and is expected to slow down to 0. Half way through its
  // transition of one second the speed has fallen from 1 to 0.5.
  EXPECT_TRUE(gaits.ChangeMovementState("Still"));
  StepSeconds(0.5f);
  EXPECT_NEAR(terrain.environmentSpeed, 0.5f, 0.06f);
  // Refused, because the transition to Still is under way. After 1.1 seconds in all it is over,
  // and the same call succeeds.
  EXPECT_FALSE(gaits.ChangeMovementState("Walking"));
  StepSeconds(0.6f);
  EXPECT_TRUE(gaits.ChangeMovementState("Walking"));
  // Walking has no transition time, so the speed is there at once.
  EXPECT_EQ(terrain.environmentSpeed, 1);

  road.Call("ChangeEnvironmentSpeed", {3, "2", nullptr});
  StepSeconds(1);
  EXPECT_NEAR(terrain.environmentSpeed, 2, 0.11f);
}

TEST_F(CuesTest, BackdropsAlternate) {
  const auto texture = [](const std::string& path) { return Resources::All().Find<Texture>(path); };
  Renderer& sky =
      *Put(R"({"components": ["SpriteRenderer", {"is": "BackgroundBlending", "speed": 2, "timeBetweenBlends": 1,
    "states": [{"texture": "drennos_sky/night"}, {"texture": "drennos_sky/dawn"}]}]})")
           .Find<Renderer>();
  // By now the first blend is over: dawn has become the main texture and the factor is back at -1.
  // The next blend has night as its second texture, which shows that the list of two starts again.
  StepSeconds(2.3f);
  EXPECT_EQ(sky.OwnMaterial().GetTexture("_MainTex"), texture("drennos_sky/dawn"));
  EXPECT_EQ(sky.OwnMaterial().GetNumber("_flBlendFactor"), -1);
  StepSeconds(1.6f);
  EXPECT_EQ(sky.OwnMaterial().GetTexture("_SecondTex"), texture("drennos_sky/night"));
  EXPECT_EQ(sky.OwnMaterial().GetNumber("_flBlendFactor"), 0);

  // The index is static and carries over from one loader to the next, so it needs a known start.
  // With two backgrounds at most, the third loader is back at the first picture.
  BackgroundLoader::levelBgIdx = 1;
  for (const char* path : {"Game/BG_001", "Game/BG_002", "Game/BG_001"}) {
    SceneObject& backdrop =
        Put(R"({"components": ["SpriteRenderer", {"is": "BackgroundLoader", "maxBackgrounds": 2}]})");
    Step();
    // Without this, a texture missing on both sides could compare as equal.
    ASSERT_TRUE(texture(path));
    EXPECT_EQ(backdrop.Find<Renderer>()->OwnMaterial().GetTexture("_MainTex"), texture(path));
  }
}

TEST_F(CuesTest, PropsFaceTheirTargets) {
  // Board lies right below Eye, so it must face straight up. Slow has Eye on its +x side and turns
  // gradually: after a second its x is about 0.38 on the way to 1. Arrow keeps its first direction
  // until it moves, then faces the way it went.
  SceneObject& props = Put(R"({"children": [{"name": "Eye", "at": [0, 5, 0]},
    {"name": "Board", "components": [{"is": "BillBoard", "cameraTransform": "../Eye"}]},
    {"name": "Slow", "at": [-4, 5, 0], "components": [{"is": "LookAtTransform", "objectToLook": "../Eye", "start": true}]},
    {"name": "Arrow", "angles": [0, 90, 0], "components": ["LookAtTraslationDirection"]}]})");
  const auto facing = [&](const char* name) { return props.Child(name)->Place().Forward(); };
  StepSeconds(1);
  EXPECT_NEAR(facing("Board").y, 1, 1e-3f);
  EXPECT_NEAR(facing("Slow").x, 0.38f, 0.05f);
  EXPECT_NEAR(facing("Arrow").x, 1, 1e-3f);
  props.Child("Arrow")->Place().SetPosition({-2, 0, 0});
  Step();
  EXPECT_NEAR(facing("Arrow").x, -1, 1e-3f);
}

TEST_F(CuesTest, EffectCoversItsCells) {
  Open("Drennos", 1);
  BoardEffect& effect = world.NewObject("Dust").Add<BoardEffect>();
  // Column 40 is off the board, so the effect must take no cell.
  effect.SetOnBoard({40, 1}, {2, 2}, true);
  EXPECT_EQ(effect.BoardPos(), BoardEffect::NONE);
  // The position is column first and is cut to whole cells: 2.9 and 1.2 give column 2, row 1,
  // which At takes as row, column. Half a cell right and down is the centre of the two by two
  // cells.
  effect.SetOnBoard({2.9f, 1.2f}, {2, 2}, true);
  EXPECT_EQ(effect.Place().Position(), player->Board().At(1, 2)->Place().Position() + vec3(0.5f, -0.5f, 0));
}

}  // namespace

}  // namespace qv
