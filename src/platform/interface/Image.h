#pragma once

#include "platform/draw/SpriteShape.h"
#include "platform/interface/Graphic.h"

namespace qv {

class Sprite;

// An image on a canvas. If it has neither a sprite nor a texture, it is a plain rectangle.
class Image : public Graphic {
 public:
  Image() { layout.mode = SpriteMode::SLICED; }
  static void Describe(ClassDescription& is);

  const Sprite* sprite = nullptr;
  const Texture* texture = nullptr;  // a whole texture, instead of a sprite
  // SLICED by default. For a sprite that has no border, this is the same as PLAIN.
  SpriteLayout layout;
  bool keepsShape = false;  // keeps the sprite's aspect ratio and fills only a part of the rectangle

  // Sets the rectangle to the sprite's own size.
  void TakeSpriteSize();

  // The visible fraction, from 0 to 1. Only has an effect in a FILLED layout.
  float FillAmount() const { return layout.fill; }
  void SetFillAmount(float amount) { layout.fill = amount; }

  vec2 PreferredSize() const override;

 protected:
  bool HasChanged() override;
  std::vector<Surface> Draw(Rect area, float pixelsPerUnit) const override;

 private:
  // The settings from which the cached picture was made.
  struct Look {
    const Sprite* sprite = nullptr;
    const Texture* texture = nullptr;
    SpriteLayout layout;
    bool keepsShape = false;
    bool operator==(const Look&) const = default;
  };
  Look drawn;
};

}  // namespace qv
