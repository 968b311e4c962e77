/*
 * Tests layouts and their characters in real levels: where they stand on the screen, how they
 * react to the game, and what happens if a layout, bundle or character can't be loaded. A test
 * opens a level, often with a changed layoutPrefab, and then steps the world until the layout has
 * adapted or an actor has reached the expected state. Sizes are compared in viewport coordinates
 * because the board and the characters can have different cameras. The screen is shared by all
 * tests, so the fixture puts its size back.
 */
#include <set>

#include "board/goals/AbstractLoseCondition.h"
#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/lists/actions/PlacementActions.h"
#include "core/bundles/AssetBundleDownloadManager.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Drawing.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/screen/Screen.h"
#include "scene/actors/ActorLoader.h"
#include "scene/actors/Onlooker.h"
#include "scene/layout/LayoutCamera.h"
#include "support/SceneTest.h"

namespace qv {

namespace {

constexpr ivec2 PORTRAIT{540, 960}, TALL_PORTRAIT{540, 1170}, SQUARE{800, 800}, NARROW_LANDSCAPE{810, 540},
    LANDSCAPE{960, 540};

class LayoutsTest : public SceneTest {
 protected:
  ~LayoutsTest() override {
    Screen::Main().Close();
    Screen::Main().SetSize(PORTRAIT);
  }

  void Resize(ivec2 size) {
    Screen::Main().SetSize(size);
    // Gives the layout a few frames to adapt before anything is measured.
    Step(3);
  }

  // Checks the centre of each sprite, not its edges, so a part may stick out a little. An object
  // without sprites passes unchecked.
  void ExpectVisible(const SceneObject& object) {
    const Camera& boardCamera = *Match3Manager::Instance()->gameCamera;
    const BoardData& board = player->Board();
    const vec3 first = board.At(0, 0)->Place().Position();
    const vec3 last = board.At(board.numRows - 1, board.numColumns - 1)->Place().Position();
    // Rows run downwards, so the lower left corner takes x from the first cell and y from the
    // last. Half a cell leads from the centres to the edge: with cells from (0, 0) to (2, -2), the
    // corners are (-0.5, -2.5) and (2.5, 0.5).
    const vec2 low = boardCamera.WorldToViewport(vec3(first.x, last.y, 0) - 0.5f);
    const vec2 high = boardCamera.WorldToViewport(vec3(last.x, first.y, 0) + 0.5f);
    for (const SpriteRenderer* part : object.FindAllInTree<SpriteRenderer>()) {
      const vec2 seen = Layout().foregroundCamera->WorldToViewport(part->WorldBounds().Centre());
      EXPECT_TRUE((Rect{{0, 0}, {1, 1}}.Contains(seen))) << object.name << " is off the screen";
      EXPECT_FALSE((Rect{low, high - low}.Contains(seen))) << object.name << " is behind the board";
    }
  }

  // Returns the width of the object's widest part on the screen, in cells.
  float CellsCoveredBy(const std::string& name) {
    const auto width = [](const Camera& camera, const Bounds& bounds) {
      return camera.WorldToViewport(bounds.high).x - camera.WorldToViewport(bounds.low).x;
    };
    float widest = 0;
    for (const SpriteRenderer* part : world.FindNamed(name)->FindAllInTree<SpriteRenderer>())
      widest = std::max(widest, width(CameraOfCharacter(part->Object()), part->WorldBounds()));
    // A cell is one unit wide for the game camera. Both widths are fractions of the viewport, so
    // the quotient can be compared between window sizes.
    return widest / width(*Match3Manager::Instance()->gameCamera, {{0, 0, 0}, {1, 0, 0}});
  }

