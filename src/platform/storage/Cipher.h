#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace qv {

// Encryption in the forms that other people's servers ask for. Everything is raw bytes; see Codes.h for
// Base64 and hexadecimal digits. A key or text of the wrong size is a programming error and throws.

// AES-128, block by block (ECB). The content must fill whole blocks of 16 bytes.
std::string EncryptBlocks(std::string_view content, std::string_view key);

// AES-256 with chained blocks (CBC) and the usual padding; the start is 16 bytes of chance.
std::string EncryptChained(std::string_view content, std::string_view key, std::string_view start);

// Makes a key from a password as PKCS#12 does (RFC 7292, appendix B.2), with SHA-1.
std::string KeyFromPassword(std::string_view password, std::string_view salt, int rounds, std::size_t size);

// Encrypts a short content so that only the owner of this public key can read it (RSA with OAEP and SHA-1).
// The key is an X.509 SubjectPublicKeyInfo in DER; nothing if it is none or too small.
std::optional<std::string> EncryptFor(std::string_view publicKey, std::string_view content);

}  // namespace qv
