/*
 * Carries a collected reward from its place to an icon in the hub's window. MoveTo looks up the
 * flight settings and the destination for the exit case, then picks one of four ways to leave:
 * shrinking on the spot, a burst of gems, or a curved path with or without shrinking. All four end
 * in Arrive, which refreshes the counters, and in hiding the object. The settings come from a
 * DooberingEditConfig, whose entries are read by pointer during the flight, so it must stay alive
 * and unchanged until then.
 */
#include "screens/rewards/items/BaseReward.h"

#include "core/AudioEventsBroadcaster.h"
#include "core/GameNames.h"
#include "platform/animate/Tweens.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "screens/hub/counters/CurrencyCounters.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/rewards/OverWindows.h"

namespace qv {

const EnumNames& NamesOf(BaseReward::Cases) {
  // The names stand in the order of the enum, so a new case needs its name at the same position in
  // this list.
  static const EnumNames names{
      "None",          "GemsFromUi",     "LivesFromUi",         "CharactersFromUi", "PowerUpFromUi",
      "GemsFromChest", "LivesFromChest", "CharactersFromChest", "PowerUpFromChest"};
  return names;
}

Routine BaseReward::MoveTo(const DooberingEditConfig* configuration, Cases exitCase) {
  const DooberingConfiguration* data = configuration->GetConfig(exitCase);
  SceneObject* destination = GetDestination(exitCase);
  if (!data || !destination) {
    co_await ScaleTo(this, 0.0f, 0.2f);
  } else if (exitCase == Cases::GemsFromUi || exitCase == Cases::GemsFromChest) {
    // Not awaited, so the reward shrinks in place while the separate gem particles fly from its
    // position.
    DoScaleDown(*data);
    co_await FlyGems(Place().Position(), destination, quantity);
  } else if (exitCase == Cases::PowerUpFromChest) {
    // Power-ups from a chest keep their size. The random delay prevents them from arriving all at once.
    const float lag = GetWorld().looks.Range(0.0f, 0.3f);
    // The delay lengthens the flight rather than postponing it: with a traslationTime of 0.7,
    // flights take between 0.7 and 1.0 seconds.
    co_await DoPath(destination->Place().Position(), data->traslationTime + lag, data);
  } else {
    DoScaleDown(*data);
    co_await DoPath(destination->Place().Position(), data->traslationTime, data);
  }
  // Also reached when the reward only shrank away, so the counters are refreshed in that case too
  // if the window exists.
  Arrive();
  Object().SetActive(false);
}

SceneObject* BaseReward::GetDestination(Cases exitCase) const {
  const BrivoBayWindow* window = BrivoBayWindow::Current();
  if (!window) return nullptr;
  switch (exitCase) {
    case Cases::GemsFromUi:
    case Cases::GemsFromChest:
      return window->gemsIconTransform.Get();
    case Cases::LivesFromUi:
    case Cases::LivesFromChest:
      return window->batteriesIconTransform.Get();
    case Cases::CharactersFromUi:
    case Cases::CharactersFromChest:
      return window->albumIconTransform.Get();
    case Cases::PowerUpFromUi:
    case Cases::PowerUpFromChest:
      // Soft coins share the power-up cases, so only the reward's name tells which of the two
      // icons is the target.
      return (rewardName == GameNames::SOFT_COIN_KEY ? window->shardIconTransform
                                                     : window->powerUpIconTransform)
          .Get();
    case Cases::None:
      break;
  }
  return nullptr;
}

void BaseReward::DoScaleDown(const DooberingConfiguration& data) {
  // The factor applies to the current scale, not to the original size: a reward at 0.5 with a
  // finalScale of 0.4 ends at 0.2.
  ScaleTo(this, Place().LocalScale() * data.finalScale, data.scaleTime).Ease(IN_SINE);
}

Routine BaseReward::DoPath(vec3 target, float seconds, const DooberingConfiguration* data) {
  const vec3 way = target - Place().Position();
  // Turns the way by a quarter in the xy plane. From (0, 0) to (10, 0) with a deviation of 0.2,
  // the bend is (0, 2), so the path passes (0, 2) before it heads for the target.
  const vec3 bend = vec3(-way.y, way.x, way.z) * data->deviation;
  const std::vector<vec3> path{Place().Position() + bend, target};
  co_await MoveAlong(this, path, seconds).Ease(data->traslationEaseCurve);
}

void BaseReward::Arrive() const {
  // Looked up again because the window may have gone during the flight; then there is neither a
  // counter to update nor a sound.
  const BrivoBayWindow* window = BrivoBayWindow::Current();
  if (!window) return;
  const bool areGems = rewardName == GameNames::HARD_COIN_KEY;
  if (areGems) window->gemsUiController->UpdateGemsCounter();
  if (rewardName == GameNames::SOFT_COIN_KEY) window->memoryShardUiController->UpdateMemoryShardCounter();
  AudioEventsBroadcaster::SendAudioEvent(areGems ? "UI_GemsReward_reached" : "UI_ShardReward_reached");
}

void DooberingConfiguration::Describe(ClassDescription& is) {
  is.Field("exitUI", &DooberingConfiguration::exitUI);
  is.Field("traslationTime", &DooberingConfiguration::traslationTime);
  is.Field("deviation", &DooberingConfiguration::deviation);
  is.Field("traslationEaseCurve", &DooberingConfiguration::traslationEaseCurve);
  is.Field("scaleTime", &DooberingConfiguration::scaleTime);
  is.Field("finalScale", &DooberingConfiguration::finalScale);
}

void DooberingEditConfig::Describe(ClassDescription& is) {
  is.Named("DooberingEditConfig");
  is.Field("config", &DooberingEditConfig::config);
}

const DooberingConfiguration* DooberingEditConfig::GetConfig(BaseReward::Cases exitCase) const {
  // The first entry wins if a case is listed twice. The result points into the vector, so adding
  // or removing entries can invalidate it.
  const auto found = std::ranges::find(config, exitCase, &DooberingConfiguration::exitUI);
  if (found != config.end()) return &*found;
  LogError("Case " + NameOf(exitCase) + " no defined");
  return nullptr;
}

}  // namespace qv
