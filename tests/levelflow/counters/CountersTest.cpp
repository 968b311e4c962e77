/*
 * Checks the counters that levels show while they are played: padlocks on cages, the count that
 * extends a board, and panels that collect tiles or count turns. Most tests call Begin first,
 * which selects a level and waits for the first turn, and then change a counter directly or send
 * copies of board tiles to a panel. The copies take several frames to arrive, so tests step the
 * world before they read the result. One test needs no player and builds small boards from JSON to
 * check the errors for invalid controllers.
 */
#include <nlohmann/json.hpp>

#include "board/layout/LayoutBuilder.h"
#include "engine/cages/PanelCreators.h"
#include "engine/pieces/ExpandableBoardPiece.h"
#include "levelflow/counters/BoardExtenderController.h"
#include "levelflow/counters/CageCounter.h"
#include "levelflow/counters/CounterPanelHost.h"
#include "levelflow/counters/SendSpecificTileToUI.h"
#include "levelflow/counters/UICounterPanel.h"
#include "platform/interface/CanvasGroup.h"
#include "platform/interface/Label.h"
#include "support/LevelPlayer.h"
#include "support/LevelTest.h"

namespace qv {

namespace {

// NewPanel and Send rely on a running level, so Begin has to come before them.
class CountersTest : public LevelTest {
 protected:
  void Begin(const std::string& chapter, int number) {
    Choose(chapter, number);
    player.emplace(world);
    ASSERT_TRUE(player->WaitForTurn());
  }

  void TearDown() override {
    // The player has to go before the check for leftovers, since it still holds the running level.
    // If a test never called Begin, the reset does nothing.
    player.reset();
    ExpectNothingLeft();
    LevelTest::TearDown();
  }

  // Returns the numbers on the padlocks, starting with the lowest cage, and "-" for a cage that shows none.
  std::string Padlocks() {
    std::string shown;
    for (const CageCounter* counter : world.FindAll<CageCounter>())
      shown += counter->Panel() ? counter->Panel()->bigScore->text : "-";
    return shown;
  }

  // Takes the data by value, so the two flags can be set for each panel without changing the
  // caller's data.
  static UICounterPanel& NewPanel(UICounterPanelData data) {
    data.usesUIAnchors = data.usesBar = true;
    return CounterPanelHost::Current()->InstantiateUICounterPanel(data);
  }

  // Sends copies of this many tiles, each with this value, to the panel.
  void Send(UICounterPanel& panel, int count, int value = 1) {
    for (; count > 0; --count) {
      // Continues with the tile after the last one sent, so repeated calls use different tiles.
      // The board needs at least as many tiles as a test sends in total, or at() throws.
      AbstractTile& tile = *player->Board().GetAllTilesInBoard().at(sent++);
      tile.tileValue = value;
      panel.GetSendSpecificTileToUI()->ManualSendToUI(&tile.Object());
    }
    StepUntil([&] { return panel.GetSendSpecificTileToUI()->FakeTilesFlying() == 0; });
    // Runs one more frame after the last copy has landed, before the caller reads the panel.
    Step();
  }

  // Whether a board of 2 by 2 ordinary cells can be built with this controller.
  static bool Builds(const Json& controller) {
    const Json cell{{"BoardPiece", {{"Id", "QVNormalBoardPiece"}}}, {"Tile", {{"Id", "QVTile_Empty"}}}};
    const Json board{{"NumRows", 2},
                     {"NumCols", 2},
                     {"Cells", {cell, cell, cell, cell}},
                     {"BoardPiecePrefabNames", {"QVNormalBoardPiece"}},
                     {"Controllers", Json::array({controller})}};
    // Takes the path from text to scene objects without a player. The name "Bad" is the one that
    // starts the location in the error messages. Anything built stays in the scene, so the caller
    // has to destroy it.
    const auto level = layout::LevelInfo::CreateLevelFromString(Json{{"boards", {board}}}.dump());
    return layout::ToGameObject(*level, "Bad", layout::CreatePrefabsFromNames(level->GetRequiredPrefabs()));
  }

