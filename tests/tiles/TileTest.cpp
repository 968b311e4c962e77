/*
 * Checks how a single tile is destroyed, locked, matched, moved and swapped, on small boards
 * written as text. The tests drive tiles directly, without a match loop, and read the outcome from
 * the tile or from the recording engine, which collects destroyed tiles and shown points.
 * GoogleTest builds a new fixture for each test, so those records start afresh there but add up
 * within a test. Expected sizes are therefore running totals. The reshuffle hold is static, so a
 * test that raises it must also see it released.
 */
#include "core/LevelHolds.h"
#include "support/RecordingEngine.h"
#include "support/TestWorld.h"
#include "support/TextBoard.h"
#include "tiles/AuxiliarTile.h"

using namespace qv;

namespace {

class TileTest : public TestWorld {
 protected:
  RecordingEngine engine;
};

// A panel whose lives the test sets directly, and which loses one for each hit.
struct Cage : Component, IHitThroughTile {
  int lives = 2;
  int GetLivesLeft() const override { return lives; }
  void HitCagePanel() override { --lives; }
};

}  // namespace

TEST_F(TileTest, IsDestroyedOnlyOnce) {
  TextBoard board(world, "1 2 3");
  AbstractTile* tile = board.Tile(0, 0);
  // This flag stops Destroy but not ForceTileDestroy. The second forced call must add neither a
  // record nor points.
  tile->isDestructible = false;
  tile->Destroy();
  EXPECT_FALSE(tile->IsDestroying());
  tile->ForceTileDestroy();
  tile->ForceTileDestroy();
  EXPECT_EQ(engine.destroyed.size(), 1u);
  EXPECT_EQ(engine.shownPoints, std::vector{20});
  EXPECT_FALSE(tile->Can(TileAbility::FALL));

  // Tiles that are destroyed by a match don't show their points.
  board.Tile(0, 1)->matchedWithTiles = {board.Tile(0, 1)};
  // The tile counts as matched because matchedWithTiles is not empty, even though it holds only
  // the tile itself. The destroyed total rises to 2 while the points stay at one entry.
  board.Tile(0, 1)->Destroy();
  EXPECT_EQ(engine.destroyed.size(), 2u);
  EXPECT_EQ(engine.shownPoints.size(), 1u);
}

TEST_F(TileTest, LocksEndIndependently) {
  TextBoard board(world, "1");
  AbstractTile* tile = board.Tile(0, 0);
  tile->MakeTemporallyImmune();
  tile->MakeTemporallyImmune();
  Owner cage;
  // This lock leaves matching alone, so the refusal on the next line comes from the immunity.
  // After 0.2 seconds the immunity is over and the lock still prevents destruction and moves until
  // its release.
  TileLock lock(*tile, {TileAbility::BE_DESTROYED, TileAbility::BE_MOVED}, &cage);
  EXPECT_FALSE(tile->CanBeMatched());
  StepSeconds(0.2f);
  EXPECT_TRUE(tile->CanBeMatched());
  EXPECT_TRUE(tile->CanBeTarget());
  tile->Destroy();
  EXPECT_FALSE(tile->IsDestroying());
  EXPECT_FALSE(tile->IsUserMoveable());
  lock.Release();
  EXPECT_TRUE(tile->IsUserMoveable());
  tile->Destroy();
  EXPECT_TRUE(tile->IsDestroying());
}

TEST_F(TileTest, MatchesTilesOfSameColour) {
  TextBoard board(world, "1 1 2 B1 C M");
  AbstractTile* tile = board.Tile(0, 0);
  EXPECT_TRUE(tile->IsMatchWith(board.Tile(0, 1)));
  EXPECT_FALSE(tile->IsMatchWith(board.Tile(0, 2)));
  EXPECT_TRUE(tile->IsMatchWith(board.Tile(0, 3)));
  EXPECT_FALSE(board.Tile(0, 4)->IsMatchWith(board.Tile(0, 5)));
  EXPECT_FALSE(tile->IsMatchWith(nullptr));
  board.Tile(0, 3)->isTriggerCombined = true;
  EXPECT_FALSE(tile->IsMatchWith(board.Tile(0, 3)));
  board.Tile(0, 1)->SetIsMoving(true);
  EXPECT_FALSE(tile->IsMatchWith(board.Tile(0, 1)));
}

