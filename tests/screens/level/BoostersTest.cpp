/*
 * Plays real levels and uses boosters the way a player does: press the button, touch the board,
 * wait until all is quiet. Begin gives a known stock of 3 each, and ExpectIdle closes most steps
 * by waiting for the turn and checking that the booster has released everything it held. The stock
 * afterwards tells whether the use was charged. Selection is a static flag and the stock outlives
 * a level, so a test that leaves a booster selected or skips Begin carries that state into its
 * next step.
 */
#include "LevelScreensTest.h"
#include "board/Match3BoardPiece.h"
#include "economy/belongings/ItemController.h"
#include "effects/boosters/BoardTouch.h"
#include "effects/boosters/LinkAndDestroyEffect.h"
#include "engine/cages/Cage.h"
#include "engine/collecting/SpecificTileSpawnerController.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/boosters/ButtonGraphicSwaper.h"
#include "levelflow/boosters/PowerUpEffect.h"
#include "levelflow/boosters/PowerUpPopUpController.h"
#include "platform/interface/CanvasGroup.h"
#include "screens/level/boosters/CommonPowerUp.h"
#include "screens/level/boosters/PowerUpPanel.h"
#include "support/BoosterHand.h"
#include "ui/input/TobrinInputManager.h"

namespace qv {

namespace {

class BoostersTest : public LevelScreensTest {
 protected:
  // May be called several times in a test. The save is created once, but the stock is set back to
  // 3 each time, so counts from an earlier round do not add up.
  void Begin(int number = 3) {
    if (!PlayerSave::IsLoaded()) CreateSave();
    for (const char* key : {"Blaster", "Saw", "Motivator", "Ray", "MoreMoves", "KR6", "J6W3"})
      Items().SetPowerUp(key, 3);
    Play(number);
  }

  static ItemController& Items() { return *QVManager::Instance()->itemController; }
  static int Stock(const std::string& key) { return Items().GetPowerUpUsesLeft(key); }
  static SceneObject& Part(const std::string& path) { return *Hud().Object().Child(path); }
  static CommonPowerUp& Booster(const std::string& key) {
    return *Part("Bottom/Boosters/Power-ups/" + key).Find<CommonPowerUp>();
  }
  static void Select(const std::string& key) { Booster(key).PressPowerUpButton(); }
  static void CancelBooster() {
    Part("Bottom/Boosters/Booster plate").Find<PowerUpPopUpController>()->PressCancelButton();
  }
  // Builds a new hand per call, so it works on the current player even after another level was
  // started.
  BoosterHand Hand() { return {world, *player}; }
  // Returns a plain pointer. Tests that look at the tile after a hit keep it in a Ref, which turns
  // false once the tile is destroyed.
  AbstractTile* TileAt(BoardCoord cell) { return player->Board().At(cell)->Tile(); }

  // Returns the first cell that satisfies the condition.
  template <class F>
  BoardCoord FindCell(F condition) {
    for (AbstractBoardPiece* piece : player->Board().GetAllPiecesInBoard())
      if (condition(static_cast<Match3BoardPiece&>(*piece))) return piece->BoardPosition();
    // Throwing ends the test here if the level data no longer holds a suitable cell, instead of
    // tapping a wrong one.
    throw std::runtime_error("the level has no such cell");
  }

