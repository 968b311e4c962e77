#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"
#include "platform/content/Resource.h"

namespace qv {

// Which channels of the log are on.
class DebugLogConfiguratorAsset : public Resource {
 public:
  static void Describe(ClassDescription& is);

  enum KEYS { GameFlow, SwitchInput, Hints, AudioLibrary };

  std::vector<bool> showLogs;         // one switch for each of the keys
  std::vector<std::string> nameLogs;  // what they are about
};

// Says whether a channel of the log is on. Whoever writes on one asks first.
class DebugController : public PersistentSingleton<DebugController> {
 public:
  static void Describe(ClassDescription& is);

  const DebugLogConfiguratorAsset* debugLogConfiguratorAsset = nullptr;

  bool ShowLogs(DebugLogConfiguratorAsset::KEYS key) const;
  // Channels that only have a name are always off.
  bool ShowLogs(std::string_view) const { return false; }

  // Off while there is no controller.
  static bool IsOn(const auto& channel) { return IsInstanceValid() && Instance()->ShowLogs(channel); }

  void WhenCreated() override;
};

}  // namespace qv
