/*
 * Drives the game's tutorials through scripted player input and checks that each one can be
 * finished, skipped or interrupted without leaving the board locked. A test usually opens a level,
 * plays its own tutorial or one built from a template or from JSON, feeds steps as text to Do, and
 * then reads the live board, HUD and stock. These are reached through singletons of the running
 * game, so a level has to be open before the helpers that read the board or the HUD are used. Most
 * tests end in one shared check that waits for the tutorial and the turn to settle and then looks
 * for locks, layers and buttons left in tutorial state.
 */
#include <nlohmann/json.hpp>

#include "board/AbstractTile.h"
#include "board/Board.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "board/goals/AbstractLoseCondition.h"
#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "characters/creatures/MovesSign.h"
#include "core/LevelHolds.h"
#include "core/objects/CameraOfLayer.h"
#include "core/objects/Hierarchy.h"
#include "data/catalogues/TileTypeAsset.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "engine/collecting/QVConnectionSpawner.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/reshuffle/ReplaceTile.h"
#include "levelflow/LevelCameras.h"
#include "levelflow/counters/UICounterPanel.h"
#include "levelflow/counters/UICounterPanelConfigurator.h"
#include "platform/animate/Animator.h"
#include "platform/content/ObjectReader.h"
#include "platform/content/Template.h"
#include "platform/draw/Camera.h"
#include "platform/screen/FramePace.h"
#include "platform/touch/Box.h"
#include "screens/level/boosters/CommonPowerUp.h"
#include "screens/level/boosters/PowerUpPanel.h"
#include "screens/level/hud/GameUiController.h"
#include "support/TutorialTest.h"
#include "tiles/TileKind.h"
#include "tutorials/board/MatchPlacer.h"
#include "tutorials/board/TutorialBoardController.h"
#include "tutorials/board/TutorialEmptyLayer.h"
#include "tutorials/board/TutorialWorldRepresentationController.h"
#include "tutorials/guide/OnlookingGuide.h"
#include "tutorials/items/AbstractTutorialItem.h"
#include "tutorials/manager/TutorialsManager.h"
#include "tutorials/scripted/AbstractTutorial.h"
#include "tutorials/scripted/TutorialTriggers.h"

namespace qv {

namespace {

class BoardTutorialsTest : public TutorialTest {
 protected:
  // Several tests below count down from these three: using one Blaster must leave 2.
  BoardTutorialsTest() { Stock().NewPowerUp("Blaster", 3); }

  // Parses the text, builds a model from it, fills in its fields in a second pass and puts an
  // instance of it into the world. The model is local to this call, so the returned reference is
  // to the world's instance. Reading problems are reported with EXPECT because ASSERT cannot be
  // used in a function that returns a value; a misspelt component therefore fails the test but
  // does not stop it.
  SceneObject& CreateObject(const std::string& text) {
    const Json json = Json::parse(text);
    Reading reading("the test");
    ObjectReader reader(reading);
    const auto model = reader.Build(json, "Tutorial");
    reader.FillFields();
    EXPECT_THAT(reading.Problems(), ::testing::IsEmpty());
    return world.Instantiate(*model);
  }

  // Plays these tutorial items in sequence.
  void PlayTutorial(const std::vector<std::string>& items) {
    // Each item becomes a child object with one component, so the order of the vector is the order
    // of the children. An item is either a JSON object with an "is" field or just a quoted
    // component name. Items A and B give two "Step" objects separated by one comma; the first gets
    // none, because children is still empty then.
    std::string children;
    for (const std::string& item : items)
      children +=
          (children.empty() ? "" : ",") + std::string(R"({"name": "Step", "components": [)") + item + "]}";
    CreateObject(R"({"components": [{"is": "SequentialTutorialItem", "ItemId": "Test"}], "children": [)" +
                 children + "]}");
    Tutorials().PlayTutorialItemId("Test");
    // One frame per item and three more, so two items get 5 frames. Items that end at once are
    // over by then, while one that waits for the player is still playing when this returns.
    Step(static_cast<int>(items.size()) + 3);
  }

  // Unlike PlayTutorial this calls no item by its id, so the template has to start by itself
  // within these 14 frames.
  void PlayWorkshopTutorial(const std::string& name) {
    world.Instantiate(*FindTemplate("templates/tutorials/workshop/" + name));
    Step(14);
  }

  // Replaces the tile in this cell with one of this type and the same colour.
  static void ChangeTileType(int type, BoardCoord at) {
    // The old tile is looked up before the spawn, because the new one goes into the same cell. Its
    // colour is still needed for the spawn, so it is removed last.
    const Ref<AbstractTile> old = TileOf({at.row, at.col});
    Match3BoardRenderer::Active()->SpawnSpecificTileAt(at, type, old->tileColor);
    old->RemoveAtOnce();
  }

  static TutorialsManager& Tutorials() { return *TutorialsManager::Current(); }
  static ItemController& Stock() { return *QVManager::Instance()->itemController; }
  static int MovesLeft() { return Match3Manager::Instance()->LoseCondition()->RemainingMoves(); }

  // Waits for the tutorial, the turn and the holds to settle before it looks at anything, so it
  // can follow directly after the last step of a test. It gives the player no input: where a test
  // calls it without following the tutorial first, it also proves that the tutorial ended by
  // itself.
  void ExpectBoardRestored() {
    Do("gone any tutorial\nawait turn\ngone any hold");
    EXPECT_FALSE(world.Find<TutorialEmptyLayer>()->IsLocked());
    for (AbstractTile* tile : ActiveBoardData()->GetAllTilesInBoard()) {
      // Other systems may hold a tile in place at this moment. Only a holder with "Lessons" in its
      // name counts as a lock left behind.
      EXPECT_THAT(tile->LocksOn(TileAbility::BE_MOVED).Holders(),
                  testing::Not(testing::HasSubstr("Lessons")));
      // The layer is checked on each renderer below the tile, not just on the tile itself, since a
      // single part left on the "Tutorials" layer would go on being drawn with the tutorial.
      for (const Renderer* part : tile->Object().FindAllInTree<Renderer>(Search::ALL))
        EXPECT_NE(LayerNames::Render().Name(part->Object().layer), "Tutorials");
    }
    // The booster at index 0 has to be usable again, so a test that calls this needs a level and a
    // stock in which it normally is.
    const GameUiController& hud = *GameUiController::Current();
    EXPECT_TRUE(hud.GetPowerUpActivation(0));
    EXPECT_TRUE(hud.powerUpsCancelButton->IsActiveItself());
    EXPECT_TRUE(hud.pausebuttonContainer->Find<Button>()->interactable);
  }

