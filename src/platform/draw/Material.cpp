#include "platform/draw/Material.h"

#include "platform/base/Log.h"
#include "platform/draw/Shader.h"

namespace qv {

Material::Material() : shader(&Shader::Usual()) {}

Material::Material(std::string_view shader) : Material() { SetShader(shader); }

bool Material::SetShader(std::string_view name) {
  const Shader* found = Shader::Named(name);
  if (!found) {
    LogWarning("There is no shader \"{}\" for the material \"{}\"", name, path);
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
  look.offset = GetOffset("_MainTex");
  look.texture = GetTexture("_MainTex");
}

}  // namespace qv
