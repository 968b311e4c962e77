#pragma once

#include "platform/draw/Renderer.h"
#include "platform/draw/Surface.h"
#include "platform/text/TextLayout.h"
#include "platform/text/TextLook.h"

namespace qv {

// A text that stands in the world, such as the score over a burst tile. Its sizes are in the object's own
// units.
class TextRenderer : public Renderer, public TextLook {
 public:
  TextRenderer() { size = 0.4f, smallestSize = 0.1f; }
  static void Describe(ClassDescription& is);

  Color color{1, 1, 1, 1};
  vec2 space{0, 0};  // the rectangle around the object's place that it fills; 0 for as much as it needs

  void SetText(std::string newText) { text = std::move(newText); }
  void SetAlpha(float alpha) { color.a = alpha; }

  // The rectangle that the text takes, in the object's own space.
  Rect LocalArea() const;

  Bounds WorldBounds() const override;
  void Draw(Painter& painter) const override;

 private:
  const TextLayout& Layout() const;

  // What was set and drawn last, kept until something changes.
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
