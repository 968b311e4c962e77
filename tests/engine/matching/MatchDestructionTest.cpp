/*
 * Finds the matches on small drawn boards, passes the first group to DestroyMatch and checks which
 * tiles the recording engine was told to destroy. Places are written as row and column.
 */
#include "engine/matching/MatchDestruction.h"
#include "support/RecordingEngine.h"
#include "support/TestWorld.h"
#include "support/TextBoard.h"

namespace qv {

namespace {

using MatchDestructionTest = TestWorld;

}  // namespace

// The tiles that are not listed as destroyed are left to the effect of the power tile.
TEST_F(MatchDestructionTest, SkipsTilesInRangeOfPowerTiles) {
  struct Case {
    const char* name;
    const char* picture;
    const char* destroyed;
  };
  // In "1 B1 1 1 1" the bomb at 01 is destroyed, its neighbours 00 and 02 are left to it, and 03
  // and 04 are out of its reach. V1 clears column 0, which spares no other tile of a match in row
  // 1.
  for (const Case& match : std::vector<Case>{
           {"plain", "1 1 1", "00 01 02"},
           {"a bomb hits its neighbours", "1 B1 1 1 1", "01 03 04"},
           {"a line tile hits its own line", "1 2 3 / V1 1 1 / 1 3 2", "10 11 12"},
           {"a row tile in a column", "1 / H1 / 1", "00 10 20"},
           {"two line tiles on one line", "H1 H1 1", "00"},
           {"two line tiles that cross", "H1 V1 1", "00 01"},
       }) {
    RecordingEngine engine;
    TextBoard board(world, match.picture);
    MatchesFinder finder;
    finder.FindMatches(board.Data());
    DestroyMatch(finder.Groups().at(0));
    std::vector<std::string> places;
    for (const Ref<AbstractTile>& tile : engine.destroyed)
      places.push_back(Format("{}{}", tile->Position().row, tile->Position().col));
    // The order of destruction is not part of this test, so the places are sorted before
    // comparison.
    std::sort(places.begin(), places.end());
    std::string text;
    for (const std::string& place : places) text += (text.empty() ? "" : " ") + place;
    EXPECT_EQ(text, match.destroyed) << match.name;
  }
}

TEST_F(MatchDestructionTest, TappedLineTileTriggersFirst) {
  RecordingEngine engine;
  TextBoard board(world, "H1 H1 1");
  // The same picture destroys 00 in the test above. The mark alone shifts the trigger to 01, whose
  // row covers the rest.
  board.Tile(0, 1)->wasTappedFirst = true;
  MatchesFinder finder;
  finder.FindMatches(board.Data());
  DestroyMatch(finder.Groups().at(0));
  ASSERT_EQ(engine.destroyed.size(), 1u);
  EXPECT_EQ(engine.destroyed[0], board.Tile(0, 1));
}

}  // namespace qv
