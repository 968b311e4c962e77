#include "platform/draw/Material.h"

#include <nlohmann/json.hpp>

#include "platform/base/Log.h"
#include "platform/content/ContentFolder.h"
#include "platform/describe/ParseJson.h"
#include "platform/describe/Value.h"
#include "platform/draw/Shader.h"
#include "platform/draw/Texture.h"

namespace qv {

const ValueKind Value<MaterialLink>::KIND{"the path of a material", MaterialLink::Read, MaterialLink::Write,
                                          detail::CopyPlain<MaterialLink>};

Material::Material() : shader(&Shader::Default()) {}

Material::Material(std::string_view shader) : Material() { SetShader(shader); }

bool Material::SetShader(std::string_view name) {
  const Shader* found = Shader::Named(name);
  if (!found) {
    LogWarning("Unknown shader \"{}\" in the material \"{}\"", name, path);
    return false;
  }
  shader = found;
  UpdateLook();
  return true;
}

const Material::Property* Material::Find(std::string_view property) const {
  for (const Property& each : properties)
    if (each.name == property) return &each;
  return nullptr;
}

Material::Property& Material::Take(std::string_view property) {
  if (const Property* found = Find(property)) return const_cast<Property&>(*found);
  return properties.emplace_back(Property{std::string(property)});
}

float Material::GetNumber(std::string_view property) const {
  const Property* found = Find(property);
  return found ? found->value.x : 0;
}

void Material::SetNumber(std::string_view property, float value) {
  Take(property).value.x = value;
  UpdateLook();
}

vec4 Material::GetVector(std::string_view property, vec4 otherwise) const {
  const Property* found = Find(property);
  return found ? found->value : otherwise;
}

void Material::SetVector(std::string_view property, vec4 value) {
  Take(property).value = value;
  UpdateLook();
}

const Texture* Material::GetTexture(std::string_view property) const {
  const Property* found = Find(property);
  return found ? found->texture : nullptr;
}

void Material::SetTexture(std::string_view property, const Texture* texture) {
  Take(property).texture = texture;
  UpdateLook();
}

vec2 Material::GetOffset(std::string_view texture) const {
  const Property* found = Find(texture);
  return found ? found->offset : vec2(0);
}

void Material::SetOffset(std::string_view texture, vec2 offset) {
  Take(texture).offset = offset;
  UpdateLook();
}

void Material::UpdateLook() {
  auto number = [&](std::string_view property, float otherwise) {
    const Property* found = Find(property);
    return found ? found->value.x : otherwise;
  };
  look.color = GetColor("_Color") * GetColor("_MainColor");
  look.color.a *= number("_Alpha", 1);
  look.flashColor = GetColor("_FlashColor");
  look.flash = number("_Flash", 0);
  look.grey = number("_Grey", shader->grey);
  look.glow = number("_Glow", shader->glow);
  look.angle = number("_Angle", 0);
  look.isSolid = number("_Solid", 0) > 0;
  look.offset = GetOffset("_MainTex");
  look.texture = GetTexture("_MainTex");
}

// ---- Reading ----

void Material::ReadProperty(const std::string& name, const Json& json, Reading& reading) {
  if (json.is_object()) {
    const Texture* texture = nullptr;
    vec2 offset(0);
    if (json.contains("texture")) ReadValue(json["texture"], texture, reading);
    if (json.contains("offset")) ReadValue(json["offset"], offset, reading);
    SetTexture(name, texture);
    SetOffset(name, offset);
  } else if (json.is_number()) {
    SetNumber(name, json.get<float>());
  } else if (json.is_array() || (json.is_string() && json.get<std::string>().starts_with('#'))) {
    vec4 value(0);
    if (ReadValue(json, value, reading)) SetVector(name, value);
  } else {
    const Texture* texture = nullptr;
    if (ReadValue(json, texture, reading)) SetTexture(name, texture);
  }
}

std::unique_ptr<Material> Material::Load(const std::string& path) {
  const std::string file = "materials/" + path + ".json";
  const std::optional<std::string> text = ReadContent(file);
  if (!text) return nullptr;
  auto material = std::make_unique<Material>();
  Reading reading(file);
  Json json;
  if (!ParseJson(*text, json, reading)) return material;
  try {
    for (const auto& [name, value] : json.items()) {
      Reading::Step step(reading, name);
      if (name != "shader")
        material->ReadProperty(name, value, reading);
      else if (!material->SetShader(value.get<std::string>()))
        reading.ReportProblem("unknown shader");
    }
  } catch (const Json::exception& error) {
    reading.ReportProblem("{}", error.what());
  }
  return material;
}

}  // namespace qv
