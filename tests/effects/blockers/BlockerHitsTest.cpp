/*
 * Checks what hits do to blockers: how many layers they take, when points are given, and what
 * happens to the things a blocker holds. AimAt builds a board for one kind of hit with the blocker
 * on the target cell, Strike then carries the hit out, and the test looks at the blocker and the
 * cell. References are taken before the strike, so that they tell afterwards whether the blocker
 * or its contents survived. Some tests call the destruction methods directly to control the number
 * and order of hits.
 */
#include "engine/blockers/MetalGemBlockerTile.h"
#include "engine/blockers/QuickSandBlockerTile.h"
#include "engine/blockers/SurpriseBlockerTile.h"
#include "support/HitTest.h"
#include "tiles/TileKind.h"

namespace qv {
namespace {

class BlockerHitsTest : public HitTest {
 protected:
  // Puts a blocker of this template, with this number of layers, on the target cell and prepares the hit.
  template <class T = BlockerTile>
  Ref<T> AimAt(Hit hit, const std::string& name, int layers, std::function<void(T&)> change = nullptr) {
    // Filled inside the callback, which runs while Aim builds the board. It is returned as a
    // reference that becomes empty once the blocker is destroyed.
    Ref<T> blocker;
    Aim(hit, [&](SceneObject& board) {
      blocker = Put<T>(board, TARGET, name);
      blocker->SetNumLayers(layers);
      // A caged gem reacts to its own colour, so it gets the striking colour just for the two hits
      // that land on it by colour. In the other cases it gets colour 5, so that it takes no part
      // in the match or the bomb's choice.
      if (auto* cage = dynamic_cast<MetalGemBlockerTile*>(blocker.Get()))
        cage->defaultTileColor = hit == Hit::MATCH_ON || hit == Hit::COLOR_BOMB_ON ? STRIKING_COLOR : 5;
      if (change) change(*blocker);
    });
    return blocker;
  }
  AbstractTile* OnTarget() { return Board().Tile(TARGET.row, TARGET.col); }
};

TEST_F(BlockerHitsTest, EachKindLosesExpectedLayersPerHit) {
  using enum Hit;
  // Losses shared by the blockers that react to what happens beside them. A match around the
  // blocker takes two layers, while a match at its corner or a crystal next to it takes none.
  const std::map<Hit, int> felt{{MATCH_BESIDE, 1},
                                {MATCH_AROUND, 2},
                                {MATCH_AT_CORNER, 0},
                                {LINE, 1},
                                {BOMB, 1},
                                {COLOR_BOMB_BESIDE, 1},
                                {PAIR, 1},
                                {CRYSTAL, 1},
                                {CRYSTAL_BESIDE, 0},
                                {CRYSTAL_WITH_BOMB, 1},
                                {CRYSTAL_WITH_LINE, 1},
                                {TWO_CRYSTALS, 1}};
  const std::map<std::string, std::map<Hit, int>> kinds{{"QVTile_Metal", felt},
                                                        {"QVTile_QuickSand", felt},
                                                        {"QVTile_Sand", felt},
                                                        {"QVTile_Surprise", felt},
                                                        {"QVTile_GrowerRegenerable", felt},
                                                        {"QVTile_BlockerGrower", felt},
                                                        {"QVTile_MetalGem",
                                                         {{MATCH_ON, 1},
                                                          {MATCH_BESIDE, 0},
                                                          {LINE, 1},
                                                          {BOMB, 1},
                                                          {COLOR_BOMB_ON, 1},
                                                          {COLOR_BOMB_BESIDE, 0},
                                                          {PAIR, 1},
                                                          {CRYSTAL, 1},
                                                          {CRYSTAL_BESIDE, 0},
                                                          {CRYSTAL_WITH_BOMB, 1},
                                                          {CRYSTAL_WITH_LINE, 1},
                                                          {TWO_CRYSTALS, 1}}},
                                                        {"QVTile_Inmortal",
                                                         {{MATCH_BESIDE, 0},
                                                          {LINE, 0},
                                                          {BOMB, 0},
                                                          {COLOR_BOMB_BESIDE, 0},
                                                          {PAIR, 0},
                                                          {CRYSTAL, 0},
                                                          {CRYSTAL_BESIDE, 0},
                                                          {CRYSTAL_WITH_BOMB, 0},
                                                          {CRYSTAL_WITH_LINE, 0},
                                                          {TWO_CRYSTALS, 0}}}};
  for (const auto& [name, hits] : kinds)
    for (const auto& [hit, lost] : hits) {
      SCOPED_TRACE(name + " against " + NameOf(hit));
      // Three layers are more than the largest loss in the tables, which is 2, so the blocker has
      // to survive each strike and its remaining layers can be counted.
      const Ref<BlockerTile> blocker = AimAt(hit, name, 3);
      Strike();
      ASSERT_TRUE(blocker);
      EXPECT_EQ(3 - blocker->NumLayers(), lost);
      EXPECT_FALSE(blocker->IsMatched());
      // After the hit, a destructible blocker must be available as a target again. Indestructible
      // ones are exempt.
      EXPECT_TRUE(blocker->CanBeTarget() || !blocker->isDestructible);
    }
}

TEST_F(BlockerHitsTest, ScoresOnlyWhenLastLayerIsDestroyed) {
  const Ref<BlockerTile> crate = AimAt(Hit::LINE, "QVTile_Metal", 3);
  Owner listener;
  std::string story;
  BlockerTile::OnWasBlockerHit.Subscribe(&listener,
                                         [&](auto& hit) { story += std::to_string(hit.NumLayers()); });
  AbstractTile::OnAddScore.Subscribe(&listener, [&](int) { story += "+"; });
  // The first two hits report 2 and 1 remaining layers. The third gives the score and then reports
  // 0, and the fourth finds a blocker that is already destroyed and adds nothing. The score is
  // expected although usePoints is false.
  for (int i = 0; i < 4; ++i) crate->Destroy({.usePoints = false});
  EXPECT_EQ(story, "21+0");
  // The object outlives its last layer for a moment, which is why the fourth call above could
  // still be made. Its removal and the unblocking of the cell are checked after two frames.
  Step(2);
  EXPECT_FALSE(crate);
  EXPECT_FALSE(Board().Piece(3, 3)->IsBlocked());
}

TEST_F(BlockerHitsTest, LockedBlockerIgnoresHitsUnlessForced) {
  for (Hit hit : {Hit::MATCH_BESIDE, Hit::COLOR_BOMB_BESIDE, Hit::LINE}) {
    const Ref<BlockerTile> crate = AimAt(hit, "QVTile_Metal", 2);
    const TileLock lock(*crate, {TileAbility::BE_DESTROYED}, crate.Get());
    Strike();
    EXPECT_EQ(crate->NumLayers(), 2) << NameOf(hit);
    // The lock is still held here, so the forced destruction has to override it, and the lock is
    // released after the blocker has gone.
    crate->ForceTileDestroy();
    Step(2);
    EXPECT_FALSE(crate);
  }
}

// A blocker that never loses a layer.
struct IndestructibleBlocker : BlockerTile {
  // Counts the calls without passing them on to the base class, so the number of layers stays the
  // same.
  void TileDestroy(DestroyOptions) override { ++hits; }

