/*
 * Checks the effects behind the boosters: which tiles they destroy, what they do to blockers and
 * floors, and when they count as cancelled. Launch creates an effect from its template and starts
 * it on a tapped cell; the test then lets the board settle and counts or inspects what is left.
 * The boards have 7 by 7 cells without gravity, so gaps stay open and can be counted. A listener
 * set up in the fixture records a cancellation until the next launch clears it.
 */
#include "effects/base/DestroyEffect.h"
#include "effects/base/DestroyEffectDetector.h"
#include "engine/blockers/MetalGemBlockerTile.h"
#include "engine/cages/PanelCreators.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/touch/Box.h"
#include "support/HitTest.h"

namespace qv {

namespace {

class BoosterEffectsTest : public HitTest {
 protected:
  BoosterEffectsTest() {
    DestroyEffect::OnDestroyEffectCanceled.Subscribe(&listening,
                                                     [this](DestroyEffect&) { wasCancelled = true; });
  }

  // Passes on both the tile and the board piece of the cell, because a booster can also be used on
  // a cell without a tile.
  Ref<DestroyEffect> Launch(const std::string& name, BoardCoord at = TARGET) {
    return Launch(name, Board().Tile(at.row, at.col), Board().Piece(at.row, at.col));
  }
  // Also serves targets that are not a cell's own tile, such as the auxiliary tile of a cage, and
  // then no piece is given.
  Ref<DestroyEffect> Launch(const std::string& name, AbstractTile* tile, Match3BoardPiece* piece = nullptr) {
    // Cleared before the effect starts, so a cancellation during the launch itself is noticed and
    // one from an earlier launch is not.
    wasCancelled = false;
    EffectParameters parameters;
    parameters.tappedPiece = piece;
    auto* effect =
        world.Instantiate(*FindTemplate("templates/effects/boosters/" + name)).Find<DestroyEffect>();
    effect->InitAndLaunchEffect(tile, parameters);
    return effect;
  }

  // Counts the gaps on a board of 49 cells, so a cell that was empty from the start counts as
  // destroyed too. This is why a cross saw on an empty cell is expected to reach 13, just as on a
  // tile.
  int DestroyedTiles() { return 49 - static_cast<int>(root->GetBoardData()->GetAllTilesInBoard().size()); }

