/*
 * Plays small boards with line, bomb and colour bomb tiles and checks the order and timing of what
 * they destroy. A test builds a board, sets off one tile or swap, steps the world to a chosen
 * moment and then lets it settle. Events that the effects raise are recorded through the shared
 * listener, so a test subscribes before it triggers anything.
 */
#include "effects/classic/ClassicColorBombs.h"
#include "effects/classic/ClassicLines.h"
#include "engine/blockers/BlockerTile.h"
#include "support/HitTest.h"
#include "tiles/DirectionalDestroyTile.h"

namespace qv {

namespace {

// Covers what only the classic effects do. PowerTilesTest.cpp tests the areas that they clear.
class ClassicEffectsTest : public HitTest {
 protected:
  ClassicEffectsTest() { setup.tileTemplate = WithPowerTiles(true).tileTemplate; }

  Owner listener;
};

}  // namespace

TEST_F(ClassicEffectsTest, EachHitRemovesOneBlockerLayer) {
  using enum Hit;
  for (const Hit hit : {LINE, BOMB, COLOR_BOMB_BESIDE, PAIR, CRYSTAL, CRYSTAL_BESIDE, CRYSTAL_WITH_BOMB,
                        CRYSTAL_WITH_LINE, TWO_CRYSTALS}) {
    SCOPED_TRACE(NameOf(hit));
    Ref<BlockerTile> crate;
    Aim(hit, [&](SceneObject& board) {
      crate = Put<BlockerTile>(board, TARGET, "QVTile_Metal");
      crate->SetNumLayers(3);
    });
    Strike();
    EXPECT_EQ(crate->NumLayers(), 2);
  }
}

TEST_F(ClassicEffectsTest, LineClearsRowTogetherAndTriggersCrossingLines) {
  PlayWithoutGravity(With(StablePicture(5, 7), {{{2, 0}, "H1"}, {{2, 3}, "H2"}, {{2, 5}, "V3"}}), nullptr);
  int shots = 0;
  std::vector<std::size_t> lists;
  DirectionalDestroyTile::OnAnyDirectionalTileDestroyed.Subscribe(&listener, [&](auto&) { ++shots; });
  DestroyEffect::OnTileListDestroyedByEffect.Subscribe(
      &listener, [&](const auto& tiles, AbstractTile*) { lists.push_back(tiles.size()); });
  Board().Tile(2, 0)->Destroy();
  // The far end of the row is already breaking while (2, 1), right beside the line tile, still
  // exists. The row therefore breaks as a whole instead of vanishing tile by tile.
  StepUntil([&] { return Board().Tile(2, 6)->IsBroken(); });
  EXPECT_TRUE(Board().Tile(2, 1));
  Settle();
  EXPECT_EQ(shots, 2);
  // The row of H1 has 7 tiles and the column of V3 has 5. H2 is swept along in that row and adds
  // no third shot.
  EXPECT_EQ(lists, (std::vector<std::size_t>{7, 5}));
  EXPECT_TRUE(Board().Tile(0, 3));
}

TEST_F(ClassicEffectsTest, TripleCrossKeepsMiddleEmptyBetweenPasses) {
  Play(With(StablePicture(7, 7), {{{3, 2}, "H1"}, {{3, 3}, "B2"}}));
  EXPECT_TRUE(Swap(3, 2, TileMoveDirection::Right));
  StepUntil([&] { return !Board().Tile(2, 3); });
  const Ref<DestroyEffect> effect = world.Find<CrossTripleDirectionalDestroyEffect>();
  ASSERT_TRUE(effect);
  // After the swap the bomb combination is centred on (3, 3), so (2, 2) belongs to the 3x3 middle
  // and (2, 1) lies just outside it.
  EXPECT_FALSE(Board().Piece(2, 2)->AllowTileFalling());
  EXPECT_TRUE(Board().Piece(2, 1)->AllowTileFalling());
  // Cutting the effect short must also give the held pieces back.
  effect->Object().Destroy();
  Settle();
  EXPECT_TRUE(Board().Piece(2, 2)->AllowTileFalling());
}

TEST_F(ClassicEffectsTest, SwappedTileIsDestroyedWithItsColor) {
  for (const char* board : {"1 C 2 / 3 4 2", "1 C 2 / 3 4 3"}) {
    SCOPED_TRACE(board);
    PlayWithoutGravity(board, nullptr);
    std::string order;
    Match3TurnDirector::OnAnyTileDestroyed.Subscribe(
        &listener, [&](AbstractTile& tile) { order += ToText(tile.tileColor); });
    EXPECT_TRUE(Swap(0, 1, TileMoveDirection::Right));
    StepUntil([&] { return !order.empty(); });
    EXPECT_EQ(order, "0");
    Settle();
    // The bomb reads as 0 and goes alone at first. The 2 it was swapped with follows, along with
    // the 2 at (1, 2) that only the first board has.
    EXPECT_EQ(order, std::string(board).ends_with('2') ? "022" : "02");
    // Ends the subscription before order, which the handler captures by reference, goes out of
    // scope.
    listener.EndAllOwned();
  }
}

TEST_F(ClassicEffectsTest, TwoColorBombsSweepColumnsAndGoLast) {
  PlayWithoutGravity("1 C C / 2 3 4", nullptr);
  int lights = 0;
  std::string order;
  ColorBombColorBombDestroyEffect::OnCBombCBombDestroyed.Subscribe(&listener, [&] { ++lights; });
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(
      &listener, [&](AbstractTile& tile) { order += ToText(tile.tileColor); });
  EXPECT_TRUE(Swap(0, 1, TileMoveDirection::Right));
  Settle();
  EXPECT_EQ(lights, 4);
  // Column by column from the left this is 1 and 2, then 3, then 4. The two bombs, both 0, come
  // last and add no light.
  EXPECT_EQ(order, "123400");
}

}  // namespace qv
