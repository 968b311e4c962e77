#pragma once

#include <string>

namespace qv {

// For as long as this object exists, files whose paths have this ending cannot be flushed to the disk. An
// empty ending stands for all files. If oneIn is 3, for example, every third attempt succeeds.
class FailingDisk {
 public:
  explicit FailingDisk(std::string ending = "", int oneIn = 0);
  ~FailingDisk();
};

}  // namespace qv
