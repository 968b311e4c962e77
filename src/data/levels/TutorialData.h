#pragma once

#include <string>

#include "platform/describe/ClassInfo.h"

namespace qv {

// A tutorial that a level or a map shows, by the name of its template and the chapter that has it.
struct TutorialDataAbstract {
  std::string prefab;
  std::string groupId;
  std::string chapter;
};

// One that is shown inside of the level, at one difficulty.
struct LevelTutorialData : TutorialDataAbstract {
  static void Describe(ClassDescription& is);

  int difficulty = 0;
};

// One that the map shows before a level, or after it has been won.
struct MapTutorialData : TutorialDataAbstract {
  static void Describe(ClassDescription& is);

  int difficulty = -1;  // any
  int level = 0;
};

}  // namespace qv
