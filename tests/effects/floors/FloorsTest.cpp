/*
 * Tests floors that lose layers when tiles on them are destroyed, and what depends on them:
 * sprites, goals and symbols buried underneath. Boards are mostly played without gravity, so a
 * cell stays empty after a hit until DestroyTileOn puts a new tile there for the next one. The
 * fixture counts released symbols through an event, and PlayWithBuriedSymbol sets that count back
 * to zero. Releasing a symbol holds the input and the check for a lost level, and both holds must
 * end with the release.
 */
#include "engine/floors/BurriedSymbolCreatorController.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "levelflow/goals/BoardGoals.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "support/HitTest.h"

namespace qv {

namespace {

class FloorsTest : public HitTest {
 protected:
  static LayeredBoardPiece& PutFloor(SceneObject& board, BoardCoord place, int layers) {
    auto& floor = PutPiece<LayeredBoardPiece>(board, place, "QVIlluminableBoardPiece");
    floor.NumLayers = layers;
    return floor;
  }
  LayeredBoardPiece& Floor(int row, int column) {
    return dynamic_cast<LayeredBoardPiece&>(*Board().Piece(row, column));
  }

  void DestroyTileOn(int row, int column) {
    // Without gravity nothing refills a cell, so a second hit in the same place needs a new tile.
    // It is exempt from gravity as well, so that it stays on the floor under test.
    if (!Board().Tile(row, column))
      Board().Builder().SpawnSpecificTileAt({row, column}, 0, STRIKING_COLOR)->affectsGravity = false;
    Board().Tile(row, column)->Destroy();
    // The floor may react a frame after its tile is gone, so callers can test the layers right
    // away.
    Step(2);
  }

  // Plays a board with a symbol buried under two floors of two layers each, and a third floor beside them.
  void PlayWithBuriedSymbol(const char* creator) {
    PlayWithoutGravity(StablePicture(3, 3), [=](SceneObject& board) {
      for (int column = 0; column < 3; ++column) PutFloor(board, {1, column}, 2);
      // The entry means row 1, column 0, one row high and two columns wide, so the symbol lies
      // under the floors at 10 and 11 but not under 12.
      PutController<BurriedSymbolCreatorController>(board, creator).symbolsToCreate = {{{{1, 0, 1, 2}}}};
    });
    // One test plays several boards with the same listener, so releases from an earlier board must
    // not count.
    released = 0;
  }

  void SetUp() override {
    BurriedSymbol::OnBurriedBrivoReleased.Subscribe(&listening, [this](BurriedSymbol&) { ++released; });
  }

