#include "platform/storage/Durable.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <cstdio>
#include <fstream>

#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/storage/Files.h"
#include "platform/storage/WriteQueue.h"

namespace fs = std::filesystem;

namespace qv {

namespace {

// The longest time that WriteDurably waits for files that were written earlier. On a busy disk, a large
// archive may take much longer than a frame. It isn't worth waiting for, because it can be downloaded again.
constexpr std::chrono::milliseconds LONGEST_WAIT(100);

std::error_code FlushWith(int (*flush)(int), const fs::path& path) {
  const int entry = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  if (entry < 0) return LastError();
  // Some file systems have nothing to flush and report EINVAL, which doesn't count as an error.
  const bool isFlushed = !isFlushing || flush(entry) == 0 || errno == EINVAL;
  const std::error_code error = isFlushed ? std::error_code() : LastError();
  close(entry);
  return error;
}

}  // namespace

std::error_code LastError() { return {errno != 0 ? errno : EIO, std::generic_category()}; }

std::error_code WriteDurably(const Files& files, std::string_view name, std::string_view content,
                             std::string_view previousName) {
  const auto path = files.PathOf(name);
  const auto previous = files.PathOf(previousName);
  if (!path || !previous) {
    LogError("Cannot write \"{}\": the path is outside the allowed folder", name);
    return std::make_error_code(std::errc::invalid_argument);
  }
  WriteQueue::All().WaitUntilEmpty(LONGEST_WAIT);
  const fs::path unfinished = UnfinishedNameOf(*path);
  std::error_code error;
  fs::create_directories(path->parent_path(), error);
  if (!error) error = WriteUnfinished(unfinished, content);
  if (!error) error = PutInPlace(unfinished, *path, *previous);
  if (error) LogError("Cannot write \"{}\": {}", name, error.message());
  return error;
}

fs::path UnfinishedNameOf(const fs::path& path, int number) {
  return Format("{}{}{}", path.native(), number > 1 ? Format("-{}", number) : "", UNFINISHED);
}

std::error_code WriteUnfinished(const fs::path& unfinished, std::string_view content) {
  errno = 0;
  std::ofstream file(unfinished, std::ios::binary | std::ios::trunc);
  file.write(content.data(), static_cast<std::streamsize>(content.size()));
  file.close();
  if (file) return {};
  const std::error_code error = LastError();
  unlink(unfinished.c_str());
  return error;
}

std::error_code PutInPlace(const fs::path& unfinished, const fs::path& path, const fs::path& previous) {
  std::error_code error = Flush(unfinished);
  if (!error && !previous.empty() && std::rename(path.c_str(), previous.c_str()) != 0 && errno != ENOENT)
    error = LastError();
  if (!error) fs::rename(unfinished, path, error);
  if (!error) return Flush(path.parent_path());
  unlink(unfinished.c_str());
  return error;
}

std::error_code Flush(const fs::path& path) { return FlushWith(fsync, path); }

std::error_code FlushDisk(const fs::path& folder) { return FlushWith(syncfs, folder); }

}  // namespace qv
