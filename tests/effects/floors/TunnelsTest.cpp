/*
 * Tests two kinds of special cells. Tunnels carry falling tiles past covered cells, and may admit
 * only as many as find room behind the exit, or a tile would stop inside. PlayWithTunnels builds
 * such a board from text, and WaitForStableBoard lets it come to rest and makes sure that no tile
 * is left in a tunnel. One test drives the claims of two tunnels on a shared exit by hand. The
 * last test covers sleeping cells, which hide and protect their tile until they are awakened.
 */
#include "engine/pieces/EmptyTunnelBoardPiece.h"
#include "engine/pieces/ExpandableBoardPiece.h"
#include "support/HitTest.h"

namespace qv {

namespace {

class TunnelsTest : public HitTest {
 protected:
  // Plays a board in which each "#" is a piece of a tunnel.
  void PlayWithTunnels(const std::string& picture) {
    if (level) EndLevel();
    // The picture is copied into the callback, which is kept in setup and runs later, when Play
    // builds the board.
    setup.eachBoard = [picture](SceneObject& board) {
      const auto rows = TextBoard::Split(picture);
      for (std::size_t row = 0; row < rows.size(); ++row)
        for (std::size_t column = 0; column < rows[row].size(); ++column)
          if (rows[row][column] == "#")
            PutPiece(board, {static_cast<int>(row), static_cast<int>(column)}, "QVEmptyTunnelBoardPiece");
    };
    Play(picture);
  }

