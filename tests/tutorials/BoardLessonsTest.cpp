/*
 * Plays lessons inside the running game and checks that they teach what they should and then give
 * the board back. Open loads a level with or without its own lessons and waits until it can be
 * played, so it has to come before anything that reads the active board. Do then acts as the
 * player through a text script, while Teach builds a lesson from JSON items and starts it through
 * the tutorials manager. Many tests end with ExpectBoardGivenBack, which looks for locks, layers
 * and buttons that a lesson may have left changed.
 */
#include <nlohmann/json.hpp>

#include "board/AbstractTile.h"
#include "board/Board.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "board/goals/AbstractLoseCondition.h"
#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "core/LevelHolds.h"
#include "core/bundles/TobrinAssetBundleManager.h"
#include "core/objects/CameraOfLayer.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "debug/player/GameSteps.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/loading/LevelLayouts.h"
#include "platform/content/ObjectReader.h"
#include "platform/draw/Camera.h"
#include "platform/program/TouchScript.h"
#include "screens/level/boosters/CommonPowerUp.h"
#include "screens/level/hud/GameUiController.h"
#include "support/HubTest.h"
#include "tutorials/board/MatchPlanter.h"
#include "tutorials/board/TutorialBoardController.h"
#include "tutorials/board/TutorialEmptyLayer.h"
#include "tutorials/board/TutorialWorldRepresentationController.h"
#include "tutorials/items/AbstractTutorialItem.h"
#include "tutorials/manager/TutorialsManager.h"
#include "tutorials/scripted/TutorialTriggers.h"

namespace qv {

namespace {

class BoardLessonsTest : public HubTest {
 protected:
  // The game's steps are registered before any script is parsed, since Do's scripts are made of
  // them.
  BoardLessonsTest() {
    RegisterGameSteps();
    // Some characters come in bundles.
    StepUntil([] { return TobrinAssetBundleManager::Instance()->ManifestDownloaded(); });
  }

  // Lessons are switched on or off before the scene loads, because the level's start decides
  // whether one appears. The last wait differs for the same reason: with lessons the player first
  // gets something to follow, without them simply a turn.
  void Open(const std::string& chapter, int number, bool withLessons = true) {
    withLessons ? Lessons().ActivateGenerator() : Lessons().DeactivateGenerator();
    ASSERT_TRUE(UnpackLevelLayouts(chapter));
    BlackBoard& board = *BlackBoard::Instance();
    // The level is named by chapter and number here, so no level object is set.
    board.SetLevel(std::nullopt);
    board.chapterName = chapter;
    board.levelNumber = number;
    if (chapter == "Vellumor") Card().user.SetCurrentMap(chapter);
    world.LoadScene(GameNames::GAME_SCENE);
    Step(2);
    Do(withLessons ? "await something to follow" : "await turn");
  }

  // Steps of a recorded player.
  void Do(const std::string& steps) {
    // Each call has a new player with its own patience of 20. The game advances one frame after
    // every Run, so a step that waits sees the game move on.
    TouchScript player(world);
    player.patience = 20;
    player.RenewPatience();
    ASSERT_TRUE(player.Parse(steps, "the test"));
    while (!player.IsOver()) player.Run(), Step();
    // A report means that the script failed. Only its last part is shown, from the final "The
    // board" on.
    if (const auto report = player.Finish()) ADD_FAILURE() << report->substr(report->rfind("The board"));
  }

  // Builds an object tree from JSON and places a copy in the world. Fields are filled only after
  // the whole tree is built, and any problem met in reading fails the test, so a misspelt lesson
  // can't pass unnoticed.
  SceneObject& Put(const std::string& text) {
    const Json json = Json::parse(text);
    Reading reading("the test");
    ObjectReader reader(reading);
    const auto model = reader.Build(json, "Lesson");
    reader.FillFields();
    EXPECT_THAT(reading.Problems(), ::testing::IsEmpty());
    return world.Instantiate(*model);
  }

  // Plays these items one after the other.
  void Teach(const std::vector<std::string>& items) {
    // Each item is the JSON of one component, either an object or just a quoted type name. It gets
    // a child object of its own, and the parent sequence plays the children in order.
    std::string children;
    for (const std::string& item : items)
      children +=
          (children.empty() ? "" : ",") + std::string(R"({"name": "Step", "components": [)") + item + "]}";
    Put(R"({"components": [{"is": "SequentialTutorialItem", "ItemId": "Test"}], "children": [)" + children +
        "]}");
    Lessons().PlayTutorialItemId("Test");
    // Allows one frame for each item and three more, so seven items get ten frames. An item that
    // waits for the player is still playing afterwards.
    Step(static_cast<int>(items.size()) + 3);
  }

