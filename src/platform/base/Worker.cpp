#include "platform/base/Worker.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <utility>

#include "platform/base/Log.h"

namespace qv {

namespace {
const std::thread::id GAME_THREAD = std::this_thread::get_id();
std::atomic<int> abandonedTasks = 0;
}  // namespace

bool IsGameThread() { return std::this_thread::get_id() == GAME_THREAD; }

// The state that the game thread and the worker thread share. Freed once both have released it.
struct Worker::SharedState {
  std::mutex mutex;
  std::condition_variable hasChanged;
  // While a task runs, its entry stays at the front as an empty function.
  std::deque<std::function<void()>> work;
  std::thread thread;
  bool isClosed = false;

  void Run() {
    std::unique_lock lock(mutex);
    while (true) {
      hasChanged.wait(lock, [this] { return isClosed || !work.empty(); });
      if (isClosed) return;
      // Destroy the task and everything that it captured before reporting that it is done.
      std::function<void()> next = std::exchange(work.front(), nullptr);
      lock.unlock();
      CatchAndLog("a background task", next);
      next = nullptr;
      lock.lock();
      if (isClosed) return void(--abandonedTasks);
      work.pop_front();
      hasChanged.notify_all();
    }
  }
};

Worker::Worker() : state(std::make_shared<SharedState>()) {}

Worker::~Worker() {
  std::unique_lock lock(state->mutex);
  state->isClosed = true;
  // A running task leaves an empty entry at the front of the queue.
  const bool isBusy = !state->work.empty() && !state->work.front();
  if (isBusy) ++abandonedTasks;
  std::deque<std::function<void()>> dropped = std::exchange(state->work, {});
  std::thread thread = std::move(state->thread);
  state->hasChanged.notify_all();
  lock.unlock();
  if (isBusy)
    thread.detach();
  else if (thread.joinable())
    thread.join();
}

void Worker::Give(std::function<void()> work) {
  const std::lock_guard lock(state->mutex);
  state->work.push_back(std::move(work));
  if (!state->thread.joinable()) state->thread = std::thread([state = state] { state->Run(); });
  state->hasChanged.notify_all();
}

bool Worker::IsIdle() const {
  const std::lock_guard lock(state->mutex);
  return state->work.empty();
}

bool Worker::WaitUntilIdle(std::optional<std::chrono::milliseconds> timeout) const {
  std::unique_lock lock(state->mutex);
  const auto isIdle = [this] { return state->work.empty(); };
  if (timeout) return state->hasChanged.wait_for(lock, *timeout, isIdle);
  state->hasChanged.wait(lock, isIdle);
  return true;
}

bool Worker::HasAbandonedTasks() { return abandonedTasks > 0; }

}  // namespace qv
