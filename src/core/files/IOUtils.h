#pragma once

#include <string>
#include <string_view>

#include "platform/storage/Files.h"

namespace qv {

// Helper functions for the files in the player's data folder. Files.h describes how they handle errors and
// power cuts.
struct IOUtils {
  static bool ExistFile(std::string_view filename) {
    return !filename.empty() && Files::Data().Exists(filename);
  }
  static bool ExistDirectory(std::string_view path) { return Files::Data().FolderExists(path); }
  static bool CreateDirectory(std::string_view path) {
    return path.empty() || Files::Data().MakeFolder(path);
  }

  // Returns an empty string if the path has no folder.
  static std::string GetDirectoryName(const std::filesystem::path& path) {
    return path.parent_path().string();
  }
  static std::string GetFileName(const std::filesystem::path& path) { return path.filename().string(); }
  static std::string CombinePath(const std::filesystem::path& folder, const std::filesystem::path& path) {
    return (folder / path).string();
  }

  // Creates or replaces a file, and creates its folder if necessary. Returns false if the path has no folder.
  static bool WriteFile(const std::string& filename, std::string_view data) {
    return !GetDirectoryName(filename).empty() && Files::Data().Write(filename, data);
  }
  // Returns the file's contents, or nothing if it does not exist or cannot be read.
  static std::optional<std::string> ReadFile(std::string_view filename) {
    return ExistFile(filename) ? Files::Data().Read(filename) : std::nullopt;
  }
  static void DeleteFile(std::string_view filename) {
    if (ExistFile(filename)) Files::Data().Remove(filename);
  }
};

}  // namespace qv
