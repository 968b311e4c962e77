#pragma once

// Settings of the two analytics services. Fields for keys contain the name of an entry in services.json
// instead of the key itself.

#include <optional>
#include <string>
#include <vector>

#include "platform/content/Resource.h"
#include "platform/services/Marketing.h"

namespace qv {

struct AnalyticsPelmarConfig {
  static void Describe(ClassDescription& is);

  bool enabled = true;
  // Used in development builds.
  int gameId = -1;
  std::string apiKey;
  MarketingSdk::Config platformConfig;
  // Used in production builds.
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

  // Returns the configuration of the first entry with exactly this platform id, or null.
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

// Returns the value of the service setting with this name, or an empty string if the name is empty.
std::string ServiceKey(const std::string& settingName);

}  // namespace qv
