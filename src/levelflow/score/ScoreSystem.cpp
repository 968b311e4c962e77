/*
 * Adds up the points from tiles, board pieces and the free fall, and runs the cascade multiplier
 * that raises them. Score events arrive at AddPoints and pass through the virtual
 * CalculateNewPoints to SetScore, which notifies the listeners. Each round of destroyed matches
 * raises the multiplier up to its maximum and restarts a countdown. A destroyed tile refills the
 * countdown, and when it runs out the multiplier returns to 1.
 */
#include "levelflow/score/ScoreSystem.h"

#include <algorithm>

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/goals/AbstractWinCondition.h"
#include "core/texts/Localization.h"
#include "engine/flow/Match3Configuration.h"
#include "engine/flow/Match3Logic.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/goals/WinScore.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/system/NumberFormat.h"

namespace qv {

void ScoreSystem::Describe(ClassDescription& is) { is.Named("ScoreSystem"); }

void ScoreSystem::InitComponent() {
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(this, &ScoreSystem::HandleOnAnyTileDestroyed);
  Match3Logic::OnFreeFallPieceCreated.Subscribe(this, &ScoreSystem::AddPoints);
  Match3Logic::OnDestroyLastFoundMatches.Subscribe(this, &ScoreSystem::HandleOnDestroyLastFoundMatches);
  AbstractTile::OnAddScore.Subscribe(this, &ScoreSystem::AddPoints);
  AbstractBoardPiece::OnAddScore.Subscribe(this, &ScoreSystem::AddPoints);
  Match3Logic::OnCurrentBoardCleaned.Subscribe(this, &ScoreSystem::HandleOnCurrentBoardCleaned);

  const Match3Configuration& tuning = *Match3Manager::Instance()->configuration;
  multiplierWait = tuning.scoreMultiplierWait;
  maxMultiplier = tuning.scoreMaxMultiplier;
  ResetMultiplier();
  SetScore(0);
}

// ---- Points ----

void ScoreSystem::SetScore(int newScore) {
  score = newScore;
  OnScoreUpdated();
}

int ScoreSystem::AddScore(int points, bool multiplied) {
  SetScore(score + CalculateNewPoints(points, multiplied));
  return score;
}

int ScoreSystem::CalculateNewPoints(int basePoints, bool applyMultiplier) const {
  // 100 base points at multiplier 3 give 100 + 50 * 2 = 200.
  return applyMultiplier ? basePoints + 50 * (multiplier - 1) : basePoints;
}

std::string ScoreSystem::FormatScore(int score) {
  std::string separator = Localization::Get("SCORE_SEPARATOR");
  if (separator == "<SPACE>") separator = " ";
  std::string text;
  // The en-US format groups digits with commas, and each comma is then replaced. With a space as
  // separator, 1234567 becomes 1 234 567.
  for (const char sign : FormatNumber(static_cast<long long>(score), "en-US"))
    text += sign == ',' ? separator : std::string(1, sign);
  return text;
}

// ---- The multiplier ----

void ScoreSystem::HandleOnDestroyLastFoundMatches() {
  multiplier = std::min(multiplier + 1, maxMultiplier);
  // Stops the old countdown first, because two running at once would both subtract from
  // timeToWait.
  cascadeEnd.Stop();
  cascadeEnd = Start(EndCascade());
}

Routine ScoreSystem::EndCascade() {
  // HandleOnAnyTileDestroyed refills timeToWait while this loop runs, which prolongs the cascade
  // without a new routine.
  for (ResetCountDown(); timeToWait > 0; timeToWait -= GetWorld().clock.frameTime) co_await NextFrame();
  multiplier = 1;
}

void ScoreSystem::ResetMultiplier() {
  cascadeEnd.Stop();
  multiplier = 1;
}

// ---- QVScoreSystem ----

void QVScoreSystem::Describe(ClassDescription& is) { is.Named("QVScoreSystem"); }

int QVScoreSystem::CalculateNewPoints(int basePoints, bool applyMultiplier) const {
  // 100 base points at multiplier 3 give 300. The floor of 1 keeps the base points intact if
  // SetMultiplier was given 0 or less.
  return applyMultiplier ? basePoints * std::max(Multiplier(), 1) : basePoints;
}

void QVScoreSystem::HandleOnCurrentBoardCleaned(int) {
  AbstractWinCondition* goals = Match3Manager::Instance()->WinConditions();
  const auto all = goals ? goals->GetWinConditions() : std::vector<AbstractWinCondition*>();
  // Only the first goal decides. Without goals the list is empty and the score is kept.
  if (!all.empty() && dynamic_cast<QVWinScore*>(all.front())) SetScore(0);
}

}  // namespace qv
