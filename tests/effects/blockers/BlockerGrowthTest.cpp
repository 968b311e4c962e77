/*
 * Checks how blockers gain layers and spread to other cells as turns pass, and how hits postpone
 * this. A test places blockers and a growth controller while the board is being built, then plays
 * turns through Move, which makes no match, so that growth is the main thing that changes the
 * board. Results are compared as text with one digit per blocker and one group per move, or as the
 * number of tiles of a type.
 */
#include "data/catalogues/TileTypeAsset.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/blockers/growth/BlockersRegeneratorController.h"
#include "engine/blockers/growth/RegeneratorController.h"
#include "engine/blockers/growth/ReplicatorController.h"
#include "support/HitTest.h"

namespace qv {
namespace {

class BlockerGrowthTest : public HitTest {
 protected:
  static int TypeOf(const char* name) { return TileTypeAsset::Get().GetTileByName(name); }

  // Keeps the blocker in the list, so its index there is also the position of its digit in Layers.
  // The name is that of a template, whereas TypeOf takes the name of a tile type, and the two can
  // differ, as QVTile_Sand and SandBlocker do.
  BlockerTile& Add(SceneObject& board, BoardCoord place, const char* name, int layers) {
    blockers.push_back(Put<BlockerTile>(board, place, name));
    blockers.back()->SetNumLayers(layers);
    return *blockers.back();
  }

  // Makes a move without a match and calls the function during it.
  void Move(const std::function<void()>& meanwhile = nullptr) {
    // The stable board is requested before the callback runs, so a hit made there falls inside the
    // turn that NewMove then reports. The steps after settling give the growth time to show.
    logic->AskForStableBoard();
    if (meanwhile) meanwhile();
    root->match3TurnDirector->NewMove(*Board().Data().GetAllTilesInBoard().front(), nullptr);
    Settle();
    Step(2);
  }

  // A destroyed blocker counts as 0 and keeps its place, so the other digits do not shift. The
  // text is unambiguous as long as a blocker has fewer than ten layers.
  std::string Layers() const {
    std::string all;
    for (const Ref<BlockerTile>& blocker : blockers)
      all += std::to_string(blocker ? blocker->NumLayers() : 0);
    return all;
  }
  // Returns the layers of all blockers after each of the moves.
  std::string LayersOver(int moves) {
    std::string story;
    for (int i = 0; i < moves; ++i) {
      Move();
      story += (i ? " " : "") + Layers();
    }
    return story;
  }
  std::size_t CountOf(const char* name) {
    return Board().Data().GetAllTilesOfTypeInBoard(TypeOf(name)).size();
  }