  // Counts lines, not occurrences: a line that contains the text twice adds 1.
  int CountLogLines(const std::string& part) const {
    return static_cast<int>(
        std::ranges::count_if(log, [&](auto& line) { return line.find(part) != line.npos; }));
  }
};

// Plays the tutorials of five consecutive levels of a planet.
class EveryTutorialTest : public BoardTutorialsTest,
                          public testing::WithParamInterface<std::tuple<std::string, int>> {};

}  // namespace

TEST_P(EveryTutorialTest, CanBeCompletedAndReleasesTheBoard) {
  const auto& [chapter, first] = GetParam();
  // Lets a failing run be repeated with a chosen seed. It is set once, before the first level, so
  // the later levels depend on the random numbers the earlier ones used. Text that is not a number
  // makes std::stoull throw.
  if (const char* seed = std::getenv("QUORVANE_SEED")) world.random.Seed(std::stoull(seed));
  for (int number = first; number < first + 5; ++number) {
    // Levels are opened by numbers from 1 but looked up here from 0, so level 1 asks for index 0.
    // Levels without a tutorial are skipped below.
    const auto names =
        LevelDataController::GetTutorialNamesInLevel(GameLevels::Active(), chapter, number - 1, 0);
    // These tutorials wait for a mission, which this player does not have, or for a tile that only appears by
    // chance.
    if (names.empty() || names.front() == "FirstScrap" || names.front() == "FirstCrystal") continue;
    // Names the tutorial in failure messages, which would otherwise not tell which of the five
    // levels went wrong.
    SCOPED_TRACE(names.front());
    Open(chapter, number);
    Do("follow");
    ExpectBoardRestored();
    EXPECT_TRUE(Tutorials().HasBeenExecutedTutorialItem(names.front()));
    // Completing the tutorial is not enough: the log must also be free of complaints about the
    // swap it shows or about the tutorial itself.
    EXPECT_EQ(CountLogLines("tutorial shows a swap") + CountLogLines("The tutorial "), 0);
  }
}

// Range leaves out its end, so the first levels are 1, 6, 11, 16, 21 and 26. With five levels each
// they cover 1 to 30 without overlap, in twelve tests for the two planets. The step has to stay
// equal to the number of levels played in the test body.
INSTANTIATE_TEST_SUITE_P(Planets, EveryTutorialTest,
                         testing::Combine(testing::Values("Drennos", "Vellumor"), testing::Range(1, 31, 5)),
                         [](auto& info) {
                           // Gives names such as Drennos1 or Vellumor26. GoogleTest accepts only
                           // letters, digits and underscores here, and the names have to be
                           // unique.
                           return std::get<0>(info.param) + ToText(std::get<1>(info.param));
                         });

TEST_F(BoardTutorialsTest, OpeningLevelHasATutorialForEachBoard) {
  // These tutorials would interrupt if such a tile is created by chance.
  for (const char* had : {"FirstCrystal", "FirstColourBomb"}) Card().tutorials.SetExecutedTutorialItem(had);
  Open(GameNames::DRENNOSLEVEL0_MAP, 1);
  for (int board = 0; board < 3; ++board) {
    if (board > 0) {
      // The tutorial of the previous board has just been followed, so its last move may still be
      // running. The board is won only after the turn has come back.
      Do("await turn");
      Match3Manager::Instance()->logic->BoardWon();
    }
    Do("await something to follow");
    // Shows that the tutorial belongs to the expected board and is not a late one from the board
    // before.
    EXPECT_EQ(Match3Manager::Instance()->ActiveBoard()->levelPosition, board);
    Do("follow");
  }
  EXPECT_EQ(CountLogLines("tutorial shows a swap"), 0);
}

TEST_F(BoardTutorialsTest, ShipButtonIsExplainedWhenItAppears) {
  Open("Drennos", 18);
  // The level's own tutorials have to be over first. The check after the two seconds proves that
  // the next tutorial is started by the button's animation and not by time passing.
  Do("follow\ngone any tutorial\nwait 2");
  EXPECT_FALSE(Tutorials().IsPlayingTutorial());
  world.FindNamed("First Button")->Find<Animator>()->Trigger("Appear");
  Do("await something to follow");
  ASSERT_TRUE(Tutorials().CurrentItem());
  EXPECT_EQ(Tutorials().CurrentItem()->ItemId, "Launch");
  // The buttons have to be on the layer that the tutorial camera draws, or they would not be
  // brought forward with the explanation.
  EXPECT_EQ(GetCameraLayer(world.FindNamed("Buttons")->layer),
            TutorialWorldRepresentationController::Current()->tutorialCharacterCamera.Get());
  Do("follow");
  ExpectBoardRestored();
  EXPECT_EQ(CountLogLines("The tutorial "), 0);
}

TEST_F(BoardTutorialsTest, TutorialEndsWithItsBoard) {
  Open(GameNames::DRENNOSLEVEL0_MAP, 1);
  for (const char* next : {"LineTiles", "Bombs"}) {
    // The board is won while its tutorial is still waiting for the player.
    Match3Manager::Instance()->logic->BoardWon();
    // Waits for the old tutorial to disappear first. Without that, the last wait would be
    // satisfied at once by the tutorial that should have ended.
    Do("gone something to follow\nawait ObjectivePopup\nawait something to follow");
    EXPECT_EQ(Tutorials().CurrentItem()->ItemId, next);
  }
  Do("follow");
  EXPECT_EQ(CountLogLines("tutorial shows a swap"), 0);
}

TEST_F(BoardTutorialsTest, GuideIsHiddenInSceneryWhileTeaching) {
  Open("Drennos", 11);
  const Transform& onlooker = world.Find<OnlookingGuide>()->Place();
  // Half a second leaves time for the change of size, here and after the tutorial.
  StepSeconds(0.5f);
  EXPECT_EQ(onlooker.LocalScale(), vec3(0));
  Do("follow\ngone any tutorial");
  StepSeconds(0.5f);
  EXPECT_GT(onlooker.LocalScale().x, 0.5f);
}

TEST_F(BoardTutorialsTest, SavesPowerWhileWaitingForPlayer) {
  Open("Drennos", 12);
  // Lets the start of the level and its animations pass, so that the count covers only the
  // waiting.
  StepSeconds(2);
  int calmFrames = 0;
  // Adds 1 for each frame in which the calm pace is held. All 300 are required, so a single frame
  // at full pace fails the test.
  for (int frame = 0; frame < 300; ++frame, Step()) calmFrames += world.Get<FramePace>().calm.IsHeld();
  EXPECT_EQ(calmFrames, 300);
}

TEST_F(BoardTutorialsTest, CharactersCanBeHighlightedAndRestored) {
  Open("Drennos", 19, false);
  auto& characters = *TutorialWorldRepresentationController::Current();
  const SceneObject& bird = *characters.GetCharacter("ferrulak-character");
  const SceneObject& heroine = *characters.GetCharacter("ysmeraidropper-character");
  // Finds the camera anew on each call, because highlighting moves a character to another layer
  // and so to another camera.
  const auto cameraOf = [&](const SceneObject& who) {
    return GetCameraLayer(characters.GetCharacterLayer(who));
  };
  const Camera* const stage = cameraOf(bird);
  const float depth = stage->depth;
  // Taken before the highlight, to check below that the change of camera does not make the bird
  // jump on the screen.
  const vec3 seen = stage->WorldToScreen(bird.Place().Position());

  characters.HighlightCharacter(bird.name);
  EXPECT_EQ(cameraOf(bird), characters.tutorialCharacterCamera.Get());
  EXPECT_LT(distance(cameraOf(bird)->WorldToScreen(bird.Place().Position()), seen), 0.1f);
  // This depth is that of the bird's original camera. The check therefore also relies on both
  // characters starting on cameras of equal depth.
  EXPECT_EQ(cameraOf(heroine)->depth, depth);

  // A character that another camera shows is brought forward together with that camera.
  SetLayerRecursively(*characters.GetCharacter(heroine.name), "Middleground");
  const float otherDepth = cameraOf(heroine)->depth;
  // The heroine is highlighted twice on purpose. If the second call took the raised depth of 55
  // for the original one, darkening could no longer bring back otherDepth, which is checked below.
  for (const SceneObject* who : {&heroine, &bird, &heroine}) characters.HighlightCharacter(who->name);
  characters.DarkenCharacter(bird.name);
  // Darkening one character must send only that one back: the bird returns to its first camera
  // while the heroine's stays at 55.
  EXPECT_EQ(cameraOf(bird), stage);
  EXPECT_EQ(cameraOf(heroine)->depth, 55);
  characters.DarkenAllHighlightedCharacters();
  EXPECT_EQ(cameraOf(heroine)->depth, otherDepth);
  EXPECT_FALSE(characters.tutorialCharacterCamera->IsActiveAndEnabled());

  Open("Drennos", 25, false);
  PlayWorkshopTutorial("Turns");
  int turnsTaken = 0;
  Owner listener;
  AbstractBaseBehaviour::OnActionStarted.Subscribe(&listener, [&](AbstractBaseBehaviour&) { ++turnsTaken; });
  // One solved move has to start exactly one character action, even after the tutorial has changed
  // the turns.
  Do("solve 1");
  EXPECT_EQ(turnsTaken, 1);
}

TEST_F(BoardTutorialsTest, OnlyHighlightedCharactersHaveTheirCounterAboveOverlay) {
  Open("Vellumor", 7, false);
  auto& characters = *TutorialWorldRepresentationController::Current();
  const float overlayDepth = TutorialBoardController::Current()->tutorialsCamera->depth;
  // The return type is written out because a plain auto would drop the reference and try to return
  // a copy of the panel's object.
  const auto panelOf = [&](const char* name) -> const SceneObject& {
    return characters.GetCharacter(name)->FindInTree<UICounterPanelConfigurator>()->Panel()->Object();
  };
  const SceneObject &lit = panelOf("castervin-character"), &other = panelOf("hulderk-character");
  // Looks up the camera that shows the panel at the time of the call, so the two positions
  // compared below can come from different cameras. Only x and y are kept, as the depth may well
  // differ.
  const auto pixel = [&] { return vec2(CameraShowing(lit)->WorldToScreen(lit.Place().Position())); };
  const vec2 before = pixel();

  characters.HighlightCharacter("castervin-character");
  Step(2);
  EXPECT_GT(CameraShowing(lit)->depth, overlayDepth);
  // The other character's panel is the counterexample: it has to stay below the overlay although
  // both are shown in the same level.
  EXPECT_LT(CameraShowing(other)->depth, overlayDepth);
  EXPECT_LT(distance(pixel(), before), 0.1f);

  characters.DarkenAllHighlightedCharacters();
  Step(2);
  EXPECT_LT(CameraShowing(lit)->depth, overlayDepth);
  EXPECT_LT(distance(pixel(), before), 0.1f);
}

TEST_F(BoardTutorialsTest, SceneryStaysHighlightedUntilOverlayFades) {
  Open("Drennos", 30);
  const Camera& light = *TutorialWorldRepresentationController::Current()->tutorialCharacterCamera;
  const TutorialEmptyLayer& overlay = *world.Find<TutorialEmptyLayer>();
  const SceneObject& countdown = *world.Find<MovesSign>()->bubble;
  EXPECT_EQ(GetCameraLayer(countdown.layer), &light);

  Do("follow 1");
  while (overlay.IsLocked()) Step();
  // Runs from the moment the overlay lets input through until it has faded. The camera has to stay
  // on in each of these frames and may go off only when the tutorial is over.
  for (; overlay.IsFadingOut(); Step()) EXPECT_TRUE(light.IsActiveAndEnabled());
  Do("gone any tutorial");
  EXPECT_FALSE(light.IsActiveAndEnabled());
  EXPECT_NE(GetCameraLayer(countdown.layer), &light);
}

TEST_F(BoardTutorialsTest, StriderWithOneHitLeavesAtFirstMatch) {
  Open("Vellumor", 19, false);
  // An empty cell gives -1, so the wait at the end is satisfied both by another tile in the nest
  // and by no tile at all.
  const auto nestTileType = [] { return TileOf({3, 3}) ? TileOf({3, 3})->tileType : -1; };
  const int occupied = nestTileType();
  // Sets the count to 1 before the tutorial is created, so that the one match taught there is
  // enough to make the character leave.
  PlayTutorial({R"({"is": "SetCharacterActionCountTutorialItems", "characterName": "Fennock",
             "actionType": "MATCHESACTION", "count": 1})"});
  world.Instantiate(*FindTemplate("templates/tutorials/vellumor/Strider"));
  Do("follow\nawait turn");
  EXPECT_TRUE(StepUntil([&] { return nestTileType() != occupied; }));
}

TEST_F(BoardTutorialsTest, OnlyTheTaughtSwapIsPossible) {
  Open("Drennos", 4);
  const std::string before = ActiveBoardData()->ToString();
  const int moves = MovesLeft();
  // Tries swaps away from the taught one, one pair of cells in both directions, then Escape, a
  // resize and minimising. None of this may move a tile, cost a move or end the tutorial.
  Do("link 0 0 0 1\nlift\nlink 1 4 1 5\nlift\nlink 2 3 2 4\nlift\nlink 2 4 2 3\nlift\nkey Escape\nwait 1\n"
     "resize 1280x720\nminimise\nrestore\nwait 1");
  EXPECT_EQ(ActiveBoardData()->ToString(), before);
  EXPECT_EQ(MovesLeft(), moves);
  EXPECT_FALSE(GameUiController::Current()->GetPowerUpActivation(0));

  // The tutorial has to be playable after another change of size, so its cells must be found where
  // they are now and not where they were when it began.
  Do("resize 540x960\nfollow");
  ExpectBoardRestored();
  EXPECT_EQ(MovesLeft(), moves - 1);
}

TEST_F(BoardTutorialsTest, LeavingOrLosingDuringTutorialCleansUp) {
  Open("Drennos", 4);
  // Opening the level again leaves the first one in the middle of its tutorial. Nothing of it may
  // carry over into the new board.
  Open("Drennos", 4, false);
  ExpectBoardRestored();

  Open("Drennos", 7);
  Match3Logic::OnLoseGame();
  Step(2);
  EXPECT_FALSE(Tutorials().IsPlayingTutorial());
  EXPECT_FALSE(world.Find<TutorialHandController>());
  // This hold is not part of a level object, so one that is left behind would also stop reshuffles
  // in the next level.
  EXPECT_FALSE(LevelHolds::reshuffle.IsHeld());
}

TEST_F(BoardTutorialsTest, BoosterTutorialAllowsOnlyShownUseForFree) {
  Open("Drennos", 5);
  Do("follow 1\nwait 1");
  const std::string before = ActiveBoardData()->ToString();
  // Draws the booster's path over other cells than the shown ones, once along a row and once down
  // a column. The board must not change, and the booster has to stay selected so that the right
  // path can still be drawn.
  Do("link 0 0 0 1 0 2 0 3\nlift\nwait 0.3\nlink 3 1 4 1 5 1\nlift\nwait 1");
  EXPECT_EQ(ActiveBoardData()->ToString(), before);
  EXPECT_TRUE(AbstractPowerUp::usingPUP);
  Do("follow");
  ExpectBoardRestored();
  EXPECT_EQ(Stock().GetPowerUpUsesLeft("KR6"), 0);

  Open("Drennos", 8);
  // The touch on 2 2 is not the shown cell and must cost nothing, so the count stays 7. Only
  // following the tutorial brings it to 6.
  Do("follow 1\nwait 1\ntouch 2 2\nwait 1\nowns 7 Blaster\nfollow\nowns 6 Blaster");
}

TEST_F(BoardTutorialsTest, ToolboxReopensIfClosedDuringTutorial) {
  Open("Drennos", 5);
  const auto& toolbox = *world.Find<PowerUpsUiButton>();
  // Whatever the press does at first, the toolbox has to be showing a second later, and it has to
  // be closed again once the tutorial has been followed.
  Do("press Toolbox\nwait 1");
  EXPECT_TRUE(toolbox.IsShowing());
  Do("follow\nwait 1");
  EXPECT_FALSE(toolbox.IsShowing());
  ExpectBoardRestored();

  Open("Vellumor", 4);
  Do("follow\nwait 1");
  EXPECT_FALSE(world.Find<PowerUpsUiButton>()->IsShowing())
      << "the toolbox must be closed, or the next press would do nothing";
}

TEST_F(BoardTutorialsTest, TutorialCanBePausedWhileWaitingForSwap) {
  Open("Drennos", 6);
  // The first Escape opens the pause window and the second closes it. Following the tutorial
  // afterwards shows that it went on waiting for the same swap.
  Do("wait 2\nkey Escape\nawait PausePopup\nwait 1\nkey Escape\ngone PausePopup\nfollow");
  ExpectBoardRestored();
}

TEST_F(BoardTutorialsTest, TutorialShownOverPauseEndsWithItsSwap) {
  Open("Drennos", 5, false);
  Do("key Escape\nawait PausePopup");
  // Launched while the pause window is already open, so its popup and the pause window are on the
  // screen together.
  world.Instantiate(*FindTemplate<AbstractTutorial>("templates/lessons/long_matches")).LaunchTutorial();
  Do("await TutorialPopup\nwait 1\npress PausePopup/Continue\ngone PausePopup\nfollow");
  ExpectBoardRestored();
}

TEST_F(BoardTutorialsTest, TutorialClosedBehindPauseStillShowsLastText) {
  Open("Drennos", 5, false);
  auto& tutorial = world.Instantiate(*FindTemplate<AbstractTutorial>("templates/lessons/long_matches"));
  // These fields decide what happens after the first popup, so they are set on the instance before
  // it is launched.
  tutorial.hasSecondTutorialPopUp = true;
  tutorial.endTutorialPopUpText = "lesson_match";
  tutorial.LaunchTutorial();
  Do("await TutorialPopup\nwait 1");
  // Opens the pause window over the popup and then closes the popup from behind it, without the
  // player's press. After the pause, the tutorial still has to go on to its swap and then show the
  // second text.
  WindowManager::Instance()->NavigateTo(WindowId::PausePopup);
  WindowManager::Instance()->ClosePopup(WindowId::TutorialPopup);
  Do("await PausePopup\nwait 1\npress PausePopup/Continue\ngone PausePopup\nfollow 1\n"
     "await TutorialPopup\nfollow");
  ExpectBoardRestored();
}

TEST_F(BoardTutorialsTest, TutorialGroupAllowsActionsOfItsItems) {
  Open("Drennos", 8, false);
  // The group is not over while this item is waiting.
  CreateObject(
      R"({"components": [{"is": "UITutorialItem", "groupId": "basics", "text": "lesson_score", "ItemId": "Last"}]})");
  // The item text is only a list of fields, which is put after "groupId" and "ItemId" in one
  // component. The steps run between waiting for the tutorial and waiting for it to be gone, so
  // each item has to be over before the next one with the same id is created.
  const auto play = [this](const std::string& item, const std::string& steps) {
    CreateObject(R"({"components": [{"groupId": "basics", "ItemId": "Now", )" + item + "}]}");
    Tutorials().PlayTutorialItemId("Now");
    Do("await any tutorial\n" + steps + "\ngone any tutorial\nawait turn\ngone any hold");
  };
  play(R"("is": "UITutorialItem", "text": "lesson_match", "manageInputLocking": false)", "follow");
  play(R"("is": "PowerUpPushedTutorialItem")", "press Blaster\ntouch 5 5");
  // The tile at row 1, column 4 moves down to row 2, column 4 and completes the line with columns
  // 2 and 3.
  play(R"("is": "MatchBoardTutorialItem", "applyDarkness": false, "tutorialBoardConfig": {
           "tutorialTiles": [{"row": 2, "col": 2}, {"row": 2, "col": 3}],
           "tutorialTileToMove": {"row": 1, "col": 4, "dir": "Down"}})",
       "follow");
  // Ordinary moves have to work again although one item of the group has not been played.
  Do("solve 2\nawait turn");
}

