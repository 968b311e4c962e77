/*
 * Checks cages that lie over one or more cells: how they lose lives, protect their contents,
 * overlap, free their cells and are drawn. PutCages describes both regular and irregular cages in
 * the same way, so that many tests can run for both kinds. Cages are created while the board is
 * being built and are later fetched by index. A broken cage first frees its cells and then remains
 * for a while as it breaks, so several tests look at it both during and after that time.
 */
#include "core/bundles/BundleAssets.h"
#include "data/BlackBoard.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/cages/ICageDestroyer.h"
#include "engine/cages/PanelCreators.h"
#include "platform/content/PackBundles.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/services/Connection.h"
#include "platform/services/ContentServer.h"
#include "rendering/cages/IrregularCoverRenderer.h"
#include "support/HitTest.h"

namespace qv {

namespace {

class CagesTest : public HitTest {
 protected:
  struct CageSettings {
    // Both ends of the zone are included: {3, 3, 3, 4} covers the cells (3, 3) and (3, 4).
    BoardZone cells;
    int lives;
    int layer = 0;
  };
  static constexpr BoardZone ON_TARGET{3, 3, 3, 3};

  static void PutCages(SceneObject& board, bool isIrregular, const std::vector<CageSettings>& cages) {
    if (isIrregular) {
      auto& creator =
          PutController<IrregularPanelCreatorController>(board, "QVPanelCreator_IrregularController");
      for (const CageSettings& cage : cages)
        creator.cagePanels.push_back({.zones = {cage.cells}, .lives = cage.lives, .layer = cage.layer});
      return;
    }
    // Regular cages are described by origin, width and height instead of zones. For {3, 3, 3, 4}
    // the width is 4 - 3 + 1 = 2 and the height 3 - 3 + 1 = 1. The values go in by position, with
    // the width before the height.
    auto& creator = PutController<PanelCreatorController>(board, "QVPanelCreatorController");
    for (const auto& [cells, lives, layer] : cages)
      creator.cagePanels.push_back({cells.rangeOriginRow, cells.rangeOriginCol,
                                    cells.rangeEndCol - cells.rangeOriginCol + 1,
                                    cells.rangeEndRow - cells.rangeOriginRow + 1, lives, layer});
  }

  // Like Aim, but lets the colour bomb's target fall. Otherwise, the colour bomb would not hit the cages
  // beside it.
  void AimAtCages(Hit hit, const std::function<void(SceneObject& board)>& prepare) {
    Aim(hit, prepare);
    if (hit == Hit::COLOR_BOMB_BESIDE) Board().Tile(2, 3)->affectsGravity = true;
  }

