#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace qv {

// An event in the format of the publisher's server: key-value pairs in a fixed order.
using QELRecord = std::vector<std::pair<std::string, std::string>>;

// Provides the information about the game, the device and the server that the publisher's library needs.
class QELAnalyticsSysInfo {
 public:
  static constexpr const char* mVersion = "3.1.10";
  static constexpr const char* appStart = "app_start";
  static constexpr const char* appForeground = "app_foreground";
  static constexpr const char* appBackground = "app_background";
  static constexpr const char* appEnd = "app_end";
  static constexpr const char* gameAction = "game_action";
  static constexpr const char* moneyAction = "money";
  static constexpr std::size_t kCCBlockSizeAES128 = 16;
  static constexpr std::size_t kCCKeySizeAES128 = 16;

  // ---- Game ----
  static std::string getAppVersion() { return Known().mAppVersion; }
  static void setAppVersion(std::string version) { Known().mAppVersion = std::move(version); }
  static std::string getBundleId() { return Known().mBundleIdentifier; }
  static void setBundelIdentifer(std::string id) { Known().mBundleIdentifier = std::move(id); }
  static std::string getAnalyticsKey();
  static std::string getAnalyticsSecret();

  // ---- Server: read from the external settings, which have a second set for testing ----
  static bool& isIntServerEnvironment() { return Known().isTrial; }
  static std::string getAnalyticsURL() { return ServerSetting("Server"); }
  static std::string getAmbrevelKey() { return ServerSetting("Key"); }
  static std::string getAmbrevelSecret() { return ServerSetting("Secret"); }

  // ---- Device ----
  static std::string getModel() { return "Desktop"; }
  static std::string getSystemVersion();
  // Returns "1" for the first call on this device, and "0" for all later ones.
  static std::string getIsNewUser();
  // Returns the same ID for the whole run.
  static std::string getSessionId();
  // Returns "0" if offline, "1" on a mobile network and "2" on a local network.
  static std::string getOnlineFlag();
  static std::string getTimeStamp();
  static std::string getUTCTime();

  // ---- Fields common to all events ----
  static QELRecord GetSysInfo();
  static QELRecord GetCoreEventInfo();
  static QELRecord GetTestDataDict();

  // Returns the encrypted data as hexadecimal digits, or nothing if the setting "biCipherKey" is not 16 bytes
  // long.
  static std::optional<std::string> encryptString(std::string rawData);

 private:
  static QELAnalyticsSysInfo& Known();
  static std::string ServerSetting(const char* what);

  std::string mBundleIdentifier = "com.halvix.HelloGlent";
  std::string mAppVersion = "1.0";
  std::string mSessionHash;
  bool isTrial = false;
};

}  // namespace qv
