/*
 * Loads small boards from text pictures and checks which swaps the move search reports for them.
 * Show starts a fresh level from a picture, and Moves turns the moves found on it into one string
 * that a test can compare. SwapsThatMatch answers the same question by trying the swaps one after
 * another, so random boards can test the search without hand-written results. A board has to be
 * shown before anything is asked, because the helpers work on the level loaded last.
 */
#include <set>

#include "support/StableBoardTest.h"

namespace qv {

namespace {

using ::testing::ElementsAre;
using ::testing::IsFalse;
using ::testing::IsTrue;
using ::testing::SizeIs;

class PossibleMatchesTest : public StableBoardTest {
 protected:
  // With reshuffles on, a picture that holds a match or has no move could be changed before the
  // search sees it.
  PossibleMatchesTest() { withReshuffles = false; }

  void Show(const std::string& picture) {
    if (level) EndLevel();
    Load({picture});
    StepUntil([this] { return logic->IsMatch3EngineInitialized(); });
    // The flag is derived from the type: 1 to 6 become power tiles, while type 0, an ordinary
    // tile, gets false.
    for (AbstractTile* tile : Board().Data().GetAllTilesInBoard())
      tile->isTrigger = tile->tileType >= 1 && tile->tileType <= 6;
  }

  // Returns all possible moves, each with the tile's position, the direction and the number of matching
  // tiles.
  std::string Moves() {
    std::string text;
    for (const PossibleMatch& move : moves->FindPossibleMatches()) {
      const BoardCoord from = move.toMoveTile->Position();
      // The names stand in the order of the numeric values of directionToMove, 0 to 3. A value
      // beyond that makes at() throw instead of reading past the array.
      const char* direction =
          std::array{"left", "up", "right", "down"}.at(static_cast<std::size_t>(move.directionToMove));
      text += Format("{}{},{} {} {}", text.empty() ? "" : "; ", from.row, from.col, direction,
                     move.matcheableTiles.size());
    }
    // The yes-or-no question and the random pick must agree with the full list on whether a move
    // exists, so each call of Moves tests them as well.
    EXPECT_EQ(text.empty(), !HasMove());
    EXPECT_EQ(text.empty(), !moves->FindOneRandomPossibleMatch());
    return text;
  }

  // Tries every swap and returns those that really produce a match, as pairs of cell indices.
  std::set<std::pair<int, int>> SwapsThatMatch() {
    std::set<std::pair<int, int>> swaps;
    BoardData& board = Board().Data();
    for (AbstractTile* tile : board.GetAllTilesInBoard())
      for (BoardCoord step : {BoardCoord{0, 1}, BoardCoord{1, 0}}) {
        // Both places are read before the switch, so the indices recorded below name the cells as
        // they were at the start.
        const BoardCoord from = tile->Position(), to = from + step;
        AbstractTile* other = to.IsValid(board.numColumns, board.numRows) ? board.At(to)->Tile() : nullptr;
        if (!other || !this->swaps->CanMoveTile(*tile, board.At(to))) continue;
        board.SwitchTiles(*tile, *other);
        if (HasMatch()) swaps.emplace(IndexOf(from), IndexOf(to));
        // Switching back restores the board, so that one trial does not affect the next.
        board.SwitchTiles(*tile, *other);
      }
    return swaps;
  }

  int IndexOf(BoardCoord place) { return place.row * Board().Data().numColumns + place.col; }

