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
// new file stands beside the old one under the name of an unfinished one. Files uses this, and the save,
// which comes after what is here.
//
// What the disk refuses stays, and all that was written later waits behind it. It is tried again with the
// next write and whenever somebody waits for the disk, as at the end of the game. A file that is refused
// again is written under another name and moved into place, if the disk takes that.
class Outbox {
 public:
  // The only one, so that there is one order. The program does not end before all of it has been tried.
  static Outbox& All();
  ~Outbox() { WaitUntilEmpty(); }

  // Says at once if the disk is full. On other threads than the game's, the disk has the file when this
  // returns. A file that comes after all that was written quickly costs no flush of its own.
  std::error_code Replace(const std::filesystem::path& path, std::string_view content,
                          bool isAfterAll = false);

  // What is below this folder by now gets onto the disk before anything that is written later.
  void FlushAll(const std::filesystem::path& folder);

  // True also while the disk refuses what is left, as nobody knows for how long.
  bool IsEmpty() const { return worker.IsIdle(); }
  // Says why, if the disk refuses something.
  std::error_code WaitUntilEmpty(std::optional<std::chrono::milliseconds> patience = {});

  // The content of a file that is on its way; the paths of all that are, below a folder.
  std::optional<std::string> Find(const std::filesystem::path& path) const;
  std::vector<std::filesystem::path> Below(const std::filesystem::path& folder) const;

 private:
  // A file, or no more than a flush of all the disk: then there is no path, and a folder in place of the
  // unfinished file.
  struct Letter {
    std::filesystem::path path;
    std::filesystem::path unfinished;
    std::string content;
    int flush = 0;  // the number of the one that comes before the file, if any
    bool isRefused = false;
  };

  void Deliver();
  // False if the disk takes nothing under another name either. Otherwise the error says what has become of
  // the letter; even if that is bad, it holds up the others no more.
  bool PutElsewhere(const Letter& letter, std::error_code& error);
  std::error_code PutOnDisk(const Letter& letter);

  mutable std::mutex mutex;
  std::deque<Letter> letters;
  std::error_code refusal;  // why the first of them is still here
  std::atomic<int> flushesAskedFor = 0;
  std::atomic<int> flushesDone = 0;
  Worker worker;
};

}  // namespace qv
