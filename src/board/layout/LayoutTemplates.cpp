/*
 * Looks up board templates by name, one at a time or as a map for a whole layout.
 */
#include "board/layout/LayoutTemplates.h"

#include "platform/base/Log.h"
#include "platform/content/Template.h"

namespace qv::layout {

SceneObject* GetPrefabByName(const std::string& name) {
  // Layouts may be downloaded, so reject names with a slash to prevent path traversal.
  SceneObject* found = name.find('/') == name.npos ? FindTemplate("templates/board/" + name) : nullptr;
  if (!found) LogError("[Utils] - GetPrefabByName: Unable to find prefab instance for {0}", name);
  return found;
}

// Each name is looked up once: a repeated name is logged and keeps its first entry. Names that are
// empty or not found get no entry, so a template taken from the result is never null.
Templates CreatePrefabsFromNames(const std::vector<std::string>& names) {
  Templates templates;
  for (const std::string& name : names) {
    if (name.empty()) {
      LogError("[Utils] - CreatePrefabsFromNames: One of the prefab names is NULL!");
    } else if (templates.contains(name)) {
      LogError("[Utils] - CreatePrefabsFromNames: The name {0} is already on the dict!", name);
    } else if (SceneObject* found = GetPrefabByName(name)) {
      templates[name] = found;
    }
  }
  return templates;
}

}  // namespace qv::layout
