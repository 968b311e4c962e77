/*
 * Wins a level by score and announces the stars on the way. InitComponent first settles the three
 * star scores, then the target, and only then subscribes. Score updates and checks of the lose
 * condition both lead to OnScoreUpdated, which launches the star events and calls CheckWin.
 * QVWinScore changes which star score is the target, through the virtual ChooseTargetScore.
 */
#include "levelflow/goals/WinScore.h"

#include <algorithm>

#include "board/Match3BoardRenderer.h"
#include "board/goals/AbstractLoseCondition.h"
#include "data/BlackBoard.h"
#include "data/config/TweaksSystem.h"
#include "levelflow/score/ScoreSystem.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

int CurrentScore() { return Match3Manager::Instance()->scoreSystem->Score(); }

}  // namespace

void WinScore::Describe(ClassDescription& is) {
  is.Extends<AbstractWinCondition>();
  is.Named("WinScore");
  // The key targetScore fills the first star score. The member targetScore is not read from data
  // but computed in InitComponent.
  is.Field("targetScore", &WinScore::targetScore1Stars);
  is.Field("targetScore2Stars", &WinScore::targetScore2Stars);
  is.Field("targetScore3Stars", &WinScore::targetScore3Stars);
}

void WinScore::InitComponent() {
  AbstractWinCondition::InitComponent();
  int star = 0;
  // For level 12 the keys are Level12Star1 to Level12Star3. The level's own score is passed along
  // as the second argument.
  for (int* target : {&targetScore1Stars, &targetScore2Stars, &targetScore3Stars})
    *target = TweaksSystem::Instance().IntValue(
        Format("Level{}Star{}", Match3BoardRenderer::levelIdx, ++star), *target);
  // Must follow the loop above, so that the target is chosen from the final star scores.
  targetScore = ChooseTargetScore();
  ScoreSystem::OnScoreUpdated.Subscribe(&listening, [this] { OnScoreUpdated(); });
  if (AbstractLoseCondition* lose = Match3Manager::Instance()->LoseCondition())
    lose->OnLoseChecked.Subscribe(&listening, [this] { OnScoreUpdated(); });
}

void WinScore::OnScoreUpdated() {
  const int score = CurrentScore();
  int star = 0;
  for (const int target : {targetScore1Stars, targetScore2Stars, targetScore3Stars}) {
    ++star;
    // A star is announced only when the score passes its target between two calls. With the
    // default targets, a jump from 15000 to 45000 launches stars 1 and 2, and a second call at
    // 45000 launches none, because oldScore has caught up.
    if (oldScore < target && target <= score) LaunchNewStartReachedEvent(star);
  }
  oldScore = score;
  bestScore = std::max(bestScore, score);
  CheckWin();
}

bool WinScore::Check() {
  // Comes before the comparison so that it also runs while the score is still below targetScore.
  UpdateMinimumWinRequirement();
  return CurrentScore() >= targetScore;
}

void WinScore::UpdateMinimumWinRequirement() {
  const AbstractLoseCondition* lose = Match3Manager::Instance()->LoseCondition();
  // A negative value means that nothing is recorded yet. The remaining moves are taken when the
  // first star score is reached, even if targetScore is higher, and a value of 0 or more is not
  // overwritten here.
  if (cachedRemainingPlayAmount < 0 && CurrentScore() >= targetScore1Stars && lose && lose->CountsMoves())
    cachedRemainingPlayAmount = lose->RemainingMoves();
}

float WinScore::CalculateObjectiveProgress() const {
  // Avoids dividing by zero when no score is required.
  if (targetScore1Stars <= 0) return 1;
  return static_cast<float>(CurrentScore()) / static_cast<float>(targetScore1Stars);
}

std::string WinScore::CheckErrors() const {
  const bool areInOrder = 0 < targetScore1Stars && targetScore1Stars <= targetScore2Stars &&
                          targetScore2Stars <= targetScore3Stars;
  return areInOrder ? "" : "Win Score: Check the tiers, there are incongruences";
}

std::vector<GoalData> WinScore::GetCondition() {
  GoalData data;
  data.numbers = {targetScore1Stars, targetScore2Stars, targetScore3Stars};
  return {data};
}

void QVWinScore::Describe(ClassDescription& is) {
  is.Extends<WinScore>();
  is.Named("QVWinScore");
  is.Field("targetScore1Stars", &QVWinScore::targetScore1Stars);
}

void QVWinScore::InitComponent() {
  // Must come before the base call, which calls ChooseTargetScore and so reads the difficulty.
  difficulty = BlackBoard::Instance()->difficulty;
  WinScore::InitComponent();
}

int QVWinScore::ChooseTargetScore() const {
  // Values other than 1 and 2 fall back to the first star score.
  return difficulty == 1 ? targetScore2Stars : difficulty == 2 ? targetScore3Stars : targetScore1Stars;
}

WinConditionStatusData QVWinScore::GetWinConditionStatus() const {
  return {{.remaining = targetScore, .isScore = true}};
}

}  // namespace qv