  void WaitForStableBoard() {
    // A few frames pass first, so that tiles can start to fall before the check for a stable board
    // is requested.
    Step(5);
    logic->AskForStableBoard();
    Settle();
    for (const AbstractTile* tile : Board().Data().GetAllTilesInBoard()) {
      EXPECT_FALSE(tile->BoardPiece()->IsEmpty()) << "a tile has stopped inside a tunnel";
      EXPECT_TRUE(tile->CanBeTarget());
    }
  }
};

}  // namespace

TEST_F(TunnelsTest, PassOnlyAsManyTilesAsFit) {
  // Each picture is one column from top to bottom. In the first case two cells are free below the
  // tunnel, so 3 and 2 pass and 1 waits at the entrance. With a full exit nothing moves, and in
  // the last case one tile stops between the two tunnels.
  const std::pair<const char*, const char*> CASES[]{
      {"1 / 2 / 3 / # / # / # / _ / _", "_ / _ / 1 / # / # / # / 2 / 3"},
      {"1 / 2 / 3 / # / _ / 4", "_ / 1 / 2 / # / 3 / 4"},
      {"1 / 2 / # / # / 3", "1 / 2 / # / # / 3"},
      {"1 / 2 / 3 / # / 4 / _ / _", "_ / _ / 1 / # / 2 / 3 / 4"},
      {"1 / 2 / 3 / # / _ / M / _", "_ / 1 / 2 / # / 3 / M / _"},
      {"1 / 2 / 3 / # / _ / # / _", "_ / _ / 1 / # / 2 / # / 3"},
  };
  for (const auto& [before, after] : CASES) {
    SCOPED_TRACE(before);
    PlayWithTunnels(before);
    WaitForStableBoard();
    EXPECT_EQ(Board().Text(), BoardText(after));
  }
}

TEST_F(TunnelsTest, ReopenAfterTileIsDestroyed) {
  PlayWithTunnels("1 / 2 / 3 / 4 / # / # / # / _");
  ASSERT_TRUE(StepUntil([this] { return Board().Tile(5, 0) != nullptr; }));
  // A tile on its way through a tunnel must not be chosen as a target, though it can still be
  // destroyed directly.
  EXPECT_FALSE(Board().Tile(5, 0)->CanBeTarget());
  // Tile 4 dies inside the tunnel and never reaches the exit. The place kept for it must become
  // free again, or 3 could not follow.
  Board().Tile(5, 0)->Destroy();
  WaitForStableBoard();
  EXPECT_EQ(Board().Text(), BoardText("_ / _ / 1 / 2 / # / # / # / 3"));
  Board().Tile(7, 0)->Destroy();
  WaitForStableBoard();
  EXPECT_EQ(Board().Text(), BoardText("_ / _ / _ / 1 / # / # / # / 2"));
}

TEST_F(TunnelsTest, TunnelWithoutExitLogsErrorAndStaysClosed) {
  // The error is logged while the level starts, so it has to be announced before the board is
  // played.
  ExpectError("cell [1,0]: the tunnel has no exit");
  PlayWithTunnels("1 / # / #");
  WaitForStableBoard();
  EXPECT_EQ(Board().Text(), BoardText("1 / # / #"));
}

TEST_F(TunnelsTest, TunnelsWithSharedExitResolveConflicts) {
  Ref<EmptyTunnelBoardPiece> upper, lower;
  PlayWithoutGravity("_ / # / _ / # / _", [&](SceneObject& board) {
    upper = PutPiece<EmptyTunnelBoardPiece>(board, {1, 0}, "QVEmptyTunnelBoardPiece");
    lower = PutPiece<EmptyTunnelBoardPiece>(board, {3, 0}, "QVEmptyTunnelBoardPiece");
    // The lower tunnel leads upwards, so both tunnels end in the empty cell between them, at row
    // 2.
    lower->gravityDirection = TileGravityDirection::Top;
  });
  ASSERT_TRUE(upper->IsTunnelLeader() && lower->IsTunnelLeader());
  ASSERT_EQ(upper->TailPiece(), lower->TailPiece());
  const auto settle = [&] {
    EmptyTunnelBoardPiece::SolveConflicts();
    return std::pair(upper->MaxTilesToAllowEntry(), lower->MaxTilesToAllowEntry());
  };
  upper->UpdateConflicts();
  // Claiming the exit twice must count as one claim, so a tunnel cannot get into conflict with
  // itself.
  upper->UpdateConflicts();
  EXPECT_EQ(settle(), std::pair(1, 1));
  lower->UpdateConflicts();
  // The upper tunnel withdraws before the conflict is solved, which leaves the lower one as the
  // only claimant, and neither has to wait.
  upper->FinishConflicts();
  EXPECT_EQ(settle(), std::pair(1, 1));
  // The upper tunnel claims again, after the lower one. The lower tunnel's claim is now the older,
  // so it is the one that drops to 0.
  upper->UpdateConflicts();
  EXPECT_EQ(settle(), std::pair(1, 0)) << "on a tie, the first tunnel to claim the exit must give way";
  EXPECT_EQ(settle(), std::pair(1, 0));
  // Giving way limits the tiles that may enter, but the lower tunnel still counts its one free
  // slot.
  EXPECT_EQ(lower->GetAmmountOfSlotsForTunnel(), 1);

  upper->CloseBackGate();
  EXPECT_TRUE(upper->IsBlocked());
}

using SleepingCellsTest = HitTest;

TEST_F(SleepingCellsTest, ProtectTheirTilesUntilAwakened) {
  for (Hit hit : {Hit::MATCH_BESIDE, Hit::LINE, Hit::BOMB, Hit::COLOR_BOMB_BESIDE, Hit::PAIR, Hit::CRYSTAL,
                  Hit::CRYSTAL_WITH_BOMB})
    for (const bool isBlocker : {false, true}) {
      SCOPED_TRACE(NameOf(hit));
      Ref<ExpandableBoardPiece> piece;
      Aim(hit, [&](SceneObject& board) {
        piece = PutPiece<ExpandableBoardPiece>(board, TARGET, "QVExpandableBoardPiece");
        if (isBlocker) Put(board, TARGET, "QVTile_Metal");
      });
      // The Ref is taken before the strike, so that it shows whether this very tile survived and
      // was not merely replaced.
      const Ref<AbstractTile> tile = piece->Tile();
      Strike();
      ASSERT_TRUE(tile && !tile->IsGone());
      EXPECT_FALSE(tile->Model()->IsActive());
      EXPECT_TRUE(piece->IsBlocked());

      // Unlocking and waking are separate steps: after the first the tile can be destroyed but is
      // still hidden, after the second it can also be seen and can fall.
      piece->UnlockTileUnder();
      EXPECT_TRUE(tile->Can(TileAbility::BE_DESTROYED) && !tile->Model()->IsActive());
      piece->AwakeBoardPiece();
      EXPECT_TRUE(tile->Model()->IsActive() && tile->Can(TileAbility::BE_DESTROYED) &&
                  piece->AllowTileFalling());
      // Once awake, the cell itself blocks nothing, so what remains depends on whether its tile is
      // a blocker.
      EXPECT_EQ(piece->IsBlocked(), isBlocker);

      piece->SetAllowTileFalling(false);
      // Waking a cell that is already awake must still give back the permission to fall.
      piece->AwakeBoardPiece();
      EXPECT_TRUE(piece->AllowTileFalling());
    }
}

}  // namespace qv
