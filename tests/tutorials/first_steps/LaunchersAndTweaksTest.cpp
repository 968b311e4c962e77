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
#include "support/LessonTest.h"
#include "tutorials/ftue/FTUEController.h"
#include "tutorials/items/AbstractTutorialItem.h"

namespace qv {

namespace {

using testing::Contains, testing::IsSupersetOf, testing::Not;

// Hears which lessons of the workshop's are launched.
class Launchers : public LessonTest {
 protected:
  Launchers() {
    Match3Logic::OnLevelLoaded.Subscribe(&ear, [this] { Bring("Moments"); });
    TutorialsManager::OnPlayTutorialItem.Subscribe(
        &ear, [this](AbstractTutorialItem& item) { launched.insert(item.ItemId); });
  }

  void Bring(const std::string& name) {
    world.Instantiate(*FindTemplate("templates/tutorials/workshop/" + name));
  }
  // Since it was last asked.
  std::set<std::string> Launched() {
    StepSeconds(0.5f);
    return std::exchange(launched, {});
  }

  std::set<std::string> launched;
  Owner ear;
};

class Tweaks : public LessonTest {
 protected:
  static void Use(std::vector<FTUEGameTweak> inLevels, std::vector<FTUEProgressionTweak> outside = {}) {
    DataConf::inPlay.ftue.ftueGameTweaks = std::move(inLevels);
    DataConf::inPlay.ftue.ftueProgressionTweaks = std::move(outside);
    QVManager::Instance()->FTUEController->InitComponent();
  }

