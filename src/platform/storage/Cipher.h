#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace qv {

// Encryption in the formats that other companies' servers expect. All parameters and results are raw bytes;
// see Codes.h for Base64 and hexadecimal digits. A key or content of the wrong size is a programming error
// and throws.

// AES-128 in ECB mode. The size of the content must be a multiple of 16 bytes.
std::string EncryptBlocks(std::string_view content, std::string_view key);

// AES-256 in CBC mode with PKCS#7 padding. start is the initialisation vector, 16 random bytes.
std::string EncryptChained(std::string_view content, std::string_view key, std::string_view start);

// Derives a key from a password as PKCS#12 does (RFC 7292, appendix B.2), with SHA-1.
std::string KeyFromPassword(std::string_view password, std::string_view salt, int rounds, std::size_t size);

// Encrypts short content so that only the owner of this public key can read it (RSA with OAEP and SHA-1). The
// key is an X.509 SubjectPublicKeyInfo in DER. Returns nothing if the key is invalid, or too small for the
// content.
std::optional<std::string> EncryptFor(std::string_view publicKey, std::string_view content);

}  // namespace qv
