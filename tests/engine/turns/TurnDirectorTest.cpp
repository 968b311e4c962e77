/*
 * Checks in which order and in which step a Match3TurnDirector reports destroyed tiles, runs the
 * turns locked in response, and works through queued moves, on a single row of three tiles.
 * TurnEngine passes tile creation and destruction on to the director. The director's events and
 * the turn callbacks all append to one comma-separated log. A test destroys tiles or announces
 * moves, advances the world with Step, then takes the log and compares it, so the expected strings
 * fix the order as well as the timing.
 */
#include "engine/turns/Match3TurnDirector.h"
#include "support/RecordingEngine.h"
#include "support/TestWorld.h"
#include "support/TextBoard.h"

namespace qv {

namespace {

// Forwards tile events to the director, as the real engine does.
struct TurnEngine : RecordingEngine {
  Ref<Match3TurnDirector> director;
  void NewTileCreated(AbstractTile& tile) override {
    // The fixture builds its board before it assigns the director, so a tile can be created while
    // this is still null.
    if (director) director->NewTileCreated(tile);
  }
  void NewDestroyTile(AbstractTile& tile) override { director->NewDestroyTile(tile); }
};

class TurnDirectorTest : public TestWorld {
 protected:
  TurnDirectorTest() : board(world, "1 2 3") {
    director = world.NewObject("Turns").Add<Match3TurnDirector>();
    director->InitComponent();
    engine.director = director;
    Match3TurnDirector::OnNewMove.Subscribe(&listener, [this](AbstractTile& source, AbstractTile* target) {
      Record("move", source);
      // The target may be null, as in the tests that announce a move without a second tile, but it
      // is never the source itself.
      EXPECT_NE(target, &source);
    });
    Match3TurnDirector::OnAnyTileDestroyed.Subscribe(&listener, [this](AbstractTile& tile) {
      Record("destroyed", tile);
      // When the event arrives, the cell must already have let go of the tile.
      EXPECT_NE(tile.BoardPiece()->Tile(), &tile);
    });
    Match3TurnDirector::OnTileCreated.Subscribe(&listener,
                                                [this](AbstractTile& tile) { Record("created", tile); });
  }

  void Record(const std::string& what, const AbstractTile& tile) {
    Record(what + " " + std::to_string(tile.tileColor));
  }
  void Record(const std::string& what) { events += (events.empty() ? "" : ", ") + what; }
  // Empties the log while returning it, so the next comparison covers only what happened after
  // this call.
  std::string TakeEvents() { return std::exchange(events, ""); }

