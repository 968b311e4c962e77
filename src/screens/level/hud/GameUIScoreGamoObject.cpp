/*
 * Keeps the score label, the bar and the star in step with the score. Each score event runs
 * UpdateScore, which reads the score and the target afresh, restarts the filling of the bar and
 * passes on whether the target is reached. SetReached acts only when that answer changes.
 */
#include "screens/level/hud/GameUIScoreGamoObject.h"

#include <algorithm>

#include "core/AudioEventsBroadcaster.h"
#include "engine/flow/BoardSpace.h"
#include "levelflow/goals/MultipleWinConditions.h"
#include "levelflow/score/ScoreSystem.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Bar.h"
#include "ui/widgets/SmallWidgets.h"

namespace qv {

void GameUIScoreGamoObject::Describe(ClassDescription& is) {
  is.Named("GameUIScoreGamoObject");
  is.Field("ScoreGO", &GameUIScoreGamoObject::ScoreGO);
  is.Field("scoreLabel", &GameUIScoreGamoObject::scoreLabel, is.FROM_TREE);
  is.Field("progressBar", &GameUIScoreGamoObject::progressBar, is.FROM_TREE);
  is.Field("star", &GameUIScoreGamoObject::star);
  is.Field("starEffect", &GameUIScoreGamoObject::starEffect);
}

void GameUIScoreGamoObject::WhenCreated() {
  scoreLabel->format = ScoreSystem::FormatScore;
  ScoreSystem::OnScoreUpdated.Subscribe(this, &GameUIScoreGamoObject::UpdateScore);
}

void GameUIScoreGamoObject::UpdateScore() {
  const Match3Manager& engine = *Match3Manager::Instance();
  const auto* goals = dynamic_cast<const QVMultipleWinCondition*>(engine.WinConditions());
  if (!goals || !engine.scoreSystem) return;
  const int score = engine.scoreSystem->Score();
  scoreLabel->SetCounter(score);
  // The lower limit of 1 avoids a division by zero when there is no target. A score of 750 out of
  // 1000 gives 0.75.
  const float fraction = static_cast<float>(score) / static_cast<float>(std::max(1, goals->targetScore));
  // Stops the previous tween first, so that two of them don't move the bar at the same time.
  filling.Kill();
  filling = FillTo(progressBar, std::clamp(fraction, 0.0f, 1.0f), 0.3f);
  SetReached(fraction >= 1);
}

void GameUIScoreGamoObject::SetReached(bool isReached) {
  // Without this check, the sound and the effects would play again for each point scored above the
  // target. The flag starts as false, so a first score below the target leaves the star as it is.
  if (std::exchange(hasReachedScore, isReached) == isReached) return;
  star->SetActive(isReached);
  if (!isReached) return;
  AudioEventsBroadcaster::SendAudioEvent("UI_Target_Reached");
  PunchScale(progressBar, vec3(0.15f, 0.5f, 0), 0.6f);
  ShowOnBoard(starEffect, ProjectOntoBoard(*star), 2);
}

void GameUIScoreGamoObject::SetScoreGOVisible(bool visible) {
  for (const Ref<SceneObject>& part : ScoreGO) part->SetActive(visible);
}

}  // namespace qv
