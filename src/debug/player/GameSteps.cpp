/*
 * Plays levels and changes the player's state on behalf of scripts, and enters these steps in
 * PlayerSteps along with checks and reports. Solver does the playing: it waits until the engine
 * awaits a move, lets MoveJudge rank the possible matches, drags a tile and learns from the game's
 * events whether the move counted. "solve", "move" and "gather" run the same Solver with different
 * limits. Their closures hold it through a shared pointer, so the event callbacks keep pointing to
 * one object even if a closure is copied.
 */
#include "debug/player/GameSteps.h"

#include <algorithm>
#include <memory>

#include "app/PlayerSave.h"
#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/goals/AbstractLoseCondition.h"
#include "core/LevelHolds.h"
#include "data/config/DataConf.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "debug/player/BoosterSteps.h"
#include "debug/player/MonkeySteps.h"
#include "debug/player/MoveJudge.h"
#include "debug/player/PanelSteps.h"
#include "debug/player/PictureSteps.h"
#include "debug/player/ReportSteps.h"
#include "debug/player/RoadSteps.h"
#include "debug/player/SaveSteps.h"
#include "debug/player/ServiceSteps.h"
#include "debug/player/SoundSteps.h"
#include "debug/player/TutorialSteps.h"
#include "economy/belongings/CurrencyController.h"
#include "economy/payments/PaymentsManager.h"
#include "economy/rewards/RewardController.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/flow/PlayersTurn.h"
#include "engine/moves/PossibleMatchesController.h"
#include "map/flow/FlowManager.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "missions/MissionsManager.h"
#include "platform/draw/Camera.h"
#include "platform/program/TouchScript.h"
#include "platform/touch/Touch.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// Must stay well below Solver::UNTIL_ANSWERED, so that a drag is over before the next one is
// tried.
constexpr float SWAP_SECONDS = 0.1f;

// Returns false if the tile cannot be touched at the moment.
bool DragTile(TouchScript& player, const Match3Manager& engine, BoardCoord from, BoardCoord to) {
  const BoardData& board = *engine.GetBoardData();
  // Cells outside the board give null instead of reaching At, so a swap across the edge fails like
  // one with an empty cell.
  auto pieceAt = [&](BoardCoord cell) {
    return cell.IsValid(board.numColumns, board.numRows) ? board.At(cell) : nullptr;
  };
  const AbstractBoardPiece *source = pieceAt(from), *target = pieceAt(to);
  if (!source || !target || !source->Tile()) return false;
  const vec2 start(engine.gameCamera->WorldToScreen(source->Place().Position()));
  const vec2 end(engine.gameCamera->WorldToScreen(target->Place().Position()));
  // If something else lies at this pixel, such as a popup, it would receive the touch instead of
  // the tile, so no drag is started.
  if (player.GetWorld().Get<Touch>().ObjectAt(start) != &source->Tile()->Object()) return false;
  player.Drag(start, end, SWAP_SECONDS);
  return true;
}

// Makes the best moves until the level has been won or lost, or the given number of moves has been made.
// Follows any tutorials that appear in the meantime.
class Solver {
 public:
  // With waitsForCalm, Play returns true once the engine awaits a move again after the last move.
  // Without it, Play returns true as soon as that move has been counted, even if tiles are still
  // falling.
  explicit Solver(int moves, bool waitsForCalm = true) : movesToMake(moves), waitsForCalm(waitsForCalm) {}

  bool stopsAtNextBoard = false;

  bool Play(TouchScript& player) {
    // Subscribing waits for the first attempt, so moves made by earlier steps of a script are not
    // counted, and stopsAtNextBoard has its final value by then.
    if (listener.OwnsNothing()) Listen(player);
    if (isDecided || (movesToMake == 0 && !waitsForCalm)) return true;
    // The check is fetched with at, so "tutorial" must have been registered before a Solver plays.
    // While a tutorial is being followed, no swap of the Solver's own is tried.
    if (!tutorial && movesToMake > 0 &&
        PlayerSteps::All().existenceChecks.at("tutorial")("something to follow"))
      tutorial = PlayerSteps::All().Read("follow 1");
    if (tutorial) {
      if (tutorial(player)) tutorial = nullptr;
      return false;
    }
    const Match3Manager* engine = EngineAwaitingMove(player.GetWorld());
    const double now = player.GetWorld().clock.realTime;
    if (!engine || now < nextTry) return false;
    // With no moves left, this line is reached only if waitsForCalm is set, and only when the
    // engine awaits a move again.
    if (movesToMake == 0) return true;

    const MoveJudge judge(*engine->GetBoardData(), *engine->WinConditions());
    const std::vector<JudgedSwap> swaps = judge.Rank(engine->matchesController->FindPossibleMatches());
    // Set before the swaps are tried, so the ranking is not repeated in each frame even if none of
    // the tiles can be touched.
    nextTry = now + UNTIL_ANSWERED;
    // A tutorial may allow only one swap, and only if it starts from a certain tile. Therefore, try each swap
    // in both directions.
    for (std::size_t left = swaps.size() * 2; left > 0; --left) {
      // The counter goes on across calls, so a refused swap gives way to the next choice. With 3
      // swaps there are 6 choices: 0 is the best swap, 1 the same swap from its other tile, 2 the
      // second-best, and after 5 comes 0 again. Without swaps the loop doesn't run, so the modulo
      // can't divide by zero.
      const std::size_t choice = tries++ % (swaps.size() * 2);
      const JudgedSwap& swap = swaps[choice / 2];
      if (DragTile(player, *engine, choice % 2 ? swap.to : swap.from, choice % 2 ? swap.from : swap.to))
        break;
    }
    return false;
  }

