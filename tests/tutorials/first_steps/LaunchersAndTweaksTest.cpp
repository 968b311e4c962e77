/*
 * Checks that tutorial launchers fire at the right moments and that configured tweaks change
 * levels and the map as intended. One fixture adds a set of launchers whenever a level has loaded
 * and collects the names of the tutorials they start; tests then play moves and compare the names
 * gathered since the last look. The other fixture replaces the active tweaks and initialises their
 * controller again, which has to happen before a level or the hub is opened.
 */
#include "board/AbstractTile.h"
#include "core/AudioEventsBroadcaster.h"
#include "economy/belongings/HealthController.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/moves/PossibleMatchesController.h"
#include "levelflow/ILevelInterface.h"
#include "levelflow/missions/MissionTile.h"
#include "levelflow/score/ScoreSystem.h"
#include "levelflow/versus/BattleMatcherController.h"
#include "missions/MissionsManager.h"
#include "platform/content/Template.h"
#include "screens/level/hud/GameUiController.h"
#include "support/TutorialTest.h"
#include "tutorials/ftue/FTUEController.h"
#include "tutorials/items/AbstractTutorialItem.h"

namespace qv {

namespace {

using testing::Contains, testing::IsSupersetOf, testing::Not;

// Records which workshop tutorials are launched.
class LaunchersTest : public TutorialTest {
 protected:
  LaunchersTest() {
    // Launchers belong to the scene, so they are added anew for each level that loads. Subscribing
    // in the constructor makes sure that no level is opened before this is in place.
    Match3Logic::OnLevelLoaded.Subscribe(&listener, [this] { AddLaunchers("Moments"); });
    TutorialsManager::OnPlayTutorialItem.Subscribe(
        &listener, [this](AbstractTutorialItem& item) { launched.insert(item.ItemId); });
  }

  void AddLaunchers(const std::string& name) {
    world.Instantiate(*FindTemplate("templates/tutorials/workshop/" + name));
  }
  // Returns the tutorials launched since the last call.
  std::set<std::string> TakeLaunched() {
    // Half a second lets launchers that react to the latest event start their tutorials. Taking
    // the names also empties the set, so each check sees only what is new.
    StepSeconds(0.5f);
    return std::exchange(launched, {});
  }

  // A set drops order and repetition, so these tests can tell that a tutorial was launched but not
  // how often.
  std::set<std::string> launched;
  Owner listener;
};

class TweaksTest : public TutorialTest {
 protected:
  // Leaving out the second list clears the tweaks for the map. The controller is initialised last,
  // so that it starts from the new lists.
  static void Use(std::vector<FTUEGameTweak> inLevels, std::vector<FTUEProgressionTweak> outside = {}) {
    DataConf::active.ftue.ftueGameTweaks = std::move(inLevels);
    DataConf::active.ftue.ftueProgressionTweaks = std::move(outside);
    QVManager::Instance()->FTUEController->InitComponent();
  }

