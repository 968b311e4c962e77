/*
 * Plays whole levels through the match-3 engine with a simulated player and checks how they end.
 * The levels come either from named chapters or from boards made up here: drawings become JSON,
 * Choose writes them to a file and selects the level on the BlackBoard, and a LevelPlayer created
 * afterwards plays it. Random levels and the games on them draw from the one generator in
 * world.random, so it must be seeded before the level is generated. A player usually lives in an
 * inner block, because ExpectNothingLeft is called once it is gone.
 */
#include <nlohmann/json.hpp>
#include <set>

#include "board/goals/AbstractLoseCondition.h"
#include "core/quality/QualityConfig.h"
#include "data/catalogues/TileTypeAsset.h"
#include "levelflow/ILevelInterface.h"
#include "levelflow/QVGame.h"
#include "levelflow/goals/MultipleWinConditions.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "levelflow/loading/LevelLayouts.h"
#include "levelflow/score/ScoreSystem.h"
#include "rendering/tiles/QVNormal_EffectsController.h"
#include "startup/RegisterGame.h"
#include "support/BoosterHand.h"
#include "support/HangingTile.h"
#include "support/LevelPlayer.h"
#include "support/LevelTest.h"
#include "support/RandomBlockers.h"
#include "support/RandomCells.h"
#include "support/RandomChanges.h"
#include "support/RandomCollectibles.h"
#include "support/RandomGoals.h"

namespace qv {

namespace {

// Adds made-up levels to LevelTest. The order of random draws is part of what a level number
// means: adding, removing or moving a draw in ChooseRandomLevel or its helpers gives the same
// numbers different levels.
class PlayedLevelsTest : public LevelTest {
 protected:
  // Saves a level with these boards and goals in the folder for downloaded levels, and selects it.
  void Choose(const std::vector<Json>& boards, const std::vector<Objectives>& goals, int moves) {
    Level level;
    level.index = 0;
    level.description = "Made up";
    level.movesToComplete = moves;
    level.movesOffsetEasy = 0;
    level.puzzle.clear();
    for (const Objectives& objectives : goals) level.puzzle.emplace_back().objectives = objectives;
    // The folder repeats chapterName and the file name repeats level.description, so these pairs
    // must be changed together.
    Files::Data().Write("Levels/Test/Made up.json", Json{{"boards", boards}}.dump());
    BlackBoard::Instance()->chapterName = "Test";
    BlackBoard::Instance()->SetLevel(level);
  }
  using LevelTest::Choose;

  // Converts a drawing to a board in the format of the game's levels. "." is a cell with a random tile, "N" a
  // cell with a tile of the first colour, and a space is a hole.
  static Json Draw(const std::vector<std::string>& rows, int colors, bool hasSpawners = true) {
    // Cells are stored row by row in one flat array. On a board of 6 columns, row 1, column 2 has
    // index 1 * 6 + 2 = 8. Holes get an entry too, since leaving them out would shift the cells
    // after them.
    Json cells = Json::array();
    for (std::size_t row = 0; row < rows.size(); ++row)
      for (std::size_t column = 0; column < rows[row].size(); ++column) {
        const char sign = rows[row][column];
        Json cell{{"BoardPiece", {{"Id", sign == ' ' ? "QVEmptyBoardPiece" : "QVNormalBoardPiece"}}},
                  {"Tile", {{"Id", sign == ' ' ? "QVTile_Empty" : "QVTile_Random"}}}};
        // The text holds a tile name, a colour and a further number, separated by semicolons. "N"
        // fixes name and colour 1, while the empty name with -1 leaves the choice open.
        if (sign != ' ')
          cell["Tile"]["InitialTileSpawnRule"]["ruleEntries"] = {
              {{"tileToSpawn", sign == 'N' ? "QVTile_Normal;1;0" : ";-1;0"}}};
        // A column gets its spawner at its topmost cell that is not a hole. For a column drawn as
        // hole, cell, hole, cell, that is row 1; row 3 gets none because row 1 lies above it. In
        // row 0 the range is empty, so none_of returns true. Looking up above[column] requires
        // rows of equal length.
        const bool isHighest = std::none_of(rows.begin(), rows.begin() + static_cast<std::ptrdiff_t>(row),
                                            [&](const std::string& above) { return above[column] != ' '; });
        if (hasSpawners && sign != ' ' && isHighest) cell["Spawner"] = {{"Id", "Spawner"}};
        cells.push_back(cell);
      }
    // The width is taken from the first row, so a drawing needs at least one row.
    return {{"NumRows", rows.size()},
            {"NumCols", rows.front().size()},
            {"MaxBoardColors", colors},
            {"BoardPiecePrefabNames", {"QVNormalBoardPiece", "QVEmptyBoardPiece"}},
            {"TilePrefabNames",
             {"QVTile_Normal", "QVTile_Bomb", "QVTile_ColorBomb", "QVTile_Directional_hor",
              "QVTile_Directional_ver", "QVTile_CrystalBomb", "QVTile_TimeBomb"}},
            {"Cells", cells}};
  }

