#pragma once

// What the two analytics services need to know of the game. No key stands here: each such field holds the
// name of a setting of the world outside.

#include <optional>
#include <string>
#include <vector>

#include "platform/content/Resource.h"
#include "platform/services/Marketing.h"

namespace qv {

struct AnalyticsPelmarConfig {
  static void Describe(ClassDescription& is);

  bool enabled = true;
  // For developers.
  int gameId = -1;
  std::string apiKey;
  MarketingSdk::Config platformConfig;
  // For players.
  int production_gameId = -1;
  std::string production_apiKey;
  MarketingSdk::Config production_platformConfig;
};

struct PelmarPlaformConfig {
  static void Describe(ClassDescription& is);

  std::string platformId;
  std::optional<AnalyticsPelmarConfig> platformPelmarConfig;
};

struct PelmarPlaftormsConfig : Resource {
  static void Describe(ClassDescription& is);

  // That of the first entry with exactly this id, or null.
  const AnalyticsPelmarConfig* GetConfig(std::string_view platformId) const;

  std::vector<PelmarPlaformConfig> platformsConfig;
};

struct AnalyticsQELConfig : Resource {
  static void Describe(ClassDescription& is);

  struct QELPlatformConfig {
    static void Describe(ClassDescription& is);

    std::string bundleId;
    std::string key;
    std::string secret;
    std::string appVersion;
  };

  const QELPlatformConfig& GetCurrentPlatformConfig() const { return googlePlayConfig; }

  bool enabled = true;
  QELPlatformConfig iosConfig;
  QELPlatformConfig googlePlayConfig;
  QELPlatformConfig amazonConfig;
};

// The value of the setting that such a field names; empty if it names none.
std::string ServiceKey(const std::string& settingName);

}  // namespace qv
