/*
 * Looks up content files in a list of folders that starts with the game's own and continues with
 * those of open bundles. Single files come from the first folder that has them, while ListContent
 * merges the names from all folders. The list is created at its first use and shared by all
 * functions here, without a lock.
 */
#include "platform/content/ContentFolder.h"

#include <SDL.h>

#include <algorithm>
#include <cstdlib>

#include "platform/content/Resources.h"
#include "platform/storage/Files.h"

namespace qv {

namespace {

// An empty variable counts as not set. SDL's base path ends with a separator, so "content" can be
// appended directly, and it must be freed with SDL_free. If SDL returns null, the folder is
// relative to the working directory.
std::string OwnFolder() {
  if (const char* chosen = std::getenv("QUORVANE_CONTENT"); chosen && *chosen) return chosen;
  char* base = SDL_GetBasePath();
  std::string folder = base ? base : "";
  SDL_free(base);
  return folder + "content";
}

// The game's own folder comes first.
std::vector<Files>& Folders() {
  static std::vector<Files> folders{Files(OwnFolder())};
  return folders;
}

const Files& FolderWith(std::string_view path) {
  for (const Files& folder : Folders())
    if (folder.Exists(path)) return folder;
  // A file that exists nowhere gets a path in the game's own folder.
  return Folders().front();
}

// True for backup and temporary files of editors, file managers, office programs and git. Keep these names in
// sync with cmake/Files.cmake and tools/levels/source.py.
bool IsLeftover(const std::filesystem::path& name) {
  constexpr std::string_view ENDS[] = {"~", ".orig", ".rej", ".bak"};
  const std::string text = name.string();
  return text.starts_with('.') || (text.starts_with('#') && text.ends_with('#')) || text == "Thumbs.db" ||
         std::ranges::any_of(ENDS, [&](std::string_view end) { return text.ends_with(end); });
}

}  // namespace

std::string ContentFile(std::string_view path) {
  auto file = FolderWith(path).PathOf(path);
  return file ? file->string() : std::string();
}

std::optional<std::string> ReadContent(std::string_view path) { return FolderWith(path).Read(path); }

std::vector<std::string> ListContent(const Files& files, std::string_view folder) {
  std::vector<std::string> paths = files.List(folder);
  // Tests every part of the path, so files inside a folder such as ".git" are left out too.
  std::erase_if(paths,
                [](const std::filesystem::path& path) { return std::ranges::any_of(path, IsLeftover); });
  return paths;
}

std::vector<std::string> ListContent(std::string_view folder) {
  std::vector<std::string> paths;
  for (const Files& files : Folders())
    if (files.FolderExists(folder))
      for (std::string& path : ListContent(files, folder)) paths.push_back(std::move(path));
  // A file may exist in several folders. Sorting puts equal paths next to each other, which
  // std::unique needs.
  std::sort(paths.begin(), paths.end());
  paths.erase(std::unique(paths.begin(), paths.end()), paths.end());
  return paths;
}

void SetContentFolder(std::string folder) {
  Folders().front().SetFolder(folder.empty() ? OwnFolder() : folder);
}

void AddContentFolder(const std::string& folder) {
  Folders().emplace_back(folder);
  // A resource that was not found before may be in the new folder.
  Resources::All().ForgetMissing();
}

void RemoveContentFolder(const std::string& folder) {
  auto& folders = Folders();
  // Converts the name through Files as well, so that both sides of the comparison have the same
  // form.
  const std::filesystem::path wanted = Files(folder).Folder();
  // The search starts after the first entry, so the game's own folder can't be removed.
  auto place = std::find_if(folders.begin() + 1, folders.end(),
                            [&](const Files& files) { return files.Folder() == wanted; });
  if (place != folders.end()) folders.erase(place);
}

}  // namespace qv