  // Saves a portrait and a landscape picture if QUORVANE_PICTURES names a folder.
  void SaveScreenshots(const std::string& name) {
    const char* folder = std::getenv("QUORVANE_PICTURES");
    if (!folder) return;
    for (Camera* camera : world.FindAll<Camera>()) camera->SetEnabled(true);
    for (const ivec2 size : {PORTRAIT, LANDSCAPE}) {
      Screen::Main().Open("Layouts", size);
      // Painting is on only while a picture is made. The loop ends at LANDSCAPE, so a caller that
      // needs another size must set it afterwards.
      world.Get<Drawing>().paints = true;
      Resize(size);
      Screen::Main().SavePicture(
          Format("{}/{}_{}.png", folder, name, size == LANDSCAPE ? "wide" : "upright"));
      world.Get<Drawing>().paints = false;
    }
  }
};

TEST_F(LayoutsTest, EveryLayoutIsVisibleAndCelebratesWin) {
  std::set<std::string> seen;
  for (const auto& [chapter, levels] : LevelDataController::GetChapterList(GameLevels::Active()))
    for (const Level& level : levels.coreMemories) {
      // Many levels can share a layout; each layout is tested once, with the first level that uses
      // it.
      if (!seen.insert(level.layoutPrefab).second) continue;
      SCOPED_TRACE(level.layoutPrefab);
      // Open counts levels from 1, the index from 0.
      Open(chapter, level.index + 1);
      EXPECT_EQ(Layout().Object().name, level.layoutPrefab);
      // PORTRAIT comes last, so the win below starts in the usual size unless pictures were saved.
      for (const ivec2 size : {LANDSCAPE, NARROW_LANDSCAPE, SQUARE, TALL_PORTRAIT, PORTRAIT}) {
        SCOPED_TRACE(Format("{} by {}", size.x, size.y));
        Resize(size);
        for (const Onlooker* actor : world.FindAll<Onlooker>()) ExpectVisible(actor->Object());
      }
      SaveScreenshots(level.layoutPrefab + "_start");
      Engine().ChangeStateToWinGame();
      StepSeconds(1.5f);
      for (const Onlooker* actor : world.FindAll<Onlooker>()) EXPECT_EQ(actor->myAnimator->State(), "Win");
      SaveScreenshots(level.layoutPrefab + "_win");
    }
  // Looks back over all layouts opened above: no actor or character may have been missing.
  EXPECT_FALSE(IsLogged("Cannot add"));
}

TEST_F(LayoutsTest, BoardCharactersFitCellsInEveryWindow) {
  for (const auto& [level, name] : {std::pair(8, "pellisk-character"), {18, "Plomet"}, {19, "Fennock"}}) {
    Open("Vellumor", level);
    // Measured in portrait, which the end of the loop restores for the next character. In
    // landscape the width in cells may differ by a tenth.
    const float upright = CellsCoveredBy(name);
    Resize(LANDSCAPE);
    EXPECT_NEAR(CellsCoveredBy(name) / upright, 1, 0.1) << name;
    Resize(PORTRAIT);
  }
}

TEST_F(LayoutsTest, WormHolesAreBesideTheBoard) {
  Open("Drennos", 26);
  for (const ivec2 size : {LANDSCAPE, PORTRAIT}) {
    Resize(size);
    for (const char* side : {"Left", "Right"})
      ExpectVisible(*world.FindNamed("murkothworm-character")->Child("Behaviour")->Child(side));
  }
}

TEST_F(LayoutsTest, CharactersFollowToNextBoard) {
  Open("Drennos", 19);
  Layout().MoveCameraToNextPosition();
  StepSeconds(2);
  for (const CharacterBehaviour* character : world.FindAll<CharacterBehaviour>())
    ExpectVisible(character->Object());
}

TEST_F(LayoutsTest, InvalidLayoutFallsBackToEmptyWorld) {
  struct Case {
    const char *chapter, *name, *why;
  };
  // Each layout name fails for a different reason: unknown, not a valid name, and a template that
  // isn't a layout. All must end in EmptyWorld, with a level that can still be played.
  for (const Case& bad : {Case{"Vellumor", "Nowhere", "does not contain it"},
                          Case{"Drennos", "../puppets/KR6", "invalid template name"},
                          Case{"Vellumor", "snow", "not a layout with a camera"}}) {
    SCOPED_TRACE(bad.name);
    // Otherwise the message of an earlier case could satisfy the check of a later one.
    log.clear();
    Open(bad.chapter, 1, [&](Level& level) { level.layoutPrefab = bad.name; });
    EXPECT_EQ(Layout().Object().name, "EmptyWorld");
    EXPECT_TRUE(IsLogged(bad.why));
    EXPECT_TRUE(player->MakeMove());
  }
}

TEST_F(LayoutsTest, MissingBundleFallsBackToEmptyWorld) {
  // Set before the level is opened, so that the download of its bundle fails.
  AssetBundleDownloadManager::Current().SetSourceAssetBundleURL("http://127.0.0.1:9/");
  Open("Vellumor", 1);
  EXPECT_EQ(Layout().Object().name, "EmptyWorld");
  EXPECT_TRUE(IsLogged("\"layouts/vellumor\" could not be loaded"));
}

TEST_F(LayoutsTest, OnlookersReactToGameEvents) {
  Open("Drennos", 1, [](Level& level) { level.layoutPrefab = "DrennosDunes"; });
  BoardShuffleController::OnBoardShuffleRequired();
  StepUntil([&] { return StateOf("KR6Watching") == "Flinch"; }, 5);

  // One of the two moves is used next, so the onlooker frets with one move left.
  Match3Manager::Instance()->LoseCondition()->SetRemainingMoves(2);
  ASSERT_TRUE(player->MakeMove());
  StepUntil([&] { return StateOf("KR6Watching") == "Fret"; });
  Engine().ChangeStateToLoseGame();
  Step(2);
  EXPECT_EQ(StateOf("YsmeraiWatching"), "Lose");
}

TEST_F(LayoutsTest, CameraReachesNextPositionAndLevelContinues) {
  Open("Drennos", 16, [](Level& level) { level.layoutPrefab = "EmptyWorld"; });
  const Ref<LayoutCamera> camera = Layout().Object().FindInTree<LayoutCamera>();
  // Fast enough to make the camera's journey short.
  camera->movementSpeed = 1000;
  // The move is queued for the moment after a board ends, so it has to be added before OnEndBoard
  // is raised. The level must then go on to its second board, index 1.
  QVGame::Instance()->Logic->AddActionSpecified(ActionMoments::AfterEndBoard,
                                                [this] { return Layout().MoveCameraToNextPosition(); });
  Match3Logic::OnEndBoard.Raise();
  StepUntil([&] { return Match3Manager::Instance()->ActiveBoard()->levelPosition == 1; });
  EXPECT_EQ(camera->GetCurrentDiffToTargetPosition(), 0);
  EXPECT_GT(camera->movingTransform->Place().Position().x, 0);

  camera->MoveToNextPosition();
  // The first call above is accepted; this one is announced as an error because the second call
  // can't move the camera.
  ExpectError("No me muevo");
  camera->MoveToNextPosition();
}

TEST_F(LayoutsTest, SomePropsAppearInOneLevelOnly) {
  const auto canyon = [](Level& level) { level.layoutPrefab = "DrennosCanyon"; };
  // Both levels use the same layout, so it is the level number that decides whether Relay is
  // there.
  Open("Drennos", 3, canyon);
  EXPECT_TRUE(world.FindNamed("Relay"));
  Open("Drennos", 6, canyon);
  EXPECT_FALSE(world.FindNamed("Relay"));
}

// Keeps what InitComponent was given, for the test to read. The board starts at -1 because 0 is a
// valid board, so a behaviour that was never initialised can be told apart.
struct TestBehaviour : AbstractBaseBehaviour {
  void InitComponent(const AbstractCharacterSerializer& entry, int number) override {
    hits = entry.hits;
    board = number;
  }
  void EnterActionState(const FSM::Parameters&) override {}
  void ExitActionState(FSM::FSMState*) override {}
  int hits = 0, board = -1;
};

TEST_F(LayoutsTest, CharactersArePlacedAndChangeLayersForBoosters) {
  auto model = std::make_unique<SceneObject>("Stranger");
  model->Add<CharacterBehaviour>();
  model->Add<TestBehaviour>();
  for (const char* name : {"Body", "Shadow"}) {
    auto* part = new SceneObject(name);
    part->layer = LayerNames::Render().Number("FirstLayer");
    part->Add<SpriteRenderer>();
    // Only Shadow is told to stay in its layer, so the two parts show both outcomes of the
    // override.
    part->Add<RendererRules>().keepInCurrentLayer = part->name == "Shadow";
    part->SetParent(model.get());
  }
  // Must be there before the level opens. A character's template is looked up by its name in lower
  // case with "-character" added, so "Stranger" finds this one.
  Resources::All().Add("templates/characters/stranger-character",
                       std::make_unique<Template>(std::move(model)));
  Open("Drennos", 16, [](Level& level) {
    // The first name means no character and is skipped silently, the second has no template and is
    // logged, and the third is placed at position 2 of the second board.
    for (const char* name : {"0_None", "Nobody", "Stranger"}) {
      auto entry = std::make_shared<AbstractCharacterSerializer>();
      entry->prefab = name;
      entry->position = 2;
      entry->hits = 7;
      level.puzzle[1].characters.push_back(entry);
    }
  });
  EXPECT_TRUE(IsLogged("Cannot add \"nobody-character\""));
  EXPECT_FALSE(IsLogged("0_none"));
  const TestBehaviour* behaviour = world.Find<TestBehaviour>();
  ASSERT_TRUE(behaviour);
  EXPECT_EQ(std::pair(behaviour->hits, behaviour->board), std::pair(7, 1));
  EXPECT_EQ(behaviour->Object().Parent(), Layout().characterTransforms[2].Get());

  const auto layerOf = [&](const char* part) {
    return LayerNames::Render().Name(behaviour->Object().Child(part)->layer);
  };
  Layout().OverrideAllLayers();
  // The second call finds Body in Foreground already. It must not take that for the original
  // layer, or the restore below would not return Body to FirstLayer.
  Layout().OverrideAllLayers();
  EXPECT_EQ(layerOf("Body"), "Foreground");
  EXPECT_EQ(layerOf("Shadow"), "FirstLayer");
  Layout().RestoreAllOriginalLayers();
  EXPECT_EQ(layerOf("Body"), "FirstLayer");
}

TEST_F(LayoutsTest, LateActorCelebratesAndMissingActorIsIgnored) {
  Open("Drennos", 1);
  // Loaded after the level has started and from another chapter's bundle, yet the actor must still
  // join in the win.
  auto& late =
      *Put(R"({"components": [{"is": "ActorLoader", "actor": "J6W3Watching", "bundle": "layouts/vellumor"}]})")
           .Find<ActorLoader>();
  auto& missing = *Put(R"({"components": [{"is": "ActorLoader", "actor": "Nobody"}]})").Find<ActorLoader>();
  StepUntil([&] { return late.Loaded(); });
  // There is no actor to receive this trigger, and the call must do no harm.
  missing.Trigger("Hop");
  EXPECT_FALSE(missing.Loaded());
  EXPECT_TRUE(IsLogged("Cannot add \"Nobody\""));
  Engine().ChangeStateToWinGame();
  StepUntil([&] { return StateOf("J6W3Watching") == "Win"; }, 2);
}

TEST_F(LayoutsTest, TriggerReachesActorNotItsProps) {
  auto& heap =
      *Put(R"({"components": [{"is": "ActorLoader", "actor": "FerrulakPecking"}]})").Find<ActorLoader>();
  // The trigger needs a loaded actor, so the test stops here if loading fails.
  ASSERT_TRUE(StepUntil([&] { return heap.Loaded(); }));
  heap.Trigger("Win");
  EXPECT_TRUE(StepUntil([&] { return StateOf("Bird") == "Win"; }, 1));
}

TEST_F(LayoutsTest, DeveloperTestSceneRuns) {
  // Loads the scene directly instead of opening a level through the fixture.
  world.LoadScene("game_test_layout");
  StepSeconds(4);
  EXPECT_TRUE(world.FindNamed("Herald")->Find<Renderer>()->IsEnabled());
}

}  // namespace

}  // namespace qv
