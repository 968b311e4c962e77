#pragma once

namespace qv {

// Has bundles come from a developer's own server from now on: the setting "bundleTrialServer". Without that
// setting the source stays as it is.
void SetDevelopmentAssetBundleServer();

}  // namespace qv