TEST_F(BoardTutorialsTest, BoostersStayDisabledUntilTutorialHighlightsOne) {
  Open("Drennos", 8, false);
  Do("own 3 Saw");
  const GameUiController& hud = *GameUiController::Current();
  // Index 0 is the Blaster and index 1 the Saw.
  const auto blasterAndSaw = [&] {
    return std::pair(hud.GetPowerUpActivation(0), hud.GetPowerUpActivation(1));
  };
  PlayTutorial({R"("PowerUpPushedTutorialItem")",
                R"({"is": "PowerUpUseTutorialItem", "tiles": [{"row": 5, "col": 5}]})"});
  // One of the three Blasters is used, which leaves 2. Both buttons have to stay disabled even
  // though the tutorial is over.
  Do("press Blaster\ntouch 5 5\nowns 2 Blaster\ngone any tutorial\nawait turn");
  EXPECT_EQ(blasterAndSaw(), std::pair(false, false));

  // This item gives the player unlimited uses, which redraws all buttons.
  PlayTutorial({R"({"is": "UIPowerUpTutorialItem", "powerUp": 1, "activateAllPowerUps": false})"});
  Do("await something to follow");
  // The powerUp 1 of the item is the button at index 0, so the Blaster is enabled and the Saw must
  // stay off in spite of the redraw.
  EXPECT_EQ(blasterAndSaw(), std::pair(true, false));
  Do("follow");
}

