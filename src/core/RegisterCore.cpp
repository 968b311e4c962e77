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
#include "platform/describe/Describe.h"
#include "platform/describe/Family.h"

namespace qv {

void Persistent::Describe(ClassDescription& is) { is.Named("Persistent"); }

void RegisterCore() {
  ObeyInterfaceHold();
  Family<Component>::All()
      .Add<Persistent>()
      .Add<QuorvaneUtils>()
      .Add<TobrinAssetBundleManager>()
      .Add<DebugController>()
      .Add<DisableDebugger>()
      .Add<Poolable>()
      .Add<DisableOnTime>()
      .Add<FollowTargetTransform>()
      .Add<AbsoluteParentPosition>()
      .Add<GlowLooper>()
      .Add<AnimatorObserver>()
      .Add<DisableOnDevices>()
      .Add<MaterialScalability>()
      .Add<QualitySettingsConfigurator>()
      .Add<DisableRenderByCameraDistance>();
  Family<Resource>::All().Add<AssetPriority>().Add<DebugLogConfiguratorAsset>();
}

}  // namespace qv