  // Returns a cage by its index. Cages are sorted by layer, the lowest first. Within a layer, the last one
  // passed to PutCages comes first.
  Cage& CageNumber(std::size_t number) { return *world.FindAll<Cage>().at(number); }
  // Asks both the piece and its tile, since a cage stops tiles from falling as well as from
  // matching. The cell must contain a tile.
  bool IsFree(int row, int column) {
    return Board().Piece(row, column)->AllowTileFalling() &&
           Board().Tile(row, column)->Can(TileAbility::BE_MATCHED);
  }
};

// Accepts one cage and then counts as busy. It does not break the cage itself, which leaves the
// moment to the test.
class TestCageDestroyer : public Component, public ICageDestroyer {
 public:
  bool IsIdle() const override { return !target; }
  void DoDestroy(CagePanel& cage) override { target = cage; }
  Ref<CagePanel> target;
};

}  // namespace

// A hit costs one life however many of its cells it touches: a line crosses both cells of this
// cage but leaves 4 of its 5 lives. A match around the target also takes just one, though it takes
// two layers from a blocker.
TEST_F(CagesTest, LoseOneLifePerHitAndProtectContents) {
  using enum Hit;
  const std::pair<Hit, int> CASES[]{
      {MATCH_BESIDE, 4},   {MATCH_AROUND, 4},      {MATCH_AT_CORNER, 5},   {LINE, 4},
      {BOMB, 4},           {COLOR_BOMB_ON, 5},     {COLOR_BOMB_BESIDE, 4}, {PAIR, 4},
      {CRYSTAL_BESIDE, 5}, {CRYSTAL_WITH_BOMB, 4}, {CRYSTAL_WITH_LINE, 4}};
  for (const bool isIrregular : {false, true})
    for (const auto& [hit, left] : CASES) {
      SCOPED_TRACE(Format("{}, irregular: {}", NameOf(hit), isIrregular));
      Ref<BlockerTile> crate;
      AimAtCages(hit, [&](SceneObject& board) {
        // A colour bomb aimed at the target itself needs the tile there, so no crate replaces it
        // in that case.
        if (hit != COLOR_BOMB_ON) crate = Put<BlockerTile>(board, TARGET, "QVTile_Metal");
        PutCages(board, isIrregular, {{{3, 3, 3, 4}, 5}});
      });
      Strike();
      EXPECT_EQ(CageNumber(0).Lives(), left);
      // The crate under the cage and the tile beside it must still be there, since the cage takes
      // the hit for them.
      EXPECT_TRUE(Board().Tile(3, 3) && Board().Tile(3, 4));
    }
}

TEST_F(CagesTest, TargetingCrystalsTakeOneLife) {
  for (const auto& [hit, left] : {std::pair{Hit::CRYSTAL, 4}, {Hit::TWO_CRYSTALS, 4}}) {
    SCOPED_TRACE(NameOf(hit));
    Aim(hit, [](SceneObject& board) {
      // The priority flag makes the cage the crystals' choice. Even two crystals together are
      // expected to take one life.
      PutController<PanelCreatorController>(board, "QVPanelCreatorController")
          .cagePanels.push_back({.originRow = 3, .originColumn = 3, .lives = 5, .isMagnetPriority = true});
    });
    Strike();
    EXPECT_EQ(CageNumber(0).Lives(), left);
    EXPECT_TRUE(Board().Tile(3, 3));
  }
}

TEST_F(CagesTest, LineHitsCagesInItsRowOnly) {
  for (const bool isIrregular : {false, true}) {
    Aim(Hit::LINE, [&](SceneObject& board) {
      // Both cages are on layer 2, so the one passed last has index 0. Index 1 is therefore the
      // cage at the end of the struck row, and index 0 the one that fills the row below.
      PutCages(board, isIrregular, {{{3, 6, 3, 6}, 2, 2}, {{4, 0, 4, 6}, 2, 2}});
    });
    Strike();
    EXPECT_EQ(CageNumber(1).Lives(), 1);
    EXPECT_EQ(CageNumber(0).Lives(), 2);
  }
}

TEST_F(CagesTest, UpperCageShieldsLowerEvenWhileBreaking) {
  for (const bool isIrregular : {false, true})
    for (Hit hit : {Hit::MATCH_AROUND, Hit::LINE, Hit::BOMB, Hit::COLOR_BOMB_BESIDE, Hit::PAIR}) {
      SCOPED_TRACE(Format("{}, irregular: {}", NameOf(hit), isIrregular));
      AimAtCages(hit, [&](SceneObject& board) {
        // The upper cage has one life and breaks at once, while the same hit may still be going
        // on. The lower one has to keep both lives until the upper object is gone, and the cell
        // stays closed.
        PutCages(board, isIrregular, {{ON_TARGET, 1, 1}, {ON_TARGET, 2}});
      });
      const Ref<Cage> upper = CageNumber(1);
      Strike();
      EXPECT_TRUE(StepUntil([&] { return !upper; }));
      EXPECT_EQ(CageNumber(0).Lives(), 2);
      EXPECT_FALSE(IsFree(3, 3));
    }
}

TEST_F(CagesTest, CellIsFreedWithItsLastCage) {
  PlayWithoutGravity(StablePicture(4, 4), [](SceneObject& board) {
    PutCages(board, false, {{{1, 1, 2, 2}, 3}, {{1, 1, 1, 1}, 3, 1}});
  });
  const Ref<Cage> lower = CageNumber(0), upper = CageNumber(1);
  // The relation has a direction: swapping the same two cages turns the answer from true to false.
  EXPECT_TRUE(
      CagePanel::IsPanelCoveredByPanel(*CagePanel::AllCagePanels()[1], *CagePanel::AllCagePanels()[0]));
  EXPECT_FALSE(
      CagePanel::IsPanelCoveredByPanel(*CagePanel::AllCagePanels()[0], *CagePanel::AllCagePanels()[1]));
  int deaths = 0;
  Owner listening;
  CagePanel::OnDie.Subscribe(&listening, [&](CagePanel&) { ++deaths; });

  // The larger cage goes first. The cell (2, 2) was under this cage alone and opens immediately,
  // while (1, 1) is still covered by the upper one.
  lower->DestroyCagePanel();
  EXPECT_TRUE(IsFree(2, 2));
  EXPECT_FALSE(IsFree(1, 1));
  // A breaking cage ignores all further attempts to hit or destroy it.
  lower->HitCagePanel();
  lower->DestroyCagePanel();
  // Direct destruction does not count the lives down, so there are still 3. The ignored calls must
  // not add a second hold or a second death either.
  EXPECT_EQ(lower->Lives(), 3);
  EXPECT_EQ(LevelHolds::reshuffle.Count(), 1);
  StepUntil([&] { return !lower; });
  EXPECT_EQ(deaths, 1);

  upper->DestroyCagePanel();
  EXPECT_TRUE(IsFree(1, 1));
  // Removes the object in the middle of breaking. The hold on reshuffling has to be released then
  // too, or it would outlast the cage.
  upper->Object().DestroyNow();
  EXPECT_FALSE(LevelHolds::reshuffle.IsHeld());
}

TEST_F(CagesTest, UseDownloadedPlanetGraphics) {
  const std::string address = "https://server.example/", bundle = "tiles/vellumor/cage_panel_";
  Files source{Files::Data().Folder() / "bundles"}, server{Files::Data().Folder() / "server"};
  // The bundle is packed from a local folder and served from another, so the download runs without
  // a real server. The tag in the template is what tells the downloaded drawing from the built-in
  // one.
  source.Write(bundle + "/bundle.json", "{}");
  source.Write(bundle + "/templates/ice/cage_panel_0.json", R"({"tag": "Ice"})");
  ASSERT_TRUE(PackBundles(source, server, PLATFORM_NAME));
  world.Get<Connection>().simulatedReach = Reach::LOCAL;
  world.Get<Network>().ServeFolder(address, server);
  TobrinAssetBundleManager& bundles = *TobrinAssetBundleManager::Instance();
  bundles.Start(bundles.Initialize(address, false, [](bool) {}));
  ASSERT_TRUE(StepUntil([&] { return bundles.ManifestDownloaded(); }));
  const auto tagOfDrawing = [&] {
    // Set before the board is built, because the cage picks its drawing for the chapter at that
    // time. Each call builds a new board, so the choice is made afresh.
    BlackBoard::Instance()->chapterName = "Vellumor";
    PlayWithoutGravity(StablePicture(7, 7), [](SceneObject& board) {
      PutCages(board, false, {{ON_TARGET, 1}});
    });
    return world.Find<CagePanel>()->Drawing()->tag;
  };
  // Having the manifest is not enough: until the bundle itself is loaded, the cage must fall back
  // to another drawing.
  EXPECT_NE(tagOfDrawing(), "Ice");

  const BundleHandle download = AssetBundleDownloadManager::LoadAssetBundle(bundle);
  ASSERT_TRUE(StepUntil([&] { return download.IsDone(); }));
  // The preference carries the bundle's name and is set after the download is done, before the
  // second board is built.
  Preferences::All().SetInt(bundle, 1);
  EXPECT_EQ(tagOfDrawing(), "Ice");
}

TEST_F(CagesTest, BlockFallingTilesUntilBroken) {
  // Has to be set before Play, which builds the board. The cage holds the middle tile, and the
  // upper tile rests on it, so neither can drop into the gap until the cage breaks.
  setup.eachBoard = [](SceneObject& board) { PutCages(board, false, {{{1, 0, 1, 0}, 1}}); };
  Play("1 / 2 / _");
  Settle();
  EXPECT_EQ(Board().Text(), BoardText("1 / 2 / _"));
  CageNumber(0).HitCagePanel();
  Settle();
  EXPECT_EQ(Board().Text(), BoardText("_ / 1 / 2"));
}

TEST_F(CagesTest, HoleReopensAfterBothCagesBreak) {
  static constexpr BoardZone BELOW_TILE{1, 0, 2, 0};
  setup.eachBoard = [](SceneObject& board) { PutCages(board, false, {{BELOW_TILE, 1}, {BELOW_TILE, 1, 1}}); };
  Play("1 / . / _");
  // Breaks the upper cage first, then the remaining one, which has index 0. Before each break the
  // tile must still be at the top, so one cage is enough to keep the way through the hole closed.
  for (const std::size_t upper : {1u, 0u}) {
    Settle();
    EXPECT_EQ(Board().Tile(0, 0)->tileColor, 1);
    CageNumber(upper).DestroyCagePanel();
  }
  Settle();
  EXPECT_EQ(Board().Text(), BoardText("_ / . / 1"));
}

TEST_F(CagesTest, AreHitThroughTheirAuxiliaryTile) {
  for (const bool isIrregular : {false, true}) {
    PlayWithoutGravity(StablePicture(4, 4), [&](SceneObject& board) {
      PutCages(board, isIrregular, {{{1, 1, 2, 2}, 2}});
    });
    Cage& cage = CageNumber(0);
    Settle();
    // The auxiliary tile gives effects that aim at tiles something to hit. Destroying it costs the
    // cage one life.
    const Ref<AuxiliarTile> first = cage.GetAuxiliarTile();
    EXPECT_TRUE(first->CanBeTarget());
    first->Destroy();
    Step(2);
    EXPECT_EQ(cage.Lives(), 1);
    // The used tile is gone and a new one has taken its place, as the cage has a life left. After
    // the last life there is no replacement.
    ASSERT_TRUE(!first && cage.GetAuxiliarTile());
    cage.GetAuxiliarTile()->Destroy();
    Step(2);
    EXPECT_TRUE(cage.IsDead() && IsFree(1, 1));
    EXPECT_EQ(cage.GetAuxiliarTile(), nullptr);
  }
}

TEST_F(CagesTest, BreakingIsDelegatedToIdleCageDestroyer) {
  PlayWithoutGravity(StablePicture(4, 4), [](SceneObject& board) {
    PutCages(board, false, {{{0, 0, 0, 0}, 1}, {{3, 3, 3, 3}, 1}});
  });
  auto& destroyer = world.NewObject("CageDestroyer").Add<TestCageDestroyer>();
  // Index 0 is the cage at (3, 3), which was passed last. The idle destroyer takes it and becomes
  // busy, so the second cage has to break by itself.
  CageNumber(0).HitCagePanel();
  CageNumber(1).HitCagePanel();
  EXPECT_TRUE(IsFree(0, 0)) << "a cage must break immediately if the cage destroyer is busy";
  // Even after 60 frames the cage is still closed: it waits for the destroyer and has no time
  // limit of its own within that span.
  Step(60);
  EXPECT_FALSE(IsFree(3, 3));
  destroyer.target->DestroyCagePanel();
  EXPECT_TRUE(IsFree(3, 3));
}

TEST_F(CagesTest, OutOfBoundsCageLocksNothing) {
  // Announced before the boards are built, because the message appears while the cage is being
  // created.
  ExpectError("This panel is out of bounds");
  for (const bool isIrregular : {false, true}) {
    PlayWithoutGravity(StablePicture(4, 4), [&](SceneObject& board) {
      // Columns 4 and 5 do not exist on this board. The cage must not lock even the cells that do,
      // such as (2, 2).
      PutCages(board, isIrregular, {{{2, 2, 2, 5}, 1}});
    });
    EXPECT_TRUE(IsFree(2, 2));
  }
}

TEST_F(CagesTest, LargerCagesHaveMoreOrnaments) {
  // The number grows more slowly than the area: 1 cell has 2 ornaments, 4 cells have 4 and 16
  // cells have 9.
  for (const auto& [cells, ornaments] :
       {std::pair{BoardZone{0, 0, 0, 0}, 2}, {{0, 0, 1, 1}, 4}, {{0, 0, 3, 3}, 9}}) {
    PlayWithoutGravity(StablePicture(7, 7), [&](SceneObject& board) {
      PutCages(board, false, {{cells, 1}});
    });
    const auto pictures = world.Find<CagePanel>()->Drawing()->FindAllInTree<SpriteRenderer>();
    EXPECT_EQ(std::ranges::count(pictures, "Ornament", [](auto* each) { return each->Object().name; }),
              ornaments);
  }
}

TEST_F(CagesTest, IrregularCoversConnectToEachOther) {
  PlayWithoutGravity(StablePicture(4, 4), [](SceneObject& board) {
    // Two zones form a single cage in the shape of an L, with (0, 0) in its corner and (1, 1) left
    // out.
    PutController<IrregularPanelCreatorController>(board, "QVPanelCreator_IrregularController").cagePanels = {
        {.zones = {{0, 0, 0, 1}, {1, 0, 1, 0}}}};
  });
  const IrregularCoverRenderer& cover = *world.Find<IrregularCoverRenderer>();
  // The checks fit the cell (0, 0), whose quarters depend on the neighbours. Its outer corner is
  // round, and the quarters towards (0, 1) and (1, 0) are straight edges using the same sprite,
  // the second turned by 90 degrees. Towards (1, 1) both sides are covered but the diagonal cell
  // is not, which calls for the notch.
  EXPECT_EQ(cover.topLeft->sprite, cover.round);
  EXPECT_EQ(cover.topRight->sprite, cover.top);
  EXPECT_EQ(cover.bottomLeft->sprite, cover.top);
  EXPECT_NEAR(cover.bottomLeft->Place().Up().x, 1, 0.001f);
  EXPECT_EQ(cover.bottomRight->sprite, cover.notch);
}

}  // namespace qv
