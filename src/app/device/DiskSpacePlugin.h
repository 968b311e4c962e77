#pragma once

#include <cstdint>
#include <string>

namespace qv {

// Free disk space for the player's data folder. Desktop systems have no separate external storage, so the
// functions for external storage return the same values.
struct DiskSpacePlugin {
  static int AvailableSpaceKb();
  static float AvailableSpaceMb();  // rounded to two decimal places
  static int AvailableExternalSpaceKb() { return AvailableSpaceKb(); }
  static float AvailableExternalSpaceMb() { return AvailableSpaceMb(); }
  static bool HasSpaceForSaves() { return AvailableSpaceMb() >= 2; }

  // Returns the total size in bytes of all files in a folder. The path is relative to the player's data
  // folder.
  static std::uintmax_t FolderSize(const std::string& folder);
};

}  // namespace qv