  static TutorialsManager& Lessons() { return *TutorialsManager::Current(); }
  static ItemController& Stock() { return *QVManager::Instance()->itemController; }
  static int MovesLeft() { return Match3Manager::Instance()->LoseCondition()->RemainingMoves(); }

  // Waits until the lesson and all holds are gone and the player has a turn, then checks what a
  // lesson changes: the shade's lock, the tiles' move locks and drawing layers, and the buttons of
  // the level. The wait must come first, since a lesson may still be cleaning up when its last
  // step is done.
  void ExpectBoardGivenBack() {
    Do("gone any lesson\nawait turn\ngone any hold");
    EXPECT_FALSE(world.Find<TutorialEmptyLayer>()->IsLocked());
    for (AbstractTile* tile : ActiveBoardData()->GetAllTilesInBoard()) {
      // Looks only for locks held by the lessons, as a tile may be locked for other reasons.
      EXPECT_THAT(tile->LocksOn(TileAbility::BE_MOVED).Holders(),
                  testing::Not(testing::HasSubstr("Lessons")));
      for (const Renderer* part : tile->Object().FindAllInTree<Renderer>(Search::ALL))
        EXPECT_NE(LayerNames::Render().Name(part->Object().layer), "Tutorials");
    }
    const GameUiController& hud = *GameUiController::Current();
    EXPECT_TRUE(hud.GetPowerUpActivation(0));
    EXPECT_TRUE(hud.powerUpsCancelButton->IsActiveItself());
    EXPECT_TRUE(hud.pausebuttonContainer->Find<Button>()->interactable);
  }

