#pragma once

#include <string>

namespace qv {

class SceneObject;
struct Level;

// Builds all boards of a level from its layout: a root with a MultiBoardLevel, and the boards below it.
// Searches the unpacked files in the player's folder first, then the built-in templates. If there is no valid
// layout, logs the reason and returns null. If the boards are only inspected, pass isActive = false, which is
// faster.
SceneObject* BuildLevelLayout(const std::string& chapter, const Level& level, bool isActive = true);

// Returns the level's built-in template. Returns null if there is none, or if the player's folder has a
// layout for the level.
const SceneObject* FindBuiltInLayout(const std::string& chapter, const Level& level);

// If this level's layout is damaged, deletes all unpacked layouts of the planet, so that they are unpacked or
// downloaded again.
void DiscardDamagedLayouts(const std::string& chapter, const Level& level);

// Unpacks the planet's built-in layouts, unless they are already unpacked or newer ones have been downloaded.
// Returns false if unpacking fails.
bool UnpackLevelLayouts(const std::string& chapter);

}  // namespace qv
