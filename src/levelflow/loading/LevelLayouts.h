#pragma once

#include <string>

namespace qv {

class SceneObject;
struct Level;

// Builds all boards of a level from its layout: a root with a MultiBoardLevel, the boards below it. The
// layout is looked for among the packs that the game has unpacked into the player's folder, then among the
// templates that come with the game. Null, with the reason in the log, if there is none or nothing can be
// made of it. An inactive one is enough to be looked at, and sooner built.
SceneObject* BuildLevelLayout(const std::string& chapter, const Level& level, bool isActive = true);

// The template of a level that comes with the game and has no layout in the player's folder, or null.
const SceneObject* FindBuiltInLayout(const std::string& chapter, const Level& level);

// Throws the unpacked layouts of a chapter away if that of this level is damaged, so that they are fetched
// anew.
void DiscardDamagedLayouts(const std::string& chapter, const Level& level);

// Unpacks the layouts of a chapter that come with the game, unless they are there already or newer ones have
// been downloaded. False if they could not be unpacked.
bool UnpackLevelLayouts(const std::string& chapter);

}  // namespace qv