TEST_F(BoardTutorialsTest, TutorialDeselectsBoosterWithoutCost) {
  Stock().SetPowerUp("Saw", 1);
  for (const auto& [chapter, number] : {std::pair{"Drennos", 8}, {GameNames::DRENNOSLEVEL0_MAP, 1}}) {
    Load(chapter, number, true);
    // Presses the button again in each step until a booster is in use, which catches the first
    // moment the level accepts it. The wait ends with that press, so the booster is not pressed a
    // second time and deselected.
    StepUntil([&] {
      for (AbstractPowerUp* booster : world.FindAll<AbstractPowerUp>())
        if (booster->powerUpKey == "Saw") booster->PressPowerUpButton();
      return static_cast<bool>(AbstractPowerUp::usingPUP);
    });
    ASSERT_TRUE(AbstractPowerUp::usingPUP);
    Do("follow\nawait turn");
    // The Saw was selected but not used, so the tutorial has to put it back without taking it from
    // the stock.
    EXPECT_EQ(Stock().GetPowerUpUsesLeft("Saw"), 1);
  }
}

TEST_F(BoardTutorialsTest, InterruptedBoosterTutorialGivesGiftOnlyOnce) {
  Open("Drennos", 8);
  Do("owns 7 Blaster");
  // Loads the level again in the middle of the tutorial. The count has to stay 7, and the tutorial
  // must not start over and give its gift again.
  Load("Drennos", 8, true);
  Do("await turn\nwait 1\nowns 7 Blaster");
  EXPECT_FALSE(Tutorials().IsPlayingTutorial());
}

