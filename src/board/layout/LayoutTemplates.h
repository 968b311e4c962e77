#pragma once

#include <map>
#include <string>
#include <vector>

#include "platform/object/SceneObject.h"

namespace qv::layout {

// The templates that a layout uses, by the names that it has for them.
using Templates = std::map<std::string, Ref<SceneObject>>;

// The game's own template of this name, such as "BoardTemplate", or null with a line in the log.
SceneObject* GetPrefabByName(const std::string& name);

// All of these. A name without a template is logged and left out.
Templates CreatePrefabsFromNames(const std::vector<std::string>& names);

}  // namespace qv::layout
