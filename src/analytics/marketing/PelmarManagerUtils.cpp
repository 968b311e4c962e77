/*
 * Supplies device facts to the marketing wrapper and encrypts the advertising id for it. The
 * platform-neutral getters for jailbreak state, tracking limit and advertising id ask the Android
 * or iOS class and give empty text elsewhere. AESEncrypt derives a key once and keeps it in
 * Known(), and GetRSAEncryptedKey encrypts that same key with the service's public key, so the
 * holder of the private key can recover it and then the id. AESEncrypt must therefore run first.
 */
#include "analytics/marketing/PelmarManagerUtils.h"

#include "analytics/OfThisRun.h"
#include "core/log/Debug.h"
#include "data/config/AnalyticsSettings.h"
#include "platform/storage/Cipher.h"
#include "platform/storage/Codes.h"

namespace qv {

namespace {

// AES works on blocks of 16 bytes, so the start value for chaining has this length.
constexpr std::size_t BLOCK_BYTES = 16;
constexpr std::string_view PEM_HEADER = "-----BEGIN PUBLIC KEY-----";
constexpr std::string_view PEM_FOOTER = "-----END PUBLIC KEY-----";

// The argument only names the asking method in the log. Callers must handle null, and each has its
// own substitute: "-1", 2 or empty text.
const AdvertisingIdentity* PluginFor(const char* question) {
  const auto& plugin = World::Current().Get<AdvertisingIdentity>();
  if (plugin.isInstalled) return &plugin;
  LogError("PelmarManagerUtilsAndroid::{} - no plugin!!", question);
  return nullptr;
}

// Decodes a Base64 key, with or without its PEM header and footer.
std::string Unwrapped(std::string text) {
  // A marker that is absent is skipped, so a bare Base64 key passes through this loop unchanged.
  for (std::string_view frame : {PEM_HEADER, PEM_FOOTER})
    if (const std::size_t place = text.find(frame); place != text.npos) text.erase(place, frame.size());
  // The line breaks of the PEM layout have to go before decoding. Taking unsigned char keeps
  // isspace defined for bytes above 127.
  std::erase_if(text, [](unsigned char sign) { return std::isspace(sign); });
  return FromBase64(text).value_or("");
}

}  // namespace

std::string PelmarManagerUtilsAndroid::GetIsJailBroken() {
  const AdvertisingIdentity* plugin = PluginFor("GetIsJailBroken");
  return plugin ? ToText(plugin->IsJailBroken()) : "-1";
}

int PelmarManagerUtilsAndroid::GetIsLat() {
  const AdvertisingIdentity* plugin = PluginFor("GetIsLat");
  return plugin ? plugin->IsLat() : 2;
}

std::string PelmarManagerUtilsAndroid::GetGIDA() {
  const AdvertisingIdentity* plugin = PluginFor("GetGIDA");
  return plugin ? plugin->Gida() : "";
}

PelmarManagerUtils& PelmarManagerUtils::Known() { return OfThisRun<PelmarManagerUtils>(); }

std::string PelmarManagerUtils::GetIsJailBroken() {
  if (DevicePlatform() == Platform::ANDROID) return PelmarManagerUtilsAndroid::GetIsJailBroken();
  return DevicePlatform() == Platform::IOS ? PelmarManagerUtilsiOS::GetIsJailBroken() : "";
}

std::string PelmarManagerUtils::GetIsLat() {
  if (DevicePlatform() == Platform::ANDROID) return ToText(PelmarManagerUtilsAndroid::GetIsLat());
  return DevicePlatform() == Platform::IOS ? ToText(PelmarManagerUtilsiOS::GetIsLat()) : "";
}

std::string PelmarManagerUtils::GetAdvertiserID() {
  if (DevicePlatform() == Platform::ANDROID) return PelmarManagerUtilsAndroid::GetGIDA();
  return DevicePlatform() == Platform::IOS ? PelmarManagerUtilsiOS::GetIDFA() : "";
}

bool PelmarManagerUtils::IsOvraAvailable() {
  // Tests whether the function is set without calling it, and GetOvrau relies on that before it
  // makes the call.
  return static_cast<bool>(World::Current().Get<AdvertisingIdentity>().getOvrau);
}

std::string PelmarManagerUtils::GetOvrau() {
  return IsOvraAvailable() ? World::Current().Get<AdvertisingIdentity>().getOvrau() : "";
}

std::string PelmarManagerUtils::AESEncrypt(const std::string& saltString, const std::string& plainText) {
  std::string& key = Known().secretKeyParameter;
  // Only the call that finds no key uses saltString; later calls reuse the stored key whatever
  // salt they pass. KEY_SIZE counts bits, so 256 would give 32 bytes.
  if (key.empty()) key = KeyFromPassword(NewGuid(), saltString, ITERATIONS, KEY_SIZE / 8);
  // A new start value for each call makes equal texts encrypt differently under the same key.
  const std::string start = RandomBytes(BLOCK_BYTES);
  const std::string encrypted = EncryptChained(plainText, key, start);
  // Decryption needs the start value, so it travels in front: after Base64 decoding, the first 16
  // bytes are the start value and the rest is the message.
  const std::string result = ToBase64(start + encrypted);
  Debug::Log("AESEncrypt:: IV as string: " + ToBase64(start));
  Debug::Log("AESEncrypt:: encryptedByte as string: " + ToBase64(encrypted));
  Debug::Log("AESEncrypt:: encryptedString: " + result);
  return result;
}

std::string PelmarManagerUtils::GetRSAEncryptedKey() {
  const std::string& key = Known().secretKeyParameter;
  const std::string publicKey = ServiceKey("marketingPublicKey");
  // Both keys are required. If both are missing, the log names only the secret key.
  if (!key.empty() && !publicKey.empty()) return RSAEncrypt(publicKey, key);
  LogError("### PelmarManagerUtils::GetRSAEncryptedKey: {}",
           key.empty() ? "secretKeyParameter is null! There is nothing to encrypt"
                       : "the service's public key is not set");
  return "";
}

std::string PelmarManagerUtils::RSAEncrypt(const std::string& pemStreamText, const std::string& key) {
  std::string publicKey = Unwrapped(pemStreamText);
  // The setting may be a whole PEM text that was itself encoded in Base64. The first pass then
  // yields the PEM, recognized by its header, and the second yields the key bytes.
  if (publicKey.starts_with(PEM_HEADER)) publicKey = Unwrapped(publicKey);
  if (const auto encrypted = EncryptFor(publicKey, key)) return ToBase64(*encrypted);
  LogError("### PelmarManagerUtils::RSAEncrypt: invalid public RSA key");
  return "";
}

}  // namespace qv
