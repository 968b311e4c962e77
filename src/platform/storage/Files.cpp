#include "platform/storage/Files.h"

#include <sys/stat.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <fstream>
#include <iterator>

#include "platform/base/Log.h"
#include "platform/storage/Durable.h"
#include "platform/storage/WriteQueue.h"

namespace fs = std::filesystem;

namespace qv {

namespace {

// Returns an empty path if no folder can be determined.
fs::path DefaultFolder() {
  // The XDG standard requires that relative paths are ignored.
  const char* data = std::getenv("XDG_DATA_HOME");
  if (data && fs::path(data).is_absolute()) return fs::path(data) / "quorvane";
  const char* home = std::getenv("HOME");
  if (home && *home) return fs::path(home) / ".local/share/quorvane";
  std::error_code error;
  const fs::path temporary = fs::temp_directory_path(error);
  return error ? fs::path() : temporary / "quorvane";
}

// A damaged file system may report any size. Files larger than this limit are read as empty, which all
// callers treat as damaged. If only a part were read, it might be mistaken for the whole file.
constexpr std::uintmax_t MAX_BYTES = 256 << 20;

std::error_code ReadWhole(const fs::path& path, std::string& content) {
  std::error_code error;
  const std::uintmax_t size = fs::file_size(path, error);  // fails unless it is a regular file
  if (error || size > MAX_BYTES) return error;
  content.reserve(size);
  errno = 0;
  std::ifstream file(path, std::ios::binary);
  // Read to the end instead of `size` bytes, because the file may have been replaced by a longer one since
  // its size was read.
  for (char part[64 << 10]; file.read(part, sizeof part), file.gcount() > 0;)
    content.append(part, static_cast<std::size_t>(file.gcount()));
  return file.is_open() && !file.bad() ? std::error_code() : LastError();
}

bool Report(const std::error_code& error, const char* action, std::string_view name) {
  if (!error) return true;
  LogError("Cannot {} \"{}\": {}", action, name, error.message());
  return false;
}

}  // namespace

Files::Files(fs::path folder) { SetFolder(std::move(folder)); }

Files& Files::Data() {
  // Create the queue first, so that it is destroyed last: it writes the last files when the program ends.
  WriteQueue::All();
  static Files files(DefaultFolder());
  return files;
}

void Files::SetFolder(fs::path newFolder) {
  // This fails if the current working directory has been deleted. Later calls that use the folder will report
  // it.
  std::error_code error;
  folder = fs::absolute(newFolder, error);
  if (error) folder = std::move(newFolder);
  folder = folder.lexically_normal();
  if (!folder.has_filename()) folder = folder.parent_path();
}

std::optional<fs::path> Files::PathOf(std::string_view name) const {
  if (folder.empty() || name.find('\0') != std::string_view::npos) return std::nullopt;
  fs::path path = (folder / fs::path(name)).lexically_normal();
  if (!path.has_filename()) path = path.parent_path();
  auto [end, rest] = std::mismatch(folder.begin(), folder.end(), path.begin(), path.end());
  if (end != folder.end()) return std::nullopt;
  return path;
}

std::optional<fs::path> Files::Checked(std::string_view name, const char* action) const {
  auto path = PathOf(name);
  if (!path) LogError("Cannot {} \"{}\": the path is outside the allowed folder", action, name);
  return path;
}

std::optional<std::string> Files::Read(std::string_view name) const {
  std::error_code error;
  auto content = Read(name, error);
  Report(error, "read", name);
  return content;
}

std::optional<std::string> Files::Read(std::string_view name, std::error_code& error) const {
  error.clear();
  auto path = Checked(name, "read");
  if (!path) return std::nullopt;
  if (auto content = WriteQueue::All().Find(*path)) return content;
  std::string content;
  error = ReadWhole(*path, content);
  if (!error) return content;
  if (error == std::errc::no_such_file_or_directory || error == std::errc::not_a_directory) error.clear();
  return std::nullopt;
}

bool Files::Write(std::string_view name, std::string_view content) const {
  return Put(name, [&](const fs::path& path) { return WriteQueue::All().Replace(path, content); });
}

bool Files::WriteQuickly(std::string_view name, std::string_view content) const {
  return Put(name, [&](const fs::path& path) {
    std::error_code error;
    if (WriteQueue::All().Find(path)) error = WriteQueue::All().WaitUntilEmpty();
    const fs::path unfinished = UnfinishedNameOf(path);
    if (!error) error = WriteUnfinished(unfinished, content);
    if (!error) fs::rename(unfinished, path, error);
    return error;
  });
}

bool Files::Put(std::string_view name, const std::function<std::error_code(const fs::path&)>& write) const {
  auto path = Checked(name, "write");
  if (!path) return false;
  std::error_code error, ignored;
  fs::create_directories(path->parent_path(), error);
  if (fs::is_directory(*path, ignored)) error = std::make_error_code(std::errc::is_a_directory);
  return Report(error ? error : write(*path), "write", name);
}

void Files::FlushAll() const {
  if (FolderExists("")) WriteQueue::All().FlushAll(folder);
}

bool Files::FlushAllBefore(std::string_view name, std::string_view content) const {
  return Put(name, [&](const fs::path& path) { return WriteQueue::All().Replace(path, content, true); });
}

bool Files::IsWritten() { return WriteQueue::All().IsEmpty(); }

void Files::WaitUntilWritten(std::optional<std::chrono::milliseconds> timeout) {
  WriteQueue::All().WaitUntilEmpty(timeout);
}

bool Files::Exists(std::string_view name) const {
  auto path = PathOf(name);
  std::error_code ignored;
  return path && (WriteQueue::All().Find(*path) || fs::is_regular_file(*path, ignored));
}

bool Files::FolderExists(std::string_view name) const {
  auto path = PathOf(name);
  std::error_code ignored;
  return path && fs::is_directory(*path, ignored);
}

bool Files::MakeFolder(std::string_view name) const {
  auto path = Checked(name, "create the folder");
  if (!path) return false;
  std::error_code error;
  fs::create_directories(*path, error);
  return Report(error, "create the folder", name);
}

std::vector<std::string> Files::List(std::string_view folderName) const {
  std::vector<std::string> names;
  auto path = Checked(folderName, "list");
  std::error_code error;
  if (!path || !fs::is_directory(*path, error)) return names;
  for (const fs::path& file : WriteQueue::All().Below(*path))
    names.push_back(file.lexically_relative(folder).generic_string());
  // In a build, most of the content folders are symbolic links to the project's content.
  constexpr auto OPTIONS = fs::directory_options::follow_directory_symlink;
  for (fs::recursive_directory_iterator entry(*path, OPTIONS, error), end; !error && entry != end;
       entry.increment(error)) {
    std::error_code ignored;
    if (!entry->is_regular_file(ignored) || entry->path().native().ends_with(UNFINISHED)) continue;
    names.push_back(entry->path().lexically_relative(folder).generic_string());
  }
  Report(error, "list", folderName);
  std::sort(names.begin(), names.end());
  names.erase(std::unique(names.begin(), names.end()), names.end());
  return names;
}

bool Files::Copy(std::string_view from, std::string_view to) const {
  if (!Exists(from)) {
    LogError("Cannot copy \"{}\": file not found", from);
    return false;
  }
  auto content = Read(from);
  return content && Write(to, *content);
}

bool Files::Move(std::string_view from, std::string_view to) const {
  auto source = Checked(from, "move");
  auto target = Checked(to, "move to");
  if (!source || !target) return false;
  std::error_code error = WriteQueue::All().WaitUntilEmpty();
  if (!error) fs::create_directories(target->parent_path(), error);
  if (!error) fs::rename(*source, *target, error);
  return Report(error, "move", from);
}

bool Files::Quarantine(std::string_view name) const {
  const std::string damaged = std::string(name) + ".damaged";
  std::string aside = damaged;
  for (int number = 2; Exists(aside); ++number) aside = damaged + "-" + ToText(number);
  LogError("\"{}\" is damaged, renaming it to \"{}\"", name, aside);
  return Move(name, aside);
}

bool Files::Remove(std::string_view name) const {
  auto path = Checked(name, "remove");
  if (!path) return false;
  if (*path == folder) {
    LogError("Cannot remove \"{}\": it is the root folder", name);
    return false;
  }
  std::error_code ignored;
  const bool isThere = fs::symlink_status(*path, ignored).type() != fs::file_type::not_found;
  if (!isThere && !Exists(name)) return true;
  std::error_code error = WriteQueue::All().WaitUntilEmpty();
  if (!error) fs::remove_all(*path, error);
  return Report(error, "remove", name);
}

std::uintmax_t Files::Size(std::string_view name) const {
  auto path = PathOf(name);
  if (!path) return 0;
  if (auto content = WriteQueue::All().Find(*path)) return content->size();
  std::error_code error;
  const std::uintmax_t size = fs::file_size(*path, error);  // fails unless it is a regular file
  return error ? 0 : size;
}

std::time_t Files::ChangedAt(std::string_view name) const {
  auto path = PathOf(name);
  if (path && WriteQueue::All().Find(*path)) WaitUntilWritten();
  struct stat about;
  return path && stat(path->c_str(), &about) == 0 ? about.st_mtime : 0;
}

}  // namespace qv