  // Members are constructed in this order, so the engine exists before the board and outlives it.
  TurnEngine engine;
  TextBoard board;
  Ref<Match3TurnDirector> director;
  Owner listener;
  std::string events;
};

}  // namespace

TEST_F(TurnDirectorTest, ReportsDestroyedTilesBeforeRunningTurns) {
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(&listener, [this](AbstractTile& tile) {
    // The colour is copied because the turn runs later, when the tile may no longer exist.
    director->LockDestroyTurn(director, [this, color = tile.tileColor] {
      Record("turn " + std::to_string(color));
      // Neither expected log contains this text: a turn requested while turns are running is
      // dropped, even if another tile is destroyed afterwards.
      director->LockDestroyTurn(director, [this] { Record("a turn requested by a turn"); });
    });
  });
  // Destroy only queues the tile. Until the next step the director is busy and the board still
  // shows all three tiles.
  board.Tile(0, 2)->Destroy();
  board.Tile(0, 0)->Destroy();
  EXPECT_TRUE(director->IsBusy());
  EXPECT_EQ(board.Text(), BoardText("1 2 3"));
  Step();
  EXPECT_EQ(TakeEvents(), "destroyed 3, destroyed 1, turn 3, turn 1");
  EXPECT_EQ(board.Text(), BoardText("_ 2 _"));
  board.Tile(0, 1)->Destroy();
  Step(2);
  EXPECT_EQ(TakeEvents(), "destroyed 2, turn 2");
  EXPECT_FALSE(director->IsBusy());
}

TEST_F(TurnDirectorTest, DropsDestroyTurnsOfDestroyedSenders) {
  struct Sender : Component {};
  Ref<Sender> sender = world.NewObject("Sender").Add<Sender>();
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(&listener, [&](AbstractTile&) {
    // The first turn destroys the sender of the second one after both were queued. The director
    // therefore has to look at the sender when a turn comes up, not when it is locked, and must
    // still go on to the third.
    director->LockDestroyTurn(director, [&] { sender->Object().DestroyNow(); });
    director->LockDestroyTurn(sender, [this] { Record("gone"); });
    director->LockDestroyTurn(director, [this] { Record("still there"); });
  });
  board.Tile(0, 2)->Destroy();
  Step();
  EXPECT_EQ(TakeEvents(), "destroyed 3, still there");
}

TEST_F(TurnDirectorTest, KeepsTileObjectWhileActionIsPending) {
  Ref<AbstractTile> kept = board.Tile(0, 0), plain = board.Tile(0, 1);
  // A pending action delays only the removal of the object. The tile leaves its cell like the
  // other one, hence "_ _ 3", and its reference turns false one step after the action ends.
  kept->SetPendingAction(true);
  kept->Destroy();
  plain->Destroy();
  Step(3);
  EXPECT_EQ(board.Text(), BoardText("_ _ 3"));
  EXPECT_TRUE(kept);
  EXPECT_FALSE(plain);
  kept->SetPendingAction(false);
  Step();
  EXPECT_FALSE(kept);
}

TEST_F(TurnDirectorTest, RunsMovePhasesInOrder) {
  // Owns the Hold of the "long" turn. As long as it is not released, the move cannot go on to its
  // Lose phase.
  Hold kept;
  Match3TurnDirector::OnNewMove.Subscribe(&listener, [&](AbstractTile&, AbstractTile*) {
    auto take = [&](TurnStates phase, int priority, const std::string& name) {
      // The Hold passed to these turns ends when the callback returns, so they do not delay the
      // move.
      director->LockMoveTurn(&listener, phase, priority, [this, name](Hold) { Record(name); });
    };
    // The turns are deliberately locked out of order. The phase decides first, so PreBasic with
    // priority 9 runs before Basic, and within Basic the lower number wins: 1 before 5.
    take(TurnStates::Lose, 0, "lose");
    take(TurnStates::Basic, 5, "late");
    take(TurnStates::Basic, 1, "early");
    take(TurnStates::PreBasic, 9, "first");
    director->LockMoveTurn(&listener, TurnStates::PosBasic, 0, [&](Hold phase) {
      Record("long");
      kept = std::move(phase);
    });
  });
  // Both moves are queued at once. The second is announced as "move 3" only after the first has
  // passed through its Lose phase.
  director->NewMove(*board.Tile(0, 0), board.Tile(0, 1));
  director->NewMove(*board.Tile(0, 2), nullptr);
  board.Tile(0, 0)->Destroy();
  Step();
  EXPECT_EQ(TakeEvents(), "destroyed 1, move 1");
  Step(2);
  EXPECT_EQ(TakeEvents(), "first, early, late");
  // Even ten steps bring nothing after "long", because its Hold is still kept.
  Step(10);
  EXPECT_EQ(TakeEvents(), "long");
  // Tiles that are destroyed during a phase are only reported after all waiting moves.
  board.Tile(0, 1)->Destroy();
  kept.Release();
  Step();
  EXPECT_EQ(TakeEvents(), "lose");
  Step();
  EXPECT_EQ(TakeEvents(), "move 3");
  // Four steps take the second move to its own "long" turn, which fills kept again, so it needs a
  // second release.
  Step(4);
  kept.Release();
  Step(3);
  EXPECT_EQ(TakeEvents(), "first, early, late, long, lose, destroyed 2");
}

TEST_F(TurnDirectorTest, PhaseSkipsDestroyedSenders) {
  auto sender = std::make_unique<Owner>();
  Match3TurnDirector::OnNewMove.Subscribe(&listener, [&](AbstractTile&, AbstractTile*) {
    director->LockMoveTurn(sender.get(), TurnStates::Basic, 0, [this](Hold) { Record("gone"); });
    director->LockMoveTurn(&listener, TurnStates::Lose, 0, [this](Hold) { Record("lose"); });
  });
  director->NewMove(*board.Tile(0, 0), nullptr);
  Step(2);
  // The move has been announced and its turns are locked, but the Basic turn has not run yet. Its
  // phase must still end without the sender, or "lose" would never follow and the director would
  // stay busy.
  sender.reset();
  Step(4);
  EXPECT_EQ(TakeEvents(), "move 1, lose");
  EXPECT_FALSE(director->IsBusy());
}

}  // namespace qv
