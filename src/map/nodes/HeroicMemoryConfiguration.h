#pragma once

#include <string>

#include "platform/base/Math.h"
#include "platform/object/SceneObject.h"

namespace qv {

// The data that a gate passes to its popup.
struct HeroicMemoryConfiguration {
  std::string chapterName;
  std::string progressionName;
  int keysToUnlock = 0;  // price in memory discs
  int levelNumber = 0;
  bool canBuyWithHardCoins = false;
  bool isFromOtherChapter = false;
  bool disableClosing = false;
  Ref<SceneObject> mapAnchor;
  vec3 offset3D{0, 0, 0};
  Ref<SceneObject> prefab;  // shown in the popup
};

}  // namespace qv
