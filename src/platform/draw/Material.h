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
// their file in content/materials and shared by everything that uses them. A renderer that has to look
// different uses its own copy; see Renderer::OwnMaterial.
//
// The default shader supports these properties with every texture: the colours "_Color" and "_MainColor" and
// the number "_Alpha", which multiply everything; "_Flash" (0 to 1), which blends towards "_FlashColor";
// "_Grey" (0 to 1); "_Glow" (0 to 1), which adds light instead of covering; "_Angle", which rotates a
// rectangle, in radians; and the offset of "_MainTex". None of them needs extra draw calls.
//
// With any shader, "_Solid" (1) declares the surface opaque, which makes it faster to draw.
class Material : public Resource {
 public:
  Material();
  explicit Material(std::string_view shader);

  // Sets the shader by name; see Shader. Returns false and changes nothing if there is none.
  bool SetShader(std::string_view name);
  const Shader& GetShader() const { return *shader; }

  // The default is 0 for numbers, white for colours, and null for textures.
  float GetNumber(std::string_view property) const;
  void SetNumber(std::string_view property, float value);
  Color GetColor(std::string_view property) const { return GetVector(property, WHITE); }
  void SetColor(std::string_view property, Color value) { SetVector(property, value); }
  vec4 GetVector(std::string_view property, vec4 otherwise = vec4(0)) const;
  void SetVector(std::string_view property, vec4 value);
  const Texture* GetTexture(std::string_view property) const;
  void SetTexture(std::string_view property, const Texture* texture);

  // The offset by which a texture is shifted. The texture wraps around at its edges.
  vec2 GetOffset(std::string_view texture) const;
  void SetOffset(std::string_view texture, vec2 offset);

  // Reads a file in content/materials: the shader's name, and each property as a number, a colour, a list of
  // four numbers, the path of a texture, or {"texture": path, "offset": [x, y]}. Returns null if there is no
  // such file.
  static std::unique_ptr<Material> Load(const std::string& path);

  bool Has(std::string_view property) const { return Find(property) != nullptr; }

  // Returns the shared material itself. Changing it affects everything that uses it.
  Material& Shared() const { return const_cast<Material&>(*this); }

  struct Property {
    std::string name;
    vec4 value{0};   // a single number is in x
    vec2 offset{0};  // the texture's offset
    const Texture* texture = nullptr;
  };
  const std::vector<Property>& Properties() const { return properties; }

  // The properties that vertices can carry, so that surfaces which differ only in these share a draw call.
  struct Look {
    Color color{1, 1, 1, 1};
    Color flashColor{1, 1, 1, 1};
    float flash = 0;
    float grey = 0;
    float glow = 0;
    float angle = 0;
    bool isSolid = false;
    vec2 offset{0, 0};
    const Texture* texture = nullptr;  // "_MainTex", for renderers that have no texture of their own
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
