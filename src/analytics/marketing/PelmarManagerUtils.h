#pragma once

#include <string>

namespace qv {

// What the native half tells of the device; without it, an error and an answer that says "not known".
struct PelmarManagerUtilsAndroid {
  static std::string GetIsJailBroken();
  static int GetIsLat();
  static std::string GetGIDA();
};

// The half that has nothing to tell.
struct PelmarManagerUtilsiOS {
  static std::string GetIsJailBroken() { return ""; }
  static int GetIsLat() { return 0; }
  static std::string GetIDFA() { return ""; }
  static std::string GetEncryptedIDFA() { return ""; }
};

// What the marketing wrapper says of the device. The advertising id goes under a key of this run, and that
// key under the service's public one, so that only the service can read it.
class PelmarManagerUtils {
 public:
  static constexpr int KEY_SIZE = 256;  // bits
  static constexpr int ITERATIONS = 32768;

  // As which kind of device the game presents itself.
  enum class Platform { ANDROID, IOS, OTHER };
  static Platform& RunsOn() { return Known().platform; }

  static std::string GetIsJailBroken();
  static std::string GetIsLat();
  static std::string GetAdvertiserID();

  // The publisher's library for a player's id: whether it is there, and has one.
  static bool IsOvraAvailable();
  static bool IsOvraInitialized() { return !GetOvrau().empty(); }
  static std::string GetOvrau();

  // Base64 of a new start vector and the encrypted text. Only the first call's salt counts.
  static std::string AESEncrypt(const std::string& saltString, const std::string& plainText);
  // Base64; empty, with an error, before the first encryption or without the setting "marketingPublicKey".
  static std::string GetRSAEncryptedKey();

 private:
  static PelmarManagerUtils& Known();
  static std::string RSAEncrypt(const std::string& pemStreamText, const std::string& key);

  Platform platform = Platform::ANDROID;
  std::string secretKeyParameter;
};

}  // namespace qv
