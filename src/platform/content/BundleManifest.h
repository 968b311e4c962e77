#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace qv {

class ClassDescription;

// The list of all bundles that a server offers, with the information that is needed to download and open
// them.
class BundleManifest {
 public:
  struct Entry {
    static void Describe(ClassDescription& is);

    std::string name;  // such as "maps/drennos", in lower case
    std::string hash;  // the SHA-256 of the bundle's file
    std::int64_t bytes = 0;
    std::vector<std::string> needs;  // other bundles that must be open as well
  };

  static void Describe(ClassDescription& is);

  // Parses the manifest file from the server. If it is invalid, logs the problem and returns nothing.
  static std::optional<BundleManifest> Read(std::string_view text);
  std::string Write() const;

  const Entry* Find(std::string_view name) const;

  // Returns all direct and indirect dependencies of this bundle, without duplicates.
  std::vector<std::string> AllDependencies(std::string_view name) const;

  std::vector<Entry> bundles;
};

}  // namespace qv