 private:
  static constexpr double UNTIL_ANSWERED = 0.7;  // seconds until a swap has been counted or undone

  // The callbacks capture this object's address, so a Solver must not be copied or moved once it
  // listens.
  void Listen(TouchScript& player) {
    Match3Logic::OnWinGame.Subscribe(&listener, [this] { isDecided = true; });
    Match3Logic::OnLoseConditionReached.Subscribe(&listener, [this] { isDecided = true; });
    if (stopsAtNextBoard) Match3Logic::OnEndBoard.Subscribe(&listener, [this] { isDecided = true; });
    BoardAnimations::OnUserPerformedNewMove.Subscribe(&listener,
                                                      [this, &player](AbstractTile&, AbstractTile*) {
                                                        // Ignoring moves after the end keeps movesToMake
                                                        // from falling below zero.
                                                        if (isDecided || movesToMake == 0) return;
                                                        --movesToMake;
                                                        // The board has changed, so the next try begins with
                                                        // the best swap of the new ranking. Restarting the
                                                        // timeout lets a long level go on for as long as
                                                        // moves are being made.
                                                        tries = 0;
                                                        player.RestartTimeout();
                                                      });
  }

  int movesToMake;
  bool waitsForCalm;
  bool isDecided = false;
  PlayerSteps::Attempt tutorial;
  std::size_t tries = 0;  // since the last successful move
  double nextTry = 0;
  Owner listener;
};

PlayerSteps::Attempt ReadSolve(std::istream& words) {
  int moves = 0;
  if (!(words >> moves)) moves = std::numeric_limits<int>::max();
  const auto solver = std::make_shared<Solver>(moves);
  // A missing count leaves the stream in a failed state, in which the next read would fail as
  // well. Clearing it lets "solve board" get as far as the word "board".
  words.clear();
  if (std::string limit; words >> limit) {
    if (limit != "board") return nullptr;
    solver->stopsAtNextBoard = true;
  }
  return [solver](TouchScript& player) { return solver->Play(player); };
}

PlayerSteps::Attempt ReadMove(std::istream&) {
  return [solver = std::make_shared<Solver>(1, false)](TouchScript& player) { return solver->Play(player); };
}

// The step "gather 2" plays until the player has collected two of a mission's tiles in the level.
PlayerSteps::Attempt ReadGather(std::istream& words) {
  int tiles = 0;
  if (!(words >> tiles)) return nullptr;
  return [tiles, solver = std::make_shared<Solver>(std::numeric_limits<int>::max())](TouchScript& player) {
    const MissionsManager* missions = MissionsManager::Current();
    // Checked before playing, so the step ends without a further move once enough tiles have been
    // collected.
    if (missions && missions->GetCurrentCollectedTilesNotSaved() >= tiles) return true;
    // With a practically unlimited number of moves, Play returns true when the level has been
    // decided, which is too early here.
    if (solver->Play(player)) player.Fail("the level ended before enough tiles were collected");
    return false;
  };
}

PlayerSteps::Attempt ReadSwap(std::istream& words) {
  BoardCoord from, to;
  if (!(words >> from.row >> from.col >> to.row >> to.col)) return nullptr;
  return [from, to](TouchScript& player) {
    const Match3Manager* engine = EngineAwaitingMove(player.GetWorld());
    // Success means that the drag was started. Whether it forms a match is not checked.
    return engine && DragTile(player, *engine, from, to);
  };
}

PlayerSteps::Attempt ReadMoves(std::istream& words) {
  int moves = 0;
  if (!(words >> moves) || moves < 1) return nullptr;
  return [moves](TouchScript& player) {
    const Match3Manager* engine = EngineAwaitingMove(player.GetWorld());
    if (engine) engine->LoseCondition()->SetRemainingMoves(moves);
    return engine != nullptr;
  };
}

// Marks all missions of the planet as completed, so that they don't interrupt the player.
void PutMissionsBehind(const std::string& chapter) {
  const Missions& all = DataConf::active.missionConf;
  auto& saved = PlayerSave::Card().missions;
  // The index starts at the number of levels that the character has finished, so those are not
  // saved again. The loop ends when there are no missions for the next index.
  for (const std::string& character : all.GetCharacterNamesForChapter(chapter))
    for (int index = saved.GetCharacterFinishedMissionsCount(chapter, character);
         const LevelMissions* level = all.GetCharacterLevelMissions(character, chapter, index); ++index) {
      for (const Mission* mission : level->All()) saved.SaveCollectedMissionId(mission->id);
      saved.SaveFinishedMissionLevel(chapter, character, level->targetXP);
    }
}