  Owner listening;
  int released = 0;
};

}  // namespace

TEST_F(FloorsTest, LoseOneLayerPerDestroyedTile) {
  using enum Hit;
  // A hit that destroys the tile on the floor costs one of three layers, however strong it is;
  // even two crystals leave 2. A hit that only strikes next to it leaves all 3.
  const std::pair<Hit, int> CASES[]{
      {MATCH_ON, 2},          {MATCH_BESIDE, 3},      {MATCH_AROUND, 3}, {LINE, 2},    {BOMB, 2},
      {COLOR_BOMB_ON, 2},     {COLOR_BOMB_BESIDE, 3}, {PAIR, 2},         {CRYSTAL, 2}, {CRYSTAL_BESIDE, 3},
      {CRYSTAL_WITH_BOMB, 2}, {CRYSTAL_WITH_LINE, 2}, {TWO_CRYSTALS, 2}};
  for (const auto& [hit, left] : CASES) {
    SCOPED_TRACE(NameOf(hit));
    Aim(hit, [](SceneObject& board) { PutFloor(board, TARGET, 3); });
    Strike();
    EXPECT_EQ(Floor(3, 3).NumLayers, left);
    EXPECT_EQ(Floor(3, 3).PieceRenderer()->Find<SpriteRenderer>()->sprite,
              Resources::All().Find<Sprite>(Format("board/hologram_{}", left)));
  }
}

TEST_F(FloorsTest, DestroyedBlockerOnlyRemovesLayerFromRuin) {
  Ref<IlluminableBrivoBoardPiece> ruin;
  PlayWithoutGravity(StablePicture(3, 3), [&](SceneObject& board) {
    PutFloor(board, {0, 0}, 1);
    ruin = PutPiece<IlluminableBrivoBoardPiece>(board, {2, 2}, "QVIlluminableBrivoBoardPiece");
    ruin->hasBrivo = true;
    Put(board, {0, 0}, "QVTile_Metal");
    Put(board, {2, 2}, "QVTile_Metal");
  });
  int cleared = 0;
  IlluminableBrivoBoardPiece::OnLayeredBoardPieceCleared.Subscribe(&listening,
                                                                   [&](AbstractBoardPiece&) { ++cleared; });
  // Both cells start with a blocker. Its destruction spares the plain floor, which keeps its
  // single layer, while the ruin already reacts and changes from stone to robot.
  DestroyTileOn(0, 0);
  DestroyTileOn(2, 2);
  EXPECT_EQ(Floor(0, 0).NumLayers, 1);
  EXPECT_TRUE(ruin->PieceRenderer()->Child("Robot")->IsActive());
  EXPECT_FALSE(ruin->PieceRenderer()->Child("Stone")->IsActive());
  DestroyTileOn(2, 2);
  DestroyTileOn(2, 2);
  EXPECT_EQ(ruin->NumLayers, 0);
  // The event belongs to the last layer alone, so three destroyed tiles on the ruin raise it once.
  EXPECT_EQ(cleared, 1);
}

TEST_F(FloorsTest, RestoredFloorCountsOnlyOnceForGoal) {
  PlayWithoutGravity(StablePicture(3, 3), [](SceneObject& board) {
    PutFloor(board, {0, 0}, 4), PutFloor(board, {0, 1}, 1);
  });
  auto& goal = world.NewObject("Light", &Board().Root().Object()).Add<WinIlluminablesOn>();
  // Three floors are asked for, but the board has two, and the goal must report that.
  goal.targetIlluminations = 3;
  EXPECT_NE(goal.CheckErrors(), "");
  // Now the goal takes its number from the board. The flags have to be set before InitComponent,
  // which counts floors and not layers: 2, not 4 + 1.
  goal.hasToFillAll = goal.dontRaiseWin = true;
  goal.InitComponent();
  EXPECT_EQ(goal.GetObjectivesLeft(), 2);

  Floor(0, 0).ForceDestroy();
  // Hitting a floor that is already cleared must leave it at 0 layers and not go below.
  Floor(0, 0).HitPiece();
  EXPECT_EQ(Floor(0, 0).NumLayers, 0);
  Floor(0, 0).ManualSetLayers(1);
  // Half a second of real time passes, so that an effect left over from the clearing would have
  // time to hide the restored floor.
  StepUntil([this, due = world.clock.realTime + 0.5] { return world.clock.realTime > due; });
  EXPECT_TRUE(Floor(0, 0).PieceRenderer()->Find<SpriteRenderer>()->IsEnabled());
  DestroyTileOn(0, 0);
  EXPECT_EQ(Floor(0, 0).NumLayers, 0);
  // The floor at 00 was cleared twice but lowers the count just once, from 2 to 1.
  EXPECT_EQ(goal.GetObjectivesLeft(), 1);
  DestroyTileOn(0, 1);
  EXPECT_TRUE(goal.IsConditionAchieved());
}

TEST_F(FloorsTest, SymbolIsReleasedWithItsLastFloor) {
  for (const char* creator : {"QVBurriedSymbolCreatorController", "QVBurriedGlaivronCreatorController"})
    for (int way = 0; way < 3; ++way) {
      SCOPED_TRACE(Format("{}, way {}", creator, way));
      PlayWithBuriedSymbol(creator);
      const BurriedSymbol& symbol = *world.Find<BurriedSymbol>();
      // This floor is not above the symbol, so clearing it must not bring the release any closer.
      Floor(1, 2).ForceDestroy();
      DestroyTileOn(1, 0);
      DestroyTileOn(1, 0);
      DestroyTileOn(1, 1);
      // Two hits cleared the floor at 10 and one hit took half of the floor at 11, so exactly that
      // one is still pending.
      EXPECT_EQ(symbol.PendingPieces(), std::vector{&Floor(1, 1)});
      EXPECT_FALSE(LevelHolds::tileInput.IsHeld());

      // The last layer can go by a destroyed tile, by setting the number of layers or by force,
      // and each way must start the release.
      if (way == 0) DestroyTileOn(1, 1);
      if (way == 1) Floor(1, 1).ManualSetLayers(0);
      if (way == 2) Floor(1, 1).ForceDestroy();
      EXPECT_TRUE(LevelHolds::tileInput.IsHeld());
      EXPECT_TRUE(Moves().testBlock.IsHeld())
          << "the level must not be lost while the symbol is being released";
      EXPECT_TRUE(StepUntil([this] { return released > 0; }));
      EXPECT_EQ(released, 1);
      EXPECT_FALSE(LevelHolds::tileInput.IsHeld() || Moves().testBlock.IsHeld());
    }
}

TEST_F(FloorsTest, RisingSymbolDoesNotLockNextBoard) {
  PlayWithBuriedSymbol("QVBurriedGlaivronCreatorController");
  Floor(1, 0).ForceDestroy();
  Floor(1, 1).ForceDestroy();
  // The hold on input is shared by all levels, so a symbol that is still rising must let go of it
  // when its board is switched off.
  Board().Root().Object().SetActive(false);
  EXPECT_FALSE(LevelHolds::tileInput.IsHeld());
}

TEST_F(FloorsTest, NoSymbolIsReleasedAfterBoardIsDone) {
  PlayWithBuriedSymbol("QVBurriedSymbolCreatorController");
  // The board is declared done first, so clearing both floors afterwards must not start a release,
  // even after 120 frames.
  Match3Logic::OnBoardDone();
  Floor(1, 0).ForceDestroy();
  Floor(1, 1).ForceDestroy();
  Step(120);
  EXPECT_EQ(released, 0);
}

}  // namespace qv