  // Counts log lines that contain this text. A line counts once however often the text occurs in
  // it.
  int Logged(const std::string& part) const {
    return static_cast<int>(
        std::ranges::count_if(log, [&](auto& line) { return line.find(part) != line.npos; }));
  }
};

// Five levels of a planet, from this one on.
class EveryLessonTest : public BoardLessonsTest,
                        public testing::WithParamInterface<std::tuple<std::string, int>> {};

}  // namespace

TEST_P(EveryLessonTest, CanBeFollowedAndGivesTheBoardBack) {
  const auto& [chapter, first] = GetParam();
  // With QUORVANE_SEED set, the random boards can be repeated, for example to replay a failure.
  if (const char* seed = std::getenv("QUORVANE_SEED")) world.random.Seed(std::stoull(seed));
  for (int number = first; number < first + 5; ++number) {
    // Levels are numbered from 1 in Open but from 0 in this call, hence the minus one.
    const auto names =
        LevelDataController::GetTutorialNamesInLevel(GameLevels::InPlay(), chapter, number - 1, 0);
    // Not every level has a lesson, and those without are passed over.
    if (names.empty()) continue;
    SCOPED_TRACE(names.front());
    Open(chapter, number);
    Do("follow");
    ExpectBoardGivenBack();
    EXPECT_TRUE(Lessons().HasBeenExecutedTutorialItem(names.front()));
    // The counts are never negative, so a sum of 0 means that neither text was logged.
    EXPECT_EQ(Logged("lesson teaches") + Logged("The lesson "), 0);
  }
}

// The range stops before 31 and gives 1, 6, 11, 16, 21 and 26. With five levels each, the cases
// cover levels 1 to 30 of both planets.
INSTANTIATE_TEST_SUITE_P(Planets, EveryLessonTest,
                         testing::Combine(testing::Values("Drennos", "Vellumor"), testing::Range(1, 31, 5)),
                         [](auto& info) {
                           // Gives names such as Drennos1 or Vellumor26.
                           return std::get<0>(info.param) + ToText(std::get<1>(info.param));
                         });

// The first board's lesson starts with the level. For the next two the test waits for a turn and
// then declares the board won, without meeting its goal, and levelPosition proves that the next
// board has really come.
TEST_F(BoardLessonsTest, EachBoardOfTheOpeningLevelHasItsLesson) {
  Open(GameNames::DRENNOSLEVEL0_MAP, 1);
  for (int board = 0; board < 3; ++board) {
    if (board > 0) {
      Do("await turn");
      Match3Manager::Instance()->logic->BoardWon();
    }
    Do("await something to follow");
    EXPECT_EQ(Match3Manager::Instance()->ActiveBoard()->levelPosition, board);
    Do("follow");
  }
  EXPECT_EQ(Logged("lesson teaches"), 0);
}

TEST_F(BoardLessonsTest, ACharacterIsLitWithItsCountSetAndThenPutBack) {
  Open("Drennos", 19, false);
  auto& characters = *TutorialWorldRepresentationController::Current();
  const Camera& camera =
      *GetCameraLayer(characters.GetCharacterLayer(*characters.GetCharacter("ferrulak-character")));
  // Highlighting changes the depth of the camera, so the value from before is kept for the
  // comparison at the end.
  const float depth = camera.depth;
  for (const char* name : {"ferrulak-character", "ysmeraidropper-character", "ferrulak-character"})
    characters.HighlightCharacter(name);
  // One character was highlighted twice and another once. After a single Darken the camera must
  // still be at 55, and only darkening all of them restores its depth.
  characters.DarkenCharacter("ferrulak-character");
  EXPECT_EQ(camera.depth, 55);
  characters.DarkenAllHighlightedCharacters();
  EXPECT_EQ(camera.depth, depth);

  Open("Drennos", 25, false);
  Teach({R"({"is": "SetCharacterTurnTutorialItem", "characterName": "oktravex-character", "turnNum": 2})"});
  int turnsTaken = 0;
  Owner listener;
  // The event is static and so reports the actions of all characters. After the lesson has set the
  // turn count to 2, one solved swap must start exactly one action.
  AbstractBaseBehaviour::OnActionStarted.Subscribe(&listener, [&](AbstractBaseBehaviour&) { ++turnsTaken; });
  Do("solve 1");
  EXPECT_EQ(turnsTaken, 1);
}

TEST_F(BoardLessonsTest, OnlyTheTaughtSwapCanBeMadeWhateverThePlayerTries) {
  Open("Drennos", 4);
  // Taken once the lesson is waiting for the player, so it includes whatever the lesson has
  // planted.
  const std::string planted = ActiveBoardData()->ToString();
  const int moves = MovesLeft();
  // Tries other swaps, one of them in both directions, then Escape and changes to the window. None
  // may alter the board, cost a move or free the booster.
  Do("link 0 0 0 1\nlift\nlink 1 4 1 5\nlift\nlink 2 3 2 4\nlift\nlink 2 4 2 3\nlift\nkey Escape\nwait 1\n"
     "resize 1280x720\nminimise\nrestore\nwait 1");
  EXPECT_EQ(ActiveBoardData()->ToString(), planted);
  EXPECT_EQ(MovesLeft(), moves);
  EXPECT_FALSE(GameUiController::Current()->GetPowerUpActivation(0));

  Do("follow");
  ExpectBoardGivenBack();
  // The taught swap itself costs one move like any other.
  EXPECT_EQ(MovesLeft(), moves - 1);
}

TEST_F(BoardLessonsTest, ALevelThatIsLeftOrLostInALessonLeavesNothingBehind) {
  Open("Drennos", 4);
  // Loads the level again while its lesson is still waiting, which is how a player leaves it
  // halfway.
  Open("Drennos", 4, false);
  ExpectBoardGivenBack();

  Open("Drennos", 7);
  // Raises the loss directly. Two frames later the lesson, its pointing hand and the hold on
  // reshuffling must be gone.
  Match3Logic::OnLoseGame();
  Step(2);
  EXPECT_FALSE(Lessons().IsPlayingTutorial());
  EXPECT_FALSE(world.Find<TutorialHandController>());
  EXPECT_FALSE(LevelHolds::reshuffle.IsHeld());
}

TEST_F(BoardLessonsTest, ABoostersLessonTakesOnlyTheShownUseAndCostsNothing) {
  Open("Drennos", 5);
  // Follows just the first step, which leaves the booster chosen but not yet used.
  Do("follow 1\nwait 1");
  const std::string before = ActiveBoardData()->ToString();
  // Draws links over cells that the lesson doesn't show. The board must stay as it was and the
  // booster must remain in use.
  Do("link 0 0 0 1 0 2 0 3\nlift\nwait 0.3\nlink 3 1 4 1 5 1\nlift\nwait 1");
  EXPECT_EQ(ActiveBoardData()->ToString(), before);
  EXPECT_TRUE(AbstractPowerUp::usingPUP);
  Do("follow");
  ExpectBoardGivenBack();
  EXPECT_EQ(Stock().GetPowerUpUsesLeft("KR6"), 0);

  Open("Drennos", 8);
  // A touch on another cell uses nothing, so there are still 4. Following the lesson then uses one
  // and leaves 3.
  Do("follow 1\nwait 1\ntouch 2 2\nwait 1\nowns 4 Blaster\nfollow\nowns 3 Blaster");
}

TEST_F(BoardLessonsTest, WhatNamesThingsThatAreNotThereEndsAtOnce) {
  Open("Drennos", 1, false);
  Stock().SetPowerUp("Blaster", 0);
  // These items lack their settings, name a cell such as row 40, or ask for a booster that isn't
  // in stock.
  for (const char* item :
       {R"({"is": "MatchBoardTutorialItem"})",
        R"({"is": "MatchBoardTutorialItem", "tutorialBoardConfig": {"tutorialTiles": [{"row": 0, "col": 0}],
               "tutorialTileToMove": {"row": 40, "col": 2, "dir": "Up"}}})",
        R"({"is": "MatchBoardTutorialItem", "tutorialBoardConfig": {"tutorialTiles": [{"row": 1, "col": 2}],
               "tutorialTileToMove": {"row": 0, "col": 2, "dir": "Up"}}})",
        R"({"is": "PowerUpUseTutorialItem", "tiles": [{"row": 0, "col": 0}]})",
        R"({"is": "BrivoPowerUpUseTutorialItem", "tiles": [{"row": 3, "col": 3}]})",
        R"({"is": "SetPowerUpAmountTutorialItem"})", R"("PowerUpPushedTutorialItem")",
        R"("CommonPowerUpPushedTutorialItem")"}) {
    SCOPED_TRACE(item);
    // The second item ends the lesson, but it is reached only if the first gives up without
    // waiting for the player.
    Teach({item, R"("FinishTutorialItem")"});
    Step(3);
    EXPECT_FALSE(Lessons().IsPlayingTutorial());
    ExpectBoardGivenBack();
  }

  // The expected error is announced before the lesson that logs it.
  ExpectError("Nobody doesn't exists");
  Teach({R"({"is": "HighlightCharacterTutorialItem", "characterName": "Nobody"})"});
  ExpectError("makes no match");
  // The only taught tile, at (5, 5), is too far from the swap at (2, 2) to form a match with it.
  // The lesson logs an error, yet it can still be followed to its end.
  Teach({R"({"is": "MatchBoardTutorialItem", "tutorialBoardConfig": {"hasAutoCorrectNeighborTiles": true,
             "tutorialTiles": [{"row": 5, "col": 5}], "tutorialTileToMove": {"row": 2, "col": 2, "dir": "Down"}}})"});
  Do("error makes no match\nfollow");
  ExpectBoardGivenBack();
}

