#pragma once

#include <string>
#include <string_view>

namespace qv {

// The full path of one of the game's own files, such as "art/tiles.json". They stand in the folder content/ beside the
// program.
std::string ContentFile(std::string_view path);

// Takes them from another folder from now on.
void SetContentFolder(std::string folder);

}  // namespace qv
