#include "engine/blockers/BlockerTile.h"
#include "engine/cages/PanelCreators.h"
#include "engine/floors/BurriedSymbolCreatorController.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "support/HitTest.h"

namespace qv {

namespace {

// Tests each mechanic of the board against the more complex combinations of power tiles. The mechanic's own
// tests cover matches, single power tiles and the simplest pair.
class PowerTilePairsTest : public HitTest {
 protected:
  static constexpr int CAGE_LIVES = 5;
  static constexpr Hit HITS[]{Hit::CRYSTAL,         Hit::TWO_CRYSTALS,      Hit::TWO_BOMBS,
                              Hit::LINE_WITH_BOMB,  Hit::TWO_COLOR_BOMBS,   Hit::COLORS_TO_BOMBS,
                              Hit::COLORS_TO_LINES, Hit::COLORS_TO_CRYSTALS};

  using HitsTaken = std::function<int()>;
  // Puts a mechanic on the target cell. Returns a function that counts the hits it has taken.
  using Mechanic = std::function<HitsTaken(SceneObject& board)>;

  static Mechanic Blocker(const char* name) {
    return [=](SceneObject& board) -> HitsTaken {
      const Ref<BlockerTile> blocker = Put<BlockerTile>(board, TARGET, name);
      blocker->SetNumLayers(3);
      return [=] { return 3 - (blocker ? blocker->NumLayers() : 0); };
    };
  }

  static Mechanic Tile(const char* name) {
    return [=](SceneObject& board) -> HitsTaken {
      const Ref<AbstractTile> tile = Put(board, TARGET, name);
      tile->affectsGravity = false;
      return [=] { return !tile || tile->IsGone(); };
    };
  }

  static Mechanic TileOn(const char* piece) {
    return [=](SceneObject& board) -> HitsTaken {
      const Ref<AbstractTile> tile = PutPiece(board, TARGET, piece).Tile();
      return [=] { return !tile || tile->IsGone(); };
    };
  }

  static HitsTaken Floor(SceneObject& board) {
    const Ref<LayeredBoardPiece> floor =
        PutPiece<LayeredBoardPiece>(board, TARGET, "QVIlluminableBoardPiece");
    floor->NumLayers = 3;
    return [=] { return 3 - floor->NumLayers; };
  }

  static HitsTaken Symbol(SceneObject& board) {
    PutPiece<LayeredBoardPiece>(board, TARGET, "QVIlluminableBoardPiece").NumLayers = 1;
    PutController<BurriedSymbolCreatorController>(board, "QVBurriedSymbolCreatorController")
        .symbolsToCreate = {{{{TARGET.row, TARGET.col, 1, 1}}}};
    return [&board] {
      const auto* symbol = board.FindInTree<BurriedSymbol>();
      return !symbol || symbol->PendingPieces().empty();
    };
  }

  static HitsTaken LivesLost(SceneObject& board) {
    return [&board] { return CAGE_LIVES - board.GetWorld().Find<Cage>()->Lives(); };
  }

  static HitsTaken Rectangle(SceneObject& board) {
    auto& cages = PutController<PanelCreatorController>(board, "QVPanelCreatorController").cagePanels;
    cages.push_back({TARGET.row, TARGET.col, 1, 1, CAGE_LIVES, 0});
    cages.back().isMagnetPriority = true;
    return LivesLost(board);
  }

  static HitsTaken AnyShape(SceneObject& board) {
    PutController<IrregularPanelCreatorController>(board, "QVPanelCreator_IrregularController")
        .cagePanels.push_back({.zones = {{3, 3, 3, 3}}, .lives = CAGE_LIVES});
    return LivesLost(board);
  }

  // Returns the number of hits taken, one digit for each entry of HITS.
  std::string HitsOn(const Mechanic& mechanic) {
    std::string hits;
    for (const Hit hit : HITS) {
      SCOPED_TRACE(NameOf(hit));
      HitsTaken taken;
      Aim(hit, [&](SceneObject& board) { taken = mechanic(board); });
      // A colour bomb only hits the cages beside a tile if the tile can fall, so turn on its gravity.
      if (hit == Hit::TWO_COLOR_BOMBS) Board().Tile(2, 3)->affectsGravity = true;
      // The direction of new line tiles is random.
      world.random.Seed(1);
      Strike();
      hits += ToText(taken());
    }
    return hits;
  }
};

}  // namespace

TEST_F(PowerTilePairsTest, Blockers) {
  // Two colour bombs hit a blocker once for each adjacent tile that they destroy.
  for (const char* name : {"QVTile_Metal", "QVTile_QuickSand", "QVTile_Sand", "QVTile_Surprise",
                           "QVTile_BlockerGrower", "QVTile_GrowerRegenerable"})
    EXPECT_EQ(HitsOn(Blocker(name)), "11113111") << name;
  EXPECT_EQ(HitsOn(Blocker("QVTile_MetalGem")), "11111111");
  EXPECT_EQ(HitsOn(Blocker("QVTile_Inmortal")), "00000000");
}

TEST_F(PowerTilePairsTest, Collectables) {
  EXPECT_EQ(HitsOn(Tile("QVTile_Drop")), "00000000");
  EXPECT_EQ(HitsOn(Tile("QVTile_Coin")), "00000000");
  EXPECT_EQ(HitsOn(Tile("QVTile_Pipe")), "11101101");
}

TEST_F(PowerTilePairsTest, CellsAndCages) {
  EXPECT_EQ(HitsOn(Floor), "11111111");
  EXPECT_EQ(HitsOn(Symbol), "11111111");
  EXPECT_EQ(HitsOn(TileOn("QVExpandableBoardPiece")), "00000000");
  EXPECT_EQ(HitsOn(Rectangle), "11111111");
  // Crystal bombs do not target irregular cages, and each bomb of a pair counts as a hit.
  EXPECT_EQ(HitsOn(AnyShape), "00211110");
}

}  // namespace qv
