/*
 * Waits for bundles in coroutines and decides how long their handles live. Handles for single
 * assets and for scenes move into two maps, which keep the bundles open, while bundles that only
 * need to be on disk are released at once. Waiting for a bundle goes through Follow, which reports
 * progress and counts the waiting coroutines. The handler registered in WhenCreated drops the
 * stored handles again as scenes are unloaded.
 */
#include "core/bundles/TobrinAssetBundleManager.h"

#include "core/log/Debug.h"
#include "platform/describe/Describe.h"
#include "platform/services/Connection.h"

namespace qv {

namespace {

constexpr float INITIALIZE_SECONDS = 8;

// Guard object that counts a coroutine as waiting until the coroutine ends or is stopped.
struct Waiter {
  Waiter(Component& counter, int& count) : counter(counter), count(count) { ++count; }
  ~Waiter() {
    // The count is a member of the component, so the reference is only valid while the component
    // exists. A coroutine that outlives it must not touch the count.
    if (counter) --count;
  }
  Ref<Component> counter;
  int& count;
};

}  // namespace

void TobrinAssetBundleManager::Describe(ClassDescription& is) { is.Named("TobrinAssetBundleManager"); }

void TobrinAssetBundleManager::WhenCreated() {
  World& world = GetWorld();
  world.KeepAcrossScenes(Object());
  world.onSceneUnloaded.Subscribe(this, [this](const std::string& scene) {
    // Does nothing for scenes that did not come from a bundle.
    bundlesOfScenes.erase(scene);
    // If only the scene with the persistent objects is left, the next scene has not loaded any assets yet, so
    // all bundles of assets can be closed.
    if (GetWorld().LoadedScenes().size() == 1) ClearDictionaryOfLoadedAssets();
  });
}

Routine TobrinAssetBundleManager::Initialize(std::string bundleURL, bool isInternal,
                                             std::function<void(bool)> callback) {
  AssetBundleDownloadManager& manager = AssetBundleDownloadManager::Current();
  if (isInternal)
    manager.SetSourceAssetBundleDirectory(bundleURL);
  else
    manager.SetSourceAssetBundleURL(bundleURL);
  // The source has to be set before this check, which uses the resulting URL. If it can't be
  // reached, no manifest download starts, but the new source stays set.
  if (!GetWorld().Get<Connection>().CanReach(manager.BaseDownloadingURL())) {
    callback(false);
    co_return;
  }
  manager.Initialize();
  const Clock& clock = GetWorld().clock;
  // Started at a real time of 100, the wait ends at 108 at the latest. The download is not
  // cancelled then and may still finish afterwards.
  const double end = clock.realTime + INITIALIZE_SECONDS;
  while (manager.IsFetchingManifest() && clock.realTime < end) co_await NextFrame();
  // The manager's Initialize has set isLocalManifest to true, so a timeout and a failed download
  // both report false here.
  callback(!manager.isLocalManifest);
}

bool TobrinAssetBundleManager::ManifestDownloaded() const {
  return AssetBundleDownloadManager::Current().AssetBundleManifestObject() != nullptr;
}

bool TobrinAssetBundleManager::SimulateAssetBundleInEditor() const {
  return AssetBundleDownloadManager::Current().SimulateAssetBundleInEditor();
}

Routine TobrinAssetBundleManager::LoadAssetBundlesIfNeeded(std::vector<std::string> assetBundles,
                                                           DoneCallback callback,
                                                           ProgressCallback progressCallback) {
  for (const std::string& name : assetBundles) {
    BundleHandle bundle = AssetBundleDownloadManager::LoadAssetBundle(name);
    co_await Follow(&bundle, name, progressCallback);
    // Must be read before the handle is emptied, because an empty handle reports an error and
    // would count as not loaded.
    const bool isStored = bundle.IsLoaded();
    // Releases this bundle before the callback runs and the next download starts, so the list is
    // never held open as a whole.
    bundle = {};
    if (callback) callback(name, isStored);
  }
}

Routine TobrinAssetBundleManager::LoadLevelAsync(std::string assetBundleName, std::string levelName,
                                                 bool isAdditive, ProgressCallback progressCallback,
                                                 std::function<void(bool)> callback) {
  BundleHandle bundle = AssetBundleDownloadManager::LoadAssetBundle(assetBundleName);
  co_await Follow(&bundle, assetBundleName, progressCallback);
  if (bundle.IsLoaded()) {
    // Run OpenScene on this object, since the caller may be destroyed together with the scene that is
    // replaced.
    RoutineRef opening =
        Start(OpenScene(std::move(bundle), levelName, isAdditive ? LoadMode::ADDITIVE : LoadMode::SINGLE));
    co_await opening;
  }
  if (callback) callback(bundlesOfScenes.contains(levelName));
}

Routine TobrinAssetBundleManager::OpenScene(BundleHandle bundle, std::string levelName, LoadMode mode) {
  const std::shared_ptr<SceneLoad> load = GetWorld().LoadScene(levelName, mode);
  const bool isOpen = co_await *load;
  // Until here the parameter keeps the bundle open for the loading scene. If loading fails, the
  // handle is destroyed with the coroutine.
  if (isOpen) bundlesOfScenes[levelName] = std::move(bundle);
}

void TobrinAssetBundleManager::StopDownloads() { AssetBundleDownloadManager::Current().StopDownloads(); }

BundleHandle TobrinAssetBundleManager::OpenAtOnce(const std::string& bundleName,
                                                  const std::string& assetName) {
  Debug::Log(Format("Loading {} from {} bundle", assetName, bundleName));
  BundleHandle bundle = AssetBundleDownloadManager::LoadAssetBundleAtOnce(bundleName);
  // Tested first because IsLoaded is also false while a download is still running, which is not an
  // error.
  if (!bundle.IsDone())
    Debug::Log(bundleName + " is not yet loaded");
  else if (!bundle.IsLoaded())
    Debug::Log("Error loading " + bundleName + " bundle");
  // The handle is returned in every case. Find gives null on one that isn't loaded, and Take then
  // drops it without storing it.
  return bundle;
}

Routine TobrinAssetBundleManager::Follow(const BundleHandle* bundle, std::string name,
                                         ProgressCallback progressCallback) {
  const Waiter waiter(*this, waiting);
  // Waits at least one frame, even for a bundle that is already open, so callers never get their
  // callback immediately. Progress is reported before the test, so there is also a report in the
  // frame in which the bundle is found to be done.
  do {
    co_await NextFrame();
    if (progressCallback) progressCallback(name, bundle->Progress());
  } while (!bundle->IsDone());
}

}  // namespace qv
