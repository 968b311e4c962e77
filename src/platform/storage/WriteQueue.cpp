#include "platform/storage/WriteQueue.h"

#include <algorithm>
#include <cerrno>
#include <ranges>
#include <utility>

#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/storage/Durable.h"

namespace fs = std::filesystem;

namespace qv {

namespace {

void Report(const std::error_code& error, const fs::path& path) {
  if (error) LogError("Cannot write \"{}\" to disk: {}", path.string(), error.message());
}

// Whether this error affects the whole disk and may go away later. Any other error, such as a missing
// permission, only affects one file, which must not block the others forever.
bool IsDiskError(const std::error_code& error) {
  return error == std::errc::io_error || error == std::errc::no_space_on_device ||
         error == std::errc::read_only_file_system ||
         error == std::error_code(EDQUOT, std::generic_category());
}

}  // namespace

WriteQueue& WriteQueue::All() {
  static WriteQueue queue;
  return queue;
}

std::error_code WriteQueue::Replace(const fs::path& path, std::string_view content, bool flushesFirst) {
  const bool mayWait = !IsGameThread();
  if (mayWait)
    if (const std::error_code error = WaitUntilEmpty()) return error;
  std::unique_lock lock(mutex);
  // Avoid only the names of queued files. A file that was left behind by a power cut is overwritten.
  fs::path unfinished = UnfinishedNameOf(path);
  for (int number = 2; std::ranges::count(entries, unfinished, &Entry::unfinished) > 0; ++number)
    unfinished = UnfinishedNameOf(path, number);
  lock.unlock();

  if (const std::error_code error = WriteUnfinished(unfinished, content)) return error;
  Entry entry{path, std::move(unfinished), std::string(content), flushesFirst ? ++flushesRequested : 0};
  if (mayWait) return PutOnDisk(entry);
  lock.lock();
  entries.push_back(std::move(entry));
  worker.Give([this] { WriteEntries(); });
  return {};
}

void WriteQueue::FlushAll(const fs::path& folder) {
  // Flushing hundreds of files one by one takes much longer than flushing the whole disk once.
  if (!IsGameThread()) return Report(FlushDisk(folder), folder);
  const std::lock_guard lock(mutex);
  entries.push_back({.unfinished = folder, .flush = ++flushesRequested});
  worker.Give([this] { WriteEntries(); });
}

void WriteQueue::WriteEntries() {
  std::unique_lock lock(mutex);
  while (!entries.empty()) {
    Entry& entry = entries.front();  // stays valid while other entries are added
    lock.unlock();
    std::error_code error = PutOnDisk(entry);
    const bool isItsOwnTrouble = entry.isRefused && IsDiskError(error) && WriteUnderAnotherName(entry, error);
    if (error != refusal) Report(error, entry.path.empty() ? entry.unfinished : entry.path);
    lock.lock();
    entry.isRefused = IsDiskError(error) && !isItsOwnTrouble;
    refusal = entry.isRefused ? error : std::error_code();
    if (refusal) return;
    entries.pop_front();
  }
}

// A damaged part of the disk may reject one file forever, so write its content to a new file, which uses
// another part.
bool WriteQueue::WriteUnderAnotherName(const Entry& entry, std::error_code& error) {
  const fs::path other = UnfinishedNameOf(entry.path.empty() ? entry.unfinished / "flush" : entry.unfinished);
  const bool isTaken = !WriteUnfinished(other, entry.content) && !Flush(other);
  if (isTaken && entry.flush) {
    error = PutOnDisk(entry);
  } else if (isTaken) {
    // The content is already on the disk. It isn't flushed again, because that might fail.
    fs::rename(other, entry.path, error);
    if (!error) error = Flush(entry.path.parent_path());
  }
  std::error_code ignored;
  fs::remove(other, ignored);
  return isTaken;
}

std::error_code WriteQueue::PutOnDisk(const Entry& entry) {
  std::error_code error;
  // After a failure, it is unknown how much of the file is on the disk, so write it again.
  if (entry.isRefused && !entry.path.empty()) error = WriteUnfinished(entry.unfinished, entry.content);
  if (!error && (entry.flush > flushesDone || (entry.flush && entry.isRefused))) {
    // One flush covers all requests made so far, which helps if the disk is slow.
    const int served = flushesRequested;
    error = FlushDisk(entry.unfinished);
    if (!error) flushesDone = served;
  }
  if (error || entry.path.empty()) return error;
  if (!entry.flush) return PutInPlace(entry.unfinished, entry.path);
  fs::rename(entry.unfinished, entry.path, error);
  return error;
}

std::error_code WriteQueue::WaitUntilEmpty(std::optional<std::chrono::milliseconds> timeout) {
  const bool isIdle = worker.WaitUntilIdle(timeout);
  std::unique_lock lock(mutex);
  if (!isIdle || !refusal) return refusal;
  worker.Give([this] { WriteEntries(); });
  lock.unlock();
  worker.WaitUntilIdle(timeout);
  lock.lock();
  return refusal;
}

std::optional<std::string> WriteQueue::Find(const fs::path& path) const {
  const std::lock_guard lock(mutex);
  for (const Entry& entry : std::views::reverse(entries))
    if (entry.path == path) return entry.content;
  return std::nullopt;
}

std::vector<fs::path> WriteQueue::Below(const fs::path& folder) const {
  std::vector<fs::path> paths;
  const std::lock_guard lock(mutex);
  for (const Entry& entry : entries)
    if (entry.path.native().starts_with(folder.native() + '/')) paths.push_back(entry.path);
  return paths;
}

}  // namespace qv
