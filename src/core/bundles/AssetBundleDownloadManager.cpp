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

constexpr std::uint64_t LARGEST_MANIFEST = 1 << 20;
constexpr std::int64_t LARGEST_BUNDLE = 256 << 20;
constexpr std::int64_t ROOM_FOR_A_COMPLAINT = 64 << 10;
constexpr float MANIFEST_SECONDS = 60;

std::string ManifestFile() { return std::string("assetBundleManifest_") + PLATFORM_NAME; }

// The mark is taken away when the game itself changes: what is older than that might not fit any more.
std::unique_ptr<Bundle> OpenOlder(const std::string& name) {
  return AssetBundleDownloadManager::IsDownloaded(name) ? Bundle::OpenAnyKept(name) : nullptr;
}

}  // namespace

// The network comes first in the frame, so that what it brings is taken in at once.
AssetBundleDownloadManager::AssetBundleDownloadManager(World& world) : world(world) {
  world.Get<Network>();
  world.Get<KeptBundles>();
}

// ---- Bundles ----

BundleHandle AssetBundleDownloadManager::LoadAssetBundle(const std::string& name) {
  BundleHandle handle;
  if (name.empty()) return handle;
  AssetBundleDownloadManager& manager = Current();
  const std::string variant = manager.RemapVariantName(name);
  Debug::Log("Loading Asset Bundle : " + variant);
  OnAssetBundleInitialized(variant);

  handle.load = std::make_shared<BundleHandle::Load>();
  handle.load->parts.push_back(manager.Fetch(variant));
  if (const BundleManifest* manifest = manager.AssetBundleManifestObject())
    for (const std::string& need : manifest->AllNeeds(variant))
      handle.load->parts.push_back(manager.Fetch(manager.RemapVariantName(need)));
  if (handle.IsDone())
    handle.load->done.Finish(handle.IsLoaded());
  else
    manager.awaited.push_back(handle.load);
  return handle;
}

BundleHandle AssetBundleDownloadManager::LoadAssetBundleAtOnce(const std::string& name) {
  BundleHandle handle = LoadAssetBundle(name);
  if (!handle.load) return handle;
  for (auto& part : handle.load->parts) {
    if (!part->download) continue;
    if (part->download->IsKept())
      Current().Finish(*part);
    else if (std::unique_ptr<Bundle> older = OpenOlder(part->name))
      part = std::make_shared<LoadedAssetBundle>(part->name, nullptr, std::move(older));
  }
  return handle;
}

bool AssetBundleDownloadManager::IsDownloaded(const std::string& name) {
  AssetBundleDownloadManager& manager = Current();
  if (!manager.SimulateAssetBundleInEditor()) return Preferences::All().GetInt(name) == 1;
  const BundleManifest* manifest = manager.AssetBundleManifestObject();
  return manifest && manifest->Find(manager.RemapVariantName(name));
}

std::shared_ptr<LoadedAssetBundle> AssetBundleDownloadManager::Fetch(const std::string& name) {
  if (auto known = bundles[name].lock(); known && known->error.empty()) return known;
  const auto loaded = std::make_shared<LoadedAssetBundle>();
  loaded->name = name;
  bundles[name] = loaded;

  const BundleManifest* all = AssetBundleManifestObject();
  const BundleManifest::Entry* entry = all ? all->Find(name) : nullptr;
  if (!entry) {
    Fail(*loaded, all ? name + " is not in the manifest" : "There is no manifest to find " + name + " in");
  } else if (SimulateAssetBundleInEditor()) {
    loaded->bundle = Bundle::OpenFolder(name, ContentFile("bundles/" + name));
  } else {
    const std::string address = baseDownloadingURL + ToAddressPath(name);
    auto download = std::make_unique<BundleRequest>(address, name, entry->hash);
    if (!download->IsKept() && !world.Get<Connection>().CanReach(address)) {
      Fail(*loaded, Format("Failed downloading bundle {0} from {1}: {2}", name, address, "no network"));
      return loaded;
    }
    download->ExpectAtMost(std::clamp(entry->bytes, ROOM_FOR_A_COMPLAINT, LARGEST_BUNDLE));
    download->Send();
    loaded->download = std::move(download);
    downloading.push_back(loaded);
  }
  return loaded;
}

