/*
 * Plays a level on a save and checks the popups that open while it runs and when it ends: winning,
 * losing, buying moves or lives, and quitting. A typical test forces a win or uses up the moves,
 * waits for the window that follows, answers it by tap or Escape, and then reads texts, currency
 * and lives. A restart or an exit counts once a loading screen exists and the matching BlackBoard
 * flag is set. Some tests change lives, offers or the clock under an open window to see how it
 * reacts.
 */
#include "LevelScreensTest.h"
#include "economy/belongings/CurrencyController.h"
#include "economy/belongings/ItemController.h"
#include "economy/store/SoftLoseController.h"
#include "levelflow/PlayerLevelServices.h"
#include "levelflow/score/ScoreSystem.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/interface/CanvasGroup.h"
#include "screens/level/popups/WinPopup.h"

namespace qv {

namespace {

class LevelPopupsTest : public LevelScreensTest {
 protected:
  // The save must exist before the level starts, because without it a level costs no life and
  // brings no reward.
  void SetUp() override {
    CreateSave();
    Play(1);
  }

  // The flag alone would not show that the scene change has begun, so the loading screen must
  // exist as well. That check comes first and cuts the expression short while the level is still
  // running.
  static bool IsRestarting() { return LoadingScreen::isInstanced() && BlackBoard::Instance()->isRestart; }
  static bool IsLeaving() { return LoadingScreen::isInstanced() && BlackBoard::Instance()->cameFromGame; }
  static CurrencyController& Currency() { return *QVManager::Instance()->currencyController; }
  static ItemController& Items() { return *QVManager::Instance()->itemController; }

