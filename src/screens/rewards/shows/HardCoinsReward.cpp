/*
 * Grants gems and shows them as a swarm of particles that flies from the level's node to the gem
 * counter. Show picks a swarm by amount and limits its size, then MoveParticles sends the swarm's
 * own object ahead as the leader and blends every particle's position towards it. Particles that
 * come close to the counter are removed and reported to Arrive. The payment is made in Grant, so
 * it doesn't depend on the animation.
 */
#include "screens/rewards/shows/HardCoinsReward.h"

#include "core/AudioEventsBroadcaster.h"
#include "data/config/DataConf.h"
#include "economy/store/VirtualPaymentsManager.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/particles/ParticleSystem.h"
#include "screens/hub/window/BrivoBayWindow.h"

namespace qv {

void HardCoinsReward::Describe(ClassDescription& is) {
  is.Named("HardCoinsReward");
  is.Field("particle1", &HardCoinsReward::particle1);
  is.Field("particle2", &HardCoinsReward::particle2);
  is.Field("particle3", &HardCoinsReward::particle3);
  is.Field("particleCollect", &HardCoinsReward::particleCollect);
  is.Field("delayTime", &HardCoinsReward::delayTime);
  is.Field("timeToReach", &HardCoinsReward::timeToReach);
}

void HardCoinsReward::Grant(const Reward& reward) {
  VirtualPaymentsManager::Current().GiftHardCoins(reward.quantity);
}

// The amount is judged by the name of its icon. A name with neither "Minor" nor "Medium" in it
// gets the largest swarm.
const SceneObject& HardCoinsReward::SwarmFor(const Reward& reward) const {
  const std::string size = DataConf::active.settings.GetIconFromKeyAndQuantity(reward.name, reward.quantity);
  if (size.find("Minor") != std::string::npos) return *particle1;
  return size.find("Medium") != std::string::npos ? *particle2 : *particle3;
}

Routine HardCoinsReward::Show(Reward reward) {
  LaunchInitAsyncExecution();
  co_await UntilNoTutorialPlays();
  // Tested after the wait, because the map or the window can change during a tutorial. The code
  // below dereferences the window and the node without further checks.
  if (disableAnimation || !CanFlyTo(&BrivoBayWindow::gemsIconTransform)) co_return;

  const BrivoBayWindow& window = *BrivoBayWindow::Current();
  const vec3 middle = window.gemsBezierTransform->Place().Position();
  const vec3 destination = window.gemsIconTransform->Place().Position();
  auto* swarm = SpawnOverWindows(SwarmFor(reward), SourceOnInterface()).Find<ParticleSystem>();
  // Shows no more particles than gems: with a limit of 20 in the template, 3 gems give 3 particles
  // and 500 gems give 20.
  if (swarm) swarm->most = std::min(swarm->most, reward.quantity);
  AudioEventsBroadcaster::SendAudioEvent("UI_GemsReward_launched");
  LaunchFinishAsyncExecution();
  if (swarm) co_await MoveParticles(swarm, middle, destination);
}

Routine HardCoinsReward::MoveParticles(Ref<ParticleSystem> swarm, vec3 middle, vec3 destination) {
  constexpr float HEAD_START = 0.2f, LONGEST_HESITATION = 0.7f, LONGEST_CHASE = 4, NEAR_ENOUGH = 0.3f;
  co_await Seconds(delayTime);
  // Not awaited, so the leader is already on its way while the gems are handled below.
  MoveAlong(swarm, {middle, destination}, timeToReach).Ease(LINEAR);
  co_await Seconds(HEAD_START);

  // Each gem starts when its timer reaches 0. The further the timer has advanced, the more closely the gem
  // follows the invisible leader.
  std::vector<float> timers;
  // Ends after 4 seconds at the latest, even if some gems never reach the counter. The swarm and
  // the window are tested again in each frame, because either can disappear in between.
  for (float elapsed = 0; elapsed < LONGEST_CHASE && swarm && BrivoBayWindow::Current();) {
    std::vector<Particle>& gems = swarm->particles;
    if (gems.empty()) co_return;
    while (timers.size() < gems.size()) timers.push_back(GetWorld().looks.Range(-LONGEST_HESITATION, 0.0f));
    elapsed += Object().FrameTime();
    // Runs backwards, so that erasing a gem doesn't shift those still to be visited.
    for (auto i = std::ssize(gems); i-- > 0;) {
      // With a timeToReach of 0.7 the divisor is 0.5, so a timer gains 2 per second. A gem that
      // starts at -0.5 isn't pulled for 0.25 seconds and sits on the leader after 0.75. The lower
      // limit keeps the divisor positive for short times.
      timers[i] += Object().FrameTime() / std::max(timeToReach - HEAD_START, 0.01f);
      gems[i].position =
          glm::mix(gems[i].position, swarm->Place().Position(), std::clamp(timers[i], 0.0f, 1.0f));
      if (glm::distance(gems[i].position, destination) >= NEAR_ENOUGH) continue;
      gems.erase(gems.begin() + i);
      // A gem and its timer share an index, so both have to be erased together.
      timers.erase(timers.begin() + i);
      Arrive(destination);
    }
    co_await NextFrame();
  }
}

void HardCoinsReward::Arrive(vec3 destination) {
  SpawnOverWindows(*particleCollect, destination);
  // Every gem gets its own effect, but the counter's punch, the sound and the event come with the
  // first one only.
  if (std::exchange(launched, true)) return;
  PunchScale(BrivoBayWindow::Current()->gemsIconTransform, vec3(0.3f), 0.35f, 1);
  AudioEventsBroadcaster::SendAudioEvent("UI_GemsReward_reached");
  OnCreditRewardReached();
}

}  // namespace qv
