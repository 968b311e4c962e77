/*
 * Plays small boards drawn as text, sets off power tiles by swap, match or direct destruction, and
 * compares the destroyed cells with an expected picture. A case starts with Play, acts on the
 * board and then steps the world, usually through RunEffects or ExpectNoLocksLeft. Tests that play
 * several boards call EndLevel before the next Play. Static events feed the fixture: a destroyed
 * tile leaves an x in marks, and a new power tile is appended to created. Many tests disturb a
 * swap or a running effect and check that the board still comes to rest with no lock left behind.
 */
#include "effects/base/DestroyEffect.h"
#include "effects/colorbomb/AbstractQVDestroyEffect_ColorBomb.h"
#include "effects/line/QVDestroyEffect_Directional.h"
#include "effects/tags/TileIncremented.h"
#include "engine/targets/ManualTargetForMagnet.h"
#include "platform/draw/Renderer.h"
#include "platform/touch/Contacts.h"
#include "startup/RegisterGame.h"
#include "support/PlayTest.h"
#include "support/PowerTiles.h"
#include "tiles/TileKind.h"
#include "tiles/TriggerTile.h"

namespace qv {

namespace {

class PowerTilesTest : public PlayTest {
 protected:
  PowerTilesTest() {
    RegisterGame();
    setup = WithPowerTiles();
    // The mark goes to the cell the tile holds when the event fires, so a tile that has fallen is
    // marked where it ended. Rows above the board are negative and are skipped, as they would
    // index outside marks.
    Match3TurnDirector::OnAnyTileDestroyed.Subscribe(&listener, [this](AbstractTile& tile) {
      const BoardCoord place = tile.Position();
      if (place.row >= 0)
        marks[static_cast<std::size_t>(place.row)][static_cast<std::size_t>(place.col)] = 'x';
    });
    // The tile type is an index into the letters, so type 1 gives B and type 5 gives X. A vertical
    // line tile of colour 1 in row 0, column 2 is logged as "V1 at 0,2; ".
    TriggerTilesSpawner::OnTriggerTileCreation.Subscribe(&listener, [this](AbstractTile& tile) {
      created +=
          Format("{}{} at {},{}; ", std::string(" BCHVX").substr(static_cast<std::size_t>(tile.tileType), 1),
                 tile.tileColor, tile.Position().row, tile.Position().col);
    });
  }

  // Runs until the last effect has ended. Returns the board with an x for each cell whose tile was destroyed.
  std::string RunEffects() {
    // Marks made before this call are dropped. A tile that a test destroys just before still shows
    // up in the expected pictures, because its event comes while the world is stepped.
    marks = NONE;
    // The board is not yet held right after a swap or a Destroy. Without this first wait, the
    // second one would return at once and the picture would be empty.
    StepUntil([] { return LevelHolds::unstableBoard.IsHeld(); }, 5);
    StepUntil([] { return !LevelHolds::unstableBoard.IsHeld(); });
    std::string all;
    // marks has room for 9 by 9 cells, so the picture is cut to the size of the board. With the
    // line break, a row of a board with 7 columns takes 8 characters.
    for (int row = 0; row < Board().Data().numRows; ++row)
      all += marks[static_cast<std::size_t>(row)].substr(
                 0, static_cast<std::size_t>(Board().Data().numColumns)) +
             "\n";
    return all;
  }

  // Settles the board first, then looks for anything an effect failed to give back: level holds,
  // fall locks on pieces and tiles, and flags left on tiles. Call it before EndLevel, while the
  // board still exists.
  void ExpectNoLocksLeft() {
    Settle();
    EXPECT_EQ(LevelHolds::Describe(), "");
    for (AbstractBoardPiece* piece : Board().Data().GetAllPiecesInBoard()) {
      const auto* standard = dynamic_cast<Match3BoardPiece*>(piece);
      EXPECT_FALSE(standard->fallLocks.IsHeld()) << piece->ToString() << standard->fallLocks.Holders();
      if (AbstractTile* tile = piece->Tile()) {
        EXPECT_FALSE(tile->LocksOn(TileAbility::FALL).IsHeld()) << tile->LocksOn(TileAbility::FALL).Holders();
        // An effect that claims a tile makes CanBeTarget false. A surviving tile that still
        // answers false here would be left out by later effects.
        EXPECT_TRUE(tile->CanBeTarget()) << piece->ToString();
        EXPECT_FALSE(tile->IsDestroying() || tile->IsMatched() || tile->wasTappedFirst) << piece->ToString();
      }
    }
  }

  Owner listener;
  // Must stay above marks, which is initialised from it in order of declaration. The largest
  // boards in these tests are 9 by 9.
  const std::vector<std::string> NONE = std::vector(9, std::string(9, '.'));
  std::vector<std::string> marks = NONE;
  std::string created;
};

// Runs each test with the standard effects and with the classic ones.
class StandardAndClassicEffectsTest : public PowerTilesTest, public testing::WithParamInterface<bool> {
 protected:
  // The base constructor has already run with the default setup and subscribed the listeners. This
  // replaces just the setup, so that the parameter picks the classic effects when it is true.
  StandardAndClassicEffectsTest() { setup = WithPowerTiles(GetParam()); }

