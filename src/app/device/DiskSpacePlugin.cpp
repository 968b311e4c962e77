/*
 * Measures free space in kilobytes and derives the megabytes from that, so the cap in
 * AvailableSpaceKb applies to both.
 */
#include "app/device/DiskSpacePlugin.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/storage/Files.h"
#include "platform/system/Device.h"

namespace qv {

int DiskSpacePlugin::AvailableSpaceKb() {
  const std::uint64_t kilobytes = World::Current().Get<Device>().FreeSpace() / 1024;
  // Larger values than int can hold, from about 2 TB, are capped instead of wrapping round.
  return static_cast<int>(std::min<std::uint64_t>(kilobytes, std::numeric_limits<int>::max()));
}

float DiskSpacePlugin::AvailableSpaceMb() {
  // For example, 1500 KB is 1.4648 MB, which is scaled to 146.48, rounded to 146 and returned as
  // 1.46.
  return static_cast<float>(std::nearbyint(AvailableSpaceKb() / 1024.0 * 100) / 100);
}

std::uintmax_t DiskSpacePlugin::FolderSize(const std::string& folder) {
  std::uintmax_t bytes = 0;
  for (const std::string& file : Files::Data().List(folder)) bytes += Files::Data().Size(file);
  return bytes;
}

}  // namespace qv
