#pragma once

#include "platform/interface/Graphic.h"
#include "platform/text/TextLayout.h"
#include "platform/text/TextLook.h"

namespace qv {

// A text on a canvas.
class Label : public Graphic, public TextLook {
 public:
  Label() { blocksTouch = false; }
  static void Describe(ClassDescription& is);

  void SetText(std::string newText) { text = std::move(newText); }

  // Returns the size of the text. If it wraps, its lines break at the width of the rectangle.
  vec2 PreferredSize() const override;

 protected:
  bool HasChanged() override;
  std::vector<Surface> Draw(Rect area, float pixelsPerUnit) const override;

 private:
  // A cached layout. Laying out a text costs more than drawing it, so this is kept until the text or its
  // space changes.
  struct Setting {
    TextLook look;
    vec2 space{-1, -1};
    TextLayout layout;
  };
  const TextLayout& Set(Setting& setting, vec2 space, bool mayShrink) const;

  TextLook drawn;
  unsigned drawnGeneration = 0;
  mutable Setting shown;
  mutable Setting preferred;
};

}  // namespace qv
