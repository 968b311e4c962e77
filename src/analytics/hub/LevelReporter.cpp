/*
 * Turns level events into analytics reports and keeps the level statistics in the save in step
 * with them. Loading a level stores its number and difficulty; the win, lose and quit handlers
 * then send reports built by Attempt, which reads the stored number back through the player
 * context. The load handler must therefore run first, or a report would name the level played
 * before. Ending a level in one of these three ways also tries to send the playing time. The
 * booster count lives in this object, not in the save, and restarts with each load.
 */
#include "analytics/hub/LevelReporter.h"

#include "data/BlackBoard.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/CurrentChapter.h"
#include "levelflow/boosters/AbstractPowerUp.h"
#include "levelflow/goals/LoseMoves.h"
#include "levelflow/goals/MultipleWinConditions.h"
#include "missions/MissionsManager.h"
#include "platform/describe/Describe.h"
#include "save/QVMemoryCard.h"
#include "screens/dialogs/DialogPopup.h"
#include "screens/level/popups/OutOfMovesPopups.h"

namespace qv {

void LevelReporter::Describe(ClassDescription& is) {
  is.Extends<Reporter>();
  is.Named("LevelReporter");
}

void LevelReporter::WhenCreated() {
  Match3Logic::OnLevelLoaded.Subscribe(this, &LevelReporter::HandleOnLevelLoaded);
  Match3Logic::OnWinGame.Subscribe(this, &LevelReporter::HandleOnWinGame);
  Match3Logic::OnLoseGame.Subscribe(this, &LevelReporter::HandleOnLoseGame);
  for (Event<>* offer :
       {&SoftLosePanelWindowLogic::OnSoftLoseGame, &SoftLoseConsumableWindowLogic::OnSoftLoseGame})
    ReportOn(*offer, [this] { hub->Send(Reports::GameAction_SoftFail{Attempt()}); });
  // The event carries the ID of the dialog that was answered. Without the filter, a yes in another
  // dialog would be reported as an abandoned level.
  DialogPanelWindowLogic::OnYesButtonClicked.Subscribe(this, [this](WindowId dialog) {
    if (dialog == WindowId::QuitLevelPopup) HandleOnQuitLevel();
  });
  AbstractPowerUp::OnLaunchedPowerUp.Subscribe(
      this, [this](AbstractPowerUp& used) { SendPowerUpUsed(used.powerUpKey); });
}

// ---- Level events ----

void LevelReporter::HandleOnLevelLoaded() {
  powerUpsUsedInLevel = 0;
  if (!player->HasSave()) return;
  const ChapterConversion* conversion = player->GetChapterConversion(player->ChosenChapter());
  // A missing chapter entry and a missing level entry both end as -1, which selects
  // ShownLevelNumber instead. With an entry that maps level 3 to 103, the save and the reports get
  // 103.
  int level = conversion ? conversion->GetLevelConversion(player->GetBlackBoard().levelNumber) : -1;
  if (level < 0) level = ShownLevelNumber();

  auto& tallies = player->GetMemoryCard().analytics;
  // Must come before the report, because Attempt takes its level from LastLevelPlaying.
  tallies.LastLevelPlaying() = level;
  tallies.SetLevelPlayingTier(player->ChosenChapter(), SaveGame::MAIN_TRACK, level, player->GetDifficulty());
  tallies.MaxLevelPlaying() = std::max(tallies.MaxLevelPlaying(), level);
  hub->Send(Reports::GameAction_Start{Attempt()});
}

void LevelReporter::HandleOnWinGame() {
  if (!player->HasSave()) return;
  auto& tallies = player->GetMemoryCard().analytics;
  // Looks at the win recorded earlier for this level, so it must run before SetLevelWinTier
  // records the new one. Wins add to the tally until the recorded difficulty is 2.
  if (player->GetLastLevelTierWin() != MAX_DIFFICULTY) {
    ++tallies.OverallTierTally();
    hub->SendPlayerInfo();
  }
  tallies.SetLevelWinTier(player->ChosenChapter(), SaveGame::MAIN_TRACK, player->GetLastLevel(),
                          player->GetDifficulty());
  tallies.ConsecutiveFailCount() = 0;
  hub->Send(Reports::GameAction_Success{Attempt()});
  ManageStepTimingSending();
}

void LevelReporter::HandleOnLoseGame() {
  if (!player->HasSave()) return;
  // Grows until a win sets it back to 0. Quitting a level leaves it unchanged.
  ++player->GetMemoryCard().analytics.ConsecutiveFailCount();
  hub->Send(Reports::GameAction_Fail{Attempt()});
  ManageStepTimingSending();
}

void LevelReporter::HandleOnQuitLevel() {
  if (!player->HasSave()) return;
  hub->Send(Reports::GameAction_Abandon{Attempt()});
  ManageStepTimingSending();
}

// Reports the playing time, but only once per save for each level and difficulty.
void LevelReporter::ManageStepTimingSending() {
  auto& tallies = player->GetMemoryCard().analytics;
  const int level = player->GetLastLevel(), tier = player->GetDifficulty();
  if (tallies.IsExecutedStepTiming(player->ChosenChapter(), SaveGame::MAIN_TRACK, level, tier)) return;
  hub->Send(Reports::Timing_Step_Timing{player->GetPlayerId(), GetStepElapsetTime(), player->GetMapId(),
                                        level, tier});
  tallies.SetExecutedStepTiming(player->ChosenChapter(), SaveGame::MAIN_TRACK, level, tier);
}

int LevelReporter::GetStepElapsetTime() const {
  // In the default rounding mode, lrint takes the nearest minute and sends halves to the even
  // number: 89 seconds give 1, 90 give 2, and 150 also give 2.
  return static_cast<int>(std::lrint((GetWorld().clock.realTime - stepElapsedInit) / 60));
}

void LevelReporter::SetStepElapsedTimeInit() { stepElapsedInit = GetWorld().clock.realTime; }

// ---- Boosters ----

void LevelReporter::SendPowerUpUsed(const std::string& powerUpName) {
  if (hub->IsReady() && !powerUpName.empty())
    hub->Send(Reports::GameAction_UsePowerUp{{Attempt(), powerUpName}});
  // Stands outside the condition, so a booster counts even if its report was not sent. As the
  // report goes first, the first booster of a level is reported with num_powerups_used at 0.
  ++powerUpsUsedInLevel;
}

void LevelReporter::SendPowerUpCharged(const std::string& powerUpName) const {
  if (hub->IsReady() && !powerUpName.empty())
    hub->Send(Reports::GameAction_ChargePowerUp{{Attempt(), powerUpName}});
}

// ---- Current state ----

Reports::Attempt LevelReporter::Attempt() const {
  return {.playerID = player->GetPlayerId(),
          .mapID = player->GetMapId(),
          .level = player->GetLastLevel(),
          .moves_remaining = GetMovesRemaining(),
          .percent_completed = GetObjectiveCompleted(),
          .tier = player->GetDifficulty(),
          .num_powerups_used = powerUpsUsedInLevel,
          .missionId = GetCurrentMissionTileId()};
}

int LevelReporter::GetMovesRemaining() {
  if (!Match3Manager::IsInstanceValid()) return -1;
  const auto* moves = dynamic_cast<LoseMoves*>(Match3Manager::Instance()->LoseCondition());
  return moves ? moves->RemainingMoves() : -1;
}

float LevelReporter::GetObjectiveCompleted() {
  if (!Match3Manager::IsInstanceValid()) return 0;
  const auto* goals = dynamic_cast<MultipleWinConditions*>(Match3Manager::Instance()->WinConditions());
  if (!goals) return 0;
  // Starts at the upper limit: goals at 0.8 and 0.5 give 0.5, and a list without goals gives 1.
  // Null entries are skipped.
  float least = 1;
  for (const auto& goal : goals->winConditionsList)
    if (goal) least = std::min(least, goal->CalculateObjectiveProgress());
  return least;
}

std::string LevelReporter::GetCurrentMissionTileId() {
  const MissionsManager* missions = MissionsManager::Current();
  // Without a manager the ID stays empty, so the next line returns the text "NULL" and never
  // reaches the null pointer.
  const std::string id = missions ? missions->GetCurrentCollectMissionId() : "";
  return id.empty() ? "NULL" : ToText(missions->GetMissionOrderId(id));
}

}  // namespace qv