  // Switches gravity off for the classic effects, which let tiles fall while they run. The expected pictures
  // show where each tile started.
  void DisableGravityForClassicEffects() {
    // Changes the tiles that exist now, so call it after Play and before the swap. With the
    // standard effects it sets the flag to true.
    for (AbstractTile* tile : Board().Data().GetAllTilesInBoard()) tile->affectsGravity = !GetParam();
  }
};

// Bool() yields false and true, so each TEST_P of this suite runs twice, and the generator turns
// the value into a readable suffix.
INSTANTIATE_TEST_SUITE_P(, StandardAndClassicEffectsTest, testing::Bool(),
                         [](const auto& each) { return each.param ? "Classic" : "Standard"; });

// An effect that does nothing by itself, but gives tests access to protected functions.
struct IdleEffect : DestroyEffect {
  using DestroyEffect::MoveTrailToAndDestroy, DestroyEffect::SpawnTrail, DestroyEffect::VibrateTile;
  // Storing the owner is enough for VibrateTile, which shakes the model of the owner's tile. No
  // hold is taken and nothing ends the effect, so a test has to destroy it itself.
  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters&) override { ownerTile = owner; }
};

// A board, the swap to make on it, and the expected text in created. An empty text means that the
// match must not leave a power tile.
struct Shape {
  const char* picture;
  BoardCoord from;
  TileMoveDirection direction;
  const char* created;
};

// The tiles are placed on a stable 7 by 7 board, and the tile at from is then moved in the given
// direction. The picture in cleared includes the cells of the pair itself.
struct Pair {
  const char* name;
  std::vector<std::pair<BoardCoord, std::string>> tiles;
  BoardCoord from;
  TileMoveDirection direction;
  std::string cleared;
};

}  // namespace

TEST_F(PowerTilesTest, MatchShapesCreateTheirPowerTiles) {
  using enum TileMoveDirection;
  // In the first case the 1 below the gap moves up, and the top row becomes 1 1 1 1. Four in a row
  // give a vertical line tile, and four in a column give a horizontal one. The new tile appears in
  // the cell that the moved tile entered. The last case makes a plain match of three, which
  // creates nothing.
  const Shape shapes[]{
      {"1 1 2 1 / 3 4 1 3", {1, 2}, Top, "V1 at 0,2; "},
      {"1 3 / 1 4 / 2 1 / 1 3", {2, 1}, Left, "H1 at 2,0; "},
      {"1 1 2 1 1 / 3 4 1 3 4", {1, 2}, Top, "C0 at 0,2; "},
      {"1 1 3 1 / 2 4 1 5 / 5 2 1 4", {0, 3}, Left, "B1 at 0,2; "},
      {"1 1 2 / 1 3 1", {1, 2}, Left, "X1 at 1,1; "},
      {"1 2 1 / 3 1 3", {1, 1}, Top, ""},
  };
  for (const Shape& shape : shapes) {
    SCOPED_TRACE(shape.picture);
    // The log grows over the whole test, so text from the case before would otherwise be compared
    // again.
    created.clear();
    Play(shape.picture);
    EXPECT_TRUE(Swap(shape.from.row, shape.from.col, shape.direction));
    ExpectNoLocksLeft();
    EXPECT_EQ(created, shape.created);
    EndLevel();
  }
}

TEST_F(PowerTilesTest, MergingTilesRemoveTheirTags) {
  Play("1 1 2 1 / 3 4 1 3");
  TileIncremented::Raise(*Board().Tile(0, 0), 5);
  // Shows that the badge existed before the merge. Without this, the last check would also pass if
  // Raise had added nothing.
  ASSERT_TRUE(world.FindNamed("Badge"));
  EXPECT_TRUE(Swap(1, 2, TileMoveDirection::Top));
  // Stops in the step in which the power tile appears, so the badge must be gone by then and not
  // just once the board has settled.
  StepUntil([this] { return !created.empty(); });
  EXPECT_FALSE(world.FindNamed("Badge"));
}

TEST_P(StandardAndClassicEffectsTest, EachTileClearsItsArea) {
  const std::pair<const char*, const char*> cases[]{
      {"H1", ".....\n.....\nxxxxx\n.....\n.....\n"},
      {"V1", "..x..\n..x..\n..x..\n..x..\n..x..\n"},
      {"B1", ".....\n.xxx.\n.xxx.\n.xxx.\n.....\n"},
  };
  for (const auto& [tile, cleared] : cases) {
    SCOPED_TRACE(tile);
    Play(With(StablePicture(5, 5), {{{2, 2}, tile}}));
    Board().Tile(2, 2)->Destroy();
    EXPECT_EQ(RunEffects(), cleared);
    ExpectNoLocksLeft();
    EndLevel();
  }
}

