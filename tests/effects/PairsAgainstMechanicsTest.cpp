#include "engine/blockers/BlockerTile.h"
#include "engine/cages/PanelCreators.h"
#include "engine/floors/BurriedSymbolCreatorController.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "support/HitTest.h"

namespace qv {

namespace {

// The tests of each mechanic try it against matches, single power tiles and the plainest pair. Here all of
// them meet the other pairs.
class PairsAgainstMechanicsTest : public HitTest {
 protected:
  static constexpr int MANY = 5;
  static constexpr Blow BLOWS[]{Blow::CRYSTAL,         Blow::TWO_CRYSTALS,      Blow::TWO_BOMBS,
                                Blow::LINE_WITH_BOMB,  Blow::TWO_COLOR_BOMBS,   Blow::COLORS_TO_BOMBS,
                                Blow::COLORS_TO_LINES, Blow::COLORS_TO_CRYSTALS};

  using HitsTaken = std::function<int()>;
  // Puts something on the target.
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
    return [&board] { return MANY - board.GetWorld().Find<Cage>()->Lives(); };
  }

  static HitsTaken Rectangle(SceneObject& board) {
    auto& cages = PutController<PanelCreatorController>(board, "QVPanelCreatorController").cagePanels;
    cages.push_back({TARGET.row, TARGET.col, 1, 1, MANY, 0});
    cages.back().isMagnetPriority = true;
    return LivesLost(board);
  }

  static HitsTaken AnyShape(SceneObject& board) {
    PutController<IrregularPanelCreatorController>(board, "QVPanelCreator_IrregularController")
        .cagePanels.push_back({.zones = {{3, 3, 3, 3}}, .lives = MANY});
    return LivesLost(board);
  }

  // One digit for each blow.
  std::string HitsOn(const Mechanic& mechanic) {
    std::string hits;
    for (const Blow blow : BLOWS) {
      SCOPED_TRACE(NameOf(blow));
      HitsTaken taken;
      Aim(blow, [&](SceneObject& board) { taken = mechanic(board); });
      // Cages feel only those targets of a colour bomb that it keeps from falling.
      if (blow == Blow::TWO_COLOR_BOMBS) Board().Tile(2, 3)->affectsGravity = true;
      // Which way a new line tile shoots is drawn.
      world.random.Seed(1);
      Strike();
      hits += ToText(taken());
    }
    return hits;
  }
};

}  // namespace

TEST_F(PairsAgainstMechanicsTest, Blockers) {
  // Two colour bombs hit a blocker once for each neighbour that they take.
  for (const char* name : {"QVTile_Metal", "QVTile_QuickSand", "QVTile_Sand", "QVTile_Surprise",
                           "QVTile_BlockerGrower", "QVTile_GrowerRegenerable"})
    EXPECT_EQ(HitsOn(Blocker(name)), "11113111") << name;
  EXPECT_EQ(HitsOn(Blocker("QVTile_MetalGem")), "11111111");
  EXPECT_EQ(HitsOn(Blocker("QVTile_Inmortal")), "00000000");
}

TEST_F(PairsAgainstMechanicsTest, ThingsToCollect) {
  EXPECT_EQ(HitsOn(Tile("QVTile_Drop")), "00000000");
  EXPECT_EQ(HitsOn(Tile("QVTile_Coin")), "00000000");
  EXPECT_EQ(HitsOn(Tile("QVTile_Pipe")), "11101101");
}

TEST_F(PairsAgainstMechanicsTest, CellsAndCages) {
  EXPECT_EQ(HitsOn(Floor), "11111111");
  EXPECT_EQ(HitsOn(Symbol), "11111111");
  EXPECT_EQ(HitsOn(TileOn("QVExpandableBoardPiece")), "00000000");
  EXPECT_EQ(HitsOn(Rectangle), "11111111");
  // Crystals do not aim at these, and each of two bombs counts.
  EXPECT_EQ(HitsOn(AnyShape), "00211110");
}

}  // namespace qv
