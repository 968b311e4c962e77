/*
 * Keeps unpacked bundles in the data folder under bundles/<hash> and opens them as additional
 * content folders. A BundleRequest checks when it is created whether its hash is cached; Take then
 * either opens that folder or passes the response to Bundle::Open, which verifies the hash,
 * unpacks the archive and opens the result through OpenCached. The completion file stores the
 * bundle's name, so a folder can be matched to a bundle without a manifest. BundleCache remembers
 * the hashes whose files matched their checksum, so that they are read just once per run.
 */
#include "platform/content/Bundle.h"

#include <algorithm>

#include "platform/base/ToLower.h"
#include "platform/content/BundleManifest.h"
#include "platform/content/ContentFolder.h"
#include "platform/storage/Codes.h"
#include "platform/storage/Files.h"
#include "platform/storage/Zip.h"

namespace qv {

namespace {

constexpr const char* CACHE_FOLDER = "bundles";

// This file is written last, so a bundle's folder without it was not unpacked completely.
constexpr const char* COMPLETE = "/complete";

std::string FolderOf(const std::string& hash) { return std::string(CACHE_FOLDER) + "/" + hash; }

// The hash becomes a folder name, so nothing but 64 lower-case hex digits is accepted. An empty
// hash fails here and therefore never counts as cached.
bool IsHash(std::string_view text) {
  return text.size() == 64 && text.find_first_not_of("0123456789abcdef") == std::string_view::npos;
}

// This file stores a checksum of all files in the bundle's folder, calculated when they were unpacked.
constexpr const char* CHECKSUM = "/checksum";

// Joins each file's path and content hash and hashes the result, so a renamed, missing or
// additional file changes it as well as different contents. The two marker files are left out
// because they are written after this is calculated. The value depends on the order in which List
// returns the files.
std::string ChecksumOf(const std::string& folder) {
  const Files& data = Files::Data();
  std::string all;
  for (const std::string& file : data.List(folder))
    if (!file.ends_with(COMPLETE) && !file.ends_with(CHECKSUM))
      all += file + ToHex(HashOf(Hash::SHA256, data.Read(file).value_or("")));
  return ToHex(HashOf(Hash::SHA256, all));
}

bool IsAsUnpacked(const std::string& folder) {
  const Files& data = Files::Data();
  const std::optional<std::string> checksum = data.Read(folder + CHECKSUM);
  // Without a checksum file there is nothing to compare, and the folder counts as intact.
  if (!checksum || checksum == ChecksumOf(folder)) return true;
  LogWarning("The bundle {} is damaged", data.Read(folder + COMPLETE).value_or(""));
  return false;
}

bool IsCachedIntact(const std::string& hash) { return World::Current().Get<BundleCache>().IsIntact(hash); }

std::vector<std::string> CachedHashes() {
  std::vector<std::string> hashes;
  std::error_code error;
  // With an error code, opening a folder that doesn't exist gives an empty range instead of an
  // exception.
  for (const auto& entry : std::filesystem::directory_iterator(*Files::Data().PathOf(CACHE_FOLDER), error))
    hashes.push_back(entry.path().filename().string());
  return hashes;
}

}  // namespace

Bundle::Bundle(std::string name, std::string folder) : name(std::move(name)), folder(std::move(folder)) {
  // The parameter `folder` has been moved from and hides the member, hence `this->`.
  for (const std::string& file : ListContent(Files(this->folder))) {
    std::string path = Resources::All().PathOf(file);
    if (!path.empty()) paths.emplace(ToLower(path.substr(path.rfind('/') + 1)), path);
    // An atlas is known by its file name: "art/tiles.json" adds "tiles", and PathsOf("Grass") then
    // also returns "tiles/Grass".
    if (file.starts_with("art/") && file.ends_with(".json"))
      atlases.push_back(std::filesystem::path(file).stem().string());
  }
  AddContentFolder(this->folder);
}

Bundle::~Bundle() { RemoveContentFolder(folder); }

std::vector<std::string> Bundle::PathsOf(std::string_view asset) const {
  std::vector<std::string> found;
  auto [begin, end] = paths.equal_range(ToLower(asset));
  for (auto entry = begin; entry != end; ++entry) found.push_back(entry->second);
  for (const std::string& atlas : atlases) found.push_back(atlas + "/" + std::string(asset));
  return found;
}

std::unique_ptr<Bundle> Bundle::OpenCached(const std::string& name, const std::string& hash) {
  return IsCachedIntact(hash) ? OpenFolder(name, Files::Data().PathOf(FolderOf(hash))->string()) : nullptr;
}

// Incomplete folders never match, since they have no completion file to compare with the name. If
// several versions are present, the order of the directory decides.
std::unique_ptr<Bundle> Bundle::OpenAnyCached(const std::string& name) {
  for (const std::string& hash : CachedHashes())
    if (Files::Data().Read(FolderOf(hash) + COMPLETE) == name)
      return OpenFolder(name, Files::Data().PathOf(FolderOf(hash))->string());
  return nullptr;
}

std::unique_ptr<Bundle> Bundle::OpenFolder(const std::string& name, const std::string& folder) {
  return std::unique_ptr<Bundle>(new Bundle(name, folder));
}

std::unique_ptr<Bundle> Bundle::Open(const std::string& name, std::string file, const std::string& hash) {
  std::string present = ToHex(HashOf(Hash::SHA256, file));
  if (!hash.empty() && present != hash) {
    LogError("The bundle \"{}\" is not the expected version", name);
    return nullptr;
  }
  // Uses the calculated hash, because the expected one may be empty.
  if (auto kept = OpenCached(name, present)) return kept;
  const Files& data = Files::Data();
  auto archive = Zip::Open(std::move(file), name);
  // If this folder is marked as complete but could not be opened above, it is damaged, so remove it. An
  // incomplete folder is simply overwritten, because removing it would wait for the disk.
  if (data.Exists(FolderOf(present) + COMPLETE)) data.Remove(FolderOf(present));
  // The order matters: the checksum is calculated from the files just unpacked, and the completion
  // file comes last. If a step fails, the folder is removed.
  if (!archive || !archive->ExtractQuicklyTo(data, FolderOf(present)) ||
      !data.WriteQuickly(FolderOf(present) + CHECKSUM, ChecksumOf(FolderOf(present))) ||
      !data.FlushAllBefore(FolderOf(present) + COMPLETE, name)) {
    data.Remove(FolderOf(present));
    return nullptr;
  }
  // Spares OpenCached from reading all the files again that were just written.
  World::Current().Get<BundleCache>().MarkIntact(present);
  return OpenCached(name, present);
}

// The hashes in BundleCache can stay, because IsIntact looks for the completion file before it
// relies on them.
void Bundle::ClearCache() { Files::Data().Remove(CACHE_FOLDER); }

void Bundle::ForgetReplaced(const BundleManifest& present) {
  const Files& data = Files::Data();
  for (const std::string& hash : CachedHashes()) {
    // The manifest still lists this version, so it stays even if it isn't complete.
    if (std::ranges::count(present.bundles, hash, &BundleManifest::Entry::hash) > 0) continue;
    std::error_code error;
    const std::optional<std::string> name = data.Read(FolderOf(hash) + COMPLETE, error);
    const BundleManifest::Entry* newer = name ? present.Find(*name) : nullptr;
    // After a read error, a missing name doesn't prove that the folder is incomplete, so keep it.
    if (error) continue;
    // An old version stays until its replacement is complete, so that OpenAnyCached still finds
    // one. Bundles whose name is no longer in the manifest stay too.
    if (!name || (newer && data.Exists(FolderOf(newer->hash) + COMPLETE))) data.Remove(FolderOf(hash));
  }
}

// ---- Cache ----

BundleCache::BundleCache(World&) : unread(CachedHashes()) {}

void BundleCache::Run() {
  if (unread.empty()) return;
  IsIntact(unread.back());
  unread.pop_back();
}

bool BundleCache::IsIntact(const std::string& hash) {
  if (!IsHash(hash) || !Files::Data().Exists(FolderOf(hash) + COMPLETE)) return false;
  // Only success is remembered. A damaged bundle is read and logged again at the next call.
  if (!intact.contains(hash) && IsAsUnpacked(FolderOf(hash))) intact.insert(hash);
  return intact.contains(hash);
}

// ---- Download ----

BundleRequest::BundleRequest(const std::string& address, std::string name, std::string hash)
    : name(std::move(name)), hash(std::move(hash)), isCached(IsCachedIntact(this->hash)), request(address) {}

void BundleRequest::Send() {
  if (!isCached) request.Send();
}

std::unique_ptr<Bundle> BundleRequest::Take() {
  std::unique_ptr<Bundle> bundle;
  if (isCached)
    bundle = Bundle::OpenCached(name, hash);
  else if (request.Succeeded())
    bundle = Bundle::Open(name, request.Response(), hash);
  // An error of the request itself explains more, so this message is set only if there is none.
  if (!bundle && request.Error().empty()) error = name + " is not a valid bundle";
  return bundle;
}

}  // namespace qv
