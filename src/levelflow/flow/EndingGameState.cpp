#include "levelflow/flow/EndingGameState.h"

#include <algorithm>

#include "app/PlayerSave.h"
#include "core/LevelHolds.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/ILevelInterface.h"
#include "levelflow/QVGame.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "levelflow/missions/MissionSpawnerController.h"
#include "platform/object/World.h"

namespace qv {

namespace {

// A level is complete once it has been won at both difficulties.
constexpr int STARS_OF_COMPLETE_LEVEL = 2;

}  // namespace

void EndingGameState::Enter(const FSM::Parameters& parameters) {
  FlowState::Enter(parameters);
  Match3Logic::OnFreeFallFinished.Subscribe(&listening, [this] { HandleOnFreeFallFinished(); });
  Begin(delayWithoutFreeFall ? EndWithoutFreeFall() : End());
  if (ILevelServices::Current()) SaveWin();
}

Routine EndingGameState::End() {
  co_await Flow().RunActions(ActionMoments::BeforeFreeFall);
  Engine().ChangeStateToFreeFall();
}

Routine EndingGameState::EndWithoutFreeFall() {
  co_await Seconds(*delayWithoutFreeFall);
  HandleOnFreeFallFinished();
  if (ILevelInterface* screen = QVGame::Instance()->UI()) {
    screen->HandleOnWinGame();
    screen->HandleOnFreeFallFinished();
  }
}

void EndingGameState::HandleOnFreeFallFinished() {
  BlackBoard& board = *BlackBoard::Instance();
  board.isWin = true;
  if (wasComplete) board.wasAlreadyCompleted = true;
  if (ILevelServices* services = ILevelServices::Current()) {
    RecordResult();
    services->SaveGame();
  }
  if (QVGame::Instance()->haveHideBoardAfterFreeFall) {
    noHints = Hold(LevelHolds::hints, &Flow());
    Engine().ChangeStateToHideBoard(0, 1);
  }
}

void EndingGameState::SaveWin() {
  ILevelServices& services = *ILevelServices::Current();
  // Save the win, its rewards and the returned life in a single write.
  const Hold transaction = PlayerSave::IsLoaded() ? PlayerSave::BeginTransaction(&Engine()) : Hold();
  SaveProgression();
  if (!wasComplete) SaveRewards();
  if (auto* tiles = Engine().GetWorld().Find<MissionSpawnerController>()) tiles->KeepTiles();
  services.RecoverLife();
  // RecoverLife doesn't save if the lives are already full, so save the win explicitly.
  services.SaveGame();
}

void EndingGameState::SaveProgression() {
  ILevelServices& services = *ILevelServices::Current();
  const BlackBoard& board = *BlackBoard::Instance();
  result.stars = 1;
  if (const auto before = services.ResultOf(board.chapterName, board.levelNumber - 1)) {
    result.stars = before->stars + 1;
    wasComplete = result.stars > STARS_OF_COMPLETE_LEVEL;
    if (wasComplete) result = {STARS_OF_COMPLETE_LEVEL, before->score};
  } else if (board.Level() && board.Level()->isOnlyOneTier) {
    result.stars = STARS_OF_COMPLETE_LEVEL;
  }
  if (newStars) result.stars = *newStars;

  services.AddWin();
  RecordResult();
  UnlockNextChapter();
}

// Records the highest score so far, including the previous best if the level was already complete.
void EndingGameState::RecordResult() {
  const BlackBoard& board = *BlackBoard::Instance();
  result.score = std::max(result.score, Match3Manager::Instance()->scoreSystem->Score());
  ILevelServices::Current()->RecordResult(board.chapterName, board.levelNumber - 1, result);
}

// Unlocks the next planet if this was the last level of the current one.
void EndingGameState::UnlockNextChapter() {
  const BlackBoard& board = *BlackBoard::Instance();
  const std::string next =
      DataConf::active.progression.GetChapterOpenedBy(board.chapterName, board.levelNumber);
  if (!next.empty()) ILevelServices::Current()->UnlockChapter(next);
}

void EndingGameState::SaveRewards() {
  const BlackBoard& board = *BlackBoard::Instance();
  if (!board.Level() || board.difficulty == BlackBoard::Min) return;
  const auto& rewards = board.difficulty == BlackBoard::Expert ? board.Level()->tier2 : board.Level()->tier1;
  for (const LevelReward& reward : rewards) ILevelServices::Current()->SendRewardToInbox(reward);
}

}  // namespace qv
