/*
 * Adds single goals to the board of a running level and drives them by destroying tiles or setting
 * the score, then reads their progress, counters and stars. The fixture opens the level and waits
 * for the first turn, so a goal joins a finished board. Most tests fill in a goal's entries and
 * call InitComponent before anything is destroyed. The last test covers the score multiplier and
 * the formatting of scores.
 */
#include "board/goals/AbstractLoseCondition.h"
#include "core/texts/Localization.h"
#include "engine/spawning/BasicSpawnerController.h"
#include "levelflow/goals/DropGoals.h"
#include "levelflow/goals/GoalBuilder.h"
#include "levelflow/goals/MultipleWinConditions.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "levelflow/goals/WinDestroyTiles.h"
#include "levelflow/goals/WinScore.h"
#include "levelflow/score/ScoreSystem.h"
#include "support/LevelPlayer.h"
#include "support/LevelTest.h"

namespace qv {

namespace {

// Adds goals to the board of a real level, next to its own.
class GoalsTest : public LevelTest {
 protected:
  void SetUp() override {
    Choose("Drennos", 1);
    player.emplace(world);
    ASSERT_TRUE(player->WaitForTurn());
  }
  void TearDown() override {
    // The player has to go first, since ExpectNothingLeft checks what remains after the level.
    player.reset();
    ExpectNothingLeft();
    LevelTest::TearDown();
  }

  template <class Goal>
  Goal& NewGoal() {
    Goal& goal =
        world.NewObject("Goal", &Match3Manager::Instance()->ActiveBoard()->Object()).template Add<Goal>();
    // Lets a goal be met without ending the level, so the test can go on reading it.
    goal.dontRaiseWin = true;
    return goal;
  }

  static DestroyTilesPair Entry(int color, int number) {
    DestroyTilesPair entry;
    entry.isByColor = true;
    entry.tileColor = color;
    entry.number = number;
    return entry;
  }

  // Destroys one tile of this colour, which counts as `value` tiles.
  void Destroy(int color, int value = 1) {
    // Throws if the board has no tile of this colour, so a test cannot pass without destroying
    // one.
    AbstractTile* tile = player->Board().GetAllTilesOfColorInBoard(color).at(0);
    tile->tileValue = value;
    tile->Destroy();
    Step();
  }

  static ScoreSystem& Score() { return dynamic_cast<ScoreSystem&>(*Match3Manager::Instance()->scoreSystem); }