  // The turn comes first because the plate, the light and the holds may outlast the effect by some
  // frames; these are awaited, while the flag must be clear at once. A failed ASSERT leaves only
  // this helper, not the calling test.
  void ExpectIdle() {
    ASSERT_TRUE(player->WaitForTurn());
    EXPECT_FALSE(AbstractPowerUp::usingPUP);
    EXPECT_TRUE(StepUntil([] { return !Part("Bottom/Boosters/Booster plate").IsActive(); }));
    EXPECT_TRUE(
        StepUntil([] { return LevelHolds::Describe().empty() && !Part("Booster light").IsActive(); }));
  }
};

}  // namespace

TEST_F(BoostersTest, UsedBoosterIsConsumedAndCannotBeCancelled) {
  Begin();
  Select("Blaster");
  // Pressing another booster while one is selected must change nothing, so the blaster stays
  // selected.
  Select("Saw");
  EXPECT_TRUE(Booster("Blaster").IsSelected());
  CancelBooster();
  ExpectIdle();
  EXPECT_EQ(Stock("Blaster"), 3);

  const Ref<AbstractTile> target = TileAt({4, 4}), spared = TileAt({4, 5});
  const int moves = Moves().RemainingMoves();
  Select("Blaster");
  Hand().Tap({4, 4});
  // After the first tap the blaster is committed: neither another tap nor another press may
  // redirect or cancel it.
  Hand().Tap({4, 5});
  Select("Blaster");
  EXPECT_TRUE(spared->CanBeTarget());
  // The tap alone does not charge the booster. The stock falls from 3 to 2 only by the time the
  // effect is over.
  EXPECT_EQ(Stock("Blaster"), 3);
  ExpectIdle();
  EXPECT_FALSE(target);
  EXPECT_EQ(Stock("Blaster"), 2);

  Select("MoreMoves");
  Step();
  EXPECT_FALSE(Part("Booster light").IsActive());
  EXPECT_EQ(Moves().RemainingMoves(), moves + 5);
  EXPECT_EQ(Stock("MoreMoves"), 2);
}

TEST_F(BoostersTest, BoosterCountsAsMoveForGlobalSpawners) {
  struct Spawner : SpecificTileSpawnerController {
    Spawner() { forceTrySpanwnOnNextMove = false; }
    // Serves as a probe: it counts how often the controller asks, and its refusal keeps the board
    // free of spawned tiles.
    bool CanSpawn() override {
      ++windows;
      return false;
    }
    int windows = 0;
  };
  Begin();
  auto& spawner = world.NewObject("Findings").Add<Spawner>();
  spawner.InitComponent();
  Select("MoreMoves");
  Step();
  TileAt({4, 4})->Destroy();
  Step(2);
  // The booster and the destroyed tile together must give exactly one chance to spawn, not one
  // each.
  EXPECT_EQ(spawner.windows, 1);
}

TEST_F(BoostersTest, LostTargetWinOrExitCostsNoBooster) {
  Begin();
  Select("Blaster");
  Hand().Tap({4, 4});
  // Takes the target away after the tap, so the booster ends without hitting anything.
  TileAt({4, 4})->Destroy();
  ExpectIdle();

  const auto destroyRow = [this] {
    for (AbstractTile* tile : player->Board().GetAllTilesInBoard())
      if (tile->Position().row == 4) tile->Destroy();
  };
  Select("Saw");
  Hand().Tap({4, 4});
  destroyRow();
  ExpectIdle();
  Select("KR6");
  Hand().Drag({{4, 2}, {4, 3}, {4, 4}});
  destroyRow();
  ExpectIdle();
  // The two texts are joined, so "33" means that both buttons still show 3.
  EXPECT_EQ(Booster("Saw").usesText->text + Booster("KR6").usesText->text, "33");

  Select("Saw");
  Hand().Tap({4, 4});
  Step(5);
  // Leaves the level in the middle of the saw's effect. Play is used instead of Begin, which would
  // refill the stock and hide a wrong charge.
  Play(3);
  ExpectIdle();

  Select("KR6");
  Hand().Drag({{4, 2}, {4, 3}, {4, 4}, {4, 5}});
  Step(6);
  // Subscribed only now, because the selections above may open the popup rightly.
  PowerUpPopUpController::OnPowerUpPopUpActivated.Subscribe(&listening, [](PowerUpPopUpController&) {
    ADD_FAILURE() << "the popup of a booster must not open after the win";
  });
  Win();
  EXPECT_EQ(Top(), WindowId::WinPopup) << LevelHolds::Describe();
  for (const char* key : {"Blaster", "Saw", "KR6"}) EXPECT_EQ(Stock(key), 3) << key;
}

TEST_F(BoostersTest, SelectedBoosterIsDeselectedWhenOutOfMoves) {
  Begin();
  RunOutOfMoves();
  Select("Saw");
  ASSERT_TRUE(Await(WindowId::SoftLosePopup));
  EXPECT_FALSE(AbstractPowerUp::usingPUP);
  Select("MoreMoves");
  // 3 + 3: neither the saw selected before the popup nor the booster pressed behind it was
  // charged.
  EXPECT_EQ(Stock("Saw") + Stock("MoreMoves"), 6);
}

TEST_F(BoostersTest, LassoLinksThreeToFiveAdjacentTiles) {
  // A chain needs 3 tiles and stops growing at 5. The quick drag jumps from column 2 to 5 and
  // still takes the 2 tiles between, so 4. Going back from column 5 to 3 shortens the chain to
  // columns 2 and 3, which is too short, so 0.
  const struct {
    const char* what;
    std::vector<BoardCoord> way;
    int taken;
    Touch::Action end = Touch::Action::UP;
  } CASES[]{{"too short", {{4, 2}, {4, 3}}, 0},
            {"diagonal", {{3, 2}, {4, 3}, {5, 4}}, 3},
            {"too long", {{4, 1}, {4, 2}, {4, 3}, {4, 4}, {4, 5}, {4, 6}}, 5},
            {"quick", {{4, 2}, {4, 5}}, 4},
            {"back again", {{4, 2}, {4, 3}, {4, 4}, {4, 5}, {4, 3}}, 0},
            {"left for another window", {{4, 2}, {4, 3}, {4, 4}}, 0, Touch::Action::CANCEL_ALL}};
  Begin();
  int taken = 0;
  // Counts only tiles destroyed by the lasso, so matches made by falling tiles do not disturb the
  // result.
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(
      &listening, [&](AbstractTile& tile) { taken += tile.destroyedBy == "KR6"; });
  for (const auto& each : CASES) {
    SCOPED_TRACE(each.what);
    Begin();
    taken = 0;
    Select("KR6");
    Hand().Drag(each.way, false);
    // A second touch goes down and up while the first still holds the chain. It must neither
    // extend nor end it.
    Hand().Feed(Touch::Action::DOWN, {3, 3}, 1);
    Hand().Feed(Touch::Action::UP, {3, 3}, 1);
    Hand().Feed(each.end, each.way.back());
    ExpectIdle();
    EXPECT_EQ(taken, each.taken);
    EXPECT_EQ(Stock("KR6"), each.taken ? 2 : 3);
  }
}

TEST_F(BoostersTest, LassoReportsEachTileAndItsEnd) {
  Begin();
  // The finger is already down outside the board when the booster is selected, so ForceFingerDown
  // has to supply the first tile of the chain.
  Hand().Feed(Touch::Action::DOWN, {-1, -1});
  Select("KR6");
  auto* lasso = world.Find<LinkAndDestroyEffect>();
  ASSERT_TRUE(lasso);
  std::string told;
  lasso->OnNewPieceSelected.Subscribe(&listening, [&](Match3BoardPiece&) { told += "+"; });
  lasso->OnBeforeDestroyTile.Subscribe(&listening, [&](AbstractTile&) { told += "("; });
  lasso->OnAfterDestroyTile.Subscribe(&listening, [&](AbstractTile&) { told += ")"; });
  lasso->OnFinishLinkAndDestroy.Subscribe(&listening, [&](bool isDone) { told += isDone ? "!" : "?"; });
  Hand().Feed(Touch::Action::MOVE, {4, 3});
  lasso->ForceFingerDown(*TileAt({4, 2}));
  Hand().Feed(Touch::Action::MOVE, {4, 4});
  Hand().Feed(Touch::Action::UP, {4, 4});
  ExpectIdle();
  // Three tiles are linked first. Then each one is reported before and after its destruction
  // without overlapping the next, and the end comes last, as done.
  EXPECT_EQ(told, "+++()()()!");
}

TEST_F(BoostersTest, PauseCancelsLassoChain) {
  Begin();
  Select("KR6");
  // The false leaves the finger on the board, so the chain is still open when the game is paused.
  // The release arrives only while the popup is up.
  Hand().Drag({{4, 2}, {4, 3}, {4, 4}}, false);
  Hud().TogglePausePanel();
  ASSERT_TRUE(Await(WindowId::PausePopup));
  Hand().Feed(Touch::Action::UP, {4, 4});
  Hud().TogglePausePanel();
  ExpectIdle();
  EXPECT_EQ(Stock("KR6"), 3);
}

TEST_F(BoostersTest, OnlyBlasterAndSawHitCages) {
  Begin(11);
  const BoardCoord caged = FindCell([](const Match3BoardPiece& piece) {
    const Cage* cage = BoardTouch::CageOver(piece);
    // More than one life is wanted so that the cage can outlast the blaster and also be tried with
    // the saw.
    return cage && cage->Lives() > 1;
  });
  const Ref<Cage> cage = BoardTouch::CageOver(static_cast<Match3BoardPiece&>(*player->Board().At(caged)));
  for (const char* key : {"Ray", "Motivator", "KR6"}) {
    Select(key);
    Hand().Tap(caged);
    // A refused tap leaves the booster selected, so it has to be cancelled before the next one is
    // tried.
    EXPECT_TRUE(Part("Bottom/Boosters/Booster plate").IsActive()) << key;
    CancelBooster();
    ExpectIdle();
    EXPECT_EQ(Stock(key), 3);
  }
  for (const char* key : {"Blaster", "Saw"}) {
    const int lives = cage ? cage->Lives() : 0;
    // The blaster may have destroyed the cage, and then the saw has nothing left to hit.
    if (lives == 0) break;
    Select(key);
    Hand().Tap(caged);
    // Read before the effect ends, while the cage still exists.
    const vec3 aim = cage->GetAuxiliarTile()->Place().Position();
    EXPECT_EQ(aim == player->Board().At(caged)->Place().Position(), key == std::string("Saw"))
        << "the blaster must aim at the centre of the cage, the saw at the tapped cell";
    ExpectIdle();
    EXPECT_LT(cage ? cage->Lives() : 0, lives) << key;
    EXPECT_EQ(Stock(key), 2);
  }
}

TEST_F(BoostersTest, HolesAndColorlessTilesAreInvalidTargets) {
  Begin(5);
  Select("Ray");
  Hand().Tap(
      FindCell([](const Match3BoardPiece& piece) { return piece.Tile() && !piece.Tile()->canHaveColor; }));
  CancelBooster();
  ExpectIdle();
  Begin(6);
  Select("Blaster");
  Hand().Tap(FindCell([](const Match3BoardPiece& piece) { return piece.IsEmpty(); }));
  CancelBooster();
  ExpectIdle();
  EXPECT_EQ(Stock("Blaster"), 3);
}

TEST_F(BoostersTest, TutorialAllowsFreeUseAndRetry) {
  Begin();
  CommonPowerUp& lasso = Booster("KR6");
  lasso.SetQuantity(0);
  EXPECT_EQ(lasso.buttonGraphicSwaper->CurrentStatus(), SwaperStatus::DISABLED);
  // With a stock of 0 the button is disabled; infinite mode makes it usable anyway.
  lasso.ActivateInfiniteMode();
  static_cast<PowerUpEffect&>(*lasso.powerUpActionInst).hasToUseTutorial = true;
  Hud().DisablePowerUpsInput();
  Select("KR6");
  EXPECT_FALSE(lasso.IsSelected());
  Hud().EnablePowerUpsInput();
  Select("KR6");
  Hand().Drag({{4, 2}, {4, 3}});
  Step(3);
  // Two tiles are too few. Outside the tutorial this cancels the lasso, but here it stays selected
  // for another try.
  EXPECT_TRUE(lasso.IsSelected());
  Hand().Drag({{4, 2}, {4, 3}, {4, 4}});
  ExpectIdle();
  EXPECT_EQ(Stock("KR6"), 0);
}

TEST_F(BoostersTest, SimpleBoosterDestroysTileAndWholeFloor) {
  Begin(8);
  auto& action = static_cast<PowerUpEffect&>(*Booster("Blaster").powerUpActionInst);
  action.isSimplyDestroyTile = action.canRemoveAllLayersFromPiece = true;
  // Needs at least two layers, since on a single one a normal hit would give the same result.
  const BoardCoord cell =
      FindCell([](Match3BoardPiece& piece) { return piece.Tile() && piece.GetLayersLeft() > 1; });
  const Ref<AbstractTile> target = TileAt(cell);
  Select("Blaster");
  Hand().Tap(cell);
  Step();
  EXPECT_EQ(Stock("Blaster"), 2);
  EXPECT_EQ(static_cast<Match3BoardPiece*>(player->Board().At(cell))->GetLayersLeft(), 0);
  ExpectIdle();
  EXPECT_FALSE(target);
}

TEST_F(BoostersTest, InstantBoosterCompletesImmediately) {
  Begin();
  auto& action = static_cast<PowerUpEffect&>(*Booster("Motivator").powerUpActionInst);
  action.isInstant = true;
  action.needsInstantiationOnTileTap = false;
  std::string told;
  CommonPowerUp::OnCommonPowerUpToggled.Subscribe(&action, [&](CommonPowerUp&) { told += "toggled "; });
  AbstractPowerUp::OnCancelPowerUp.Subscribe(&action, [&](AbstractPowerUp&) { told += "deselected "; });
  AbstractPowerUp::OnLaunchedPowerUp.Subscribe(&action, [&](AbstractPowerUp&) { told += "launched "; });
  AbstractPowerUp::OnSelectedPowerUp.Subscribe(&action, [&](AbstractPowerUp&) { told += "selected"; });
  Select("Motivator");
  // All five events come within the press, and the selection is reported after the launch.
  EXPECT_EQ(told, "toggled toggled deselected launched selected");
  EXPECT_EQ(Stock("Motivator"), 2);
  // Without a target the effect waits for a tap. The cameras are off, so the tap hits no object.
  TobrinInputManager::Instance()->NotifyNullTap = true;
  Hand().Tap({4, 4});
  ExpectIdle();
}

TEST_F(BoostersTest, GiftUpdatesBoosterButton) {
  Begin();
  SceneObject& gift = world.NewObject("Gift");
  // The object stays inactive until PowerUps is filled, so that the component does not start with
  // an empty list. 3 in stock and 4 as a gift make 7.
  gift.SetActive(false);
  gift.Add<AutoChargePowerUp>().PowerUps = {{"Saw", 4}};
  gift.SetActive(true);
  Step(2);
  EXPECT_EQ(Booster("Saw").usesText->text, "7");
}

TEST_F(BoostersTest, ToolboxOpensOnPressAndClosesAutomatically) {
  Begin();
  auto& drawer = *Part("Bottom/Boosters/Toolbox").Find<PowerUpsUiButton>();
  // Waits half a second before reading the scale, so each call also gives the opening or closing
  // time to finish: 0 is closed, 1 is open.
  const auto room = [this] {
    StepSeconds(0.5f);
    return Part("Bottom/Boosters/Power-ups").Place().LocalScale().x;
  };
  EXPECT_EQ(room(), 0);
  drawer.TogglePowerUpsButtons();
  EXPECT_EQ(room(), 1);
  ASSERT_TRUE(player->MakeMove());
  EXPECT_EQ(room(), 0);

  ASSERT_TRUE(player->WaitForTurn());
  drawer.TogglePowerUpsButtons();
  Select("MoreMoves");
  EXPECT_EQ(room(), 0);

  // Closing the drawer by hand deselects the booster. The cancel button then does nothing.
  const CanvasGroup& sight = *Part("Bottom/Boosters/Power-ups").Find<CanvasGroup>();
  drawer.TogglePowerUpsButtons();
  Select("Saw");
  EXPECT_EQ(sight.alpha, 0);
  drawer.TogglePowerUpsButtons();
  CancelBooster();
  ExpectIdle();
  EXPECT_EQ(sight.alpha, 1);
}

TEST_F(BoostersTest, ShortLassoIsCancelledWithoutSideEffects) {
  Begin();
  Select("KR6");
  Hand().Drag({{4, 2}, {4, 3}});
  ASSERT_TRUE(StepUntil([] { return !Booster("KR6").IsSelected(); }));
  // Watches ten frames after the cancellation, because a plate or hold that appears late and goes
  // again would escape a single check at the end.
  for (int frame = 0; frame < 10; ++frame, Step()) {
    EXPECT_FALSE(Part("Bottom/Boosters/Booster plate").IsActive());
    EXPECT_FALSE(LevelHolds::tileInput.IsHeld()) << LevelHolds::Describe();
  }
  ExpectIdle();
  EXPECT_EQ(Stock("KR6"), 3);
}

}  // namespace qv