  const std::string picture = StablePicture(7, 7);
  Owner listening;
  bool wasCancelled = false;  // whether the last effect was cancelled, so that the player keeps the booster
};

}  // namespace

TEST_F(BoosterEffectsTest, DestroyExpectedTilesAtAnyFrameRate) {
  // A line clears 7 cells, and a row crossing a column clears 7 + 7 - 1 = 13. A puffball clears 5
  // by 5 cells. A colour bomb on H6 makes 8: the row of seven and the other 6 in the corner. Where
  // the outcome can vary, least and most give a range.
  const struct {
    const char* effect;
    const char* tapped;
    BoardCoord elsewhere;
    const char* other;
    int least, most;
  } CASES[]{
      {"blaster", "6", {0, 0}, "6", 1, 1},
      {"blaster", "H6", {0, 0}, "6", 7, 7},
      {"saw", "6", {0, 0}, "6", 7, 7},
      {"saw", "H6", {3, 5}, "H6", 7, 7},
      {"saw", "6", {3, 5}, "V6", 13, 13},
      {"saw", "V6", {0, 0}, "6", 13, 13},
      {"cross_saw", "6", {0, 0}, "6", 13, 13},
      {"cross_saw", "_", {0, 0}, "6", 13, 13},
      {"one_color", "6", {0, 0}, "6", 2, 2},
      {"one_color", "C", {0, 0}, "1", 9, 11},
      {"color_bomb_emulation", "6", {0, 0}, "6", 2, 2},
      {"color_bomb_emulation", "B6", {0, 0}, "6", 5, 5},
      {"color_bomb_emulation", "H6", {0, 0}, "6", 8, 8},
      {"color_bomb_emulation", "X6", {0, 0}, "6", 3, 3},
      {"color_bomb_emulation", "C", {0, 0}, "6", 49, 49},
      {"puffball", "6", {0, 0}, "6", 25, 25},
      {"puffball", "B6", {0, 0}, "6", 49, 49},
      {"puffball", "V6", {0, 0}, "6", 33, 33},
      {"puffball", "X6", {0, 0}, "6", 4, 10},
      {"puffball", "C", {0, 0}, "1", 30, 49},
  };
  // At 15 frames per second an effect moves four times as far per frame as at 60, so a fast one
  // could skip tiles or hit them twice.
  for (const float pace : {15.0f, 60.0f})
    for (const auto& each : CASES) {
      SCOPED_TRACE(Format("{} on {} with {} at {}", each.effect, each.tapped, each.other, pace));
      frameTime = 1 / pace;
      PlayWithoutGravity(With(picture, {{TARGET, each.tapped}, {each.elsewhere, each.other}}), {});
      Launch(each.effect);
      Settle();
      EXPECT_GE(DestroyedTiles(), each.least) << Board().Text();
      EXPECT_LE(DestroyedTiles(), each.most) << Board().Text();
      EXPECT_FALSE(wasCancelled);
      // An effect that kept this hold after finishing would stop the board from being reshuffled.
      EXPECT_FALSE(LevelHolds::reshuffle.IsHeld());
    }
}

TEST_F(BoosterEffectsTest, SawStaysNearTheBoard) {
  for (const char* name : {"saw", "cross_saw"}) {
    SCOPED_TRACE(name);
    PlayWithoutGravity(picture, {});
    const vec2 first = Board().Piece(0, 0)->Place().Position(),
               last = Board().Piece(6, 6)->Place().Position();
    const Ref<SceneObject> blade = Launch(name)->Object().Child("Saw")->Child("Blade");
    // Takes a step before the first check and ends when the blade is removed. Rows count downwards
    // while y grows upwards, so the last row gives the lower limit.
    for (Step(); blade; Step()) {
      const vec2 place = blade->Place().Position();
      EXPECT_GT(place.x, first.x - 1.6f);
      EXPECT_LT(place.x, last.x + 1.2f);
      EXPECT_GT(place.y, last.y - 1.2f);
      // One failure is enough; otherwise it would be repeated for the remaining frames.
      if (HasFailure()) break;
    }
  }
}

TEST_F(BoosterEffectsTest, EmptyFloorLosesOneLayerPerPass) {
  // The blaster passes over the cell once, 3 - 1 = 2. The cross saw passes along the row and the
  // column, 3 - 2 = 1. A floor counts as a hit, so the booster is used up although no tile was
  // there.
  for (const auto& [effect, layersLeft] : {std::pair{"blaster", 2}, {"cross_saw", 1}}) {
    Ref<LayeredBoardPiece> floor;
    PlayWithoutGravity(With(picture, {{TARGET, "_"}}), [&](SceneObject& board) {
      floor = PutPiece<LayeredBoardPiece>(board, TARGET, "QVLayeredBoardPiece");
      floor->NumLayers = 3;
    });
    Launch(effect);
    Settle();
    EXPECT_EQ(floor->NumLayers, layersLeft) << effect;
    EXPECT_FALSE(wasCancelled);
  }
}

TEST_F(BoosterEffectsTest, ColorRayHitsAdjacentButNotDiagonalBlockers) {
  Ref<BlockerTile> beside, atCorner;
  PlayWithoutGravity(With(picture, {{TARGET, "6"}}), [&](SceneObject& board) {
    beside = Put<BlockerTile>(board, {3, 4}, "QVTile_Metal");
    atCorner = Put<BlockerTile>(board, {2, 2}, "QVTile_Metal");
  });
  // The blockers keep the number of layers from their template, so it is read here. If that number
  // is 1, the blocker is gone after the hit, which the check below counts as 0.
  const int layers = beside->NumLayers();
  Launch("one_color");
  Settle();
  EXPECT_EQ(beside ? beside->NumLayers() : 0, layers - 1);
  EXPECT_EQ(atCorner->NumLayers(), layers);
}

TEST_F(BoosterEffectsTest, SurvivingBlockerKeepsItsLook) {
  const std::pair<const char*, BoardCoord> CASES[]{
      {"puffball", TARGET}, {"puffball", {2, 2}}, {"color_bomb_emulation", TARGET}, {"one_color", TARGET}};
  for (const auto& [effect, tapped] : CASES) {
    SCOPED_TRACE(Format("{} on {}", effect, tapped.ToString()));
    Ref<BlockerTile> bars;
    PlayWithoutGravity(picture, [&](SceneObject& board) {
      // The cage has the striking colour, so that colour effects choose it, and two layers, so
      // that it survives one hit. The tap on (2, 2) reaches it from a neighbouring cell.
      auto& made = Put<MetalGemBlockerTile>(board, TARGET, "QVTile_MetalGem");
      made.defaultTileColor = STRIKING_COLOR;
      made.SetNumLayers(2);
      bars = made;
    });
    // An effect may resize the model or attach particles to it while at work. Both are noted
    // before the launch, because a blocker that stays on the board must end up as it was.
    const vec3 size = bars->Model()->Place().LocalScale();
    const auto lights = [&] { return bars->Model()->FindAllInTree<ParticleSystem>().size(); };
    const std::size_t ownLights = lights();
    Launch(effect, tapped);
    Settle();
    ASSERT_TRUE(bars);
    EXPECT_EQ(bars->NumLayers(), 1);
    EXPECT_EQ(bars->Model()->Place().LocalScale(), size);
    EXPECT_EQ(lights(), ownLights);
  }
}

TEST_F(BoosterEffectsTest, SparkPlugConvertsThreeTilesKeepingColors) {
  PlayWithoutGravity(picture, {});
  const std::string colors = root->GetBoardData()->ToString();
  Launch("power_tiles");
  Settle();
  EXPECT_TRUE(Board().Tile(3, 3)->isTrigger);
  // Three triggers in total, the tapped tile included. The text of the board has to be the same as
  // before, so the new powers must not change a tile's colour.
  EXPECT_EQ(std::ranges::count(root->GetBoardData()->GetAllTilesInBoard(), true, &AbstractTile::isTrigger),
            3);
  EXPECT_EQ(root->GetBoardData()->ToString(), colors);
}

// The tapped tile disappears before the effect reaches it, and the board holds only one other target.
TEST_F(BoosterEffectsTest, AreCancelledWhenNothingIsHit) {
  constexpr BoardCoord IN_ROW{3, 6}, IN_COLUMN{0, 3}, ASIDE{1, 1};
  const struct {
    const char* effect;
    std::string left;
    BoardCoord place;
    bool isCancelled;
  } CASES[]{{"blaster", "6", IN_ROW, true},
            {"saw", "6", IN_ROW, false},
            {"saw", "M", IN_ROW, false},
            {"saw", "6", IN_COLUMN, true},
            {"cross_saw", "6", IN_COLUMN, false},
            {"cross_saw", "floor", IN_ROW, false},
            {"cross_saw", "cage", IN_COLUMN, false},
            {"cross_saw", "character", IN_ROW, false},
            {"cross_saw", "6", ASIDE, true},
            {"one_color", "6", ASIDE, false},
            {"one_color", "M", ASIDE, true}};
  // All coloured tiles are removed from the picture, so that nothing but the tapped tile and the
  // listed target can be hit.
  std::string bare = picture;
  for (char& letter : bare)
    if (std::isdigit(letter)) letter = '_';
  // Whether an effect is cancelled depends on its reach: the blaster covers the tapped cell, the
  // saw its row, the cross saw its row and column, and the colour ray matching tiles anywhere.
  for (const auto& [effect, left, place, isCancelled] : CASES) {
    SCOPED_TRACE(Format("{}, with {} at {}", effect, left, place.ToString()));
    const auto prepare = [&](SceneObject& board) {
      if (left == "floor") PutPiece(board, place, "QVLayeredBoardPiece");
      if (left == "cage")
        PutController<PanelCreatorController>(board, "QVPanelCreatorController").cagePanels = {
            {.originRow = place.row, .originColumn = place.col, .lives = 2}};
      if (left == "character") {
        // A detector with a box is all that the effect needs to meet here, so these two stand for
        // a character.
        SceneObject& cell = *board.Child(Match3BoardRenderer::NameAt(place, "Piece"));
        cell.Add<Box>();
        cell.Add<DestroyEffectDetector>();
      }
    };
    // A single character is a picture symbol and goes onto the board. The longer words name things
    // made by the callback above, and their cell stays without a tile.
    PlayWithoutGravity(With(bare, {{TARGET, "6"}, {place, left.size() == 1 ? left : "_"}}), prepare);
    Launch(effect);
    // The effect gets two frames to start with the tile in place, so it has to cope with losing it
    // on the way.
    Step(2);
    Board().Tile(3, 3)->RemoveAtOnce();
    Settle();
    EXPECT_EQ(wasCancelled, isCancelled);
  }
}

TEST_F(BoosterEffectsTest, BlasterIsCancelledIfTargetIsAlreadyBreaking) {
  PlayWithoutGravity(picture, [](SceneObject& board) {
    PutController<PanelCreatorController>(board, "QVPanelCreatorController").cagePanels = {{.lives = 1}};
  });
  const Ref<AbstractTile> tile = Board().Tile(3, 3);
  const Ref<DestroyEffect> shot = Launch("blaster");
  // The tile is breaking but still exists. The shot has to end without finishing it off, which is
  // why the tile is expected to be there afterwards and is destroyed by hand.
  tile->BreakGem(false);
  StepUntil([&] { return !shot; });
  EXPECT_TRUE(tile && wasCancelled);
  tile->Destroy();

  Cage& cage = *world.Find<Cage>();
  Launch("blaster", cage.GetAuxiliarTile());
  // The cage has one life and loses it while the shot is under way. The launch has reset
  // wasCancelled, so the earlier cancellation cannot satisfy the last check.
  Step(10);
  cage.HitCagePanel();
  Settle();
  EXPECT_TRUE(wasCancelled);
}

TEST_F(BoosterEffectsTest, RemovedEffectReleasesTheBoard) {
  for (const char* name : {"blaster", "saw", "cross_saw", "one_color", "color_bomb_emulation", "puffball"}) {
    SCOPED_TRACE(name);
    PlayWithoutGravity(picture, {});
    const Ref<DestroyEffect> effect = Launch(name);
    // Twenty frames are enough to start the effect but not to finish it, so its object still
    // exists and is removed in the middle of its work. Whatever it had locked must be usable
    // again.
    Step(20);
    effect->Object().Destroy();
    Settle();
    for (AbstractTile* tile : root->GetBoardData()->GetAllTilesInBoard()) {
      EXPECT_TRUE(tile->CanBeTarget() && tile->IsUserMoveable());
      EXPECT_FALSE(tile->LocksOn(TileAbility::FALL).IsHeld());
    }
    for (int column = 0; column < 7; ++column) EXPECT_TRUE(Board().Piece(3, column)->AllowTileFalling());
  }
}

}  // namespace qv
