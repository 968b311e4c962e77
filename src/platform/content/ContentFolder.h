#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace qv {

class Files;

// The game's own files are in the folder content/ next to the program, or in $QUORVANE_CONTENT. Folders with
// downloaded content can be added, which are searched if the game's own folder doesn't contain a file. Paths
// are relative to these folders, such as "art/tiles.json", and can't lead out of them.

// Returns the full path of a content file, for code that opens the file itself. The file may not exist.
std::string ContentFile(std::string_view path);

// Returns the contents of a file, or nothing if there is no such file.
std::optional<std::string> ReadContent(std::string_view path);

// Returns the sorted paths of all files below a folder, except for the backup and temporary files of editors.
std::vector<std::string> ListContent(std::string_view folder);
// Like the overload above, but for a folder outside the game's content.
std::vector<std::string> ListContent(const Files& files, std::string_view folder = "");

// Changes the folder of the game's own files. An empty name restores the default.
void SetContentFolder(std::string folder);

// Add and remove a folder of downloaded content.
void AddContentFolder(const std::string& folder);
void RemoveContentFolder(const std::string& folder);

}  // namespace qv
