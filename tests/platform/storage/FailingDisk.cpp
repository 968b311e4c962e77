/*
 * Replaces the C library's flush calls so that tests can make them fail. Both go through Sync,
 * which reads the state kept here; the FailingDisk constructor fills it and the destructor clears
 * it. With no such object alive, flushing reports success.
 */
#include "platform/storage/FailingDisk.h"

#include <cerrno>
#include <filesystem>
#include <optional>

#include "platform/base/Text.h"
#include "platform/storage/Durable.h"

namespace {

std::optional<std::string> failingEnding;
int succeedsOneIn = 0, attempts = 0;

int Sync(int file) {
  std::error_code error;
  const std::string path = std::filesystem::read_symlink("/proc/self/fd/" + qv::ToText(file), error).string();
  if (!failingEnding || !path.ends_with(*failingEnding)) return 0;
  // With 3, attempts 1 and 2 fail and 3 succeeds.
  if (succeedsOneIn && ++attempts % succeedsOneIn == 0) return 0;
  errno = EIO;
  return -1;
}

}  // namespace

// These functions replace those of the C library.
extern "C" int fsync(int file) { return Sync(file); }
extern "C" int syncfs(int file) noexcept { return Sync(file); }

namespace qv {

FailingDisk::FailingDisk(std::string ending, int oneIn) {
  failingEnding = std::move(ending);
  succeedsOneIn = oneIn;
  attempts = 0;
  isFlushing = true;
}

FailingDisk::~FailingDisk() {
  failingEnding.reset();
  isFlushing = false;
}

}  // namespace qv
