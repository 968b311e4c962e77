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

// A queue of the files that the game has written but that aren't on the disk yet. Making a file survive a
// power cut takes longer than a frame, so a worker thread does it, in the order in which the files were
// written. Until then, the new file is next to the old one, under the name that UnfinishedNameOf returns.
// Used by Files, and by WriteDurably, which waits for this queue before it writes the save file.
//
// If the disk rejects a file, the file stays in the queue and blocks all later ones. It is tried again with
// the next write, and whenever something waits for the queue, for example at the end of the program. If it is
// rejected again, its content is written under another name and then moved into place.
class WriteQueue {
 public:
  // Returns the program's only queue, so that all files are written in a single order. Before the program
  // ends, it tries to write every file that is left.
  static WriteQueue& All();
  ~WriteQueue() { WaitUntilEmpty(); }

  // Replaces a file. Returns an error immediately if the disk is full. On threads other than the game thread,
  // the file is on the disk when this returns. With flushesFirst, the whole disk is flushed before the file
  // is moved into place. The file then never exists without the files that Files::WriteQuickly has written
  // before it.
  std::error_code Replace(const std::filesystem::path& path, std::string_view content,
                          bool flushesFirst = false);

  // Makes sure that the current files in this folder are on the disk before anything that is written later.
  void FlushAll(const std::filesystem::path& folder);

  // Also true while the disk rejects the remaining files, because that may last forever.
  bool IsEmpty() const { return worker.IsIdle(); }
  // Waits until all files are on the disk, but at most this long. Returns the error if the disk rejects one.
  std::error_code WaitUntilEmpty(std::optional<std::chrono::milliseconds> timeout = {});

  // Find returns the content of a file that isn't on the disk yet. Below returns the paths of all such files
  // in a folder and its sub-folders.
  std::optional<std::string> Find(const std::filesystem::path& path) const;
  std::vector<std::filesystem::path> Below(const std::filesystem::path& folder) const;

 private:
  // An entry in the queue: a file, or a request to flush the whole disk. A flush request has no path, and its
  // `unfinished` is a folder on that disk.
  struct Entry {
    std::filesystem::path path;
    std::filesystem::path unfinished;
    std::string content;
    int flush = 0;  // the number of the flush that must come before the file, or 0
    bool isRefused = false;
  };

  void WriteEntries();
  // Writes a rejected entry under another name. Returns false if the disk rejects that, too. If this returns
  // true, `error` is the final result for this entry, which no longer blocks the others even if it has
  // failed.
  bool WriteUnderAnotherName(const Entry& entry, std::error_code& error);
  std::error_code PutOnDisk(const Entry& entry);

  mutable std::mutex mutex;
  std::deque<Entry> entries;
  std::error_code refusal;  // why the first entry could not be written
  std::atomic<int> flushesRequested = 0;
  std::atomic<int> flushesDone = 0;
  Worker worker;
};

}  // namespace qv
