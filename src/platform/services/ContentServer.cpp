/*
 * Finds out which version and address the game's content is fetched with, and gives a folder on
 * disk an address like a server's.
 */
#include "platform/services/ContentServer.h"

#include "platform/content/ContentFolder.h"
#include "platform/network/Network.h"
#include "platform/services/ServiceSettings.h"
#include "platform/storage/Codes.h"
#include "platform/storage/Files.h"

namespace qv {

std::string GameVersion() {
  std::string version(Trimmed(ReadContent("BundleVersion.txt").value_or("")));
  std::ranges::replace(version, '_', '.');
  return version;
}

std::string OpenContentServer(World& world) {
  const std::string& place = world.Get<ServiceSettings>().Get("contentServer");
  if (IsWebAddress(place)) return place.ends_with('/') ? place : place + "/";
  constexpr const char* ON_DISK = "disk://qvpb/";
  // A relative place is joined to the content folder, while an absolute one replaces it.
  world.Get<Network>().ServeFolder(ON_DISK, Files(std::filesystem::path(ContentFile("")) / place));
  return ON_DISK;
}

std::string UrlEncodePath(std::string_view path) {
  std::string address;
  // Segments are encoded one by one so that slashes stay separators: for "a/b c" the loop adds
  // "a/" and the last line adds "b%20c".
  for (std::size_t slash; (slash = path.find('/')) != path.npos; path.remove_prefix(slash + 1))
    address += UrlEncode(path.substr(0, slash)) + "/";
  return address + UrlEncode(path);
}

}  // namespace qv
