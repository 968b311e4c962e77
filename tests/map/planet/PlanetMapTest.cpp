/*
 * Drives the planet map frame by frame and compares what it shows with the saved progress. A test
 * first changes the save or the configuration, then loads the map with EnterMap, or with LoadHub
 * and AwaitFlow where the flow after a win matters, and then feeds touches, wheel movements or
 * direct calls. Results are read from the path drawer, the pins' animators, the camera mover and
 * the window on top. Pins are addressed by level numbers from 1, while stored progress and node
 * positions use indices from 0, so an offset of 1 appears in many places.
 */
#include <nlohmann/json.hpp>

#include "data/levels/GameLevels.h"
#include "map/camera/MovePathCameraBehaviour.h"
#include "map/cinematics/CameraMoves.h"
#include "map/flow/NodeSteps.h"
#include "map/hologram/HoloMaterializationEffect.h"
#include "map/hologram/MapHologramEffect.h"
#include "map/hub/PathInfo.h"
#include "map/nodes/CustomLineRender2.h"
#include "map/nodes/HeroicLevelButton.h"
#include "map/nodes/LevelButtonRenderers.h"
#include "map/nodes/NumberRenderers.h"
#include "map/planet/CustomActionEnterMapListener.h"
#include "map/scenery/CargoShips.h"
#include "map/scenery/TurnMapBehaviour.h"
#include "platform/animate/Animator.h"
#include "platform/content/Template.h"
#include "platform/draw/Renderer.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/touch/Wheel.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/hub/window/HubMissions.h"
#include "support/HubTest.h"
#include "ui/input/WindowCalls.h"

namespace qv {

namespace {

// The accessors ask for the current map on each call instead of keeping references, so they still
// work after a test has loaded the map a second time. They need a loaded map, because they
// dereference its members.
class PlanetMapTest : public HubTest {
 protected:
  static MovePathCameraBehaviour& CameraMover() { return *Map().moveCameraBehaviour; }
  static PathDrawer& Path() { return *Map().pathDrawer; }
  // Node distances are stored by index, so DistanceOf(12) reads entry 11.
  static float DistanceOf(int number) {
    return DataConf::active.progression.GetNodeDistance("Drennos", number - 1);
  }
  // Layer 0 holds the state of the pin itself, such as Open, Calls or Locked, and layer 1 the
  // state of its wins, such as One or Two.
  static const std::string& PinState(int number, int layer = 0) {
    return Node(number).abtractLevelButtonRenderer->animator->State(layer);
  }

  // Runs one frame per event, so a press and its release are not merged into the same frame. Note
  // that y comes before x.
  void SendTouch(Touch::Action action, float y, float x = 30) {
    world.Get<Touch>().Feed(action, {x, y});
    Step();
  }

  // Drags the map towards the player without lifting the finger.
  void DragMap(float pixels, vec2 from = {30, 700}) {
    SendTouch(Touch::Action::DOWN, from.y, from.x);
    // Six movements follow the press. The first covers a single pixel and only starts the drag,
    // and the other five share the requested length. DragMap(200) from 700 passes through 699,
    // 659, 619, 579, 539 and 499, of which the map counts 200 pixels.
    for (int step = 0; step <= 5; ++step)
      SendTouch(Touch::Action::MOVE, from.y - 1 - pixels * static_cast<float>(step) / 5, from.x);
  }
  // Lifts the finger at the height where it last was, so that the release adds no vertical
  // movement of its own.
  void ReleaseTouch() { SendTouch(Touch::Action::UP, world.Get<Touch>().PointerPosition().y); }

  void TapNode(int number) {
    // The pixel is computed once for both events, so the node must be in view and the camera at
    // rest.
    const vec2 pixel = Map().cameraMap->WorldToScreen(Node(number).Place().Position());
    for (const auto action : {Touch::Action::DOWN, Touch::Action::UP}) {
      world.Get<Touch>().Feed(action, pixel);
      Step();
    }
    Settle();
  }

