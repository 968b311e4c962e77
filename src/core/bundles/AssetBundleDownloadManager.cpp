/*
 * Loads asset bundles together with their dependencies, by web request or, in simulation, from a
 * content folder. A requested name is mapped to a variant, then Fetch shares a part that is
 * already known or starts a download. Run processes the manifest and finished downloads, then
 * completes the loads whose parts are all over. A download that fails after the server has
 * answered is deferred while the manifest is fetched again, and is sent once more only if its hash
 * has changed. Fail tries an older cached version before it records an error.
 */
#include "core/bundles/AssetBundleDownloadManager.h"

#include <algorithm>

#include "core/log/Debug.h"
#include "platform/content/ContentFolder.h"
#include "platform/content/PackBundles.h"
#include "platform/services/Connection.h"
#include "platform/services/ContentServer.h"
#include "platform/storage/Preferences.h"

namespace qv {

namespace {

constexpr std::uint64_t MAX_MANIFEST_BYTES = 1 << 20;
// The shift is done in int: 256 << 20 is 268,435,456 and fits, but 2048 << 20 would not.
constexpr std::int64_t MAX_BUNDLE_BYTES = 256 << 20;
constexpr std::int64_t ROOM_FOR_ERROR_PAGE = 64 << 10;
constexpr float MANIFEST_SECONDS = 60;

std::string ManifestFile() { return std::string("assetBundleManifest_") + PLATFORM_NAME; }

// Opens an older version of a bundle if the bundle is marked as downloaded. The marks are cleared when the
// game is updated, since old bundles may be incompatible with the new version.
std::unique_ptr<Bundle> OpenOlder(const std::string& name) {
  return AssetBundleDownloadManager::IsDownloaded(name) ? Bundle::OpenAnyCached(name) : nullptr;
}

}  // namespace

// Creates the network first, so that it is updated earlier in each frame and its results can be processed in
// the same frame.
AssetBundleDownloadManager::AssetBundleDownloadManager(World& world) : world(world) {
  world.Get<Network>();
  world.Get<BundleCache>();
}

// ---- Bundles ----

BundleHandle AssetBundleDownloadManager::LoadAssetBundle(const std::string& name) {
  BundleHandle handle;
  // An empty name gives a handle without a load, which LoadAssetBundleAtOnce has to check for.
  if (name.empty()) return handle;
  AssetBundleDownloadManager& manager = Current();
  const std::string variant = manager.RemapVariantName(name);
  Debug::Log("Loading Asset Bundle : " + variant);
  OnAssetBundleInitialized(variant);

  handle.load = std::make_shared<BundleHandle::Load>();
  manager.Gather(*handle.load, variant);
  // If all parts are over already, for example because they are shared with an earlier load, the
  // result is set at once. Otherwise ResumeWaiters sets it in a later frame.
  if (handle.IsDone())
    handle.load->done.Finish(handle.IsLoaded());
  else
    manager.awaited.push_back(handle.load);
  return handle;
}

// Starts loading a bundle and its dependencies.
void AssetBundleDownloadManager::Gather(BundleHandle::Load& load, const std::string& name) {
  // The requested bundle must stay in front, because RetryDeferred takes the load's name from the
  // first part.
  load.parts = {Fetch(name)};
  if (const BundleManifest* all = AssetBundleManifestObject())
    for (const std::string& dependency : all->AllDependencies(name))
      load.parts.push_back(Fetch(RemapVariantName(dependency)));
}

BundleHandle AssetBundleDownloadManager::LoadAssetBundleAtOnce(const std::string& name) {
  BundleHandle handle = LoadAssetBundle(name);
  if (!handle.load) return handle;
  // Does not wait for the network. Cached parts are finished now, and a part that is still not
  // over is replaced by an older version if there is one. Failing that, it simply goes on
  // downloading.
  for (auto& part : handle.load->parts) {
    if (part->download && part->download->IsCached()) Current().Finish(part);
    if (part->IsOver()) continue;
    if (std::unique_ptr<Bundle> older = OpenOlder(part->name))
      part = std::make_shared<LoadedAssetBundle>(
          LoadedAssetBundle{.name = part->name, .bundle = std::move(older)});
  }
  return handle;
}

bool AssetBundleDownloadManager::IsDownloaded(const std::string& name) {
  AssetBundleDownloadManager& manager = Current();
  // The mark is stored under the name as given, without mapping it to a variant. In simulation
  // there are no marks, so being listed in the manifest is enough.
  if (!manager.SimulateAssetBundleInEditor()) return Preferences::All().GetInt(name) == 1;
  const BundleManifest* manifest = manager.AssetBundleManifestObject();
  return manifest && manifest->Find(manager.RemapVariantName(name));
}

std::shared_ptr<LoadedAssetBundle> AssetBundleDownloadManager::Fetch(const std::string& name) {
  const BundleManifest* all = AssetBundleManifestObject();
  const BundleManifest::Entry* entry = all ? all->Find(name) : nullptr;
  // The map does not own the parts, so an entry can be reused only while a load or a download list
  // still holds it. A part that failed is fetched anew, as is one that has no bundle yet and whose
  // hash differs from the manifest's. A bundle that is already open is kept even if the manifest
  // has moved on.
  const auto known = bundles[name].lock();
  const bool isOutdated = known && !known->bundle && entry && known->hash != entry->hash;
  if (known && known->error.empty() && !isOutdated) return known;
  const auto loaded = std::make_shared<LoadedAssetBundle>();
  loaded->name = name;
  bundles[name] = loaded;

  if (!entry) {
    Fail(*loaded, all ? name + " is not in the manifest" : "Missing manifest for " + name + " in");
  } else if (SimulateAssetBundleInEditor()) {
    loaded->bundle = Bundle::OpenFolder(name, ContentFile("bundles/" + name));
  } else {
    Send(loaded, *entry);
  }
  return loaded;
}

void AssetBundleDownloadManager::Send(const std::shared_ptr<LoadedAssetBundle>& loaded,
                                      const BundleManifest::Entry& entry) {
  const std::string address = baseDownloadingURL + UrlEncodePath(loaded->name);
  auto download = std::make_unique<BundleRequest>(address, loaded->name, entry.hash);
  // A cached bundle needs no connection, so only an uncached one fails here when the server is out
  // of reach.
  if (!download->IsCached() && !world.Get<Connection>().CanReach(address))
    return Fail(*loaded,
                Format("Failed downloading bundle {0} from {1}: {2}", loaded->name, address, "no network"));
  // The limit is the size from the manifest, kept between 64 KiB and 256 MiB. An entry of 10 KiB
  // still allows 64 KiB, which leaves room for an error page longer than the bundle.
  download->ExpectAtMost(std::clamp(entry.bytes, ROOM_FOR_ERROR_PAGE, MAX_BUNDLE_BYTES));
  download->Send();
  // Remembers which version was requested, so that Fetch and RetryDeferred can tell when the
  // manifest names another.
  loaded->hash = entry.hash;
  loaded->download = std::move(download);
  downloading.push_back(loaded);
}

void AssetBundleDownloadManager::Finish(const std::shared_ptr<LoadedAssetBundle>& loaded) {
  // Moving the download out leaves null behind, which is how Run recognises finished parts and
  // removes them from downloading.
  const std::unique_ptr<BundleRequest> download = std::move(loaded->download);
  std::string error = download->Error();
  if (!error.empty())
    error = Format("Failed downloading bundle {0} from {1}: {2}", loaded->name,
                   baseDownloadingURL + loaded->name, error);
  else if (!(loaded->bundle = download->Take()))
    error = Format("{0} is not a valid asset bundle.", loaded->name);
  if (error.empty()) return OnAssetBundleDownloaded(loaded->name);
  // Fetch the manifest again in case the bundle has been republished. Give up if that has already been tried,
  // or if the server did not respond at all.
  if (!loaded->firstError.empty() || !download->IsAnswered()) return Fail(*loaded, error);
  // Also marks that the part has used up its retry, and is the error reported if the new manifest
  // brings no other hash.
  loaded->firstError = error;
  deferred.push_back(loaded);
  // Does nothing if a fetch is already under way, so several failed bundles share one.
  Initialize();
}

// Called after the manifest has been fetched again. Retries the downloads whose hash has changed. The others
// fail, since the files on the server do not match its manifest.
void AssetBundleDownloadManager::RetryDeferred() {
  auto again = std::exchange(deferred, {});
  std::erase_if(again, [this](const auto& loaded) {
    const BundleManifest::Entry* entry = AssetBundleManifestObject()->Find(loaded->name);
    const bool hasChanged = entry && entry->hash != loaded->hash;
    if (hasChanged)
      Send(loaded, *entry);
    else
      Fail(*loaded, loaded->firstError);
    return !hasChanged;
  });
  const auto isAmongThem = [&](const auto& part) { return std::ranges::count(again, part) > 0; };
  // Goes through a copy, because Gather can raise events whose listeners start further loads and
  // so add to awaited.
  for (const auto& each : std::vector(awaited)) {
    const auto load = each.lock();
    if (!load || load->isReloaded || std::ranges::none_of(load->parts, isAmongThem)) continue;
    // A load is gathered anew at most once, to pick up the dependencies listed in the new
    // manifest.
    load->isReloaded = true;
    // Copied, because clearing the parts may destroy the one that holds the name.
    const std::string name = load->parts.front()->name;
    load->parts.clear();  // also closes dependencies that nothing else uses, since they may be outdated too
    // Fetch finds the downloads that were just sent again and reuses them, since downloading still
    // owns them and their hashes now match the manifest.
    Gather(*load, name);
  }
}

void AssetBundleDownloadManager::Fail(LoadedAssetBundle& loaded, const std::string& error) {
  LogWarning("{}", error);
  // With an older bundle the part counts as loaded and its error stays empty, but the error event
  // is raised either way.
  loaded.bundle = OpenOlder(loaded.name);
  if (!loaded.bundle) loaded.error = error;
  OnAssetBundleError(loaded.name, error);
}

void AssetBundleDownloadManager::StopDownloads() {
  manifestDownload.reset();
  // Deferred parts are included because the manifest fetch that would have settled them has just
  // been dropped. Their loads would otherwise wait for good. ResumeWaiters then passes the errors
  // on.
  downloading.insert(downloading.end(), deferred.begin(), deferred.end());
  deferred.clear();
  for (const auto& loaded : std::exchange(downloading, {})) {
    if (loaded->IsOver()) continue;
    loaded->download.reset();
    loaded->error = "The download of " + loaded->name + " was stopped";
  }
}

std::string AssetBundleDownloadManager::RemapVariantName(const std::string& name) {
  const BundleManifest* all = AssetBundleManifestObject();
  if (!all) return name;
  // Both "icons" and "icons.hd" give the stem "icons.". If the manifest has icons.hd and icons.sd
  // and ActiveVariants is sd, hd, the places are 1 and 0, so icons.sd is chosen. If no variant is
  // active, the first match in the manifest is used, with a warning.
  const std::string stem = name.substr(0, name.find('.')) + ".";
  const std::string* best = nullptr;
  auto bestPlace = ActiveVariants.end();
  for (const BundleManifest::Entry& entry : all->bundles) {
    if (!entry.name.starts_with(stem)) continue;
    const auto place = std::ranges::find(ActiveVariants, entry.name.substr(stem.size()));
    if (!best || place < bestPlace) best = &entry.name, bestPlace = place;
  }
  if (!best) return name;
  if (bestPlace == ActiveVariants.end())
    LogWarning("Ambigious asset bundle variant chosen because there was no matching active variant: {}",
               *best);
  return *best;
}

// ---- Source and manifest ----

void AssetBundleDownloadManager::SetSourceAssetBundleURL(std::string address) {
  // In simulation the manifest is a listing of the bundle folder, so dropping it causes a new
  // listing at the next use.
  if (SimulateAssetBundleInEditor()) manifest.reset();
  // Names are appended directly, so the address must end with a slash.
  baseDownloadingURL = std::move(address);
}

void AssetBundleDownloadManager::SetSourceAssetBundleDirectory(const std::string& relativePath) {
  constexpr const char* BUILT_IN = "disk://bundles/";
  // Serving the folder under an address of its own lets built-in bundles go through the same
  // requests as downloaded ones.
  world.Get<Network>().ServeFolder(BUILT_IN, Files(ContentFile(relativePath)));
  SetSourceAssetBundleURL(BUILT_IN);
}

void AssetBundleDownloadManager::Initialize() {
  if (manifestDownload) return;
  Debug::Log(std::string("Loading Asset Bundle Manifest: ") + PLATFORM_NAME);
  OnAssetBundleInitialized(PLATFORM_NAME);
  // Stays true until a fetched manifest has been accepted, and so also after a failed fetch.
  isLocalManifest = true;
  manifestDownload = std::make_unique<WebRequest>(baseDownloadingURL + PLATFORM_NAME);
  manifestDownload->maxBytes = MAX_MANIFEST_BYTES;
  manifestDownload->timeLimit = MANIFEST_SECONDS;
  manifestDownload->Send();
}

void AssetBundleDownloadManager::FinishManifest() {
  const std::unique_ptr<WebRequest> download = std::move(manifestDownload);
  if (!download->Succeeded())
    return OnAssetBundleError(PLATFORM_NAME, Format("Failed downloading bundle {0} from {1}: {2}",
                                                    PLATFORM_NAME, download->Address(), download->Error()));
  std::optional<BundleManifest> arrived = BundleManifest::Read(download->Response());
  if (!arrived)
    return OnAssetBundleError(PLATFORM_NAME, Format("{0} is not a valid asset bundle.", PLATFORM_NAME));
  // Replaced only once the response has been parsed, so a failed or invalid download leaves the
  // previous manifest in use.
  manifest = std::move(arrived);
  isLocalManifest = false;
  // Delete replaced versions of bundles, unless the manifest was fetched again during play. In that case,
  // some of them may still be open.
  if (deferred.empty()) Bundle::ForgetReplaced(*manifest);
  Files::Data().Write(ManifestFile(), download->Response());
  OnAssetBundleDownloaded(PLATFORM_NAME);
}

const BundleManifest* AssetBundleDownloadManager::AssetBundleManifestObject() {
  // Read on first use: from the folder listing in simulation, otherwise from the file that
  // FinishManifest saved. A saved file that cannot be parsed is removed, so it is not tried again
  // on every call.
  if (manifest) return &*manifest;
  if (SimulateAssetBundleInEditor())
    manifest = ListBundles(Files(ContentFile("bundles")));
  else if (const std::optional<std::string> kept = Files::Data().Read(ManifestFile()))
    if (!(manifest = BundleManifest::Read(*kept))) Files::Data().Remove(ManifestFile());
  return manifest ? &*manifest : nullptr;
}

// ---- Frame update ----

void AssetBundleDownloadManager::Run() {
  if (manifestDownload && manifestDownload->IsDone()) {
    FinishManifest();
    // Runs even if the fetch failed. The hashes are then compared with the previous manifest.
    RetryDeferred();
  }
  // Unpacking is slow, so only one bundle is finished per frame.
  const auto arrived = std::ranges::find_if(
      downloading, [](const auto& loaded) { return loaded->download && loaded->download->IsDone(); });
  if (arrived != downloading.end()) {
    // Holds the part by a pointer of its own, since listeners called by Finish may add to
    // downloading and invalidate the iterator.
    const std::shared_ptr<LoadedAssetBundle> loaded = *arrived;
    Finish(loaded);
  }
  std::erase_if(downloading, [](const auto& loaded) { return !loaded->download; });
  ResumeWaiters();
}

void AssetBundleDownloadManager::ResumeWaiters() {
  // The list is emptied first, so that code resumed by Finish can add new loads to it. Loads that
  // nobody holds any more are dropped here.
  for (const auto& each : std::exchange(awaited, {})) {
    const auto load = each.lock();
    if (load && load->IsOver())
      load->done.Finish(load->Error().empty());
    else if (load)
      awaited.push_back(load);
  }
}

}  // namespace qv
