#pragma once

#include "platform/draw/SpriteShape.h"
#include "platform/interface/Graphic.h"

namespace qv {

class Sprite;

// A picture on a canvas. Without sprite and texture it is a plain rectangle.
class Image : public Graphic {
 public:
  Image() { layout.mode = SpriteMode::SLICED; }
  static void Describe(ClassDescription& is);

  const Sprite* sprite = nullptr;
  const Texture* texture = nullptr;  // a whole texture, in place of a sprite
  SpriteLayout layout;               // sliced from the start, which a sprite without a border does not notice
  bool keepsShape = false;  // stays as wide by high as its sprite and fills only a part of the rectangle

  // Gives the rectangle the sprite's own size.
  void TakeSpriteSize();

  // How much of it shows, from 0 to 1, if its layout is a filled one.
  float FillAmount() const { return layout.fill; }
  void SetFillAmount(float amount) { layout.fill = amount; }

  vec2 PreferredSize() const override;

 protected:
  bool HasChanged() override;
  std::vector<Surface> Draw(Rect area, float pixelsPerUnit) const override;

 private:
  // What the last picture was made of.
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
