#pragma once

#include <string>

#include "board/layout/LayoutTemplates.h"
#include "data/layout/BoardInfo.h"

namespace qv::layout {

// Builds a level's boards from its layout: an object with a MultiBoardLevel, and below it the boards with
// their pieces, first tiles, spawners and controllers, ready for Board::Initialize. If the layout asks for
// something that does not exist, logs the reason, removes what has been built and returns null.
//
//   auto level = LevelInfo::CreateLevelFromString(text);
//   auto prefabs = CreatePrefabsFromNames(level->GetRequiredPrefabs());
//   SceneObject* root = ToGameObject(*level, "Drennos 4", prefabs);
//
// Pass isActive = false for a level that is only displayed. None of its lifecycle hooks run then, which
// halves the work.
SceneObject* ToGameObject(const LevelInfo& level, const std::string& levelName, const Templates& templates,
                          bool isActive = true);

}  // namespace qv::layout
