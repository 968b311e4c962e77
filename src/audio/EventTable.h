#pragma once

#include <map>
#include <string>
#include <vector>

#include "platform/describe/ClassInfo.h"

namespace qv {

// What is heard when an event is raised. content/audio/README.md tells what each value does.
struct EventSound {
  static void Describe(ClassDescription& is);

  std::string clip;  // none: the event is meant to be silent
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

// The events of all tables in this folder of the content and below it. A damaged table is logged, and the
// others still count.
EventSounds ReadEventTables(const std::string& folder);

}  // namespace qv
