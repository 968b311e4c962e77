/*
 * Boards are built from short text layouts and the finished result is checked: the order of setup
 * events, piece positions, which rule fills which cell, and the swapping of a hole for a new
 * piece. The board is built and started inside the TextBoard constructor, so whatever must differ
 * at start goes into a Setup first. The static events, the generic colours and the resource
 * catalogue are shared by the tests, so a test that changes the catalogue clears it again.
 */
#include <set>

#include "board/AbstractBoardController.h"
#include "data/catalogues/ColorsAsset.h"
#include "support/RecordingEngine.h"
#include "support/TestWorld.h"
#include "support/TextBoard.h"

using namespace qv;

namespace {

class BoardBuildingTest : public TestWorld {
 protected:
  RecordingEngine engine;
  Owner listener;
  std::string steps;
};

// Records at each call whether the board already had its tiles.
struct Controller : AbstractBoardController {
  std::string* steps = nullptr;
  // Cell (0, 0) stands for the whole board: it is null until the tiles are placed.
  bool IsBoardFull() const { return Object().Parent()->Find<Match3BoardRenderer>()->GetBoardData().At(0, 0); }
  void InitComponentPreLevel() override { *steps += IsBoardFull() ? "full " : "bare "; }
  void InitComponent() override { *steps += IsBoardFull() ? "full " : "bare "; }
};

}  // namespace

TEST_F(BoardBuildingTest, RaisesSetupEventsInOrder) {
  Match3BoardRenderer::OnRandomGenericColorInitialized.Subscribe(&listener, [&] { steps += "colours "; });
  Match3BoardRenderer::OnBoardStartedSetup.Subscribe(&listener,
                                                     [&](Match3BoardRenderer&) { steps += "started "; });
  Match3BoardRenderer::OnDetermineBoardLinksAndNeighbors.Subscribe(&listener, [&] { steps += "linked "; });
  Match3BoardRenderer::OnBoardFinishedSetup.Subscribe(&listener, [&](Match3BoardRenderer& builder) {
    steps += "finished ";
    // Listeners of the finished event may use the tiles, so each one has to be initialized by the
    // time the event is raised, not merely by the end of the build.
    for (AbstractTile* tile : builder.GetBoardData().GetAllTilesInBoard())
      EXPECT_TRUE(tile->WasInitialized());
  });
  TextBoard::Setup setup;
  setup.beforeStart = [&](SceneObject& board) {
    world.NewObject("Controller", &board).Add<Controller>().steps = &steps;
    SceneObject& sleeping = world.NewObject("Asleep", &board);
    // The object is switched off before its controller is added. If it were called at all, the
    // expected text would hold a second "bare" or "full".
    sleeping.SetActive(false);
    sleeping.Add<Controller>().steps = &steps;
  };
  TextBoard board(world, "1s ? / 2 .", setup);

  // "bare" comes from InitComponentPreLevel, which runs before any tile exists, and "full" from
  // InitComponent, which runs after the finished event.
  EXPECT_EQ(steps, "bare colours started linked finished full ");
  EXPECT_EQ(board.Text(), BoardText("1s 1 / 2 ."));
  // Three of the four cells get a tile, the random one included; the hole gets none.
  EXPECT_EQ(engine.created.size(), 3u);
  EXPECT_EQ(engine.spawners, std::vector{Ref<Match3BoardPiece>(board.Piece(0, 0))});
  EXPECT_EQ(engine.boardChecks, 1);
  EXPECT_EQ(engine.initialized, &board.Root());
}

TEST_F(BoardBuildingTest, LaysOutPiecesFromTopLeft) {
  TextBoard board(world, "1 2 3 4 / 1 2 3 4 / 1 2 3 4");
  // Cells are 1.008 apart, columns to the right and rows downwards: 3 * 1.008 = 3.024 and -2 *
  // 1.008 = -2.016. The width covers all four columns: 4 * 1.008 = 4.032.
  vec3 place = board.Tile(2, 3)->Place().LocalPosition();
  EXPECT_NEAR(place.x, 3.024f, 1e-5f);
  EXPECT_NEAR(place.y, -2.016f, 1e-5f);
  EXPECT_NEAR(Match3BoardRenderer::spacing.maxBoardColSize, 4.032f, 1e-5f);
}

TEST_F(BoardBuildingTest, SpawnedTilesKeepTemplateColour) {
  TextBoard::Setup setup;
  setup.eachTileTemplate = [](SceneObject& model) {
    // Only the template of type 1 gets a fixed colour, so it can be compared with templates that
    // have none.
    if (auto* tile = model.Find<AbstractTile>(); tile->tileType == 1) tile->tileColor = 2;
  };
  TextBoard board(world, "_ _ _", setup);
  // Colour 4 is asked for three times. Type 0 takes it, type 1 keeps its own 2, and type 2 shows
  // no colour.
  board.Builder().SpawnSpecificTileAt({0, 0}, 0, 4);
  board.Builder().SpawnSpecificTileAt({0, 1}, 1, 4);
  board.Builder().SpawnSpecificTileAt({0, 2}, 2, 4);
  EXPECT_EQ(board.Text(), "4 B2 C");
  EXPECT_EQ(board.Tile(0, 1)->Object().name, "[0,1] Tile_B");
  // An unknown type gives an error and null, so callers have to check the result.
  ExpectError("no template for tiles of type 99");
  EXPECT_EQ(board.Builder().SpawnSpecificTile(99, 1), nullptr);
}