TEST_F(BoardLessonsTest, APlantedSwapIsReadyAndNothingMatchesBeforeIt) {
  Open("Drennos", 1, false);
  TutorialBoardConfig config;
  config.tutorialTiles = {{{3, 1}}, {{3, 2}}};
  // Moving the tile at (2, 3) down to (3, 3) completes a row of three with (3, 1) and (3, 2).
  config.tutorialTileToMove = {{2, 3}, 0, layout::DirectionToMoveTile::Down};
  config.hasAutoCorrectNeighborTiles = true;
  // Planting is repeated because the colours may differ from one round to the next.
  for (int round = 0; round < 40; ++round) {
    MatchPlanter::Plant(config);
    const int color = TileOf({2, 3})->tileColor;
    EXPECT_EQ(TileOf({3, 1})->tileColor, color);
    EXPECT_EQ(TileOf({3, 2})->tileColor, color);
    // The tile at (3, 3) must differ or the row would match before the swap. The others lie beside
    // the taught cells and would add to the match or make another.
    for (TutorialTileLayerInfo beside : TutorialCells{{3, 3}, {3, 4}, {3, 0}, {4, 3}, {2, 2}})
      EXPECT_NE(TileOf(beside)->tileColor, color);
    EXPECT_FALSE(MatchesFinder().FindMatches(*ActiveBoardData(), true));
  }

  // No colour is left to change to.
  Match3BoardRenderer::Active()->maximumNumBoardColors = 1;
  // With one colour allowed, the neighbours can't be given a different one. Plant must still
  // return, and the newly taught cell gets colour 1.
  config.tutorialTiles.push_back({{3, 0}});
  MatchPlanter::Plant(config);
  EXPECT_EQ(TileOf({3, 0})->tileColor, 1);
}

