#pragma once

#include "core/Singleton.h"
#include "core/bundles/BundleAssets.h"
#include "core/utils/CameraBlend.h"
#include "core/utils/DelayedCalls.h"
#include "core/utils/GameTime.h"
#include "core/utils/InputLock.h"

namespace qv {

// A persistent object that provides the functions of its base classes, such as delayed calls, to the whole
// game.
class QuorvaneUtils : public PersistentSingleton<QuorvaneUtils>,
                      public DelayedCalls,
                      public InputLock,
                      public GameTime,
                      public CameraBlend,
                      public BundleAssets {
 public:
  static void Describe(ClassDescription& is);

  QuorvaneUtils() : DelayedCalls(Self()), InputLock(Self()), GameTime(Self()) {}

  void WhenCreated() override;

 private:
  Component& Self() { return *this; }
};

// Open the publisher's web pages in the player's browser.
void OpenHalvixWebsite();
void OpenHalvixTermsOfUse();
void OpenHalvixPrivacyPolicy();
void OpenHalvixCostumerSupport();

}  // namespace qv
