#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace qv {

// One event as the publisher's server takes it: texts under keys, in their order.
using QELRecord = std::vector<std::pair<std::string, std::string>>;

// What the publisher's library knows of the game, of the device and of its own server.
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

  // ---- The game ----
  static std::string getAppVersion() { return Known().mAppVersion; }
  static void setAppVersion(std::string version) { Known().mAppVersion = std::move(version); }
  static std::string getBundleId() { return Known().mBundleIdentifier; }
  static void setBundelIdentifer(std::string id) { Known().mBundleIdentifier = std::move(id); }
  static std::string getAnalyticsKey();
  static std::string getAnalyticsSecret();

  // ---- The server: settings of the world outside, of which there is a second set for trials ----
  static bool& isIntServerEnvironment() { return Known().isTrial; }
  static std::string getAnalyticsURL() { return ServerSetting("Server"); }
  static std::string getAmbrevelKey() { return ServerSetting("Key"); }
  static std::string getAmbrevelSecret() { return ServerSetting("Secret"); }

  // ---- The device ----
  static std::string getModel() { return "Desktop"; }
  static std::string getSystemVersion();
  // "1" for the first who asks on this device, and "0" ever after.
  static std::string getIsNewUser();
  // The same all through one run.
  static std::string getSessionId();
  // "0" offline, "1" on a mobile network, "2" on a local one.
  static std::string getOnlineFlag();
  static std::string getTimeStamp();
  static std::string getUTCTime();

  // ---- What events begin with ----
  static QELRecord GetSysInfo();
  static QELRecord GetCoreEventInfo();
  static QELRecord GetTestDataDict();

  // As hexadecimal digits; nothing unless the setting "biCipherKey" has 16 bytes.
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