void AssetBundleDownloadManager::Finish(LoadedAssetBundle& loaded) {
  const std::unique_ptr<BundleRequest> download = std::move(loaded.download);
  if (const std::string error = download->Error(); !error.empty())
    return Fail(loaded, Format("Failed downloading bundle {0} from {1}: {2}", loaded.name,
                               baseDownloadingURL + loaded.name, error));
  loaded.bundle = download->Take();
  if (!loaded.bundle) return Fail(loaded, Format("{0} is not a valid asset bundle.", loaded.name));
  OnAssetBundleDownloaded(loaded.name);
}

void AssetBundleDownloadManager::Fail(LoadedAssetBundle& loaded, const std::string& error) {
  LogWarning("{}", error);
  loaded.bundle = OpenOlder(loaded.name);
  if (!loaded.bundle) loaded.error = error;
  OnAssetBundleError(loaded.name, error);
}

void AssetBundleDownloadManager::StopDownloads() {
  manifestDownload.reset();
  for (const auto& loaded : std::exchange(downloading, {})) {
    if (!loaded->download) continue;
    loaded->download.reset();
    loaded->error = "The download of " + loaded->name + " was stopped";
  }
}

std::string AssetBundleDownloadManager::RemapVariantName(const std::string& name) {
  const BundleManifest* all = AssetBundleManifestObject();
  if (!all) return name;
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

// ---- The source and its manifest ----

void AssetBundleDownloadManager::SetSourceAssetBundleURL(std::string address) {
  if (SimulateAssetBundleInEditor()) manifest.reset();
  baseDownloadingURL = std::move(address);
}

void AssetBundleDownloadManager::SetSourceAssetBundleDirectory(const std::string& relativePath) {
  constexpr const char* BUILT_IN = "disk://bundles/";
  world.Get<Network>().ServeFolder(BUILT_IN, Files(ContentFile(relativePath)));
  SetSourceAssetBundleURL(BUILT_IN);
}

void AssetBundleDownloadManager::Initialize() {
  if (manifestDownload) return;
  Debug::Log(std::string("Loading Asset Bundle Manifest: ") + PLATFORM_NAME);
  OnAssetBundleInitialized(PLATFORM_NAME);
  isLocalManifest = true;
  manifestDownload = std::make_unique<WebRequest>(baseDownloadingURL + PLATFORM_NAME);
  manifestDownload->mostBytes = LARGEST_MANIFEST;
  manifestDownload->timeLimit = MANIFEST_SECONDS;
  manifestDownload->Send();
}

void AssetBundleDownloadManager::FinishManifest() {
  const std::unique_ptr<WebRequest> download = std::move(manifestDownload);
  if (!download->Succeeded())
    return OnAssetBundleError(PLATFORM_NAME, Format("Failed downloading bundle {0} from {1}: {2}",
                                                    PLATFORM_NAME, download->Address(), download->Error()));
  std::optional<BundleManifest> arrived = BundleManifest::Read(download->Answer());
  if (!arrived)
    return OnAssetBundleError(PLATFORM_NAME, Format("{0} is not a valid asset bundle.", PLATFORM_NAME));
  manifest = std::move(arrived);
  isLocalManifest = false;
  Files::Data().Write(ManifestFile(), download->Answer());
  Bundle::ForgetReplaced(*manifest);
  OnAssetBundleDownloaded(PLATFORM_NAME);
}

const BundleManifest* AssetBundleDownloadManager::AssetBundleManifestObject() {
  if (manifest) return &*manifest;
  if (SimulateAssetBundleInEditor())
    manifest = ListBundles(Files(ContentFile("bundles")));
  else if (const std::optional<std::string> kept = Files::Data().Read(ManifestFile()))
    if (!(manifest = BundleManifest::Read(*kept))) Files::Data().Remove(ManifestFile());
  return manifest ? &*manifest : nullptr;
}

// ---- The frame ----

void AssetBundleDownloadManager::Run() {
  if (manifestDownload && manifestDownload->IsDone()) FinishManifest();
  // Unpacking takes its time: one a frame.
  const auto arrived = std::ranges::find_if(
      downloading, [](const auto& loaded) { return loaded->download && loaded->download->IsDone(); });
  if (arrived != downloading.end()) {
    const std::shared_ptr<LoadedAssetBundle> loaded = *arrived;
    Finish(*loaded);
  }
  std::erase_if(downloading, [](const auto& loaded) { return !loaded->download; });
  WakeThoseWhoWait();
}

void AssetBundleDownloadManager::WakeThoseWhoWait() {
  for (const auto& each : std::exchange(awaited, {})) {
    const auto load = each.lock();
    if (load && load->IsOver())
      load->done.Finish(load->Error().empty());
    else if (load)
      awaited.push_back(load);
  }
}

}  // namespace qv
