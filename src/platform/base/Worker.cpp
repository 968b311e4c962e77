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
std::atomic<int> leftBehind = 0;
}  // namespace

bool IsGameThread() { return std::this_thread::get_id() == GAME_THREAD; }

// The state that the game thread and the worker thread share. Freed once both have released it.
struct Worker::Desk {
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
      Contain("a background task", next);
      next = nullptr;
      lock.lock();
      if (isClosed) return void(--leftBehind);
      work.pop_front();
      hasChanged.notify_all();
    }
  }
};

Worker::Worker() : desk(std::make_shared<Desk>()) {}

Worker::~Worker() {
  std::unique_lock lock(desk->mutex);
  desk->isClosed = true;
  // A running task leaves an empty entry at the front of the queue.
  const bool isBusy = !desk->work.empty() && !desk->work.front();
  if (isBusy) ++leftBehind;
  std::deque<std::function<void()>> dropped = std::exchange(desk->work, {});
  std::thread thread = std::move(desk->thread);
  desk->hasChanged.notify_all();
  lock.unlock();
  if (isBusy)
    thread.detach();
  else if (thread.joinable())
    thread.join();
}

void Worker::Give(std::function<void()> work) {
  const std::lock_guard lock(desk->mutex);
  desk->work.push_back(std::move(work));
  if (!desk->thread.joinable()) desk->thread = std::thread([desk = desk] { desk->Run(); });
  desk->hasChanged.notify_all();
}

bool Worker::IsIdle() const {
  const std::lock_guard lock(desk->mutex);
  return desk->work.empty();
}

bool Worker::WaitUntilIdle(std::optional<std::chrono::milliseconds> patience) const {
  std::unique_lock lock(desk->mutex);
  const auto isIdle = [this] { return desk->work.empty(); };
  if (patience) return desk->hasChanged.wait_for(lock, *patience, isIdle);
  desk->hasChanged.wait(lock, isIdle);
  return true;
}

bool Worker::HasLeftWorkBehind() { return leftBehind > 0; }

}  // namespace qv
