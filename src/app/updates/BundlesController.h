#pragma once

#include <string>

#include "app/updates/BundleQueue.h"
#include "app/updates/ContentUpdater.h"
#include "app/updates/LevelPacks.h"

namespace qv {

// Keeps what the game has from the content server up to date, in this order: configuration, levels index and
// texts; the packs of levels; the bundles.
class BundlesController : public Component, public ContentUpdater, public LevelPacks, public BundleQueue {
 public:
  static void Describe(ClassDescription& is);

  BundlesController() : ContentUpdater(url), LevelPacks(Self(), url), BundleQueue(Self(), url) {}

  // The root's, or null where there is no root.
  static BundlesController* Current();

  // Puts what the game has into play, and gives the server ten seconds to bring something newer.
  Routine InitComponent(std::string contentRoot);

  // What goes on in the background after that.
  Routine LoadOnlineData();

  // Queues the bundles of the chapter that the player is in, and behind them those of the chapters in reach.
  void AutoLoadBundles();

  void WhenCreated() override;
  void WhenPaused(bool isPaused) override;

 private:
  Component& Self() { return *this; }

  std::string url;
};

}  // namespace qv
