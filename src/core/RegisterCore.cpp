/*
 * Adds the component and resource classes of this layer to their class registries. A new class
 * that content should refer to by name needs an entry in one of the lists below. The function does
 * more than register classes, since it first calls DisableTouchesDuringInterfaceHold.
 */
#include "core/RegisterCore.h"

#include "core/Persistent.h"
#include "core/bundles/TobrinAssetBundleManager.h"
#include "core/log/Debug.h"
#include "core/log/DebugController.h"
#include "core/log/Debugger.h"
#include "core/objects/AnimatorObserver.h"
#include "core/objects/FollowTargetTransform.h"
#include "core/objects/GlowLooper.h"
#include "core/pools/Poolable.h"
#include "core/quality/DisableOnDevices.h"
#include "core/quality/DisableRenderByCameraDistance.h"
#include "core/quality/MaterialScalability.h"
#include "core/quality/QualitySettingsConfigurator.h"
#include "core/utils/QuorvaneUtils.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"

namespace qv {

// The one member of Persistent that its header only declares.
void Persistent::Describe(ClassDescription& is) { is.Named("Persistent"); }

void RegisterCore() {
  DisableTouchesDuringInterfaceHold();
  ClassRegistry<Component>::All()
      .Add<Persistent>()
      .Add<QuorvaneUtils>()
      .Add<TobrinAssetBundleManager>()
      .Add<Poolable>()
      .Add<FollowTargetTransform>()
      .Add<GlowLooper>()
      .Add<AnimatorObserver>()
      .Add<DisableOnDevices>()
      .Add<QualitySettingsConfigurator>()
      .Add<DisableRenderByCameraDistance>();
  // Resources go into a registry of their own, since ClassRegistry is a separate type for each
  // base class.
  ClassRegistry<Resource>::All().Add<AssetPriority>().Add<DebugLogConfiguratorAsset>();

  // The game does not use these components yet.
  ClassRegistry<Component>::All()
      .Add<DisableDebugger>()
      .Add<DisableOnTime>()
      .Add<AbsoluteParentPosition>()
      .Add<MaterialScalability>();

  // Only used by the developer tools, which are enabled with --developer.
  ClassRegistry<Component>::All().Add<DebugController>();
}

}  // namespace qv
