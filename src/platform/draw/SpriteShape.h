#pragma once

#include <cstdint>
#include <vector>

#include "platform/base/Math.h"
#include "platform/describe/EnumNames.h"
#include "platform/draw/Painter.h"

namespace qv {

class ClassDescription;
class Sprite;

// How a sprite fills its rectangle.
enum class SpriteMode {
  PLAIN,   // stretched as a whole
  SLICED,  // the corners keep their size, the rest stretches
  TILED,   // repeated at its own size
  FILLED   // only a part of it is shown, such as in a progress bar
};
const EnumNames& NamesOf(SpriteMode);

enum class FillMethod { HORIZONTAL, VERTICAL, RADIAL };
const EnumNames& NamesOf(FillMethod);

// The settings for laying out a sprite, shared by everything that shows sprites.
struct SpriteLayout {
  static void Describe(ClassDescription& is);

  SpriteMode mode = SpriteMode::PLAIN;
  bool flipX = false;
  bool flipY = false;
  bool fillCentre = true;  // if false, only the frame of a SLICED sprite is drawn

  FillMethod fillMethod = FillMethod::HORIZONTAL;
  float fill = 1;         // the visible fraction, from 0 to 1
  bool fillBack = false;  // fills from the right, from the top or anticlockwise
  float fillStart = 0;    // radial: the start, in degrees clockwise from the top

  float borderScale = 1;  // scale of the unstretched border

  bool operator==(const SpriteLayout&) const = default;
};

// The triangles of one sprite in a flat rectangle. Reuse the same object for other sprites to avoid
// allocating memory.
class SpriteShape {
 public:
  // Lays out the sprite in this area of the given space. If the sprite is null, creates a plain coloured
  // rectangle.
  void Build(const Sprite* sprite, Rect area, const SpriteLayout& layout, const Color& color,
             const mat4& space);

  std::vector<Vertex> vertices;
  std::vector<std::uint16_t> indices;

 private:
  void AddQuad(Rect area, Rect uv);
  void BuildSliced(const Sprite& sprite, Rect area, const SpriteLayout& layout);
  void BuildTiled(const Sprite& sprite, Rect area);
  void BuildRadial(Rect area, Rect uv, const SpriteLayout& layout);
};

}  // namespace qv
