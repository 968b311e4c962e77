#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/base/Math.h"

namespace qv {

// Pixels in the program's own memory: red, green, blue and alpha, a byte each, row by row from the lowest to
// the highest.
class Picture {
 public:
  Picture() = default;
  Picture(int width, int height, const Color& fill = {0, 0, 0, 0});

  int width = 0;
  int height = 0;
  std::vector<std::uint8_t> bytes;

  bool IsEmpty() const { return bytes.empty(); }
  Color At(int x, int y) const;
  void Set(int x, int y, const Color& color);

  // Reads a PNG file, shrunk to this part of its width and height; no more of it is ever in memory. Throws
  // std::runtime_error with the reason when it is damaged or missing.
  static Picture Load(const std::string& file, float scale = 1);
  // Writes a PNG file. Throws std::runtime_error with the reason.
  void Save(const std::string& file) const;
  // The size of a PNG file, without reading its pixels.
  static ivec2 SizeOf(const std::string& file);
};

}  // namespace qv
