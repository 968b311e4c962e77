/*
 * Tells Resources how to load the files of three content folders and whether a path includes the
 * folder's name.
 */
#include "platform/content/RegisterContent.h"

#include "platform/content/DataFile.h"
#include "platform/content/SceneFile.h"
#include "platform/content/Template.h"

namespace qv {

void RegisterContent() {
  Resources& resources = Resources::All();
  resources.SetFolder<Template>("templates", Resources::WITH_FOLDER);
  // Loading a scene here only tests its file, as the tree is destroyed at once. "scenes/town.json"
  // arrives as "town".
  resources.SetFolder("scenes", Resources::INSIDE_FOLDER,
                      [](const std::string& name) { return ReadSceneFile(name) != nullptr; });
  resources.SetFolder("data", Resources::WITH_FOLDER,
                      [](const std::string& path) { return LoadData(path) != nullptr; });
}

}  // namespace qv
