#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/describe/Json.h"

namespace qv {

// A file of the player's folder in which a service notes what it was told, one JSON object a line. A full one
// is put aside in place of the last full one, so the two never take more than twice the limit.
class Journal {
 public:
  static constexpr std::uintmax_t MOST_BYTES = 512 << 10;

  explicit Journal(std::string fileName) : fileName(std::move(fileName)) {}

  // Adds the time of day to the line.
  void Add(Json line) const;
  // The oldest first.
  std::vector<Json> Lines() const;

 private:
  std::string OlderName() const { return fileName + ".older"; }

  std::string fileName;
};

// On one line; bytes that are no letters are replaced.
std::string ToJsonLine(const Json& value);

}  // namespace qv