TEST_F(BoardTutorialsTest, SwapTutorialDeselectsBoosterWhileWaiting) {
  Open("Drennos", 1, false);
  // Sets the board in motion, so that the item below has to wait for it to become stable and there
  // is time to select a booster.
  Do("move");
  PlayTutorial({R"({"is": "LockBoardTutorialItem", "waitForStableBoard": true, "tutorialBoardConfig": {
             "tutorialTiles": [{"row": 3, "col": 1}, {"row": 3, "col": 2}],
             "tutorialTileToMove": {"row": 2, "col": 3, "dir": "Down"}}})"});
  ASSERT_TRUE(Tutorials().IsPlayingTutorial());
  for (AbstractPowerUp* booster : world.FindAll<AbstractPowerUp>())
    if (booster->powerUpKey == "Blaster") booster->PressPowerUpButton();
  // Without this the last check would also pass if the press had done nothing.
  ASSERT_TRUE(AbstractPowerUp::usingPUP);
  Step();
  EXPECT_FALSE(AbstractPowerUp::usingPUP);
}

TEST_F(BoardTutorialsTest, SwapTutorialIsSkippedIfItsTilesChanged) {
  Open("Drennos", 3, false);
  // Always gives another colour from 1 to 4: 1 becomes 2, 3 becomes 4 and 4 becomes 1.
  ReplaceTile(*TileOf({3, 3}), TileOf({3, 3})->tileColor % 4 + 1, false);
  world.Instantiate(*FindTemplate("templates/tutorials/drennos/CrystalBomb"));
  // The tutorial has to appear and then end with no input, because the swap it needs no longer
  // makes its match. The log line counted below is the one that other tests require to be absent.
  Do("await any tutorial");
  ExpectBoardRestored();
  EXPECT_GT(CountLogLines("tutorial shows a swap"), 0);
}

TEST_F(BoardTutorialsTest, SwapIsPlacedAgainAfterExplosion) {
  Owner listener;
  // Subscribed before the level is loaded, as the event comes during loading. Both tutorials then
  // exist from the start, and the swap of the second has to survive what the first does to the
  // board.
  Match3Logic::OnLevelLoaded.Subscribe(&listener, [this] {
    for (const char* tutorial : {"Saw", "Metal"})
      world.Instantiate(*FindTemplate("templates/tutorials/drennos/" + std::string(tutorial)));
  });
  Load("Drennos", 8, false);
  Do("await something to follow\nfollow");
  ExpectBoardRestored();
}

TEST_F(BoardTutorialsTest, SwapIsPlacedAgainAfterEarlyMove) {
  Owner listener;
  // Destroys a tile as soon as the game starts, before the player is shown anything, so a swap
  // prepared earlier may no longer fit the board.
  Match3Logic::OnStartGame.Subscribe(&listener, [](int) { TileOf({3, 0})->Destroy(); });
  Load("Vellumor", 7, true);
  Do("await something to follow\nfollow");
  ExpectBoardRestored();
}

TEST_F(BoardTutorialsTest, HandHidesOnTouchAndReturns) {
  Open("Drennos", 4);
  TutorialBoardController& board = *TutorialBoardController::Current();
  const Ref<SceneObject> hand = board.handHelperConfig.helperHand;
  // The hand normally takes no touches. Its box is switched on only so that the tap below can hit
  // it.
  EXPECT_FALSE(hand->Find<Box>()->IsEnabled());
  hand->Find<Box>()->SetEnabled(true);
  // The hand is drawn by the tutorial camera, so its place on the screen has to be worked out with
  // that one.
  const vec3 seen = board.tutorialsCamera->WorldToScreen(hand->Place().Position());
  Do(Format("tap {} {}\nwait 1", seen.x, seen.y));
  EXPECT_FALSE(hand->IsActive());
  // The hand comes back after the configured time without a touch.
  StepSeconds(board.handHelperConfig.autoStartTime);
  EXPECT_TRUE(hand->IsActive());
}

