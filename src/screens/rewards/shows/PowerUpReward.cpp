/*
 * Gives the player power-ups, then sends copies of a particle from the level's node to the
 * power-up icon in the hub's window. Grant hands over the whole amount, and Show is only its
 * picture, so Show can end early without changing what the player receives. The flights overlap,
 * because Show starts each one without waiting for it.
 */
#include "screens/rewards/shows/PowerUpReward.h"

#include <algorithm>

#include "app/atlases/AtlasLoader.h"
#include "data/config/DataConf.h"
#include "economy/store/VirtualPaymentsManager.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"
#include "screens/hub/window/BrivoBayWindow.h"

namespace qv {

void PowerUpReward::Describe(ClassDescription& is) {
  is.Named("PowerUpReward");
  is.Field("particle", &PowerUpReward::particle);
  is.Field("particleCollect", &PowerUpReward::particleCollect);
  is.Field("timeToReach", &PowerUpReward::timeToReach);
  is.Field("timeBetween", &PowerUpReward::timeBetween);
}

void PowerUpReward::Grant(const Reward& reward) {
  VirtualPaymentsManager::Current().GiftPowerUp(reward.name, reward.quantity);
}

Routine PowerUpReward::Show(Reward reward) {
  constexpr int MOST = 5;
  if (disableAnimation || !particle || !CanFlyTo(&BrivoBayWindow::powerUpIconTransform)) co_return;
  const Sprite* picture =
      AtlasLoader::InPlay().GetSpriteFromAtlas(DataConf::inPlay.settings.GetSpriteNameFromKey(reward.name));
  const vec3 start = SourceOnInterface();
  const vec3 end = BrivoBayWindow::Current()->powerUpIconTransform->Place().Position();
  // A quantity of 8 still sends only 5. With the default times, that takes 5 * 0.15 + 0.7 = 1.45
  // seconds.
  for (int sent = 0; sent < std::min(reward.quantity, MOST); ++sent) {
    SceneObject& powerUp = SpawnOverWindows(*particle, start);
    powerUp.Find<SpriteRenderer>()->sprite = picture;
    Start(FlyToCounter(powerUp, end, vec3(0, 0.8f, 0), timeToReach, *particleCollect));
    co_await Seconds(timeBetween);
  }
  co_await Seconds(timeToReach);
}

}  // namespace qv