  int hits = 0;
};

TEST_F(BlockerHitsTest, ForceDestroysUnbreakableBlocker) {
  auto& blocker = world.NewObject("Blocker").Add<IndestructibleBlocker>();
  blocker.SetNumLayers(3);
  // Must end even though no layer is ever lost. It is expected to try once per layer, three times
  // here, and then to remove the blocker regardless.
  blocker.ForceTileDestroy();
  EXPECT_TRUE(blocker.IsGone());
  EXPECT_EQ(blocker.hits, 3);
}

TEST_F(BlockerHitsTest, ContentsSurviveTheHitThatFreesThem) {
  for (Hit hit : {Hit::MATCH_AROUND, Hit::LINE, Hit::BOMB, Hit::COLOR_BOMB_BESIDE, Hit::PAIR, Hit::CRYSTAL,
                  Hit::CRYSTAL_WITH_LINE}) {
    SCOPED_TRACE(NameOf(hit));
    // One layer is enough to open the sand. A match around it would take two layers from a thicker
    // blocker, and the surplus must not reach the crate inside, which has to keep both of its
    // layers.
    const auto sand = AimAt<QuickSandBlockerTile>(hit, "QVTile_QuickSand", 1,
                                                  [](auto& tile) { tile.cagedBlockerLayers = 2; });
    // Fetched before the strike, because the sand that leads to it is gone afterwards.
    const Ref<BlockerTile> crate = sand->TrappedBlocker();
    Strike();
    EXPECT_FALSE(sand);
    ASSERT_EQ(OnTarget(), crate.Get());
    EXPECT_EQ(crate->NumLayers(), 2);
    EXPECT_TRUE(Board().Piece(3, 3)->IsBlocked());
    // The protection lasts for the freeing hit only: a later hit from the neighbouring cell takes
    // a layer as usual.
    BlockerTile::TryToColateralHitBlockers(Board().Piece(3, 4), nullptr, "Test");
    EXPECT_EQ(crate->NumLayers(), 1);

    const auto parcel = AimAt<SurpriseBlockerTile>(hit, "QVTile_Surprise", 1, [](auto& tile) {
      tile.usesLevelEditorLogic = tile.hasSurprise = true;
      tile.spawnData = {TileKind::VERTICAL, 2};
    });
    EXPECT_EQ(parcel->GetFinalTileType(), TileKind::VERTICAL);
    Strike();
    // Exactly one such tile means that the surprise appeared once and was not set off by the hit
    // that released it.
    EXPECT_EQ(Board().Data().GetAllTilesOfTypeInBoard(TileKind::VERTICAL).size(), 1u);
  }
  // Cages need their own list, since matches and colour bombs open them only by including the gem.
  for (Hit hit : {Hit::MATCH_ON, Hit::LINE, Hit::BOMB, Hit::COLOR_BOMB_ON, Hit::PAIR}) {
    SCOPED_TRACE(NameOf(hit));
    const auto cage = AimAt<MetalGemBlockerTile>(hit, "QVTile_MetalGem", 1);
    const Ref<AbstractTile> gem = cage->GetInnerTileInCage();
    Strike();
    EXPECT_FALSE(cage);
    ASSERT_TRUE(gem);
    // While caged, the gem is restricted, so it must get back its abilities to match, to be moved
    // and to fall.
    EXPECT_TRUE(gem->CanBeMatched() && gem->IsUserMoveable() && gem->Can(TileAbility::FALL));
  }
}

TEST_F(BlockerHitsTest, ForceDestroysCageTogetherWithGem) {
  PlayWithoutGravity(StablePicture(5, 5), [](SceneObject& board) { Put(board, {0, 0}, "QVTile_MetalGem"); });
  // This cage is forced away right after it was spawned, with no frame in between, whereas the one
  // at (0, 0) has been on the board since it was built. Neither may leave a gem in its cell.
  AbstractTile* fresh = Board().Builder().SpawnSpecificTileAt({4, 4}, Board().Tile(0, 0)->tileType, 0);
  fresh->ForceTileDestroy();
  Board().Tile(0, 0)->ForceTileDestroy();
  Settle();
  EXPECT_EQ(Board().Tile(0, 0), nullptr);
  EXPECT_EQ(Board().Tile(4, 4), nullptr);
}

TEST_F(BlockerHitsTest, CageKeepsInsertedTile) {
  PlayWithoutGravity(StablePicture(5, 5), [](SceneObject& board) { Put(board, {0, 0}, "QVTile_MetalGem"); });
  const Ref<AbstractTile> trapped = Board().Tile(2, 2);
  // The cage is spawned on the cell of the tile it is about to hold. The tile stays reachable
  // through the reference taken before.
  auto& cage = dynamic_cast<MetalGemBlockerTile&>(
      *Board().Builder().SpawnSpecificTileAt({2, 2}, Board().Tile(0, 0)->tileType, 0));
  cage.usesLevelEditorLogic = true;
  cage.ForceInnerTileToCage(*trapped);
  // Gives the cage time to set itself up. It must not replace the inserted tile with a gem of its
  // own, and it has to take over that tile's colour.
  Step(5);
  EXPECT_EQ(cage.GetInnerTileInCage(), trapped.Get());
  EXPECT_EQ(cage.tileColor, trapped->tileColor);
  EXPECT_EQ(Board().Tile(2, 2), &cage);
  cage.Destroy();
  Settle();
  EXPECT_EQ(Board().Tile(2, 2), trapped.Get());
}

TEST_F(BlockerHitsTest, RandomGemColorAvoidsMatches) {
  // A preset of 0 leaves the colour to chance, so it is tried six times to make a lucky result
  // unlikely. Colour 1 in the gap would complete both the row and the column, so chance must not
  // choose it, but a preset of 1 has to be kept.
  for (int preset : {0, 0, 0, 0, 0, 0, 1}) {
    Ref<MetalGemBlockerTile> cage;
    PlayWithoutGravity("2 3 1 4 5 / 3 4 1 5 2 / 1 1 _ 1 1 / 4 5 2 3 4", [&](SceneObject& board) {
      cage = Put<MetalGemBlockerTile>(board, {2, 2}, "QVTile_MetalGem");
      cage->defaultTileColor = preset;
    });
    EXPECT_EQ(cage->tileColor == 1, preset == 1);
    // All 4 by 5 cells must still be filled, which shows that nothing matched while the board was
    // starting.
    EXPECT_EQ(Board().Data().GetAllTilesInBoard().size(), 20u);
    EXPECT_FALSE(logic->FindMatches());
  }
}

}  // namespace
}  // namespace qv
