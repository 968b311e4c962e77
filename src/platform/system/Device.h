#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <optional>
#include <string>

#include "platform/object/World.h"

namespace qv {

// The device that the game runs on: its language, disk space, ID and browser. Tests and the developer panels
// can replace the real values through the fields whose names begin with "simulated".
class Device : public WorldSubsystem {
 public:
  explicit Device(World&) {}

  // Language returns the player's language in lower case, such as "es". Locale adds the region, such as
  // "es_MX".
  std::string Language() const;
  std::string Locale() const;

  // Returns the number of free bytes on the data folder's disk. If that is unknown, returns the largest
  // possible number, so that callers simply try to write.
  std::uint64_t FreeSpace() const;

  // A random ID for this device, which reveals nothing about it. It is created on the first start and stored
  // in the data folder. Empty while its file can't be read.
  std::string Id() const;

  // Opens a web page in the player's browser. Returns false if that fails or if this isn't a web address.
  bool OpenAddress(const std::string& address) const;

  std::optional<std::string> simulatedLocale;
  std::optional<std::uint64_t> simulatedFreeSpace;
  std::function<void(const std::string& address)> simulatedBrowser;

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}

 private:
  mutable std::string id;
  mutable std::filesystem::path idFolder;  // the data folder from which the ID was read
};

}  // namespace qv