TEST_P(StandardAndClassicEffectsTest, EachPairClearsItsArea) {
  using enum TileMoveDirection;
  // The area is centred on the cell that the moved tile enters. Two bombs at the edge meet in row
  // 6, and their 5 by 5 square is cut to rows 4 to 6. A line with a bomb clears three rows and
  // three columns, of which the corner leaves two each. In the case with holes, the lines must
  // continue on the far side of a gap.
  const Pair pairs[]{
      {"two bombs",
       {{{3, 3}, "B1"}, {{3, 2}, "B2"}},
       {3, 2},
       Right,
       ".......\n.xxxxx.\n.xxxxx.\n.xxxxx.\n.xxxxx.\n.xxxxx.\n.......\n"},
      {"two lines",
       {{{3, 3}, "H1"}, {{3, 2}, "H2"}},
       {3, 2},
       Right,
       "...x...\n...x...\n...x...\nxxxxxxx\n...x...\n...x...\n...x...\n"},
      {"line into bomb",
       {{{3, 3}, "B1"}, {{3, 2}, "V2"}},
       {3, 2},
       Right,
       "..xxx..\n..xxx..\nxxxxxxx\nxxxxxxx\nxxxxxxx\n..xxx..\n..xxx..\n"},
      {"bomb into line in the corner",
       {{{0, 0}, "V1"}, {{0, 1}, "B2"}},
       {0, 1},
       Left,
       "xxxxxxx\nxxxxxxx\nxx.....\nxx.....\nxx.....\nxx.....\nxx.....\n"},
      {"two lines across holes",
       {{{3, 3}, "H1"}, {{3, 2}, "V2"}, {{3, 5}, "."}, {{1, 3}, "#"}},
       {3, 2},
       Right,
       "...x...\n.......\n...x...\nxxxxx.x\n...x...\n...x...\n...x...\n"},
      {"two bombs at the edge",
       {{{6, 3}, "B1"}, {{5, 3}, "B2"}},
       {5, 3},
       Bottom,
       ".......\n.......\n.......\n.......\n.xxxxx.\n.xxxxx.\n.xxxxx.\n"},
      {"two colour bombs",
       {{{3, 3}, "C"}, {{3, 2}, "C"}, {{0, 0}, "M"}},
       {3, 2},
       Right,
       "xxxxxxx\nxxxxxxx\nxxxxxxx\nxxxxxxx\nxxxxxxx\nxxxxxxx\nxxxxxxx\n"},
  };
  for (const Pair& pair : pairs) {
    SCOPED_TRACE(pair.name);
    std::string picture = StablePicture(7, 7);
    for (const auto& tile : pair.tiles) picture = With(picture, {tile});
    Play(picture);
    DisableGravityForClassicEffects();
    EXPECT_TRUE(Swap(pair.from.row, pair.from.col, pair.direction));
    EXPECT_EQ(RunEffects(), pair.cleared);
    ExpectNoLocksLeft();
    EndLevel();
  }
}

TEST_P(StandardAndClassicEffectsTest, ColorBombDestroysColorOfSwappedTile) {
  for (bool isBombMoved : {true, false}) {
    // Both directions must give the same picture, since the colour comes from the partner and not
    // from the tile that the player moved.
    SCOPED_TRACE(isBombMoved);
    // The tile to the right of the colour bomb has colour 3. Metal only breaks next to a target.
    Play(With(StablePicture(5, 5), {{{2, 2}, "C"}, {{0, 1}, "M"}, {{4, 0}, "M"}}));
    DisableGravityForClassicEffects();
    EXPECT_TRUE(isBombMoved ? Swap(2, 2, TileMoveDirection::Right) : Swap(2, 3, TileMoveDirection::Left));
    // The colour 3 tiles are at 0,2, 1,0, 2,3, 3,1 and 4,4, and the bomb adds 2,2. The metal at
    // 0,1 breaks because it lies beside 0,2. The metal at 4,0 has no target beside it and stays.
    EXPECT_EQ(RunEffects(), ".xx..\nx....\n..xx.\n.x...\n....x\n");
    ExpectNoLocksLeft();
    EndLevel();
  }
}

// A capsule, for example, must not be lost together with the colour bomb.
TEST_F(PowerTilesTest, ColorBombSwapsBackFromIncompatibleTiles) {
  Play(With(StablePicture(5, 5), {{{2, 2}, "C"}}));
  Board().Tile(2, 3)->canInteractWithTriggerTiles = false;
  const std::string before = Board().Text();
  for (bool isBombMoved : {true, false}) {
    SCOPED_TRACE(isBombMoved);
    // Swap returns true although the tiles go back, so the result does not tell whether the swap
    // lasted. The text of the board does. The same level serves both rounds because the first must
    // leave it unchanged.
    EXPECT_TRUE(isBombMoved ? Swap(2, 2, TileMoveDirection::Right) : Swap(2, 3, TileMoveDirection::Left));
    Settle();
    EXPECT_EQ(Board().Text(), before);
  }
}

