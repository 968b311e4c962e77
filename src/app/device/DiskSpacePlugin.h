#pragma once

#include <cstdint>
#include <string>

namespace qv {

// How much room the player's folder has left. A desktop has no second, external storage: that is the same.
struct DiskSpacePlugin {
  static int AvailableSpaceKb();
  static float AvailableSpaceMb();  // to two decimals
  static int AvailableExternalSpaceKb() { return AvailableSpaceKb(); }
  static float AvailableExternalSpaceMb() { return AvailableSpaceMb(); }
  static bool HasSpaceForSaves() { return AvailableSpaceMb() >= 2; }

  // The bytes of all files below a folder of the player's.
  static std::uintmax_t FolderSize(const std::string& folder);
};

}  // namespace qv
