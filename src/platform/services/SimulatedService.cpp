/*
 * Queues requests and answers them strictly in order, so a slow one at the front holds back the
 * rest. Run starts the front request's work on the worker, and calls back on the game thread once
 * the worker is idle.
 */
#include "platform/services/SimulatedService.h"

namespace qv {

SimulatedService::~SimulatedService() { worker.WaitUntilIdle(std::chrono::seconds(1)); }

void SimulatedService::Ask(Owner* caller, Work work, Answer answer) {
  if (conduct == NEVER_ANSWERS) return;
  Request& request = requests.emplace_back();
  request.work = std::move(work);
  if (caller && answer) request.onAnswered.Subscribe(caller, std::move(answer));
  request.conduct = conduct;
  request.due = world.clock.realTime + delay;
  request.frame = world.clock.frame;
}

void SimulatedService::Run() {
  while (!requests.empty()) {
    Request& request = requests.front();
    // A request is never answered in the frame in which it was made.
    if (request.frame == world.clock.frame || request.due > world.clock.realTime) return;
    if (!request.hasBegun) Begin(request);
    // With a simulated clock, waiting here keeps the frame of the answer independent of the
    // thread's speed.
    if (!world.clock.followsWallClock) worker.WaitUntilIdle();
    if (!worker.IsIdle()) return;
    request.onAnswered(*request.succeeded && request.conduct == ANSWERS);
    requests.pop_front();
  }
}

void SimulatedService::Begin(Request& request) {
  request.hasBegun = true;
  // Empty work counts as done. Work that must fail is never started, so its result stays false.
  request.succeeded = std::make_shared<bool>(!request.work);
  if (request.work && request.conduct != FAILS)
    worker.Give([work = std::move(request.work), succeeded = request.succeeded] { *succeeded = work(); });
}

}  // namespace qv
