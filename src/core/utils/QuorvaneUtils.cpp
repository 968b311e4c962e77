#include "core/utils/QuorvaneUtils.h"

#include "core/texts/Localization.h"
#include "platform/describe/Describe.h"
#include "platform/system/Device.h"

namespace qv {

void QuorvaneUtils::Describe(ClassDescription& is) {
  is.Named("QuorvaneUtils");
  is.Field("easeInOut", static_cast<Curve QuorvaneUtils::*>(&CameraBlend::easeInOut));
  is.Field("smoothTime", static_cast<float QuorvaneUtils::*>(&CameraBlend::smoothTime));
}

void QuorvaneUtils::WhenCreated() {
  // Release the locks, since the components that set them may have been destroyed with the previous scene.
  GetWorld().onActiveSceneChanged.Subscribe(this, [this](Scene&) { ReleaseInput(); });
}

namespace {

// The URLs come from the translation table, which may be downloaded. OpenAddress only accepts web pages, so a
// damaged table cannot open anything else.
void OpenPage(const std::string& key) { World::Current().Get<Device>().OpenAddress(Localization::Get(key)); }

}  // namespace

void OpenHalvixWebsite() { OpenPage("halvix_website"); }
void OpenHalvixTermsOfUse() { OpenPage("halvix_terms_use"); }
void OpenHalvixPrivacyPolicy() { OpenPage("halvix_privacy_policy"); }
void OpenHalvixCostumerSupport() { OpenPage("halvix_costumer_support"); }

}  // namespace qv
