/*
 * Checks how board pieces are grouped into islands that share the same set of spawn colours, and
 * how undoing a match respects those colours. A test shows a board, gives its pieces or spawners
 * colour lists, builds the islands and then asks for the colours or the grouping of single pieces.
 * Islands are a snapshot of the rules, so they have to be built after the rules are set and again
 * after a change. MatchesUndoer receives the board and the finished islands and takes its
 * replacement colours from them.
 */
#include "engine/reshuffle/BoardColorIslandsSeparator.h"
#include "engine/reshuffle/MatchesUndoer.h"
#include "engine/spawning/TileSpawnerBehavior.h"
#include "support/TestWorld.h"
#include "support/TextBoard.h"

namespace qv {

namespace {

using Colors = std::vector<int>;

class ColorIslandsTest : public TestWorld {
 protected:
  // Zero is free to stand for a random colour because real colours start at 1.
  static constexpr int ANY = 0;

  static std::vector<RuleEntry> Entries(const Colors& colors) {
    std::vector<RuleEntry> entries;
    // Colours count from 1 and GenericColorType from 0, so 3 becomes 2. ANY is mapped to 0 as
    // well, to avoid -1, and is told apart from colour 1 by the last argument.
    for (int color : colors)
      entries.emplace_back(0, ColorSelectionMethod::ColorBased, GenericColorType(color ? color - 1 : 0),
                           color == ANY);
    return entries;
  }

  TextBoard& Show(const std::string& picture) {
    TextBoard::Setup setup;
    setup.eachSpawner = [](SceneObject& piece) { piece.Add<TileSpawnerBehavior>(); };
    // The previous board is destroyed before the new one is built, so pieces and tiles taken from
    // it must not be used after this call.
    return board.emplace(world, picture, setup);
  }

  void Spawn(int row, int column, const Colors& colors) {
    // Replaces the entries of the first rule, so the piece must be marked with an s in the picture
    // and its spawner must already have a rule.
    board->Piece(row, column)->Object().Find<TileSpawnerBehavior>()->tileSpawnRules.front()->ruleEntries =
        Entries(colors);
  }

  // Reverses Entries, so a test can compare the result with the list it put in. A piece that
  // belongs to no island gives an empty list.
  Colors ColorsAt(int row, int column) {
    Colors colors;
    for (const RuleEntry& entry : islands.GetBoardPieceAvailableRuleEntries(*board->Piece(row, column)))
      colors.push_back(entry.randomColor ? ANY : entry.RuleTileColor());
    return colors;
  }

  bool AreTogether(int row, int column, int otherRow, int otherColumn) {
    return islands.AreBoardPiecesInSameIsland(*board->Piece(row, column),
                                              *board->Piece(otherRow, otherColumn));
  }

