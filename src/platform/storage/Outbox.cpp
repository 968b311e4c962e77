#include "platform/storage/Outbox.h"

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
bool IsTroubleOfTheDisk(const std::error_code& error) {
  return error == std::errc::io_error || error == std::errc::no_space_on_device ||
         error == std::errc::read_only_file_system ||
         error == std::error_code(EDQUOT, std::generic_category());
}

}  // namespace

Outbox& Outbox::All() {
  static Outbox outbox;
  return outbox;
}

std::error_code Outbox::Replace(const fs::path& path, std::string_view content, bool isAfterAll) {
  const bool mayWait = !IsGameThread();
  if (mayWait)
    if (const std::error_code error = WaitUntilEmpty()) return error;
  std::unique_lock lock(mutex);
  // Avoid only the names of queued files. A file that was left behind by a power cut is overwritten.
  fs::path unfinished = UnfinishedNameOf(path);
  for (int number = 2; std::ranges::count(letters, unfinished, &Letter::unfinished) > 0; ++number)
    unfinished = UnfinishedNameOf(path, number);
  lock.unlock();

  if (const std::error_code error = WriteUnfinished(unfinished, content)) return error;
  Letter letter{path, std::move(unfinished), std::string(content), isAfterAll ? ++flushesAskedFor : 0};
  if (mayWait) return PutOnDisk(letter);
  lock.lock();
  letters.push_back(std::move(letter));
  worker.Give([this] { Deliver(); });
  return {};
}

void Outbox::FlushAll(const fs::path& folder) {
  // Flushing hundreds of files one by one takes much longer than flushing the whole disk once.
  if (!IsGameThread()) return Report(FlushDisk(folder), folder);
  const std::lock_guard lock(mutex);
  letters.push_back({.unfinished = folder, .flush = ++flushesAskedFor});
  worker.Give([this] { Deliver(); });
}

void Outbox::Deliver() {
  std::unique_lock lock(mutex);
  while (!letters.empty()) {
    Letter& letter = letters.front();  // stays valid while other letters are added
    lock.unlock();
    std::error_code error = PutOnDisk(letter);
    const bool isItsOwnTrouble = letter.isRefused && IsTroubleOfTheDisk(error) && PutElsewhere(letter, error);
    if (error != refusal) Report(error, letter.path.empty() ? letter.unfinished : letter.path);
    lock.lock();
    letter.isRefused = IsTroubleOfTheDisk(error) && !isItsOwnTrouble;
    refusal = letter.isRefused ? error : std::error_code();
    if (refusal) return;
    letters.pop_front();
  }
}

// A damaged part of the disk may reject one file forever, so write its content to a new file, which uses
// another part.
bool Outbox::PutElsewhere(const Letter& letter, std::error_code& error) {
  const fs::path other =
      UnfinishedNameOf(letter.path.empty() ? letter.unfinished / "flush" : letter.unfinished);
  const bool isTaken = !WriteUnfinished(other, letter.content) && !Flush(other);
  if (isTaken && letter.flush) {
    error = PutOnDisk(letter);
  } else if (isTaken) {
    // The content is already on the disk. It isn't flushed again, because that might fail.
    fs::rename(other, letter.path, error);
    if (!error) error = Flush(letter.path.parent_path());
  }
  std::error_code ignored;
  fs::remove(other, ignored);
  return isTaken;
}

std::error_code Outbox::PutOnDisk(const Letter& letter) {
  std::error_code error;
  // After a failure, it is unknown how much of the file is on the disk, so write it again.
  if (letter.isRefused && !letter.path.empty()) error = WriteUnfinished(letter.unfinished, letter.content);
  if (!error && (letter.flush > flushesDone || (letter.flush && letter.isRefused))) {
    // One flush covers all requests made so far, which helps if the disk is slow.
    const int served = flushesAskedFor;
    error = FlushDisk(letter.unfinished);
    if (!error) flushesDone = served;
  }
  if (error || letter.path.empty()) return error;
  if (!letter.flush) return PutInPlace(letter.unfinished, letter.path);
  fs::rename(letter.unfinished, letter.path, error);
  return error;
}

std::error_code Outbox::WaitUntilEmpty(std::optional<std::chrono::milliseconds> patience) {
  const bool isIdle = worker.WaitUntilIdle(patience);
  std::unique_lock lock(mutex);
  if (!isIdle || !refusal) return refusal;
  worker.Give([this] { Deliver(); });
  lock.unlock();
  worker.WaitUntilIdle(patience);
  lock.lock();
  return refusal;
}

std::optional<std::string> Outbox::Find(const fs::path& path) const {
  const std::lock_guard lock(mutex);
  for (const Letter& letter : std::views::reverse(letters))
    if (letter.path == path) return letter.content;
  return std::nullopt;
}

std::vector<fs::path> Outbox::Below(const fs::path& folder) const {
  std::vector<fs::path> paths;
  const std::lock_guard lock(mutex);
  for (const Letter& letter : letters)
    if (letter.path.native().starts_with(folder.native() + '/')) paths.push_back(letter.path);
  return paths;
}

}  // namespace qv
