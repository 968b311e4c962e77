/*
 * Sends the gems of a tutorial gift to the gem counter and then removes the gift.
 * MoveItemToDestination moves the object to the windows' canvas and starts MoveGems, which
 * launches the gems at intervals, has the rewards checked, refreshes the window and finally
 * destroys the object. The tweens started by Launch run on their own, so the timing fields have to
 * fit together.
 */
#include "screens/rewards/items/GemController.h"

#include "app/QVManager.h"
#include "economy/rewards/RewardController.h"
#include "platform/animate/Animator.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Canvas.h"
#include "platform/particles/ParticleSystem.h"
#include "screens/hub/window/BrivoBayWindow.h"

namespace qv {

void RewardUIController::Describe(ClassDescription& is) { is.Named("RewardUIController"); }

Routine RewardUIController::DestroyThis(float destroyTime) {
  co_await Seconds(destroyTime);
  Object().Destroy();
}

void GemController::Describe(ClassDescription& is) {
  is.Extends<RewardUIController>();
  is.Named("GemController");
  is.Field("gems", &GemController::gems);
  is.Field("gemsExitParticles", &GemController::gemsExitParticles);
  is.Field("memoryShardParticle", &GemController::memoryShardParticle);
  is.Field("gemsAnimator", &GemController::gemsAnimator);
  is.Field("duration", &GemController::duration);
  is.Field("durationBetweenGems", &GemController::durationBetweenGems);
  is.Field("destroyTime", &GemController::destroyTime);
  is.Field("finalScale", &GemController::finalScale);
  is.Field("movementCurve", &GemController::movementCurve);
  is.Field("scaleCurve", &GemController::scaleCurve);
}

void GemController::MoveItemToDestination() {
  // Detach the gems from the panel, because it is destroyed before they arrive.
  Object().SetParent(&WindowManager::Instance()->GetCanvas()->Object());
  Start(MoveGems());
}

Routine GemController::MoveGems() {
  // Stops the animator first, since it would otherwise compete with the tweens for the gems'
  // positions and scales.
  if (gemsAnimator) gemsAnimator->SetEnabled(false);
  // Without the window no gem flies, but the rewards are still checked and the object is still
  // destroyed.
  if (const BrivoBayWindow* window = BrivoBayWindow::Current()) {
    const vec3 destination = window->gemsIconTransform->Place().Position();
    memoryShardParticle->Place().SetPosition(destination);
    for (std::size_t i = 0; i < gems.size(); ++i) {
      Launch(i, destination);
      // Also waits after the last gem: three gems at 0.2 seconds start at 0, 0.2 and 0.4, and the
      // rewards are checked at 0.6.
      co_await Seconds(durationBetweenGems);
    }
  }
  QVManager::Instance()->rewardController->CheckRewardsQuietly();
  if (BrivoBayWindow* window = BrivoBayWindow::Current()) window->UpdateUI();
  // The last gem started one interval earlier, so destroyTime plus durationBetweenGems must cover
  // duration. The defaults give 1.2 against 0.9 seconds.
  co_await DestroyThis(destroyTime);
}

void GemController::Launch(std::size_t index, vec3 destination) {
  SceneObject& gem = *gems[index];
  // Scaling takes as long as the movement, so the particle plays as the gem reaches the counter.
  ScaleTo(gem, finalScale, duration).Ease(scaleCurve).Then(this, [this] { memoryShardParticle->Play(); });
  if (index < gemsExitParticles.size()) gemsExitParticles[index]->Play();
  // The middle point lies on the straight line: from (0, 0) to (8, 4) the gem passes (4, 2).
  MoveAlong(gem, {(gem.Place().Position() + destination) / 2.0f, destination}, duration).Ease(movementCurve);
}

}  // namespace qv
