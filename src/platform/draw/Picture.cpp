#include "platform/draw/Picture.h"

#include <SDL_image.h>

#include <algorithm>
#include <cstring>
#include <fstream>
#include <memory>
#include <stdexcept>

namespace qv {

namespace {

struct FreeSurface {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

std::size_t Offset(const Picture& picture, int x, int y) {
  return (static_cast<std::size_t>(y) * static_cast<std::size_t>(picture.width) +
          static_cast<std::size_t>(x)) *
         4;
}

// From the lowest row on; rows may lie backwards in memory.
Picture HalfOf(const std::uint8_t* lowest, ivec2 size, std::ptrdiff_t rowLength) {
  Picture half((size.x + 1) / 2, (size.y + 1) / 2);
  std::uint8_t* to = half.bytes.data();
  for (int y = 0; y < half.height; ++y) {
    const std::uint8_t* lower = lowest + 2 * y * rowLength;
    const std::uint8_t* upper = lowest + std::min(2 * y + 1, size.y - 1) * rowLength;
    for (int x = 0; x < half.width; ++x) {
      const int left = 8 * x, right = 4 * std::min(2 * x + 1, size.x - 1);
      for (int i = 0; i < 4; ++i)
        *to++ = static_cast<std::uint8_t>(
            (lower[left + i] + lower[right + i] + upper[left + i] + upper[right + i] + 2) / 4);
    }
  }
  return half;
}

}  // namespace

Picture::Picture(int width, int height, const Color& fill)
    : width(width),
      height(height),
      bytes(static_cast<std::size_t>(width) * static_cast<std::size_t>(height) * 4) {
  if (fill == Color(0)) return;
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) Set(x, y, fill);
}

Color Picture::At(int x, int y) const {
  const std::uint8_t* pixel = &bytes[Offset(*this, x, y)];
  return Color(pixel[0], pixel[1], pixel[2], pixel[3]) / 255.0f;
}

void Picture::Set(int x, int y, const Color& color) {
  Color scaled = glm::clamp(color, 0.0f, 1.0f) * 255.0f + 0.5f;
  std::uint8_t* pixel = &bytes[Offset(*this, x, y)];
  for (int i = 0; i < 4; ++i) pixel[i] = static_cast<std::uint8_t>(scaled[i]);
}

Picture Picture::Halved() const { return HalfOf(bytes.data(), {width, height}, width * 4); }

void Picture::Premultiply() {
  for (std::size_t i = 0; i < bytes.size(); i += 4)
    for (std::size_t k = 0; k < 3; ++k)
      bytes[i + k] = static_cast<std::uint8_t>((bytes[i + k] * bytes[i + 3] + 127) / 255);
}

void Picture::Unpremultiply() {
  for (std::size_t i = 0; i < bytes.size(); i += 4)
    for (std::size_t k = 0; k < 3; ++k)
      if (int alpha = bytes[i + 3])
        bytes[i + k] = static_cast<std::uint8_t>(std::min(255, (bytes[i + k] * 255 + alpha / 2) / alpha));
}

Picture Picture::Load(const std::string& file, bool halved) {
  Surface raw(IMG_Load(file.c_str()));
  if (!raw) throw std::runtime_error(IMG_GetError());
  const bool isUsual = raw->format->format == SDL_PIXELFORMAT_RGBA32;
  Surface pixels(isUsual ? raw.release() : SDL_ConvertSurfaceFormat(raw.get(), SDL_PIXELFORMAT_RGBA32, 0));
  if (!pixels) throw std::runtime_error(SDL_GetError());
  if (halved)
    return HalfOf(
        static_cast<const std::uint8_t*>(pixels->pixels) + std::ptrdiff_t(pixels->h - 1) * pixels->pitch,
        {pixels->w, pixels->h}, -pixels->pitch);
  Picture picture(pixels->w, pixels->h);
  for (int y = 0; y < picture.height; ++y)
    std::memcpy(&picture.bytes[Offset(picture, 0, picture.height - 1 - y)],
                static_cast<const char*>(pixels->pixels) + static_cast<std::ptrdiff_t>(y) * pixels->pitch,
                static_cast<std::size_t>(picture.width) * 4);
  return picture;
}

void Picture::Save(const std::string& file) const {
  if (IsEmpty()) throw std::runtime_error("there is nothing in the picture");
  Surface surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32));
  if (!surface) throw std::runtime_error(SDL_GetError());
  for (int y = 0; y < height; ++y)
    std::memcpy(static_cast<char*>(surface->pixels) + static_cast<std::ptrdiff_t>(y) * surface->pitch,
                &bytes[Offset(*this, 0, height - 1 - y)], static_cast<std::size_t>(width) * 4);
  if (IMG_SavePNG(surface.get(), file.c_str()) != 0) throw std::runtime_error(IMG_GetError());
}

ivec2 Picture::SizeOf(const std::string& file) {
  // A PNG file begins with eight fixed bytes and the size of its header, then the header itself.
  unsigned char start[24] = {};
  std::ifstream in(file, std::ios::binary);
  if (!in) throw std::runtime_error("it cannot be opened");
  in.read(reinterpret_cast<char*>(start), sizeof start);
  if (!in || std::memcmp(start, "\x89PNG\r\n\x1a\n", 8) != 0) throw std::runtime_error("it is no PNG file");
  auto number = [&](int at) {
    return start[at] << 24 | start[at + 1] << 16 | start[at + 2] << 8 | start[at + 3];
  };
  ivec2 size{number(16), number(20)};
  if (size.x <= 0 || size.y <= 0) throw std::runtime_error("it has no size");
  return size;
}

}  // namespace qv
