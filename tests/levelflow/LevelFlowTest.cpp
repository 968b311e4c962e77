/*
 * Follows a level from loading to its ending and checks what it asks of the surrounding game, and
 * when. TestServices takes the place of the game's services and logs calls such as saving or
 * taking a life, while TestInterface stands in for the screens. Tests open a level through a
 * LevelPlayer, force a win or the last move, and step until the flow reaches the wanted point.
 * Several register actions at a moment of the flow, which holds the level there until they finish.
 * Services and screens must exist before the level is opened.
 */
#include <nlohmann/json.hpp>

#include "board/Board.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/GameNames.h"
#include "data/config/DataConf.h"
#include "data/levels/LevelDataController.h"
#include "levelflow/ILevelInterface.h"
#include "levelflow/ILevelServices.h"
#include "levelflow/LevelRecords.h"
#include "levelflow/QVGame.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "levelflow/goals/LoseMoves.h"
#include "support/LevelPlayer.h"
#include "support/LevelTest.h"

namespace qv {

namespace {

// Replaces the services that the game provides to a level, and records the level's calls.
class TestServices : public ILevelServices {
 public:
  // Registers the object for as long as it lives, so a local variable replaces the services for
  // one test. Only one may exist at a time, because the destructor clears the pointer.
  TestServices() { current = this; }
  ~TestServices() { current = nullptr; }

  bool IsReady() const override { return isReady; }
  // Only records the request. The test decides when the services become ready by raising OnReady
  // itself.
  void MakeReady() override { events += "start up, "; }
  bool IsLoadingScreenShown() const override { return isLoadingScreenShown; }
  void ConsumeLife() override { events += "life taken, "; }
  void RecoverLife() override { events += "life back, "; }
  // Returns the same result for every chapter and level, so a test can set up an earlier result
  // through the saved field.
  std::optional<LevelResult> ResultOf(const std::string&, int) const override { return saved; }
  void RecordResult(const std::string&, int level, LevelResult result) override {
    saved = result;
    events += Format("level {} with {} stars, ", level, result.stars);
  }
  void AddWin() override { events += "win, "; }
  void UnlockChapter(const std::string& chapter) override { events += chapter + " opened, "; }
  void SendRewardToInbox(const Reward& reward) override { events += reward.name + ", "; }
  void SaveGame() override { events += "saved, "; }

  std::string TakeEvents() { return std::exchange(events, ""); }

  bool isReady = true;
  bool isLoadingScreenShown = false;
  std::optional<LevelResult> saved;

 private:
  std::string events;
};

// A user interface without graphics. It shows the goals for one second.
class TestInterface : public Component, public ILevelInterface {
 public:
  void WhenStarted() override { OnGameUiLoaded(); }
  void InitComponent() override {
    isConnected = true;
    Match3Logic::OnShowObjectivePanel.Subscribe(this, [this] { Start(ShowObjectives()); });
  }
  void DoShowGameUI(bool) override {}
  void DoHideGameUI() override {}
  void HandleOnWinGame() override {}
  void HandleOnFreeFallFinished() override { winPopups++; }
  void HandleOnLevelLoadFailed() override { ++failures; }

  bool isConnected = false;
  int objectivePanels = 0;
  int winPopups = 0;
  int failures = 0;

 private:
  // Counts the panel when it opens and reports it closed a second later, as a player would close
  // it.
  Routine ShowObjectives() {
    ++objectivePanels;
    co_await Seconds(1);
    OnObjectivePanelClosed();
  }
};

class LevelFlowTest : public LevelTest {
 protected:
  // Ends the previous level's player before selecting the next level. The returned reference is
  // valid only until the next call, which replaces the player.
  LevelPlayer& Open(int level = 1, BlackBoard::DifficultEnum difficulty = BlackBoard::Normal) {
    player.reset();
    Choose("Drennos", level, difficulty);
    return player.emplace(world, frameTime);
  }

  // Replaces the game's own user interface, which would offer to sell moves when none are left.
  void UseTestInterface() {
    SceneObject& screen = world.NewObject("UI");
    screen.tag = "UI";
    world.KeepAcrossScenes(screen);
    screen.Add<TestInterface>();
    // The kept screen starts only once, so it reports itself only for the first level. For each
    // later level the report has to be repeated here.
    Match3Logic::OnLevelLoaded.Subscribe(&screen, [] { ILevelInterface::OnGameUiLoaded(); });
  }

