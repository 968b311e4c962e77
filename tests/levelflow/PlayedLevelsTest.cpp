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

class PlayedLevelsTest : public LevelTest {
 protected:
  // Puts a level of these boards and goals where downloaded ones lie, and chooses it.
  void Choose(const std::vector<Json>& boards, const std::vector<Objectives>& goals, int moves) {
    Level level;
    level.index = 0;
    level.description = "Made up";
    level.movesToComplete = moves;
    level.movesOffsetEasy = 0;
    level.puzzle.clear();
    for (const Objectives& objectives : goals) level.puzzle.emplace_back().objectives = objectives;
    Files::Data().Write("Levels/Test/Made up.json", Json{{"boards", boards}}.dump());
    BlackBoard::Instance()->chapterName = "Test";
    BlackBoard::Instance()->SetLevel(level);
  }
  using LevelTest::Choose;

  // A board drawn like those of the game's levels: "." begins with any tile, "N" with one of the first
  // colour, and a blank is a hole.
  static Json Draw(const std::vector<std::string>& rows, int colors, bool hasSpawners = true) {
    Json cells = Json::array();
    for (std::size_t row = 0; row < rows.size(); ++row)
      for (std::size_t column = 0; column < rows[row].size(); ++column) {
        const char sign = rows[row][column];
        Json cell{{"BoardPiece", {{"Id", sign == ' ' ? "QVEmptyBoardPiece" : "QVNormalBoardPiece"}}},
                  {"Tile", {{"Id", sign == ' ' ? "QVTile_Empty" : "QVTile_Random"}}}};
        if (sign != ' ')
          cell["Tile"]["InitialTileSpawnRule"]["ruleEntries"] = {
              {{"tileToSpawn", sign == 'N' ? "QVTile_Normal;1;0" : ";-1;0"}}};
        const bool isHighest = std::none_of(rows.begin(), rows.begin() + static_cast<std::ptrdiff_t>(row),
                                            [&](const std::string& above) { return above[column] != ' '; });
        if (hasSpawners && sign != ' ' && isHighest) cell["Spawner"] = {{"Id", "Spawner"}};
        cells.push_back(cell);
      }
    return {{"NumRows", rows.size()},
            {"NumCols", rows.front().size()},
            {"MaxBoardColors", colors},
            {"BoardPiecePrefabNames", {"QVNormalBoardPiece", "QVEmptyBoardPiece"}},
            {"TilePrefabNames",
             {"QVTile_Normal", "QVTile_Bomb", "QVTile_ColorBomb", "QVTile_Directional_hor",
              "QVTile_Directional_ver", "QVTile_CrystalBomb", "QVTile_TimeBomb"}},
            {"Cells", cells}};
  }

  static Objectives Collect(const std::vector<int>& numbers) {
    auto collect = std::make_shared<WinCollectSerializer>();
    for (const int number : numbers) {
      DestroyTilesPair& entry = collect->destroyTiles.emplace_back();
      entry.isByColor = true;
      entry.tileColor = static_cast<int>(collect->destroyTiles.size());
      entry.number = number;
    }
    Objectives goals;
    goals.emplace_back("collect", collect);
    return goals;
  }

  int Any(int least, int most) { return world.random.Range(least, most + 1); }

  // Two games tell the same only if every throw of the dice was the same.
  std::string StoryOf(const LevelPlayer& player) {
    return Format("{} moves, {} points, {} seconds, then {}", player.movesMade,
                  Match3Manager::Instance()->scoreSystem->Score(), std::lround(world.clock.SinceSceneLoad()),
                  Any(0, 999999));
  }

  // Two side by side, so that they can be put together.
  void ScatterPowerTiles(Json& board) {
    const int first = Any(0, static_cast<int>(board["Cells"].size()) - 2);
    for (const int place : {first, first + 1}) {
      Json& tile = board["Cells"][static_cast<std::size_t>(place)]["Tile"];
      const std::string kind = board["TilePrefabNames"][static_cast<std::size_t>(Any(1, 5))];
      if (tile["Id"] == "QVTile_Random")
        tile["InitialTileSpawnRule"]["ruleEntries"] = {{{"tileToSpawn", Format("{};{};0", kind, Any(1, 3))}}};
    }
  }