TEST_F(TileTest, MovesOnlyToAdjacentOccupiedPieces) {
  // Seen from (0, 0), the refused pieces are two columns away, diagonal, and adjacent but empty.
  TextBoard board(world, "1 2 3 / _ 5 6");
  AbstractTile* tile = board.Tile(0, 0);
  EXPECT_TRUE(tile->CanMoveAt(board.Piece(0, 1)));
  EXPECT_FALSE(tile->CanMoveAt(board.Piece(0, 2)));
  EXPECT_FALSE(tile->CanMoveAt(board.Piece(1, 1)));
  EXPECT_FALSE(tile->CanMoveAt(board.Piece(1, 0)));
  EXPECT_FALSE(tile->CanMoveAt(nullptr));
  tile->SetEnabled(false);
  EXPECT_FALSE(tile->CanMoveAt(board.Piece(0, 1)));
  // A disabled tile may still move while the engine stabilises the board.
  engine.isStabilizing = true;
  EXPECT_TRUE(tile->CanMoveAt(board.Piece(0, 1)));
}

TEST_F(TileTest, BreaksUnlessOffScreen) {
  TextBoard board(world, "1 2");
  board.Tile(0, 0)->outOfCamera = true;
  EXPECT_FALSE(board.Tile(0, 0)->BreakGem(false));
  EXPECT_TRUE(board.Tile(0, 0)->Can(TileAbility::FALL));
  AbstractTile* tile = board.Tile(0, 1);
  EXPECT_TRUE(tile->BreakGem(false));
  EXPECT_FALSE(tile->BreakGem(false));
  EXPECT_FALSE(tile->CanBeTarget() || tile->IsUserMoveable() || tile->CanBeMatched() ||
               tile->Can(TileAbility::FALL));
}

TEST_F(TileTest, SwapBlocksReshuffleUntilItEnds) {
  TextBoard board(world, "1 2");
  AbstractTile *moved = board.Tile(0, 0), *other = board.Tile(0, 1);
  moved->RaiseEventTileTappedFirst();
  moved->RaiseEventTileSwitchAnimBegan(other);
  other->RaiseEventTileSwitchAnimBegan(moved);
  // Each of the two tiles adds its own hold.
  EXPECT_EQ(LevelHolds::reshuffle.Count(), 2);
  moved->SetIsMatched(true);
  moved->RaiseEventTileSwitchAnimEnded(other);
  EXPECT_TRUE(moved->movedByInput && moved->wasTappedFirst);
  // The first tile gives up its hold when its animation ends. The other never gets that event, so
  // its destruction must release the second hold.
  other->Object().DestroyNow();
  EXPECT_FALSE(LevelHolds::reshuffle.IsHeld());
  EXPECT_EQ(board.Text(), "1 _");
  EXPECT_EQ(AbstractTile::AllInstantiatedTiles().size(), 1u);
}

TEST_F(TileTest, CageScoresOnlyForItsLastLife) {
  Cage& cage = world.NewObject("Cage").Add<Cage>();
  // The lives are those before the hit: with 2 the cage survives and no points show, with 1 they
  // show once.
  for (int lives : {2, 1}) {
    auto& tile = world.NewObject("Hit here").Add<AuxiliarTile>();
    tile.numPoints = 10;
    tile.panel = cage;
    cage.lives = lives;
    tile.Destroy();
    EXPECT_EQ(engine.shownPoints.size(), lives == 1 ? 1u : 0u);
  }
  auto& character = world.NewObject("Character").Add<CharacterAuxiliarTile>();
  int hits = 0;
  character.OnFakeDestroy.Subscribe(&character, [&] { ++hits; });
  for (int i = 0; i < 3; ++i) character.Destroy();
  // Unlike an ordinary tile, a character reports every Destroy call.
  EXPECT_EQ(hits, 3);
}
