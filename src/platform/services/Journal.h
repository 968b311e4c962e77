#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/describe/Json.h"

namespace qv {

// A file in the player's folder in which a service records the calls that it receives, with one JSON object
// per line. When the file is full, it is renamed and a new one is started. Only one full file is kept, so the
// journal never takes more than twice the limit.
class Journal {
 public:
  static constexpr std::uintmax_t MAX_BYTES = 512 << 10;

  explicit Journal(std::string fileName) : fileName(std::move(fileName)) {}

  // Appends a line, and adds the current time to it.
  void Add(Json line) const;
  // Returns all lines, the oldest first.
  std::vector<Json> Lines() const;

 private:
  std::string OlderName() const { return fileName + ".older"; }

  std::string fileName;
};

// Formats the JSON on one line, and replaces invalid UTF-8.
std::string ToJsonLine(const Json& value);

}  // namespace qv