TEST_F(PowerTilesTest, ColorBombFinishesInAboutASecond) {
  Play(With(StablePicture(9, 9), {{{0, 0}, "C"}}));
  // Game time is measured from the destruction until the hold on the board is released, so the
  // limit does not depend on how fast the test machine is.
  const double start = world.clock.gameTime;
  Board().Tile(0, 0)->Destroy();
  RunEffects();
  EXPECT_LT(world.clock.gameTime - start, 1.2);
}

TEST_F(PowerTilesTest, ColorBombReachesCornerAtLowFrameRates) {
  setup.colors = 6;
  for (const float framesPerSecond : {10.0f, 12.0f, 15.0f, 20.0f, 30.0f}) {
    SCOPED_TRACE(framesPerSecond);
    frameTime = 1 / framesPerSecond;
    // The colour bomb moves into one corner and its target lies in the opposite one, the longest
    // way on this board. At 10 frames per second a step lasts 0.1 seconds, which leaves few steps
    // to cover it.
    Play(With(StablePicture(9, 9), {{{0, 0}, "6"}, {{0, 1}, "C"}, {{8, 8}, "6"}}));
    const Ref<AbstractTile> furthest = Board().Tile(8, 8);
    EXPECT_TRUE(Swap(0, 1, TileMoveDirection::Left));
    Settle();
    EXPECT_FALSE(furthest);
    EndLevel();
  }
}

TEST_P(StandardAndClassicEffectsTest, FallingColorBombExplodesAtItsCurrentPosition) {
  Play(With(StablePicture(7, 5), {{{2, 2}, "C"}}));
  const Ref<AbstractTile> bomb = Board().Tile(2, 2);
  const float begun = bomb->Place().Position().y;
  bomb->Destroy();
  // Clears three cells under the bomb so that it falls while its effect is already starting.
  for (const int row : {3, 4, 5}) Board().Tile(row, 2)->Destroy();
  const Ref<DestroyEffect> effect = world.Find<DestroyEffect>();
  float last = begun;
  while (bomb) {
    // The position is read before the step, because the bomb may be gone after it. When the loop
    // ends, last holds the height at which the bomb was last seen.
    last = bomb->Place().Position().y;
    Step();
  }
  // Heights shrink as tiles fall. The bomb must drop by more than one row, or the next check would
  // pass even if the effect had stayed at the starting cell.
  EXPECT_LT(last, begun - Match3BoardRenderer::spacing.vertTileDistance);
  EXPECT_NEAR(effect->Place().Position().y, last, 0.2f);
  ExpectNoLocksLeft();
}

TEST_P(StandardAndClassicEffectsTest, LineReachesFarEndAtLowFrameRates) {
  for (const float framesPerSecond : {10.0f, 12.0f, 15.0f, 20.0f}) {
    SCOPED_TRACE(framesPerSecond);
    frameTime = 1 / framesPerSecond;
    Play("H1 2 3 4 5 1 2 3 4");
    Board().Tile(0, 0)->Destroy();
    EXPECT_EQ(RunEffects(), "xxxxxxxxx\n");
    EndLevel();
  }
}

TEST_F(PowerTilesTest, PairTriggersEveryMatchingTableEntry) {
  const Template* cross = Resources::All().Find<Template>("templates/effects/two_lines");
  // One effect spawns two lines, so the same entry listed twice must give four. An entry without a
  // template adds nothing, but must not stop the search before the valid one behind it.
  const std::pair<std::vector<const Template*>, int> CASES[]{
      {{cross}, 2}, {{cross, cross}, 4}, {{nullptr, cross}, 2}};
  // The tiles keep a pointer to this local table, so EndLevel has to come before the end of the
  // round.
  for (const auto& [effects, expectedLines] : CASES) {
    AssetTriggersCombined table;
    for (const Template* effect : effects) {
      table.simpleActions.emplace_back().action = "CombinedDirectionalWithDirectional";
      table.destroyEffects.push_back({"", effect});
    }
    Play(With(StablePicture(5, 5), {{{2, 2}, "H1"}, {{2, 3}, "H2"}}));
    for (const int column : {2, 3})
      static_cast<TriggerTile*>(Board().Tile(2, column))->assetTriggersCombined = &table;
    EXPECT_TRUE(Swap(2, 2, TileMoveDirection::Right));
    StepUntil([] { return LevelHolds::unstableBoard.IsHeld(); }, 5);
    EXPECT_EQ(std::ssize(world.FindAll<QVDestroyEffect_Directional>()), expectedLines);
    ExpectNoLocksLeft();
    EndLevel();
  }
}

TEST_P(StandardAndClassicEffectsTest, ColorBombSpreadsSwappedPowerTile) {
  for (const char* other : {"B3", "H3", "V3", "X3"}) {
    SCOPED_TRACE(other);
    int made = 0;
    Owner counting;
    AbstractQVDestroyEffect_ColorBomb::OnTriggerCreatedByDestroyEffect.Subscribe(
        &counting, [&](const TriggerTile& tile) {
          ++made;
          EXPECT_EQ(tile.tileValue, 4) << "the new power tile must keep the value of the tile it replaces";
        });
    Play(With(StablePicture(7, 7), {{{3, 3}, "C"}, {{3, 4}, other}}));
    // Gives the tiles about to be replaced a value that can be recognised. The listener then
    // checks that each new power tile has taken it over.
    for (AbstractTile* tile : Board().Data().GetAllTilesInBoard()) tile->tileValue = 4;
    EXPECT_TRUE(Swap(3, 3, TileMoveDirection::Right));
    RunEffects();
    EXPECT_GT(made, 5);
    ExpectNoLocksLeft();
    EndLevel();
  }
}