TEST_F(BoardTutorialsTest, ItemsWithInvalidTargetsEndImmediately) {
  Open("Drennos", 1, false);
  // With no Blaster in stock, the items that wait for a booster have nothing to wait for.
  Stock().SetPowerUp("Blaster", 0);
  // Covers a missing configuration, a row far outside the board and a move up from row 0, which
  // would leave the board, followed by items without a usable booster or amount.
  for (const char* item :
       {R"({"is": "MatchBoardTutorialItem"})",
        R"({"is": "MatchBoardTutorialItem", "tutorialBoardConfig": {"tutorialTiles": [{"row": 0, "col": 0}],
               "tutorialTileToMove": {"row": 40, "col": 2, "dir": "Up"}}})",
        R"({"is": "MatchBoardTutorialItem", "tutorialBoardConfig": {"tutorialTiles": [{"row": 1, "col": 2}],
               "tutorialTileToMove": {"row": 0, "col": 2, "dir": "Up"}}})",
        // A pair of power tiles that has already been used.
        R"({"is": "MatchBoardTutorialItem", "tutorialBoardConfig": {"spawnsTilesForTutorials": false,
               "tutorialTiles": [{"row": 3, "col": 3}], "tutorialTileToMove": {"row": 3, "col": 2, "dir": "Right"}}})",
        R"({"is": "PowerUpUseTutorialItem", "tiles": [{"row": 0, "col": 0}]})",
        R"({"is": "BrivoPowerUpUseTutorialItem", "tiles": [{"row": 3, "col": 3}]})",
        R"({"is": "SetPowerUpAmountTutorialItem"})", R"("PowerUpPushedTutorialItem")",
        R"("CommonPowerUpPushedTutorialItem")"}) {
    SCOPED_TRACE(item);
    PlayTutorial({item, R"("FinishTutorialItem")"});
    Step(3);
    EXPECT_FALSE(Tutorials().IsPlayingTutorial());
    ExpectBoardRestored();
  }

  // Each expected error is announced before the item that causes it is played.
  ExpectError("Nobody doesn't exists");
  PlayTutorial({R"({"is": "HighlightCharacterTutorialItem", "characterName": "Nobody"})"});
  ExpectError("Nobody else doesn't exists");
  PlayTutorial({R"({"is": "SetCharacterTurnTutorialItem", "characterName": "Nobody else"})"});
  ExpectError("booster not found");
  PlayTutorial({R"({"is": "ActivatePowerUpTutorialItem", "powerUp": 40})"});
  for (const char* item : {"LockAllAndUnlockTilesTutorialItem", "HighlightTilesTutorialItem"}) {
    ExpectError("all of its cells are missing");
    PlayTutorial({Format(R"({"is": "{}", "tiles": [{"row": 40, "col": 0}]})", item)});
    ExpectBoardRestored();
  }
  ExpectError("did not make a match");
  // The moved tile would land on row 3, column 2, far from the other tile at 5 5, so no line can
  // come about. The error is reported, yet the item can still be followed to its end.
  PlayTutorial(
      {R"({"is": "MatchBoardTutorialItem", "tutorialBoardConfig": {"hasAutoCorrectNeighborTiles": true,
             "tutorialTiles": [{"row": 5, "col": 5}], "tutorialTileToMove": {"row": 2, "col": 2, "dir": "Down"}}})"});
  Do("error did not make a match\nfollow");
  ExpectBoardRestored();

  Open("Drennos", 3, false);
  // This cell is inside the board but empty. The error has to be the same as for a row that does
  // not exist, and the check makes sure that the level still has this gap.
  ASSERT_TRUE(GetBoardPiece(0, 2)->IsEmpty());
  ExpectError("all of its cells are missing");
  PlayTutorial({R"({"is": "LockAllAndUnlockTilesTutorialItem", "tiles": [{"row": 0, "col": 2}]})"});
  ExpectBoardRestored();
}

TEST_F(BoardTutorialsTest, TutorialForLockedBoosterIsSkipped) {
  Open("Drennos", 1, false);
  // The keys under "with" name a path of child objects, then a component and its field, and
  // replace the values of the template for this one instance.
  CreateObject(R"({"name": "Test", "template": "templates/lessons/booster", "with": {
             "Gift/SetPowerUpAmountTutorialItem.powerUpName": "KR6", "Offer/ActivatePowerUpTutorialItem.powerUp": 2,
             "Press/Say/UIPowerUpTutorialItem.powerUp": 2, "Calm/PowerUpDeactivateInfiniteModeTutorialItem.powerUp": 2
         }})");
  ExpectError("nothing to point at");
  Tutorials().PlayTutorialItemId("Test");
  // Nothing is pressed here: with the booster locked, the whole sequence has to run through by
  // itself.
  StepSeconds(3);
  ExpectBoardRestored();
}

TEST_F(BoardTutorialsTest, CellsOutsideTheBoardAreIgnored) {
  Open("Drennos", 1, false);
  // A reference, so the comparison below sees the cells that are lit at that time.
  const TutorialCells& lit = world.Find<TutorialEmptyLayer>()->windows;
  PlayTutorial(
      {R"({"is": "HighlightTilesTutorialItem", "tiles": [{"row": 40, "col": 0}, {"row": 1, "col": 1}]})"});
  EXPECT_EQ(lit, (TutorialCells{{1, 1}}));
  // Unlocks what the previous item left highlighted, so that the next item starts from a free
  // board.
  PlayTutorial(
      {R"("UnlockBoardTutorialItem")",
       R"({"is": "LockAllAndUnlockTilesTutorialItem", "tiles": [{"row": 40, "col": 0}, {"row": 3, "col": 3}]})"});
  EXPECT_TRUE(TileOf({3, 3})->IsUserMoveable());
  EXPECT_FALSE(TileOf({1, 1})->IsUserMoveable());
  PlayTutorial({R"("UnlockBoardTutorialItem")"});
  ExpectBoardRestored();

  // This reference turns empty when the tile is destroyed, which shows below that the booster hit
  // the valid cell in spite of the invalid one before it.
  const Ref<AbstractTile> target = TileOf({3, 3});
  PlayTutorial(
      {R"("PowerUpPushedTutorialItem")",
       R"({"is": "PowerUpUseTutorialItem", "tiles": [{"row": 40, "col": 0}, {"row": 3, "col": 3}]})"});
  Do("press Blaster\nwait 1\ntouch 3 3\nowns 2 Blaster\nawait turn");
  EXPECT_FALSE(target);
}

TEST_F(BoardTutorialsTest, PlacedSwapIsPossibleWithoutOtherMatches) {
  Open("Drennos", 1, false);
  TutorialBoardConfig config;
  config.tutorialTiles = {{{3, 1}}, {{3, 2}}};
  // The tile at row 2, column 3 moves down and completes row 3 from column 1 to 3.
  config.tutorialTileToMove = {{2, 3}, 0, layout::DirectionToMoveTile::Down};
  config.hasAutoCorrectNeighborTiles = true;
  for (int round = 0; round < 40; ++round) {
    // The second argument runs through 1, 2, 3 and then 1 again. The colour is read back from the
    // board instead of being assumed.
    MatchPlacer::PlaceMatch(config, 1 + round % 3);
    const int color = TileOf({2, 3})->tileColor;
    EXPECT_EQ(TileOf({3, 1})->tileColor, color);
    EXPECT_EQ(TileOf({3, 2})->tileColor, color);
    // The tile at 3 3 must not complete the line before the swap, and 3 0 or 3 4 would make it
    // longer. The tiles at 4 3 and 2 2 touch the landing cell and the moved tile.
    for (TutorialTileLayerInfo beside : TutorialCells{{3, 3}, {3, 4}, {3, 0}, {4, 3}, {2, 2}})
      EXPECT_NE(TileOf(beside)->tileColor, color);
    // The swap sends the tile at 3 3 up to 2 3, so these neighbours must not share its colour, or
    // it could make a second match there.
    for (TutorialTileLayerInfo besideMoved : TutorialCells{{1, 3}, {2, 2}, {2, 4}})
      EXPECT_NE(TileOf(besideMoved)->tileColor, TileOf({3, 3})->tileColor);
    // The prepared board must not contain a finished match, which would go off before the player
    // does anything.
    EXPECT_FALSE(MatchesFinder().FindMatches(*ActiveBoardData(), true));
  }

  // No other colour is available.
  Match3BoardRenderer::Active()->maximumNumBoardColors = 1;
  // The line now takes in 3 0 as well. With a single colour the neighbours cannot be made
  // different, and the placer still has to finish and set the tile.
  config.tutorialTiles.push_back({{3, 0}});
  MatchPlacer::PlaceMatch(config);
  EXPECT_EQ(TileOf({3, 0})->tileColor, 1);
}

