#pragma once

#include <string>
#include <string_view>

namespace qv {

// Determines a surface's colour at each point. Materials choose a shader by name:
//
//   Sprite       the texture's colour
//   Additive     like Sprite, but adds its light to what is behind
//   Greyscale    like Sprite, but without hue
//   Mask         shown where "_MaskTex" is opaque; needs a whole texture, not a sprite from an atlas
//   Wipe         shown where "_Mask" is opaque, scaled by "_MaskScale" and extended at its edges
//   ColorLookup  the texture's brightness, coloured from left to right of "_LookupTex"
//   Blend        from "_MainTex" to "_SecondTex" as "_flBlendFactor" goes from -1 to 0
//
// Any other name refers to a file content/shaders/NAME.glsl, with its own uniforms and main function. It gets
// "_MainTex", "uv" and "color", and writes "shown". All colours have premultiplied alpha.
class Shader {
 public:
  std::string name;
  std::string surface;  // body of a function that returns the colour with premultiplied alpha
  float glow = 0;       // the defaults of the material's "_Glow" and "_Grey"
  float grey = 0;
  bool hasProperties = false;  // reads properties of the material that the vertices can't carry
  bool isWhole = false;        // `surface` is the complete code of a file in content/shaders

  // Returns the shader with this name, or null.
  static const Shader* Named(std::string_view name);
  // Returns the default shader, for everything that has no material.
  static const Shader& Default();

  // Where the colour comes from: only the vertices, only the texture, both, or both with effects. Each form
  // has its own program that does no more than necessary. Software renderers are many times faster with the
  // first two, which cover most of the screen.
  enum class Form { SOLID, PLAIN, TINTED, EFFECTS };

  // Return the complete code for the graphics card.
  static std::string VertexCode();
  std::string FragmentCode(Form form) const;
};

}  // namespace qv
