/*
 * Turns the selection on the BlackBoard into a playable level. LoadLevel finds the level's record,
 * waits for the updater to answer, finds the record again, then builds the boards with their goals
 * and moves, starts the music and lets the scenery load. Problems found while building are thrown
 * as exceptions; LoadLevel stores their text in loadError and skips the scenery.
 */
#include "levelflow/loading/QVLevelLoader.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "app/updates/BundlesController.h"
#include "audio/StartAudio.h"
#include "board/Board.h"
#include "board/goals/AbstractLoseCondition.h"
#include "board/layout/MultiBoardLevel.h"
#include "core/AudioEventsBroadcaster.h"
#include "data/BlackBoard.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/ILevelScenery.h"
#include "levelflow/QVGame.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "levelflow/goals/GoalBuilder.h"
#include "levelflow/goals/MultipleWinConditions.h"
#include "levelflow/loading/LevelGoals.h"
#include "levelflow/loading/LevelLayouts.h"
#include "platform/describe/Describe.h"

namespace qv {

void QVLevelLoader::Describe(ClassDescription& is) { is.Named("QVLevelLoader"); }

Routine QVLevelLoader::LoadLevel() {
  // A missing level isn't an error yet, because it is looked up again after the wait.
  if (const Level* chosen = FindLevel()) {
    DiscardDamagedLayouts(BlackBoard::Instance()->chapterName, *chosen);
    co_await FetchMissingBoards();
  }
  try {
    // Don't reuse the pointer from above: an update may have replaced the record during the wait.
    const Level* found = FindLevel();
    const BlackBoard& board = *BlackBoard::Instance();
    if (!found)
      throw std::runtime_error(Format("level {} not found in \"{}\"", board.levelNumber, board.chapterName));
    const Level& level = *found;
    // With isHorizontalInOut, the board is rendered to an image that slides in from the side, so the board
    // itself is placed out of sight.
    centerToPosition = !level.isHorizontalInOut;
    LoadBoards(level);
    PlayMusic(level);
  } catch (const std::exception& error) {
    loadError = error.what();
    co_return;
  }
  ILevelScenery* scenery = GetWorld().Find<ILevelScenery>();
  if (scenery) co_await scenery->LoadLayout(*BlackBoard::Instance()->Level());
}

// Asks the updater about the chapter's levels and yields frame by frame until its callback has
// run. The answer itself is ignored, so loading continues after a negative one too. Without an
// updater there is no wait.
Routine QVLevelLoader::FetchMissingBoards() {
  BundlesController* updates = BundlesController::Current();
  if (!updates) co_return;
  // The flag is shared with the callback, so it stays valid even if the callback outlives this
  // routine.
  const auto hasAnswer = std::make_shared<bool>(false);
  updates->AreLevelsDownloaded(this, BlackBoard::Instance()->chapterName,
                               [hasAnswer](bool) { *hasAnswer = true; });
  while (!*hasAnswer) co_await NextFrame();
}

// Level numbers start at 1 but the lookup takes an index from 0, so level 5 is requested as index
// 4.
const Level* QVLevelLoader::FindLevel() const {
  BlackBoard& board = *BlackBoard::Instance();
  // The boards may have been updated since the player selected the level, so select it again.
  if (!board.Level() || board.Level()->index == -1 || !board.IsLevelCurrent())
    board.SetLevel(
        LevelDataController::GetCoreMemory(GameLevels::Active(), board.chapterName, board.levelNumber - 1));
  return board.Level();
}

void QVLevelLoader::LoadBoards(const Level& level) {
  SceneObject* root = BuildLevelLayout(BlackBoard::Instance()->chapterName, level);
  if (!root) throw std::runtime_error(Format("cannot create the boards of \"{}\"", level.description));
  try {
    if (!root->Find<MultiBoardLevel>()) throw std::runtime_error("the layout has no boards");
    root->SetParent(Match3Manager::Instance()->boardVisualContainer.Get());
    root->Place().SetLocalPosition({0, 0, 0});
    // Counts boards, not children: a child without a Board doesn't use up a place. The order of
    // the boards must therefore match the order of level.puzzle.
    int place = 0;
    for (SceneObject* child : root->Children())
      if (auto* board = child->Find<Board>()) LoadBoard(*board, place++, level);
  } catch (...) {
    // Remove the partly built layout before passing the error on to LoadLevel.
    root->DestroyNow();
    throw;
  }
}

// The place starts at 0 and is the index into level.puzzle; messages show it plus one. A board
// without a record, goals or moves is refused before it is changed.
void QVLevelLoader::LoadBoard(Board& board, int place, const Level& level) {
  if (place >= static_cast<int>(level.puzzle.size()))
    throw std::runtime_error(Format("board {} is missing in the level index", place + 1));
  const levels::BoardData& record = level.puzzle[static_cast<std::size_t>(place)];
  if (record.objectives.empty()) throw std::runtime_error(Format("board {} has no goals", place + 1));
  auto* goals = board.Object().FindInTree<MultipleWinConditions>(Search::ALL);
  auto* moves = board.Object().FindInTree<AbstractLoseCondition>(Search::ALL);
  if (!goals || !moves) throw std::runtime_error("the board's template has no goals or no moves");

  board.levelPosition = place;
  // If there is a score goal, it replaces these thresholds.
  if (level.scoreTiers) goals->tiers = *level.scoreTiers;
  // Build the goals first, because both checks below examine the result. Errors reported by
  // CheckErrors are merely logged, whereas goals that require nothing stop the loading.
  GoalBuilder(*goals).Build(record.objectives);
  const std::string errors = goals->CheckErrors();
  if (!errors.empty()) LogWarning("The goals of \"{}\", board {}: {}", level.description, place + 1, errors);
  // Reject a board whose goals require nothing, because it would be won immediately and still grant rewards.
  const auto isNothing = [](const std::vector<int>& targets) {
    // Targets {0, -1} require nothing, while {0, 5} do require something. An empty list also
    // counts as nothing, because all_of is true for it.
    return std::ranges::all_of(targets, [](int number) { return number <= 0; });
  };
  if (std::ranges::all_of(QVBoardObjectiveFinder::CheckValues(board, record), isNothing))
    throw std::runtime_error(Format("the goals of board {} are already met", place + 1));
  LoadLoseConditions(*moves, level);
  // Listeners receive the board with its goals and moves already set, but before it is added to
  // the loader.
  OnBoardLoaded(board, record);
  AddBoard(board);
}

// Normal uses movesOffsetEasy, Expert uses movesOffsetMedium, and other difficulties use no
// offset. Remaining moves start equal to the start moves, so progress measured by used moves
// begins at 0.
void QVLevelLoader::LoadLoseConditions(AbstractLoseCondition& moves, const Level& level) {
  const BlackBoard::DifficultEnum difficulty = BlackBoard::Instance()->difficulty;
  const int offset = difficulty == BlackBoard::Normal   ? level.movesOffsetEasy
                     : difficulty == BlackBoard::Expert ? level.movesOffsetMedium
                                                        : 0;
  moves.SetStartMoves(level.MovesWith(offset));
  moves.SetRemainingMoves(moves.StartMoves());
}

void QVLevelLoader::PlayMusic(const Level& level) const {
  // Usually, the hub has already loaded the planet's music. Load it here if the level was started directly,
  // or if the music wasn't available in the hub.
  const auto isThere = [](const std::string& key) {
    // Load the chapter's sounds only after a miss, then check again, since the key may still be
    // absent.
    if (AudioEventsBroadcaster::ExistAudioEvent(key)) return true;
    LoadLevelSoundsOf(BlackBoard::Instance()->chapterName);
    return AudioEventsBroadcaster::ExistAudioEvent(key);
  };
  GameFlowLogic& flow = *QVGame::Instance()->Logic;
  // Without a music key, the flow keeps the one it has; the clip is started in both cases.
  if (!level.musicKey.empty()) flow.SetMusicKey(level.MusicKey(GetWorld().looks, isThere));
  flow.ReproduceLevelMusicClip();
}

}  // namespace qv