TEST_F(PowerTilesTest, CrystalTriggeredBeforeConversionStillFlies) {
  Play("X3 C B3 4 5 1 2");
  const Ref<AbstractTile> crystal = Board().Tile(0, 0);
  EXPECT_TRUE(Swap(0, 1, TileMoveDirection::Right));
  // The crystal shares colour 3 with the swapped bomb. It stops being a valid target once the
  // colour bomb has claimed it.
  ASSERT_TRUE(StepUntil([&] { return !crystal->CanBeTarget(); }));
  StepSeconds(0.2f);  // so late that the colour bomb converts the crystal while the crystal charges
  ASSERT_TRUE(crystal);
  crystal->Destroy();
  ExpectNoLocksLeft();
  // The board starts with seven tiles. The swapped pair and the crystal go, and the crystal's
  // flight takes one more, which leaves three.
  EXPECT_EQ(Board().Data().GetAllTilesInBoard().size(), 3u);
}

TEST_P(StandardAndClassicEffectsTest, CrystalCarriesSwappedPowerTileToTarget) {
  const std::pair<const char*, const char*> cases[]{
      {"H1", ".......\n.......\nxxxxxxx\n.......\n.......\n.......\n"},
      {"V1", "....x..\n....x..\n....x..\n....x..\n....x..\n....x..\n"},
      {"B1", ".......\n...xxx.\n...xxx.\n...xxx.\n.......\n.......\n"},
  };
  for (const auto& [other, cleared] : cases)
    for (const bool isCrystalMoved : {true, false}) {
      SCOPED_TRACE(Format("{}, the crystal is moved: {}", other, isCrystalMoved));
      int told = 0;
      Owner counting;
      TriggerTile::OnTriggerTilesCombined.Subscribe(&counting, [&](int, int) { ++told; });
      // Holes separate the two tiles from the rest of the board, so that nothing falls.
      Play(With(StablePicture(7, 7),
                {{{5, 0}, "#"}, {{5, 1}, "#"}, {{5, 2}, "#"}, {{6, 0}, "X2"}, {{6, 1}, other}}));
      // Fixes the crystal's target at row 2, column 4, which is the centre of the expected
      // pictures.
      Board().Tile(2, 4)->Object().Add<ManualTargetForMagnet>();
      EXPECT_TRUE(isCrystalMoved ? Swap(6, 0, TileMoveDirection::Right)
                                 : Swap(6, 1, TileMoveDirection::Left));
      const std::string all = RunEffects();
      // Six rows of 7 cells and a line break make 48 characters. The next two are the cells of the
      // pair at 6,0 and 6,1, which must also be cleared. The rest of the last row is not compared.
      EXPECT_EQ(all.substr(0, 48), cleared);
      EXPECT_EQ(all.substr(48, 2), "xx");
      ExpectNoLocksLeft();
      EXPECT_EQ(told, 1);
      EndLevel();
    }
}

TEST_P(StandardAndClassicEffectsTest, TwoCrystalsHitUpToThreeTiles) {
  // The two crystals count as well. With enough tiles that makes 2 + 3 = 5, with one other tile 2
  // + 1 = 3, and with none just the pair.
  for (const auto& [picture, gone] : {std::pair{"X1 X2 3 4 5 1 2", 5}, {"X1 X2 3", 3}, {"X1 X2", 2}}) {
    SCOPED_TRACE(picture);
    Play(picture);
    EXPECT_TRUE(Swap(0, 0, TileMoveDirection::Right));
    EXPECT_EQ(std::ranges::count(RunEffects(), 'x'), gone);
    ExpectNoLocksLeft();
    EndLevel();
  }
}

TEST_P(StandardAndClassicEffectsTest, CrystalHitDuringSwapStillFlies) {
  for (const bool isPartnerLost : {false, true}) {
    SCOPED_TRACE(isPartnerLost);
    Play("X1 H2 3 4 5");
    const Ref<AbstractTile> crystal = Board().Tile(0, 0), partner = Board().Tile(0, 1);
    EXPECT_TRUE(Swap(0, 0, TileMoveDirection::Right));
    // Two frames into the swap, the tiles are still on their way and the pair has not yet been set
    // off.
    Step(2);
    crystal->Destroy();
    if (isPartnerLost) partner->RemoveAtOnce();
    ExpectNoLocksLeft();
    EXPECT_FALSE(crystal || partner);
    // If the partner is lost, the crystal flies alone and hits one of the three other tiles, so
    // two remain. Otherwise it carries the line along, which clears the single row.
    EXPECT_EQ(Board().Data().GetAllTilesInBoard().size(), isPartnerLost ? 2u : 0u);
    EndLevel();
  }
}

