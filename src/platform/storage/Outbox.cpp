#include "platform/storage/Outbox.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/storage/Durable.h"

namespace fs = std::filesystem;

namespace qv {

namespace {

void Report(const std::error_code& error, const fs::path& path) {
  if (error) LogError("\"{}\" does not get onto the disk: {}", path.string(), error.message());
}

}  // namespace

Outbox& Outbox::All() {
  static Outbox outbox;
  return outbox;
}

std::error_code Outbox::Replace(const fs::path& path, std::string_view content) {
  const bool mayWait = !IsGameThread();
  if (mayWait) WaitUntilEmpty();
  std::unique_lock lock(mutex);
  // One that was left behind by a power cut is written over.
  fs::path unfinished = path.native() + std::string(UNFINISHED);
  for (int number = 2; std::ranges::count(letters, unfinished, &Letter::unfinished) > 0; ++number)
    unfinished = Format("{}-{}{}", path.native(), number, UNFINISHED);
  lock.unlock();

  if (const std::error_code error = WriteUnfinished(unfinished, content)) return error;
  if (mayWait) return PutInPlace(unfinished, path);
  lock.lock();
  letters.push_back({path, std::move(unfinished), std::string(content)});
  worker.Give([this] { Deliver(); });
  return {};
}

void Outbox::Deliver() {
  std::unique_lock lock(mutex);
  const Letter& letter = letters.front();  // stays where it is while others are added
  lock.unlock();
  Report(PutInPlace(letter.unfinished, letter.path), letter.path);
  lock.lock();
  letters.pop_front();
}

void Outbox::FlushAll(const fs::path& folder) {
  // One after the other, hundreds of files take many times as long as all of the disk.
  if (!IsGameThread()) return Report(FlushDisk(folder), folder);
  worker.Give([this, folder, number = ++flushesAskedFor] {
    if (number <= flushesDone) return;
    // A disk that is slow serves all who have asked by now in one go.
    const int served = flushesAskedFor;
    const std::error_code error = FlushDisk(folder);
    Report(error, folder);
    if (!error) flushesDone = served;
  });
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
