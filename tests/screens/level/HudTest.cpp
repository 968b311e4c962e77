/*
 * Checks that the level's interface follows the game: goal counters, score, moves, messages and
 * win texts. Most tests start a level, then either play it or set a value or raise an event by
 * hand, and read the labels in the same frame or after a wait. Goals usually reach the frames
 * through the level's win conditions; ShowOnly puts a single goal there instead. Events are static
 * and counted in local variables, so the subscriptions must be made before the action they count.
 */
#include <gmock/gmock.h>

#include "LevelScreensTest.h"
#include "board/Match3BoardRenderer.h"
#include "core/AudioEventsBroadcaster.h"
#include "engine/floors/BurriedSymbol.h"
#include "levelflow/BattleTurns.h"
#include "levelflow/ILevelInterface.h"
#include "levelflow/boosters/AbstractPowerUp.h"
#include "levelflow/counters/SendSpecificTileToUI.h"
#include "levelflow/goals/LevelCompletedTextController.h"
#include "levelflow/goals/MultipleWinConditions.h"
#include "levelflow/goals/SequenceWinCondition.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "levelflow/pipes/PipeEffect.h"
#include "levelflow/score/ScoreSystem.h"
#include "platform/content/Template.h"
#include "platform/interface/Image.h"
#include "screens/level/goals/TargetGoalUI.h"
#include "screens/level/goals/VersusGoalFrameUI.h"
#include "screens/level/hud/GameUIScoreGamoObject.h"
#include "screens/level/hud/InBoardMessageController.h"
#include "screens/level/hud/MovesCounter.h"

namespace qv {

namespace {

class HudTest : public LevelScreensTest {
 protected:
  static std::vector<std::string> TextsOf(const SceneObject& object) {
    std::vector<std::string> texts;
    for (const Label* label : object.FindAllInTree<Label>()) texts.push_back(label->text);
    return texts;
  }

  // The cast to a reference throws if the level has another kind of win condition, so a wrong
  // setup fails instead of reading garbage.
  static int TargetScore() {
    return dynamic_cast<QVMultipleWinCondition&>(*Match3Manager::Instance()->WinConditions()).targetScore;
  }

