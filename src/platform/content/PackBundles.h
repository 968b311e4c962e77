#pragma once

#include <optional>
#include <string>

#include "platform/content/BundleManifest.h"

namespace qv {

class Files;

// Returns the names and dependencies of the unpacked bundles in this folder. If anything is wrong, logs the
// problem and returns nothing.
std::optional<BundleManifest> ListBundles(const Files& source);

// Packs bundles for a server. Each folder of the source that contains a file bundle.json becomes a bundle,
// named by its path. Its contents have the same structure as content/. The file bundle.json lists the other
// bundles that it needs: {"needs": ["shared"]}. The manifest of all bundles is written next to them under the
// given name. If anything is wrong, logs the problem and returns false.
bool PackBundles(const Files& source, const Files& server, const std::string& manifestName);

}  // namespace qv
