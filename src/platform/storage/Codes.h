#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace qv {

// Bytes as text and back (RFC 4648). Nothing if the text is not Base64.
std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);

// Bytes as lower-case hexadecimal digits.
std::string ToHex(std::string_view bytes);

// Bytes made by chance that nobody can foresee, for names and keys.
std::string RandomBytes(std::size_t count);

// A new name that no other thing in the world has: "3f2504e0-4f89-41d3-9a0c-0305e82c3301".
std::string NewGuid();

// A text as a part of a web address, with "%20" for a blank, and back.
std::string ToAddressText(std::string_view text);
std::string FromAddressText(std::string_view text);

enum class Hash { MD5, SHA1, SHA256 };

// The hash of some content as raw bytes; ToHex makes it readable.
std::string HashOf(Hash kind, std::string_view content);

// The same mixed with a key, so that only those who know the key can make it.
std::string Hmac(Hash kind, std::string_view key, std::string_view content);

}  // namespace qv
