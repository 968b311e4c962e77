/*
 * Combines several goals into one that is won when all of them are achieved, and awards stars for
 * the score. InitComponent silences and starts the goals, after which EachFrame polls them and
 * raises the win once. Score updates run separately and compare the old and new score with the
 * tiers. QVMultipleWinCondition delays the polling until the game has started and picks a target
 * score from the player's earlier result.
 */
#include "levelflow/goals/MultipleWinConditions.h"

#include <algorithm>

#include "data/BlackBoard.h"
#include "engine/flow/Match3Logic.h"
#include "levelflow/ILevelServices.h"
#include "levelflow/goals/WinScore.h"
#include "levelflow/score/ScoreSystem.h"
#include "platform/describe/Describe.h"

namespace qv {

void MultipleWinConditions::Describe(ClassDescription& is) {
  is.Extends<AbstractWinCondition>();
  is.Named("MultipleWinConditions");
  is.Field("winConditionsList", &MultipleWinConditions::winConditionsList);
  is.Field("tiers", &MultipleWinConditions::tiers);
}

// ---- Goals ----

void MultipleWinConditions::Clear() {
  winConditionsList.clear();
  // Destroys every child of this object, so nothing that must survive a rebuild may be placed
  // below it.
  for (SceneObject* child : Object().Children()) child->Destroy();
}

SceneObject& MultipleWinConditions::NewGoalObject(const std::string& name) {
  return GetWorld().NewObject(name, &Object());
}

void MultipleWinConditions::InitComponent() {
  AbstractWinCondition::InitComponent();
  for (const Ref<AbstractWinCondition>& goal : winConditionsList) {
    // Must be set before the goal is initialized, because a goal may test for a win during its own
    // InitComponent, as SequenceWinCondition does. The win is raised here for all goals together.
    goal->dontRaiseWin = true;
    goal->InitComponent();
  }
  isPlayed = true;
  ScoreSystem::OnScoreUpdated.Subscribe(&listening, [this] { OnScoreUpdated(); });
}

void MultipleWinConditions::EachFrame() {
  if (!isPlayed || !Check()) return;
  // Cleared before the event is raised, so the win is reported once even if a handler causes
  // another check.
  isPlayed = false;
  RaiseOnWinChecked();
}

bool MultipleWinConditions::Check() { return !winBlock.IsHeld() && AreAllAchieved(); }

bool MultipleWinConditions::AreAllAchieved() const {
  // An empty list counts as achieved, which agrees with the progress of 1 that is reported for it.
  return std::ranges::all_of(
      winConditionsList, [](const Ref<AbstractWinCondition>& goal) { return goal->IsConditionAchieved(); });
}

float MultipleWinConditions::CalculateObjectiveProgress() const {
  if (winConditionsList.empty()) return 1;
  float sum = 0;
  for (const Ref<AbstractWinCondition>& goal : winConditionsList) sum += goal->CalculateObjectiveProgress();
  // Each goal has the same weight, whatever its size: one finished goal and one half done give
  // 0.75.
  return sum / static_cast<float>(winConditionsList.size());
}

std::vector<AbstractWinCondition*> MultipleWinConditions::GetWinConditions() {
  std::vector<AbstractWinCondition*> all;
  for (const Ref<AbstractWinCondition>& goal : winConditionsList)
    all.push_back(goal->GetWinConditions().front());
  return all;
}

std::vector<GoalData> MultipleWinConditions::GetCondition() {
  std::vector<GoalData> all;
  for (const Ref<AbstractWinCondition>& goal : winConditionsList) all.push_back(goal->GetCondition().front());
  return all;
}

std::string MultipleWinConditions::CheckErrors() const {
  std::string errors;
  for (const Ref<AbstractWinCondition>& goal : winConditionsList) {
    const std::string error = goal->CheckErrors();
    // Joins the messages with a separator only between them, as in "first; second". Goals without
    // errors leave no gap.
    if (!error.empty()) errors += (errors.empty() ? "" : "; ") + error;
  }
  return errors;
}

// ---- Stars ----

void MultipleWinConditions::SetWinScore(WinScore* goal) { winScore = goal; }

int MultipleWinConditions::BestScore() const { return winScore ? winScore->bestScore : bestScore; }

void MultipleWinConditions::OnScoreUpdated() {
  // A WinScore goal does this work itself, so stars aren't announced twice.
  if (winScore) return;
  const int score = Match3Manager::Instance()->scoreSystem->Score();
  // One update can pass several tiers. With the default tiers, a step from 15000 to 45000
  // announces stars 1 and 2, and the next update starts from 45000, so they aren't announced
  // again.
  for (std::size_t star = 0; star < tiers.size(); ++star)
    if (oldScore < tiers[star] && tiers[star] <= score)
      LaunchNewStartReachedEvent(static_cast<int>(star) + 1);
  oldScore = score;
  bestScore = std::max(bestScore, score);
}

// ---- QVMultipleWinCondition ----

void QVMultipleWinCondition::Describe(ClassDescription& is) {
  is.Extends<MultipleWinConditions>();
  is.Named("QVMultipleWinCondition");
}

void QVMultipleWinCondition::InitComponent() {
  MultipleWinConditions::InitComponent();
  SetDifficulty();
  Match3Logic::OnStartGame.Subscribe(&listening, [this](int) { hasBoardBegun = true; });
}

// Waits until the board has started, because a win reported while the board is still appearing would be
// ignored.
void QVMultipleWinCondition::EachFrame() {
  if (hasBoardBegun) MultipleWinConditions::EachFrame();
}

// Sets the target score, which is higher if the level has been won before.
void QVMultipleWinCondition::SetDifficulty() {
  const BlackBoard& board = *BlackBoard::Instance();
  const ILevelServices* services = ILevelServices::Current();
  const auto before = services ? services->ResultOf(board.chapterName, board.levelNumber - 1) : std::nullopt;
  // Without services or an earlier result, the difficulty is 0. With the default tiers, the target
  // is then 20000, or 40000 if the level has already earned a star.
  difficulty = before && before->stars > 0 ? 1 : 0;
  targetScore = tiers[static_cast<std::size_t>(difficulty)];
}

}  // namespace qv
