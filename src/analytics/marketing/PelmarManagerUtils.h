#pragma once

#include <string>

namespace qv {

// Device information from the native plugin. If the plugin is not installed, the methods log an error and
// return a value that means "unknown".
struct PelmarManagerUtilsAndroid {
  static std::string GetIsJailBroken();
  static int GetIsLat();
  static std::string GetGIDA();
};

// Stub for iOS, where no information is available.
struct PelmarManagerUtilsiOS {
  static std::string GetIsJailBroken() { return ""; }
  static int GetIsLat() { return 0; }
  static std::string GetIDFA() { return ""; }
  static std::string GetEncryptedIDFA() { return ""; }
};

// Device information for the marketing wrapper. The advertising ID is encrypted with a key generated for this
// run, and that key with the service's public key, so that only the service can read the ID.
class PelmarManagerUtils {
 public:
  static constexpr int KEY_SIZE = 256;  // bits
  static constexpr int ITERATIONS = 32768;

  enum class Platform { ANDROID, IOS, OTHER };
  static Platform& DevicePlatform() { return Known().platform; }

  static std::string GetIsJailBroken();
  static std::string GetIsLat();
  static std::string GetAdvertiserID();

  // Access to the player ID from the publisher's identity library. IsOvraAvailable checks whether the library
  // is installed, IsOvraInitialized whether it has an ID.
  static bool IsOvraAvailable();
  static bool IsOvraInitialized() { return !GetOvrau().empty(); }
  static std::string GetOvrau();

  // Returns a new initialisation vector followed by the ciphertext, in Base64. The key is derived in the
  // first call, so later salts are ignored.
  static std::string AESEncrypt(const std::string& saltString, const std::string& plainText);
  // Returns the encrypted key in Base64. Logs an error and returns an empty string if nothing has been
  // encrypted yet or the setting "marketingPublicKey" is missing.
  static std::string GetRSAEncryptedKey();

 private:
  static PelmarManagerUtils& Known();
  static std::string RSAEncrypt(const std::string& pemStreamText, const std::string& key);

  Platform platform = Platform::ANDROID;
  std::string secretKeyParameter;
};

}  // namespace qv
