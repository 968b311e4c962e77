/*
 * Stretches the time between frames when little happens. Run adds up the calm time, which system
 * events reset, and WaitForNextFrame uses it to choose the length of a frame. A resting picture
 * additionally waits for events, even without a frame limit.
 */
#include "platform/screen/FramePace.h"

#include <algorithm>
#include <thread>

#include "platform/draw/Drawing.h"
#include "platform/screen/Screen.h"

namespace qv {

namespace {

constexpr int STILL_FRAMES_BEFORE_REST = 30;
constexpr int RESTING_FRAME_MILLISECONDS = 66;
constexpr float CALM_SECONDS_BEFORE_IDLING = 1.5f;

}  // namespace

FramePace::FramePace(World& world) : world(world) {
  Screen::Main().onSystemEvent.Subscribe(&listening, [this](const SDL_Event&) { calmSeconds = 0; });
}

void FramePace::Run() {
  calmSeconds = calm.IsHeld() && !lively.IsHeld() ? calmSeconds + world.clock.realFrameTime : 0;
}

bool FramePace::IsIdling() const { return mayIdle && calmSeconds > CALM_SECONDS_BEFORE_IDLING; }

bool FramePace::IsResting() const {
  return Screen::Main().IsOpen() &&
         (world.IsPaused() || world.Get<Drawing>().StillFrames() >= STILL_FRAMES_BEFORE_REST);
}

void FramePace::WaitForNextFrame() {
  using namespace std::chrono;
  // The event that ends this wait stays in the queue for Screen::Listen.
  if (IsResting()) Screen::Main().WaitForEvents(RESTING_FRAME_MILLISECONDS);
  if (framesPerSecond <= 0) return;
  // Measure from the time when the last frame was due, so that small delays don't add up.
  const auto part = !IsIdling() ? 1s : Screen::Main().UsesSoftwareRendering() ? 3s : 2s;
  // At 60 frames per second, 1s gives 16.7 ms per frame and 2s gives 33.3 ms. After a long delay,
  // due restarts from now, so missed frames aren't made up in a rush.
  due = std::max(due + nanoseconds(part) / framesPerSecond, steady_clock::now());
  std::this_thread::sleep_until(due);
}

}  // namespace qv