TEST_F(BoardBuildingTest, SpawnRulesAreRemovedAfterLastExecution) {
  TextBoard board(world, "1");
  TileSpawnRule::List rules;
  // The first rule may run twice; -1 sets no limit.
  for (int executions : {2, -1}) {
    auto rule = std::make_shared<TileSpawnRule>();
    rule->ruleEntries.emplace_back(0, ColorSelectionMethod::ColorBased, GenericColorType::GenericColor3,
                                   false);
    rule->numberOfExecutions = executions;
    // A used-up rule erases itself through this pointer, so the list must outlive the rule's last
    // spawn.
    rule->ownerList = &rules;
    rules.push_back(rule);
  }
  EXPECT_EQ(rules.front()->SpawnNewTile(false)->tileColor, 3);
  EXPECT_EQ(rules.size(), 2u);
  // This second run uses up the first rule. The front is now the unlimited rule, which the next
  // spawn leaves in place.
  rules.front()->SpawnNewTile(false);
  EXPECT_EQ(rules.size(), 1u);
  rules.front()->SpawnNewTile(false);
  EXPECT_EQ(rules.size(), 1u);
}

TEST_F(BoardBuildingTest, LevelSpawnRulesPrecedePieceRules) {
  const auto entry = [](int type, GenericColorType color) {
    return RuleEntry(type, ColorSelectionMethod::ColorBased, color, false);
  };
  for (const RuleEntry& each :
       {entry(0, GenericColorType::GenericColor4), entry(1, GenericColorType::GenericColor3)})
    engine.immediateSpawnList.emplace_back(std::make_shared<TileSpawnRule>())->ruleEntries = {each};
  TextBoard::Setup setup;
  setup.beforeStart = [](SceneObject& board) {
    // Random cells are filled while the board starts, so the pieces must be limited to type 1
    // before that.
    const auto pieces = board.FindAllInTree<Match3BoardPiece>();
    pieces[1]->eligibleSpawnList = pieces[2]->eligibleSpawnList = {RuleEntry(1)};
  };
  TextBoard board(world, "? ? ? 2 _", setup);

  // Cell 0 takes the level rule for type 0 with colour 4. Cell 1 accepts only type 1 and so gets
  // the other level rule, B3.
  EXPECT_EQ(board.Text(), "4 B3 1 2 4");
  EXPECT_EQ(engine.immediateSpawnList.size(), 1u);
  EXPECT_TRUE(board.Piece(0, 1)->ContainsSpawnType(1));
  EXPECT_FALSE(board.Piece(0, 1)->ContainsSpawnType(0));
}

TEST_F(BoardBuildingTest, RandomColoursUseWholeCatalogue) {
  auto catalogue = std::make_unique<ColorsAsset>();
  // Ten entries allow the colours 1 to 9; index 0 is not dealt.
  catalogue->colors.resize(10);
  Resources::All().Add(ColorsAsset::PATH, std::move(catalogue));
  TextBoard::Setup mixed;
  mixed.beforeStart = [](SceneObject& board) { board.Find<Match3BoardRenderer>()->isRandomColor = true; };
  std::set<int> all;
  // Each deal picks seven of nine colours, so one deal can't show them all, while twenty make a
  // missing colour very unlikely.
  for (int deal = 0; deal < 20; ++deal) {
    TextBoard board(world, "1", mixed);
    const std::set<int> dealt(RuleEntry::genericColors.begin(), RuleEntry::genericColors.end());
    EXPECT_EQ(dealt.size(), 7u);
    all.insert(dealt.begin(), dealt.end());
  }
  EXPECT_EQ(all, (std::set{1, 2, 3, 4, 5, 6, 7, 8, 9}));
  // The generic colours are static. A board without random colours has to put back 1 to 7, or the
  // last deal would leak into it.
  TextBoard plain(world, "1");
  EXPECT_EQ(RuleEntry::genericColors, (std::array{1, 2, 3, 4, 5, 6, 7}));
  Resources::All().Clear();
}

TEST_F(BoardBuildingTest, NewPieceReplacesHole) {
  SceneObject model("Plain");
  model.Add<NormalBoardPiece>();
  TextBoard::Setup setup;
  setup.beforeStart = [&](SceneObject& board) {
    board.Find<Match3BoardRenderer>()->pieceTemplates.push_back(model);
  };
  TextBoard board(world, "1s / # / 2", setup);
  // The reference turns false once the hole is destroyed, which is checked after a step.
  const Ref<Match3BoardPiece> hole = board.Piece(1, 0);
  Match3BoardPiece* piece = board.Builder().SpawnBoardPiece({1, 0}, typeid(NormalBoardPiece), true);
  board.Builder().SetupUpdateNewBoardPiece(*piece, true);
  Step();

  EXPECT_FALSE(hole);
  EXPECT_EQ(piece->Object().name, "[1,0] Plain");
  EXPECT_EQ(board.Data().GetBoardPosition(1, 0), (BoardCoord{1, 0}));
  // Both neighbours must point to the new piece; a link left on the old hole would stop tiles from
  // falling through row 1.
  EXPECT_EQ(board.Piece(0, 0)->BottomLink(), piece);
  EXPECT_EQ(board.Piece(2, 0)->TopLink(), piece);
  EXPECT_EQ(board.Root().TileSpawners(), std::vector{board.Piece(0, 0)});
  ExpectError("Row 2 col 0");
  EXPECT_EQ(board.Builder().SpawnBoardPiece({2, 0}, typeid(EmptyBoardPiece), true), nullptr);
}