  std::vector<Ref<BlockerTile>> blockers;
};

TEST_F(BlockerGrowthTest, BlockersRegrowLayersWhenNotHit) {
  PlayWithoutGravity(StablePicture(3, 5), [&](SceneObject& board) {
    for (int layers : {2, 1}) {
      BlockerTile& dune = Add(board, {2, layers}, "QVTile_Sand", layers);
      dune.hasAutoRegen = true;
      dune.turnsToRegen = 2;
      dune.maxRegenLayers = 2;
    }
  });
  // The first move does not count. At most two layers grow on top of the rock, and bare rock never regrows.
  EXPECT_EQ(LayersOver(5), "21 21 31 31 31");
  // The hit turns 31 into 21 and restarts the wait of two turns. Without the bad swap below, the
  // layer would be back on the second move instead of the third.
  Move([&] { blockers[0]->Destroy(); });
  // A pause has no effect. A swap without a match delays the regrowth by one move.
  logic->ChangeStateToGamePausedMatch3();
  logic->ResumeFromPause();
  BoardAnimations::OnUserTilesSwitchBad(*Board().Tile(0, 0), nullptr);
  EXPECT_EQ(LayersOver(3), "21 21 31");
}

TEST_F(BlockerGrowthTest, IslandRegrowsAnnouncedBlocker) {
  Ref<BlockersRegeneratorController> islands;
  PlayWithoutGravity(StablePicture(3, 5), [&](SceneObject& board) {
    Add(board, {1, 0}, "QVTile_Sand", 1);
    Add(board, {1, 1}, "QVTile_Sand", 2);
    Add(board, {2, 2}, "QVTile_Sand", 4);
    islands = board.Add<BlockersRegeneratorController>();
    islands->tileTypeToRegen = TypeOf("SandBlocker");
    islands->regenAfterTurns = 2;
  });
  // The blockers at (1, 0) and (1, 1) share a side and form one island. The one at (2, 2) touches
  // (1, 1) only at a corner, so it is an island of its own.
  EXPECT_EQ(islands->BlockerIslands().size(), 2u);
  Owner listener;
  Ref<BlockerTile> announced;
  BlockersRegeneratorController::OnBlockerIsOneTurnToRegen.Subscribe(&listener,
                                                                     [&](auto& next) { announced = next; });
  EXPECT_EQ(LayersOver(1), "124");
  EXPECT_EQ(announced, blockers[1]);
  // Destroying the other blocker of the island also delays the regrowth by one move.
  Move([&] { blockers[0]->Destroy(); });
  // The hit removed the blocker that had one layer. The first move is the delay, the second adds a
  // layer to the announced blocker, and the next layer takes two more moves. The blocker with four
  // layers stays as it is.
  EXPECT_EQ(LayersOver(4), "024 034 034 044");
  // A forced destruction takes all four layers at once, so the whole second island disappears.
  Move([&] { blockers[2]->ForceTileDestroy(); });
  EXPECT_EQ(islands->BlockerIslands().size(), 1u);
}

TEST_F(BlockerGrowthTest, FiresGrowOneByOneBesideTallerOnes) {
  PlayWithoutGravity(StablePicture(3, 5), [&](SceneObject& board) {
    Add(board, {1, 0}, "QVTile_GrowerRegenerable", 1);
    Add(board, {1, 3}, "QVTile_GrowerRegenerable", 1);
    Add(board, {1, 4}, "QVTile_GrowerRegenerable", 2);
    board.Add<RegeneratorController>().regenerationGroups.emplace_back().turnsBeforeRegenerating = 2;
  });
  // Growth starts on the second move and then adds one layer per move. The fire at (1, 3) goes
  // first because the one beside it is taller; the fire at (1, 0) has no such neighbour and
  // follows.
  EXPECT_EQ(LayersOver(3), "112 122 222");
  Move([&] { blockers[0]->Destroy(); });
  EXPECT_EQ(LayersOver(2), "122 222");
}

TEST_F(BlockerGrowthTest, MossSpreadsUnlessSomeIsDestroyed) {
  PlayWithoutGravity(StablePicture(5, 5), [&](SceneObject& board) {
    Add(board, {2, 2}, "QVTile_BlockerGrower", 1);
    board.Add<ReplicatorController>().replicationGroups = {{{}, TypeOf("BlockerGrower"), 1, 2}};
  });
  Owner listener;
  int destroyed = 0;
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(&listener, [&](AbstractTile&) { ++destroyed; });
  // The last number of the group is 2, so the first spread comes on the second move. In the next
  // test it is 1 and the first move already spreads.
  for (std::size_t expected : {1u, 2u, 3u}) {
    Move();
    EXPECT_EQ(CountOf("BlockerGrower"), expected);
  }
  // The hit removes one of the three tiles, and neither this move nor the next one adds a new one.
  Move([&] { blockers[0]->Destroy(); });
  Move();
  EXPECT_EQ(CountOf("BlockerGrower"), 2u);
  // Leaves time for delayed removals, so that a replaced tile that still lingers or reports its
  // destruction late would be noticed by the checks below.
  StepSeconds(2);
  EXPECT_EQ(destroyed, 1) << "tiles replaced by moss must not count as destroyed";
  EXPECT_EQ(AbstractTile::AllInstantiatedTiles().size(), Board().Data().GetAllTilesInBoard().size());
  // Cells on which moss has grown must stay blocked.
  for (const AbstractTile* moss : Board().Data().GetAllTilesOfTypeInBoard(TypeOf("BlockerGrower")))
    EXPECT_TRUE(dynamic_cast<Match3BoardPiece*>(moss->BoardPiece())->IsBlocked());
}

TEST_F(BlockerGrowthTest, MossOnlySpreadsToAllowedTiles) {
  // Each board has moss on the left and the tested cell on the right, so 2 means that it spread
  // and 1 that it was refused. The refused M, # and 1s run with blank growth allowed, which shows
  // that this flag does not open them.
  const struct {
    const char* word;
    bool canGrowOnBlankPieces;
    std::size_t moss;
  } CASES[]{{"1", false, 2}, {"B1", false, 2}, {"M", true, 1}, {"#", true, 1},
            {"1s", true, 1}, {"_", false, 1},  {"_", true, 2}};
  for (const auto& each : CASES) {
    PlayWithoutGravity(std::string("_ ") + each.word, [&](SceneObject& board) {
      Add(board, {0, 0}, "QVTile_BlockerGrower", 1);
      auto& replicator = board.Add<ReplicatorController>();
      replicator.replicationGroups = {{{}, TypeOf("BlockerGrower"), 1, 1}};
      replicator.canGrowOnBlankPieces = each.canGrowOnBlankPieces;
    });
    Move();
    EXPECT_EQ(CountOf("BlockerGrower"), each.moss) << each.word;
  }
}

TEST_F(BlockerGrowthTest, LowFiresSpreadFirstAndHitsDelaySpreading) {
  PlayWithoutGravity("_ 1 M 2 _ 3", [&](SceneObject& board) {
    Add(board, {0, 0}, "QVTile_GrowerRegenerable", 1);
    Add(board, {0, 4}, "QVTile_GrowerRegenerable", 3).maxRegenLayers = 3;
    board.Add<QVReplicatorLayeredController>().replicationGroups = {{{}, TypeOf("GrowerRegenerable"), 2, 1}};
  });
  // The hit delays spreading by a move, so there are still two fires, now with one and two layers.
  Move([&] { blockers[1]->Destroy(); });
  EXPECT_EQ(CountOf("GrowerRegenerable"), 2u);
  // The lower fire at column 0 spreads first, into column 1.
  Move();
  EXPECT_EQ(dynamic_cast<BlockerTile&>(*Board().Tile(0, 1)).NumLayers(), 2);
  // Column 0 has no free neighbour left and column 1 borders on M, so the taller fire at column 4
  // must take column 3 or 5.
  Move();
  EXPECT_EQ(CountOf("GrowerRegenerable"), 4u) << "fires with more layers must spread if no lower one can";
}

}  // namespace
}  // namespace qv
