#pragma once

#include <string>
#include <utility>
#include <vector>

#include "platform/services/RemoteResources.h"

namespace qv {

// What the marketing service's resources ask of this version of the game, sorted by kind.
struct RemoteChanges {
  using Attributes = std::vector<std::pair<std::string, std::string>>;

  // A resource that is meant for other versions is passed over; one that can't be read, with a line in the
  // log.
  static RemoteChanges Collect(const std::vector<RemoteResources::UserResource>& resources,
                               const std::string& gameVersion);

  // Each is named by its "uid", and has only the attributes that don't merely describe it.
  std::vector<RemoteResources::UserResource> json;        // sections of the configuration, and their files
  std::vector<RemoteResources::UserResource> ftue;        // archives of such files
  std::vector<RemoteResources::UserResource> promotions;  // a sale: its file and its time
  Attributes values;                                      // single values, by the names that lead to them
};

// Replaces the section of the configuration, or the levels index, that has this name. An unknown name changes
// nothing; nor does a text that can't be read, which is logged.
void UpdateData(const std::string& text, const std::string& name);

}  // namespace qv
