#include "debug/automatic/AutomaticRun.h"

#include "board/AbstractBoardPiece.h"
#include "board/Board.h"
#include "board/BoardData.h"
#include "board/goals/AbstractLoseCondition.h"
#include "board/goals/AbstractWinCondition.h"
#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "data/BlackBoard.h"
#include "debug/automatic/QVAutoMatcherTester.h"
#include "debug/player/MoveJudge.h"
#include "debug/player/PlayersTurn.h"
#include "engine/moves/PossibleMatchesController.h"
#include "platform/content/Resources.h"
#include "platform/content/Template.h"

namespace qv {

namespace {

constexpr double LONGEST_STANDSTILL = 60;  // real seconds
constexpr float UNTIL_SWAP_COUNTS = 0.7f;

bool MakeBestSwap(const Match3Manager& engine) {
  const BoardData& board = *engine.GetBoardData();
  const MoveJudge judge(board, *engine.WinConditions());
  for (const JudgedSwap& swap : judge.Rank(engine.matchesController->FindPossibleMatches())) {
    const vec3 way = board.At(swap.to)->Place().Position() - board.At(swap.from)->Place().Position();
    const TileMoveDirection direction = BoardAnimations::GetTileMoveDirection(vec2(way));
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

void AutomaticRun::PlayToEnd() {
  AutomaticRun& run = Make();
  run.Start(run.PlayForGoals());
}

void AutomaticRun::Soak(int swaps) {
  AutomaticRun& run = Make();
  auto& tester = *run.GetWorld()
                      .Instantiate(*FindTemplate("templates/debug/soak"), &run.Object())
                      .Find<QVAutoMatcherTester>();
  tester.switchesBeforeTheGameCanBeEnded = swaps;
  tester.OnTestEnded.Subscribe(&run, [&run] { run.Report("soaked"); });
}

void AutomaticRun::WhenCreated() {
  BoardAnimations::OnUserPerformedNewMove.Subscribe(this, [this](AbstractTile&, AbstractTile*) {
    ++moves;
    lastSwapAt = GetWorld().clock.realTime;
  });
  Match3Logic::OnWinGame.Subscribe(this, [this] { Report("won"); });
  Match3Logic::OnLoseConditionReached.Subscribe(this, [this] { Report("lost"); });
  Match3Logic::OnLevelLoadFailed.Subscribe(this, [this](const std::string& why) {
    LogError("There is no level to play: {}", why);
    GetWorld().Quit();
  });
  Start(WatchForStandstill());
}

// So late, it is the log's last line.
void AutomaticRun::WhenDestroyed() {
  if (!report.empty()) LogNote("{}", report);
}

Routine AutomaticRun::PlayForGoals() {
  while (true) {
    const Match3Manager* engine = AtPlayersTurn(GetWorld());
    // As a person would, it watches what a character does before it goes on.
    const bool isWatching =
        std::ranges::any_of(GetWorld().FindAll<AbstractBaseBehaviour>(), &AbstractBaseBehaviour::IsActing);
    const float pause = engine && !isWatching && MakeBestSwap(*engine) ? UNTIL_SWAP_COUNTS : 0;
    co_await Seconds(pause);
  }
}

Routine AutomaticRun::WatchForStandstill() {
  while (GetWorld().clock.realTime - lastSwapAt < LONGEST_STANDSTILL) co_await RealSeconds(1);
  LogError("No move for a minute. Who holds what:\n{}", LevelHolds::Describe());
  Report("stuck");
}

void AutomaticRun::Report(const std::string& outcome) {
  if (GetWorld().IsQuitAsked()) return;
  GetWorld().Quit();
  const auto* engine = GetWorld().Find<Match3Manager>();
  if (!engine || !engine->ActiveBoard()) return;
  const BlackBoard& chosen = *BlackBoard::Instance();
  report = Format("{}/{} {}: {} moves made, {} left, board {}, {}% of its goals, {} points",
                  chosen.chapterName, chosen.levelNumber, outcome, moves,
                  engine->LoseCondition()->RemainingMoves(), engine->ActiveBoard()->levelPosition + 1,
                  std::lround(engine->WinConditions()->CalculateObjectiveProgress() * 100),
                  engine->scoreSystem->Score());
}

}  // namespace qv
