#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <optional>
#include <string>

#include "platform/object/World.h"

namespace qv {

// The machine that the game runs on, and the little that it does for the game besides drawing and sounding.
// Whatever stands in the fields is believed in place of the real machine: tests and the developer panels set
// them.
class Device : public WorldPart {
 public:
  explicit Device(World&) {}

  // The language that the player has set, in small letters ("es"), and the same with its region ("es_MX").
  std::string Language() const;
  std::string Locale() const;

  // How many bytes still fit into the data folder's disk. Where the system can't tell, as many as one likes:
  // writing will show.
  std::uint64_t FreeSpace() const;

  // A name for this machine that says nothing about it: made by chance at the first start, and kept. Empty
  // while its file cannot be read.
  std::string Id() const;

  // Shows a web page in the player's browser, and opens nothing else; false if that cannot be done.
  bool OpenAddress(const std::string& address) const;

  std::optional<std::string> pretendedLocale;
  std::optional<std::uint64_t> pretendedFreeSpace;
  std::function<void(const std::string& address)> pretendedBrowser;

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}

 private:
  mutable std::string id;
  mutable std::filesystem::path idFolder;  // where it was found
};

}  // namespace qv
