#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <optional>

namespace qv {

// True on the game thread, which is the program's main thread. It runs the frames, so it must never be
// blocked.
bool IsGameThread();

// A background thread for work that may take long or block: the disk, a folder on a network share, the sound
// server. Tasks run one after another, in the order in which they were given.
//
// A task may hang forever and outlive this object, so it must hold copies of everything it uses. Messages
// that a task logs reach the log's listeners in the next frame.
class Worker {
 public:
  Worker();
  Worker(const Worker&) = delete;
  Worker& operator=(const Worker&) = delete;
  // Doesn't wait. Drops all tasks that haven't started, and abandons the one that is running. To finish them,
  // call WaitUntilIdle first.
  ~Worker();

  void Give(std::function<void()> work);

  // True if all tasks are done.
  bool IsIdle() const;
  // Waits until all tasks are done. Returns false if that takes longer than this timeout. By default, there
  // is no timeout.
  bool WaitUntilIdle(std::optional<std::chrono::milliseconds> timeout = {}) const;

  // True while an abandoned task of any worker is still running. The task may use objects that a normal exit
  // would destroy, so the program must then end without destroying them.
  static bool HasAbandonedTasks();

 private:
  struct SharedState;
  std::shared_ptr<SharedState> state;
};

}  // namespace qv
