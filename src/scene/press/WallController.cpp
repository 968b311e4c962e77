/*
 * Moves the press walls by driving one animator parameter towards a target. Every request, whether
 * a step, a block or a reset, goes through MoveTo, which sets the target, makes sure that one
 * AnimateWalls routine is running, and triggers the actors and a voice. ForceSetPosition bypasses
 * this and jumps. The configuration must be loaded before the first position is set, as
 * WhenStarted does.
 */
#include "scene/press/WallController.h"

#include "core/AudioEventsBroadcaster.h"
#include "engine/flow/Match3Logic.h"
#include "levelflow/WallPressSteps.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "scene/actors/Cues.h"

namespace qv {

void WallController::WallConfig::Describe(ClassDescription& is) {
  using Self = WallConfig;
  is.Field("aspectRatio", &Self::aspectRatio);
  is.Field("wallIncrement", &Self::wallIncrement);
  is.Field("firstWallIncrement", &Self::firstWallIncrement);
  is.Field("firstStep", &Self::firstStep);
  is.Field("lastStep", &Self::lastStep);
}

void WallController::Describe(ClassDescription& is) {
  using Self = WallController;
  is.Named("WallController");
  is.Field("myAnimator", &Self::myAnimator, is.FROM_OBJECT);
  is.Field("leftGarbageAnimator", &Self::leftGarbageAnimator);
  is.Field("rightGarbageAnimator", &Self::rightGarbageAnimator);
  is.Field("aldritAnimator", &Self::aldritAnimator);
  is.Field("grulkaAnimator", &Self::grulkaAnimator);
  is.Field("hennorakAnimator", &Self::hennorakAnimator);
  is.Field("mivayaAnimator", &Self::mivayaAnimator);
  is.Field("linearMovement", &Self::linearMovement);
  is.Field("speed", &Self::speed);
  is.Field("wallConfigs", &Self::wallConfigs);
  is.Field("characterVoices", &Self::characterVoices);
  is.Method("MoveWall", &Self::MoveWall);
  is.Method("Block", &Self::Block);
  is.Method("ResetWall", &Self::ResetWall);
  is.Method("ForceSetPosition", &Self::ForceSetPosition);
}

void WallController::WhenStarted() {
  LoadWallConfig();
  ForceSetPosition(myWallConfig.firstStep);
  WallPressSteps::OnWallShouldMove.Subscribe(this, [this](int) { MoveWall(); });
  Match3Logic::OnShowObjectivePanel.Subscribe(this, [this] { Start(SpeakUpSoon()); });
}

void WallController::LoadWallConfig() {
  // Without configurations, myWallConfig keeps its zeros, so both the start position and the limit
  // are 0.
  if (wallConfigs.empty()) return LogError("{} has no wall config", OwnerName());
  const auto fitting =
      std::ranges::find(wallConfigs, CustomAspectRatio::GetCurrent(), &WallConfig::aspectRatio);
  myWallConfig = fitting == wallConfigs.end() ? wallConfigs.front() : *fitting;
}

void WallController::MoveWall() {
  // The flag is false only for the first call, which takes firstWallIncrement. With a start of 0,
  // a first increment of 0.2, a wallIncrement of 0.3 and a lastStep of 0.6, the positions are 0.2,
  // 0.5, 0.6 and then 0.6 again.
  const float step =
      std::exchange(firstStep, true) ? myWallConfig.wallIncrement : myWallConfig.firstWallIncrement;
  wallCurrentPosition = std::max(0.0f, std::min(wallCurrentPosition + step, myWallConfig.lastStep));
  MoveTo(wallCurrentPosition);
}

void WallController::ResetWall() {
  wallCurrentPosition = 0;
  MoveTo(0);
}

void WallController::ForceSetPosition(float value) {
  // Setting all three values together leaves a running AnimateWalls no distance to cover, so it
  // ends instead of pulling the walls back.
  wallCurrentPosition = targetValue = currentValue = value;
  SetParameter(myAnimator, "Move", value);
}

void WallController::MoveTo(float value) {
  targetValue = value;
  // A running routine reads targetValue anew in each frame, so it follows the new target. A second
  // one would move the walls twice per frame.
  if (!animatingWalls.IsRunning()) animatingWalls = Start(AnimateWalls());
  for (const Ref<Animator>& hero : {aldritAnimator, grulkaAnimator, hennorakAnimator, mivayaAnimator})
    FireTrigger(hero, "Move");
  PlayNextVoice();
}

Routine WallController::AnimateWalls() {
  ShakeGarbage(true);
  do {
    co_await NextFrame();
    // With speed 5 and a frame of 0.02 s, reach is 0.1. Linear movement covers a distance of 0.25
    // as 0.1, 0.1 and 0.05. Otherwise reach is the fraction of the remaining distance, so the
    // first frame covers 0.025. Its cap of 1 prevents overshooting in long frames.
    const float reach = speed * Object().FrameTime();
    const float left = targetValue - currentValue;
    currentValue += linearMovement ? std::clamp(left, -reach, reach) : left * std::min(reach, 1.0f);
    SetParameter(myAnimator, "Move", currentValue);
  } while (std::abs(targetValue - currentValue) > 1e-4f);
  ShakeGarbage(false);
}

void WallController::ShakeGarbage(bool on) const {
  for (const Ref<Animator>& heap : {leftGarbageAnimator, rightGarbageAnimator})
    SetParameter(heap, "Shaking", on);
}

Routine WallController::SpeakUpSoon() {
  co_await Seconds(5);
  PlayNextVoice();
}

void WallController::PlayNextVoice() {
  // Voices never overlap. A skipped request doesn't advance voicesPlayed, so no voice loses its
  // turn.
  if (characterVoices.empty() || std::ranges::any_of(characterVoices, AudioEventsBroadcaster::IsPlaying))
    return;
  AudioEventsBroadcaster::SendAudioEvent(characterVoices[voicesPlayed++ % characterVoices.size()]);
}

}  // namespace qv
