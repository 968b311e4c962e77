/*
 * Finds shaders by name and assembles their GLSL code. Named searches the built-in table first and
 * then the content folder, whose shaders are cached after the first successful read. FragmentCode
 * wraps a built-in surface body in declarations and a main function chosen by the form, while a
 * shader from a file supplies these itself.
 */
#include "platform/draw/Shader.h"

#include <map>
#include <vector>

#include "platform/content/ContentFolder.h"

namespace qv {

namespace {

// The built-in shaders. Uniforms are named after the material properties that they get, with "Offset"
// appended for texture offsets.
const std::vector<Shader>& All() {
  // The values after the code are glow, grey and hasProperties, in the order of the class's
  // fields. "Sprite" must stay first, because Default returns the front entry. The table never
  // changes after its creation, so pointers to its entries stay valid.
  static const std::vector<Shader> all{
      {"Sprite", "return texture(_MainTex, uv);"},
      {"Additive", "return texture(_MainTex, uv);", 1, 0},
      {"Greyscale", "return texture(_MainTex, uv);", 0, 1},
      {"Mask", "return texture(_MainTex, uv) * texture(_MaskTex, uv + _MaskTexOffset).a;", 0, 0, true},
      {"Wipe",
       "return texture(_MainTex, uv) * texture(_Mask, clamp(uv * _MaskScale.xy + _MaskOffset, 0.01, "
       "0.99)).a;",
       0, 0, true},
      {"ColorLookup",
       R"(vec4 texel = texture(_MainTex, uv);
  float brightness = dot(texel.rgb, vec3(0.3, 0.59, 0.11)) / max(texel.a, 0.001);
  return texture(_LookupTex, vec2(brightness, 0.5)) * texel.a;)",
       0, 0, true},
      {"Blend",
       "return mix(texture(_SecondTex, uv + _SecondTexOffset), texture(_MainTex, uv), clamp(-_flBlendFactor, "
       "0.0, 1.0));",
       0, 0, true},
  };
  return all;
}

const Shader* FromContent(const std::string& name) {
  // A map doesn't move its elements when others are added, so the returned pointers stay valid.
  static std::map<std::string, Shader> loaded;
  if (!loaded.contains(name)) {
    const auto code = ReadContent("shaders/" + name + ".glsl");
    // A failure isn't stored, so the next request for this name looks for the file again. A
    // successful read is kept, and later changes to the file have no effect while the program
    // runs.
    if (!code) return nullptr;
    // The two true values mark the shader as using material properties and as complete code.
    loaded[name] = {name, *code, 0, 0, true, true};
  }
  return &loaded[name];
}

}  // namespace

const Shader* Shader::Named(std::string_view name) {
  // A built-in shader takes precedence over a file with the same name.
  for (const Shader& shader : All())
    if (shader.name == name) return &shader;
  return FromContent(std::string(name));
}

const Shader& Shader::Default() { return All().front(); }

// The position is passed on unchanged, so vertices must arrive in clip space. The locations 0 to 3
// fix the attribute numbers that the vertex data must use.
std::string Shader::VertexCode() {
  return R"(#version 300 es
layout(location = 0) in vec4 place;
layout(location = 1) in vec2 texturePlace;
layout(location = 2) in vec4 vertexColor;
layout(location = 3) in vec4 vertexEffect;
out vec2 uv;
out vec4 color;
out vec4 effect;
void main() {
  gl_Position = place;
  uv = texturePlace;
  color = vertexColor;
  effect = vertexEffect;
}
)";
}

std::string Shader::FragmentCode(Form form) const {
  // GLSL requires the version directive to come before everything else, so the text starts right
  // after the opening parenthesis.
  std::string code = R"(#version 300 es
precision highp float;
precision highp sampler2D;
in vec2 uv;
in vec4 color;
in vec4 effect;
out vec4 shown;
uniform sampler2D _MainTex;
)";
  // The form has no effect on a whole file, which must declare its further uniforms and main
  // itself. Declaring _MainTex again there would clash with the header above.
  if (isWhole) return code + surface;
  code += R"(uniform sampler2D _MaskTex;
uniform sampler2D _Mask;
uniform sampler2D _LookupTex;
uniform sampler2D _SecondTex;
uniform vec2 _MaskTexOffset;
uniform vec2 _MaskOffset;
uniform vec4 _MaskScale;
uniform vec2 _SecondTexOffset;
uniform float _flBlendFactor;
vec4 Surface() {
  )" + surface +
          R"(
}
void main() {
)";
  // Each case completes the main function that was opened above, including its closing brace.
  switch (form) {
    // Surface isn't called here, so no texture is read.
    case Form::SOLID:
      return code + "  shown = color;\n}\n";
    case Form::PLAIN:
      return code + "  shown = Surface();\n}\n";
    case Form::TINTED:
      // Without the clamp, Mesa's software renderer takes a shortcut here that mixes up the inputs.
      return code + "  shown = clamp(Surface() * color, 0.0, 1.0);\n}\n";
    // Multiplying the effect by the texel's alpha keeps the result premultiplied: at alpha 0.5, an
    // effect red of 0.4 adds 0.2.
    case Form::EFFECTS:
      // The effect's colour is added wherever the surface isn't transparent. The effect's alpha is the degree
      // of desaturation.
      return code + R"(  vec4 texel = Surface();
  vec3 lit = clamp(texel.rgb * color.rgb + texel.a * effect.rgb, 0.0, 1.0);
  shown = vec4(mix(lit, vec3(dot(lit, vec3(0.3, 0.59, 0.11))), effect.a), texel.a * color.a);
}
)";
  }
  return code;
}

}  // namespace qv
