#pragma once

#include <cstdint>
#include <vector>

#include "platform/base/Math.h"
#include "platform/describe/EnumNames.h"
#include "platform/draw/Painter.h"

namespace qv {

class ClassDescription;
class Sprite;

// How a sprite fills the rectangle that it is given.
enum class SpriteMode {
  PLAIN,   // stretched as a whole
  SLICED,  // its corners keep their size, the rest stretches
  TILED,   // repeated at its own size
  FILLED   // a part of it only, as a bar or a clock
};
const EnumNames& NamesOf(SpriteMode);

enum class FillMethod { HORIZONTAL, VERTICAL, RADIAL };
const EnumNames& NamesOf(FillMethod);

// All that decides how a sprite is laid out, whoever shows it.
struct SpriteLayout {
  static void Describe(ClassDescription& is);

  SpriteMode mode = SpriteMode::PLAIN;
  bool flipX = false;
  bool flipY = false;
  bool fillCentre = true;  // a slice without it is only a frame

  FillMethod fillMethod = FillMethod::HORIZONTAL;
  float fill = 1;         // how much of it shows, from 0 to 1
  bool fillBack = false;  // from the right, from the top, or against the clock
  float fillStart = 0;    // degrees from the top at which a round one begins, with the clock

  float borderScale = 1;  // how large the unstretched border is drawn

  bool operator==(const SpriteLayout&) const = default;
};

// The triangles of one sprite in a flat rectangle. Kept from one sprite to the next to save its memory.
class SpriteShape {
 public:
  // Lays the sprite into the area of the given space. Without a sprite it becomes a plain coloured rectangle.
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
