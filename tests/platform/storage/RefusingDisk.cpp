/*
 * Makes flushing to the disk fail on demand. The constructor sets the ending that Keep compares
 * with a file's path, and the destructor resets it, after which fsync and syncfs simply return 0.
 * Nothing is really flushed in either case.
 */
#include "platform/storage/RefusingDisk.h"

#include <cerrno>
#include <filesystem>
#include <optional>

#include "platform/base/Text.h"
#include "platform/storage/Durable.h"

namespace {

std::optional<std::string> refusedEnding;
int takesOneIn = 0, asked = 0;

int Keep(int file) {
  std::error_code error;
  const std::string path = std::filesystem::read_symlink("/proc/self/fd/" + qv::ToText(file), error).string();
  if (!refusedEnding || !path.ends_with(*refusedEnding)) return 0;
  if (takesOneIn && ++asked % takesOneIn == 0) return 0;
  errno = EIO;
  return -1;
}

}  // namespace

// These take the system's place.
extern "C" int fsync(int file) { return Keep(file); }
extern "C" int syncfs(int file) noexcept { return Keep(file); }

namespace qv {

RefusingDisk::RefusingDisk(std::string ending, int oneIn) {
  refusedEnding = std::move(ending);
  takesOneIn = oneIn;
  // Counting starts over, so with 3 the third request gets through.
  asked = 0;
  isFlushing = true;
}

RefusingDisk::~RefusingDisk() {
  refusedEnding.reset();
  isFlushing = false;
}

}  // namespace qv
