/*
 * Reads a scene file into a tree below a container object, and moves the container's children into
 * a scene.
 */
#include "platform/content/SceneFile.h"

#include <nlohmann/json.hpp>

#include "platform/content/ContentJson.h"
#include "platform/content/ObjectReader.h"
#include "platform/describe/Reading.h"
#include "platform/object/Scene.h"

namespace qv {

std::unique_ptr<SceneObject> ReadSceneFile(const std::string& name) {
  std::string file = "scenes/" + name + ".json";
  Reading reading(file);
  Json json;
  if (!ReadContentJson(file, json, reading)) return nullptr;
  // Unknown fields are reported, but the scene is still built.
  for (const auto& [part, value] : json.items())
    if (part != "children" && part != "layer") reading.ReportProblem("unknown field \"{}\" in a scene", part);

  ObjectReader reader(reading);
  auto holder = reader.Build(json, name);
  if (holder) reader.FillFields();
  return holder;
}

bool BuildScene(Scene& scene) {
  auto holder = ReadSceneFile(scene.name);
  if (!holder) return false;
  // Detaching the first child moves the next one to the front, so the objects keep their order and
  // the loop ends when the holder is empty.
  while (SceneObject* object = holder->ChildAt(0)) {
    object->SetParent(nullptr, false);
    scene.Adopt(std::unique_ptr<SceneObject>(object));
  }
  return true;
}

}  // namespace qv