  Owner ear;
};

TEST_F(Launchers, EachFiresAtItsMomentOfALevelAndNotBefore) {
  using testing::UnorderedElementsAre;
  Open("Drennos", 2, false);
  EXPECT_THAT(Launched(), UnorderedElementsAre("Prepared", "Goals", "Start"));
  Do("moves 99\nswap 2 4 3 4\nwait 1");
  EXPECT_THAT(Launched(), UnorderedElementsAre("Match", "Colour bomb"));
  Do("await turn\nown 1 KR6\npress Toolbox\npress KR6");
  EXPECT_THAT(Launched(), UnorderedElementsAre("Booster"));
  Do("link 3 2 3 3 3 4\nlift\nowns 0 KR6\nawait turn");
  EXPECT_THAT(Launched(), UnorderedElementsAre("Linked", "Lasso"));
}

TEST_F(Launchers, CoinsFireThemAsTheyJoinAndGo) {
  Open("Vellumor", 3, false);
  EXPECT_THAT(Launched(), Not(Contains("Coins joined")));
  Do("swap 6 4 5 4\nwait 3\nsolve 1");
  EXPECT_THAT(Launched(), IsSupersetOf({"Coins joined", "Coins collected"}));
}

TEST_F(Launchers, ACharacterFiresThemAsItCountsAndActs) {
  Open("Vellumor", 26, false);
  EXPECT_THAT(Launched(), Not(Contains("Acted")));
  for (int move = 0; move < 12 && !launched.contains("Acted"); ++move) Do("solve 1");
  EXPECT_THAT(Launched(), IsSupersetOf({"Counted", "Acted"}));
}

TEST_F(Launchers, ARivalFiresOneWithItsSecondMatch) {
  int rivalsMoves = 0;
  BattleMatcherController::OnEnemyMoved.Subscribe(&ear, [&](AbstractTile&) { ++rivalsMoves; });
  Open("Vellumor", 28, false);
  for (int move = 0; move < 6 && !launched.contains("Rival"); ++move) Do("solve 1");
  EXPECT_THAT(rivalsMoves, testing::AnyOf(2, 3));
  EXPECT_THAT(Launched(), Contains("Rival"));
}

TEST_F(Launchers, AMissionsTileFiresThemAndTheHandFindsItsCounter) {
  DataConf::inPlay.missionConf = DataConf::LoadOwn()->missionConf;
  Finish("Drennos", 11);
  for (int visit = 0; visit < 2; ++visit) MissionsManager::Current()->OnMapFlowPreChecks();
  Open("Drennos", 12, false);
  Bring("ScrapCounter");
  Do("moves 99");
  bool isLaunchedAtOnce = false;
  MissionTile::OnCreated.Subscribe(&ear, [&](MissionTile&) {
    isLaunchedAtOnce = isLaunchedAtOnce || TutorialsManager::Current()->IsPlayingTutorial();
  });
  for (int move = 0; move < 10 && !world.Find<MissionTile>(); ++move) Do("solve 1");
  EXPECT_TRUE(isLaunchedAtOnce);
  ASSERT_THAT(Launched(), IsSupersetOf({"Scraps wanted", "Scrap"}));
  if (auto* scrap = world.Find<MissionTile>()) scrap->Destroy();
  Do("await something to follow\nawait Hand\ngone any lesson\nsolve 1");
}

TEST_F(Launchers, APopupAfterAWinAndEndlessLivesFireTheirs) {
  // It says for no other difficulty.
  for (const auto difficulty : {BlackBoard::Expert, BlackBoard::Normal}) {
    Win("Drennos", 4);
    BlackBoard::Instance()->difficulty = difficulty;
    LoadHub();
    Bring("Moments");
    Do("await LevelInfoPopup\nwait 1");
    EXPECT_EQ(Launched().contains("Next level"), difficulty == BlackBoard::Normal);
  }
  QVManager::Instance()->healthController->BuyInfiniteLives(10);
  EXPECT_THAT(Launched(), testing::ElementsAre("Endless lives"));
}

TEST_F(Tweaks, TheBoostersStayHiddenUntilThePlayerHasHadOne) {
  Use({{FTUEGameCondition::HidePowerUps, {}, {"Drennos"}}});
  // Also if everybody begins with it, and if none is left.
  DataConf::inPlay.initial.powerUps = {{"Saw", 0}};
  for (bool hasHadOne : {false, true}) {
    if (hasHadOne) QVManager::Instance()->itemController->NewPowerUp("Saw", 0);
    Open("Drennos", 1, false);
    EXPECT_EQ(GameUiController::Current()->bottomContainer->IsActiveItself(), hasHadOne);
    EXPECT_TRUE(GameUiController::Current()->pausebuttonContainer->IsActive());
  }
}

TEST_F(Tweaks, ALevelDoesWithoutItsInterfaceAndOtherHintsAndEndsInItsOwnWay) {
  using enum FTUEGameCondition;
  Use({{ForceSquareHints, {}, {"Drennos"}},
       {CancelShowGameUI, {"1"}, {"Drennos"}},
       {ChangeHintsPriority, {"Nothing", "PossibleSquareMatchesFinder"}, {"Drennos"}},
       {CustomExitAfterWin, {}, {"Drennos"}},
       {HideBoardAfterFreeFall, {}, {"Drennos"}}});
  std::vector<std::string> heard;
  ILevelInterface::OnGameUIPanelShowed.Subscribe(&ear, [&] { heard.push_back("interface"); });
  ILevelInterface::OnWinCustom.Subscribe(&ear, [&] { heard.push_back("own exit"); });
  Match3Logic::OnHideBoard.Subscribe(&ear, [&](auto...) { heard.push_back("board hidden"); });
  Open("Drennos", 3, false);
  StepSeconds(2);
  EXPECT_THAT(heard, testing::IsEmpty());
  PossibleMatchesController& hints = *Match3Manager::Instance()->matchesController;
  const std::size_t squares = hints.FindPossibleMatches().size();
  hints.ModifyTemporarillyPossibleMatchedFinderPriorities({"PossibleSquareMatchesFinder"});
  EXPECT_EQ(hints.FindPossibleMatches().size(), squares);
  ExpectError("ForceSquareHints logic is deprecated");

  Do("moves 1");
  Match3Manager::Instance()->logic->BoardWon();
  Do("press WinPopup/Continue\nwait 2\nawait 3_Game");
  EXPECT_THAT(heard, testing::IsSupersetOf({"board hidden", "own exit"}));
}

TEST_F(Tweaks, OneThatOnlyALaterVersionKnowsActsAsNoOther) {
  Use(DataConf::Read(R"({"ftueData": {"ftueGameTweaks": [
    {"gameCondition": "Rain", "validationData": {"chapterName": "Drennos"}}]}})",
                     "a later configuration")
          ->ftue.ftueGameTweaks);
  Open("Drennos", 3, false);
  EXPECT_GT(dynamic_cast<ScoreSystem&>(*Match3Manager::Instance()->scoreSystem).maxMultiplier, 1);
}

TEST_F(Tweaks, TheMapSoundsAfterTheResultThatIsAskedFor) {
  using enum FTUEProgressionCondition;
  const ValidationData fourth{"Drennos", 4, true};
  const char* cheer = "QVP_VO_7MVZ_Cheer";
  Use({}, {{SendAudioEvent, {"any"}, fourth},
           {SendAudioEvent, {"won", "1", "win"}, fourth},
           {SendAudioEvent, {"lost", "1", "lose"}, fourth},
           {SendAudioEvent, {"two stars", "2", "win"}, fourth},
           {SendVOAudioEvent, {cheer}, fourth}});
  std::vector<std::string> heard;
  const auto hear = [&](const std::string& name, auto&&...) { heard.push_back(name); };
  AudioEventsBroadcaster::OnAudioEvent.Subscribe(&ear, hear);
  Win("Drennos", 4);
  LoadHub();
  AwaitFlow();
  EXPECT_THAT(heard, testing::IsSupersetOf({"any", "won", cheer}));
  EXPECT_THAT(heard, testing::Each(testing::Not(testing::AnyOf("lost", "two stars"))));
}

}  // namespace

}  // namespace qv
