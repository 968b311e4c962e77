#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/base/Math.h"

namespace qv {

// Reads a PNG file row by row, so that nobody has to hold more of it than they want. Everything here throws
// std::runtime_error with the reason when the file is missing or damaged.
class PictureReader {
 public:
  explicit PictureReader(const std::string& file);
  ~PictureReader();
  PictureReader(const PictureReader&) = delete;
  PictureReader& operator=(const PictureReader&) = delete;

  ivec2 Size() const { return size; }

  // The next row, from the highest on: red, green, blue and alpha, a byte each.
  void Read(std::uint8_t* row);

 private:
  struct Decoder;
  std::unique_ptr<Decoder> decoder;
  ivec2 size{0};
};

}  // namespace qv