  // Replaces the board's goals with this one, but only in the user interface.
  void ShowOnly(AbstractWinCondition& goal) {
    // The old frames go first and room is made before the goal publishes its numbers, so that
    // these find a frame to land in.
    Hud().goals->ClearGoalFrames();
    Hud().goals->MakeRoomFor({&goal});
    goal.InitializeGoalInfo();
    Step();
  }
};

TEST_F(HudTest, GoalCounterDecreasesWhenTileArrives) {
  Play(1);
  // Enough moves to reach the goal, as the loop must not end in a loss.
  Moves().SetRemainingMoves(99);
  GoalFrame& frame = Frame(0);
  int launched = 0, arrived = 0, completed = 0;
  SendSpecificTileToUI::OnSpecificTileLaunchedToUI.Subscribe(&listening, [&](auto&, auto&) { ++launched; });
  SendSpecificTileToUI::OnSpecificTileReachedUI.Subscribe(&listening, [&](auto&, auto&) { ++arrived; });
  // Other goals raise this event too, so only the one with this frame's counter is counted.
  ILevelInterface::OnGoalCompleted.Subscribe(
      &listening, [&](SceneObject& counter) { completed += &counter == &frame.Object(); });

  // The limit of 9000 frames turns a goal that is never reached into a failure instead of an
  // endless loop.
  for (int frames = 0; !frame.IsDone() && frames < 9000; ++frames) {
    if (player->IsMyTurn()) player->MakeMove();
    Step();
    // Compared in each frame with arrivals, not launches: a tile in flight does not count yet.
    // Late arrivals beyond the target leave the counter at 0, not below.
    ASSERT_EQ(frame.label->text, ToText(std::max(0, frame.Target() - arrived)));
  }
  EXPECT_GE(launched, frame.Target());
  EXPECT_LT(launched, frame.Target() + 5) << "only the last match may exceed the target";
  EXPECT_EQ(completed, 1);
  EXPECT_TRUE(frame.tickComplete->IsActive());
  EXPECT_FALSE(frame.label->Object().IsActive());
}

TEST_F(HudTest, ArrivedTileCountsBeforeItIsDestroyed) {
  Play(1);
  GoalFrame& frame = Frame(0);
  int arrived = 0;
  SendSpecificTileToUI::OnSpecificTileReachedUI.Subscribe(&listening, [&](auto&, auto&) { ++arrived; });
  // Sends tiles to the counter without destroying them. The check on flying tiles stops this at
  // three.
  for (AbstractTile* tile : Match3Manager::Instance()->BoardRenderer()->GetBoardData().GetAllTilesInBoard())
    if (tile->tileColor == 1 && frame.sendSpecificTileToUI->FakeTilesFlying() < 3)
      frame.sendSpecificTileToUI->ManualSendToUI(&tile->Object());
  while (arrived < 3) {
    // Asks for a stable board in each frame of the flight. The label must still follow the
    // arrivals and not return to the real count before the third one.
    Engine().AskForStableBoard();
    Step();
    ASSERT_EQ(frame.label->text, ToText(frame.Target() - arrived));
  }
  // No tile was really destroyed, so the counter goes back.
  EXPECT_TRUE(StepUntil([&] { return frame.label->text == ToText(frame.Target()); }));
}

TEST_F(HudTest, StarLightsUpAtTargetScore) {
  Play(1);
  const int target = BlackBoard::Instance()->Level()->scoreTiers->front();
  EXPECT_EQ(TargetScore(), target);
  auto& score = *world.Find<ScoreSystem>();
  int chimes = 0;
  AudioEventsBroadcaster::OnAudioEvent.Subscribe(
      &listening, [&](auto& name, EventOption) { chimes += name == "UI_Target_Reached"; });
  // The order is needed for the chimes. One point below the target is silent, the target chimes
  // once, and one point more or a return to 0 adds no chime. The star, in contrast, goes out again
  // at 0.
  for (const int points : {target - 1, target, target + 1, 0}) {
    score.SetScore(points);
    EXPECT_EQ(Hud().goalScore->star->IsActive(), points >= target) << points;
    EXPECT_EQ(chimes, points != target - 1) << points;
  }
}

TEST_F(HudTest, ScoreGoalOverridesScoreTiers) {
  Play(6);
  // Taken from the goal's own counter before the tiers are changed, so it does not depend on them.
  const int wanted = Frame(0).Target();
  Level level = *BlackBoard::Instance()->Level();
  level.scoreTiers = {1, 2, 3};
  BlackBoard::Instance()->SetLevel(level);
  // The player is built anew so that the level starts again from the changed copy. If the tiers
  // won, the target would be 1.
  player.emplace(world, frameTime);
  ASSERT_TRUE(player->WaitForTurn());
  EXPECT_EQ(TargetScore(), wanted);
}

TEST_F(HudTest, KeyCounterCountsFoundKeys) {
  Play(17);
  const GoalFrame& frame = Frame(0);
  std::vector<std::string> texts{frame.label->text};
  for (BurriedSymbol* key : world.FindAll<BurriedSymbol>()) {
    EXPECT_FALSE(frame.tickComplete->IsActive());
    // Raises the event by hand, which makes the keys count without any play. The tick must be
    // missing before each key and appear only after the third.
    BurriedSymbol::OnBurriedBrivoReleased(*key);
    texts.push_back(frame.label->text);
  }
  EXPECT_THAT(texts, testing::ElementsAre("0/3", "1/3", "2/3", "3/3"));
  EXPECT_TRUE(frame.tickComplete->IsActive());
}

TEST_F(HudTest, AllGoalsAreTickedAfterWin) {
  // Levels with floors, buried keys and a sequence of colours.
  for (const auto& [chapter, number] : {std::pair("Drennos", 7), {"Drennos", 17}, {"Vellumor", 13}}) {
    SCOPED_TRACE(number);
    Play(number, chapter);
    // 999 moves rule out a loss. Once the game is won they are cut to 1, so that the end of the
    // level stays short.
    Moves().SetRemainingMoves(999);
    const Subscription shortEnd =
        Match3Logic::OnWinGame.Subscribe(&listening, [] { Moves().SetRemainingMoves(1); });
    ASSERT_EQ(player->PlayToTheEnd(), LevelPlayer::WON);
    // Without frames the loop below would check nothing and still pass.
    ASSERT_FALSE(Hud().goals->Frames().empty());
    for (const Ref<GoalFrame>& frame : Hud().goals->Frames()) EXPECT_TRUE(frame->IsDone());
  }
}

TEST_F(HudTest, EachBoardHasOwnGoalsAndSharedMoves) {
  Play(16);
  Moves().SetRemainingMoves(12);
  const Ref<GoalFrame> ofFirstBoard(Frame(0));
  // Declares the first board won without playing it, which brings up the second.
  Match3Manager::Instance()->WinConditions()->RaiseOnWinChecked();
  Await(WindowId::ObjectivePopup);
  // The frame was destroyed along with the goals of the first board, so the Ref is empty and
  // Frame(0) is a new one.
  EXPECT_FALSE(ofFirstBoard);
  EXPECT_EQ(Frame(0).WinCondition(), Match3Manager::Instance()->WinConditions()->GetWinConditions().front());
  ASSERT_TRUE(player->WaitForTurn());
  player->MakeMove();
  // 12 moves were set on the first board, so 11 after one move on the second shows that the count
  // was carried over.
  StepUntil([] { return Hud().turnsIndicator->remainingMoves->text == "11"; });
}

TEST_F(HudTest, SequentialGoalsHideLaterNumbers) {
  Play(1);
  auto& steps = world.NewObject("Steps").Add<WinCollectTilesSequential>();
  for (int color : {1, 2, 3})
    steps.destroyTiles.push_back({.isByColor = true, .tileColor = color, .number = 7});
  ShowOnly(steps);
  // Only the current step shows its number, 7; the later ones stay hidden. In the same way only
  // the first frame may catch tiles.
  EXPECT_THAT(TextsOf(Hud().goals->Object()), testing::ElementsAre("7", "?", "?"));
  EXPECT_TRUE(Frame(0).sendSpecificTileToUI->IsCaptingTiles());
  EXPECT_FALSE(Frame(1).sendSpecificTileToUI->IsCaptingTiles());

  // Five steps get no frames at all, in contrast to the three above.
  steps.destroyTiles.resize(5, steps.destroyTiles.front());
  ShowOnly(steps);
  EXPECT_TRUE(Hud().goals->Frames().empty());
  EXPECT_FALSE(steps.waitUntilExternal) << "without frames, the goal would wait forever";

  auto& matches = world.NewObject("Matches").Add<SequenceWinCondition>();
  // Colour 2, four times, which the frame words as "4 Blue tiles".
  matches.sequence = {{2, 4}};
  ShowOnly(matches);
  EXPECT_THAT(TextsOf(Hud().goals->Object()), testing::ElementsAre("4 Blue tiles"));
  SequenceWinCondition::OnAllTargetsFinished();
  EXPECT_THAT(TextsOf(Hud().goals->Object()), testing::ElementsAre("All Target Matches completed"));
}

TEST_F(HudTest, LastMovesAreAnnouncedOncePerThresholdCrossing) {
  Play(1);
  int announced = 0;
  GameUiController::OnSetAsLastTurns.Subscribe(&listening, [&] { ++announced; });
  // An announcement needs a fall from above 5 to 5 or less. 6 gives none, 5 the first, and 4 and 0
  // add nothing. Rising from 0 to 5 is no fall, 8 arms it again, and the next 5 is the second.
  for (const auto& [moves, times] : {std::pair(6, 0), {5, 1}, {4, 1}, {0, 1}, {5, 1}, {8, 1}, {5, 2}}) {
    Moves().SetRemainingMoves(moves);
    EXPECT_EQ(announced, times) << moves;
    // The red number stays on once it was shown, even at 8 moves, so the condition asks only
    // whether there was an announcement.
    EXPECT_EQ(Hud().turnsIndicator->remainingMovesRed->Object().IsActive(), times > 0) << moves;
  }
  Win();
  EXPECT_EQ(announced, 2);
  EXPECT_TRUE(Hud().turnsIndicator->remainingMoves->Object().IsActive());
}

TEST_F(HudTest, PipeBadgeSuppressesMoveCounterAnimation) {
  Play(23, "Vellumor");
  const auto isAnimatedAfter = [&](auto change) {
    // Lets an earlier animation end first, or its changing scale would be taken for the resting
    // one. Two frames after the change any other scale means that an animation runs.
    StepSeconds(0.5f);
    const vec3 atRest = Hud().turnsIndicator->Place().LocalScale();
    change();
    Step(2);
    return Hud().turnsIndicator->Place().LocalScale() != atRest;
  };
  const auto spendMove = [] { Moves().SetRemainingMoves(Moves().RemainingMoves() - 1); };
  EXPECT_TRUE(isAnimatedAfter(spendMove));
  // The pipe match does not animate the counter itself, and it also silences the move spent right
  // after it.
  EXPECT_FALSE(isAnimatedAfter([] { PipeEffect::OnPipesMatch(PipeEffect::Tiles(2)); }));
  EXPECT_FALSE(isAnimatedAfter(spendMove));
  // The result of this move is not checked; the one after it must animate again.
  isAnimatedAfter(spendMove);
  EXPECT_TRUE(isAnimatedAfter(spendMove));
}

TEST_F(HudTest, GoalFrameBounceDependsOnElasticity) {
  Play(1);
  for (const float elasticity : {1.0f, 0.0f}) {
    Frame(0).elasticity = elasticity;
    Frame(0).ScaleFrame();
    // Both start at the resting scale of 1, so least stays 1 if the frame never shrinks below it.
    // With elasticity 1 it must dip under 0.99, with 0 it must not, and both end at exactly 1.
    float least = 1, most = 1;
    for (int frame = 0; frame < 15; ++frame) {
      Step();
      least = std::min(least, Frame(0).Place().LocalScale().x);
      most = std::max(most, Frame(0).Place().LocalScale().x);
    }
    EXPECT_GT(most, 1.1f);
    EXPECT_EQ(least<0.99f, elasticity> 0);
    EXPECT_FLOAT_EQ(Frame(0).Place().LocalScale().x, 1);
  }
}

TEST_F(HudTest, DuelShowsTurnsAndRemainingCells) {
  using enum BattleTurns::TurnStates;
  Play(20);
  VersusGoalFrameUI& panel = *Hud().goals->VersusUIPanel;
  // A duel shows its count in the versus panel instead of the usual frames.
  EXPECT_TRUE(Hud().goals->Frames().empty());
  SceneObject& banner = world.Instantiate(*FindTemplate("templates/screens/goals/list"));
  banner.Find<TargetGoalUIWrapper>()->ShowGoals(0);
  EXPECT_THAT(TextsOf(banner), testing::Contains(panel.playerTilesRemainingCount->text));
  for (const VersusPlayerConfig& side : panel.playersConfig)
    EXPECT_TRUE(side.portraitOn->sprite && side.portraitOff->sprite &&
                side.portraitOn->sprite != side.portraitOff->sprite);

  // Only the part before the slash is shown, so "3/4" becomes "3". The tick depends on the count
  // being 0.
  for (const auto& [said, shown] : {std::pair("3", "3"), {"3/4", "3"}, {"0", "0"}}) {
    AbstractWinCondition::OnUpdateGoalInfo(*Hud().CurrentWinConditions().front(), said, "", nullptr);
    EXPECT_EQ(panel.playerTilesRemainingCount->text, shown);
    EXPECT_EQ(panel.tickCompleted->IsActive(), said[0] == '0');
  }

  // Each message is over before the next one starts.
  InBoardMessageController& plate = *Hud().inBoardMessageController;
  for (const auto turn : {enemyTurn, playerTurn}) {
    const Color tint = turn == enemyTurn ? plate.redBackgroundColor : plate.blueBackgroundColor;
    BattleTurns::OnTurnChanged(turn);
    EXPECT_EQ(plate.backgroundImage->color, tint);
    const std::string ofTurn = plate.text->text;
    StepSeconds(3);
    (turn == enemyTurn ? BattleTurns::OnEnemyGotExtraMove : BattleTurns::OnPlayerGotExtraMove)();
    EXPECT_EQ(plate.backgroundImage->color, tint);
    // An extra move keeps the colour of the side whose turn it is, but has its own text.
    EXPECT_NE(plate.text->text, ofTurn);
    StepSeconds(3);
  }

  // Without moves left the rival's turn is still announced. The player's is not, so the plate
  // keeps the rival's text.
  Moves().SetRemainingMoves(0);
  StepSeconds(3);
  BattleTurns::OnTurnChanged(enemyTurn);
  const std::string ofRival = plate.text->text;
  StepSeconds(3);
  BattleTurns::OnTurnChanged(playerTurn);
  EXPECT_EQ(plate.text->text, ofRival) << "the player's turn must not be announced without moves left";
}

TEST_F(HudTest, LastMovesMessageIsShownImmediatelyOrDropped) {
  Play(1);
  const InBoardMessageController& plate = *Hud().inBoardMessageController;
  // The message must not wait until the board is stable.
  player->Board().GetAllTilesInBoard().front()->SetPendingAction(true);
  Moves().SetRemainingMoves(5);
  // No frame was stepped since the change, so the text must be set during the call.
  EXPECT_EQ(plate.text->text, "LAST MOVES!");
  StepSeconds(3);

  // Going back to 6 arms the announcement again. The shuffle message then holds the plate, and the
  // next fall to 5 is dropped: even after 3 seconds its text has not followed.
  Moves().SetRemainingMoves(6);
  BoardShuffleController::OnBoardShuffleRequired();
  Moves().SetRemainingMoves(5);
  StepSeconds(3);
  EXPECT_EQ(plate.text->text, "SHUFFLING");
}

TEST_F(HudTest, ScoreHidesAndBoosterLocksAreCounted) {
  Play(1);
  for (const bool isShown : {false, true}) {
    Hud().ShowScoreContainer(isShown);
    // No texts means hidden, as the labels below the container are then not found.
    EXPECT_EQ(TextsOf(Hud().goalScore->Object()).empty(), !isShown);
  }

  // A surplus unlock must not be saved up. If no lock is held at first, the count goes 0, 1, 2, 1
  // and input is still off; a count below zero would have let it on here.
  Hud().EnablePowerUpsInput();
  Hud().DisablePowerUpsInput();
  Hud().DisablePowerUpsInput();
  Hud().EnablePowerUpsInput();
  EXPECT_FALSE(AbstractPowerUp::isPowerUpsInputEnabled);
  Hud().EnablePowerUpsInput();
  EXPECT_TRUE(AbstractPowerUp::isPowerUpsInputEnabled);
}

TEST_F(HudTest, ReshuffleWaitsForMessageEvenIfDropped) {
  Play(1);
  InBoardMessageController& plate = *Hud().inBoardMessageController;
  plate.ShowLastMoves();
  // The plate is busy, so the shuffle gets no message, yet it still has to wait its time: held
  // after 0.8 seconds, released by 1.2.
  BoardShuffleController::OnBoardShuffleRequired();
  StepSeconds(0.8f);
  EXPECT_EQ(plate.text->text, "LAST MOVES!");
  EXPECT_TRUE(BoardShuffleController::actionsBeforeShuffle.IsHeld());
  StepSeconds(0.4f);
  EXPECT_FALSE(BoardShuffleController::actionsBeforeShuffle.IsHeld());
  // The plate is free by now, so the second request does show its message.
  BoardShuffleController::OnBoardShuffleRequired();
  EXPECT_EQ(plate.text->text, "SHUFFLING");

  BoardShuffleController::OnBoardShuffleFailed();
  Await(WindowId::DialogPopup);
  EXPECT_TRUE(Shows("No match left"));
}

TEST_F(HudTest, GoalListMatchesHudCounters) {
  for (const auto& [chapter, number] : {std::pair("Drennos", 2), {"Drennos", 7}, {"Vellumor", 27}}) {
    Play(number, chapter);
    SceneObject& list = world.Instantiate(*FindTemplate("templates/screens/goals/list"));
    list.Find<TargetGoalUIWrapper>()->ShowGoals(0);
    // The list may hold further labels, so only the counters of the interface are required to be
    // in it.
    EXPECT_THAT(TextsOf(list), testing::IsSupersetOf(TextsOf(Hud().goals->Object()))) << number;
  }
}

TEST_F(HudTest, WinTextNamesAchievedGoals) {
  auto& texts =
      world.Instantiate(*FindTemplate<LevelCompletedTextController>("templates/Level/completed_texts"));
  // Puts all the types into a single goal. This differs from passing several goals, which the
  // checks below tell apart.
  const auto collect = [&](std::vector<int> types) {
    auto& goal = world.NewObject("Goal").Add<WinCollectTiles>();
    for (int type : types) goal.destroyTiles.push_back({.tileType = type});
    return Ref<AbstractWinCondition>(goal);
  };
  EXPECT_EQ(texts.GetText({collect({18})}), "You have gathered the coins!");
  // Two types in one goal give "everything", while two separate goals give the general text even
  // if their types are equal.
  EXPECT_EQ(texts.GetText({collect({0, 18})}), "You have gathered everything!");
  EXPECT_EQ(texts.GetText({collect({7})}), "You have gathered the crates!");
  EXPECT_EQ(texts.GetText({collect({2})}), "All goals reached!") << "this tile type has no name";
  EXPECT_EQ(texts.GetText({collect({0}), collect({0})}), "All goals reached!");
  // The name depends on the chapter, which is changed here directly without starting a level.
  BlackBoard::Instance()->chapterName = "Vellumor";
  EXPECT_EQ(texts.GetTileNameForTileType(15, LevelCompletedWinCondType::DROP), "the capsules");
}

}  // namespace

}  // namespace qv
