#pragma once

#include "platform/base/Event.h"
#include "platform/system/Calendar.h"

namespace qv {

// The data that is displayed when the local save and the cloud copy are in conflict, so that the player can
// choose one.
struct DataConflictPopupInfo {
  bool operator==(const DataConflictPopupInfo&) const = default;

  int localHardCoins = 0;
  int localLastLevel = 0;
  UtcTime localDate;
  int cloudHardCoins = 0;
  int cloudLastLevel = 0;
  UtcTime cloudDate;
};

enum class SelectConflictType { NONE, LOCAL, CLOUD };

struct DataConflict {
  // Raised when the player has chosen which save to keep.
  inline static Event<SelectConflictType> OnSelectedData;
};

}  // namespace qv
