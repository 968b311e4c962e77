/*
 * Binds the fields of both kinds of tutorial to JSON keys. The shared base class has no
 * description of its own, so a field added there must be listed in both functions to be read.
 */
#include "data/levels/TutorialData.h"

#include "platform/describe/Describe.h"

namespace qv {

void LevelTutorialData::Describe(ClassDescription& is) {
  is.Field("prefab", &LevelTutorialData::prefab);
  is.Field("chapter", &LevelTutorialData::chapter);
  is.Field("groupId", &LevelTutorialData::groupId);
  is.Field("difficulty", &LevelTutorialData::difficulty);
}

void MapTutorialData::Describe(ClassDescription& is) {
  is.Field("prefab", &MapTutorialData::prefab);
  is.Field("groupId", &MapTutorialData::groupId);
  is.Field("difficulty", &MapTutorialData::difficulty);
  is.Field("level", &MapTutorialData::level);
  is.Field("chapter", &MapTutorialData::chapter);
}

}  // namespace qv
