#pragma once

#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "platform/network/WebRequest.h"
#include "platform/services/Counterpart.h"

namespace qv {

class Reading;

// What the marketing service wants this player to have: named groups of texts, which the game turns into
// changes of its configuration. They stand in one file on the content server.
//
//   {"More lives": {"uid": "lives", "item_class": "value", "minVersion": "1.0", "settings.MaxLives": "7"}}
class RemoteResources : public Counterpart {
 public:
  struct UserResource {
    // The attribute of this name, or null.
    const std::string* Find(const std::string& key) const;
    // The same where it makes no difference whether it is empty or missing.
    std::string TextOf(const std::string& key) const;

    std::string name;
    std::vector<std::pair<std::string, std::string>> attributes;  // in the file's order
  };

  // What such a file says, or nothing if it is damaged. A resource without attributes is passed over, and the
  // reading knows.
  static std::optional<std::vector<UserResource>> Read(const std::string& text, Reading& reading);

  explicit RemoteResources(World& world) : Counterpart(world) {}

  // Asks for the file at this address. If it does not come or can't be read, the resources stay as they are
  // and nobody is told.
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
