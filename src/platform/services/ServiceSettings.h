#pragma once

#include <map>
#include <string>
#include <string_view>

#include "platform/object/World.h"

namespace qv {

// The addresses, keys and secrets of external services. The defaults are in content/services.json. A file
// with the same name in the player's folder overrides them, and environment variables override both, such as
// QUORVANE_CONTENT_SERVER for "contentServer". Values are never logged.
class ServiceSettings : public WorldSubsystem {
 public:
  explicit ServiceSettings(World&);

  // Throws if the setting has no default.
  const std::string& Get(const std::string& name) const;

  // Overrides a setting until the game ends. For tests and the developer panels.
  void Set(const std::string& name, std::string value);

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}

 private:
  std::map<std::string, std::string> values;
};

// Whether the address begins with http:// or https://.
bool IsWebAddress(std::string_view address);

// Whether the address is on this machine.
bool IsLoopback(std::string_view address);

// Whether it is safe to send secrets to this address, because the connection is encrypted or stays on this
// machine.
inline bool MayCarrySecrets(std::string_view address) {
  return address.starts_with("https://") || IsLoopback(address);
}

}  // namespace qv