  // With one life left, the next loss leaves none, so a later Retry has to offer lives instead of
  // restarting.
  static void LeaveOneLife() {
    while (Health().GetLivesLeft() > 1) Health().ConsumeLife();
  }
  // Expects the player to own no "ExtraMoves". With some in stock, running out of moves opens
  // SoftLosePopupConsumable instead, and the first wait would not find its window.
  void LoseLevel() {
    RunOutOfMoves();
    Await(WindowId::SoftLosePopup);
    Press("Give up");
    Await(WindowId::LosePopup);
  }
  // The two frames after Escape give the window underneath time to take over, so that callers can
  // check at once whether the level restarted.
  void DeclineLives() {
    Await(WindowId::MoreLivesPopup);
    PressEscape();
    Step(2);
  }
};

// The game's own services, with a mission that has gained seven tiles in the level.
struct ServicesWithMission : PlayerLevelServices {
  // Both methods give the same seven tiles, so one service yields "-7" when the level is lost and
  // "+7" when it is won.
  std::optional<MissionTiles> MissionTilesGained() const override { return MissionTiles{"tiles/red", 7}; }
  std::optional<MissionTiles> MissionTilesAtStake() const override { return MissionTilesGained(); }
};

TEST_F(LevelPopupsTest, WinPopupShowsScoreAndTierRewards) {
  BlackBoard& board = *BlackBoard::Instance();
  // The rewards are swapped in a copy of the level, which must be set again before Win, since the
  // popup is filled from what the board holds at that moment.
  const auto winWith = [&](BlackBoard::DifficultEnum difficulty) {
    board.difficulty = difficulty;
    Level level = *board.Level();
    // The reward of zero lives checks that an empty amount gets no entry: "0" must not appear
    // later, while 51 and 3 do.
    level.tier1 = {LevelReward("MemoryDiscs", 51), LevelReward("Lives", 0), LevelReward("Gems", 3)};
    level.tier2 = {LevelReward("Gems", 4)};
    board.SetLevel(level);
    Win();
  };
  winWith(BlackBoard::Normal);
  EXPECT_TRUE(Shows("Level 1 complete") && Shows("NORMAL") && Shows("51") && Shows("3"));
  const std::string score = world.Find<ScoreSystem>()->GetScoreString();
  // The score counts up, so the final number must be missing when the popup opens and be there two
  // seconds later.
  EXPECT_FALSE(Shows(score));
  StepSeconds(2);
  EXPECT_TRUE(Shows(score));
  EXPECT_FALSE(Shows("0"));

  Play(1);
  winWith(BlackBoard::Expert);
  EXPECT_TRUE(Shows("EXPERT") && Shows("4") && !Shows("51"));

  // The win before this one already gave the expert reward of 4 gems. A second expert win
  // therefore shows the text for an exhausted level and no amount.
  Play(1);
  winWith(BlackBoard::Expert);
  EXPECT_TRUE(Shows("This memory has given all it had.") && !Shows("4"));
}

TEST_F(LevelPopupsTest, ReplayAfterWinUsesExpertDifficulty) {
  Win();
  Press("Again");
  EXPECT_TRUE(IsRestarting());
  EXPECT_EQ(BlackBoard::Instance()->difficulty, BlackBoard::Expert);
}

TEST_F(LevelPopupsTest, ReplayCanSpendRewardsOfTheWin) {
  Level level = *BlackBoard::Instance()->Level();
  level.tier1 = {LevelReward("Gems", 30), LevelReward("MemoryDiscs", 50), LevelReward("Saw", 1)};
  // The family tells this reward apart from the two currencies: gems and discs are credited when
  // the player leaves the popup, while the saw stays in the inbox.
  level.tier1.back().family = "PowerUp";
  BlackBoard::Instance()->SetLevel(level);
  const int discs = Currency().SoftCoins();
  Win();
  // Winning alone must not credit the gems. They arrive with "Again", early enough to be spent on
  // the replay.
  EXPECT_EQ(Currency().HardCoins(), 0);
  Press("Again");
  EXPECT_EQ(Currency().HardCoins(), 30);
  EXPECT_EQ(Currency().SoftCoins(), discs + 50);
  const auto& waiting = *PlayerSave::Card().inbox.GetRewardsFromLocation("Drennos");
  ASSERT_EQ(waiting.size(), 1u);
  EXPECT_EQ(waiting.front().name, "Saw") << "power-ups must wait in the inbox until the map presents them";
}

TEST_F(LevelPopupsTest, RetryRandomizesBoardColorsAgain) {
  // The number is drawn from a local Random, so the draw advances that object. With about a
  // billion possible values, two different seeds are very unlikely to give the same one by
  // accident.
  const auto nextChance = [] {
    Random chance = BlackBoard::Instance()->ColorRandom();
    return chance.Range(0, 1 << 30);
  };
  const int before = nextChance();
  // No move has been made yet, so Retry restarts at once. After a move, QuitLevelPopup would ask
  // first, as RetryWithoutLivesOffersLives shows.
  PressEscape();
  Press("Retry");
  EXPECT_TRUE(IsRestarting());
  EXPECT_NE(nextChance(), before);
  EXPECT_FALSE(BlackBoard::Instance()->LevelGoals().empty());
}

TEST_F(LevelPopupsTest, CustomExitIsRaisedOnceWithoutLeavingLevel) {
  int exits = 0;
  WinPanelWindowLogic::OnWinCustom.Subscribe(&listening, [&] { ++exits; });
  QVGame::Instance()->SetCustomExit();
  Win();
  // The button is looked up once and kept, because the second tap has to hit the same button even
  // if the window has already begun to close.
  const Button& onward = *Manager().TopWindow()->Instance()->FindInTree<Button>();
  Tap(onward);
  Tap(onward);
  Settle();
  EXPECT_EQ(exits, 1);
  EXPECT_FALSE(LoadingScreen::isInstanced());
}

TEST_F(LevelPopupsTest, OwnedMovesAreOfferedBeforeStoreMoves) {
  Items().AddConsumible("ExtraMoves", 2);
  // Two owned packs are used up in two rounds, so the label falls from "x2" to "x1" and the third
  // loss brings the store offer. In each round the last move leaves 0 and the pack adds 5.
  for (const char* owned : {"x2", "x1"}) {
    RunOutOfMoves();
    Await(WindowId::SoftLosePopupConsumable);
    EXPECT_TRUE(Shows(owned) && Shows("Full")) << "the life must not be lost yet";
    Press("Play on");
    EXPECT_EQ(Moves().RemainingMoves(), 5);
  }
  RunOutOfMoves();
  Await(WindowId::SoftLosePopup);
}

TEST_F(LevelPopupsTest, ShopReturnsToMovesOffer) {
  // The moves cost 9 gems, as the fall from 100 to 91 below shows. With 1 gem, "Play on" has to
  // lead away from the offer.
  Currency().SetHardCoins(1);
  RunOutOfMoves();
  Await(WindowId::SoftLosePopup);
  Press("Play on");
  StepUntil([] { return Top() != WindowId::SoftLosePopup; });
  // The gems are set directly instead of being bought. The loop then closes whatever lies above
  // the offer, one Escape at a time, without relying on how many windows there are.
  Currency().SetHardCoins(100);
  while (Top() != WindowId::SoftLosePopup) Settle(), PressEscape(), StepSeconds(0.5f);
  EXPECT_TRUE(Shows("100"));
  Press("Play on");
  EXPECT_EQ(Currency().HardCoins(), 91);
  EXPECT_EQ(Moves().RemainingMoves(), 5);
  EXPECT_TRUE(player->WaitForTurn());
}

TEST_F(LevelPopupsTest, WithdrawnOfferCanBeDeclined) {
  RunOutOfMoves();
  Await(WindowId::SoftLosePopup);
  // The offer is taken out of the live configuration while its popup is open. TearDown replaces
  // DataConf::active, so the change does not reach the next test.
  auto& offers = const_cast<StoreDeviceConfig&>(DataConf::active.store.DeviceConfig());
  std::erase_if(offers.virtualPaymentsConfig,
                [](const VirtualPaymentConfig& offer) { return offer.virtualPaymentId == "extra_moves_5"; });
  // The purchase now fails with a dialog. The offer must still be there underneath, or the player
  // could not give up and would be stuck.
  Press("Play on");
  EXPECT_TRUE(Await(WindowId::DialogOkPopup));
  Press("OK");
  Press("Give up");
  EXPECT_TRUE(Await(WindowId::LosePopup));
}

TEST_F(LevelPopupsTest, EarlyClicksDoNotAnswerOffer) {
  // Taps as soon as the window reports ready, with no pause in between, as a player would who was
  // still tapping at the board or at the previous window.
  const auto expectNoAnswer = [&](WindowId window, std::initializer_list<const char*> answers) {
    Await(window);
    for (const char* answer : answers) Tap(ButtonCalled(answer));
    PressEscape();
    EXPECT_EQ(Top(), window);
  };
  // With 100 gems the purchase could succeed, so the unchanged balance at the end proves that no
  // early tap on "Play on" got through.
  Currency().SetHardCoins(100);
  RunOutOfMoves();
  expectNoAnswer(WindowId::SoftLosePopup, {"Play on", "Retry", "Give up", "Close"});
  // If Escape is pressed twice to leave the previous window, the second press must not answer the offer
  // either.
  Manager().NavigateTo(WindowId::AboutPopup);
  Await(WindowId::AboutPopup);
  StepSeconds(1);
  PressEscape();
  expectNoAnswer(WindowId::SoftLosePopup, {});
  EXPECT_EQ(Currency().HardCoins(), 100);
}

TEST_F(LevelPopupsTest, RestingFingerDoesNotBlockPopupButtons) {
  // This touch goes down near a corner and is not lifted again in the test, so the buttons are
  // pressed while another finger rests on the screen.
  world.Get<Touch>().Feed(Touch::Action::DOWN, {2, 2}, 1);
  RunOutOfMoves();
  Await(WindowId::SoftLosePopup);
  Press("Give up");
  EXPECT_TRUE(Await(WindowId::LosePopup));
}

TEST_F(LevelPopupsTest, GivingUpLosesLevelBeforePopupAppears) {
  int lost = 0;
  // The popup check has to run inside the event. After the wait further down, LosePopup is open
  // and the order could no longer be seen.
  Match3Logic::OnLoseGame.Subscribe(&listening, [&] {
    ++lost;
    EXPECT_FALSE(Manager().CurrentPopup());
  });
  RunOutOfMoves();
  Await(WindowId::SoftLosePopup);
  Press("Give up");
  EXPECT_TRUE(Await(WindowId::LosePopup));
  EXPECT_EQ(lost, 1);
  Press("Map");
  EXPECT_TRUE(IsLeaving());
}

TEST_F(LevelPopupsTest, LevelEndsWithoutStoreOffer) {
  // The id matches no configured popup. It is set before WhenCreated is called by hand, so that
  // the lookup made there can find nothing, and the loss leads straight to LosePopup.
  world.NewObject("No offers").Add<SoftLoseController>().popUpIdRootToSearchInConfig = "Nothing";
  SoftLoseController::Instance()->WhenCreated();
  RunOutOfMoves();
  Await(WindowId::LosePopup);
}

// Declining lives must return the player to where Retry was pressed: to the running level, or to
// LosePopup once the level is lost. From LosePopup even a refill during the offer does not restart
// the level, and Retry has to be pressed again.
TEST_F(LevelPopupsTest, RetryWithoutLivesOffersLives) {
  LeaveOneLife();
  player->MakeMove();
  player->WaitForTurn();
  PressEscape();
  Press("Retry");
  Await(WindowId::QuitLevelPopup);
  Press("Retry");
  DeclineLives();
  EXPECT_TRUE(Engine().IsPlaying());

  RunOutOfMoves();
  Await(WindowId::SoftLosePopup);
  Press("Retry");
  DeclineLives();
  Await(WindowId::LosePopup);
  Press("Retry");
  DeclineLives();
  EXPECT_FALSE(LoadingScreen::isInstanced());

  Press("Retry");
  Health().FullRefill();
  DeclineLives();
  EXPECT_FALSE(LoadingScreen::isInstanced()) << "new lives must not restart the level by themselves";
  Press("Retry");
  EXPECT_TRUE(IsRestarting());
}

TEST_F(LevelPopupsTest, RetryContinuesAutomaticallyWithNewLife) {
  LeaveOneLife();
  RunOutOfMoves();
  Await(WindowId::SoftLosePopup);
  Press("Retry");
  // The lives arrive while the offer is open. Retry was chosen in SoftLosePopup this time, so
  // closing the offer carries that choice on, unlike a Retry from LosePopup.
  Health().FullRefill();
  DeclineLives();
  EXPECT_TRUE(IsRestarting());
}

TEST_F(LevelPopupsTest, RobotStaysHiddenUntilOfferFades) {
  LeaveOneLife();
  LoseLevel();
  const SceneObject& lost = *Manager().TopWindow()->Instance();
  const auto* robot = lost.Child("Body/Panel/Content/Robot")->FindInTree<SpriteRenderer>();
  EXPECT_EQ(robot->color.a, 1);
  Press("Retry");
  Await(WindowId::MoreLivesPopup);
  EXPECT_FALSE(robot->visible);

  const Ref<CanvasGroup> offer = Manager().TopWindow()->Instance()->Find<CanvasGroup>();
  // The key is fed directly and the frames are stepped here, because the fade has to be watched
  // frame by frame.
  world.Get<Touch>().FeedKey(Touch::ESCAPE);
  while (offer && offer->Object().IsActive()) {
    // Robot and offer must not both be clearly visible. With the offer at 0.75 the robot may reach
    // 0.26 at most, where the extra 0.01 allows for rounding. A hidden robot counts as 0.
    EXPECT_LE(robot->visible ? robot->color.a : 0, 1.01f - offer->alpha);
    Step();
  }
  Step();
  EXPECT_EQ(robot->color.a, 1);
}

TEST_F(LevelPopupsTest, BuyingLivesAllowsRetry) {
  LeaveOneLife();
  Currency().SetHardCoins(50);
  LoseLevel();
  Press("Retry");
  Await(WindowId::MoreLivesPopup);
  Press("Refill");
  Await(WindowId::LosePopup);
  // Buying lives leads back to LosePopup and no further. The extra second would reveal a restart
  // that came late.
  StepSeconds(1);
  EXPECT_FALSE(LoadingScreen::isInstanced());
  Press("Retry");
  EXPECT_TRUE(IsRestarting());
}

TEST_F(LevelPopupsTest, QuittingIsFreeWithUnlimitedLives) {
  Health().BuyInfiniteLives(60);
  player->MakeMove();
  player->WaitForTurn();
  PressEscape();
  Press("Leave");
  EXPECT_TRUE(Shows("You won’t lose a life."));
  Press("Leave");
  EXPECT_TRUE(Shows("Another time") && Shows("∞") && !Shows("-1"));
  PressEscape();
  EXPECT_TRUE(IsLeaving());
}

TEST_F(LevelPopupsTest, LevelStartedWithUnlimitedLivesStaysFree) {
  Health().BuyInfiniteLives(60);
  RunOutOfMoves();
  Await(WindowId::SoftLosePopup);
  // An hour ends the unlimited lives, so the normal count of 5 returns. The loss must still be
  // free, which is why "-1" stays away in both windows.
  world.Get<Calendar>().SimulateTime(SaveGame::Now() + std::chrono::hours(1));
  Step(2);
  EXPECT_TRUE(Shows("5") && !Shows("-1") && !Shows("∞"));
  Press("Give up");
  Await(WindowId::LosePopup);
  EXPECT_FALSE(Shows("-1") || Shows("∞"));
}

TEST_F(LevelPopupsTest, LossIsFreeOnceLifeHasRegenerated) {
  RunOutOfMoves();
  Await(WindowId::SoftLosePopup);
  EXPECT_TRUE(Shows("-1") && Shows("Full"));
  // "Full" shows before and after, so the "-1" is what changes: once the hour has passed, the open
  // popup must stop announcing the loss of a life.
  world.Get<Calendar>().SimulateTime(SaveGame::Now() + std::chrono::hours(1));
  Step(2);
  EXPECT_TRUE(!Shows("-1") && Shows("Full"));
}

TEST_F(LevelPopupsTest, DecliningIsMarkedFreeWithUnlimitedLives) {
  RunOutOfMoves();
  Await(WindowId::SoftLosePopup);
  EXPECT_TRUE(Shows("-1") && !Shows("∞"));
  Health().BuyInfiniteLives(60);
  Step(2);
  EXPECT_FALSE(Shows("-1"));
  EXPECT_TRUE(Manager().TopWindow()->Instance()->Child("Body/Panel/Content/Free")->IsActive());
  SavePictures("FreeRefusal");
}

TEST_F(LevelPopupsTest, MissionTilesAreShownOnLossAndWin) {
  Currency().SetHardCoins(100);
  world.NewObject("Missions").Add<ServicesWithMission>();
  RunOutOfMoves();
  Await(WindowId::SoftLosePopup);
  Press("Give up");
  EXPECT_TRUE(Shows("-7") && Shows(Frame(0).label->text));
  // Giving up has not ended the level yet. The window that shows "-7" has its own "Play on", which
  // leads back to the offer, and there the gems pay for more moves.
  Press("Play on");
  Await(WindowId::SoftLosePopup);
  Press("Play on");
  ASSERT_TRUE(player->WaitForTurn());
  Win();
  EXPECT_TRUE(Shows("+7"));
}

// Uses the base fixture, since SetUp of LevelPopupsTest would already play level 1. The player is
// created without waiting for a turn, because a level that fails to load has none.
TEST_F(LevelScreensTest, UnloadableLevelReturnsToHub) {
  ExpectError("level 99 not found");
  ExpectError("The level cannot be played");
  BlackBoard::Instance()->chapterName = "Drennos";
  BlackBoard::Instance()->levelNumber = 99;
  player.emplace(world, frameTime);
  StepUntil(WindowManager::Current);
  Await(WindowId::DialogOkPopup);
  Press("OK");
  StepUntil(LoadingScreen::isInstanced);
}

TEST_F(LevelPopupsTest, RepeatedEscapeDoesNotFreezeLevel) {
  // The fixed seed repeats the same pauses in each run, so a failure can be reproduced. Moves stop
  // at 12 remaining, which keeps the level from being lost meanwhile.
  Random chance(7);
  for (int press = 0; press < 120; ++press) {
    if (player->IsMyTurn() && Moves().RemainingMoves() > 12) player->MakeMove();
    world.Get<Touch>().FeedKey(Touch::ESCAPE);
    Step(chance.Range(1, 9));
  }
  Settle();
  // Depending on where the last press landed, the pause window may be open or closed. One more
  // Escape brings both cases to a running level before the time scale is checked.
  if (Top() == WindowId::PausePopup) PressEscape();
  EXPECT_EQ(world.clock.timeScale, 1);
  EXPECT_TRUE(player->WaitForTurn());
}

}  // namespace

}  // namespace qv
