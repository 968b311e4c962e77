#pragma once

namespace qv {

// Switches bundle downloads to the development server. Its address comes from the setting
// "bundleTrialServer". If the setting is missing, logs an error and keeps the current source.
void SetDevelopmentAssetBundleServer();

}  // namespace qv
