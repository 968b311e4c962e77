#include "platform/storage/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <thread>

#include "platform/base/Log.h"

namespace qv {

namespace {

using namespace std::chrono_literals;

// The longest time that another instance takes to save and end once its window has closed, unless its disk is
// slow.
constexpr auto TIMEOUT = 1500ms;

std::error_code Reason() { return {errno, std::generic_category()}; }

}  // namespace

std::error_code LockFolder(const std::filesystem::path& folder) {
  std::error_code error;
  std::filesystem::create_directories(folder, error);
  if (error) return error;
  if (access(folder.c_str(), W_OK | X_OK) != 0) return Reason();
  // Never closed explicitly, so that the lock also covers what is saved at the very end.
  const int file = open((folder / LOCK_FILE).c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
  if (file < 0) return Reason();
  const auto end = std::chrono::steady_clock::now() + TIMEOUT;
  while (flock(file, LOCK_EX | LOCK_NB) != 0) {
    error = Reason();
    if (error != std::errc::operation_would_block && error != std::errc::interrupted) {
      LogWarning("Cannot lock \"{}\", another game may use it at the same time: {}", folder.string(),
                 error.message());
      break;
    }
    if (std::chrono::steady_clock::now() > end) {
      close(file);
      return error;
    }
    std::this_thread::sleep_for(20ms);
  }
  return {};
}

}  // namespace qv
