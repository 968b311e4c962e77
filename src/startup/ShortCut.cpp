/*
 * Jumps to a scene or level chosen on the command line. Both entry points create a new object with
 * a ShortCut component and start a routine on it, which waits until QVManager is ready. The level
 * route then selects the map, waits for bundles and updates the atlas before it calls PlayLevel.
 */
#include "startup/ShortCut.h"

#include "app/QVManager.h"
#include "app/updates/BundlesController.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "levelflow/loading/PlayLevel.h"
#include "platform/describe/Describe.h"
#include "save/QVMemoryCard.h"

namespace qv {

namespace {

// Timeout for downloading bundles, in seconds of real time. After that, the level starts with whatever is
// available.
constexpr double BUNDLE_TIMEOUT = 10;

Routine FetchBundlesOf(std::string chapter) {
  const BundlesPerPlanet* planet = DataConf::active.assetBundles.GetBundlesPerChapter(chapter);
  if (!planet) co_return;
  BundlesController& bundles = *BundlesController::Current();
  bundles.LoadBundles(planet->bundlesNeeded);
  const Clock& clock = World::Current().clock;
  // If the wait begins at a real time of 42, it ends at 52 at the latest, or as soon as the queue
  // is empty.
  const double end = clock.realTime + BUNDLE_TIMEOUT;
  while (!bundles.IsQueueEmpty() && clock.realTime < end) co_await NextFrame();
}

}  // namespace

void ShortCut::ToScene(const std::string& scene) {
  ShortCut& cut = Make();
  cut.Start(cut.EnterScene(scene));
}

void ShortCut::ToLevel(const std::string& chapter, int number) {
  ShortCut& cut = Make();
  cut.Start(cut.EnterLevel(chapter, number));
}

ShortCut& ShortCut::Make() {
  // The results are ignored. The calls make sure that both singletons exist before a routine waits
  // for the manager.
  QVManager::Instance();
  BlackBoard::Instance();
  return World::Current().NewObject("Short cut").Add<ShortCut>();
}

// Takes the name by value, because the routine is still waiting after ToScene has returned, when
// the caller's string may be gone.
Routine ShortCut::EnterScene(std::string scene) {
  co_await Until(QVManager::IsReady);
  const auto load = GetWorld().LoadScene(scene);
  const bool hasArrived = co_await *load;
  if (!hasArrived) GetWorld().Quit();
}

Routine ShortCut::EnterLevel(std::string chapter, int number) {
  co_await Until(QVManager::IsReady);
  QVManager& root = *QVManager::Instance();
  root.memoryCard->user.SetCurrentMap(chapter);
  co_await FetchBundlesOf(chapter);
  root.UpdateAtlas();
  root.UpdateLoadingImageBackgroud(false);
  PlayLevel(chapter, number);
}

}  // namespace qv
