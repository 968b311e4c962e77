#include "platform/storage/Codes.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>

#include <charconv>
#include <stdexcept>

#include "platform/storage/RawBytes.h"

namespace qv {

namespace {

const EVP_MD* Method(Hash kind) {
  switch (kind) {
    case Hash::MD5:
      return EVP_md5();
    case Hash::SHA1:
      return EVP_sha1();
    case Hash::SHA256:
      break;
  }
  return EVP_sha256();
}

}  // namespace

std::string ToBase64(std::string_view bytes) {
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // OpenSSL appends a null byte
  text.resize(
      static_cast<std::size_t>(EVP_EncodeBlock(Raw(text), Raw(bytes), static_cast<int>(bytes.size()))));
  return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
  if (text.empty()) return std::string();
  if (text.size() % 4 != 0) return std::nullopt;
  std::string bytes(text.size() / 4 * 3, '\0');
  int size = EVP_DecodeBlock(Raw(bytes), Raw(text), static_cast<int>(text.size()));
  if (size != static_cast<int>(bytes.size())) return std::nullopt;
  // OpenSSL decodes the padding as zeros, so remove them.
  bytes.erase(bytes.size() - (text.ends_with("==") ? 2 : text.ends_with("=") ? 1 : 0));
  return bytes;
}

std::string ToHex(std::string_view bytes) {
  std::string text;
  for (unsigned char byte : bytes) {
    text += "0123456789abcdef"[byte >> 4];
    text += "0123456789abcdef"[byte & 15];
  }
  return text;
}

std::string RandomBytes(std::size_t count) {
  std::string bytes(count, '\0');
  if (RAND_bytes(Raw(bytes), static_cast<int>(count)) != 1)
    throw std::runtime_error("no random numbers available");
  return bytes;
}

std::string NewGuid() {
  std::string bytes = RandomBytes(16);
  // Marks the GUID as random (RFC 4122, version 4).
  bytes[6] = static_cast<char>((bytes[6] & 0x0f) | 0x40);
  bytes[8] = static_cast<char>((bytes[8] & 0x3f) | 0x80);
  std::string text = ToHex(bytes);
  for (std::size_t place : {20, 16, 12, 8}) text.insert(place, "-");
  return text;
}

std::string UrlEncode(std::string_view text) {
  std::string result;
  for (char c : text) {
    bool isPlain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
    if (isPlain || std::string_view("-._~").find(c) != std::string_view::npos) {
      result += c;
      continue;
    }
    std::string hex = ToHex({&c, 1});
    for (char& digit : hex) digit = static_cast<char>(std::toupper(digit));
    result += "%" + hex;
  }
  return result;
}

std::string UrlDecode(std::string_view text) {
  std::string result;
  for (std::size_t i = 0; i < text.size(); ++i) {
    unsigned byte = 0;
    const char* digits = text.data() + i + 1;
    bool isCode = text[i] == '%' && i + 2 < text.size() &&
                  std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2;
    result += isCode ? static_cast<char>(byte) : text[i];
    if (isCode) i += 2;
  }
  return result;
}

std::string HashOf(Hash kind, std::string_view content) {
  std::string hash(EVP_MAX_MD_SIZE, '\0');
  unsigned size = 0;
  if (!EVP_Digest(content.data(), content.size(), Raw(hash), &size, Method(kind), nullptr))
    throw std::runtime_error("hash algorithm not available");
  hash.resize(size);
  return hash;
}

std::string Hmac(Hash kind, std::string_view key, std::string_view content) {
  std::string code(EVP_MAX_MD_SIZE, '\0');
  unsigned size = 0;
  if (!HMAC(Method(kind), key.data(), static_cast<int>(key.size()), Raw(content), content.size(), Raw(code),
            &size))
    throw std::runtime_error("hash algorithm not available");
  code.resize(size);
  return code;
}

}  // namespace qv
