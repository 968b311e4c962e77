/*
 * Plays small boards without gravity and tests which tiles, floors or cages a crystal picks as
 * targets, and which it prefers. Begin builds the board, lets the test add obstacles and goals,
 * and starts play. A test then asks the crystal, a search or a strategy for candidates, and Places
 * turns the answer into a sorted string such as "11 13" to compare. Tests that destroy the crystal
 * must let frames pass before they look at the outcome. Random choices are repeated many times, so
 * that a wrong candidate has a good chance to show up.
 */
#include <set>

#include "effects/crystal/TargetLockGraphic.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/cages/PanelCreators.h"
#include "engine/floors/BurriedSymbolCreatorController.h"
#include "engine/floors/LayeredBoardPiece.h"
#include "engine/targets/BattleSides.h"
#include "levelflow/goals/BoardGoals.h"
#include "levelflow/goals/DropGoals.h"
#include "levelflow/goals/MultipleWinConditions.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "levelflow/goals/WinDestroyTiles.h"
#include "levelflow/targets/strategies/CrystalActions.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "support/HitTest.h"
#include "tiles/CrystalBombTile.h"

namespace qv {

namespace {

constexpr int METAL = 7, DROP = 15, COIN = 18;

// Plays on a board of 4 rows and 5 columns, with a crystal in the lower left corner:
//   1 2 3 4 5 / 3 4 5 1 2 / 5 1 2 3 4 / X 3 4 5 1
class CrystalTargetsTest : public HitTest {
 protected:
  using Prepare = std::function<void(SceneObject& board, MultipleWinConditions& goals)>;

  // The board's own TestGoal is destroyed at once, so that it does not stand beside the goals
  // added here. prepare runs before play starts, and its goals come before the final one in the
  // list.
  void Begin(const Prepare& prepare) {
    PlayWithoutGravity(With(StablePicture(4, 5), {{{3, 0}, "X1"}}), [&](SceneObject& board) {
      board.FindInTree<TestGoal>()->Object().DestroyNow();
      auto& goals = world.NewObject("Goals", &board).Add<MultipleWinConditions>();
      prepare(board, goals);
      // This goal collects a colour that the board does not have, so it is never met.
      goals.AddGoal<WinCollectTiles>().destroyTiles = {OfColor(7)};
    });
  }

  // Nine tiles are wanted, but the board has at most four of one colour, so hitting a few of them
  // does not finish the entry.
  static DestroyTilesPair OfColor(int color, const char* picture = "") {
    return {0, true, color, {picture}, 9};
  }
  static DestroyTilesPair OfType(int type) { return {type, false, 0, {}, 9}; }

  // The cage is described to a creator controller instead of being placed directly, so call this
  // while the board is being prepared, before play starts.
  static void PutCage(SceneObject& board, int column, int lives, bool isMagnetPriority = false) {
    PutController<PanelCreatorController>(board, "QVPanelCreatorController")
        .cagePanels.push_back({.originColumn = column, .lives = lives, .isMagnetPriority = isMagnetPriority});
  }

  // Looks up the cell on each call, because each Begin brings a new crystal. After the crystal is
  // destroyed, this must not be called any more.
  CrystalBombTile& Crystal() { return dynamic_cast<CrystalBombTile&>(*Board().Tile(3, 0)); }