  // Members are destroyed in reverse order, so the islands go before the board whose pieces they
  // were built from.
  std::optional<TextBoard> board;
  BoardColorIslandsSeparator islands;
};

}  // namespace

TEST_F(ColorIslandsTest, AreBuiltFromInitialSpawnRules) {
  // Each list belongs to the column with the same index. Column 7 is a hole and gets none.
  const std::vector<Colors> rules{{1, 2}, {2, 1}, {1, 1}, {1, 2, 2}, {}, {ANY}, {3, ANY}};
  Show("1 1 1 1 1 1 1 .");
  for (std::size_t column = 0; column < rules.size(); ++column)
    board->Piece(0, static_cast<int>(column))->initialTileSpawnRule.ruleEntries = Entries(rules[column]);
  islands.CreateIslandsFromInitialSpawnRules(board->Data());
  EXPECT_TRUE(AreTogether(0, 0, 0, 1));
  // {1, 1} contains nothing that {1, 2} lacks, so a one-sided comparison would accept it in one
  // direction. Asking both ways rules that out.
  EXPECT_FALSE(AreTogether(0, 0, 0, 2) || AreTogether(0, 2, 0, 0));
  // Repeated colours count: {1, 2, 2} makes 2 more likely than {1, 2} does, so the two must stay
  // separate.
  EXPECT_FALSE(AreTogether(0, 0, 0, 3));
  // An empty list, a random entry and a list that contains a random entry all mean any colour.
  // That is why the 3 in column 6 disappears below.
  EXPECT_TRUE(AreTogether(0, 4, 0, 5) && AreTogether(0, 5, 0, 6));
  EXPECT_EQ(ColorsAt(0, 3), (Colors{1, 2, 2}));
  EXPECT_EQ(ColorsAt(0, 6), Colors{ANY});
  EXPECT_EQ(ColorsAt(0, 7), Colors());
  // The error has to be announced before the call that raises it. Asking for the colours of the
  // hole, in contrast, just gives an empty list.
  ExpectError("KeyNotFound: The given key [BoardCoord] (0,7)");
  EXPECT_FALSE(AreTogether(0, 0, 0, 7));
}

TEST_F(ColorIslandsTest, AreBuiltFromSpawners) {
  Show("1s 1s # 1s # 1s / 1 1 # 1 # 1 / 1 1 # 1 # 1");
  Spawn(0, 0, {1, 2});
  Spawn(0, 1, {2, 3});
  Spawn(0, 3, {4});
  Spawn(0, 5, {4});
  board->Piece(2, 5)->colorIsland = 1;
  std::vector<Ref<Match3BoardPiece>> spawners;
  for (int column : {0, 1, 3, 5}) spawners.push_back(board->Piece(0, column));
  islands.CreateIslandsFromSpawners(board->Data(), spawners);
  // The lists {1, 2} and {2, 3} are joined, and the shared 2 appears once.
  EXPECT_EQ(ColorsAt(2, 1), (Colors{1, 2, 3})) << "both spawners supply this piece";
  EXPECT_EQ(ColorsAt(1, 3), Colors{4});
  EXPECT_TRUE(AreTogether(1, 3, 1, 5)) << "spawners with the same colours must share an island";
  EXPECT_FALSE(AreTogether(1, 1, 1, 3));
  EXPECT_EQ(ColorsAt(2, 5), Colors()) << "a piece with another colorIsland must not be included";

  // A blocked spawner only counts for pieces that no other spawner reaches.
  board->Piece(0, 1)->SetIsBlocked(true);
  board->Piece(2, 5)->colorIsland = 0;
  islands.CreateIslandsFromSpawners(board->Data(), spawners);
  // Column 0 still reaches this piece, so the 3 that only the blocked spawner supplied is gone.
  EXPECT_EQ(ColorsAt(0, 1), (Colors{1, 2}));
  board->Piece(0, 3)->SetIsBlocked(true);
  islands.CreateIslandsFromSpawners(board->Data(), spawners);
  // Nothing else reaches column 3, so its blocked spawner still decides the colours.
  EXPECT_EQ(ColorsAt(1, 3), Colors{4});
}

TEST_F(ColorIslandsTest, AreRebuiltWhenSpawnerColorsChange) {
  Show("1s # 1s");
  Spawn(0, 0, {1, 2});
  Spawn(0, 2, {ANY});
  const BoardColorIslandsSeparator::Pieces both{board->Piece(0, 0), board->Piece(0, 2)};
  const auto groups = [&] {
    return islands.GetBoardPiecesToReshuffleByColorIsland({both[1]}, board->Data(), both);
  };
  const auto isDirtyAfterLook = [&] {
    islands.CheckIfColorSignatureHasChangedForBoardPiece(*both[0],
                                                         *both[0]->Object().Find<TileSpawnerBehavior>());
    return islands.IsDirty();
  };
  islands.CreateIslandsFromInitialSpawnRules(board->Data());
  // Island 0 is listed with no pieces because only the second piece was passed in to be
  // reshuffled.
  EXPECT_EQ(groups(), (decltype(groups()){{0, {}}, {1, {both[1]}}}));
  EXPECT_THAT(islands.ToString(),
              ::testing::StartsWith("Island 0: 1 2\n1 Pieces: [BoardCoord] (0,0)\nIsland 1: random\n"));

  Spawn(0, 0, {2, 1});
  // The same colours in another order are the same signature and must not cause a rebuild.
  EXPECT_FALSE(isDirtyAfterLook());
  Spawn(0, 0, {ANY});
  EXPECT_TRUE(isDirtyAfterLook());
  // The lookup rebuilds dirty islands first. Both spawners are random now, so a single island
  // remains.
  EXPECT_EQ(groups().size(), 1u);
}

TEST_F(ColorIslandsTest, LimitColorsOfUndoneMatches) {
  Show("1 1 1 4 / 2 2 2 5 / 3 3 3 6");
  board->Data().ApplyActionToAll([](AbstractBoardPiece* piece) {
    dynamic_cast<Match3BoardPiece&>(*piece).initialTileSpawnRule.ruleEntries = Entries({1, 2, 3});
  });
  // Without this tile the top row has just two 1s left to match, so nothing there needs a new
  // colour.
  board->Tile(0, 0)->isTileIgnoredByMatchSystems = true;
  islands.CreateIslandsFromInitialSpawnRules(board->Data());
  MatchesUndoer undoer(board->Data(), islands);
  // A new colour can create another match, so passes repeat until one finds nothing. The limit
  // turns an endless loop into a failure.
  for (int pass = 0; undoer.FindMatchesAndUndo(true); ++pass) ASSERT_LT(pass, 20) << board->Text();
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column) EXPECT_LE(board->Tile(row, column)->tileColor, 3);
  EXPECT_EQ(board->Tile(0, 0)->tileColor, 1) << "a tile that the match systems ignore must keep its colour";
  // The 6 is not among the allowed colours, but it is in no match and so must not be touched.
  EXPECT_EQ(board->Tile(2, 3)->tileColor, 6);
}

TEST_F(ColorIslandsTest, MatchIsStuckWithoutAnotherColor) {
  for (const Colors& colors : {Colors{1}, Colors{1, 2}}) {
    Show("1 1 1");
    board->Data().ApplyActionToAll([&](AbstractBoardPiece* piece) {
      dynamic_cast<Match3BoardPiece&>(*piece).initialTileSpawnRule.ruleEntries = Entries(colors);
    });
    islands.CreateIslandsFromInitialSpawnRules(board->Data());
    MatchesUndoer undoer(board->Data(), islands);
    EXPECT_TRUE(undoer.FindMatchesAndUndo(false, true));
    // The match is found in both rounds. With {1} there is no other colour to change to, while {1,
    // 2} offers 2.
    EXPECT_EQ(undoer.IsStuck(), colors.size() == 1);
  }
}

}  // namespace qv
