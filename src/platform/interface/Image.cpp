/*
 * Turns a sprite, a whole texture or neither into a single surface. HasChanged compares the fields
 * with the copy in `drawn` and updates it, which tells Graphic when the cached picture is out of
 * date.
 */
#include "platform/interface/Image.h"

#include <algorithm>

#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/Texture.h"
#include "platform/interface/InterfaceRect.h"

namespace qv {

void Image::Describe(ClassDescription& is) {
  is.Extends<Graphic>();
  is.Named("Image");
  is.Field("sprite", &Image::sprite);
  is.Field("texture", &Image::texture);
  is.Field("layout", &Image::layout);
  is.Field("keepsShape", &Image::keepsShape);
  is.Method("TakeSpriteSize", &Image::TakeSpriteSize);
  is.Property("fillAmount", &Image::FillAmount, &Image::SetFillAmount);
}

void Image::TakeSpriteSize() {
  if (sprite && Object().Rect()) Object().Rect()->SetSize(sprite->size);
}

vec2 Image::PreferredSize() const {
  if (!sprite) return {0, 0};
  vec4 border = sprite->border * layout.borderScale;
  // A sprite with a border only needs room for the border: 12 on the left and 8 on the right ask
  // for a width of 20.
  return border == vec4(0) ? sprite->size : vec2(border.x + border.z, border.y + border.w);
}

bool Image::HasChanged() {
  Look look{sprite, texture, layout, keepsShape};
  if (look == drawn) return false;
  drawn = look;
  return true;
}

std::vector<Surface> Image::Draw(Rect area, float) const {
  vec2 size = texture ? vec2(texture->width, texture->height) : sprite ? sprite->size : vec2(0);
  if (keepsShape && size.x > 0 && size.y > 0) {
    // A 200 x 100 picture in a 100 x 100 area is halved to 100 x 50, with 25 units free above and
    // below.
    vec2 fitting = size * std::min(area.size.x / size.x, area.size.y / size.y);
    area = {area.corner + (area.size - fitting) / 2.0f, fitting};
  }
  SpriteShape shape;
  shape.Build(texture ? nullptr : sprite, area, layout, color, mat4(1));
  const Texture* shown = texture ? texture : sprite ? sprite->texture : nullptr;
  return {{shown, std::move(shape.vertices), std::move(shape.indices)}};
}

}  // namespace qv