TEST_F(BoardTutorialsTest, PlacingLaterSwapKeepsFirstOne) {
  for (int seed = 1; seed <= 30; ++seed) {
    SCOPED_TRACE(seed);
    Load("Vellumor", 9, true);
    world.random.Seed(static_cast<std::uint64_t>(seed));
    // There is no manager until the level is up, so it is tested before its logic is asked.
    StepUntil([] { return Match3Manager::Instance() && Match3Manager::Instance()->logic->IsPlaying(); });
    EXPECT_FALSE(MatchesFinder().FindMatches(*ActiveBoardData(), true));
  }
}

TEST_F(BoardTutorialsTest, PreparedSwapChangesNoVisibleTiles) {
  for (int seed = 1; seed <= 6; ++seed) {
    SCOPED_TRACE(seed);
    // The record of the previous round would keep the tutorial from being shown again.
    Card().tutorials.RemoveExecutedTutorialItem("LastOrders");
    // Seeded before the level is opened, so each round begins with another board.
    world.random.Seed(static_cast<std::uint64_t>(seed));
    Open("Vellumor", 8);
    const std::string before = ActiveBoardData()->ToString();
    Do("press Continue\nawait Yellow tiles make Tibbel move Pellisk off his cells.\nwait 1");
    // The swap has to be in place before the board is seen. Reaching the text must not change a
    // single tile.
    EXPECT_EQ(ActiveBoardData()->ToString(), before);
  }
}

TEST_F(BoardTutorialsTest, PlacingOnVisibleBoardChangesOnlyConflictingTiles) {
  Open("Drennos", 1, false);
  const auto paint = [](int row, int col, int color) { ReplaceTile(*TileOf({row, col}), color, false); };
  // Colours 2, 3 and 4 alternate along the diagonals, so neighbours always differ and nothing
  // matches: 3 3 gets 2 + 6 % 3 = 2 and 3 4 gets 2 + 7 % 3 = 3. Colour 1 is kept free for the
  // swap.
  for (const AbstractTile* tile : ActiveBoardData()->GetAllTilesInBoard())
    paint(tile->Position().row, tile->Position().col, 2 + (tile->Position().row + tile->Position().col) % 3);
  // The first three make up the taught swap. The tiles at 2 1 and 4 2 have the same colour and
  // touch the line, but form only pairs in their columns, so they are no conflict and must be left
  // alone.
  for (auto [row, col] : {std::pair(3, 1), {3, 2}, {2, 3}, {2, 1}, {4, 2}}) paint(row, col, 1);

  const auto countChanges = [&] {
    const std::string before = ActiveBoardData()->ToString();
    PlayTutorial(
        {R"({"is": "MatchBoardTutorialItem", "tutorialBoardConfig": {"hasAutoCorrectNeighborTiles": true,
               "useRandomColor": false, "specificColor": 1, "tutorialTiles": [{"row": 3, "col": 1}, {"row": 3, "col": 2}],
               "tutorialTileToMove": {"row": 2, "col": 3, "dir": "Down"}}})"});
    // Changes must not show before the overlay has come in.
    for (; world.Find<TutorialEmptyLayer>()->IsFadingIn(); Step())
      EXPECT_EQ(ActiveBoardData()->ToString(), before);
    Step(2);
    const std::string after = ActiveBoardData()->ToString();
    // Ends the tutorial without its swap, so the next count starts from the same board.
    TutorialBoardController::Current()->StopAllTutorials();
    Step(2);
    // Adds 1 for each position at which the two texts differ. Both have to be of equal length, and
    // a changed tile has to change one character for this to be a number of tiles.
    return std::inner_product(before.begin(), before.end(), after.begin(), 0, std::plus(),
                              std::not_equal_to());
  };
  EXPECT_EQ(countChanges(), 0);
  paint(3, 4, 1);  // would make a line of four
  EXPECT_EQ(countChanges(), 1);
  EXPECT_NE(TileOf({3, 4})->tileColor, 1);
  paint(2, 5, TileOf({3, 3})->tileColor);  // would match the tile that is swapped away
  // The tile from 3 3 has colour 2 and would land at 2 3. With 2 4, which is 2 + 6 % 3 = 2, and
  // the repainted 2 5 it would make a line, so one tile has to change.
  EXPECT_EQ(countChanges(), 1);
}

TEST_F(BoardTutorialsTest, SecondSwapUsesColorBombFromFirst) {
  Open("Drennos", 2);
  Do("follow 1");
  StepUntil([] { return TileOf({3, 4}) && TileOf({3, 4})->tileType == TileKind::COLOR_BOMB; });
  // Kept to compare the tile itself and not its type: the second lesson has to use the bomb the
  // player made, not a new one in the same cell.
  const Ref<AbstractTile> made = TileOf({3, 4});
  Do("await something to follow");
  EXPECT_EQ(TileOf({3, 4}), made.Get());
}

TEST_F(BoardTutorialsTest, CellsAndButtonsCanBeLockedIndividually) {
  Open("Drennos", 1, false);
  const TutorialEmptyLayer& overlay = *world.Find<TutorialEmptyLayer>();
  PlayWorkshopTutorial("Cells");
  // Both cells are lit, but only 3 3 can be moved: being visible and being unlocked are separate.
  EXPECT_EQ(overlay.windows, (TutorialCells{{1, 1}, {3, 3}}));
  EXPECT_TRUE(TileOf({3, 3})->IsUserMoveable());
  EXPECT_FALSE(TileOf({1, 1})->IsUserMoveable());
  // The button itself stays active while input to boosters is switched off as a whole. The next
  // tutorial turns this round.
  EXPECT_TRUE(GameUiController::Current()->GetPowerUpActivation(0));
  EXPECT_FALSE(AbstractPowerUp::isPowerUpsInputEnabled);

  PlayTutorial({R"({"is": "LockPowerUpTutorialItem", "deactivateAllPowerUps": false, "powerUp": 1})",
                R"("PowerUpsInputUnlockItem")"});
  EXPECT_FALSE(GameUiController::Current()->GetPowerUpActivation(0));
  EXPECT_TRUE(AbstractPowerUp::isPowerUpsInputEnabled);
  PlayTutorial({R"("UnlockBoardTutorialItem")"});
  ExpectBoardRestored();

  PlayWorkshopTutorial("Goal");
  Do("await This is what the level wants, and how many are left.\nfollow");
  ExpectBoardRestored();

  PlayWorkshopTutorial("ShortLasso");
  EXPECT_TRUE(Tutorials().IsPlayingTutorial());
  Do("press KR6\nlink 3 3\nlift\nowns 1 KR6");
  ExpectBoardRestored();
}

