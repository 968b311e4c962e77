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

enum class Hash { MD5, SHA1, SHA256 };

// The hash of some content as raw bytes; ToHex makes it readable.
std::string HashOf(Hash kind, std::string_view content);

// The same mixed with a key, so that only who knows the key can make it.
std::string Hmac(Hash kind, std::string_view key, std::string_view content);

}  // namespace qv
