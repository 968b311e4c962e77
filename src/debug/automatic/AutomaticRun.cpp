/*
 * Plays levels without a person and prints a line about each game that had a board. A run lives on
 * an object that survives scene changes, and either PlayForGoals or a soak tester makes the swaps.
 * Events and routines share the record of the current game, which counts moves and holds whether
 * the game is over. Every outcome goes through EndGame, which writes the report and then starts
 * the next game or quits.
 */
#include "debug/automatic/AutomaticRun.h"

#include <cstdio>

#include "board/AbstractBoardPiece.h"
#include "board/Board.h"
#include "board/BoardData.h"
#include "board/goals/AbstractLoseCondition.h"
#include "board/goals/AbstractWinCondition.h"
#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "data/BlackBoard.h"
#include "debug/automatic/QVAutoMatcherTester.h"
#include "debug/player/MoveJudge.h"
#include "engine/flow/PlayersTurn.h"
#include "engine/moves/PossibleMatchesController.h"
#include "levelflow/loading/PlayLevel.h"
#include "platform/content/Resources.h"
#include "platform/content/Template.h"

namespace qv {

namespace {

constexpr double LONGEST_STANDSTILL = 60;  // seconds of real time
constexpr float TIME_TO_LOOK = 0.5f;
constexpr float UNTIL_SWAP_COUNTS = 0.7f;

bool MakeBestSwap(const Match3Manager& engine) {
  const BoardData& board = *engine.GetBoardData();
  const MoveJudge judge(board, *engine.WinConditions());
  for (const JudgedSwap& swap : judge.Rank(engine.matchesController->FindPossibleMatches())) {
    const vec3 way = board.At(swap.to)->Place().Position() - board.At(swap.from)->Place().Position();
    const TileMoveDirection direction = BoardAnimations::GetTileMoveDirection(vec2(way));
    // The board can refuse a swap, in which case the next best one is tried. The result is false
    // if there is no possible match or none was accepted.
    if (engine.boardAnimations->TryToMoveTile(board.At(swap.from)->Tile(), direction)) return true;
  }
  return false;
}

}  // namespace

AutomaticRun& AutomaticRun::Make() {
  SceneObject& object = World::Current().NewObject("Automatic run");
  World::Current().KeepAcrossScenes(object);
  return object.Add<AutomaticRun>();
}

void AutomaticRun::PlayToEnd(const AutomaticGames& games) {
  AutomaticRun& run = Make();
  // The settings have to be in place before the routine starts, because it reads the number of
  // moves to lend.
  run.games = games;
  run.Start(run.PlayForGoals());
}

void AutomaticRun::Soak(int swaps) {
  AutomaticRun& run = Make();
  auto& tester = *run.GetWorld()
                      .Instantiate(*FindTemplate("templates/debug/soak"), &run.Object())
                      .Find<QVAutoMatcherTester>();
  tester.switchesBeforeTheGameCanBeEnded = swaps;
  // The tester makes the swaps in this mode, so PlayForGoals is not started and a soak ends
  // through this event, a win, a loss or a standstill.
  tester.OnTestEnded.Subscribe(&run, [&run] { run.EndGame("soaked"); });
}

void AutomaticRun::WhenCreated() {
  // Counts swaps from either mode and also restarts the time that WatchForStandstill measures.
  BoardAnimations::OnUserPerformedNewMove.Subscribe(this, [this](AbstractTile&, AbstractTile*) {
    ++game.moves;
    lastSwapAt = GetWorld().clock.realTime;
  });
  Match3Logic::OnWinGame.Subscribe(this, [this] { Start(EndWonGame()); });
  Match3Logic::OnLoseConditionReached.Subscribe(this, [this] { EndGame("lost"); });
  Match3Logic::OnLevelLoadFailed.Subscribe(this, [this](const std::string& why) {
    LogError("Cannot load the level: {}", why);
    GetWorld().Quit();
  });
  Start(WatchForStandstill());
}

// Prints the report here, so that it is the last line of the output.
void AutomaticRun::WhenDestroyed() {
  if (!report.empty()) std::puts(report.c_str());
}

// Makes the best move whenever the board has settled. Like a human player, it also waits for everything that
// follows a move, such as a character's turn or a camera movement.
Routine AutomaticRun::PlayForGoals() {
  const auto isCalm = [this] {
    return !game.isOver && EngineAwaitingMove(GetWorld()) &&
           std::ranges::none_of(GetWorld().FindAll<AbstractBaseBehaviour>(),
                                &AbstractBaseBehaviour::IsActing);
  };
  while (true) {
    while (!isCalm()) co_await NextFrame();
    co_await Seconds(TIME_TO_LOOK);
    // Something may have begun during the half second, such as a character's turn, so the check is
    // repeated before the move.
    if (!isCalm()) continue;
    // Fetched again in each pass, because the engine can be a different one after the next level
    // has loaded.
    const Match3Manager& engine = *EngineAwaitingMove(GetWorld());
    LookAtMoves(*engine.LoseCondition());
    // After an accepted swap, the pause lets the engine register it before calm is checked again.
    // If no swap was accepted, the loop still waits for the time to look, so it does not spin.
    if (MakeBestSwap(engine)) co_await Seconds(UNTIL_SWAP_COUNTS);
  }
}

// Adds extra moves only before the last move, so that everything that is triggered by a low number of moves
// still happens at its usual time.
void AutomaticRun::LookAtMoves(AbstractLoseCondition& limit) {
  // With one move left and nothing lent, the limit becomes 2 and lent becomes 1, so toSpare is at
  // most 2 - 1 - 1 = 0: this is the level's own last move. One move later the same step gives 2 -
  // 2 - 1 = -1, which marks a game that needed extra moves.
  if (limit.RemainingMoves() == 1 && game.lent < games.movesToLend) {
    limit.SetRemainingMoves(2);
    ++game.lent;
  }
  game.toSpare = std::min(game.toSpare, limit.RemainingMoves() - game.lent - 1);
}

Routine AutomaticRun::WatchForStandstill() {
  while (true) {
    co_await RealSeconds(1);
    if (GetWorld().clock.realTime - lastSwapAt < LONGEST_STANDSTILL) continue;
    LogError("No move for a minute. Active holds:\n{}", LevelHolds::Describe());
    // The loop goes on afterwards. Further calls have no effect until the next game has reset the
    // record and the time of the last swap.
    EndGame("stuck");
  }
}

// Ends a won game. Unless the game needed extra moves, waits until the remaining ones have been converted
// into points.
Routine AutomaticRun::EndWonGame() {
  // Stored before the wait, because the conversion into points uses up the remaining moves.
  game.leftAtWin = Match3Manager::Instance()->LoseCondition()->RemainingMoves();
  if (game.toSpare < 0) co_return EndGame("late");
  co_await Until([] { return BlackBoard::Instance()->isWin; });
  EndGame("won");
}

void AutomaticRun::EndGame(const std::string& outcome) {
  // Only the first outcome of a game counts, for example if a standstill is noticed after a loss.
  // The flag also keeps PlayForGoals from making moves until the next game begins.
  if (std::exchange(game.isOver, true)) return;
  Report(outcome);
  // With a count of 2 and no game finished yet, the first end gives 1 and starts another game, and
  // the second gives 2 and quits. The last report is left for WhenDestroyed.
  if (++gamesPlayed < games.count)
    Start(BeginNextGame());
  else
    GetWorld().Quit();
}

Routine AutomaticRun::BeginNextGame() {
  // Taking the text out of the report prevents it from being printed a second time at the end.
  std::puts(std::exchange(report, "").c_str());
  lastSwapAt = GetWorld().clock.realTime;
  BlackBoard& chosen = *BlackBoard::Instance();
  // Otherwise, the wait in EndWonGame would be over at once in the next game.
  chosen.isWin = false;
  PlayLevel(std::string(chosen.chapterName), chosen.levelNumber);
  // Each game gets its own repeatable seed: with a first seed of 100, the game after the first one
  // uses 101.
  GetWorld().random.Seed(games.firstSeed + static_cast<std::uint64_t>(gamesPlayed));
  co_await NextFrame();
  // Reset only after a frame has passed, so the old game still counts as over while the level is
  // being replaced.
  game = {};
  game.firstFrame = GetWorld().clock.frame;
}

void AutomaticRun::Report(const std::string& outcome) {
  const auto* engine = GetWorld().Find<Match3Manager>();
  if (!engine || !engine->ActiveBoard()) return;
  const BlackBoard& chosen = *BlackBoard::Instance();
  // A won game uses the number stored at the win. The margin in the report is capped by it: 6 to
  // spare at the last look but 4 left gives 4.
  const int left = game.leftAtWin.value_or(engine->LoseCondition()->RemainingMoves());
  report = Format(
      "{}/{} {}: {} moves made, {} left, {} to spare, board {}, {}% of its goals, {} points, {} frames",
      chosen.chapterName, chosen.levelNumber, outcome, game.moves, left, std::min(game.toSpare, left),
      engine->ActiveBoard()->levelPosition + 1,
      std::lround(engine->WinConditions()->CalculateObjectiveProgress() * 100), engine->scoreSystem->Score(),
      GetWorld().clock.frame - game.firstFrame);
}

}  // namespace qv
