#pragma once

#include "platform/draw/Renderer.h"
#include "platform/draw/Surface.h"
#include "platform/text/TextLayout.h"
#include "platform/text/TextLook.h"

namespace qv {

// Shows a text in the world, such as the score above a burst tile. Its sizes are in the object's local units.
class TextRenderer : public Renderer, public TextLook {
 public:
  TextRenderer() { size = 0.4f, smallestSize = 0.1f; }
  static void Describe(ClassDescription& is);

  Color color{1, 1, 1, 1};
  // The size of the rectangle around the object's position in which the text is laid out. If it is 0, the
  // text takes as much space as it needs.
  vec2 space{0, 0};

  void SetText(std::string newText) { text = std::move(newText); }
  void SetAlpha(float alpha) { color.a = alpha; }

  // The rectangle that the text takes up, in the object's local space.
  Rect LocalArea() const;

  Bounds WorldBounds() const override;
  void Draw(Painter& painter) const override;

 private:
  const TextLayout& Layout() const;

  // The last layout and its rendered pictures, kept until something changes.
  mutable TextLook set;
  mutable vec2 setSpace{-1, -1};
  mutable TextLayout layout;
  mutable std::vector<Surface> surfaces;
  mutable Color drawnColor{0, 0, 0, 0};
  mutable float drawnPixels = 0;
  mutable unsigned drawnGeneration = 0;
  mutable std::vector<Vertex> placed;
};

}  // namespace qv
