#include "platform/content/SceneFile.h"

#include <nlohmann/json.hpp>

#include "platform/content/ContentFolder.h"
#include "platform/content/ObjectReader.h"
#include "platform/describe/ParseJson.h"
#include "platform/describe/Reading.h"
#include "platform/object/Scene.h"

namespace qv {

bool BuildScene(Scene& scene) {
  std::string file = "scenes/" + scene.name + ".json";
  auto text = ReadContent(file);
  if (!text) return false;
  Reading reading(file);
  Json json;
  if (!ParseJson(*text, json, reading)) return false;

  for (const auto& [name, value] : json.items())
    if (name != "children" && name != "layer") reading.Complain("a scene itself has no \"{}\"", name);

  // The scene's objects are children of one that is thrown away, so that they can refer to each other from
  // the top.
  ObjectReader reader(reading);
  auto top = reader.Build(json, scene.name);
  if (!top) return false;
  reader.FillFields();
  while (SceneObject* object = top->ChildAt(0)) {
    object->SetParent(nullptr, false);
    scene.Adopt(std::unique_ptr<SceneObject>(object));
  }
  return true;
}

}  // namespace qv