TEST_F(BoardTutorialsTest, ScriptedSwapBlocksBoardUntilMade) {
  Open("Drennos", 6);
  const int moves = MovesLeft();
  Do("link 6 3 6 4\nlift\nwait 1");
  EXPECT_EQ(MovesLeft(), moves);
  Do("follow");
  ExpectBoardRestored();
  Do("solve 1");
  // One move for the scripted swap and one for the solved move; the refused link costs nothing.
  EXPECT_EQ(MovesLeft(), moves - 2);
}

TEST_F(BoardTutorialsTest, SequenceGoalAnnouncesFirstCompletedColor) {
  Open("Vellumor", 13);
  // Gives enough moves for the loop below, which may need up to 30 before a colour is complete.
  Do("follow\nmoves 99");
  const auto isPopupOpen = [] { return WindowManager::Current()->IsOpen(WindowId::TutorialPopup); };
  for (int move = 0; move < 30 && !isPopupOpen(); ++move) Do("move\nwait 2.5");
  Do("await Done. Now the next colour counts.\nfollow");
  ExpectBoardRestored();
}

TEST_F(BoardTutorialsTest, FirstRemainingScrapIsHighlighted) {
  Open("Drennos", 12, false);
  Tutorials().ActivateGenerator();
  world.Instantiate(*FindTemplate("templates/tutorials/drennos/FirstScrap"));
  Step(2);
  auto& scrap = *FindTemplate<AbstractTile>("templates/board/QVTile_MissionTile");
  // The level does not bring this tile, so its template is added before one can be spawned.
  Match3BoardRenderer::Active()->tileTemplates.push_back(scrap.Object());
  ChangeTileType(scrap.tileType, {1, 3});
  // This scrap is gone before it can be explained. No tutorial may be left waiting for it, and the
  // next scrap still has to be explained.
  TileOf({1, 3})->Destroy();
  StepSeconds(3);
  ExpectBoardRestored();
  ChangeTileType(scrap.tileType, {1, 1});
  Do("await something to follow");
  EXPECT_EQ(world.Find<TutorialEmptyLayer>()->windows, (TutorialCells{{1, 1}}));
  Do("follow");
  ExpectBoardRestored();
}

TEST_F(BoardTutorialsTest, RandomPowerTileIsExplainedOnce) {
  Load("Drennos", 1, true);
  Do("await turn");
  for (const int type : {TileKind::CRYSTAL_BOMB, TileKind::COLOR_BOMB}) {
    ChangeTileType(type, {3, 4});
    Do("await something to follow");
    EXPECT_EQ(world.Find<TutorialEmptyLayer>()->windows, (TutorialCells{{3, 4}}));
    Do("follow");
    ExpectBoardRestored();
  }
  // The first round has already explained the crystal bomb, so in a newly loaded level the same
  // tile must bring nothing up.
  Load("Drennos", 1, true);
  Do("await turn");
  ChangeTileType(TileKind::CRYSTAL_BOMB, {3, 4});
  StepSeconds(2);
  EXPECT_FALSE(Tutorials().IsPlayingTutorial());
}

TEST_F(BoardTutorialsTest, KnownPowerTilesAreNotExplainedAgain) {
  // Having played the lesson about making this bomb also counts as knowing it. The colour bomb at
  // the end has no such record and is still explained.
  Card().tutorials.SetExecutedTutorialItem("CrystalBomb");
  Load("Drennos", 1, true);
  Do("await turn");
  ChangeTileType(TileKind::CRYSTAL_BOMB, {3, 4});
  StepSeconds(2);
  EXPECT_FALSE(Tutorials().IsPlayingTutorial());
  ChangeTileType(TileKind::COLOR_BOMB, {3, 2});
  Do("await something to follow");
}

TEST_F(BoardTutorialsTest, PowerTileExplanationWaitsForOtherTutorials) {
  Open("Drennos", 2);
  // The tile appears while the level's own tutorial is running, so its explanation has to wait
  // until that has been followed.
  ChangeTileType(TileKind::CRYSTAL_BOMB, {6, 1});
  Do("follow 2\nawait something to follow");
  ASSERT_EQ(Tutorials().CurrentItem()->ItemId, "FirstCrystal");
  // Without a lit cell the loop below would check nothing. It compares types and not positions,
  // because the tile may have moved in the meantime.
  ASSERT_FALSE(world.Find<TutorialEmptyLayer>()->windows.empty());
  for (const TutorialTileLayerInfo& cell : world.Find<TutorialEmptyLayer>()->windows)
    EXPECT_EQ(TileOf(cell)->tileType, TileKind::CRYSTAL_BOMB);
}

TEST_F(BoardTutorialsTest, TutorialDelaysCoinCollection) {
  Open("Vellumor", 3, false);
  int collected = 0;
  Owner listener;
  // Takes whatever arguments the event passes, since only the number of calls matters.
  world.Find<QVConnectionSpawner>()->OnTilesCollected.Subscribe(&listener, [&](auto&&...) { ++collected; });
  PlayWorkshopTutorial("Coins");
  Do("follow 1\nwait 3");
  // Three seconds are given in which coins could be collected. None may be until the tutorial has
  // been followed to its end.
  EXPECT_EQ(collected, 0);
  Do("follow\nwait 2");
  ExpectBoardRestored();
  EXPECT_GT(collected, 0);
}

TEST_F(BoardTutorialsTest, CagedGemCanBePlaced) {
  Open("Vellumor", 1, false);
  const int bars = TileTypeAsset::Get().GetTileByName("MetalGemBlocker");
  TutorialBoardConfig config{.useRandomColor = false, .specificColor = 2};
  // The caged gem is at 2 2 and a plain one at 2 3. The tile from 1 4 moves down to 2 4 and
  // completes the row.
  config.tutorialTiles = {{{2, 2}, bars, 1}, {{2, 3}}};
  config.tutorialTileToMove = {{1, 4}, 0, layout::DirectionToMoveTile::Down};
  config.hasAutoCorrectNeighborTiles = true;
  MatchPlacer::PlaceMatch(config);
  const Ref<AbstractTile> placed = TileOf({2, 2});
  EXPECT_EQ(placed->tileType, bars);
  Do("swap 1 4 2 4\nwait 1\nawait turn");
  // The single match has to remove the tile that was placed in the cage.
  EXPECT_FALSE(placed);
}

TEST_F(BoardTutorialsTest, TriggeredTutorialsRunInOrderAndAllowSwaps) {
  Load("Drennos", 1, false);
  world.Instantiate(*FindTemplate<TutorialTriggerController>("templates/tutorials/workshop/Triggers"))
      .InitComponent();
  Do("await Swap two tiles to line up three of a colour.\nfollow\nown 1 KR6");
  // The booster is used while the popup is open, so the tutorial must not block it. Its path over
  // row 3 takes the only KR6, and the next text has to come after that.
  Do("solve 1\nawait TutorialPopup\npress Toolbox\npress KR6\nlink 3 2 3 3 3 4\nlift\nowns 0 KR6\n"
     "await Done. Now the next colour counts.\nfollow");
  ExpectBoardRestored();
}

}  // namespace qv
