/*
 * Finds a template by name and keeps a pointer to its root object. Fetch rejects unsuitable names,
 * lets IsBuiltIn choose the source, and then either looks the template up directly or opens a
 * bundle and searches it. A failure leaves Root() null and logs a warning.
 */
#include "scene/layout/SceneTemplate.h"

#include "core/bundles/AssetBundleDownloadManager.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"

namespace qv {

namespace {

using Kind = SceneTemplate::Kind;

std::string BuiltInPath(Kind kind, const std::string& name) {
  const char* folder = kind == Kind::LAYOUT ? "layouts" : kind == Kind::ACTOR ? "actors" : "characters";
  return Format("templates/{}/{}", folder, name);
}

bool IsBuiltIn(Kind kind, const std::string& bundleName, const std::string& name) {
  if (bundleName.empty()) return true;
  // The test scene for layouts always loads its actors from bundles.
  if (kind == Kind::ACTOR && World::Current().ActiveScene().name == "game_test_layout") return false;
  // Until the configuration is loaded, its exclusion lists can't be used, so a template counts as
  // built in if it is found there; otherwise its bundle is tried.
  if (!DataConf::active.isLoaded) return FindTemplate(BuiltInPath(kind, name)) != nullptr;
  const AssetsBundles& bundles = DataConf::active.assetBundles;
  // Actors share the characters' exclusion list.
  return kind == Kind::LAYOUT ? bundles.IsLayoutExcluded(bundleName)
                              : bundles.IsCharacterExcluded(bundleName);
}

}  // namespace

// The strings are taken by value because the coroutine can be suspended while it still needs them.
Routine SceneTemplate::Fetch(Kind kind, std::string bundleName, std::string name) {
  root = nullptr;
  if (!Level::IsFileName(name)) {
    LogWarning("Cannot add \"{}\" to the scene: invalid template name", name);
  } else if (IsBuiltIn(kind, bundleName, name)) {
    root = FindTemplate(BuiltInPath(kind, name));
    if (!root) LogWarning("Cannot add \"{}\" to the scene: template not found", name);
  } else {
    co_await Open(bundleName);
    if (const Template* found = bundle.Find<Template>(name))
      root = &found->Root();
    else
      LogWarning("Cannot add \"{}\" to the scene: the bundle \"{}\" {}", name, bundleName,
                 bundle.IsLoaded() ? "does not contain it" : "could not be loaded");
  }
}

Routine SceneTemplate::Open(std::string bundleName) {
  const bool isRestart = BlackBoard::IsReady() && BlackBoard::Instance()->isRestart;
  bundle = isRestart ? AssetBundleDownloadManager::LoadAssetBundleAtOnce(bundleName)
                     : AssetBundleDownloadManager::LoadAssetBundle(bundleName);
  // Held by reference, so that the loop below sees the time advance. Opening a bundle at real time
  // 100 stops waiting at 108.
  const Clock& clock = World::Current().clock;
  const double deadline = clock.realTime + TIMEOUT;
  while (!bundle.IsDone() && clock.realTime < deadline) co_await NextFrame();
  // After the timeout, use an older version of the bundle if one has been downloaded.
  if (!bundle.IsDone()) bundle = AssetBundleDownloadManager::LoadAssetBundleAtOnce(bundleName);
}

}  // namespace qv
