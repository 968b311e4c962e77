#include "platform/draw/Picture.h"

#include <png.h>

#include <algorithm>
#include <cstring>
#include <fstream>
#include <stdexcept>

#include "platform/draw/PictureReader.h"

namespace qv {

namespace {

std::size_t Offset(const Picture& picture, int x, int y) {
  return (static_cast<std::size_t>(y) * static_cast<std::size_t>(picture.width) +
          static_cast<std::size_t>(x)) *
         4;
}

// Shrinks a picture row by row. Each pixel becomes the average of the pixels that it covers.
class Shrinking {
 public:
  Shrinking(ivec2 from, Picture& to) : from(from), to(to), sums(static_cast<std::size_t>(from.x) * 4) {}

  // Adds the next row, from top to bottom.
  void Add(const std::uint8_t* row) {
    // To calculate with integers, the whole picture counts as from.y * to.height units high. A source row is
    // then to.height units high, and a row of the result from.y.
    int left = to.height;
    while (left > 0) {
      const int part = std::min(left, from.y - filled);
      for (std::size_t i = 0; i < sums.size(); ++i) sums[i] += row[i] * static_cast<std::uint32_t>(part);
      left -= part;
      filled += part;
      if (filled == from.y) FinishRow();
    }
  }

 private:
  void FinishRow() {
    std::uint8_t* pixel = &to.bytes[Offset(to, 0, to.height - 1 - finished)];
    const float whole = static_cast<float>(from.x) * static_cast<float>(from.y);
    std::size_t source = 0;
    // The remaining width of the current source pixel. Each one counts as to.width units wide.
    int left = to.width;
    for (int x = 0; x < to.width; ++x, pixel += 4) {
      vec4 sum(0);
      for (int missing = from.x; missing > 0;) {
        const int part = std::min(left, missing);
        const std::uint32_t* color = &sums[source];
        sum += vec4(color[0], color[1], color[2], color[3]) * static_cast<float>(part);
        missing -= part;
        left -= part;
        if (left > 0) continue;
        left = to.width;
        source += 4;
      }
      for (int i = 0; i < 4; ++i) pixel[i] = static_cast<std::uint8_t>(sum[i] / whole + 0.5f);
    }
    std::ranges::fill(sums, 0);
    filled = 0;
    ++finished;
  }

  const ivec2 from;
  Picture& to;
  std::vector<std::uint32_t> sums;  // sums of the colours in the result's current row
  int filled = 0;
  int finished = 0;
};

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

Picture Picture::Load(const std::string& file, float scale) {
  PictureReader reader(file);
  const ivec2 whole = reader.Size();
  const ivec2 size = glm::max(ivec2(glm::round(vec2(whole) * scale)), ivec2(1));
  Picture picture(size.x, size.y);
  if (size == whole) {
    for (int y = size.y - 1; y >= 0; --y) reader.Read(&picture.bytes[Offset(picture, 0, y)]);
    return picture;
  }
  Shrinking shrinking(whole, picture);
  std::vector<std::uint8_t> row(static_cast<std::size_t>(whole.x) * 4);
  for (int y = 0; y < whole.y; ++y) {
    reader.Read(row.data());
    shrinking.Add(row.data());
  }
  return picture;
}

void Picture::Save(const std::string& file) const {
  if (IsEmpty()) throw std::runtime_error("the picture is empty");
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = static_cast<png_uint_32>(width);
  image.height = static_cast<png_uint_32>(height);
  image.format = PNG_FORMAT_RGBA;
  // A negative stride, because the lowest row comes first in memory.
  if (!png_image_write_to_file(&image, file.c_str(), 0, bytes.data(), -4 * width, nullptr))
    throw std::runtime_error(image.message);
}

ivec2 Picture::SizeOf(const std::string& file) {
  // A PNG file starts with an eight-byte signature, the length and name of the header, and the header itself.
  unsigned char start[24] = {};
  std::ifstream in(file, std::ios::binary);
  if (!in) throw std::runtime_error("cannot open the file");
  in.read(reinterpret_cast<char*>(start), sizeof start);
  if (!in || std::memcmp(start, "\x89PNG\r\n\x1a\n", 8) != 0) throw std::runtime_error("not a PNG file");
  auto number = [&](int at) {
    return start[at] << 24 | start[at + 1] << 16 | start[at + 2] << 8 | start[at + 3];
  };
  ivec2 size{number(16), number(20)};
  if (size.x <= 0 || size.y <= 0) throw std::runtime_error("invalid size");
  return size;
}

}  // namespace qv
