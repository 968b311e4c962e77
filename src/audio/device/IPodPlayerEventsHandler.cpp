/*
 * Polls the device's music player and tells listeners about its state. WhenCreated admits one
 * instance and keeps it across scenes, WhenStarted begins the endless polling, and WhenPaused adds
 * one extra check after a resume. These paths all end in CheckIPodState.
 */
#include "audio/device/IPodPlayerEventsHandler.h"

#include "core/log/Debug.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void IPodPlayerEventsHandler::Describe(ClassDescription& is) {
  is.Named("IPodPlayerEventsHandler");
  is.Field("updateDelay", &IPodPlayerEventsHandler::updateDelay);
}

IPodPlayerEventsHandler* IPodPlayerEventsHandler::Instance() {
  // Relies on WhenCreated setting `instance` while the component is being added. Without a music
  // player it stays null.
  if (!instance) World::Current().NewObject("IPodPlayerEventsHandler").Add<IPodPlayerEventsHandler>();
  return instance.Get();
}

void IPodPlayerEventsHandler::WhenCreated() {
  if (!IPodPlayerEventsBinding::HasPlayer()) return Object().Destroy();
  if (instance) {
    Debug::LogWarning("[IPodPlayerEventsHandler] Multiple instances of this singleton found! In scene: " +
                      GetWorld().ActiveScene().name);
    return Object().Destroy();
  }
  instance = this;
  GetWorld().KeepAcrossScenes(Object());
}

void IPodPlayerEventsHandler::WhenStarted() {
  // An object that WhenCreated has rejected must not start polling.
  if (instance.Get() != this) return;
  CheckIPodState();
  Start(UpdateIPodState());
}

// Checks again two seconds after the game has resumed, because the device takes a moment to report the state
// of its music player.
void IPodPlayerEventsHandler::WhenPaused(bool paused) {
  if (paused) return;
  delayedCheck.Stop();
  delayedCheck = Start(CheckIPodStateAfterDelay(2));
}

void IPodPlayerEventsHandler::SetIsIPodPlaying(bool isPlaying) {
  // The new value is stored before the event is raised, so listeners that call IsIPodPlaying see
  // it. Setting the same value again raises nothing.
  if (std::exchange(isIPodPlaying, isPlaying) != isPlaying) OnIPodPlayStateChanged(isPlaying);
}

void IPodPlayerEventsHandler::CheckIPodState() {
  SetIsIPodPlaying(IPodPlayerEventsBinding::IsIPodPlaying());
  OnIPodPlayStatusChecked();
}

Routine IPodPlayerEventsHandler::UpdateIPodState() {
  // Copies updateDelay once, so later changes to the field don't affect a running loop.
  for (const float delay = updateDelay;;) co_await CheckIPodStateAfterDelay(delay);
}

Routine IPodPlayerEventsHandler::CheckIPodStateAfterDelay(float delay) {
  co_await Seconds(delay);
  CheckIPodState();
}

}  // namespace qv