// Each of BLASTS has a power tile, its position, and the frame in which it is destroyed. Its effect hits the
// swapped pair in about frame 24.
TEST_F(PowerTilesTest, PairHitDuringSwapStillFinishes) {
  const std::tuple<const char*, BoardCoord, int> BLASTS[]{{"B3", {0, 0}, 0}, {"H3", {1, 0}, 18}};
  for (const auto& [moved, other] :
       {std::pair{"B1", "B2"}, {"V1", "B2"}, {"H1", "V2"}, {"X1", "B2"}, {"C", "B2"}, {"X1", "X2"}})
    for (const auto& [blast, place, begin] : BLASTS)
      for (int swapped = 10; swapped < 26; ++swapped) {
        SCOPED_TRACE(Format("{} into {} in frame {}, {}", moved, other, swapped, blast));
        Play(With(StablePicture(3, 4), {{{1, 1}, moved}, {{1, 2}, other}, {place, blast}}));
        for (int frame = 0; frame < 30; ++frame) {
          if (frame == begin) Board().Tile(place.row, place.col)->Destroy();
          // The result is not checked, because in the late rounds the blast may already have taken
          // one of the tiles.
          if (frame == swapped) Swap(1, 1, TileMoveDirection::Right);
          Step();
        }
        ExpectNoLocksLeft();
        EndLevel();
      }
}

TEST_F(PowerTilesTest, LinePairHitDuringSwapShootsBothWays) {
  for (const int hit : {2, 3}) {
    SCOPED_TRACE(hit);
    Play(With(StablePicture(5, 5), {{{2, 2}, "H1"}, {{2, 3}, "H2"}}));
    EXPECT_TRUE(Swap(2, 2, TileMoveDirection::Right));
    Step(2);
    Board().Tile(2, hit)->Destroy();
    // An undisturbed pair of lines clears one row and one column. Here both columns of the pair
    // are expected, whichever of the two tiles was hit.
    EXPECT_EQ(RunEffects(), "..xx.\n..xx.\nxxxxx\n..xx.\n..xx.\n");
    ExpectNoLocksLeft();
    EndLevel();
  }
}

TEST_P(StandardAndClassicEffectsTest, PowerTileRecoversIfSwapPartnerIsRemoved) {
  int moves = 0;
  BoardAnimations::OnUserPerformedNewMove.Subscribe(&listener,
                                                    [&](AbstractTile&, AbstractTile*) { ++moves; });
  const std::tuple<const char*, const char*, const char*> CASES[]{
      {"H2", "V3", ".....\n.....\nxxxxx\n.....\n.....\n"},
      {"V2", "H3", "..x..\n..x..\n..x..\n..x..\n..x..\n"},
      {"B2", "B3", ".....\n.xxx.\n.xxx.\n.xxx.\n.....\n"},
  };
  for (const auto& [left, lost, cleared] : CASES)
    for (const bool isMoved : {true, false}) {
      SCOPED_TRACE(Format("{}, moved: {}", left, isMoved));
      Play(With(StablePicture(5, 5), {{{2, 2}, left}, {{2, 3}, lost}}));
      EXPECT_TRUE(isMoved ? Swap(2, 2, TileMoveDirection::Right) : Swap(2, 3, TileMoveDirection::Left));
      Step(2);
      // Two frames into the swap, the cells still hold their old tiles, so this removes the
      // partner in both directions.
      Board().Tile(2, 3)->RemoveAtOnce();
      ExpectNoLocksLeft();
      // The power tile must be free to be swapped again. This swap makes no match, so the tile
      // returns to 2,2, where it is set off below.
      EXPECT_TRUE(Swap(2, 2, TileMoveDirection::Left));
      ExpectNoLocksLeft();
      EXPECT_EQ(moves, 0) << "a swap without a match must not count as a move";
      Board().Tile(2, 2)->Destroy();
      EXPECT_EQ(RunEffects(), cleared);
      EndLevel();
    }
}

// If the matched tiles in the first row did not wait for the line effect, they would fall into the gap left
// by the match in the second row, and the effect would miss them.
TEST_P(StandardAndClassicEffectsTest, MatchedTilesWaitForTheirLineEffect) {
  Play("1 1 1 1 1 H1 / 2 2 2 4 5 2 / 3 4 5 3 4 3");
  // Makes tiles fall fast, so that a matched tile that does not wait would be gone from its row
  // before the line gets there.
  world.Find<Match3Configuration>()->tileGravity_initialSpeed = 5;
  // The board is drawn with its matches in place, so no swap is needed. DestroyLastFoundMatches
  // works on what this call found.
  EXPECT_TRUE(logic->FindMatches());
  logic->DestroyLastFoundMatches();
  EXPECT_EQ(RunEffects(), "xxxxxx\nxxx...\n......\n");
  ExpectNoLocksLeft();
}