  Owner listener;
};

TEST_F(LaunchersTest, FireAtTheirLevelEvents) {
  using testing::UnorderedElementsAre;
  Open("Drennos", 2, false);
  EXPECT_THAT(TakeLaunched(), UnorderedElementsAre("Prepared", "Goals", "Start"));
  // The large number of moves keeps the level from ending while the test is still triggering
  // events.
  Do("moves 99\nswap 2 4 3 4\nwait 1");
  EXPECT_THAT(TakeLaunched(), UnorderedElementsAre("Match", "Colour bomb"));
  Do("await turn\nown 1 KR6\npress Toolbox\npress KR6");
  EXPECT_THAT(TakeLaunched(), UnorderedElementsAre("Booster"));
  // Using the booster on linked tiles spends the only one owned, and both launchers for this must
  // fire.
  Do("link 3 2 3 3 3 4\nlift\nowns 0 KR6\nawait turn");
  EXPECT_THAT(TakeLaunched(), UnorderedElementsAre("Linked", "Lasso"));
}

TEST_F(LaunchersTest, FireWhenCoinsConnectAndAreCollected) {
  Open("Vellumor", 3, false);
  // Taking the names here also proves that the coins were not joined from the start, so the later
  // launch must come from the swap.
  EXPECT_THAT(TakeLaunched(), Not(Contains("Coins joined")));
  Do("swap 6 4 5 4\nwait 3\nsolve 1");
  EXPECT_THAT(TakeLaunched(), IsSupersetOf({"Coins joined", "Coins collected"}));
}

TEST_F(LaunchersTest, FireWhenCharacterCountsAndActs) {
  Open("Vellumor", 26, false);
  EXPECT_THAT(TakeLaunched(), Not(Contains("Acted")));
  // Reads the set directly, because TakeLaunched() would empty it and lose "Counted" before the
  // final check.
  for (int move = 0; move < 12 && !launched.contains("Acted"); ++move) Do("solve 1");
  EXPECT_THAT(TakeLaunched(), IsSupersetOf({"Counted", "Acted"}));
}

TEST_F(LaunchersTest, FireOnSecondMatchOfRival) {
  int rivalsMoves = 0;
  BattleMatcherController::OnEnemyMoved.Subscribe(&listener, [&](AbstractTile&) { ++rivalsMoves; });
  Open("Vellumor", 28, false);
  for (int move = 0; move < 6 && !launched.contains("Rival"); ++move) Do("solve 1");
  // The loop looks for the launch only between whole moves, so the rival may have made a third
  // move by then.
  EXPECT_THAT(rivalsMoves, testing::AnyOf(2, 3));
  EXPECT_THAT(TakeLaunched(), Contains("Rival"));
}

TEST_F(LaunchersTest, FireForMissionTileAndShowItsCounter) {
  DataConf::active.missionConf = DataConf::LoadBuiltIn()->missionConf;
  Finish("Drennos", 11);
  for (int visit = 0; visit < 2; ++visit) MissionsManager::Current()->OnMapFlowPreChecks();
  Open("Drennos", 12, false);
  AddLaunchers("ScrapCounter");
  Do("moves 99");
  bool isLaunchedAtOnce = false;
  MissionTile::OnCreated.Subscribe(&listener, [&](MissionTile&) {
    // Evaluated inside the creation event itself and kept once true, so a tutorial that starts
    // only later does not count.
    isLaunchedAtOnce = isLaunchedAtOnce || TutorialsManager::Current()->IsPlayingTutorial();
  });
  for (int move = 0; move < 10 && !world.Find<MissionTile>(); ++move) Do("solve 1");
  EXPECT_TRUE(isLaunchedAtOnce);
  ASSERT_THAT(TakeLaunched(), IsSupersetOf({"Scraps wanted", "Scrap"}));
  // The tile is looked up again, since it may have disappeared since the loop. Destroying it lets
  // the counter's tutorial go on.
  if (auto* scrap = world.Find<MissionTile>()) scrap->Destroy();
  Do("await something to follow\nawait Hand\ngone any tutorial\nsolve 1");
}

TEST_F(LaunchersTest, FireForNextLevelPopupAndUnlimitedLives) {
  // The launcher is only set to fire at normal difficulty.
  for (const auto difficulty : {BlackBoard::Expert, BlackBoard::Normal}) {
    Win("Drennos", 4);
    BlackBoard::Instance()->difficulty = difficulty;
    LoadHub();
    // The constructor adds launchers only for levels, so the hub needs them added by hand after it
    // has loaded.
    AddLaunchers("Moments");
    Do("await LevelInfoPopup\nwait 1");
    EXPECT_EQ(TakeLaunched().contains("Next level"), difficulty == BlackBoard::Normal);
  }
  QVManager::Instance()->healthController->BuyInfiniteLives(10);
  EXPECT_THAT(TakeLaunched(), testing::ElementsAre("Endless lives"));
}

TEST_F(TweaksTest, HideBoostersUntilPlayerHasOwnedOne) {
  Use({{FTUEGameCondition::HidePowerUps, {}, {"Drennos"}}});
  // A booster that every player starts with does not count. One that the player was given does, even if none
  // is left.
  DataConf::active.initial.powerUps = {{"Saw", 0}};
  for (bool hasHadOne : {false, true}) {
    // An amount of 0 records the booster as received without adding any to the stock. The bar must
    // appear in this round, while the pause button is visible in both.
    if (hasHadOne) QVManager::Instance()->itemController->NewPowerUp("Saw", 0);
    Open("Drennos", 1, false);
    EXPECT_EQ(GameUiController::Current()->bottomContainer->IsActiveItself(), hasHadOne);
    EXPECT_TRUE(GameUiController::Current()->pausebuttonContainer->IsActive());
  }
}

TEST_F(TweaksTest, ChangeInterfaceHintsAndEndingOfLevel) {
  using enum FTUEGameCondition;
  Use({{ForceSquareHints, {}, {"Drennos"}},
       {CancelShowGameUI, {"1"}, {"Drennos"}},
       {ChangeHintsPriority, {"Nothing", "PossibleSquareMatchesFinder"}, {"Drennos"}},
       {CustomExitAfterWin, {}, {"Drennos"}},
       {HideBoardAfterFreeFall, {}, {"Drennos"}}});
  std::vector<std::string> events;
  ILevelInterface::OnGameUIPanelShowed.Subscribe(&listener, [&] { events.push_back("interface"); });
  ILevelInterface::OnWinCustom.Subscribe(&listener, [&] { events.push_back("own exit"); });
  Match3Logic::OnHideBoard.Subscribe(&listener, [&](auto...) { events.push_back("board hidden"); });
  Open("Drennos", 3, false);
  StepSeconds(2);
  // Two seconds into the level the interface would normally have been shown. The missing event
  // proves that the tweak held it back.
  EXPECT_THAT(events, testing::IsEmpty());
  PossibleMatchesController& hints = *Match3Manager::Instance()->matchesController;
  const std::size_t squares = hints.FindPossibleMatches().size();
  // Restricting the finders to squares must not change the number of matches, which shows that the
  // tweak had already done so and that the unknown name "Nothing" was ignored.
  hints.ModifyTemporarillyPossibleMatchedFinderPriorities({"PossibleSquareMatchesFinder"});
  EXPECT_EQ(hints.FindPossibleMatches().size(), squares);
  ExpectError("ForceSquareHints logic is deprecated");

  Do("moves 1");
  Match3Manager::Instance()->logic->BoardWon();
  // After the win popup is closed the game scene must still be loaded, because a custom exit
  // replaces the usual return to the map.
  Do("press WinPopup/Continue\nwait 2\nawait 3_Game");
  EXPECT_THAT(events, testing::IsSupersetOf({"board hidden", "own exit"}));
}

TEST_F(TweaksTest, IgnoreUnknownConditions) {
  // Goes through the real parser, as an unknown name can only come from text and not from the
  // enumeration.
  Use(DataConf::Read(R"({"ftueData": {"ftueGameTweaks": [
    {"gameCondition": "Rain", "validationData": {"chapterName": "Drennos"}}]}})",
                     "a later configuration")
          ->ftue.ftueGameTweaks);
  Open("Drennos", 3, false);
  // The unknown entry must not be taken for some existing condition, so the score multiplier keeps
  // its normal range above 1. The cast to a reference throws if the score system has another type.
  EXPECT_GT(dynamic_cast<ScoreSystem&>(*Match3Manager::Instance()->scoreSystem).maxMultiplier, 1);
}

