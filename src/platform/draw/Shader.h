#pragma once

#include <string>
#include <string_view>

namespace qv {

// A way to find a surface's colour at a point. Materials choose theirs by name:
//
//   Sprite       the texture's colour
//   Additive     the same, as light upon what is behind it
//   Greyscale    the same without its hue
//   Mask         a whole texture, not a sprite of an atlas, shown where "_MaskTex" is opaque
//   Wipe         the same through "_Mask", scaled by "_MaskScale", whose edges go on for ever
//   ColorLookup  the texture's brightness, coloured from left to right of "_LookupTex"
//   Blend        from "_MainTex" to "_SecondTex" as "_flBlendFactor" goes from -1 to 0
//
// Any other name is that of a file content/shaders/NAME.glsl, with uniforms and a main function of its own.
// It is given "_MainTex", "uv" and "color", and writes "shown"; all colours are multiplied with their alpha.
class Shader {
 public:
  std::string name;
  std::string surface;  // a function's body that returns the colour, multiplied with its alpha
  float glow = 0;       // what the material's "_Glow" and "_Grey" begin with
  float grey = 0;
  bool hasProperties = false;  // reads more of the material than the vertices can carry
  bool isWhole = false;        // the surface is such a file

  // The shader of this name, or null.
  static const Shader* Named(std::string_view name);
  // The one for everything without a material.
  static const Shader& Usual();

  // How much of a surface's colour comes from elsewhere. Each form has a program that does no more than it
  // needs: software renderers are many times faster with the first two, which is most of the screen.
  enum class Form { SOLID, PLAIN, TINTED, EFFECTS };

  // The whole program, as the graphics card wants it.
  static std::string VertexCode();
  std::string FragmentCode(Form form) const;
};

}  // namespace qv