TEST_P(StandardAndClassicEffectsTest, BombExplodesTwice) {
  Play(With(StablePicture(5, 5), {{{2, 2}, "B1"}}));
  Board().Tile(2, 2)->Destroy();
  RunEffects();
  // The first blast leaves a time bomb of the same colour. RunEffects returns while it is still
  // there, so the second blast has to be waited for by time.
  AbstractTile* left = nullptr;
  for (AbstractTile* tile : Board().Data().GetAllTilesInBoard())
    if (tile->tileType == TileKind::TIME_BOMB) left = tile;
  ASSERT_TRUE(left);
  EXPECT_EQ(left->tileColor, 1);
  StepSeconds(2);
  EXPECT_FALSE(LevelHolds::unstableBoard.IsHeld());
  ExpectNoLocksLeft();
  EXPECT_TRUE(Board().Data().GetAllTilesOfTypeInBoard(TileKind::TIME_BOMB).empty());
}

TEST_P(StandardAndClassicEffectsTest, MatchTriggersPowerTileAndPairCountsAsMove) {
  int moves = 0;
  BoardAnimations::OnUserPerformedNewMove.Subscribe(&listener,
                                                    [&](AbstractTile&, AbstractTile*) { ++moves; });
  // The 1 moves down into row 2, which becomes 1 H1 1 1 3. The match sets off the line tile, and
  // the line also takes the 3 at the end of the row.
  Play("3 2 4 5 3 / 4 5 1 4 2 / 1 H1 2 1 3 / 5 4 3 2 4");
  EXPECT_TRUE(Swap(1, 2, TileMoveDirection::Bottom));
  EXPECT_EQ(RunEffects(), ".....\n.....\nxxxxx\n.....\n");
  ExpectNoLocksLeft();
  EXPECT_EQ(moves, 1);
  EndLevel();

  Play(With(StablePicture(5, 5), {{{2, 2}, "B1"}, {{2, 3}, "V2"}}));
  EXPECT_TRUE(Swap(2, 2, TileMoveDirection::Right));
  ExpectNoLocksLeft();
  // The counter keeps the move from the first board, so the pair adds one to make two.
  EXPECT_EQ(moves, 2);
}

// Chain reactions of power tiles must end at any frame rate.
TEST_P(StandardAndClassicEffectsTest, ChainReactionsEnd) {
  const std::string words[]{"B", "H", "V", "X", "C", "T"};
  for (int framesPerSecond : {20, 60, 144}) {
    SCOPED_TRACE(framesPerSecond);
    frameTime = 1.0f / static_cast<float>(framesPerSecond);
    std::string picture;
    for (int i = 0; i < 49; ++i) {
      if (i && i % 7 == 0) picture += "/ ";
      // As 5 and 6 share no factor, the index runs through all six words before it repeats. The
      // colour grows by one per column and two per row, so neighbours differ and nothing matches
      // at the start. The tile at 3,3, where i is 24, is B5.
      const std::string& word = words[static_cast<std::size_t>(i * 5 % 6)];
      picture += word == "C" ? "C " : word + std::to_string((i / 7 * 2 + i % 7) % 5 + 1) + " ";
    }
    Play(picture);
    Board().Tile(3, 3)->Destroy();
    ExpectNoLocksLeft();
    EndLevel();
  }
}

TEST_P(StandardAndClassicEffectsTest, RemovedEffectReleasesTheBoard) {
  for (const char* tile : {"H1", "B1", "C", "X1"})
    for (float moment : {0.05f, 0.3f, 0.6f}) {
      SCOPED_TRACE(Format("{} after {} seconds", tile, moment));
      Play(With(StablePicture(5, 5), {{{2, 2}, tile}}));
      Board().Tile(2, 2)->Destroy();
      StepSeconds(moment);
      // An effect removed this way does not reach its normal end, so it has to release its holds
      // and locks as it is destroyed.
      for (DestroyEffect* effect : world.FindAll<DestroyEffect>()) effect->Object().Destroy();
      ExpectNoLocksLeft();
      EndLevel();
    }
}

TEST_P(StandardAndClassicEffectsTest, LevelCanEndDuringAnEffect) {
  for (const char* other : {"B3", "H3", "C", "3"})
    for (float moment : {0.3f, 0.5f, 0.8f, 1.0f}) {
      SCOPED_TRACE(Format("colour bomb and {} after {} seconds", other, moment));
      Play(With(StablePicture(5, 5), {{{2, 2}, "C"}, {{2, 3}, other}, {{0, 0}, "B1"}, {{4, 4}, "V3"}}));
      Board().Tile(0, 0)->Destroy();
      EXPECT_TRUE(Swap(2, 2, TileMoveDirection::Right));
      StepSeconds(moment);
      // Proves that an effect is still running at this moment. Otherwise EndLevel would be tested
      // on a quiet board.
      EXPECT_TRUE(LevelHolds::unstableBoard.IsHeld());
      EndLevel();
    }
}