TEST_F(BoardLessonsTest, CellsAndButtonsCanBeSwitchedOneByOne) {
  Open("Drennos", 1, false);
  const TutorialEmptyLayer& shade = *world.Find<TutorialEmptyLayer>();
  // Traces the shade's windows: (1, 1) and (1, 2) are lit, (3, 3) is added when it is unlocked,
  // and darkening (1, 2) leaves the first and the third.
  Teach({R"({"is": "HighlightTilesTutorialItem", "tiles": [{"row": 1, "col": 1}, {"row": 1, "col": 2}]})",
         R"({"is": "LockAllAndUnlockTilesTutorialItem", "tiles": [{"row": 3, "col": 3}]})",
         R"({"is": "DarkenTilesTutorialItem", "tiles": [{"row": 1, "col": 2}]})",
         R"("PowerUpsInputLockItem")", R"("PowerUpsInputLockItem")", R"("PowerUpsInputUnlockItem")",
         R"({"is": "ActivatePowerUpTutorialItem", "powerUp": 1})"});
  EXPECT_EQ(shade.windows, (TutorialCells{{1, 1}, {3, 3}}));
  EXPECT_TRUE(TileOf({3, 3})->IsUserMoveable());
  // A lit cell isn't necessarily free to move: (1, 1) has a window but stays locked.
  EXPECT_FALSE(TileOf({1, 1})->IsUserMoveable());
  // Items number the boosters from 1 and this call from 0.
  EXPECT_TRUE(GameUiController::Current()->GetPowerUpActivation(0));
  // Input was locked twice and unlocked once, so it stays off. The second unlock, in the next
  // lesson, turns it on again.
  EXPECT_FALSE(AbstractPowerUp::isPowerUpsInputEnabled);

  Teach({R"({"is": "LockPowerUpTutorialItem", "deactivateAllPowerUps": false, "powerUp": 1})",
         R"("PowerUpsInputUnlockItem")"});
  EXPECT_FALSE(GameUiController::Current()->GetPowerUpActivation(0));
  EXPECT_TRUE(AbstractPowerUp::isPowerUpsInputEnabled);
  Teach({R"("UnlockBoardTutorialItem")"});
  ExpectBoardGivenBack();

  // Sets the stock to 2 rather than adding to it, so one use leaves 1. The last item waits for
  // that use's effect, which is why the lesson is still playing below.
  Teach({R"({"is": "SetPowerUpAmountTutorialItem", "powerUpName": "KR6", "amount": 2, "incremental": false})",
         R"("LockBrivoPowerUpTutorialItem")",
         R"({"is": "WaitForDestroyEffectTutorialItem", "destroyEffectType": "LINK_AND_DESTROY"})"});
  EXPECT_TRUE(Lessons().IsPlayingTutorial());
  Do("press KR6\nlink 3 3\nlift\nowns 1 KR6");
  ExpectBoardGivenBack();
}

TEST_F(BoardLessonsTest, AScriptedSwapHoldsTheBoardsStartUntilItIsMade) {
  Open("Drennos", 6);
  const int moves = MovesLeft();
  // Tries this swap before following the lesson. It must not cost a move.
  Do("link 6 3 6 4\nlift\nwait 1");
  EXPECT_EQ(MovesLeft(), moves);
  Do("follow");
  ExpectBoardGivenBack();
  Do("solve 1");
  // One move went on the scripted swap and one on the swap just solved.
  EXPECT_EQ(MovesLeft(), moves - 2);
}

TEST_F(BoardLessonsTest, TriggeredLessonsComeInTurnAndLeaveTheSwapsOn) {
  Open("Drennos", 1, false);
  Stock().SetPowerUp("KR6", 1);
  // The stock was changed directly, so the buttons are brought up to date by hand.
  GameUiController::Current()->CheckPowerUpStatus();
  // Two triggers share one controller: the first match starts the booster's lesson, and the use of
  // that booster starts the one with words. The paths name the children below.
  Put(R"({"components": ["TutorialTriggerController",
      {"is": "OnFirtMatchTutorialTrigger", "tutorial": "./Booster"},
      {"is": "OnBrivoPowerUpUsed", "tutorial": "./Words"}],
    "children": [
      {"name": "Booster", "components": [{"is": "TutorialPowerUp", "informativePopUpText": "lesson_kr6"}]},
      {"name": "Words", "components": [{"is": "TutorialInfo", "informativePopUpText": "lesson_match", "autoCloseTime": 1,
        "lockBoardOnEntry": true, "unlockBoardOnExit": true, "hasSecondTutorialPopUp": true,
        "endTutorialPopUpText": "lesson_sequence_next"}]}]})")
      .Find<TutorialTriggerController>()
      ->InitComponent();

  // The solved swap brings the first lesson's window. Using the only KR6 on three cells leaves
  // none and starts the second lesson, whose closing text is awaited before the rest is followed.
  Do("solve 1\nawait TutorialPopup\npress KR6\nlink 3 2 3 3 3 4\nlift\nowns 0 KR6\n"
     "await Done. Now the next colour counts.\nfollow");
  ExpectBoardGivenBack();
}

}  // namespace qv
