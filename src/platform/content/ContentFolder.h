#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace qv {

class Files;

// The game's own files stand in the folder content/ beside the program, or where $QUORVANE_CONTENT says.
// Content that was downloaded is added as further folders; they are asked when the first one has no such
// file. All paths look like "art/tiles.json", and none can lead out of these folders.

// The full path of a file, for those who read it by themselves. There may be no such file.
std::string ContentFile(std::string_view path);

// The whole text or bytes of a file, or nothing.
std::optional<std::string> ReadContent(std::string_view path);

// The paths of all files below a folder, in the order of the alphabet, but for what editors and the like
// leave beside those that somebody works on.
std::vector<std::string> ListContent(std::string_view folder);
// The same of content that stands elsewhere.
std::vector<std::string> ListContent(const Files& files, std::string_view folder = "");

// Takes the game's own files from another folder from now on; from the usual one again if it is empty.
void SetContentFolder(std::string folder);

// Adds a folder of downloaded content, or takes it away again.
void AddContentFolder(const std::string& folder);
void RemoveContentFolder(const std::string& folder);

}  // namespace qv
