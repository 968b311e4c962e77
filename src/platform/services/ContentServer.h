#pragma once

#include <string>
#include <string_view>

namespace qv {

class World;

// The folder in which a server keeps what is meant for this kind of machine.
constexpr const char* PLATFORM_NAME = "Linux";

// The game's version, such as "1.2.0", from content/BundleVersion.txt. Each has its own folder on the server.
std::string GameVersion();

// The address of the setting "contentServer", ending with "/". A folder on disk is given an address too, and
// answers web requests from then on, so that both are read by the same code.
std::string OpenContentServer(World& world);

// A path of names as a part of an address: "layouts/drennos%20level%200".
std::string ToAddressPath(std::string_view path);

}  // namespace qv
