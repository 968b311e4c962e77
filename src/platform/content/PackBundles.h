#pragma once

#include <optional>
#include <string>

#include "platform/content/BundleManifest.h"

namespace qv {

class Files;

// The names and needs of the bundles that stand unpacked in this folder. Nothing, with the reason in the log,
// if anything is wrong.
std::optional<BundleManifest> ListBundles(const Files& source);

// Makes bundles ready for a server. Each folder of the source that has a file bundle.json becomes one, named
// by its path; inside, it is laid out like content/ itself. The file says what other bundles it needs:
// {"needs": ["shared"]}. The list of all of them is written beside them under the given name. False, with the
// reason in the log, if anything is wrong.
bool PackBundles(const Files& source, const Files& server, const std::string& manifestName);

}  // namespace qv
