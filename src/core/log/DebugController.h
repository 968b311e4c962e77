#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"
#include "platform/content/Resource.h"

namespace qv {

// The list of log channels, and which of them are enabled.
class DebugLogConfiguratorAsset : public Resource {
 public:
  static void Describe(ClassDescription& is);

  enum KEYS { GameFlow, SwitchInput, Hints, AudioLibrary };

  std::vector<bool> showLogs;         // one flag per key
  std::vector<std::string> nameLogs;  // one description per key
};

// Tells whether a log channel is enabled. Code that logs to a channel has to check this first.
class DebugController : public PersistentSingleton<DebugController> {
 public:
  static void Describe(ClassDescription& is);

  const DebugLogConfiguratorAsset* debugLogConfiguratorAsset = nullptr;

  bool ShowLogs(DebugLogConfiguratorAsset::KEYS key) const;
  // Channels that are identified by a string are always disabled.
  bool ShowLogs(std::string_view) const { return false; }

  // Like ShowLogs, but returns false if there is no controller.
  static bool IsOn(const auto& channel) { return IsInstanceValid() && Instance()->ShowLogs(channel); }

  void WhenCreated() override;
};

}  // namespace qv
