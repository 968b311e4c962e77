/*
 * Builds random boards, lets spawners fill them and checks rules that must hold for any shape. One
 * test computes which pieces can be reached from a spawner and expects a tile on each once the
 * board has settled, also after tiles were removed during the fall. The other watches each frame
 * for tiles that rise, jump or come too close. Both stop after the first board that fails and use
 * the random source of the test world.
 */
#include <map>
#include <set>

#include "support/FallTest.h"

namespace qv {

namespace {

// Fills empty boards of random shapes and sizes from their spawners.
class RandomBoardTest : public FallTest {
 protected:
  // Range excludes its upper bound, as its use for indices below shows. It yields 0 to 99 here, so
  // 100 percent is certain and 0 impossible.
  int Chance(int percent) { return world.random.Range(0, 100) < percent; }

  // Solidity is the percentage of cells that can hold a tile. At 50, an edge cell is a spawner in
  // 0.5 * 0.8 = 40 percent of cases and a plain empty piece in 10. The remaining half is split
  // evenly between closed holes, open holes and blockers.
  std::string RandomCell(bool isEdge, int solidity) {
    if (Chance(solidity)) return isEdge && Chance(80) ? "_s" : "_";
    return std::vector{"#", ".", "M"}[static_cast<std::size_t>(world.random.Range(0, 3))];
  }

  std::string RandomPicture(TileGravityDirection down) {
    // Gives 2 to 9 rows and columns, and below a solidity of 50 to 100 percent.
    const int rows = world.random.Range(2, 10), columns = world.random.Range(2, 10);
    const int solidity = world.random.Range(50, 101);
    std::string picture;
    for (int row = 0; row < rows; ++row) {
      for (int column = 0; column < columns; ++column) {
        // Spawners belong on the side opposite to the pull of gravity: the top row when tiles fall
        // to the bottom, the last column when they fall to the left.
        const bool isEdge = down == TileGravityDirection::Bottom ? row == 0
                            : down == TileGravityDirection::Top  ? row == rows - 1
                            : down == TileGravityDirection::Left ? column == columns - 1
                                                                 : column == 0;
        picture += RandomCell(isEdge, solidity) + " ";
      }
      picture += "\n";
    }
    return picture;
  }

  // Returns the pieces that tiles can reach from a spawner by following the links between pieces.
  std::set<Match3BoardPiece*> Reachable() {
    std::set<Match3BoardPiece*> reached;
    std::vector<Match3BoardPiece*> next;
    for (const Ref<Match3BoardPiece>& spawner : engine.spawners) next.push_back(spawner.Get());
    while (!next.empty()) {
      Match3BoardPiece* piece = next.back();
      next.pop_back();
      // A piece can be reached along several links, so insert also serves as the check for a
      // repeated visit. That keeps the work finite.
      if (!piece || !reached.insert(piece).second) continue;
      // Tiles fall straight or slide diagonally, so these three links are followed. The same three
      // serve all gravity directions.
      for (LinkType way : {LinkType::Bottom, LinkType::BottomLeft, LinkType::BottomRight}) {
        Match3BoardPiece* below = piece->GetLink(way);
        if (below && !below->IsBlocked() && !below->IsEmpty()) next.push_back(below);
      }
    }
    return reached;
  }

  // Settles first, since reachable pieces are only sure to be filled at rest. The picture is
  // printed on failure because a random board could not be recognised otherwise.
  void ExpectFull(const std::string& picture) {
    const std::string text = Settled();
    for (const Match3BoardPiece* piece : Reachable())
      if (!piece->Tile()) {
        ADD_FAILURE() << "empty piece at " << piece->ToString() << "\n"
                      << text << "\nStarting board:\n"
                      << picture;
        // One empty piece is enough to fail the board; more would only repeat the printout.
        break;
      }
    // Tile and piece must refer to each other. This also catches tiles left over without a piece.
    for (const Ref<AbstractTile>& tile : AbstractTile::AllInstantiatedTiles())
      EXPECT_TRUE(tile->BoardPiece() && tile->BoardPiece()->Tile() == tile.Get());
  }
};

}  // namespace

TEST_F(RandomBoardTest, AlwaysFillsCompletely) {
  // Watches each change of a piece for the whole test: a piece has to be emptied before it takes
  // another tile.
  AbstractBoardPiece::OnTileChanged.Subscribe(
      &world.NewObject("Watch"), [](AbstractBoardPiece& piece, AbstractTile* tile, AbstractTile* oldTile) {
        EXPECT_FALSE(tile && oldTile) << "a tile has entered an occupied piece: " << piece.ToString();
      });
  for (int i = 0; i < 300 && !HasFailure(); ++i) {
    // Directions repeat every 4 boards and frame rates every 3, so 12 boards cover all
    // combinations and 300 cover each 25 times.
    const auto down = static_cast<TileGravityDirection>(i % 4);
    frameTime = 1 / std::vector{20.0f, 60.0f, 144.0f}[static_cast<std::size_t>(i % 3)];
    const std::string picture = RandomPicture(down);
    Show(picture, down);
    ExpectFull(picture);
    // Repeat with gaps that open while other tiles are still falling.
    for (int gaps = 0; gaps < 20; ++gaps) {
      const auto tiles = board->Data().GetAllTilesOfTypeInBoard(0);
      // An index cannot be drawn from an empty list, for example on a board without spawners.
      if (!tiles.empty())
        tiles[static_cast<std::size_t>(world.random.Range(0, static_cast<int>(tiles.size())))]
            ->RemoveAtOnce();
      // Waits 0 to 9 frames. With 0, the next gap opens in the same frame.
      Step(world.random.Range(0, 10));
    }
    ExpectFull(picture);
  }
}

// Two tiles are closest when they pass a corner: half a cell's diagonal apart.
TEST_F(RandomBoardTest, TilesNeverOverlapOrMoveUp) {
  // About 0.7127. The factor is rounded down from 0.7071, which leaves a little room for rounding
  // errors.
  constexpr float NEAREST = 1.008f * 0.707f;
  for (int i = 0; i < 15 && !HasFailure(); ++i) {
    frameTime = 1 / std::vector{20.0f, 60.0f, 144.0f}[static_cast<std::size_t>(i % 3)];
    Show(RandomPicture(TileGravityDirection::Bottom));
    std::map<const AbstractTile*, float> heights;
    // Covers two simulated seconds: about 40 frames at 20 per second, 288 at 144.
    for (float seconds = 0; seconds < 2; seconds += frameTime) {
      Step();
      const auto& tiles = AbstractTile::AllInstantiatedTiles();
      for (std::size_t a = 0; a < tiles.size(); ++a) {
        const vec2 place = tiles[a]->Place().LocalPosition();
        // A tile seen for the first time stores its current height and is then compared with
        // itself, so new tiles pass both checks.
        const auto [last, isNew] = heights.try_emplace(tiles[a].Get(), place.y);
        ASSERT_LE(place.y, last->second) << board->Text();
        // No tile may move further than top speed allows: 13 * 0.05 = 0.65 per frame at 20 frames
        // per second.
        ASSERT_LE(last->second - place.y, 13 * frameTime + 0.001f);
        last->second = place.y;
        // Looks only at earlier tiles, so each pair is measured once and no tile is measured
        // against itself.
        for (std::size_t b = 0; b < a; ++b)
          ASSERT_GE(glm::distance(place, vec2(tiles[b]->Place().LocalPosition())), NEAREST) << board->Text();
      }
    }
  }
}

}  // namespace qv
