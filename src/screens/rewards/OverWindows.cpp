/*
 * Brings objects from the scene in front of the windows and flies gems to a counter there. The
 * other functions take the camera, distance, layer and order from the window manager's canvas, so
 * they need that canvas to exist. FlyGems builds on them: it creates a swarm, lifts it above the
 * windows and then waits until the swarm reports its arrival.
 */
#include "screens/rewards/OverWindows.h"

#include <algorithm>

#include "characters/flights/Transient.h"
#include "core/AudioEventsBroadcaster.h"
#include "levelflow/counters/SendObjectToUI.h"
#include "platform/content/Template.h"
#include "platform/draw/Camera.h"
#include "platform/interface/Canvas.h"
#include "platform/object/World.h"
#include "platform/particles/ParticleSystem.h"
#include "ui/manager/WindowManager.h"

namespace qv {

Camera& InterfaceCamera() { return WindowManager::Instance()->GetCanvas()->ViewedBy(); }

vec3 InterfacePoint(vec3 place, const Camera& seenBy) {
  // Keeps only x and y of the screen position; the depth seen by the other camera is replaced with
  // the canvas distance.
  const vec2 pixel(seenBy.WorldToScreen(place));
  return InterfaceCamera().ScreenToWorld({pixel, WindowManager::Instance()->GetCanvas()->distance});
}

void ShowOverWindows(SceneObject& object) {
  const Canvas& canvas = *WindowManager::Instance()->GetCanvas();
  for (Renderer* part : object.FindAllInTree<Renderer>(Search::ALL)) {
    part->viewer = canvas.ViewedBy();
    part->sortingLayer = canvas.sortingLayer;
    // Adding keeps the parts in order among themselves: with a canvas order of 10, parts at 0 and
    // 2 become 11 and 13. A second call on the same object would add the offset again.
    part->order += canvas.order + 1;
  }
}

Routine FlyGems(vec3 from, Ref<SceneObject> counter, int count) {
  const auto* model = FindTemplate<SendParticleToUI>("templates/Game/Items/Gems_Chest_Reward");
  // Without the template the routine ends at once, so a caller waiting for it simply goes on.
  if (!model) co_return;
  SendParticleToUI& swarm = World::Current().Instantiate(*model);
  swarm.Object().pace = Pace::REAL;  // keep moving while the level below the shop is paused
  swarm.Place().SetPosition(from);
  swarm.InstantiateObjects({FindTemplate("templates/High_Reward_Gems_Chest")});
  // Takes the smaller limit: with a limit of 20, a count of 5 gives 5 and a count of 50 stays at
  // 20.
  for (auto* gems : swarm.Object().FindAllInTree<ParticleSystem>()) gems->most = std::min(gems->most, count);
  ShowOverWindows(swarm.Object());
  AudioEventsBroadcaster::SendAudioEvent("UI_GemsReward_launched");

  Transient gems(swarm.Object());
  // Shared with the callback, so the flag still exists if the callback runs after this routine has
  // been stopped.
  const auto areIn = std::make_shared<bool>(false);
  swarm.MoveObject(*counter, InterfaceCamera(), InterfaceCamera(), [areIn] { *areIn = true; });
  while (gems.object && !*areIn) co_await NextFrame();
  gems.object = nullptr;  // don't destroy the object yet, because the sparkle at the counter is still visible
}

}  // namespace qv
