#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <optional>

namespace qv {

// True on the thread that the program began with. Frames run there, so nothing that it does may take long.
bool IsGameThread();

// A thread beside the game's own, for whatever may take long or wait for somebody outside: the disk, a folder
// on a share, the sound server. It does one piece of work after the other, in the order in which they were
// given.
//
// A piece may hang for good and outlive this object, so it holds copies of all that it uses. What it writes
// into the log reaches the log's listeners with the game's next frame.
class Worker {
 public:
  Worker();
  Worker(const Worker&) = delete;
  Worker& operator=(const Worker&) = delete;
  // Waits for nobody: what has not begun is dropped, and a piece that is still at work is left behind.
  // Whoever wants more waits before.
  ~Worker();

  void Give(std::function<void()> work);

  // All that was given is done.
  bool IsIdle() const;
  // False if that has not come about within this time.
  bool WaitUntilIdle(std::optional<std::chrono::milliseconds> patience = {}) const;

  // A piece that was left behind is still at work. It may use what the end of the program takes away, so the
  // program must not end in the usual way.
  static bool HasLeftWorkBehind();

 private:
  struct Desk;
  std::shared_ptr<Desk> desk;
};

}  // namespace qv