  // Returns the row and column of each target, sorted.
  template <class List>
  static std::string Places(const List& found) {
    // A multiset sorts the places but keeps duplicates, so a tile that was found twice is also
    // listed twice, as in "32 32".
    std::multiset<std::string> places;
    for (const auto* each : found) {
      BoardCoord place;
      // Tiles are asked for Position() and board pieces for BoardPosition(), so one helper serves
      // both kinds of list.
      if constexpr (requires { each->Position(); })
        place = each->Position();
      else
        place = each->BoardPosition();
      // A target without a cell of its own is printed as "cage". Row 2, column 4 becomes "24",
      // which is unambiguous because both numbers have one digit on this board.
      places.insert(place == NO_POSITION ? "cage" : Format("{}{}", place.row, place.col));
    }
    std::string all;
    for (const std::string& place : places) all += all.empty() ? place : " " + place;
    return all;
  }
};

// A normal piece whose owner the test can set, so that battle searches can tell the two sides
// apart.
class TestBattlePiece : public NormalBoardPiece, public IBattlePiece {
 public:
  BattleOwner OwnedBy() const override { return owner; }
  BattleOwner owner = BattleOwner::none;
};

// Adding this component to the board's root is enough to make it the enemy's turn; without it the
// searches act for the player.
class EnemyTurn : public Component, public IBattleTurns {
 public:
  bool IsEnemyTurn() const override { return true; }
};

}  // namespace

// Each call draws a new order, and the set gathers the tiles that came first. If all four
// candidates are equally likely, the chance that a given one never leads in 60 draws is (3/4)^60,
// about 0.00000003, so a random failure is very unlikely.
TEST_F(CrystalTargetsTest, CollectGoalTargetsAreChosenRandomly) {
  Begin([](auto&, auto& goals) { goals.template AddGoal<WinCollectTiles>().destroyTiles = {OfColor(1)}; });
  std::set<const AbstractTile*> first;
  for (int times = 0; times < 60; ++times) first.insert(Crystal().FindValidTargets().front());
  EXPECT_EQ(Places(first), "00 13 21 34");
}

// The crystal itself has colour 1, and the first goal needs just one such tile. Destroying the
// crystal must finish that goal before the target is chosen, which leaves colour 2 as the one
// still worth hitting.
TEST_F(CrystalTargetsTest, CrystalCountsForGoalBeforeChoosingTarget) {
  Begin([](auto&, auto& goals) {
    DestroyTilesPair last = OfColor(1);
    last.number = 1;
    goals.template AddGoal<WinCollectTiles>().destroyTiles = {last};
    goals.template AddGoal<WinCollectTiles>().destroyTiles = {OfColor(2)};
  });
  Crystal().Destroy();
  const AbstractTile* target = nullptr;
  ASSERT_TRUE(StepUntil([&] {
    // A chosen tile carries cantBeTarget until it is hit, so it has to be caught while frames
    // pass. The crystal is left out because it may carry the flag too.
    for (const AbstractTile* tile : Board().Data().GetAllTilesInBoard())
      if (tile->cantBeTarget && tile->tileType != TileKind::CRYSTAL_BOMB) target = tile;
    return target != nullptr;
  }));
  EXPECT_EQ(target->tileColor, 2);
}

TEST_F(CrystalTargetsTest, NormalTileSearchNeverStartsAtFirstTile) {
  Begin([](auto&, auto&) {});
  // The board has 20 tiles, so a plain uniform choice would avoid the first one 200 times in a row
  // with a chance of only (19/20)^200, about 0.00004.
  for (int times = 0; times < 200; ++times)
    EXPECT_NE(NormalTileAISearch().GetCandidates().front()->BoardPosition(), (BoardCoord{0, 0}));
}

// The crystal aims at the tile below a capsule, not at the capsule: the ones at 01, 22 and 14 give
// 11, 32 and 24.
TEST_F(CrystalTargetsTest, CapsuleTargetsAreChosenRandomly) {
  Begin([](SceneObject& board, auto& goals) {
    for (const BoardCoord place : {BoardCoord{0, 1}, {2, 2}, {1, 4}}) Put(board, place, "QVTile_Drop");
    goals.template AddGoal<QVDropWinCondition>().destroyTiles = {OfType(DROP)};
  });
  std::set<const AbstractTile*> first;
  for (int times = 0; times < 60; ++times) first.insert(Crystal().FindValidTargets().front());
  EXPECT_EQ(Places(first), "11 24 32");
}

TEST_F(CrystalTargetsTest, CrystalWithLinePicksFirstMarkedTarget) {
  PlayWithoutGravity(With(StablePicture(4, 5), {{{3, 0}, "X1"}, {{3, 1}, "H2"}}), nullptr);
  // The marks are put on the board pieces, not on the tiles. The three cells hold different
  // colours, so nothing but the mark links them.
  for (const BoardCoord place : {BoardCoord{0, 1}, {2, 0}, {2, 4}})
    Board().Piece(place.row, place.col)->Object().Add<ManualTargetForMagnet>();
  BoardCoord chosen;
  Owner listening;
  // The position is copied while the event runs, because the target tile may be gone by the time
  // the board has settled.
  CrystalBombTile::OnCrystalBombChooseManualTarget.Subscribe(
      &listening, [&](CrystalBombTile&, AbstractTile& target) { chosen = target.Position(); });
  EXPECT_TRUE(Swap(3, 0, TileMoveDirection::Right));
  Settle();
  EXPECT_EQ(chosen, (BoardCoord{0, 1}));
}

TEST_F(CrystalTargetsTest, FindsCandidatesForEachGoalAndObstacle) {
  // Three kinds of blocker side by side. The one at 12 is in none of the expected lists, so it
  // also proves that such a tile is passed over.
  const auto crates = [](SceneObject& board) {
    Put(board, {1, 1}, "QVTile_Metal");
    Put(board, {1, 2}, "QVTile_Inmortal");
    Put(board, {1, 3}, "QVTile_Surprise");
  };
  const auto floors = [](SceneObject& board) {
    for (const BoardCoord place : {BoardCoord{0, 0}, {0, 1}, {2, 4}})
      PutPiece(board, place, "QVLayeredBoardPiece");
  };
  // The cases with a goal come first. Those without one then show the fallback order, with each
  // case leaving out the obstacle that won before: cage, quicksand, blockers and finally power
  // tiles, where the crystal at 30 is the only one on the board.
  const struct {
    const char* what;
    Prepare prepare;
    const char* candidates;
  } CASES[]{
      {"a colour, but not its power tiles",
       [](auto&, auto& goals) { goals.template AddGoal<WinCollectTiles>().destroyTiles = {OfColor(1)}; },
       "00 13 21 34"},
      {"only unfinished entries of a goal",
       [](auto&, auto& goals) {
         // The assignment returns a reference to the goal's own list, so the next line changes the
         // goal and not a copy.
         auto& entries = goals.template AddGoal<WinCollectTiles>().destroyTiles = {OfColor(1), OfColor(2)};
         // With 9 of 9 collected, the entry for colour 1 is finished and just the tiles of colour
         // 2 remain.
         entries[0].current = 9;
       },
       "01 14 22"},
      {"only the kind of blocker that the goal names",
       [&](auto& board, auto& goals) {
         crates(board);
         // The same entry is used in the next case with WinCollectTiles, which also accepts the
         // blocker at 13. The difference lies in the type of goal, not in the entry.
         goals.template AddGoal<WinDestroyTiles>().destroyTiles = {OfType(METAL)};
       },
       "11"},
      {"any blocker that can be collected",
       [&](auto& board, auto& goals) {
         crates(board);
         goals.template AddGoal<WinCollectTiles>().destroyTiles = {OfType(METAL)};
       },
       "11 13"},
      {"floors",
       [&](auto& board, auto& goals) {
         floors(board);
         goals.template AddGoal<WinIlluminablesOn>().hasToFillAll = true;
       },
       "00 01 24"},
      {"the first tile below capsules",
       [](auto& board, auto& goals) {
         // Below the capsule at 02 come another capsule and a blocker that is no candidate, so the
         // search goes on down to 32. The capsule at 12 leads to the same tile, which is why it is
         // listed twice.
         Put(board, {0, 2}, "QVTile_Drop");
         Put(board, {1, 2}, "QVTile_Drop");
         Put(board, {2, 2}, "QVTile_Inmortal");
         goals.template AddGoal<QVDropWinCondition>().destroyTiles = {OfType(DROP)};
       },
       "32 32"},
      {"a tile whose destruction connects two coins",
       [](auto& board, auto& goals) {
         // If the tile at 11 goes, the coin at 01 drops into its place, next to the coin at 12.
         // The coin at 04 would land at 14, still two columns away from 12, so it adds no
         // candidate.
         for (const BoardCoord place : {BoardCoord{0, 1}, {1, 2}, {0, 4}}) Put(board, place, "QVTile_Coin");
         goals.template AddGoal<WinCollectTiles>().destroyTiles = {OfType(COIN)};
       },
       "11"},
      {"without a goal, cages first",
       [&](auto& board, auto&) {
         // The blockers are there as rivals: without them the case would not prove that a cage is
         // preferred.
         crates(board);
         PutCage(board, 0, 2);
       },
       "cage"},
      {"then quicksand",
       [&](auto& board, auto&) {
         crates(board);
         Put(board, {2, 2}, "QVTile_QuickSand");
       },
       "22"},
      {"then blockers", [&](auto& board, auto&) { crates(board); }, "11 13"},
      {"then power tiles", [](auto&, auto&) {}, "30"},
  };
  for (const auto& each : CASES) {
    SCOPED_TRACE(each.what);
    Begin(each.prepare);
    EXPECT_EQ(Places(Crystal().FindValidTargets()), each.candidates);
  }
}

TEST_F(CrystalTargetsTest, TargetMarkerShowsItsGoal) {
  Begin([](auto&, MultipleWinConditions& goals) {
    // The board has no tile of colour 6, so the target must come from the second entry. A marker
    // that simply showed the first picture would fail.
    goals.AddGoal<WinCollectTiles>().destroyTiles = {OfColor(6, "tiles/orange"), OfColor(2, "tiles/blue")};
  });
  Crystal().Destroy();
  ASSERT_TRUE(StepUntil([&] { return world.Find<TargetLockGraphic>(); }));
  const TargetLockGraphic& sights = *world.Find<TargetLockGraphic>();
  // A Ref turns false when its tile is destroyed, which the last line relies on. A plain pointer
  // would dangle there.
  const Ref<AbstractTile> target = sights.Object().FindInParents<AbstractTile>();
  EXPECT_EQ(target->tileColor, 2);
  EXPECT_FALSE(target->IsUserMoveable());
  EXPECT_TRUE(sights.flag->IsActive());
  EXPECT_EQ(sights.goalPicture->sprite, Resources::All().Find<Sprite>("tiles/blue"));
  Settle();
  EXPECT_FALSE(target);
}

// Both obstacles need two hits, and the expected order is marked crate, priority cage, then the
// goal's tile. Five rounds are therefore 2 + 2 + 1, and a target that lost its rank after the
// first hit would break the sequence.
TEST_F(CrystalTargetsTest, MarkedTargetsComeFirstUntilDestroyed) {
  Begin([](SceneObject& board, MultipleWinConditions& goals) {
    auto& crate = Put<BlockerTile>(board, {1, 1}, "QVTile_Metal");
    crate.SetNumLayers(2);
    crate.Object().Add<ManualTargetForMagnet>().UseTileLayer = true;
    PutCage(board, 4, 2, true);
    goals.AddGoal<WinCollectTiles>().destroyTiles = {OfColor(2)};
  });
  std::string hit;
  for (int i = 0; i < 5; ++i) {
    // The crystal is only asked for its choice and never destroyed, so it can be asked again in
    // each round.
    AbstractTile& target = *Crystal().GetBestTarget();
    hit += target.tileType == 0 ? "goal " : Places(std::vector{&target}) + " ";
    target.Destroy();
    // The target was destroyed directly and not by a move, so the check for a stable board is
    // requested by hand.
    logic->AskForStableBoard();
    Settle();
  }
  EXPECT_EQ(hit, "11 11 cage cage goal ");
}

TEST_F(CrystalTargetsTest, CrystalTakesOneLifeFromCage) {
  Begin([](SceneObject& board, auto&) { PutCage(board, 2, 3); });
  Crystal().Destroy();
  Settle();
  EXPECT_EQ(world.Find<Cage>()->Lives(), 2);
  // Of the 20 tiles just the crystal is gone: the hit cost the cage a life and no tile beside it.
  EXPECT_EQ(Board().Data().GetAllTilesInBoard().size(), 19u);
}

TEST_F(CrystalTargetsTest, AddedSearchesAreUniqueAndOrderedByPriority) {
  Begin([](SceneObject& board, auto&) {
    for (const BoardCoord place : {BoardCoord{0, 0}, {0, 1}, {2, 4}})
      PutPiece(board, place, "QVLayeredBoardPiece");
    // The first symbol covers 00 and 01, the second just 24. The Hidden search is expected to
    // offer the floor of the second one alone.
    PutController<BurriedSymbolCreatorController>(board, "QVBurriedSymbolCreatorController")
        .symbolsToCreate = {SymbolList{{{0, 0, 1, 2}, {2, 4, 1, 1}}}};
  });
  Owner character;
  DestroyTilesPair recipe = OfColor(2);
  // The event works as a question: listeners add their answers to the list they are given. Only
  // the address of recipe is handed over, so recipe must outlive the searches that follow.
  CollectRecipeAISearch::OnRecipesWanted.Subscribe(&character, [&](auto& all) { all.push_back(&recipe); });
  CharacterAISearch::OnCharactersWanted.Subscribe(&character,
                                                  [&](auto& all) { all.push_back(Board().Piece(1, 1)); });
  auto& search = *world.Find<AISearchController>();
  // The goals of the level may have registered searches already, so the test counts from here
  // instead of from zero.
  const std::size_t known = search.GetLevelAISearchs().size();
  // Each new search outranks those added before it, so the result changes four times. Adding
  // Character again must not bring its candidates back to the front, and an unknown name must
  // change nothing.
  for (const auto& [name, candidates] : {std::pair{"Illuminable", "00 01 24"},
                                         {"Hidden", "24"},
                                         {"Character", "11"},
                                         {"Collect", "01 14 22"},
                                         {"Character", "01 14 22"},
                                         {"Nothing", "01 14 22"}}) {
    search.AddLevelAISearch(name);
    EXPECT_EQ(Places(search.GetTargets()), candidates) << name;
  }
  // Six calls add four searches, as one name is repeated and one is unknown.
  EXPECT_EQ(search.GetLevelAISearchs().size(), known + 4);
}

TEST_F(CrystalTargetsTest, BattleModeTargetsOpponentPieces) {
  Begin([](SceneObject& board, auto&) {
    for (const auto& [place, owner] : {std::pair{BoardCoord{0, 1}, BattleOwner::player},
                                       {{1, 1}, BattleOwner::none},
                                       {{2, 3}, BattleOwner::enemy}}) {
      SceneObject& object = *board.Child(Match3BoardRenderer::NameAt(place, "Piece"));
      // The tile must be fetched before its piece is destroyed, so that it can be handed to the
      // replacement piece in the same cell.
      AbstractTile* tile = object.Find<Match3BoardPiece>()->Tile();
      object.Find<Match3BoardPiece>()->DestroyNow();
      auto& piece = object.Add<TestBattlePiece>();
      piece.owner = owner;
      piece.SetTile(tile);
    }
  });
  BattleModeWinConditionAISearch search;
  search.Init(*root->WinConditions());
  EXPECT_EQ(Places(search.GetCandidates()), "23");
  EXPECT_EQ(Places(CrystalActionWinBattleMode().GetGoalTargets({}, Crystal()).at(1)), "23");
  // From here on the sides are swapped, so the search must look for the player's piece at 01
  // instead of the enemy's at 23.
  Board().Root().Object().Add<EnemyTurn>();
  EXPECT_EQ(Places(search.GetCandidates()), "01");
  // With the only opposing tile ruled out, the search falls back to the neutral piece at 11.
  Board().Tile(0, 1)->cantBeTarget = true;
  EXPECT_EQ(Places(search.GetCandidates()), "11");
}

TEST_F(CrystalTargetsTest, StrategiesRankCandidatesPerGoal) {
  Begin([](SceneObject& board, MultipleWinConditions& goals) {
    PutPiece(board, {1, 1}, "QVLayeredBoardPiece");
    PutPiece(board, {2, 2}, "QVLayeredBoardPiece");
    Put(board, {1, 1}, "QVTile_Metal");
    Put(board, {0, 4}, "QVTile_Drop");
    PutCage(board, 0, 1);
    goals.AddGoal<WinIlluminablesOn>().hasToFillAll = true;
    goals.AddGoal<WinCollectTiles>().destroyTiles = {OfColor(1)};
  });
  // Each rank ends with a bar, so empty ranks stay visible: "||11||22||" means six ranks, with 11
  // at index 2 and 22 at index 4.
  const auto ranks = [](const CandidateLists& candidates) {
    std::string all;
    for (const auto& rank : candidates) all += Places(rank) + "|";
    return all;
  };
  std::string floors;
  Owner listener;
  AbstractActionForCrystalBomb::OnTargettingPiecesAndNotTiles.Subscribe(
      &listener, [&](const auto& pieces, AbstractTile&) { floors = Places(pieces); });
  std::vector<std::string> found;
  for (const auto& [condition, name] : Crystal().GetActionFromWinCondition())
    found.push_back(ranks(ClassRegistry<AbstractActionForCrystalBomb>::All().Create(name)->GetGoalTargets(
        condition, Crystal())));
  // The floor under a blocker ranks above the floor under a plain tile. Tile 00 is missing from
  // the first list although it has colour 1; the cage begins in its column.
  EXPECT_EQ(found, (std::vector<std::string>{"13 21 34|", "||11||22||"}));
  EXPECT_EQ(floors, "11 22");
  EXPECT_EQ(ranks(CrystalActionQVWinDropTiles().GetGoalTargets({}, Crystal())), "||||14||");
  // Only the beginning is compared, because the rank of ordinary tiles is long. It also starts at
  // 01, without 00.
  EXPECT_TRUE(ranks(CrystalActionBasicTiles().GetGenericTargets()).starts_with("cage||11||01 02"));
}

TEST_F(CrystalTargetsTest, CustomActionsTargetMissionTilesAndRecipes) {
  Begin([](SceneObject& board, auto&) { Put(board, {1, 1}, "QVTile_MissionTile"); });
  const AssetActionForCrystalBomb& table = *Crystal().winConditionAction;
  CrystalActionBasicTiles strategy;
  // Rank 3 holds what the custom search finds. In the test above, where no such search was set,
  // the same rank is empty.
  strategy.abstractCustomSearchTiles = table.GenericCustomSearchAction.get();
  EXPECT_EQ(Places(strategy.GetGenericTargets().at(3)), "11");

  DestroyTilesPair recipe = OfColor(2);
  Owner listener;
  CollectRecipeAISearch::OnRecipesWanted.Subscribe(&listener,
                                                   [&](auto& recipes) { recipes.push_back(&recipe); });
  CandidateLists wanted = table.customAction->GetCustomTargets();
  EXPECT_EQ(Places(wanted.at(0)), "01 14 22");
  // The candidates were collected before these two tiles were ruled out, so the filter has to look
  // at the tiles again and shorten the lists in place.
  Board().Tile(0, 1)->cantBeTarget = Board().Tile(2, 2)->cantBeTarget = true;
  CrystalBombTile::FilterAndCleanCandidates(wanted);
  EXPECT_EQ(Places(wanted.at(0)), "14");
}

}  // namespace qv
