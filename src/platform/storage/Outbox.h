#pragma once

#include <atomic>
#include <chrono>
#include <deque>
#include <filesystem>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

#include "platform/base/Worker.h"

namespace qv {

// What the game has written and the disk does not have yet. To make a file outlast a power cut takes the disk
// longer than a frame may last, so a worker sees to it, in the order in which all was written. Until then the
// new file stands beside the old one under the name of an unfinished one. Only Files uses this.
class Outbox {
 public:
  // The only one, so that there is one order. The program does not end before it is empty.
  static Outbox& All();
  ~Outbox() { WaitUntilEmpty(); }

  // Says at once if the disk is full. On other threads than the game's, the disk has the file when this
  // returns.
  std::error_code Replace(const std::filesystem::path& path, std::string_view content);

  // What is below this folder by now gets onto the disk before anything that is written later.
  void FlushAll(const std::filesystem::path& folder);

  bool IsEmpty() const { return worker.IsIdle(); }
  void WaitUntilEmpty(std::optional<std::chrono::milliseconds> patience = {}) const {
    worker.WaitUntilIdle(patience);
  }

  // The content of a file that is on its way; the paths of all that are, below a folder.
  std::optional<std::string> Find(const std::filesystem::path& path) const;
  std::vector<std::filesystem::path> Below(const std::filesystem::path& folder) const;

 private:
  struct Letter {
    std::filesystem::path path;
    std::filesystem::path unfinished;
    std::string content;
  };

  void Deliver();

  mutable std::mutex mutex;
  std::deque<Letter> letters;
  std::atomic<int> flushesAskedFor = 0;
  int flushesDone = 0;
  Worker worker;
};

}  // namespace qv
