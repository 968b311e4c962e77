/*
 * Turns folders that hold a bundle.json into zip archives plus a manifest. ListBundles finds the
 * folders and checks that the bundles they need exist. PackBundles takes that list, writes one
 * archive per entry, fills in its hash and size, and writes the manifest last.
 */
#include "platform/content/PackBundles.h"

#include <nlohmann/json.hpp>

#include "platform/base/Log.h"
#include "platform/content/ContentFolder.h"
#include "platform/describe/Describe.h"
#include "platform/describe/ParseJson.h"
#include "platform/storage/Codes.h"
#include "platform/storage/Files.h"
#include "platform/storage/Zip.h"

namespace qv {

namespace {

constexpr std::string_view NOTE = "/bundle.json";

// The contents of a bundle's file bundle.json.
struct BundleNote {
  std::vector<std::string> needs;
  static void Describe(ClassDescription& is) { is.Field("needs", &BundleNote::needs); }
};

// A fixed date, so that the same files always produce the same bundle.
constexpr std::time_t SOME_DAY = 1600000000;

}  // namespace

std::optional<BundleManifest> ListBundles(const Files& source) {
  BundleManifest manifest;
  bool isWell = true;
  for (const std::string& note : ListContent(source)) {
    if (!note.ends_with(NOTE)) continue;
    Reading reading(note);
    Json json;
    BundleNote says;
    if (!ParseJson(source.Read(note).value_or(""), json, reading) || !ReadRecord(json, says, reading))
      isWell = false;
    // A bundle whose note is damaged is listed too, so that bundles that need it aren't reported
    // as well. "maps/drennos/bundle.json" gives the name "maps/drennos".
    manifest.bundles.push_back({.name = note.substr(0, note.size() - NOTE.size()), .needs = says.needs});
  }
  // This has to wait until all notes are read, because a bundle may need one that is listed after
  // it.
  for (const auto& entry : manifest.bundles)
    for (const std::string& need : entry.needs) {
      if (manifest.Find(need)) continue;
      LogError("The bundle \"{}\" needs \"{}\", which does not exist", entry.name, need);
      isWell = false;
    }
  if (!isWell) return std::nullopt;
  return manifest;
}

bool PackBundles(const Files& source, const Files& server, const std::string& manifestName) {
  std::optional<BundleManifest> manifest = ListBundles(source);
  if (!manifest) return false;
  for (BundleManifest::Entry& entry : manifest->bundles) {
    ZipWriter archive;
    // Paths in the archive start below the bundle's folder: "maps/drennos/tiles/red.png" becomes
    // "tiles/red.png".
    for (const std::string& file : ListContent(source, entry.name))
      if (!file.ends_with(NOTE))
        archive.Add(file.substr(entry.name.size() + 1), source.Read(file).value_or(""), SOME_DAY);
    auto packed = archive.Finish();
    if (!packed || !server.WriteQuickly(entry.name, *packed)) return false;
    entry.hash = ToHex(HashOf(Hash::SHA256, *packed));
    entry.bytes = static_cast<std::int64_t>(packed->size());
  }
  // A failure above returns early, so no manifest is written with a hash or size left unset.
  return server.WriteQuickly(manifestName, manifest->Write());
}

}  // namespace qv
