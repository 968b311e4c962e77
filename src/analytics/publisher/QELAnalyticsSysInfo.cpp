#include "analytics/publisher/QELAnalyticsSysInfo.h"

#include <ctime>

#include "analytics/OfThisRun.h"
#include "analytics/publisher/QELAnalytics.h"
#include "core/files/JsonText.h"
#include "data/config/AnalyticsSettings.h"
#include "platform/services/Connection.h"
#include "platform/services/ContentServer.h"
#include "platform/storage/Cipher.h"
#include "platform/storage/Codes.h"
#include "platform/storage/Preferences.h"
#include "platform/system/Calendar.h"

namespace qv {

QELAnalyticsSysInfo& QELAnalyticsSysInfo::Known() { return OfThisRun<QELAnalyticsSysInfo>(); }

std::string QELAnalyticsSysInfo::getAnalyticsKey() { return QELAnalytics::SharedAnalytics().AnalyticsKey; }

std::string QELAnalyticsSysInfo::getAnalyticsSecret() {
  return QELAnalytics::SharedAnalytics().AnalyticsSecret;
}

std::string QELAnalyticsSysInfo::ServerSetting(const char* what) {
  return ServiceKey(Format("bi{}{}", isIntServerEnvironment() ? "Trial" : "", what));
}

std::string QELAnalyticsSysInfo::getSystemVersion() { return PLATFORM_NAME; }

std::string QELAnalyticsSysInfo::getIsNewUser() {
  constexpr const char* KEY = "QELIsNewUser";
  if (!Preferences::All().GetText(KEY).empty()) return "0";
  Preferences::All().SetText(KEY, "0");
  return "1";
}

std::string QELAnalyticsSysInfo::getSessionId() {
  std::string& hash = Known().mSessionHash;
  if (hash.empty())
    for (unsigned char letter : NewGuid()) hash += static_cast<char>(std::toupper(letter));
  return hash;
}

std::string QELAnalyticsSysInfo::getOnlineFlag() {
  const Reach reach = World::Current().Get<Connection>().ReachOf(getAnalyticsURL());
  return reach == Reach::NONE ? "0" : reach == Reach::MOBILE ? "1" : "2";
}

std::string QELAnalyticsSysInfo::getTimeStamp() {
  return ToText(TimeUtils::GetTimeInSeconds(World::Current().Get<Calendar>().DeviceNow()));
}

std::string QELAnalyticsSysInfo::getUTCTime() {
  const std::time_t now = std::chrono::system_clock::to_time_t(World::Current().Get<Calendar>().DeviceNow());
  std::tm parts{};
  char text[32];
  std::strftime(text, sizeof text, "%m/%d/%Y %H:%M:%S", gmtime_r(&now, &parts));
  return text;
}

QELRecord QELAnalyticsSysInfo::GetSysInfo() {
  return {{"QELLibVersion", mVersion},
          {"api_key", getAnalyticsKey()},
          {"app_version", getAppVersion()},
          {"bundle_id", getBundleId()},
          {"model", getModel()},
          {"onlineflag", getOnlineFlag()},
          {"os_version", getSystemVersion()},
          {"session_hash", getSessionId()},
          {"timestamp", getTimeStamp()}};
}

QELRecord QELAnalyticsSysInfo::GetCoreEventInfo() {
  return {{"api_key", getAnalyticsKey()},   {"bundle_id", getBundleId()},
          {"onlineflag", getOnlineFlag()},  {"os_version", getSystemVersion()},
          {"session_hash", getSessionId()}, {"timestamp", getTimeStamp()}};
}

QELRecord QELAnalyticsSysInfo::GetTestDataDict() {
  constexpr std::size_t ID_DIGITS = 96;
  return {{"UTCTime", "03/01/2024 12:00:00"},
          {"api_key", "00000000-0000-4000-8000-000000000001"},
          {"bundle_id", "example.halvix.sample"},
          {"ios_advertising_id", std::string(ID_DIGITS, 'a')},
          {"ios_vendor_id", std::string(ID_DIGITS, 'b')},
          {"is_new_user", "0"},
          {"method", appForeground},
          {"onlineflag", "2"},
          {"session_hash", "00000000-0000-4000-8000-00000000000A"},
          {"tag", "clicked_link"},
          {"timestamp", "1709294400"}};
}

std::optional<std::string> QELAnalyticsSysInfo::encryptString(std::string rawData) {
  const std::string key = ServiceKey("biCipherKey");
  if (key.size() != kCCKeySizeAES128) return std::nullopt;
  rawData.resize((rawData.size() + kCCBlockSizeAES128 - 1) / kCCBlockSizeAES128 * kCCBlockSizeAES128, '\0');
  return ToHex(EncryptBlocks(rawData, key));
}

}  // namespace qv
