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

// A zip archive opened for reading, such as a downloaded pack of levels. Archives come from untrusted
// sources, so suspicious entries are rejected and logged with their names.
class Zip {
 public:
  // Opens an archive in memory. If it is invalid, logs the reason and returns nothing. The name is only used
  // for the log.
  static std::optional<Zip> Open(std::string bytes, std::string name, std::string password = "");

  static std::optional<Zip> OpenFile(const Files& files, std::string_view fileName,
                                     std::string password = "");

  // Returns the names of all files in the archive, in the archive's order.
  std::vector<std::string> Entries() const;
  bool Contains(std::string_view entry) const;

  // Returns the unpacked content of a file, or nothing if it is missing, damaged, too large, or needs another
  // password.
  std::optional<std::string> Read(std::string_view entry) const;

  // Extracts all files into a folder, and replaces existing ones. Links and names that lead out of the folder
  // are skipped. Any other error stops the extraction and returns false.
  bool ExtractTo(const Files& files, std::string_view folderName) const;
  // Like ExtractTo, but doesn't flush the files. For callers that add more files and then flush all of them.
  bool ExtractQuicklyTo(const Files& files, std::string_view folderName) const;

  // Limits for unpacking, as a protection against zip bombs. The ratio between the unpacked and the
  // compressed size only counts for entries that unpack to more than ratioCountsFrom bytes: a short file of
  // blanks compresses well, but is harmless.
  struct Limits {
    std::uint64_t entryBytes = 256u << 20;
    std::uint64_t totalBytes = 1024u << 20;
    std::uint64_t ratio = 200;
    std::uint64_t ratioCountsFrom = 4u << 20;
  };
  Limits limits;

 private:
  Zip() = default;
  std::optional<std::string> ReadAt(std::uint64_t index, std::uint64_t maxBytes) const;
  std::string NameAt(std::uint64_t index) const;
  bool IsLink(std::uint64_t index) const;
  void Refuse(std::string_view entry, std::string_view reason) const;

  std::string name;
  std::shared_ptr<zip> archive;  // owns the bytes that it reads from
};

// Builds a zip archive in memory. Finish returns its bytes, ready to be written to a file.
class ZipWriter {
 public:
  explicit ZipWriter(std::string password = "") : password(std::move(password)) {}

  // Adds a file. changedAt is the time of its last change, and 0 means now.
  void Add(std::string entry, std::string content, std::time_t changedAt = 0);

  // Adds every file below a folder, with names relative to that folder.
  void AddFolder(const Files& files, std::string_view folderName);

  // Returns the archive. If it could not be created, logs the reason and returns nothing.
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