  // Optional because a player can only be created once a level has been chosen.
  std::optional<LevelPlayer> player;
  std::size_t sent = 0;
};

}  // namespace

TEST_F(CountersTest, OnlyUncoveredCagesShowTheirLives) {
  Begin("Drennos", 12);
  EXPECT_EQ(Padlocks(), "---112");
  // The reference turns false when the cage is destroyed, which the wait below relies on.
  const Ref<CagePanel> brass = CagePanel::AllCagePanels().back();
  brass->HitCagePanel();
  EXPECT_EQ(Padlocks(), "---111");
  brass->HitCagePanel();
  StepUntil([&] { return !brass; });
  // The last digit disappears with its cage, which leaves "---11". The third cage then shows its 2
  // instead of "-", while the two lowest stay covered.
  EXPECT_EQ(Padlocks(), "--211") << "only the cage directly below must have been uncovered";
}

TEST_F(CountersTest, BoardExtendsOnceEnoughTilesAreCollected) {
  Begin("Drennos", 27);
  int wakings = 0;
  Owner listening;
  BoardExtenderController::OnPreAwakeAllExpandableBoardPieces.Subscribe(&listening,
                                                                        [&](const auto&) { ++wakings; });
  auto& extender = *world.Find<BoardExtenderController>();
  const ExpandableBoardPiece& wing = *world.Find<ExpandableBoardPiece>();
  // Goes past the target and back without a frame in between. Reaching the number for a moment
  // must not extend the board.
  extender.SetCurrentDestroyTiles(extender.tilePair.number + 1);
  extender.SetCurrentDestroyTiles(extender.tilePair.number - 1);
  EXPECT_TRUE(wing.IsEmpty() && wakings == 0);

  // Only one tile is missing, but all tiles of the colour are destroyed. The surplus must not wake
  // the pieces again, so wakings has to be exactly 1.
  for (AbstractTile* tile : player->Board().GetAllTilesOfColorInBoard(extender.tilePair.tileColor))
    tile->Destroy();
  StepUntil([&] { return wing.IsAwaken(); });
  ASSERT_TRUE(player->WaitForTurn());
  EXPECT_EQ(wakings, 1);
  EXPECT_FALSE(wing.IsEmpty());
  EXPECT_EQ(player->Board().GetAllTilesInBoard().size(), 55u);
}

TEST_F(CountersTest, LastTileForExtensionIsCounted) {
  Begin("Drennos", 27);
  auto& extender = *world.Find<BoardExtenderController>();
  // The target is 9, so the count starts at 8 and the single tile sent below completes it.
  extender.SetCurrentDestroyTiles(extender.tilePair.number - 1);
  UICounterPanel& panel = *world.Find<UICounterPanel>();
  Send(panel, 1);
  EXPECT_EQ(panel.score->text, "9/9");
}

TEST_F(CountersTest, ExcessTilesCountForNextRound) {
  Begin("Drennos", 1);
  UICounterPanel& panel = NewPanel({.tilePair = {.tileType = 1, .number = 10}});
  // The panel stops at 10/10 and keeps the surplus of 2, so setting 3 afterwards shows 3 + 2 = 5.
  panel.SetCurrentDestroyTiles(12);
  EXPECT_EQ(panel.score->text, "10/10");
  panel.SetCurrentDestroyTiles(3);
  EXPECT_EQ(panel.score->text, "5/10");
  // Brings the count to 5 + 4 = 9, one short of the target, so the panel must still accept tiles.
  Send(panel, 4);
  EXPECT_TRUE(panel.GetSendSpecificTileToUI()->IsCaptingTiles());
  // The first copy raises 9 to 11 and fills the panel. The second is not shown yet: its value of 2
  // appears as 2/10 once the panel is unblocked.
  Send(panel, 2, 2);
  EXPECT_EQ(panel.score->text, "11/10");
  EXPECT_FALSE(panel.GetSendSpecificTileToUI()->IsCaptingTiles());

  panel.BlockUIPanel();
  // Leaves time for the panel to fade out, as its alpha is checked for the final value.
  StepSeconds(0.6f);
  EXPECT_TRUE(panel.IsBlocked() && panel.group->alpha == 0);
  panel.UnBlockUIPanel();
  StepSeconds(0.6f);
  EXPECT_EQ(panel.score->text, "2/10");
  EXPECT_TRUE(panel.GetSendSpecificTileToUI()->IsCaptingTiles() && panel.group->alpha == 1);
  panel.FinishPanelUI();
  Step();
  EXPECT_FALSE(panel.Object().IsActive() || panel.GetSendSpecificTileToUI()->IsCaptingTiles());
}

TEST_F(CountersTest, PadlockPanelHidesImmediately) {
  Begin("Drennos", 1);
  // A representing panel must be gone in the same frame, so there is no Step between finishing it
  // and the check.
  UICounterPanel& padlock = NewPanel({.tilePair = {.number = 2}, .isRepresentingPanel = true});
  padlock.SetCurrentDestroyTiles(1);
  padlock.FinishPanelUI();
  EXPECT_FALSE(padlock.Object().IsActive());
}

TEST_F(CountersTest, PanelWaitsOnlyForFutureStages) {
  Begin("Drennos", 1);
  // Begin returns on the player's turn, when the tiles are already on the board but the free fall
  // is still to come. The first panel therefore shows at once and the second has to wait.
  EXPECT_TRUE(NewPanel({.stageToAppear = ActionMoments::AfterTheTilesAreOnTheBoard}).Object().IsActive());
  EXPECT_FALSE(NewPanel({.stageToAppear = ActionMoments::BeforeFreeFall}).Object().IsActive());
}

TEST_F(CountersTest, PanelShowsChangePerTile) {
  Begin("Drennos", 1);
  std::string said;
  Owner listening;
  UICounterPanel::OnFloatingLabel.Subscribe(&listening,
                                            [&](auto&, const std::string& text) { said += text; });
  // One tile of value 2 goes to a counting-up panel, then one to a counting-down panel. The joined
  // text checks the sign, the value and that each label appears once.
  for (bool isDecrementing : {false, true})
    Send(NewPanel({.tilePair = {.tileType = 1, .number = 10}, .isDecrementing = isDecrementing}), 1, 2);
  EXPECT_EQ(said, "+2-2");
}

TEST_F(CountersTest, DisabledSenderFinishesItsFlyingTiles) {
  Begin("Drennos", 1);
  SendSpecificTileToUI& sender = *NewPanel({}).GetSendSpecificTileToUI();
  sender.specificSenderData.isByColor = true;
  sender.specificSenderData.specificColor = 1;
  sender.Enable();
  sender.Object().Call("ManualSendToUI", {.object = player->Board().GetAllTilesInBoard().front()->Object()});
  EXPECT_EQ(sender.FakeTilesFlying(), 1) << "layouts must be able to call ManualSendToUI by name";
  // Shuts down senders by colour. The sender above collects colour 1, so a call for colour 2 must
  // leave it running.
  const auto shutDown = [&](int color) {
    DestroyTilesPair entry;
    entry.tileColor = color;
    SendSpecificTileToUI::ShutDownSpecificTileSenderToUI(entry);
    Step();
  };
  shutDown(2);
  EXPECT_TRUE(sender.IsCaptingTiles());
  shutDown(1);
  EXPECT_FALSE(sender.IsCaptingTiles());
  // The sender stops accepting tiles at once but stays enabled until the copy in flight has
  // arrived.
  EXPECT_TRUE(sender.IsEnabled());
  EXPECT_TRUE(StepUntil([&] { return !sender.IsEnabled(); }));
  EXPECT_EQ(sender.FakeTilesFlying(), 0);
}

TEST_F(CountersTest, PanelCountsTurnsUnlessBlocked) {
  Begin("Drennos", 1);
  UICounterPanel& panel = NewPanel({.isTurnPanel = true, .turnsToAct = 2});
  // Reports a move to the turn director without making one, so the board stays as it is.
  const auto move = [this] {
    Match3TurnDirector::OnNewMove(*player->Board().GetAllTilesInBoard().front(), nullptr);
  };
  move(), move(), move();
  // Three moves were reported, but the display stops at the 2 turns the panel needs.
  EXPECT_EQ(panel.score->text, "2/2");
  panel.BlockTurnCount();
  panel.SetCurrentTurns(0);
  move();
  panel.UnblockTurnCount();
  EXPECT_EQ(panel.GetCurrentTurns(), 1);
}

TEST_F(CountersTest, InvalidControllersReportTheirLocation) {
  // Errors are announced before the build that logs them. The location gives row before column:
  // OriginRow 1 without a column leads to [1,0].
  ExpectError("Bad, Board_1, cell [1,0]: a symbol must be covered by floors");
  EXPECT_FALSE(
      Builds(Json::parse(R"({"Id": "QVBurriedSymbolCreatorController", "Symbols": [{"OriginRow": 1}]})")));
  ExpectError("Bad, Board_1: the tiles that extend the board never appear");
  EXPECT_FALSE(Builds({{"Id", "QVBoardExtenderController"}}));
  ExpectError("There is an invalid Panel in the level! Bad, Board_1, cell [0,1]");
  // An invalid panel is reported and left out, but the level is still built. Only the second
  // panel, which uses the defaults, remains.
  EXPECT_TRUE(Builds(Json::parse(
      R"({"Id": "QVPanelCreatorController", "Panels": [{"OriginCol": 1, "HorizontalSize": 1}, {}]})")));
  EXPECT_EQ(world.Find<PanelCreatorController>()->cagePanels.size(), 1u);
  // No player owns this layout, so it must be removed here before TearDown checks for leftovers.
  world.FindNamed("Bad")->DestroyNow();
}

}  // namespace qv
