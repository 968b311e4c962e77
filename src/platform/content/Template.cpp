#include "platform/content/Template.h"

#include <nlohmann/json.hpp>

#include "platform/content/ContentJson.h"
#include "platform/content/ObjectReader.h"
#include "platform/describe/Reading.h"

namespace qv {

Template::Template(std::unique_ptr<SceneObject> root) : root(std::move(root)) {}

Template::~Template() = default;

std::unique_ptr<Template> Template::Load(const std::string& path) {
  std::string file = path + ".json";
  Reading reading(file);
  Json json;
  if (!ReadContentJson(file, json, reading)) return nullptr;
  ObjectReader reader(reading);
  auto root = reader.Build(json, path.substr(path.rfind('/') + 1));
  if (!root) return nullptr;

  // Templates may refer to each other, so add this one before its own fields are set.
  auto made = std::make_unique<Template>(std::move(root));
  Template& self = *made;
  self.isFilled = false;
  Resources::All().Add(path, std::move(made));
  reader.FillFields();
  self.isFilled = true;
  return nullptr;
}

}  // namespace qv
