#pragma once

#include <map>
#include <string>
#include <vector>

#include "platform/object/SceneObject.h"

namespace qv::layout {

// The templates used by a layout, by name.
using Templates = std::map<std::string, Ref<SceneObject>>;

// Returns the game's own template with this name, such as "BoardTemplate". Logs an error and returns null if
// there is none.
SceneObject* GetPrefabByName(const std::string& name);

// Returns the templates with these names. Logs and skips names for which there is no template.
Templates CreatePrefabsFromNames(const std::vector<std::string>& names);

}  // namespace qv::layout
