#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "platform/services/RemoteResources.h"
#include "platform/system/Calendar.h"

namespace qv {

class Reading;

// What the marketing service's resources ask of this version of the game, sorted by kind.
struct RemoteChanges {
  using Attributes = std::vector<std::pair<std::string, std::string>>;

  // A resource that is meant for other versions is passed over; one that is meant for none, or of no known
  // kind, too, and the reading knows.
  static RemoteChanges Collect(const std::vector<RemoteResources::UserResource>& resources,
                               const std::string& gameVersion, Reading& reading);

  // Whether any could be meant for a game of this version: it is like "1.0" or "1.0.2.3".
  static bool CanBeMeantFor(const std::string& gameVersion);

  // Each is named by its "uid", and has only the attributes that don't merely describe it.
  std::vector<RemoteResources::UserResource> json;        // sections of the configuration, and their files
  std::vector<RemoteResources::UserResource> ftue;        // archives of such files
  std::vector<RemoteResources::UserResource> promotions;  // a sale: its file and its time
  Attributes values;                                      // single values, by the names that lead to them
};

// When a sale is on, and the file of its offers.
struct RemoteSale {
  // What such a resource says, or nothing if no sale comes of it. One without a beginning has begun.
  static std::optional<RemoteSale> Read(const RemoteResources::UserResource& resource, Reading& reading);

  UtcTime from;
  UtcTime to;
  std::string file;
};

// Replaces the section of the configuration, or the levels index, that has this name. An unknown name changes
// nothing; nor does a text that can't be read, which is logged.
void UpdateData(const std::string& text, const std::string& name);

}  // namespace qv
