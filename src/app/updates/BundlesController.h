#pragma once

#include <string>

#include "app/updates/BundleQueue.h"
#include "app/updates/ContentUpdater.h"
#include "app/updates/LevelPacks.h"

namespace qv {

// Updates all content from the content server. First the configuration, the levels index and the texts are
// updated, then the level packs, and finally the bundles.
class BundlesController : public Component, public ContentUpdater, public LevelPacks, public BundleQueue {
 public:
  static void Describe(ClassDescription& is);

  BundlesController() : ContentUpdater(url), LevelPacks(Self(), url), BundleQueue(Self(), url) {}

  // Returns the instance that belongs to QVManager, or null if there is no QVManager.
  static BundlesController* Current();

  // Loads the content that is stored locally, then waits up to ten seconds for newer content from the server.
  Routine InitComponent(std::string contentRoot);

  // Downloads level packs and bundles in the background.
  Routine LoadOnlineData();

  // Requests the bundles of all planets that the player can reach. Those of the current planet are downloaded
  // first.
  void AutoLoadBundles();

  void WhenCreated() override;
  void WhenPaused(bool isPaused) override;

 private:
  Component& Self() { return *this; }

  std::string url;
};

}  // namespace qv
