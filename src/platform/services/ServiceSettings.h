#pragma once

#include <map>
#include <string>
#include <string_view>

#include "platform/object/World.h"

namespace qv {

// The addresses, keys and secrets of the world outside. Each has its default in content/services.json; a file
// of that name in the player's folder overrides it, and the environment overrides both:
// QUORVANE_CONTENT_SERVER for "contentServer". No value is ever written to the log.
class ServiceSettings : public WorldPart {
 public:
  explicit ServiceSettings(World&);

  // Throws for a name that has no default.
  const std::string& Get(const std::string& name) const;

  // For tests and the developer panels; holds until the game ends.
  void Set(const std::string& name, std::string value);

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}

 private:
  std::map<std::string, std::string> values;
};

// The address begins with http:// or https://.
bool IsWebAddress(std::string_view address);

// It names this very machine.
bool IsLoopback(std::string_view address);

// Nobody on the way can read what is sent there.
inline bool MayCarrySecrets(std::string_view address) {
  return address.starts_with("https://") || IsLoopback(address);
}

}  // namespace qv
