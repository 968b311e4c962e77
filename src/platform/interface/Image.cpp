#include "platform/interface/Image.h"

#include <algorithm>
#include <cmath>

#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/Texture.h"
#include "platform/interface/InterfaceRect.h"

namespace qv {

namespace {

constexpr int MOST_TILES = 64;  // in a row; damaged sizes must not fill the memory

// Cuts a piece out of a flat rectangle; from and to go from (0,0) to (1,1).
Quad Part(const Quad& whole, vec2 from, vec2 to) {
  const Vertex& low = whole.corners[0];
  const Vertex& high = whole.corners[2];
  vec2 corner = glm::mix(vec2(low.position), vec2(high.position), from);
  vec2 end = glm::mix(vec2(low.position), vec2(high.position), to);
  vec2 uv = glm::mix(low.uv, high.uv, from), uvEnd = glm::mix(low.uv, high.uv, to);
  return Quad::Flat(whole.texture, {corner, end - corner}, {uv, uvEnd - uv}, low.color);
}

// The borders keep their size, and what lies between is stretched.
std::vector<Quad> DrawSliced(const Sprite& sprite, Rect area, float borderScale, const Color& color) {
  // In a rectangle smaller than its borders these shrink together.
  vec4 border = sprite.border * borderScale;
  vec2 both{border.x + border.z, border.y + border.w};
  float shrink = std::min({1.0f, both.x > 0 ? area.size.x / both.x : 1, both.y > 0 ? area.size.y / both.y : 1});
  border *= std::max(shrink, 0.0f);

  vec2 low = area.corner, high = area.End(), uvLow = sprite.uv.corner, uvHigh = sprite.uv.End();
  vec2 uvUnit = sprite.uv.size / glm::max(sprite.size, vec2(0.001f));
  float x[] = {low.x, low.x + border.x, high.x - border.z, high.x};
  float y[] = {low.y, low.y + border.y, high.y - border.w, high.y};
  float u[] = {uvLow.x, uvLow.x + sprite.border.x * uvUnit.x, uvHigh.x - sprite.border.z * uvUnit.x, uvHigh.x};
  float v[] = {uvLow.y, uvLow.y + sprite.border.y * uvUnit.y, uvHigh.y - sprite.border.w * uvUnit.y, uvHigh.y};

  std::vector<Quad> quads;
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column) {
      Rect place{{x[column], y[row]}, {x[column + 1] - x[column], y[row + 1] - y[row]}};
      Rect uv{{u[column], v[row]}, {u[column + 1] - u[column], v[row + 1] - v[row]}};
      if (place.size.x > 0 && place.size.y > 0) quads.push_back(Quad::Flat(sprite.texture, place, uv, color));
    }
  return quads;
}

// Repeats the picture in its own size; the last ones are cut off.
std::vector<Quad> DrawTiled(const Quad& whole, vec2 tile, vec2 space) {
  if (tile.x <= 0 || tile.y <= 0) return {whole};
  tile = glm::max(tile, space / float(MOST_TILES));
  vec2 corner = vec2(whole.corners[0].position);
  std::vector<Quad> quads;
  for (float y = 0; y < space.y - 0.01f; y += tile.y)
    for (float x = 0; x < space.x - 0.01f; x += tile.x) {
      vec2 size = glm::min(tile, space - vec2(x, y));
      Rect uv{whole.corners[0].uv, (whole.corners[2].uv - whole.corners[0].uv) * (size / tile)};
      quads.push_back(Quad::Flat(whole.texture, {corner + vec2(x, y), size}, uv, whole.corners[0].color));
    }
  return quads;
}

// A part of the picture, cut like a cake from the top on.
std::vector<Quad> DrawRound(const Quad& whole, float amount, bool clockwise) {
  // Where the cut leaves the rectangle, which is 2 by 2 here with the origin in its middle.
  auto edge = [](float turn) {
    float angle = turn * glm::two_pi<float>();
    vec2 direction{std::sin(angle), std::cos(angle)};
    return direction / std::max(std::abs(direction.x), std::abs(direction.y));
  };
  auto at = [&](vec2 place) {
    if (!clockwise) place.x = -place.x;
    place = place * 0.5f + 0.5f;
    Vertex vertex = whole.corners[0];
    vertex.position = {glm::mix(vec2(vertex.position), vec2(whole.corners[2].position), place), 0};
    vertex.uv = glm::mix(vertex.uv, whole.corners[2].uv, place);
    return vertex;
  };
  std::vector<Quad> quads;
  for (int quarter = 0; quarter < 4; ++quarter) {
    float begin = static_cast<float>(quarter) / 4, end = std::min(amount, begin + 0.25f);
    if (end <= begin) break;
    float middle = std::min(end, begin + 0.125f);  // the corner lies halfway
    quads.push_back({whole.texture, {at({0, 0}), at(edge(begin)), at(edge(middle)), at(edge(end))}});
  }
  return quads;
}

std::vector<Quad> DrawFilled(const Quad& whole, float amount, FillWay way) {
  amount = std::clamp(amount, 0.0f, 1.0f);
  if (amount <= 0) return {};
  switch (way) {
    case FillWay::RIGHT: return {Part(whole, {0, 0}, {amount, 1})};
    case FillWay::LEFT: return {Part(whole, {1 - amount, 0}, {1, 1})};
    case FillWay::UP: return {Part(whole, {0, 0}, {1, amount})};
    case FillWay::DOWN: return {Part(whole, {0, 1 - amount}, {1, 1})};
    case FillWay::CLOCKWISE:
    case FillWay::COUNTERCLOCKWISE: break;
  }
  return DrawRound(whole, amount, way == FillWay::CLOCKWISE);
}

template <class Type>
Type Image::*OfImage(Type ImageLook::*member) {
  return member;
}

}  // namespace

