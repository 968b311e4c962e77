#pragma once

#include <string>
#include <string_view>

namespace qv {

class World;

// The name of this platform's folder on the server.
constexpr const char* PLATFORM_NAME = "Linux";

// The game's version, such as "1.2.0", from content/BundleVersion.txt. The server has a folder for each
// version.
std::string GameVersion();

// Returns the address from the setting "contentServer", ending with "/". If the setting names a folder on
// disk, web requests to the returned address are answered from that folder, so that the same code reads both.
std::string OpenContentServer(World& world);

// Encodes a path as a part of a web address, such as "layouts/drennos%20level%200".
std::string UrlEncodePath(std::string_view path);

}  // namespace qv
