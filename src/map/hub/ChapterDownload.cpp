/*
 * Fetches the missing bundles of one chapter, then checks its levels, and reports through
 * OnChanged. CheckBundles starts the download, and when Progress reaches 1, CheckLevels asks for
 * the levels, whose presence decides between READY and FAILED. The subscriptions to download
 * events belong to whileDownloading, and a change to any state but DOWNLOADING ends them.
 */
#include "map/hub/ChapterDownload.h"

#include "app/PlayerSave.h"
#include "app/updates/BundlesController.h"
#include "core/bundles/AssetBundleDownloadManager.h"
#include "data/config/DataConf.h"
#include "map/hub/BrivoMemory.h"
#include "platform/describe/Describe.h"
#include "platform/storage/Preferences.h"

namespace qv {

namespace {

// If there is no server, bundles are opened directly from the local content.
bool HasServer() { return !AssetBundleDownloadManager::Current().SimulateAssetBundleInEditor(); }

bool IsInReach(const BundlesPerPlanet& planet) {
  // If levelNumberToUnlock is 20, having finished level 19 is enough.
  const auto& progression = PlayerSave::Card().progression;
  return progression.FarthestLevelFinished(planet.chapterToUnlock, GameNames::CORE_MEMORY_KEY) >=
         planet.levelNumberToUnlock - 1;
}

}  // namespace

void ChapterDownload::Describe(ClassDescription& is) { is.Named("ChapterDownload"); }

// A chapter without an entry in the configuration lacks nothing, and neither does any chapter if
// there is no server.
bool ChapterDownload::LacksBundles(const std::string& chapter) {
  AssetsBundles& bundles = DataConf::active.assetBundles;
  const BundlesPerPlanet* planet = bundles.GetBundlesPerChapter(chapter);
  return planet && HasServer() && !bundles.IsChapterLoaded(chapter) &&
         bundles.NeedDownloadPlanetAssets(chapter, planet->bundlesNeeded);
}

void ChapterDownload::CheckBundles(const BrivoMemoryData& memory) {
  // Nothing has to be checked again if the player returns from the map of this chapter.
  if (state == State::READY && chapter == memory.memoryName && !LacksBundles(chapter)) return;
  Stop();
  const BundlesPerPlanet* planet = DataConf::active.assetBundles.GetBundlesPerChapter(memory.memoryName);
  // Stop has just set the state to IDLE, and returning here leaves it so.
  if (memory.Locked() && !(planet && IsInReach(*planet))) return;
  chapter = memory.memoryName;
  if (!LacksBundles(chapter)) return CheckLevels();

  // planet can't be null here, since LacksBundles returns false without an entry.
  bundlesNeeded = planet->bundlesNeeded;
  BundleQueue::OnAssetBundleDownloaded.Subscribe(
      &whileDownloading, [this](const std::string& bundle) { HandleOnAssetBundleDownloaded(bundle); });
  BundleQueue::OnAssetBundleFailed.Subscribe(&whileDownloading,
                                             [this](const std::string& bundle) { HandleOnFailure(bundle); });
  AssetBundleDownloadManager::OnAssetBundleError.Subscribe(
      &whileDownloading, [this](const std::string& what, const std::string&) {
        // Unlike the failure of a single bundle, these errors fail the chapter whatever
        // bundlesNeeded contains.
        if (what == "Manifest" || what == "Storage") SetState(State::FAILED);
      });
  // Set before LoadBundles, so that a failure reported during that call isn't overwritten.
  SetState(State::DOWNLOADING);
  BundlesController::Current()->LoadBundles(bundlesNeeded);
}

void ChapterDownload::Stop() {
  chapter.clear();
  bundlesNeeded.clear();
  SetState(State::IDLE);
}

float ChapterDownload::Progress() const {
  // Avoids a division by zero. With 3 of 4 bundles present, the result is 0.75.
  if (bundlesNeeded.empty()) return 0;
  const auto isThere = [](const std::string& bundle) { return Preferences::All().GetInt(bundle) != 0; };
  return static_cast<float>(std::ranges::count_if(bundlesNeeded, isThere)) / bundlesNeeded.size();
}

void ChapterDownload::HandleOnAssetBundleDownloaded(const std::string&) {
  // The bundle's name isn't needed, because Progress counts the whole list anew.
  if (Progress() < 1) return OnChanged();
  // CheckLevels may set DOWNLOADING again, which keeps subscriptions alive, so they are ended
  // here. Otherwise another bundle's arrival would ask for the levels a second time.
  whileDownloading.EndAllOwned();
  CheckLevels();
}

void ChapterDownload::HandleOnFailure(const std::string& bundle) {
  // Failures of bundles that this chapter doesn't need are ignored.
  if (std::ranges::count(bundlesNeeded, bundle)) SetState(State::FAILED);
}

void ChapterDownload::CheckLevels() {
  if (!HasServer()) return SetState(State::READY);
  SetState(State::DOWNLOADING);
  BundlesController::Current()->AreLevelsDownloaded(this, chapter, [this, asked = chapter](bool areThere) {
    // The answer may come after Stop has cleared the chapter or another one has been chosen, and
    // is then dropped.
    if (asked == chapter) SetState(areThere ? State::READY : State::FAILED);
  });
}

void ChapterDownload::SetState(State newState) {
  if (newState != State::DOWNLOADING) whileDownloading.EndAllOwned();
  state = newState;
  OnChanged();
}

}  // namespace qv
