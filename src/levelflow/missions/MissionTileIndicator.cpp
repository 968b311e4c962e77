/*
 * Displays the mission tiles collected in this level and fills a bar towards the mission's total.
 * SetCount stores the number and raises OnSetCount. Without an animator, label and bar change
 * immediately; with one, the event makes the counter appear, and the display is updated once
 * FullyShown is called.
 */
#include "levelflow/missions/MissionTileIndicator.h"

#include "core/AudioEventsBroadcaster.h"
#include "platform/animate/Animator.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Bar.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"

namespace qv {

void MissionTileIndicator::Describe(ClassDescription& is) {
  is.Named("MissionTileIndicator");
  is.Field("image", &MissionTileIndicator::image);
  is.Field("barProgress", &MissionTileIndicator::barProgress);
  is.Field("label", &MissionTileIndicator::label);
  is.Field("fillTime", &MissionTileIndicator::fillTime);
  is.Field("missiontileaIndicatorAnimator", &MissionTileIndicator::missiontileaIndicatorAnimator,
           is.FROM_OBJECT);
}

void MissionTileIndicator::Init(const Sprite* sprite, int before, int wanted) {
  total = wanted;
  initCount = before;
  image->sprite = sprite;
  barProgress->value = 0;
  // Shows "+0" and fills the bar to the progress made before this level.
  UpdateValuesNow();
}

void MissionTileIndicator::SetCount(int count) {
  collectedInLevel = count;
  UpdateValues();
  OnSetCount();
}

void MissionTileIndicator::UpdateValues() {
  if (!missiontileaIndicatorAnimator) UpdateValuesNow();
}

void MissionTileIndicator::UpdateValuesNow() {
  label->text = Format("+{}", collectedInLevel);
  if (total <= 0) return;
  // With 4 tiles from before, 2 new ones and a total of 12, the bar goes to 0.5. Larger sums stop
  // at 1.
  const float fraction = static_cast<float>(initCount + collectedInLevel) / static_cast<float>(total);
  // End the previous tween, so that two don't change the bar at once.
  filling.Kill();
  filling = ChangeTo(*barProgress, &Bar::value, std::min(fraction, 1.0f), fillTime).Ease(LINEAR);
  filling.Then(this, [this] { OnProgressbarUpdated(); });
}

void MissionTileIndicatorAnimator::Describe(ClassDescription& is) {
  using Self = MissionTileIndicatorAnimator;
  is.Named("MissionTileIndicatorAnimator");
  is.Field("indicator", &Self::indicator, is.FROM_OBJECT);
  is.Field("animator", &Self::animator, is.FROM_OBJECT);
  is.Field("waitTime", &Self::waitTime);
  is.Field("audioEventOnTap", &Self::audioEventOnTap);
  is.Method("FullyShown", &Self::FullyShown);
}

void MissionTileIndicatorAnimator::WhenEnabled() {
  // End the old subscription, so that enabling the component again doesn't handle a count twice.
  counting.End();
  counting = indicator->OnSetCount.Subscribe(this, [this] {
    if (!IsActiveAndEnabled()) return;
    // Restart the wait with each arrival: with a waitTime of 2, tiles at 0 and 1.5 seconds keep
    // the counter visible until 3.5.
    showing.Stop();
    showing = Start(ShowForAWhile());
  });
}

Routine MissionTileIndicatorAnimator::ShowForAWhile() {
  animator->Set("show", true);
  if (!audioEventOnTap.empty()) AudioEventsBroadcaster::SendAudioEvent(audioEventOnTap);
  // If the counter is already visible, update it now instead of waiting for FullyShown.
  if (fullyShown) indicator->UpdateValuesNow();
  co_await Seconds(waitTime);
  // Reset before hiding, so that a tile arriving meanwhile waits for FullyShown again.
  fullyShown = false;
  animator->Set("show", false);
}

void MissionTileIndicatorAnimator::FullyShown() {
  indicator->UpdateValuesNow();
  fullyShown = true;
}

}  // namespace qv
