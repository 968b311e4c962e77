#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Math.h"
#include "platform/content/Resource.h"
#include "platform/draw/ResourceLink.h"

namespace qv {

class Shader;
class Texture;

// How a surface is drawn: a shader and values for its named properties. Materials are found by the name of
// their file in content/materials and shared by all who use them; a renderer that wants to differ asks for
// its own copy.
//
// The usual shader understands, whatever the texture: the colours "_Color" and "_MainColor" and the number
// "_Alpha", with which everything is multiplied; "_Flash" (0 to 1) towards "_FlashColor"; "_Grey" (0 to 1);
// "_Glow" (0 to 1), which adds light instead of covering; "_Angle", by which a rectangle is turned, in
// radians; and the offset of "_MainTex". These cost no draw calls of their own.
//
// With any shader, "_Solid" (1) says that nothing shows through: it is painted faster.
class Material : public Resource {
 public:
  Material();
  explicit Material(std::string_view shader);

  // One of the shaders by name, see Shader. False if there is none: then it stays as it is.
  bool SetShader(std::string_view name);
  const Shader& GetShader() const { return *shader; }

  // A property that was never set reads as 0, as white for colours, or as no texture.
  float GetNumber(std::string_view property) const;
  void SetNumber(std::string_view property, float value);
  Color GetColor(std::string_view property) const { return GetVector(property, WHITE); }
  void SetColor(std::string_view property, Color value) { SetVector(property, value); }
  vec4 GetVector(std::string_view property, vec4 otherwise = vec4(0)) const;
  void SetVector(std::string_view property, vec4 value);
  const Texture* GetTexture(std::string_view property) const;
  void SetTexture(std::string_view property, const Texture* texture);

  // How far a texture is shifted; it comes in again at the other side.
  vec2 GetOffset(std::string_view texture) const;
  void SetOffset(std::string_view texture, vec2 offset);

  // Reads a file of content/materials: the shader's name, and each property as a number, a colour, a list of
  // four numbers, the path of a texture, or {"texture": path, "offset": [x, y]}. Null if there is no such
  // file.
  static std::unique_ptr<Material> Load(const std::string& path);

  bool Has(std::string_view property) const { return Find(property) != nullptr; }

  // The shared material itself, to be changed for everybody who uses it.
  Material& ForAll() const { return const_cast<Material&>(*this); }

  struct Property {
    std::string name;
    vec4 value{0};   // numbers stand in x
    vec2 offset{0};  // of a texture
    const Texture* texture = nullptr;
  };
  const std::vector<Property>& Properties() const { return properties; }

  // What the vertices carry, so that surfaces that differ only in these share a draw call.
  struct Look {
    Color color{1, 1, 1, 1};
    Color flashColor{1, 1, 1, 1};
    float flash = 0;
    float grey = 0;
    float glow = 0;
    float angle = 0;
    bool isSolid = false;
    vec2 offset{0, 0};
    const Texture* texture = nullptr;  // "_MainTex", in place of the renderer's own
  };
  const Look& GetLook() const { return look; }

 private:
  const Property* Find(std::string_view property) const;
  Property& Take(std::string_view property);
  void UpdateLook();
  void ReadProperty(const std::string& name, const Json& json, Reading& reading);

  const Shader* shader;
  std::vector<Property> properties;
  Look look;
};

using MaterialLink = ResourceLink<Material>;

template <>
struct Value<MaterialLink> {
  static const ValueKind KIND;
};

}  // namespace qv
