#pragma once

#include <chrono>
#include <cstdint>
#include <ctime>
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

namespace qv {

// The files in one folder and its sub-folders, such as everything that the game stores for its player. Names
// are paths relative to this folder, with "/" as the separator. Absolute paths also work if they are inside
// the folder. Names that lead out of the folder are rejected, so they may come from untrusted sources. All
// errors are logged with the file's name.
//
// A file is replaced completely or not at all, even if the power is cut. Files reach the disk in the order in
// which they were written.
//
// On the game thread, files are flushed to the disk in the background, because this takes longer than a
// frame. Reading returns the new content immediately, but moving or removing files waits for the disk. On
// other threads, a file is on the disk when the call returns.
//
// If the disk rejects a file, it is tried again with the next write. Until that succeeds, no later file is
// written either, except for the player's save file and for files written with WriteQuickly.
class Files {
 public:
  explicit Files(std::filesystem::path folder);

  // The player's data folder, by default $XDG_DATA_HOME/quorvane. If no folder can be determined, its path is
  // empty and nothing can be written.
  static Files& Data();

  const std::filesystem::path& Folder() const { return folder; }
  void SetFolder(std::filesystem::path folder);

  // Returns the path of a file with this name, or nothing if the name leads out of the folder.
  std::optional<std::filesystem::path> PathOf(std::string_view name) const;

  // Returns the contents of a text or binary file, or nothing if it can't be read. Logs an error unless the
  // file is just missing.
  std::optional<std::string> Read(std::string_view name) const;
  // Like Read, but sets the error instead of logging it. There is no error if the file is missing.
  std::optional<std::string> Read(std::string_view name, std::error_code& error) const;

  // Replaces the file, or creates it and its folders. Fails immediately if the disk is full.
  bool Write(std::string_view name, std::string_view content) const;

  // True if all files are on the disk, or if the disk currently rejects them. Routines wait for this before
  // they move or remove files, so that the game doesn't freeze.
  static bool IsWritten();
  static void WaitUntilWritten(std::optional<std::chrono::milliseconds> timeout = {});

  // Writes a file without flushing it, so a power cut may leave it damaged. Use this for large numbers of
  // files that can be downloaded again. FlushAll makes sure that they are on the disk before anything that is
  // written later, such as a marker file which says that they are complete.
  bool WriteQuickly(std::string_view name, std::string_view content) const;
  void FlushAll() const;
  // Like FlushAll, but also writes a marker file, which then needs no flush of its own. After a power cut the
  // marker may be missing, but it never exists without the other files.
  bool FlushAllBefore(std::string_view markerName, std::string_view content) const;

  bool Exists(std::string_view name) const;
  bool FolderExists(std::string_view name) const;
  bool MakeFolder(std::string_view name) const;

  // Returns the names of all files in a folder and its sub-folders in alphabetical order. Read accepts these
  // names.
  std::vector<std::string> List(std::string_view folderName = "") const;

  bool Copy(std::string_view from, std::string_view to) const;
  bool Move(std::string_view from, std::string_view to) const;

  // Renames a damaged file, so that it isn't lost when a new one replaces it.
  bool Quarantine(std::string_view name) const;

  // Removes a file, or a folder with everything in it. Also returns true if there is nothing to remove. The
  // folder of this object itself is never removed.
  bool Remove(std::string_view name) const;

  // Return the size in bytes and the time of the last change, or 0 if there is no such file.
  std::uintmax_t Size(std::string_view name) const;
  std::time_t ChangedAt(std::string_view name) const;

 private:
  std::optional<std::filesystem::path> Checked(std::string_view name, const char* action) const;
  bool Put(std::string_view name,
           const std::function<std::error_code(const std::filesystem::path&)>& write) const;

  std::filesystem::path folder;
};

}  // namespace qv