// The step "finished Drennos 5" marks the first five levels of the planet as won in the save, and gives the
// player their rewards. Gates stay closed.
PlayerSteps::Attempt ReadFinished(std::istream& words) {
  std::string chapter;
  int levels = 0;
  if (!(words >> chapter >> levels)) return nullptr;
  std::string rest;
  std::getline(words >> std::ws, rest);
  // Only the exact ending "but no missions", as in "finished Drennos 5 but no missions", leaves
  // the missions as they are.
  return [chapter, levels, keepsMissions = rest == "but no missions"](TouchScript&) {
    if (!QVManager::IsReady()) return false;
    if (!keepsMissions) PutMissionsBehind(chapter);
    auto& progression = PlayerSave::Card().progression;
    // Levels count from zero, and the loop starts after the farthest one won, so earlier rewards
    // are not given twice. If that is level 1 and five levels are asked for, levels 2, 3 and 4
    // follow.
    for (int level = progression.FarthestLevelFinished(chapter, SaveGame::MAIN_TRACK) + 1; level < levels;
         ++level) {
      const auto record = LevelDataController::GetMinimumInfoCoreMemory(GameLevels::Active(), chapter, level);
      // A count beyond the planet's last level ends here, and what has been won so far is still
      // saved.
      if (!record) break;
      progression.AddOrUpdateProgression(chapter, SaveGame::MAIN_TRACK, level, 1, 0);
      for (const Reward& reward : record->tier1) QVManager::Instance()->rewardController->GiveReward(reward);
    }
    QVManager::Instance()->SaveGame(true);
    return true;
  };
}

// The step "discs 100" sets the player's number of discs.
PlayerSteps::Attempt ReadDiscs(std::istream& words) {
  int discs = 0;
  if (!(words >> discs) || discs < 1) return nullptr;
  return [discs](TouchScript&) {
    return QVManager::IsReady() && QVManager::Instance()->currencyController->SetSoftCoins(discs);
  };
}

// The step "offer Saw" opens the store popup with this name, which sells items for gems or discs.
PlayerSteps::Attempt ReadOffer(std::istream& words) {
  std::string popup;
  if (!(words >> popup)) return nullptr;
  return [popup](TouchScript&) {
    if (!QVManager::IsReady()) return false;
    PaymentsManager::Current()->ShowVirtualStore(popup);
    return true;
  };
}

bool IsWindowOpen(const std::string& name) {
  // A null id means that no window has this name, which counts as not open.
  const long long* id = NamesOf(WindowId()).Number(name);
  const WindowManager* windows = WindowManager::Current();
  return id && windows && windows->IsOpen(static_cast<WindowId>(*id));
}

std::string DescribeBoard() {
  const auto* engine = World::Current().Find<Match3Manager>();
  return engine && engine->GetBoardData() ? engine->GetBoardData()->ToString() : "none";
}

}  // namespace

void RegisterGameSteps() {
  PlayerSteps& steps = PlayerSteps::All();
  steps.Add("solve", ReadSolve);
  steps.Add("move", ReadMove);
  steps.Add("gather", ReadGather);
  steps.Add("swap", ReadSwap);
  steps.Add("moves", ReadMoves);
  steps.Add("finished", ReadFinished);
  steps.Add("discs", ReadDiscs);
  steps.Add("offer", ReadOffer);
  steps.existenceChecks["turn"] = [](const std::string& name) {
    return name == "turn" && EngineAwaitingMove(World::Current());
  };
  steps.existenceChecks["map"] = [](const std::string& name) {
    const MapController* map = MapController::Current();
    // The count of levels keeps a map whose path is still empty from passing as free.
    return name == "free map" && map && map->pathDrawer->GetLevelsCount() > 0 && map->TakesTaps() &&
           !map->flowManager->IsRunning();
  };
  steps.reports["The map's flow is waiting for"] = [] {
    return MapController::Current() ? MapController::Current()->flowManager->WaitingFor() : "";
  };
  steps.existenceChecks["window"] = IsWindowOpen;
  steps.existenceChecks["holds"] = [](const std::string& name) {
    return name == "any hold" && !LevelHolds::Describe().empty();
  };
  RegisterSaveSteps();
  RegisterServiceSteps();
  RegisterSoundSteps();
  RegisterReportSteps();
  RegisterPanelSteps();
  RegisterMonkeySteps();
  RegisterBoosterSteps();
  RegisterTutorialSteps();
  RegisterRoadSteps();
  RegisterPictureSteps();
  steps.reports["The board"] = DescribeBoard;
  steps.reports["Active holds"] = LevelHolds::Describe;
}

}  // namespace qv
