#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/base/Math.h"

namespace qv {

// Pixels in main memory: red, green, blue and alpha with a byte each, row by row from bottom to top.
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

  // Reads a PNG file, shrunk to this fraction of its width and height. Never holds more than the result in
  // memory. Throws std::runtime_error with the reason if the file is missing or damaged.
  static Picture Load(const std::string& file, float scale = 1);
  // Writes a PNG file. Throws std::runtime_error with the reason if that fails.
  void Save(const std::string& file) const;
  // Returns the size of a PNG file without reading its pixels. Throws like Load.
  static ivec2 SizeOf(const std::string& file);
};

}  // namespace qv
