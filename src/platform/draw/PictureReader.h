#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/base/Math.h"

namespace qv {

// Reads a PNG file row by row, so that the caller never has to hold the whole picture. The constructor and
// Read throw std::runtime_error with the reason if the file is missing or damaged.
class PictureReader {
 public:
  explicit PictureReader(const std::string& file);
  ~PictureReader();
  PictureReader(const PictureReader&) = delete;
  PictureReader& operator=(const PictureReader&) = delete;

  ivec2 Size() const { return size; }

  // Reads the next row, from top to bottom: red, green, blue and alpha with a byte each.
  void Read(std::uint8_t* row);

 private:
  struct Decoder;
  std::unique_ptr<Decoder> decoder;
  ivec2 size{0};
};

}  // namespace qv
