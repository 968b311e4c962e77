#pragma once

#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "platform/network/WebRequest.h"
#include "platform/services/SimulatedService.h"

namespace qv {

class Reading;

// The marketing service's settings for this player: named groups of strings that change the game's
// configuration. They are in a file on the content server:
//
//   {"More lives": {"uid": "lives", "item_class": "value", "minVersion": "1.0", "settings.MaxLives": "7"}}
class RemoteResources : public SimulatedService {
 public:
  struct UserResource {
    // Returns the attribute with this name, or null.
    const std::string* Find(const std::string& key) const;
    // Returns the attribute with this name, or an empty string if it is missing.
    std::string TextOf(const std::string& key) const;

    std::string name;
    std::vector<std::pair<std::string, std::string>> attributes;  // in the file's order
  };

  // Parses a file in this format. Returns nothing if it is damaged. Resources without attributes are skipped
  // and reported to `reading`.
  static std::optional<std::vector<UserResource>> Read(const std::string& text, Reading& reading);

  explicit RemoteResources(World& world) : SimulatedService(world) {}

  // Requests the file at this address. If the request fails or the file can't be read, the resources stay
  // unchanged, and onUpdated isn't raised.
  void Refresh(std::string address);

  const std::vector<UserResource>& Current() const { return resources; }
  Event<> onUpdated;

  void Run() override;

 private:
  bool Take(const std::string& text);

  std::unique_ptr<WebRequest> request;
  std::vector<UserResource> resources;
  Owner self;
};

}  // namespace qv
