#pragma once

#include <string>

namespace qv {

// As long as this is there, the disk refuses to keep files whose paths end like this; without an ending, all.
class RefusingDisk {
 public:
  explicit RefusingDisk(std::string ending = "");
  ~RefusingDisk();
};

}  // namespace qv
