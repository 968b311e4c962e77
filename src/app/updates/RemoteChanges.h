#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "platform/services/RemoteResources.h"
#include "platform/system/Calendar.h"

namespace qv {

class Reading;

// The changes that the marketing service requests for this version of the game, grouped by type.
struct RemoteChanges {
  using Attributes = std::vector<std::pair<std::string, std::string>>;

  // Ignores resources for other versions of the game. Resources with an invalid version or type are also
  // ignored, but reported as problems.
  static RemoteChanges Collect(const std::vector<RemoteResources::UserResource>& resources,
                               const std::string& gameVersion, Reading& reading);

  // Whether the marketing service can target this version of the game. This requires a format such as "1.0"
  // or "1.0.2.3".
  static bool CanTarget(const std::string& gameVersion);

  // Each resource is named after its attribute "uid". Attributes that only describe a resource, such as
  // "description", are left out.
  std::vector<RemoteResources::UserResource> json;        // JSON files with sections of the configuration
  std::vector<RemoteResources::UserResource> ftue;        // archives of such files
  std::vector<RemoteResources::UserResource> promotions;  // the file and period of each sale
  Attributes values;                                      // paths of single values, with their new values
};

// The period of a sale and the file with its offers.
struct RemoteSale {
  // Reads a sale from a resource. Returns nothing if required data is invalid. If only the start date is
  // invalid, the sale counts as started.
  static std::optional<RemoteSale> Read(const RemoteResources::UserResource& resource, Reading& reading);

  UtcTime from;
  UtcTime to;
  std::string file;
};

// Replaces the section of the configuration with this name, or the levels index if the name is "levels".
// Unknown names are ignored. If the text is invalid, logs an error and changes nothing.
void UpdateData(const std::string& text, const std::string& name);

}  // namespace qv
