#pragma once

#include <cstdint>
#include <ctime>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/storage/Files.h"

struct zip;

namespace qv {

// A zip archive opened for reading, such as a downloaded pack of levels. Archives come from outside: whatever
// looks like an attack or an accident is refused with the entry's name in the log.
class Zip {
 public:
  // Opens an archive that is in memory. Nothing, with a line in the log, if it is none; the name serves only
  // for that.
  static std::optional<Zip> Open(std::string bytes, std::string name, std::string password = "");

  // Opens an archive that is a file.
  static std::optional<Zip> OpenFile(const Files& files, std::string_view fileName,
                                     std::string password = "");

  // The names of all files inside, in the archive's order.
  std::vector<std::string> Entries() const;
  bool Contains(std::string_view entry) const;

  // The unpacked content of one file, or nothing if it is missing, damaged, too large or needs another
  // password.
  std::optional<std::string> Read(std::string_view entry) const;

  // Writes all files below a folder, in place of those of the same names. Links and names that lead out of
  // the folder are left out; anything else that goes wrong ends the work and returns false.
  bool ExtractTo(const Files& files, std::string_view folderName) const;
  // The same for whoever adds to them, and then calls for the flush of all.
  bool ExtractQuicklyTo(const Files& files, std::string_view folderName) const;

  // What one archive may unpack to. Small files are let off the ratio: a short file of blanks does no harm.
  struct Limits {
    std::uint64_t entryBytes = 256u << 20;
    std::uint64_t totalBytes = 1024u << 20;
    std::uint64_t ratio = 200;
    std::uint64_t ratioCountsFrom = 4u << 20;
  };
  Limits limits;

 private:
  Zip() = default;
  std::optional<std::string> ReadAt(std::uint64_t index, std::uint64_t mostBytes) const;
  std::string NameAt(std::uint64_t index) const;
  bool IsLink(std::uint64_t index) const;
  void Refuse(std::string_view entry, std::string_view reason) const;

  std::string name;
  std::shared_ptr<zip> archive;  // keeps the bytes that it reads from
};

// Puts a zip archive together in memory; Finish hands over its bytes, ready to be written to a file.
class ZipWriter {
 public:
  explicit ZipWriter(std::string password = "") : password(std::move(password)) {}

  // Adds one file; the time of its last change is now unless given.
  void Add(std::string entry, std::string content, std::time_t changedAt = 0);

  // Adds every file below a folder, named from that folder on.
  void AddFolder(const Files& files, std::string_view folderName);

  // The archive, or nothing, with a line in the log, if it could not be made.
  std::optional<std::string> Finish();

 private:
  struct Entry {
    std::string name;
    std::string content;
    std::time_t changedAt;
  };

  std::string password;
  std::vector<Entry> entries;
};

}  // namespace qv