  GameFlowLogic& Flow() { return *QVGame::Instance()->Logic; }
  AbstractLoseCondition& Moves() { return *Match3Manager::Instance()->LoseCondition(); }

  // Makes the board's goals count as met.
  void WinBoard() { Match3Manager::Instance()->WinConditions()->RaiseOnWinChecked(); }
  // Plays the last move without meeting a goal.
  void UseUpMoves() {
    // Waits until a move is possible, then leaves exactly one, which the player uses up.
    ASSERT_TRUE(player->WaitForTurn());
    Moves().SetRemainingMoves(1);
    ASSERT_TRUE(player->MakeMove());
  }

  void TearDown() override {
    player.reset();
    // The screen may have been kept across scenes and would not go away with the level, so it is
    // removed before the check for remains.
    if (auto* screen = world.Find<TestInterface>()) screen->Object().DestroyNow();
    ExpectNothingLeft();
    LevelTest::TearDown();
  }

  std::optional<LevelPlayer> player;
};

}  // namespace

TEST_F(LevelFlowTest, LevelWaitsForServicesAndLoadingScreen) {
  TestServices services;
  services.isReady = false;
  services.isLoadingScreenShown = true;
  Open();
  StepSeconds(1);
  // The level must ask for the services once and not build a board until they report back.
  EXPECT_EQ(services.TakeEvents(), "start up, ");
  EXPECT_FALSE(Match3Manager::Instance()->ActiveBoard());
  ILevelServices::OnReady();
  StepSeconds(1);
  // The board is built as soon as the services are ready, even behind the loading screen. Only
  // showing it has to wait.
  EXPECT_TRUE(Match3Manager::Instance()->ActiveBoard());
  bool isShown = false;
  Match3Logic::OnShowBoard.Subscribe(QVGame::Instance(), [&](float, float) { isShown = true; });
  StepSeconds(1);
  EXPECT_FALSE(isShown);
  ILevelServices::OnLoadingScreenEnded();
  // No step lies between the event and this check, so the board must be shown immediately.
  EXPECT_TRUE(isShown);
  EXPECT_TRUE(player->WaitForTurn());
}

TEST_F(LevelFlowTest, ObjectivesAreShownBeforeTilesAppear) {
  auto& screen = world.NewObject("UI").Add<TestInterface>();
  world.KeepAcrossScenes(screen.Object());
  Open();
  EXPECT_TRUE(player->WaitForTurn());
  EXPECT_TRUE(screen.isConnected);
  EXPECT_EQ(screen.objectivePanels, 1);

  // Hides the panel for board 0 only. The subscription ends right after the level is opened, so it
  // affects no later one.
  Subscription hiding =
      Match3Logic::OnLevelLoaded.Subscribe(&screen, [this] { Flow().HideObjectivePanelUntilBoard(1); });
  Open();
  hiding.End();
  EXPECT_TRUE(player->WaitForTurn());
  // The count is still 1 from the first level, so the second showed no panel.
  EXPECT_EQ(screen.objectivePanels, 1);
  EXPECT_TRUE(Flow().ShouldShowObjectivePanel(1));
}

TEST_F(LevelFlowTest, LevelWaitsForRegisteredActions) {
  Open();
  std::string order;
  const auto moment = ActionMoments::AfterStartGame;
  // The comma operator appends the letter and then returns the second value. True means that the
  // action is done, false that the level waits for FinishActionSpecified.
  Flow().AddActionSpecified(moment, [&] { return order += "a", true; });
  Flow().AddActionSpecified(moment, [&] { return order += "b", false; });
  Flow().AddActionSpecified(moment, [&] { return order += "c", false; });
  // All three actions run before any is reported finished, so a waiting action does not hold back
  // the next.
  StepUntil([&] { return order == "abc"; });
  Flow().FinishActionSpecified(moment);
  StepSeconds(2);
  EXPECT_TRUE(LevelHolds::tileInput.IsHeld()) << "the third action has not finished yet";
  // Two actions returned false, so the second report is the one that releases the tile input.
  Flow().FinishActionSpecified(moment);
  EXPECT_FALSE(LevelHolds::tileInput.IsHeld());
  // One report more than there are waiting actions must have no effect.
  Flow().FinishActionSpecified(moment);
  EXPECT_EQ(order, "abc");
}

TEST_F(LevelFlowTest, PlayerCanBuyMovesWhenOutOfMoves) {
  UseTestInterface();
  Open();
  int offers = 0;
  // Returning false keeps the level waiting, as an open shop dialog would.
  const GameFlowAction offer = [&] { return ++offers, false; };
  Flow().AddActionSpecified(ActionMoments::LoseConditionReached, offer);
  UseUpMoves();
  StepUntil([&] { return offers == 1; });
  StepSeconds(1);
  EXPECT_TRUE(LevelHolds::tileInput.IsHeld());
  // The moves have to be there before the action finishes, because the level continues at once.
  Moves().SetRemainingMoves(5);
  // The last argument tells whether the player goes on. With true the input is released, and with
  // false, as below, the level is lost.
  Flow().FinishActionSpecified(ActionMoments::LoseConditionReached, 0, true);
  EXPECT_FALSE(LevelHolds::tileInput.IsHeld());
  EXPECT_TRUE(player->WaitForTurn());

  Flow().AddActionSpecified(ActionMoments::LoseConditionReached, offer);
  UseUpMoves();
  StepUntil([&] { return offers == 2; });
  Flow().FinishActionSpecified(ActionMoments::LoseConditionReached, 0, false);
  EXPECT_EQ(player->ending, LevelPlayer::LOST);
}

TEST_F(LevelFlowTest, WinIsSavedOnceBeforeItIsShown) {
  TestServices services;
  // Wins a level and returns the calls made up to the start of the free fall. The calls made after
  // that are compared inside, so both halves of the ending are checked for each win.
  const auto win = [&](int level, BlackBoard::DifficultEnum difficulty) {
    Open(level, difficulty);
    player->WaitForTurn();
    // Works on a copy of the level with one known reward for each of the first two tiers, so the
    // expected text does not depend on the level's own rewards.
    Level record = *BlackBoard::Instance()->Level();
    record.tier1 = {LevelReward("Coins", 50)};
    record.tier2 = {LevelReward("Gems", 1)};
    BlackBoard::Instance()->SetLevel(record);
    // An earlier win leaves the flag set, which would spoil the check before the free fall.
    BlackBoard::Instance()->isWin = false;
    std::string kept;
    int score = 0;
    Flow().AddActionSpecified(ActionMoments::BeforeFreeFall, [&] {
      // Takes the log here, so that whatever is recorded later belongs to the time after the free
      // fall.
      kept = services.TakeEvents();
      score = services.saved->score;
      EXPECT_FALSE(BlackBoard::Instance()->isWin)
          << "isWin must not be set before the free fall has finished";
      return true;
    });
    WinBoard();
    player->PlayToTheEnd();
    // After the free fall only the result is stored again, with the same stars. Win, rewards and
    // life must not be repeated. Levels count from 0 here, so level 1 is logged as level 0.
    EXPECT_EQ(services.TakeEvents(),
              Format("level {} with {} stars, saved, ", level - 1, services.saved->stars));
    // The free fall can add points, so the second save must hold at least the earlier score and
    // the final one.
    EXPECT_GE(services.saved->score, std::max(score, Match3Manager::Instance()->scoreSystem->Score()));
    return kept;
  };
  EXPECT_EQ(win(1, BlackBoard::Normal), "win, level 0 with 1 stars, Coins, life back, saved, ");
  EXPECT_TRUE(BlackBoard::Instance()->isWin);
  // A score far above what the level brings shows whether the next win replaces it.
  services.saved->score = 1 << 30;
  // The saved result has one star, so the second star brings only Gems. The Coins of the first
  // tier are not given again.
  EXPECT_EQ(win(1, BlackBoard::Expert), "win, level 0 with 2 stars, Gems, life back, saved, ");
  EXPECT_LT(services.saved->score, 1 << 30)
      << "a new star must replace the saved score, even with a lower one";

  services.saved->score = 1 << 30;
  // Loads the built-in configuration, from which the number of the chapter's last level is read.
  // Winning that level opens the next chapter. The configuration is reset at the end so that it
  // does not reach other tests.
  DataConf::LoadBuiltIn()->UpdateConfiguration();
  const int last = DataConf::active.progression.GetNodeCount("Drennos");
  EXPECT_EQ(win(last, BlackBoard::Expert),
            Format("win, level {} with 2 stars, Vellumor opened, life back, saved, ", last - 1))
      << "a level that already has all stars must not bring rewards";
  EXPECT_EQ(services.saved->score, 1 << 30) << "without a new star, the best score must be kept";
  DataConf::active = DataConf();
}

TEST_F(LevelFlowTest, CustomEndingReplacesFreeFall) {
  UseTestInterface();
  TestServices services;
  ASSERT_TRUE(Open().WaitForTurn());
  const int moves = Moves().RemainingMoves();
  Flow().Ending().OverrideStars(3);
  // The ending still takes 2.5 seconds without a free fall. After the 2 seconds below, the result
  // is already saved but the win popup has not appeared.
  Flow().Ending().DisableFreeFall(2.5f);
  QVGame::Instance()->SetHideBoardAfterFreeFall();
  bool isHidden = false;
  Match3Logic::OnHideBoard.Subscribe(&Flow(), [&](float, float) { isHidden = true; });
  WinBoard();
  StepSeconds(2);
  EXPECT_THAT(services.TakeEvents(), ::testing::EndsWith("life back, saved, "));
  EXPECT_EQ(world.Find<TestInterface>()->winPopups, 0);
  ASSERT_TRUE(StepUntil([&] { return isHidden; }));
  EXPECT_EQ(services.saved->stars, 3);
  EXPECT_EQ(world.Find<TestInterface>()->winPopups, 1);
  // Without a free fall, the remaining moves are not spent.
  EXPECT_EQ(Moves().RemainingMoves(), moves);
  EXPECT_TRUE(LevelHolds::hints.IsHeld());
}

TEST_F(LevelFlowTest, GoalsMetFromStartWinWithoutMoves) {
  Owner listening;
  // Reports every goal as met while the level is still loading, before the player could move.
  Match3Logic::OnLevelLoaded.Subscribe(&listening, [] {
    for (AbstractWinCondition* goal : Match3Manager::Instance()->WinConditions()->GetWinConditions())
      goal->RaiseOnWinChecked();
  });
  Open();
  EXPECT_EQ(player->PlayToTheEnd(), LevelPlayer::WON);
  EXPECT_EQ(player->movesMade, 0);
}

TEST_F(LevelFlowTest, LevelPropertiesFindWinAndLoseConditions) {
  ASSERT_TRUE(Open().WaitForTurn());
  auto& ofBoard = Match3Manager::Instance()->ActiveBoard()->Object().Add<LevelProperties>();
  EXPECT_TRUE(ofBoard.TryWinConditionsSetup() && ofBoard.TryLoseConditionsSetup());
  EXPECT_EQ(ofBoard.winConditions.Get(), Match3Manager::Instance()->WinConditions());
  EXPECT_EQ(ofBoard.loseConditions.Get(), &Moves());
  // An object that does not belong to a board has no conditions to find, so the setup must report
  // failure.
  EXPECT_FALSE(world.NewObject("Bare").Add<LevelProperties>().TryLoseConditionsSetup());
}

TEST_F(LevelFlowTest, FirstMoveConsumesALife) {
  TestServices services;
  for (const char* chapter : {"Drennos", GameNames::DRENNOSLEVEL0_MAP}) {
    player.reset();
    Choose(chapter, 1);
    player.emplace(world, frameTime);
    for (int move = 0; move < 2; ++move) {
      ASSERT_TRUE(player->WaitForTurn());
      // No life is taken before the first move, and the flag is set from the second turn on. The
      // log below therefore contains a single "life taken" after two moves.
      EXPECT_EQ(Flow().lifeConsumed, move > 0);
      EXPECT_TRUE(player->MakeMove());
    }
    player->WaitForTurn();
    EXPECT_EQ(services.TakeEvents(), "life taken, ") << chapter;
  }
}

TEST_F(LevelFlowTest, LastMoveCanFinishABoard) {
  Open(16);
  UseUpMoves();
  // Waits until the counter is at 0, then meets the goal while the board is still settling. The
  // win must count before the lack of moves does.
  StepUntil([&] { return Moves().RemainingMoves() == 0; });
  WinBoard();
  // Position 1 is the second board, as positions count from 0.
  StepUntil([&] { return Match3Manager::Instance()->ActiveBoard()->levelPosition == 1; });
  EXPECT_EQ(player->ending, LevelPlayer::PLAYING);
  EXPECT_EQ(player->PlayToTheEnd(), LevelPlayer::LOST) << "the second board starts without moves";
}

TEST_F(LevelFlowTest, LevelWithoutBoardsReportsFailure) {
  ExpectError("level 99 not found");
  ExpectError("The level cannot be played");
  TestServices services;
  // With the loading screen up, the level must finish loading but keep its failure back until the
  // screen has ended.
  services.isLoadingScreenShown = true;
  auto& screen = world.NewObject("UI").Add<TestInterface>();
  world.KeepAcrossScenes(screen.Object());
  Open(99);
  EXPECT_FALSE(player->WaitForTurn());
  EXPECT_EQ(player->ending, LevelPlayer::FAILED);
  EXPECT_TRUE(QVGame::Instance()->layoutLoaded) << "the loading screen would never close";
  EXPECT_EQ(screen.failures, 0) << "the failure must not be shown behind the loading screen";
  ILevelServices::OnLoadingScreenEnded();
  EXPECT_EQ(screen.failures, 1);
}

TEST_F(LevelFlowTest, GoalSummaryIsBuiltWhenLevelIsSelected) {
  Choose("Drennos", 16);
  const Json index = LevelDataController::GetChaptersObject();
  // Index 15 is level 16, since levels count from 0 in the data. Selecting it must be enough to
  // build the goals, without opening the level.
  BlackBoard::Instance()->SetLevel(LevelDataController::GetCoreMemory(index, "Drennos", 15));
  const BlackBoard::Goals& goals = BlackBoard::Instance()->LevelGoals();
  // One list for each of the level's two boards.
  ASSERT_EQ(goals.size(), 2u);
  EXPECT_NE(goals.at(0).at(0).goals.at(0).quantity, "0");
  EXPECT_EQ(goals.at(1).at(0).goals.at(0).quantity, "7")
      << "the quantity must be counted on the second board";
}

TEST_F(LevelFlowTest, LevelMusicResumesOnlyIfPlayerContinues) {
  UseTestInterface();
  for (const bool goesOn : {false, true}) {
    Open();
    UseUpMoves();
    // Keeps the level at the point where moves could be bought, so the music can be observed
    // before and after the decision.
    Flow().AddActionSpecified(ActionMoments::LoseConditionReached, [] { return false; });
    std::string music;
    Owner listening;
    AudioEventsBroadcaster::OnMusicEvent.Subscribe(&listening,
                                                   [&](const std::string& name, auto) { music = name; });
    // Steps until the first music event. The limit of 3000 frames lets the test go on if none is
    // raised.
    for (int frame = 0; frame < 3000 && music.empty(); ++frame) player->Step();
    Step(2);
    Flow().FinishActionSpecified(ActionMoments::LoseConditionReached, 0, goesOn);
    Step(2);
    // The variable holds the latest music event. If the player goes on, something else must have
    // replaced the game over music, otherwise that must still be the last one.
    EXPECT_EQ(music != "UI_Gameover_Music", goesOn) << music;
  }
}

TEST_F(LevelFlowTest, FreeFallAfterWinIsShort) {
  constexpr int WINS = 4;
  double seconds = 0;
  for (int win = 0; win < WINS; ++win) {
    ASSERT_TRUE(Open().WaitForTurn());
    // The same number of moves for each win makes the durations comparable.
    Moves().SetRemainingMoves(10);
    const double start = world.clock.realTime;
    WinBoard();
    EXPECT_EQ(player->PlayToTheEnd(), LevelPlayer::WON);
    seconds += world.clock.realTime - start;
  }
  // Compares the average of four wins, since a single ending can take longer or shorter than
  // usual.
  EXPECT_LT(seconds / WINS, 9);
}

}  // namespace qv