TEST_F(TweaksTest, PlayMapSoundsOnlyForMatchingResult) {
  using enum FTUEProgressionCondition;
  const ValidationData fourth{"Drennos", 4, true};
  const char* cheer = "QVP_VO_7MVZ_Cheer";
  // The win below matches the entry with "1" and "win" as well as the one without a result. "lose"
  // and "2" must not match, so their sounds stay silent.
  Use({}, {{SendAudioEvent, {"any"}, fourth},
           {SendAudioEvent, {"won", "1", "win"}, fourth},
           {SendAudioEvent, {"lost", "1", "lose"}, fourth},
           {SendAudioEvent, {"two stars", "2", "win"}, fourth},
           {SendVOAudioEvent, {cheer}, fourth}});
  std::vector<std::string> events;
  const auto record = [&](const std::string& name, auto&&...) { events.push_back(name); };
  AudioEventsBroadcaster::OnAudioEvent.Subscribe(&listener, record);
  Win("Drennos", 4);
  LoadHub();
  AwaitFlow();
  EXPECT_THAT(events, testing::IsSupersetOf({"any", "won", cheer}));
  // The check above allows additional sounds, so the unwanted ones have to be ruled out
  // separately.
  EXPECT_THAT(events, testing::Each(testing::Not(testing::AnyOf("lost", "two stars"))));
}

}  // namespace

}  // namespace qv
