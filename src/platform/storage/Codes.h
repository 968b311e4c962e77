#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace qv {

// Base64 (RFC 4648). FromBase64 returns nothing if the text is invalid.
std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);

// Returns lower-case hexadecimal digits.
std::string ToHex(std::string_view bytes);

// Returns cryptographically secure random bytes, for IDs and keys.
std::string RandomBytes(std::size_t count);

// Returns a new globally unique ID, such as "3f2504e0-4f89-41d3-9a0c-0305e82c3301".
std::string NewGuid();

// Encode a text for use in a web address, with "%20" for a space, and decode it.
std::string UrlEncode(std::string_view text);
std::string UrlDecode(std::string_view text);

enum class Hash { MD5, SHA1, SHA256 };

// Returns the hash as raw bytes; ToHex makes it readable.
std::string HashOf(Hash kind, std::string_view content);

// Returns the HMAC of the content (RFC 2104) as raw bytes.
std::string Hmac(Hash kind, std::string_view key, std::string_view content);

}  // namespace qv