  std::optional<LevelPlayer> player;
};

}  // namespace

TEST_F(GoalsTest, CollectTiles) {
  auto& goal = NewGoal<WinCollectTiles>();
  // Three tiles are wanted in total, so the first one brings the progress to 1/3.
  goal.destroyTiles = {Entry(1, 2), Entry(2, 1)};
  goal.InitComponent();
  std::string counter;
  AbstractWinCondition::OnUpdateGoalInfo.Subscribe(
      &goal, [&](AbstractWinCondition& changed, const std::string& text, const std::string&, AbstractTile*) {
        if (&changed == &goal) counter = text;
      });
  Destroy(1);
  EXPECT_EQ(counter, "1");
  EXPECT_FLOAT_EQ(goal.CalculateObjectiveProgress(), 1 / 3.0f);
  Destroy(2, 3);
  // The counter shows what is left without a lower limit: 1 wanted minus a tile worth 3 gives -2.
  // The stored count stops at the wanted number, 1, so the surplus does not help the other entry.
  EXPECT_EQ(counter, "-2");
  EXPECT_EQ(goal.destroyTiles[1].current, 1);
  EXPECT_FALSE(goal.IsConditionAchieved());
  Destroy(1);
  EXPECT_TRUE(goal.IsConditionAchieved());
  EXPECT_EQ(goal.CalculateObjectiveProgress(), 1);
}

TEST_F(GoalsTest, CollectTilesInSequence) {
  auto& goal = NewGoal<WinCollectTilesSequential>();
  goal.destroyTiles = {Entry(1, 1), Entry(2, 1)};
  goal.InitComponent();
  // Colour 2 belongs to the second entry and is ignored while the first is open.
  Destroy(2);
  EXPECT_EQ(goal.numberOfSequencesCompleted, 0);
  Destroy(1);
  EXPECT_EQ(goal.numberOfSequencesCompleted, 1);
  Destroy(2);
  EXPECT_FALSE(goal.IsConditionAchieved()) << "the next entry must not count before it has been shown";
  // Stands in for the display, which would end the wait once the next entry has been shown. Only
  // then does colour 2 count.
  goal.isWaiting = false;
  Destroy(2);
  EXPECT_TRUE(goal.IsConditionAchieved());
}

TEST_F(GoalsTest, DestroyThisOrThat) {
  auto& goal = NewGoal<WinDestroyThisOrThat>();
  goal.destroyTilesOptionA = {Entry(1, 5)};
  goal.destroyTilesOptionB = {Entry(2, 2)};
  goal.InitComponent();
  std::string told;
  goal.OnThisOrThatDestroyedOptionA.Subscribe(&goal, [&](const auto&) { told += "A"; });
  goal.OnThisOrThatDestroyedOptionB.Subscribe(&goal, [&](const auto&) { told += "B"; });
  Destroy(1);
  EXPECT_EQ(told, "A");
  // One of five tiles of option A gives 0.2. The options are not added up, which would give 1/7.
  EXPECT_FLOAT_EQ(goal.CalculateObjectiveProgress(), 0.2f);
  EXPECT_EQ(goal.GetCondition().at(0).entries.size(), 2u);
  // One tile worth two completes option B. That is enough, although option A still stands at 1 of
  // 5.
  Destroy(2, 2);
  EXPECT_TRUE(goal.IsConditionAchieved());
}

TEST_F(GoalsTest, DropGoalUpdatesWhenSpawnedTileIsDestroyed) {
  auto& spawner = world.NewObject("Spawner").Add<BasicSpawnerController>();
  auto& goal = NewGoal<DropWinCondition>();
  goal.destroyTiles = {Entry(1, 3)};
  EXPECT_EQ(goal.CheckErrors(), "ERROR: Every tile must be a DropTile");
  goal.InitComponent();
  std::vector<int> wanted;
  goal.OnGoalValueChanged.Subscribe(&goal, [&](int, int left) { wanted.push_back(left); });
  // A different tile type must not even raise the event. Only the second call counts, which takes
  // the goal from 3 to 2 and leaves a single value in the list.
  spawner.OnTargetTileDestroyed(goal.destroyTiles[0].tileType + 1);
  spawner.OnTargetTileDestroyed(goal.destroyTiles[0].tileType);
  EXPECT_EQ(wanted, std::vector{2});
}

TEST_F(GoalsTest, ReachAScore) {
  const auto targetAt = [this](BlackBoard::DifficultEnum difficulty) {
    // The goal picks its target in InitComponent, so the difficulty has to be set before.
    BlackBoard::Instance()->difficulty = difficulty;
    auto& goal = NewGoal<QVWinScore>();
    goal.InitComponent();
    return goal.targetScore;
  };
  EXPECT_EQ(targetAt(BlackBoard::Min), 20000) << "difficulty Min must not win at once";
  EXPECT_EQ(targetAt(BlackBoard::Expert), 40000);

  BlackBoard::Instance()->difficulty = BlackBoard::Normal;
  auto& goal = NewGoal<QVWinScore>();
  Score().SetScore(0);
  goal.InitComponent();
  // One point below the 20000 found for Min. The later 45000 also passes the 40000 of Expert,
  // which makes two stars.
  Score().SetScore(19999);
  EXPECT_FALSE(goal.IsConditionAchieved());
  Score().SetScore(45000);
  EXPECT_TRUE(goal.IsConditionAchieved());
  EXPECT_EQ(goal.starsReached, 2);
  EXPECT_EQ(goal.cachedRemainingPlayAmount, Match3Manager::Instance()->LoseCondition()->RemainingMoves());
}

TEST_F(GoalsTest, GoalsHaveOneEntryAndScoreAwardsStars) {
  auto& goals = NewGoal<MultipleWinConditions>();
  WinScoreSerializer score;
  score.scoreTier = 7000;
  GoalBuilder(goals).Visit(score);
  // The order in which goals are added is the order of their results: 0 is the score, 1 the
  // collected tiles and 2 the sequence.
  goals.AddGoal<WinCollectTiles>().destroyTiles = {Entry(1, 2), Entry(2, 4)};
  goals.AddGoal<WinCollectTilesSequential>().destroyTiles = {Entry(3, 1), Entry(4, 5)};
  goals.InitComponent();

  const std::vector<GoalData> data = goals.GetCondition();
  ASSERT_EQ(data.size(), goals.GetWinConditions().size());
  // Parentheses make this a vector of three numbers, each 7000. All three tiers are equal, so
  // reaching 7000 points below awards three stars at once.
  EXPECT_EQ(data[0].numbers, std::vector(3, 7000));
  EXPECT_EQ(data[1].entries.size(), 2u);
  // Reading the first entry must give colour 3, the one that the sequence starts with.
  EXPECT_EQ(data[2].entries.at(0)->tileColor, 3);
  EXPECT_EQ(goals.GetWinConditions()[1]->GetWinConditionStatus().at(1).remaining, 4);
  // The sequential goal is not a kind of WinCollectTiles, so a cast cannot be used to treat both
  // alike.
  EXPECT_FALSE(dynamic_cast<WinCollectTiles*>(goals.GetWinConditions()[2]));

  Score().SetScore(7000);
  EXPECT_EQ(goals.starsReached, 3);
}

TEST_F(GoalsTest, CascadesMultiplyPoints) {
  ScoreSystem& score = Score();
  score.ResetMultiplier();
  score.SetScore(0);
  score.maxMultiplier = 3;
  // Five cascade steps would pass the maximum, so the multiplier stops at 3 and the 60 points
  // below become 180.
  for (int step = 0; step < 5; ++step) Match3Logic::OnDestroyLastFoundMatches();
  EXPECT_EQ(score.Multiplier(), 3);
  AbstractTile::OnAddScore(60);
  EXPECT_EQ(score.Score(), 180);
  StepSeconds(1.5f);
  // Restarts the wait for the reset. After 1.5 more seconds the multiplier is still 3, although 3
  // seconds have passed in total, and one second later it is back to 1.
  Match3TurnDirector::OnAnyTileDestroyed(*player->Board().GetAllTilesInBoard().at(0));
  StepSeconds(1.5f);
  EXPECT_EQ(score.Multiplier(), 3) << "destroying a tile must postpone the reset";
  StepSeconds(1);
  EXPECT_EQ(score.Multiplier(), 1);
  EXPECT_EQ(ScoreSystem::FormatScore(999), "999");
  EXPECT_EQ(ScoreSystem::FormatScore(1025000), "1,025,000");
  // The separator must not follow the language: the comma stays in Japanese too.
  Localization::Current().SetLanguage("Japanese");
  EXPECT_EQ(ScoreSystem::FormatScore(25000), "25,000");
}

}  // namespace qv
