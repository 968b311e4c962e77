#pragma once

#include <string>

#include "platform/describe/ClassInfo.h"

namespace qv {

// A tutorial that is shown in a level or on a map. It is identified by the name of its template and by its
// chapter.
struct TutorialDataAbstract {
  std::string prefab;
  std::string groupId;
  std::string chapter;
};

// A tutorial that is shown during a level, if the level is played at this difficulty.
struct LevelTutorialData : TutorialDataAbstract {
  static void Describe(ClassDescription& is);

  int difficulty = 0;
};

// A tutorial that is shown on the map before a level or after it has been won.
struct MapTutorialData : TutorialDataAbstract {
  static void Describe(ClassDescription& is);

  int difficulty = -1;  // -1 for any difficulty
  int level = 0;
};

}  // namespace qv
