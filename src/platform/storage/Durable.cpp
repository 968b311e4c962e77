#include "platform/storage/Durable.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>

#include "platform/base/Log.h"
#include "platform/storage/Files.h"

namespace qv {

namespace {

// An open file or folder. Each step answers whether it went well, and errno says why not.
class DiskEntry {
 public:
  DiskEntry(const std::filesystem::path& path, int flags)
      : number(open(path.c_str(), flags | O_CLOEXEC, 0644)) {}
  DiskEntry(const DiskEntry&) = delete;
  ~DiskEntry() {
    const int reason = errno;
    if (number >= 0) close(number);
    errno = reason;
  }

  bool Put(std::string_view content) const {
    while (number >= 0 && !content.empty()) {
      const ssize_t written = write(number, content.data(), content.size());
      if (written < 0 && errno != EINTR) return false;
      if (written > 0) content.remove_prefix(static_cast<std::size_t>(written));
    }
    return number >= 0;
  }

  // Some file systems have nothing to flush, and say so with EINVAL.
  bool Flush() const { return number >= 0 && (fsync(number) == 0 || errno == EINVAL); }

 private:
  int number;
};

bool PutOnDisk(const std::filesystem::path& path, std::string_view content) {
  DiskEntry file(path, O_WRONLY | O_CREAT | O_TRUNC);
  return file.Put(content) && file.Flush();
}

}  // namespace

std::error_code WriteDurably(const Files& files, std::string_view name, std::string_view content,
                             std::string_view previousName) {
  const auto path = files.PathOf(name);
  const auto previous = files.PathOf(previousName);
  if (!path || !previous) {
    LogError("Cannot write \"{}\": the name leaves its folder", name);
    return std::make_error_code(std::errc::invalid_argument);
  }
  std::error_code error;
  std::filesystem::create_directories(path->parent_path(), error);
  const std::string unfinished = path->native() + ".unfinished";
  if (!error && PutOnDisk(unfinished, content) &&
      (std::rename(path->c_str(), previous->c_str()) == 0 || errno == ENOENT) &&
      std::rename(unfinished.c_str(), path->c_str()) == 0 && DiskEntry(path->parent_path(), O_RDONLY).Flush())
    return {};
  if (!error) error = {errno, std::generic_category()};
  LogError("Cannot write \"{}\": {}", name, error.message());
  unlink(unfinished.c_str());
  return error;
}

}  // namespace qv