  // Owner passed to the subscriptions of a test. GoogleTest creates a new fixture for each test,
  // so none of them starts with a listener from another.
  Owner listener;
};

// With 14 levels finished, level 15 is playable. The path is visible as far as the next locked
// gate, level 24, and hidden behind it.
TEST_F(PlanetMapTest, ShowsProgressUpToFirstLockedGate) {
  Finish("Drennos", 14);
  // Index 12 is level 13. The value 2 is what gives its pin the state Two below, while level 14
  // stays at One.
  Card().progression.AddOrUpdateProgression("Drennos", TRACK, 12, 2, 100);
  EnterMap();
  StepSeconds(1);

  EXPECT_EQ(Path().MaxUnlockedLevel(), 15);
  EXPECT_EQ(Path().GetCurrentHeroic(), &Node(24));
  EXPECT_TRUE(Node(12).IsUnlocked() && Node(24).isVisible && !Node(24).IsUnlocked() && !Node(25).isVisible);
  EXPECT_THAT((std::vector{PinState(14), PinState(15), PinState(16), PinState(13, 1), PinState(14, 1)}),
              testing::ElementsAre("Open", "Calls", "Locked", "Two", "One"));
  // The first line has one vertex per level up to 15, and the second starts where it ends, at node
  // 15.
  EXPECT_EQ(Path().lineRendererOn->GetNVertices(), 15);
  EXPECT_NEAR(glm::distance(Path().lineRendererOff->GetVertex(0), Node(15).Place().Position()), 0, 0.02f);
  // The locked gate also limits how far the camera can travel.
  EXPECT_EQ(CameraMover().T_maxDistance, DistanceOf(24));
  // The results are indices: the gates at levels 12 and 24 are 11 and 23, and -1 means that there
  // is no earlier gate.
  for (auto [level, gate] : {std::pair(11, -1), {12, 11}, {27, 23}})
    EXPECT_EQ(Path().GetPreviousHeroicIndex(level), gate);

  // Distant nodes are scaled down to almost nothing, near ones have their full size.
  EXPECT_FLOAT_EQ(Node(23).Place().LocalScale().x, 0.001f);
  EXPECT_FLOAT_EQ(Node(15).Place().LocalScale().x, 4);

  // A locked pin ignores the tap. Level 14 already has its first win, so it opens at expert
  // difficulty, and it is not the farthest level because 15 is open.
  TapNode(16);
  EXPECT_EQ(Top(), WindowId::BrivoBayMain);
  TapNode(14);
  EXPECT_EQ(Top(), WindowId::LevelInfoPopup);
  const BlackBoard& notes = *BlackBoard::Instance();
  EXPECT_EQ(std::tuple(notes.levelNumber, notes.difficulty, notes.isFarthestLevel),
            std::tuple(14, BlackBoard::Expert, false));
}

// Turns level 6, which is index 5, into a gate when the player is already past it. It must neither
// pull back the highest unlocked level nor replace level 24 as the current gate.
TEST_F(PlanetMapTest, NewGateDoesNotLockFinishedLevels) {
  Finish("Drennos", 14);
  Card().items.AddKey("Drennos", 1);
  // The edit is made on a local object and takes effect through Replace, which has to run before
  // the map loads.
  Json index = GameLevels::Active();
  index["chapter"]["Drennos"]["coreMemories"][5]["isBlocked"] = true;
  GameLevels::Replace(index);
  EnterMap();
  EXPECT_EQ(Path().MaxUnlockedLevel(), 15);
  EXPECT_TRUE(Node(15).isVisible && Node(15).IsActive());
  EXPECT_EQ(Path().GetCurrentHeroic(), &Node(24));
  OpenLevel(12);
  EXPECT_EQ(Top(), WindowId::LevelInfoPopup);
}

// The camera path and the node settings describe the same gates separately. This test fails if one
// is changed without the other.
TEST_F(PlanetMapTest, CameraPathMatchesNodesAndGates) {
  EnterMap();
  const PathInfo& rail = *Map().currentPathInfo;
  ASSERT_EQ(rail.customGatePathPoint.size(), Path().GetHeroicList().size());
  for (const Ref<HeroicLevelButton>& gate : Path().GetHeroicList()) {
    const int index = gate->LevelNumber() - 1;
    const float depth = DataConf::active.progression.GetNodePosition("Drennos", index).position.z;
    EXPECT_EQ(rail.GetGatePosition(std::to_string(gate->heroicNumber) + " Gate"), depth);
    const float fraction = rail.GetCustomPercent(index);
    EXPECT_NEAR(PathInfo::GetAutomaticPercent(rail.startZ, rail.endZ, depth), fraction, 0.001f);
    // The query lies just past the gate's fraction, and the exact comparison expects the gate's
    // own depth there rather than a value between two points.
    EXPECT_EQ(rail.GetPointPositionOnPath(fraction + 0.001f).z, depth);
  }
  // An unknown gate name gives -1 instead of an error.
  EXPECT_EQ(rail.GetGatePosition("9 Gate"), -1);
  EXPECT_EQ(rail.GetPointFieldOfViewOnPath(0), Map().cameraMap->fieldOfView);
  // A quaternion and its negative describe the same rotation, so the absolute value of the dot
  // product is compared with 1.
  EXPECT_NEAR(std::abs(glm::dot(rail.GetFirstPointRotationOnPath(), Map().cameraMap->Place().Rotation())), 1,
              1e-5f);
}

// Adds 11 nodes, each 5 further than the one before, and expects the camera to reach the last one,
// 55 beyond the old end.
TEST_F(PlanetMapTest, CameraPathExtendsToNewerNodes) {
  auto& nodes = DataConf::active.progression.mapNodesSettings.front().nodesPosition;
  MapNodePosition node = nodes.back();
  for (int more = 0; more < 11; ++more) {
    // Distance and both depths move together so that the copied node stays consistent. After the
    // loop, node equals the last entry and provides the expected depth.
    node.distance += 5, node.zPos += 5, node.zNodePos += 5;
    nodes.push_back(node);
  }
  Finish("Drennos", LastLevel());
  EnterMap();
  EXPECT_NEAR(Map().cameraMap->Place().Position().z, node.zPos, 0.5f);
}

TEST_F(PlanetMapTest, OnlyRocksNearTheCameraAreActive) {
  EnterMap();
  for (const int level : {0, 29}) {
    // The rocks are collected one frame after the camera has moved, so that their activation can
    // follow it.
    CameraMover().SetCameraAtLevel(level);
    Step();
    std::vector<float> ahead;
    for (const auto* rock : Map().Object().Child("Wilds")->FindAllInTree<Renderer>())
      ahead.push_back(rock->Place().Position().z - Map().cameraMap->Place().Position().z);
    ASSERT_FALSE(ahead.empty());
    // The nearest and furthest rocks must enclose the visible range of 12 to 52. The outer limits
    // of -100 and 130 fail if rocks far outside the view stay active.
    const auto [nearest, furthest] = std::ranges::minmax(ahead);
    EXPECT_TRUE(nearest > -100 && nearest < 12 && furthest > 52 && furthest < 130)
        << "the camera sees rocks at distances 12 to 52, but the active ones are at " << nearest << " to "
        << furthest;
  }
}

// Settings made while the planet is still loading must be kept until the map can use them. Both
// custom entries have to arrive, in the order in which they were set, instead of the second
// replacing the first.
TEST_F(PlanetMapTest, SettingsMadeDuringFlightApplyOnArrival) {
  std::vector<std::string> tweaks;
  // Both subscriptions precede EnterMap, because the events are raised while it runs.
  MapController::OnCustomEnter.Subscribe(
      &listener, [&](const FTUEProgressionTweak& tweak) { tweaks.push_back(tweak.parameters.at(0)); });
  BrivoBayFSM::OnEndLoadingPlanet.Subscribe(&listener, [](const std::string&) {
    for (const char* name : {"first", "second"}) Map().SetCustomEnter({.parameters = {name}});
    Path().OverridePopup(0, WindowId::OptionsPopup);
  });
  EnterMap();
  EXPECT_THAT(tweaks, testing::ElementsAre("first", "second"));
  // Index 0 in OverridePopup is level 1, so its pin opens the options instead of the level popup.
  TapNode(1);
  EXPECT_EQ(Top(), WindowId::OptionsPopup);

  // Without any progress, the current level is the first one, and that is the entry that becomes
  // inactive.
  EXPECT_TRUE(Path().GetButtonInfo(0)->isActive);
  Path().InactiveCurrentLevel();
  EXPECT_FALSE(Path().GetButtonInfo(0)->isActive);
  // LastHeroicLevel is a number, so 1 is subtracted to get an index. LastLevel used directly as an
  // index lies one past the end and gives no entry.
  const PathDrawer::NodeInfo farGate = Path().GetButtonInfo(Path().LastHeroicLevel() - 1).value();
  EXPECT_TRUE(farGate.isHeroic && !farGate.isVisible && farGate.keysToUnlock > 0);
  EXPECT_FALSE(Path().GetButtonInfo(Path().LastLevel()));
}

// Once looking at a node is over, field of view, rotation and camera mover must all be back as
// they were, or the map would stay tilted, zoomed or stuck.
TEST_F(PlanetMapTest, LookAtEndingBeforeZoomRestoresView) {
  EnterMap();
  const quat view = Map().cameraMap->Place().Rotation();
  world.Find<CameraLookAt>()->LookAt(Node(3).Object(), 10, 2, 0.5f, 0.5f);
  StepSeconds(2.5f);
  EXPECT_FLOAT_EQ(Map().cameraMap->fieldOfView, 50);
  EXPECT_NEAR(std::abs(glm::dot(Map().cameraMap->Place().Rotation(), view)), 1, 1e-5f);
  EXPECT_TRUE(CameraMover().IsEnabled());
}

// The rings turn by the dragged pixels divided by 960, times their sensibility, so 160 pixels give
// a sixth of it.
TEST_F(PlanetMapTest, OrreryFollowsFingerAndSpringsBack) {
  EnterMap();
  auto& rings = *world.Find<TurnMapBehaviour>();
  DragMap(160);
  EXPECT_NEAR(rings.totalY, 160.0f / 960 * rings.sensibility, 0.1f);
  // The limit is lowered while the finger is still down, so it is the release that has to bring
  // the value back within it.
  rings.maxY = 5;
  ReleaseTouch();
  StepSeconds(0.5f);
  EXPECT_LE(rings.totalY, 5);
}

// After a win, the map first appears in its old state. The next node may only be unlocked by the
// flow that follows.
TEST_F(PlanetMapTest, StarAndNextNodeWaitForWinFlow) {
  Win("Drennos", 5);
  // Both variables start with values that fail the checks below, so the test cannot pass if an
  // event is not raised.
  bool wasNextUnlocked = true;
  float leastGap = 100;
  PathDrawer::OnLevelButtonsReady.Subscribe(&listener, [&, isFirst = true]() mutable {
    // Only the first event is of interest, since later ones may already see the unlocked node. The
    // exchange changes the lambda's own copy, which is why it is mutable.
    if (std::exchange(isFirst, false)) wasNextUnlocked = Node(6).IsUnlocked();
  });
  PathDrawer::OnUpdatingEnded.Subscribe(&listener, [&] {
    // Vertex 5 is node 6. Each update overwrites the gap, so the check sees the last one, when
    // both lines must meet exactly.
    leastGap = glm::distance(Path().lineRendererOn->GetVertex(5), Path().lineRendererOff->GetVertex(0));
  });
  LoadHub();
  AwaitFlow();

  EXPECT_FALSE(wasNextUnlocked);
  EXPECT_EQ(leastGap, 0);
  EXPECT_EQ(PinState(5, 1), "WinsOne");
  EXPECT_FLOAT_EQ(CameraMover().T_CurrentDistance, DistanceOf(6));
  // The result of the win has been taken over by the map, and the flag on the blackboard is
  // cleared so that it is not handled again.
  EXPECT_TRUE(Map().isWinBlackboardCached);
  EXPECT_FALSE(BlackBoard::Instance()->cameFromGame);
}

// After the first win, the player has continued directly from the win popup, and has also won at expert
// difficulty.
TEST_F(PlanetMapTest, NextNodeWaitsForFlowAfterTwoWins) {
  Win("Drennos", 5);
  // Index 4 is level 5, the level just won, and the value 2 makes its pin end in WinsTwo instead
  // of WinsOne.
  Card().progression.AddOrUpdateProgression("Drennos", TRACK, 4, 2, 100);
  bool wasNextUnlocked = true;
  PathDrawer::OnLevelButtonsReady.Subscribe(&listener, [&, isFirst = true]() mutable {
    if (std::exchange(isFirst, false)) wasNextUnlocked = Node(6).IsUnlocked();
  });
  LoadHub();
  AwaitFlow();
  EXPECT_FALSE(wasNextUnlocked);
  EXPECT_TRUE(Node(6).IsUnlocked());
  EXPECT_EQ(PinState(5, 1), "WinsTwo");
}

// The last node may itself be locked, in which case the line ends one node earlier. With 40
// levels, that means 39 vertices instead of 40.
TEST_F(PlanetMapTest, PathLineReachesLastNode) {
  Win("Drennos", LastLevel() - 1);
  LoadHub();
  AwaitFlow();
  EXPECT_EQ(Path().lineRendererOn->GetNVertices(), LastLevel() - (Node(LastLevel()).IsUnlocked() ? 0 : 1));
}

// There is no level after the last one, yet its pin must rest at Open and not at Calls, whether or
// not the blackboard calls it the farthest level.
TEST_F(PlanetMapTest, LastNodeIsNotHighlightedAfterExpertWin) {
  for (const bool isInARow : {false, true}) {
    SCOPED_TRACE(isInARow);
    Win("Drennos", LastLevel());
    Card().progression.AddOrUpdateProgression("Drennos", TRACK, LastLevel() - 1, 2, 100);
    // Set after Win and before LoadHub, so that this value is the one the map finds.
    BlackBoard::Instance()->isFarthestLevel = isInARow;
    LoadHub();
    AwaitFlow();
    EXPECT_EQ(PinState(LastLevel()), "Open");
    EXPECT_EQ(PinState(LastLevel(), 1), "WinsTwo");
  }
}

// Without waiting, the step reports completion first and the nodes follow after the delay. With
// waiting, the order is reversed. Together the two passes give "over nodes nodes over".
TEST_F(PlanetMapTest, InitNodesCanCompleteBeforeItsDelay) {
  EnterMap();
  std::string told;
  auto& step = world.NewObject("Step").Add<InitNodes>();
  step.delay = 0.2f;
  MapController::OnInitNodes.Subscribe(&listener, [&] { told += "nodes "; });
  step.OnActionCompleted.Subscribe(&listener, [&](FlowAction&, FlowAction::Class) { told += "over "; });
  for (const bool waits : {false, true}) {
    step.waitForDelay = waits;
    step.Evaluate();
    // Longer than the delay of 0.2 seconds, so that one pass is finished before the next begins.
    StepSeconds(0.5f);
  }
  EXPECT_EQ(told, "over nodes nodes over ");
}

// Tries two ways of keeping a drag on a list away from the map: a mission container leaves the
// map's input unlocked, while the scroll component locks it.
TEST_F(PlanetMapTest, DraggingListDoesNotMoveMap) {
  EnterMap();
  SceneObject& sheet =
      world.Instantiate(*FindTemplate("templates/interface/plate"), Manager().CurrentWindow()->Instance());
  SceneObject& list = world.Instantiate(*FindTemplate("templates/interface/scroll"), &sheet);
  list.name = "List";
  list.Rect()->SetSize({540, 800});
  // The order matters: the second pass removes the container that the first one added, and its
  // expected distance assumes that the first has left the camera at 0.
  for (const bool isMissions : {true, false}) {
    if (isMissions)
      sheet.Add<MissionContainer>();
    else
      sheet.Find<MissionContainer>()->DestroyNow(), list.Add<ScrollRectMapInput>();
    Step(2);
    DragMap(200);
    EXPECT_EQ(Map().IsInputLock(), !isMissions);
    ReleaseTouch();
    StepSeconds(0.5f);
    // A list only recognises a drag after the finger's first movement, so the map moves a little.
    EXPECT_NEAR(CameraMover().T_CurrentDistance, isMissions ? 0 : 40.0f / 960 * CameraMover().T_sensibility,
                0.01f)
        << isMissions;
  }
  EXPECT_TRUE(Map().TakesTaps());
}

// Without progress, the gate at level 12 is the limit. The test goes through drag, momentum, wheel
// and overshoot in turn, each part continuing from the distance the last one left.
TEST_F(PlanetMapTest, CameraFollowsTouchAndWheelWithinLimits) {
  EnterMap();
  DragMap(200);
  const float pulled = CameraMover().T_CurrentDistance;
  EXPECT_NEAR(pulled, 200.0f / 960 * CameraMover().T_sensibility, 0.01f);
  ReleaseTouch();
  StepSeconds(3);
  const float coasted = CameraMover().T_CurrentDistance;
  EXPECT_GT(coasted, pulled + 5);
  EXPECT_NEAR(Map().cameraMap->Place().Position().z, coasted, 0.5f);

  // A finger that rests before it is lifted leaves no momentum.
  DragMap(20);
  // One frame without movement is enough to lose the momentum.
  Step();
  const float rested = CameraMover().T_CurrentDistance;
  ReleaseTouch();
  StepSeconds(0.5f);
  EXPECT_EQ(CameraMover().T_CurrentDistance, rested);

  // Far more than the path allows, so the camera must stop at the gate.
  world.Get<Wheel>().Feed(100);
  StepSeconds(1);
  EXPECT_NEAR(CameraMover().T_CurrentDistance, DistanceOf(12), 0.01f);
  world.Get<Wheel>().Feed(-1);
  Step(2);
  // A touch stops the camera while it is still moving from the wheel, and the release must not set
  // it going again.
  SendTouch(Touch::Action::DOWN, 700);
  const float caught = CameraMover().T_CurrentDistance;
  ReleaseTouch();
  StepSeconds(0.5f);
  EXPECT_EQ(CameraMover().T_CurrentDistance, caught);
  // A held finger can pull the camera past the limit, but only by 1 to 6. The release brings it
  // back.
  DragMap(600);
  EXPECT_THAT(CameraMover().T_CurrentDistance - DistanceOf(12),
              testing::AllOf(testing::Gt(1), testing::Lt(6)));
  ReleaseTouch();
  StepSeconds(1);
  EXPECT_FLOAT_EQ(CameraMover().T_CurrentDistance, DistanceOf(12));
}

// A second finger rests on the screen throughout. The drag must count in full and still coast
// after the release, by less than 20.
TEST_F(PlanetMapTest, RestingFingerDoesNotBlockDragging) {
  EnterMap();
  world.Get<Touch>().Feed(Touch::Action::DOWN, {500, 100}, 1);
  DragMap(100);
  const float pulled = CameraMover().T_CurrentDistance;
  EXPECT_NEAR(pulled, 100.0f / 960 * CameraMover().T_sensibility, 0.01f);
  ReleaseTouch();
  StepSeconds(1);
  EXPECT_THAT(CameraMover().T_CurrentDistance, testing::AllOf(testing::Gt(pulled), testing::Lt(pulled + 20)));
}

// The press hits the pin, but the movement turns it into a drag, so the map moves and no level
// opens.
TEST_F(PlanetMapTest, DragStartingOnPinDoesNotOpenIt) {
  EnterMap();
  DragMap(100, Map().cameraMap->WorldToScreen(Node(1).Place().Position()));
  ReleaseTouch();
  Settle();
  EXPECT_GT(CameraMover().T_CurrentDistance, 0);
  EXPECT_EQ(Top(), WindowId::BrivoBayMain);
}

// Two locks need two releases, so after the first EnableInput the drag, the wheel and the tap must
// still have no effect.
TEST_F(PlanetMapTest, InputLocksAreCountedAndReleaseFinger) {
  EnterMap();
  int freed = 0;
  MapController::OnInputEnabled.Subscribe(&listener, [&] { ++freed; });
  SendTouch(Touch::Action::DOWN, 700);
  Map().DisableInput();
  Map().DisableInput();
  // The finger is lifted while input is locked, so the map has to forget it without help from this
  // event.
  ReleaseTouch();
  Map().EnableInput();
  DragMap(200);
  ReleaseTouch();
  world.Get<Wheel>().Feed(1);
  TapNode(1);
  EXPECT_EQ(CameraMover().T_CurrentDistance, 0);
  EXPECT_EQ(Top(), WindowId::BrivoBayMain);

  Map().EnableInput();
  Map().EnableInput();
  // EnableInput has been called three times for two locks, but the event has been raised twice.
  EXPECT_EQ(freed, 2);
  // Springing back happens without a finger on the map. If the press from the beginning still
  // counted as held, the distance would stay beyond the limit.
  CameraMover().T_CurrentDistance = CameraMover().T_maxDistance + 3;
  StepSeconds(1);
  EXPECT_FLOAT_EQ(CameraMover().T_CurrentDistance, CameraMover().T_maxDistance);
  // One lock must be enough again. Had the surplus EnableInput taken the count below zero, this
  // call would only bring it back to zero.
  Map().DisableInput();
  EXPECT_TRUE(Map().IsInputLock());
}

// The lock has to hold from the moment of the request, before any frame has run, so that no tap
// reaches the map while the window opens.
TEST_F(PlanetMapTest, WindowLocksMapOnlyWhileOpen) {
  EnterMap();
  auto& sign = world.NewObject("Sign").Add<NavigateTo>();
  sign.windowId = WindowId::OptionsPopup;
  sign.navigateTo();
  EXPECT_TRUE(Map().IsInputLock());
  StepSeconds(1);
  EXPECT_TRUE(Map().IsInputLock());
  WindowManager::Current()->Back();
  StepSeconds(1);
  EXPECT_FALSE(Map().IsInputLock());
}

// Moving the camera to a level opens it on arrival, unless the player touches the map on the way.
TEST_F(PlanetMapTest, AutoMoveOpensLevelUnlessInterrupted) {
  Finish("Drennos", 6);
  EnterMap();
  Map().MovingToNextLevel(1);
  CameraMover().StartAutoMove(1, 1, false);
  StepSeconds(0.4f);
  SendTouch(Touch::Action::DOWN, 700);
  ReleaseTouch();
  // This later move arrives undisturbed, but must not open the level that was waiting when the
  // first move was interrupted.
  CameraMover().StartAutoMove(2, 0.2f, false);
  StepSeconds(1);
  EXPECT_EQ(Top(), WindowId::BrivoBayMain);

  Map().MovingToNextLevel(1);
  CameraMover().StartAutoMove(1, 30, true);
  Settle();
  EXPECT_EQ(Top(), WindowId::LevelInfoPopup);
  // MovingToNextLevel takes an index, so 1 opens level 2.
  EXPECT_EQ(BlackBoard::Instance()->levelNumber, 2);
}

// With four levels finished, the finished events look at level 4 and the unlocked ones at level 5.
// A range must contain that level: 3 to 4 matches, but 1 to 3 does not, although all its levels
// are finished.
TEST_F(PlanetMapTest, EventsDependOnFinishedLevels) {
  using enum MapEventData::RangeType;
  constexpr auto IsUnlocked = MapEventData::TriggerType::IsUnlocked;
  using Occurrence = MapEventData::OccurrenceType;
  Finish("Drennos", 4);
  EnterMap();
  const std::pair<MapEventData, bool> cases[] = {
      {{}, true},
      {{OnlyOne, 4}, true},
      {{OnlyOne, 5}, false},
      {{OnlyOne, 5, 0, Occurrence::Once, IsUnlocked}, true},
      {{OnlyOne, 6, 0, Occurrence::Once, IsUnlocked}, false},
      {{Ranged, 3, 4}, true},
      {{Ranged, 1, 3}, false},
      {{Ranged, 5, 6}, false},
      {{Ranged, 5, 6, Occurrence::Once, IsUnlocked}, true},
      {{.ocurrence = Occurrence::CompletedWorld}, false},
      {{.ocurrence = Occurrence::AfterWinLastLevel}, false},
  };
  // The reference is needed because the message computes the row number from the address of the
  // element.
  for (const auto& each : cases)
    EXPECT_EQ(CustomActionEnterMapListener::ValidateEvent(each.first), each.second) << &each - cases;
}

// Opening the gate at level 12 first plays a scene that takes over the camera, and then shows a
// window.
TEST_F(PlanetMapTest, GateCutscenePlaysBeforePopupAndRestoresCamera) {
  Finish("Drennos", 11);
  EnterMap();
  const quat view = Map().cameraMap->Place().Rotation();
  // Index 11 is the gate at level 12. The event precedes the purchase on the button.
  MapController::OnGateOpened("Drennos", TRACK, 11);
  dynamic_cast<HeroicLevelButton&>(Node(12)).BuyHeroicLevel();
  // Three seconds in, the scene is running: the view is narrower, and neither the camera mover nor
  // taps are active.
  StepSeconds(3);
  EXPECT_TRUE(Sees("Burrow/MurKoth"));
  EXPECT_LT(Map().cameraMap->fieldOfView, 40);
  EXPECT_FALSE(CameraMover().IsEnabled() || Map().TakesTaps());

  StepUntil([] { return Top() != WindowId::BrivoBayMain; });
  Settle();
  EXPECT_TRUE(CameraMover().IsEnabled());
  EXPECT_FLOAT_EQ(Map().cameraMap->fieldOfView, 50);
  EXPECT_NEAR(std::abs(glm::dot(Map().cameraMap->Place().Rotation(), view)), 1, 1e-5f);
  PressEscape();
  ExpectFreeMap();
}

// The popup of a bought gate appears with a delay. If the player opens another level meanwhile, it
// must not turn up after that level is closed, whichever kind of popup the level uses.
TEST_F(PlanetMapTest, OpeningAnotherLevelCancelsGatePopup) {
  Finish("Drennos", 23);
  EnterMap();
  for (WindowId kind : {WindowId::LevelInfoPopup, WindowId::LevelInfoPopup_simple}) {
    MapController::OnGateOpened("Drennos", TRACK, 23);
    dynamic_cast<HeroicLevelButton&>(Node(24)).BuyHeroicLevel();
    Node(23).windowIdPopup = kind;
    OpenLevel(23);
    // Leaves time for the gate's popup to appear, both behind the open level and after it has been
    // closed.
    StepSeconds(2);
    PressEscape();
    StepSeconds(1);
    EXPECT_EQ(Top(), WindowId::BrivoBayMain) << NameOf(kind);
  }
}

// The departure belongs to the win. Entering the map again must neither repeat it nor bring the
// ship back.
TEST_F(PlanetMapTest, ShipDepartsOnceAfterLastWin) {
  Win("Drennos", LastLevel());
  int departures = 0;
  MapController::OnShipTakesOff.Subscribe(&listener, [&] { ++departures; });
  LoadHub();
  AwaitFlow();
  EXPECT_EQ(Top(), WindowId::NextPlanetPopup);

  EnterMap();
  EXPECT_EQ(departures, 1);
  EXPECT_FALSE(Sees("Landmarks/Ship"));
  ExpectFreeMap();
}

// The last planet's end must not disable the missions button, even when the planet is listed in
// the coming soon settings.
TEST_F(PlanetMapTest, MissionsStayAvailableAfterShipDeparts) {
  DataConf::active.settings.comingSoonSettings = {"Drennos", -1};
  Win("Drennos", LastLevel());
  LoadHub();
  AwaitFlow();
  EXPECT_TRUE(BrivoBayWindow::Current()->missions->missionsButton->interactable);
}

// Returns through the loading screen, since the ruins have to be restored when the scene is loaded
// again. Their distance must be at the hologram's maximum on both planets.
TEST_F(PlanetMapTest, RuinsAreVisibleAfterReturningFromLevel) {
  Finish("Drennos", LastLevel());
  for (const char* chapter : {"Drennos", "Vellumor"}) {
    Win(chapter, 11);
    LoadingScreen::Instance()->LoadScene(GameNames::BRIVOBAY_SCENE);
    ASSERT_TRUE(StepUntil([] { return !LoadingScreen::isInstanced(); }));
    AwaitFlow();
    const Material& ruin = *world.Find<HoloMaterializationEffect>()->materializedItem->material;
    EXPECT_EQ(ruin.GetNumber("_Distance"), world.Find<MapHologramEffect>()->maxHologramDistance) << chapter;
  }
}

// The ship opens a level that the path has not unlocked yet, and the path line must then reach it.
// Despite its name, levelIndex counts from 1: it is passed to Node and equals the level number.
TEST_F(PlanetMapTest, VellumorShipOpensItsLevel) {
  Finish("Drennos", LastLevel());
  Finish("Vellumor", 2);
  EnterMap();
  auto& ship = *world.Find<Vellumor::QuintellarCorvathController>();
  ASSERT_FALSE(Node(ship.levelIndex).IsUnlocked());
  ship.OpenLevelScreen();
  Settle();
  EXPECT_NE(Top(), WindowId::BrivoBayMain);
  EXPECT_EQ(BlackBoard::Instance()->levelNumber, ship.levelIndex);
  EXPECT_EQ(Path().lineRendererOn->GetNVertices(), ship.levelIndex);
}

// Level labels continue from the first planet. If that has 40 levels, node 12 shows 52 here.
TEST_F(PlanetMapTest, VellumorWelcomesPlayerAndContinuesLevelNumbers) {
  Finish("Drennos", LastLevel());
  Finish("Vellumor", 0);
  EnterMap();
  StepUntil([] { return Top() != WindowId::BrivoBayMain; }, 2);
  EXPECT_TRUE(Sees("Doorstep/TibbelTelvessa"));
  EXPECT_EQ(Node(12).abtractLevelButtonRenderer->levelIndexRenderer->m_value, ToText(LastLevel() + 12));
  Settle();
  PressEscape();
  ExpectFreeMap();
  EXPECT_EQ(PinState(1), "Calls");
}

}  // namespace

}  // namespace qv
