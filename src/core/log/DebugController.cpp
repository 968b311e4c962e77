/*
 * Decides whether a log channel is enabled by looking up its flag in a configurator asset, which
 * comes from the component's field or, if that is empty, is looked up on creation.
 */
#include "core/log/DebugController.h"

#include "platform/describe/Describe.h"

namespace qv {

void DebugLogConfiguratorAsset::Describe(ClassDescription& is) {
  is.Named("DebugLogConfiguratorAsset");
  is.Field("showLogs", &DebugLogConfiguratorAsset::showLogs);
  is.Field("nameLogs", &DebugLogConfiguratorAsset::nameLogs);
}

void DebugController::Describe(ClassDescription& is) {
  is.Named("DebugController");
  is.Field("debugLogConfiguratorAsset", &DebugController::debugLogConfiguratorAsset);
}

void DebugController::WhenCreated() {
  if (!debugLogConfiguratorAsset)
    debugLogConfiguratorAsset =
        Resources::All().Find<DebugLogConfiguratorAsset>("data/Debug Log Configurator/DebugLogConfigurator");
}

bool DebugController::ShowLogs(DebugLogConfiguratorAsset::KEYS key) const {
  if (!debugLogConfiguratorAsset) return false;
  const std::vector<bool>& switches = debugLogConfiguratorAsset->showLogs;
  // The list may be shorter than the enum, and a key without a flag counts as disabled: with two
  // flags, Hints (2) is off.
  return static_cast<std::size_t>(key) < switches.size() && switches[key];
}

}  // namespace qv
