#pragma once

#include <string>

#include "board/layout/LayoutTemplates.h"
#include "data/layout/BoardInfo.h"

namespace qv::layout {

// Builds a level's boards from their layout: one object with a MultiBoardLevel, below it the boards with
// their pieces, first tiles, spawners and controllers, ready for Board::Initialize. Null, with the reason in
// the log and nothing left behind, if the layout asks for something that there is not.
//
//   auto level = LevelInfo::CreateLevelFromString(text);
//   auto prefabs = CreatePrefabsFromNames(level->GetRequiredPrefabs());
//   SceneObject* root = ToGameObject(*level, "Drennos 4", prefabs);
//
// A level that is only to be looked at is built inactive: none of its hooks run, which halves the work.
SceneObject* ToGameObject(const LevelInfo& level, const std::string& levelName, const Templates& templates,
                          bool isActive = true);

}  // namespace qv::layout