  void ChooseRandomLevel() {
    std::vector<Json> boards;
    std::vector<Objectives> goals;
    for (int board = Any(0, 3) ? 1 : 2; board > 0; --board) {
      const bool isFurnished = Any(0, 1) == 0;
      std::vector<std::string> rows(static_cast<std::size_t>(isFurnished ? 7 : Any(4, 7)),
                                    std::string(static_cast<std::size_t>(isFurnished ? 6 : Any(4, 7)), '.'));
      for (std::string& row : rows)
        for (char& sign : row)
          if (Any(0, 11) == 0) sign = ' ';
      if (isFurnished)
        for (std::string& row : rows) row.append(RandomCells::FREE_COLUMNS, '.');
      boards.push_back(Draw(rows, Any(3, 5)));
      // Of two templates of one kind the later is used for new tiles.
      if (Any(0, 3) == 0)
        for (const char* kind :
             {"Bomb", "ColorBomb", "Directional_hor", "Directional_ver", "CrystalBomb", "TimeBomb"})
          boards.back()["TilePrefabNames"].push_back(Format("QVTile_{}_Classic", kind));
      if (isFurnished) RandomCells(boards.back(), world.random).Scatter();
      if (isFurnished) ScatterBlockers(boards.back(), world.random);
      if (isFurnished) ScatterCollectibles(boards.back(), world.random);
      if (Any(0, 1) == 0) ScatterPowerTiles(boards.back());
      goals.push_back(RandomGoals(boards.back(), world.random).Draw());
      if (Any(0, 3) == 0) AddRival(boards.back(), goals.back(), world.random);
      if (isFurnished && Any(0, 2) == 0) LetShrink(boards.back(), world.random);
    }
    const int moves = Any(3, 15);
    if (moves % 4 == 0 && boards.front()["NumCols"] > 7) LetScroll(boards.front());
    Choose(boards, goals, moves);
  }
};

constexpr std::array PACES{20.0f, 60.0f, 144.0f};  // frames a second

// Spreading blockers and cargo have left no tile that could complete a line, whatever its colour. No shuffle
// can help, and the game says so.
bool IsChoked(const BoardData& board) {
  static const int PIPE = TileTypeAsset::Get().GetTileByName("Pipe");
  const auto isFree = [&](BoardCoord cell) {
    const auto* piece = dynamic_cast<const Match3BoardPiece*>(board.Find(cell));
    const AbstractTile* tile = piece && !piece->IsEmpty() && !piece->IsBlocked() ? piece->Tile() : nullptr;
    return tile && tile->tileColor > 0 && tile->tileType != PIPE && !tile->outOfCamera &&
           tile->CanBeMatched() && tile->IsUserMoveable();
  };
  constexpr std::array<BoardCoord, 4> WAYS{{{0, 1}, {1, 0}, {0, -1}, {-1, 0}}};
  const auto completesLine = [&](BoardCoord from, BoardCoord to) {
    const auto waits = [&](BoardCoord cell) { return cell != from && isFree(cell); };
    return std::ranges::any_of(
        WAYS, [&](BoardCoord way) { return waits(to + way) && (waits(to + way + way) || waits(to - way)); });
  };
  return std::ranges::none_of(board.GetAllTilesInBoard(), [&](const AbstractTile* tile) {
    const BoardCoord from = tile->Position();
    return isFree(from) && std::ranges::any_of(WAYS, [&](BoardCoord way) {
             return isFree(from + way) && completesLine(from, from + way);
           });
  });
}

int Wish(const char* variable, int usual) {
  const char* wanted = std::getenv(variable);
  return wanted ? std::atoi(wanted) : usual;
}

}  // namespace

