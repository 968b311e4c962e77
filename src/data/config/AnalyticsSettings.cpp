/*
 * Reads the settings of the analytics services and picks the ones that apply. GetConfig selects an
 * entry by platform. The key fields of a configuration hold setting names, which ServiceKey turns
 * into values through the ServiceSettings of the current World.
 */
#include "data/config/AnalyticsSettings.h"

#include "platform/describe/Describe.h"
#include "platform/services/ServiceSettings.h"

namespace qv {

void AnalyticsPelmarConfig::Describe(ClassDescription& is) {
  is.Field("enabled", &AnalyticsPelmarConfig::enabled);
  is.Field("gameId", &AnalyticsPelmarConfig::gameId);
  is.Field("apiKey", &AnalyticsPelmarConfig::apiKey);
  is.Field("platformConfig", &AnalyticsPelmarConfig::platformConfig);
  // The production values are separate fields beside those for development, and nothing here falls
  // back from one set to the other.
  is.Field("production_gameId", &AnalyticsPelmarConfig::production_gameId);
  is.Field("production_apiKey", &AnalyticsPelmarConfig::production_apiKey);
  is.Field("production_platformConfig", &AnalyticsPelmarConfig::production_platformConfig);
}

void PelmarPlaformConfig::Describe(ClassDescription& is) {
  is.Field("platformId", &PelmarPlaformConfig::platformId);
  is.Field("platformPelmarConfig", &PelmarPlaformConfig::platformPelmarConfig);
}

void PelmarPlaftormsConfig::Describe(ClassDescription& is) {
  is.Named("PelmarPlaftormsConfig");
  is.Field("platformsConfig", &PelmarPlaftormsConfig::platformsConfig);
}

const AnalyticsPelmarConfig* PelmarPlaftormsConfig::GetConfig(std::string_view platformId) const {
  // An empty id is refused before the search, since platformId is empty by default and an entry
  // without an id would otherwise match.
  if (platformId.empty()) return nullptr;
  const auto entry = std::ranges::find(platformsConfig, platformId, &PelmarPlaformConfig::platformId);
  // Only the first entry with this id counts. If it has no configuration, the result is null even
  // when a later entry with the same id has one. The pointer refers to data inside platformsConfig
  // and is valid only while that list is unchanged.
  return entry != platformsConfig.end() && entry->platformPelmarConfig ? &*entry->platformPelmarConfig
                                                                       : nullptr;
}

void AnalyticsQELConfig::QELPlatformConfig::Describe(ClassDescription& is) {
  is.Field("bundleId", &QELPlatformConfig::bundleId);
  is.Field("key", &QELPlatformConfig::key);
  is.Field("secret", &QELPlatformConfig::secret);
  is.Field("appVersion", &QELPlatformConfig::appVersion);
}

void AnalyticsQELConfig::Describe(ClassDescription& is) {
  is.Named("AnalyticsQELConfig");
  is.Field("enabled", &AnalyticsQELConfig::enabled);
  is.Field("iosConfig", &AnalyticsQELConfig::iosConfig);
  is.Field("googlePlayConfig", &AnalyticsQELConfig::googlePlayConfig);
  is.Field("amazonConfig", &AnalyticsQELConfig::amazonConfig);
}

std::string ServiceKey(const std::string& settingName) {
  // An empty name returns before World is used, so a key that was left blank needs no service
  // settings.
  return settingName.empty() ? "" : World::Current().Get<ServiceSettings>().Get(settingName);
}

}  // namespace qv