  // Power tiles are left out because they can form a move of just two tiles, which a search for
  // lines would not confirm.
  std::string RandomPicture() {
    std::string picture;
    const int rows = world.random.Range(3, 10), columns = world.random.Range(3, 10);
    for (int row = 0; row < rows; ++row) {
      for (int column = 0; column < columns; ++column) {
        const int drawn = world.random.Range(0, 20);
        // Draws from 2 upwards become colours 1 to 6: 5 gives 5 % 6 + 1 = 6, and 6 wraps round to
        // 1.
        picture += drawn == 0 ? "M " : drawn == 1 ? ". " : std::to_string(drawn % 6 + 1) + " ";
      }
      picture += "\n";
    }
    return picture;
  }
};

}  // namespace

TEST_F(PossibleMatchesTest, IgnoresTilesThatColorBombsCannotTake) {
  Show("1 C 1 1");
  EXPECT_NE(Moves(), "");
  // Swapping column 0 with the bomb would give C 1 1 1, a line of three, yet even that is no move
  // once the tiles refuse to interact with power tiles.
  for (const int column : {0, 2, 3}) Board().Tile(0, column)->canInteractWithTriggerTiles = false;
  EXPECT_EQ(Moves(), "");
}

TEST_F(PossibleMatchesTest, FindsEachKindOfMove) {
  // A slash starts a new row in the picture. A move reads as row, column, direction and tile
  // count: in "1 1 2 1", the text "0,3 left 3" means that the last 1 moves to column 2 and
  // completes a line of three.
  const struct {
    const char* picture;
    const char* moves;
  } cases[]{
      {"1 2 3 / 2 3 1 / 3 1 2", ""},
      {"1 2 1 / 3 1 3", "1,1 up 3"},
      {"1 1 2 1", "0,3 left 3"},
      {"1 1 2 1 1", "0,1 right 3; 0,3 left 3"},
      // A T shape of five tiles is not reported as a line as well.
      {"2 3 1 3 / 1 1 2 4 / 4 2 1 3 / 2 3 1 4", "0,2 down 5; 1,1 right 4; 2,2 up 3"},
      {"1 2 1 / 1 1 3", "0,2 down 3; 0,2 left 4; 1,1 up 3"},
      // A line that extends a square is merged into it.
      {"1 1 2 1 / 3 1 1 4", "0,0 down 3; 0,3 down 3; 0,3 left 5; 1,2 up 4"},
      // Blockers, holes and pieces without a tile.
      {"1 M 1 / 3 1 3", ""},
      {"1 . 1 / 3 1 3", ""},
      {"1 _ 1 / 3 1 3", "1,1 up 3"},
      // A colour bomb takes the most common colour next to it. Two colour bombs are not reported as a move.
      {"2 1 3 / 1 C 2 / 4 2 4", "1,1 right 2"},
      {"2 1 3 / 4 C 2 / 1 5 3", "1,1 up 2"},
      {"C C", ""},
      // Power tiles can be swapped with each other, and match by colour like other tiles.
      {"B1 H2 3", "0,0 right 2; 0,1 left 2"},
      {"1 2 1 / 3 B1 3", "1,1 up 3"},
  };
  for (const auto& [picture, expected] : cases) {
    SCOPED_TRACE(picture);
    Show(picture);
    EXPECT_EQ(Moves(), expected);
  }
}

TEST_F(PossibleMatchesTest, LocksAndClosedPiecesPreventMoves) {
  Show("1 2 1 / 3 1 3");
  {
    // This 1 belongs to the line that the move would complete. The lock ends with its block, so
    // the next one starts from an unlocked board.
    TileLock caged(*Board().Tile(0, 2), {TileAbility::BE_MATCHED}, hints.Get());
    EXPECT_EQ(Moves(), "");
  }
  {
    // The 2 must move down to make room for the 1, so pinning it prevents the swap although its
    // own colour is not part of the match.
    TileLock pinned(*Board().Tile(0, 1), {TileAbility::BE_MOVED}, hints.Get());
    EXPECT_EQ(Moves(), "");
  }
  Hold closed(Board().Piece(0, 0)->fallLocks, hints.Get());
  EXPECT_EQ(Moves(), "");
  closed.Release();
  // The move is back, which also shows that neither of the two scoped locks left anything behind.
  EXPECT_EQ(Moves(), "1,1 up 3");
}

TEST_F(PossibleMatchesTest, PowerTilesIgnoreTilesInTunnels) {
  for (const char* picture : {"C 1", "B1 H2"}) {
    Show(picture);
    EXPECT_NE(Moves(), "");
    // Column 1 holds the only partner for the power tile in column 0, so marking its piece empty
    // leaves no move.
    Board().Piece(0, 1)->SetIsEmpty(true);
    EXPECT_EQ(Moves(), "");
  }
}

TEST_F(PossibleMatchesTest, AgreeWithActualMatches) {
  int boards = 0;
  while (boards < 100 && !HasFailure()) {
    const std::string picture = RandomPicture();
    Show(picture);
    // With a match already on the board, HasMatch would be true after any swap and the trial would
    // prove nothing. Such boards are not counted towards the 100.
    if (HasMatch()) continue;
    ++boards;
    std::set<std::pair<int, int>> found;
    for (const PossibleMatch& move : moves->FindPossibleMatches()) {
      const int from = IndexOf(move.toMoveTile->Position());
      // Offsets follow the same order as the direction names: left, up, right, down. With 5
      // columns, a tile at index 13 that moves up reaches index 8 and is stored as (8, 13), the
      // form that SwapsThatMatch uses.
      const int step = std::array{-1, -Board().Data().numColumns, 1, Board().Data().numColumns}.at(
          static_cast<std::size_t>(move.directionToMove));
      found.emplace(std::min(from, from + step), std::max(from, from + step));
    }
    EXPECT_EQ(found, SwapsThatMatch()) << picture;
  }
}

TEST_F(PossibleMatchesTest, FindersCanBeSelected) {
  Show("B1 H2 3 / 2 4 1 / 1 1 5");
  // The result is dereferenced without a check, so this may be called only while some move exists.
  const auto anyMove = [this] { return moves->FindOneRandomPossibleMatch()->matcheableTiles.size(); };
  EXPECT_EQ(anyMove(), 3u);
  moves->ModifyTemporarillyPossibleMatchedFinderPriorities(
      {"PossibleTriggerWithTriggerMatchesFinder", "Nonsense", "PossibleLinearMatchesFinder"});
  // The listed order sets the priority: the pair B1 H2 now comes before the line of three 1s. The
  // unknown name is skipped.
  EXPECT_EQ(anyMove(), 2u);
  moves->ModifyTemporarillyPossibleMatchedFinderPriorities({"PossibleHalfCrossMatchesFinder"});
  EXPECT_EQ(Moves(), "");
  moves->ModifyTemporarillyPossibleMatchedFinderPriorities({});
  // An empty list does not bring back the default finders; it leaves none that finds a move.
  EXPECT_EQ(Moves(), "");
}

TEST_F(PossibleMatchesTest, ReturnsMovesSeparatedByType) {
  Show("B1 H2 3 / 2 4 1 / 1 1 5");
  moves->ModifyTemporarillyPossibleMatchedFinderPriorities({"PossibleHalfCrossMatchesFinder",
                                                            "PossibleTriggerWithTriggerMatchesFinder",
                                                            "PossibleLinearMatchesFinder"});
  // The groups follow the order of the names above: no half cross, two directions for the pair of
  // power tiles, and one line, made by moving the 1 at (1,2) down.
  EXPECT_THAT(moves->FindPossibleMatchesSeparatedByType(), ElementsAre(SizeIs(0), SizeIs(2), SizeIs(1)));
  EXPECT_THAT(moves->FindFirstPossibleMatchSeparatedByType(), ElementsAre(IsFalse(), IsTrue(), IsTrue()));
  for (int draw = 0; draw < 10; ++draw) {
    EXPECT_EQ(moves->FindFirstPossibleMatch()->toMoveTile, Board().Tile(0, 0));
    // Passing true leaves out the pair of power tiles, so the line is chosen although its finder
    // comes last.
    EXPECT_EQ(moves->FindFirstPossibleMatch(true)->toMoveTile, Board().Tile(1, 2));
    EXPECT_EQ(moves->FindOneRandomPossibleMatch(true)->toMoveTile, Board().Tile(1, 2));
  }

  Show("1 1 2 1 / 3 1 1 4");
  // Moving the 1 at (0,3) left completes a square and a line that share two tiles, which the
  // default list merges into one move of five. Passing false keeps them apart.
  EXPECT_GT(moves->FindPossibleMatches(false).size(), moves->FindPossibleMatches().size())
      << "the full list must include the line that is part of the square";
}

}  // namespace qv