const EnumNames& NamesOf(ImageKind) {
  static const EnumNames names{"Plain", "Tiled", "Filled"};
  return names;
}

const EnumNames& NamesOf(FillWay) {
  static const EnumNames names{"Right", "Left", "Up", "Down", "Clockwise", "Counterclockwise"};
  return names;
}

void Image::Describe(ClassDescription& is) {
  is.Extends<Graphic>();
  is.Named("Image");
  is.Field("sprite", OfImage(&ImageLook::sprite));
  is.Field("texture", OfImage(&ImageLook::texture));
  is.Field("kind", OfImage(&ImageLook::kind));
  is.Field("keepsShape", OfImage(&ImageLook::keepsShape));
  is.Field("borderScale", OfImage(&ImageLook::borderScale));
  is.Field("fillAmount", OfImage(&ImageLook::fillAmount));
  is.Field("fillWay", OfImage(&ImageLook::fillWay));
  is.Method("TakeSpriteSize", &Image::TakeSpriteSize);
}

void Image::TakeSpriteSize() {
  if (sprite && Object().Rect()) Object().Rect()->SetSize(sprite->size);
}

vec2 Image::PreferredSize() const {
  if (!sprite) return {0, 0};
  bool hasBorder = sprite->border != vec4(0);
  return hasBorder ? vec2(sprite->border.x + sprite->border.z, sprite->border.y + sprite->border.w) : sprite->size;
}

bool Image::HasChanged() {
  const ImageLook& look = *this;
  if (look == drawn) return false;
  drawn = look;
  return true;
}

std::vector<Quad> Image::Draw(Rect area, float) const {
  const Texture* picture = texture ? texture : sprite ? sprite->texture : nullptr;
  Rect uv = sprite && !texture ? sprite->uv : Rect{{0, 0}, {1, 1}};
  vec2 size = texture ? vec2(texture->width, texture->height) : sprite ? sprite->size : vec2(0);
  if (keepsShape && size.x > 0 && size.y > 0) {
    vec2 fitting = size * std::min(area.size.x / size.x, area.size.y / size.y);
    area = {area.corner + (area.size - fitting) / 2.0f, fitting};
  }
  Quad whole = Quad::Flat(picture, area, uv, color);
  if (kind == ImageKind::TILED) return DrawTiled(whole, size, area.size);
  if (kind == ImageKind::FILLED) return DrawFilled(whole, fillAmount, fillWay);
  if (sprite && !texture && sprite->border != vec4(0)) return DrawSliced(*sprite, area, borderScale, color);
  return {whole};
}

}  // namespace qv