TEST_F(PowerTilesTest, EffectsReportTargetsToCages) {
  Play(With(StablePicture(5, 5), {{{2, 2}, "H1"}, {{2, 3}, "H2"}}));
  EXPECT_TRUE(Swap(2, 2, TileMoveDirection::Right));
  StepUntil([] { return LevelHolds::unstableBoard.IsHeld(); }, 5);
  const auto lines = world.FindAll<QVDestroyEffect_Directional>();
  ASSERT_EQ(lines.size(), 2u);
  // One line has direction 0 and the other 1. Comparing the sum keeps the test independent of the
  // order in which they are found.
  EXPECT_EQ(lines[0]->dir + lines[1]->dir, 1);
  EXPECT_TRUE(lines[0]->canHitPanels);
  EndLevel();

  std::string held;
  Owner counting;
  QVDestroyEffect::OnTargetHeld.Subscribe(&counting,
                                          [&](AbstractTile& tile) { held += ToText(tile.tileColor); });
  Play("3 1 2 / C 3 4 / 1 2 3");
  EXPECT_TRUE(Swap(1, 0, TileMoveDirection::Right));
  ExpectNoLocksLeft();
  // Three tiles have colour 3. The one at 1,1 is the partner, so just those at 0,0 and 2,2 are
  // reported.
  EXPECT_EQ(held, "33") << "the colour bomb's swap partner must not be reported";
}

TEST_F(PowerTilesTest, LineWithBombHidesLinesOffTheBoard) {
  Play(With(StablePicture(5, 5), {{{0, 0}, "H1"}, {{0, 1}, "B2"}}));
  EXPECT_TRUE(Swap(0, 1, TileMoveDirection::Left));
  StepUntil([&] { return world.Find<QVDestroyEffect_Directional>(); }, 5);
  const auto lines = world.FindAll<QVDestroyEffect_Directional>();
  EXPECT_EQ(lines.size(), 6u);
  const auto shines = [](const QVDestroyEffect_Directional* line) {
    return std::ranges::any_of(line->Object().FindAllInTree<Renderer>(), &Renderer::visible);
  };
  // The bomb enters the corner at 0,0, so the lines lie in rows and columns -1, 0 and 1. The row
  // and the column at -1 are outside the board, which leaves four of six visible.
  EXPECT_EQ(std::ranges::count_if(lines, shines), 4);
  ExpectNoLocksLeft();
}

TEST_F(PowerTilesTest, TrailReachesLostTargetAndVibrationIsUndone) {
  Play(StablePicture(3, 3));
  auto& effect = world.NewObject("Effect").Add<IdleEffect>();
  effect.InitAndLaunchEffect(Board().Tile(1, 1), {});
  SceneObject& target = world.NewObject("Target");
  const Ref<SceneObject> trail = effect.SpawnTrail(target), forgotten = effect.SpawnTrail(target);
  effect.Start(effect.MoveTrailToAndDestroy(trail, target, 0.5f));
  // The target moves after the trail has started, so the trail has to follow it. Once the target
  // is destroyed at 0.2 seconds, the trail must still reach the last known position.
  target.Place().SetPosition({4, 2, 0});
  Tween shake = effect.VibrateTile(1, 0.1f);
  StepSeconds(0.2f);
  target.Destroy();
  StepSeconds(0.4f);
  EXPECT_FALSE(trail);
  EXPECT_EQ(trail.GetEvenIfDestroyed()->Place().LocalPosition(), vec3(4, 2, 0));

  const Transform& model = Board().Tile(1, 1)->Model()->Place();
  EXPECT_GT(model.LocalPosition().x, 0.05f);
  // Rewinding puts the model back in place. Killing the tween first would leave the tile shifted.
  shake.Rewind();
  shake.Kill();
  EXPECT_EQ(model.LocalPosition(), vec3(0));
  effect.Object().Destroy();
  // The second trail was not sent anywhere, so it has to go with its effect. The check comes one
  // step after the effect is destroyed.
  Step();
  EXPECT_FALSE(forgotten);
}

TEST_F(PowerTilesTest, RevertedSwapClearsPartners) {
  Play(StablePicture(3, 3));
  EXPECT_TRUE(Swap(0, 0, TileMoveDirection::Right));
  Settle();
  // A partner left over from the reverted swap could make a later hit treat the two tiles as a
  // pair.
  EXPECT_FALSE(Board().Tile(0, 0)->theOtherTileSwitched || Board().Tile(0, 1)->theOtherTileSwitched);
}

// The piece below the tile also has a collider. It was created earlier, but must not be picked instead of the
// tile.
TEST_F(PowerTilesTest, TouchPicksNewTileOverItsPiece) {
  Play("_ 2 / 3 4");
  // The tile is spawned after Play, so its collider is newer than that of the piece in the same
  // cell.
  AbstractTile* tile = Board().Builder().SpawnSpecificTileAt({0, 0}, TileKind::BOMB, 1);
  // The ray starts in front of the board and runs through the centre of the tile, where it meets
  // both colliders.
  const Ray finger{tile->Place().Position() - vec3(0, 0, 20), vec3(0, 0, 1)};
  EXPECT_EQ(&world.Get<Contacts>().Pick(finger).box->Object(), &tile->Object());
}

}  // namespace qv