TEST_F(PlayedLevelsTest, TheFirstLevelIsWonAtAnyPace) {
  for (const float pace : PACES) {
    SCOPED_TRACE(pace);
    Choose("Drennos", 1);
    {
      LevelPlayer player(world, 1 / pace);
      ASSERT_TRUE(player.WaitForTurn()) << world.Describe();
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
      // Enough to win without any luck.
      Match3Manager::Instance()->LoseCondition()->SetRemainingMoves(30);
      EXPECT_EQ(player.PlayToTheEnd(), LevelPlayer::WON) << world.Describe();
      EXPECT_EQ(goal.GetObjectivesLeft(), 0);
      EXPECT_EQ(moves.RemainingMoves(), 0) << "the free fall uses up what is left";
    }
    ExpectNothingLeft();
  }
}

// With the best graphics a coming match glows. Bars can't, so the gems behind them must not either.
TEST_F(PlayedLevelsTest, GemsThatComeFreeOfTheirBarsLookLikeOthers) {
  QualityConfig::SetCustomDeviceLevel(QualityConfig::High);
  Choose("Vellumor", 1);
  LevelPlayer player(world);
  player.WaitForTurn();
  const auto tileAt = [&](int row, int column) { return player.Board().At(row, column)->Tile(); };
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

TEST_F(PlayedLevelsTest, TheMovesOfTheFirstBoardAreGoneOnTheSecond) {
  Choose("Drennos", 16);
  {
    LevelPlayer player(world);
    const Match3Manager& engine = *Match3Manager::Instance();
    ASSERT_TRUE(player.WaitForTurn());
    engine.LoseCondition()->SetRemainingMoves(100);
    // The second board may come while the player waits for a turn on the first.
    while (player.WaitForTurn() && engine.ActiveBoard()->levelPosition == 0) player.MakeMove();
    ASSERT_TRUE(player.IsMyTurn());
    EXPECT_EQ(engine.LoseCondition()->RemainingMoves(), 100 - player.movesMade);

    AbstractWinCondition& goal = *engine.WinConditions();
    const int metal = goal.GetCondition().at(0).entries.at(0)->tileType;
    EXPECT_EQ(goal.GetWinConditions().at(0)->GetObjectivesLeft(), 7);
    EXPECT_EQ(goal.CalculateObjectiveProgress(), 0);
    for (AbstractTile* tile : player.Board().GetAllTilesOfTypeInBoard(metal)) tile->Destroy();
    EXPECT_EQ(player.PlayToTheEnd(), LevelPlayer::WON) << world.Describe();
    EXPECT_EQ(goal.CalculateObjectiveProgress(), 1);
  }
  ExpectNothingLeft();
}

// Each level follows from its number alone, so one that fails can be played again; see src/README.md.
TEST_F(PlayedLevelsTest, RandomLevelsComeToAnEnd) {
  const int first = Wish("QUORVANE_FIRST_LEVEL", 0), levels = Wish("QUORVANE_TEST_LEVELS", 30);
  int won = 0, lost = 0, choked = 0;
  Owner listening;
  std::set<std::string> boostersUsed;
  AbstractPowerUp::OnLaunchedPowerUp.Subscribe(
      &listening, [&](AbstractPowerUp& used) { boostersUsed.insert(used.powerUpKey); });
  for (int number = first; number < first + levels; ++number) {
    SCOPED_TRACE(Format("level {}", number));
    world.random.Seed(static_cast<std::uint64_t>(number));
    ChooseRandomLevel();
    {
      const HangingTileWatch watching;
      LevelPlayer player(world, 1 / PACES[static_cast<std::size_t>(number) % PACES.size()]);
      bool isChoked = false;
      const int listener = Log::Listen([&](LogKind kind, const std::string& line) {
        if (kind != LogKind::FAILURE) return;
        const bool isOfShuffle = line.find("huffle") != line.npos;
        if (isOfShuffle && (isChoked || IsChoked(player.Board()))) {
          isChoked = true;
          ExpectError(line);
        } else if (line.find("no valid tile to spawn the triggers") != line.npos) {
          ExpectError(line);  // a booster that brings more power tiles than there are tiles to replace
        } else {
          ADD_FAILURE() << line << PictureOf(player.Board());
        }
      });
      for (int boosters = Any(0, 5); boosters > 0 && player.WaitForTurn(); --boosters) {
        player.MakeMove();
        for (int frames = Any(0, 40); frames > 0; --frames) player.Step();
        BoosterHand(world, player).UseAny();
      }
      const auto ending = player.PlayToTheEnd();
      Log::StopListening(listener);
      LogNote("level {}: {}", number, StoryOf(player));
      EXPECT_TRUE(ending == LevelPlayer::WON || ending == LevelPlayer::LOST ||
                  (ending == LevelPlayer::NO_MOVES && isChoked))
          << "ending " << ending << " after trying " << player.lastTry << PictureOf(player.Board()) << "\n"
          << LevelHolds::Describe();
      ++(ending == LevelPlayer::WON ? won : ending == LevelPlayer::LOST ? lost : choked);
    }
    ExpectNothingLeft();
    log.clear();
  }
  LogNote("{} levels won, {} lost, {} choked", won, lost, choked);
  if (levels < 30) return;  // a few that are played again need not show everything
  EXPECT_LE(choked, 1 + levels / 30);
  EXPECT_GT(won, 0);
  EXPECT_GT(lost, 0);
  EXPECT_GE(boostersUsed.size(), 5u);
}

TEST_F(PlayedLevelsTest, WhatWasPlayedBeforeChangesNothing) {
  std::vector<std::string> games;
  for (const int number : {3, 4, 5, 3, 4, 5}) {
    world.random.Seed(static_cast<std::uint64_t>(number));
    ChooseRandomLevel();
    LevelPlayer player(world, 1 / 20.0f);
    player.PlayToTheEnd();
    games.push_back(StoryOf(player));
  }
  EXPECT_EQ(std::vector(games.begin(), games.begin() + 3), std::vector(games.begin() + 3, games.end()));
}

TEST_F(PlayedLevelsTest, TheNumbersShownBeforeALevelAreThoseOfItsBoard) {
  Json board = Draw({"......"}, 3);
  board["GenericColors"] = {true, true, true};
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
  destroy->destroyTiles.resize(1);
  destroy->destroyTiles[0].isByColor = true;
  destroy->destroyTiles[0].tileColor = 1;
  Objectives goals;
  goals.emplace_back("destroy", destroy);
  int levelsWithUnlikeBoards = 0;
  for (const int seed : {1, 2, 3, 4, 5, 6}) {
    world.random.Seed(static_cast<std::uint64_t>(seed));
    Choose({board, board}, {goals, goals}, 5);
    SceneObject* played = BuildLevelLayout("Test", *BlackBoard::Instance()->Level());
    std::set<std::string> shown;
    for (int place = 0; const Board* each : played->FindAllInTree<Board>(Search::ALL)) {
      const std::string& quantity =
          BlackBoard::Instance()->LevelGoals().at(place++).at(0).goals.at(0).quantity;
      EXPECT_EQ(quantity, ToText(std::ranges::count(each->Object().FindAllInTree<AbstractTile>(Search::ALL),
                                                    1, &AbstractTile::tileColor)));
      shown.insert(quantity);
    }
    levelsWithUnlikeBoards += shown.size() > 1;
    played->DestroyNow();
  }
  EXPECT_GT(levelsWithUnlikeBoards, 0) << "each board exchanges its colours by itself";
}

// Whatever a layout asks for, the level comes to an end.
TEST_F(PlayedLevelsTest, OddLayoutsDoNotFreeze) {
  ExpectError("Max Shuffle Retries");
  ExpectError("Numero de shuffle");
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
