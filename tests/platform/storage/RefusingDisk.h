#pragma once

#include <string>

namespace qv {

// As long as this is there, the disk refuses to keep files whose paths end like this; without an ending, all.
// With a number, it takes one in so many all the same.
class RefusingDisk {
 public:
  explicit RefusingDisk(std::string ending = "", int oneIn = 0);
  ~RefusingDisk();
};

}  // namespace qv
