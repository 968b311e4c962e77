#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace qv {

class ClassDescription;

// The list of all bundles that a server has to give, with what is needed to fetch and open them.
class BundleManifest {
 public:
  struct Entry {
    static void Describe(ClassDescription& is);

    std::string name;  // such as "maps/drennos", in small letters
    std::string hash;  // of its file; changes whenever anything inside does
    std::int64_t bytes = 0;
    std::vector<std::string> needs;  // the bundles that must be open as well
  };

  static void Describe(ClassDescription& is);

  // Reads the text that the server keeps beside the bundles. Nothing, with a line in the log, if it is none.
  static std::optional<BundleManifest> Read(std::string_view text);
  std::string Write() const;

  const Entry* Find(std::string_view name) const;

  // All bundles that this one needs, directly or through others, each once.
  std::vector<std::string> AllNeeds(std::string_view name) const;

  std::vector<Entry> bundles;
};

}  // namespace qv
