#pragma once

#include <string>

namespace qv {

// For as long as this exists, the disk fails to keep files whose paths have this ending, or all files if the
// ending is empty. If oneIn is 3, for example, every third attempt succeeds.
class FailingDisk {
 public:
  explicit FailingDisk(std::string ending = "", int oneIn = 0);
  ~FailingDisk();
};

}  // namespace qv