  // Makes a goal to collect tiles by colour, where the position in the list decides the colour:
  // Collect({5, 2}) asks for five tiles of colour 1 and two of colour 2.
  static Objectives Collect(const std::vector<int>& numbers) {
    auto collect = std::make_shared<WinCollectSerializer>();
    for (const int number : numbers) {
      DestroyTilesPair& entry = collect->destroyTiles.emplace_back();
      entry.isByColor = true;
      // The new entry is already in the list, so the size is its position counted from 1.
      entry.tileColor = static_cast<int>(collect->destroyTiles.size());
      entry.number = number;
    }
    Objectives goals;
    goals.emplace_back("collect", collect);
    return goals;
  }

  // Both ends can be drawn, because Range is given most + 1 as its upper bound.
  int RandomInt(int least, int most) { return world.random.Range(least, most + 1); }

  // Summarises a game. The text ends with a random number, so two games only match if they drew the same
  // numbers.
  std::string SummaryOf(const LevelPlayer& player) {
    // Drawing the closing number advances the generator, so a summary belongs after the end of the
    // game.
    return Format("{} moves, {} points, {} seconds, then {}", player.movesMade,
                  Match3Manager::Instance()->scoreSystem->Score(),
                  std::lround(world.clock.TimeSinceSceneLoad()), RandomInt(0, 999999));
  }

  // Places two power tiles side by side, so that they can be combined.
  void ScatterPowerTiles(Json& board) {
    // Stops at the last index but one, so that first + 1 is still a cell.
    const int first = RandomInt(0, static_cast<int>(board["Cells"].size()) - 2);
    for (const int place : {first, first + 1}) {
      Json& tile = board["Cells"][static_cast<std::size_t>(place)]["Tile"];
      // Indexes 1 to 5 run from QVTile_Bomb to QVTile_CrystalBomb in the list written by Draw.
      // Reordering that list changes which kinds can appear here.
      const std::string kind = board["TilePrefabNames"][static_cast<std::size_t>(RandomInt(1, 5))];
      // Holes and cells that already hold something other than a random tile are left alone, so
      // fewer than two power tiles may be placed. A rule reads, for example, "QVTile_Bomb;2;0".
      // Colours 1 to 3 exist on each random board, as these have at least three.
      if (tile["Id"] == "QVTile_Random")
        tile["InitialTileSpawnRule"]["ruleEntries"] = {
            {{"tileToSpawn", Format("{};{};0", kind, RandomInt(1, 3))}}};
    }
  }

