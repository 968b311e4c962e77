#pragma once

#include "platform/interface/Graphic.h"

namespace qv {

class EnumNames;
class Sprite;

// How a picture fills its rectangle. A plain one keeps the borders that its sprite names and stretches what lies between.
enum class ImageKind { PLAIN, TILED, FILLED };
const EnumNames& NamesOf(ImageKind);

// Where a filled picture begins and which way it grows.
enum class FillWay { RIGHT, LEFT, UP, DOWN, CLOCKWISE, COUNTERCLOCKWISE };
const EnumNames& NamesOf(FillWay);

// What an image shows. Without sprite and texture it is a plain rectangle.
struct ImageLook {
  const Sprite* sprite = nullptr;
  const Texture* texture = nullptr;  // a whole texture, in place of a sprite
  ImageKind kind = ImageKind::PLAIN;
  bool keepsShape = false;           // stays as wide by high as its sprite and fills only a part of the rectangle
  float borderScale = 1;             // draws the borders larger or smaller
  float fillAmount = 1;              // of a filled image: how much of it shows, from 0 to 1
  FillWay fillWay = FillWay::RIGHT;

  bool operator==(const ImageLook&) const = default;
};

// A picture on a canvas.
class Image : public Graphic, public ImageLook {
 public:
  static void Describe(ClassDescription& is);

  // Gives the rectangle the sprite's own size.
  void TakeSpriteSize();

  vec2 PreferredSize() const override;

 protected:
  bool HasChanged() override;
  std::vector<Quad> Draw(Rect area, float pixelsPerUnit) const override;

 private:
  ImageLook drawn;
};

}  // namespace qv
