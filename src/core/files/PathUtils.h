#pragma once

#include <stdexcept>
#include <string>

#include "platform/storage/Codes.h"

namespace qv {

enum class ProtocolType { FTP, HTTP, HTTPS, FILE };

// Helper functions for URLs.
struct PathUtils {
  static std::string AddProtocolPrefix(ProtocolType protocol, const std::string& path) {
    static constexpr const char* PREFIXES[] = {"ftp://", "http://", "https://", "file://"};
    const auto place = static_cast<std::size_t>(protocol);
    return place < std::size(PREFIXES) ? PREFIXES[place] + path : path;
  }
  // Returns everything before the last slash. Throws if a non-empty string contains no slash.
  static std::string GetUrlPath(const std::string& fullPath) {
    const std::size_t slash = fullPath.rfind('/');
    if (slash == fullPath.npos && !fullPath.empty())
      throw std::invalid_argument(fullPath + " has no parent folder");
    return fullPath.substr(0, slash);
  }
  // Returns everything after the last slash.
  static std::string GetFileName(const std::string& fullPath) {
    return fullPath.substr(fullPath.rfind('/') + 1);
  }
  static std::string CombineUrl(const std::string& path1, const std::string& path2) {
    return path1 + "/" + path2;
  }
};

struct EncodeHelper {
  static std::string Base64Encode(std::string_view plainText) { return ToBase64(plainText); }
  static std::string Base64Decode(std::string_view encoded) {
    std::optional<std::string> plain = FromBase64(encoded);
    if (!plain) throw std::invalid_argument("Invalid Base64");
    return *plain;
  }
};

}  // namespace qv
