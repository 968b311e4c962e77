#pragma once

#include <string>
#include <string_view>

#include "platform/storage/Files.h"

namespace qv {

// The files that the game keeps in its data folder; see Files.h for what it takes care of.
struct IOUtils {
  static bool ExistFile(std::string_view filename) {
    return !filename.empty() && Files::Data().Exists(filename);
  }
  static bool ExistDirectory(std::string_view path) { return Files::Data().FolderExists(path); }
  static bool CreateDirectory(std::string_view path) {
    return path.empty() || Files::Data().MakeFolder(path);
  }

  // The folder of a path, empty for a bare name, and the name behind it.
  static std::string GetDirectoryName(const std::filesystem::path& path) {
    return path.parent_path().string();
  }
  static std::string GetFileName(const std::filesystem::path& path) { return path.filename().string(); }
  static std::string CombinePath(const std::filesystem::path& folder, const std::filesystem::path& path) {
    return (folder / path).string();
  }

  // Replaces a file, or makes it with its folder. A bare name is refused.
  static bool WriteFile(const std::string& filename, std::string_view data) {
    return !GetDirectoryName(filename).empty() && Files::Data().Write(filename, data);
  }
  // The whole file, or nothing.
  static std::optional<std::string> ReadFile(std::string_view filename) {
    return ExistFile(filename) ? Files::Data().Read(filename) : std::nullopt;
  }
  static void DeleteFile(std::string_view filename) {
    if (ExistFile(filename)) Files::Data().Remove(filename);
  }
};

}  // namespace qv