  // Builds one or two boards with matching goals. Later steps depend on earlier ones: the goals
  // are drawn from the board as the scatter steps left it, and a rival is added to both board and
  // goals.
  void ChooseRandomLevel() {
    std::vector<Json> boards;
    std::vector<Objectives> goals;
    // Only a draw of 0 out of 0 to 3 gives two boards, so about a quarter of the levels have a
    // second one.
    for (int board = RandomInt(0, 3) ? 1 : 2; board > 0; --board) {
      const bool hasMechanics = RandomInt(0, 1) == 0;
      std::vector<std::string> rows(
          static_cast<std::size_t>(hasMechanics ? 7 : RandomInt(4, 7)),
          std::string(static_cast<std::size_t>(hasMechanics ? 6 : RandomInt(4, 7)), '.'));
      // Each cell becomes a hole with a chance of one in twelve.
      for (std::string& row : rows)
        for (char& sign : row)
          if (RandomInt(0, 11) == 0) sign = ' ';
      // These columns are appended after the holes were drawn, so they start without any.
      if (hasMechanics)
        for (std::string& row : rows) row.append(RandomCells::FREE_COLUMNS, '.');
      boards.push_back(Draw(rows, RandomInt(3, 5)));
      // If there are two templates of a kind, new tiles use the later one.
      if (RandomInt(0, 3) == 0)
        for (const char* kind :
             {"Bomb", "ColorBomb", "Directional_hor", "Directional_ver", "CrystalBomb", "TimeBomb"})
          boards.back()["TilePrefabNames"].push_back(Format("QVTile_{}_Classic", kind));
      // The mechanics come before the power tiles, which replace only cells still marked
      // QVTile_Random. In the opposite order, the helpers would meet power tiles on the board.
      if (hasMechanics) RandomCells(boards.back(), world.random).Scatter();
      if (hasMechanics) ScatterBlockers(boards.back(), world.random);
      if (hasMechanics) ScatterCollectibles(boards.back(), world.random);
      if (RandomInt(0, 1) == 0) ScatterPowerTiles(boards.back());
      goals.push_back(RandomGoals(boards.back(), world.random).Draw());
      if (RandomInt(0, 3) == 0) AddRival(boards.back(), goals.back(), world.random);
      if (hasMechanics && RandomInt(0, 2) == 0) LetShrink(boards.back(), world.random);
    }
    const int moves = RandomInt(3, 15);
    // The number of moves also decides about scrolling, which saves a draw: 4, 8 or 12 moves let
    // the first board scroll if it is wide enough. Boards without mechanics are drawn at most 7
    // columns wide.
    if (moves % 4 == 0 && boards.front()["NumCols"] > 7) LetScroll(boards.front());
    Choose(boards, goals, moves);
  }
};

constexpr std::array FRAME_RATES{20.0f, 60.0f, 144.0f};  // frames per second

// Returns whether blockers and collectables have spread so far that no tile could complete a line, whatever
// its colour. In this case, a reshuffle can't help, and the game logs an error.
bool IsChoked(const BoardData& board) {
  static const int PIPE = TileTypeAsset::Get().GetTileByName("Pipe");
  // A cell is free if its tile has a colour and can be both matched and moved. A null piece, a
  // hole, a blocked piece or a piece without a tile counts as not free, so callers need not check
  // for these first.
  const auto isFree = [&](BoardCoord cell) {
    const auto* piece = dynamic_cast<const Match3BoardPiece*>(board.Find(cell));
    const AbstractTile* tile = piece && !piece->IsEmpty() && !piece->IsBlocked() ? piece->Tile() : nullptr;
    return tile && tile->tileColor > 0 && tile->tileType != PIPE && !tile->outOfCamera &&
           tile->CanBeMatched() && tile->IsUserMoveable();
  };
  constexpr std::array<BoardCoord, 4> WAYS{{{0, 1}, {1, 0}, {0, -1}, {-1, 0}}};
  // Tells whether a tile moved from one cell to the other could be part of a line of three there.
  // The tile is either at the end of the line, with to + way and to + 2 * way waiting, or in the
  // middle, with a neighbour on both sides. Moving from {0, 0} to {0, 1}, it needs for example {0,
  // 2} and {0, 3}, or {-1, 1} and {1, 1}. The cell it came from can't count, since the tile has
  // left it.
  const auto completesLine = [&](BoardCoord from, BoardCoord to) {
    const auto waits = [&](BoardCoord cell) { return cell != from && isFree(cell); };
    return std::ranges::any_of(
        WAYS, [&](BoardCoord way) { return waits(to + way) && (waits(to + way + way) || waits(to - way)); });
  };
  // Tries each tile in each direction. A swap needs both cells to be free, so a tile surrounded by
  // blockers offers nothing.
  return std::ranges::none_of(board.GetAllTilesInBoard(), [&](const AbstractTile* tile) {
    const BoardCoord from = tile->Position();
    return isFree(from) && std::ranges::any_of(WAYS, [&](BoardCoord way) {
             return isFree(from + way) && completesLine(from, from + way);
           });
  });
}

// Returns the default only if the variable is not set. Text that isn't a number becomes 0, as atoi
// does.
int FromEnvironment(const char* variable, int defaultValue) {
  const char* value = std::getenv(variable);
  return value ? std::atoi(value) : defaultValue;
}

}  // namespace

// Plays the same level once per frame rate, since the result of a move must not depend on the
// length of a frame.
TEST_F(PlayedLevelsTest, FirstLevelIsWinnableAtAnyFrameRate) {
  for (const float frameRate : FRAME_RATES) {
    SCOPED_TRACE(frameRate);
    Choose("Drennos", 1);
    {
      // The player takes the length of a frame in seconds, so 20 frames per second become 0.05.
      LevelPlayer player(world, 1 / frameRate);
      ASSERT_TRUE(player.WaitForTurn()) << world.Describe();
      // This is a reference to the engine's own condition, so the later checks read the current
      // number of moves, also after it is set to 30.
      const auto& moves = *Match3Manager::Instance()->LoseCondition();
      const Level& record = *BlackBoard::Instance()->Level();
      const int allMoves = record.movesToComplete + record.movesOffsetEasy;
      EXPECT_EQ(moves.RemainingMoves(), allMoves);
      const auto& goal = FirstGoal<WinCollectTiles>();
      EXPECT_GT(goal.GetObjectivesLeft(), 0);
      const int score = Match3Manager::Instance()->scoreSystem->Score();
      ASSERT_TRUE(player.MakeMove());
      player.WaitForTurn();
      EXPECT_EQ(moves.RemainingMoves(), allMoves - 1);
      EXPECT_GE(Match3Manager::Instance()->scoreSystem->Score(), score + 3 * 60);
      // Allow enough moves to win without luck.
      Match3Manager::Instance()->LoseCondition()->SetRemainingMoves(30);
      EXPECT_EQ(player.PlayToTheEnd(), LevelPlayer::WON) << world.Describe();
      EXPECT_EQ(goal.GetObjectivesLeft(), 0);
      EXPECT_EQ(moves.RemainingMoves(), 0) << "the free fall must use up the remaining moves";
    }
    ExpectNothingLeft();
  }
}

// With the best graphics, tiles that are about to match glow. Cages cannot glow, so the gems inside them must
// not either.
TEST_F(PlayedLevelsTest, FreedGemsLookLikeOrdinaryTiles) {
  QualityConfig::SetCustomDeviceLevel(QualityConfig::High);
  Choose("Vellumor", 1);
  LevelPlayer player(world);
  player.WaitForTurn();
  // Looks the tile up again on each call, because the move can put another tile in the same cell.
  const auto tileAt = [&](int row, int column) { return player.Board().At(row, column)->Tile(); };
  // Must be read before the move, as the loop below compares the tiles that later occupy these
  // cells with this type.
  const int tilesInBars = tileAt(4, 3)->tileType;
  ASSERT_TRUE(
      Match3Manager::Instance()->boardAnimations->TryToMoveTile(tileAt(3, 5), TileMoveDirection::Bottom));
  player.Step();
  player.WaitForTurn();
  for (const int column : {3, 4}) {
    EXPECT_NE(tileAt(4, column)->tileType, tilesInBars);
    EXPECT_FALSE(tileAt(4, column)->Object().FindInTree<QVNormal_EffectsController>()->IsGlowing());
    EXPECT_EQ(tileAt(4, column)->Model()->Place().LocalScale(), vec3(1));
  }
}

TEST_F(PlayedLevelsTest, SecondBoardContinuesWithRemainingMoves) {
  Choose("Drennos", 16);
  {
    LevelPlayer player(world);
    const Match3Manager& engine = *Match3Manager::Instance();
    ASSERT_TRUE(player.WaitForTurn());
    // With this many moves, the first board should not end the game before the second one starts.
    engine.LoseCondition()->SetRemainingMoves(100);
    // The second board may start while the player waits for a turn on the first.
    while (player.WaitForTurn() && engine.ActiveBoard()->levelPosition == 0) player.MakeMove();
    // The loop also ends when no turn comes any more. This check tells a finished game from a
    // second board that is ready.
    ASSERT_TRUE(player.IsMyTurn());
    // Moves made on the first board still count: after 12 moves, 88 must remain.
    EXPECT_EQ(engine.LoseCondition()->RemainingMoves(), 100 - player.movesMade);

    AbstractWinCondition& goal = *engine.WinConditions();
    const int metal = goal.GetCondition().at(0).entries.at(0)->tileType;
    // The second board must start with its own goal untouched, whatever was collected on the
    // first.
    EXPECT_EQ(goal.GetWinConditions().at(0)->GetObjectivesLeft(), 7);
    EXPECT_EQ(goal.CalculateObjectiveProgress(), 0);
    // Fulfils the goal directly instead of relying on lucky moves, so that only the ending has to
    // be played.
    for (AbstractTile* tile : player.Board().GetAllTilesOfTypeInBoard(metal)) tile->Destroy();
    EXPECT_EQ(player.PlayToTheEnd(), LevelPlayer::WON) << world.Describe();
    EXPECT_EQ(goal.CalculateObjectiveProgress(), 1);
  }
  ExpectNothingLeft();
}

// Each level is determined by its number alone, so a failing level can be played again. See src/README.md.
TEST_F(PlayedLevelsTest, RandomLevelsCanBePlayedToTheEnd) {
  // Starting at 17 with a count of 1 replays level 17 alone. Its seed and frame rate both follow
  // from the number, so it runs as it did within the full series.
  const int first = FromEnvironment("QUORVANE_FIRST_LEVEL", 0),
            levels = FromEnvironment("QUORVANE_TEST_LEVELS", 30);
  int won = 0, lost = 0, choked = 0;
  Owner listening;
  std::set<std::string> boostersUsed;
  AbstractPowerUp::OnLaunchedPowerUp.Subscribe(
      &listening, [&](AbstractPowerUp& used) { boostersUsed.insert(used.powerUpKey); });
  for (int number = first; number < first + levels; ++number) {
    SCOPED_TRACE(Format("level {}", number));
    // Seeding comes before everything that draws: the layout, the boosters and the game itself.
    world.random.Seed(static_cast<std::uint64_t>(number));
    ChooseRandomLevel();
    {
      const HangingTileWatch watching;
      // The frame rates take turns by level number: level 3 runs at 20 frames per second, level 4
      // at 60 and level 5 at 144.
      LevelPlayer player(world, 1 / FRAME_RATES[static_cast<std::size_t>(number) % FRAME_RATES.size()]);
      // Once set, this stays set for the rest of the level. Later shuffle errors are then accepted
      // without another look at the board, and an ending without moves is allowed.
      bool isChoked = false;
      // The listener refers to the player and isChoked, which end with this block, so it has to be
      // removed before then.
      const int listener = Log::Listen([&](LogKind kind, const std::string& line) {
        if (kind != LogKind::ERROR) return;
        // Leaving out the first letter finds both "Shuffle" and "shuffle".
        const bool isOfShuffle = line.find("huffle") != line.npos;
        if (isOfShuffle && (isChoked || IsChoked(player.Board()))) {
          isChoked = true;
          ExpectError(line);
        } else if (line.find("no valid tile to spawn the triggers") != line.npos) {
          ExpectError(line);  // a booster creates more power tiles than there are tiles to replace
        } else {
          ADD_FAILURE() << line << PictureOf(player.Board());
        }
      });
      // Stops early if the game ends before all boosters are used, since WaitForTurn then returns
      // false.
      for (int boosters = RandomInt(0, 5); boosters > 0 && player.WaitForTurn(); --boosters) {
        player.MakeMove();
        // Waits between 0 and 40 frames, so that boosters are also used while the move is still
        // playing out. At 20 frames per second this is up to 2 seconds, at 144 less than 0.3.
        for (int frames = RandomInt(0, 40); frames > 0; --frames) player.Step();
        BoosterHand(world, player).UseAny();
      }
      const auto ending = player.PlayToTheEnd();
      Log::StopListening(listener);
      LogNote("level {}: {}", number, SummaryOf(player));
      EXPECT_TRUE(ending == LevelPlayer::WON || ending == LevelPlayer::LOST ||
                  (ending == LevelPlayer::NO_MOVES && isChoked))
          << "ending " << ending << " after trying " << player.lastTry << PictureOf(player.Board()) << "\n"
          << LevelHolds::Describe();
      // The conditional expression selects the counter itself, not a copy, so the increment
      // reaches it. Each ending other than a win or a loss counts as choked.
      ++(ending == LevelPlayer::WON ? won : ending == LevelPlayer::LOST ? lost : choked);
    }
    ExpectNothingLeft();
    log.clear();
  }
  LogNote("{} levels won, {} lost, {} choked", won, lost, choked);
  if (levels < 30) return;  // a short replay need not cover everything
  // Allows 2 choked levels out of 30 and 3 out of 60, so the limit grows with longer runs.
  EXPECT_LE(choked, 1 + levels / 30);
  EXPECT_GT(won, 0);
  EXPECT_GT(lost, 0);
  // The set holds each key once, so this requires five different boosters rather than five uses.
  EXPECT_GE(boostersUsed.size(), 5u);
}

// Plays three seeds in turn and then again, instead of each twice in a row. The second game of
// seed 3 thus follows that of seed 5, which also reveals anything one game leaves behind for the
// next.
TEST_F(PlayedLevelsTest, GamesAreReproducibleFromTheirSeed) {
  std::vector<std::string> games;
  for (const int number : {3, 4, 5, 3, 4, 5}) {
    world.random.Seed(static_cast<std::uint64_t>(number));
    ChooseRandomLevel();
    LevelPlayer player(world, 1 / 20.0f);
    player.PlayToTheEnd();
    games.push_back(SummaryOf(player));
  }
  EXPECT_EQ(std::vector(games.begin(), games.begin() + 3), std::vector(games.begin() + 3, games.end()));
}

TEST_F(PlayedLevelsTest, GoalNumbersShownBeforeLevelMatchItsBoards) {
  Json board = Draw({"......"}, 3);
  board["GenericColors"] = {true, true, true};
  // Lays out colours 1, 2, 2, 3, 3, 3. As each colour has a different count, the number shown for
  // colour 1 reveals which group became colour 1 when the colours were shuffled. With equal
  // counts, every shuffle would show the same number.
  for (std::size_t place = 0; place < 6; ++place) {
    const Json color{{"Name", "tileColor"},
                     {"RawValue", place < 1   ? 1
                                  : place < 3 ? 2
                                              : 3},
                     {"ValueType", "INTEGER"}};
    board["Cells"][place]["Tile"] = {{"Id", "QVTile_Normal"},
                                     {"Properties", {{"Properties", Json::array({color})}}}};
  }
  const auto destroy = std::make_shared<WinDestroyTilesSerializer>();
  // No number is set here, as the quantity shown is compared with a count of the tiles on the
  // built board.
  destroy->destroyTiles.resize(1);
  destroy->destroyTiles[0].isByColor = true;
  destroy->destroyTiles[0].tileColor = 1;
  Objectives goals;
  goals.emplace_back("destroy", destroy);
  int levelsWithDifferentBoards = 0;
  for (const int seed : {1, 2, 3, 4, 5, 6}) {
    world.random.Seed(static_cast<std::uint64_t>(seed));
    Choose({board, board}, {goals, goals}, 5);
    SceneObject* played = BuildLevelLayout("Test", *BlackBoard::Instance()->Level());
    std::set<std::string> shown;
    // The goals are looked up by position, so the boards must be found in the order in which they
    // were chosen.
    for (int place = 0; const Board* each : played->FindAllInTree<Board>(Search::ALL)) {
      const std::string& quantity =
          BlackBoard::Instance()->LevelGoals().at(place++).at(0).goals.at(0).quantity;
      EXPECT_EQ(quantity, ToText(std::ranges::count(each->Object().FindAllInTree<AbstractTile>(Search::ALL),
                                                    1, &AbstractTile::tileColor)));
      shown.insert(quantity);
    }
    // Adds 1 if the two boards show different numbers. Separate shuffles can agree by chance,
    // which is why several seeds are tried and one difference is enough.
    levelsWithDifferentBoards += shown.size() > 1;
    played->DestroyNow();
  }
  EXPECT_GT(levelsWithDifferentBoards, 0) << "the colours must be shuffled separately for each board";
}

// Every level must reach an end, whatever its layout.
TEST_F(PlayedLevelsTest, UnusualLayoutsDoNotFreeze) {
  // Some of the boards below can't offer a move even after shuffling, so these errors belong to
  // the test.
  ExpectError("Max Shuffle Retries");
  ExpectError("Numero de shuffle");
  // Each ending follows from the layout. Eight tiles of colour 1 start in lines, enough for a goal
  // of 5. Fifteen cells without spawners can never yield 99 tiles. A board of 2 by 2 has no room
  // for a line of three. With 3 colours on the board, the goals for colours 4 and 5 stay open
  // until the 10 moves are used up.
  const struct {
    const char* what;
    Json board;
    Objectives goals;
    LevelPlayer::Ending ending;
  } CASES[]{
      {"equal tiles laid in line", Draw({"NNNN", "NNNN", "....", "...."}, 4), Collect({5}), LevelPlayer::WON},
      {"no spawners", Draw({".....", ".....", "....."}, 3, false), Collect({99}), LevelPlayer::NO_MOVES},
      {"no possible move", Draw({"..", ".."}, 4), Collect({5}), LevelPlayer::NO_MOVES},
      {"a colour that never comes", Draw({".....", ".....", "....."}, 3), Collect({1, 1, 1, 1, 1}),
       LevelPlayer::LOST},
  };
  for (const auto& each : CASES) {
    SCOPED_TRACE(each.what);
    Choose({each.board}, {each.goals}, 10);
    {
      LevelPlayer player(world, 1 / 20.0f);
      EXPECT_EQ(player.PlayToTheEnd(), each.ending) << player.Board().ToString();
    }
    ExpectNothingLeft();
  }
}

}  // namespace qv
