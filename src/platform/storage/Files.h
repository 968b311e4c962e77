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

// The files below one folder, such as everything that the game keeps for its player. Names are paths below
// that folder, with "/" between their parts; a full path does as well if it lies inside. A name that would
// leave the folder is refused, so names may come from outside. Whatever fails is logged with its name.
//
// A file is replaced whole or not at all, even if the power is cut, and everything gets onto the disk in the
// order in which it was written. The disk takes longer over that than a frame may last, so it goes on beside
// the game: whoever reads finds what was written, and only moving and removing wait for the disk. On other
// threads than the game's, the disk has it when the call returns. What the disk refuses is kept and tried
// again with the next write; until it is there, nothing that comes later gets there either, but for the save
// and what is written quickly.
class Files {
 public:
  explicit Files(std::filesystem::path folder);

  // The player's data folder: $XDG_DATA_HOME/quorvane until another one is set. It is empty, and takes
  // nothing, if the system names no place for it.
  static Files& Data();

  const std::filesystem::path& Folder() const { return folder; }
  void SetFolder(std::filesystem::path folder);

  // Where a file of this name would be, or nothing if the name leaves the folder.
  std::optional<std::filesystem::path> PathOf(std::string_view name) const;

  // The whole content, text and bytes alike, or nothing. Only a file that exists and cannot be read is worth
  // a line in the log.
  std::optional<std::string> Read(std::string_view name) const;
  // The same without the line: the error tells a file that cannot be read from one that is not there.
  std::optional<std::string> Read(std::string_view name, std::error_code& error) const;

  // Replaces the file, or makes it together with its folders. A disk that is full says so at once.
  bool Write(std::string_view name, std::string_view content) const;

  // Whether the disk has everything, or refuses it for now. A routine that is about to move or remove files
  // awaits it first, so that no frame gets long.
  static bool IsWritten();
  static void WaitUntilWritten(std::optional<std::chrono::milliseconds> patience = {});

  // For what comes in hundreds and can be had again: nothing is awaited, so a power cut may leave it damaged.
  // FlushAll has it on the disk before whatever is written later, such as a note that all is there.
  bool WriteQuickly(std::string_view name, std::string_view content) const;
  void FlushAll() const;
  // The same with such a note, which costs no flush of its own: a power cut may take it away, but never
  // leaves it without the rest.
  bool FlushAllBefore(std::string_view noteName, std::string_view content) const;

  bool Exists(std::string_view name) const;
  bool FolderExists(std::string_view name) const;
  bool MakeFolder(std::string_view name) const;

  // The names of all files below a folder and its sub-folders, in the order of the alphabet, ready for Read.
  std::vector<std::string> List(std::string_view folderName = "") const;

  bool Copy(std::string_view from, std::string_view to) const;
  bool Move(std::string_view from, std::string_view to) const;

  // Gives a damaged file another name, so that it is not lost when a sound one takes its place.
  bool SetAside(std::string_view name) const;

  // Removes a file, or a folder with all that it holds. What does not exist counts as removed; the
  // whole data folder is never removed.
  bool Remove(std::string_view name) const;

  // The size in bytes and the time of the last change; 0 if there is no such file.
  std::uintmax_t Size(std::string_view name) const;
  std::time_t ChangedAt(std::string_view name) const;

 private:
  std::optional<std::filesystem::path> Checked(std::string_view name, const char* action) const;
  bool Put(std::string_view name,
           const std::function<std::error_code(const std::filesystem::path&)>& write) const;

  std::filesystem::path folder;
};

}  // namespace qv
