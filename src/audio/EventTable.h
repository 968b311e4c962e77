#pragma once

#include <map>
#include <string>
#include <vector>

#include "platform/describe/ClassInfo.h"

namespace qv {

// The sound of an event. content/audio/README.md explains each value.
struct EventSound {
  static void Describe(ClassDescription& is);

  std::string clip;  // empty if the event is deliberately silent
  std::string group;
  float volume = 1;
  float pitch = 1;
  float variety = 0;
  std::vector<float> melody;
  float gap = 0.05f;
  bool loop = false;
  bool yields = false;

  bool IsMusic() const { return group == "Music"; }
};

using EventSounds = std::map<std::string, EventSound>;

// Reads the events of all tables in this content folder and its subfolders. Damaged tables are logged and
// skipped.
EventSounds ReadEventTables(const std::string& folder);

}  // namespace qv
